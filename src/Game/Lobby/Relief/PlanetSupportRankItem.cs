using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A player with a high contribution to a planet. A press opens the player's details.</summary>
public sealed class PlanetSupportRankItem : Component
{
    /// <summary>The player's rank, if several are listed.</summary>
    public Text? rank;
    public Text txtName;
    public Text txtScore;
    public Image uiContry;
    public Image uiSide;
    public ButtonObject btnInfo;

    public void SetData(SideType side, UIRankingItemData value)
    {
        data = value;
        rank.OrNull()?.Value = value.Place;
        txtName.Value = value.pData.Name;
        txtScore.Value = value.Score;
        ReliefLook.Show(uiSide, side);
        uiContry.SpriteName = value.Flag;
        btnInfo.SetActive(!value.IsOwn);
    }

    public void ClickRanker() => LobbyManager.ins.Find<UILobbyPlanetSupport>()!.ShowRanker(data);

    UIRankingItemData data = null!;
}

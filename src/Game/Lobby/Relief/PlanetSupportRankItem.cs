using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Who has done most for a planet. A press tells more of them.</summary>
public sealed class PlanetSupportRankItem : Component
{
    /// <summary>Their place, where there are several.</summary>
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

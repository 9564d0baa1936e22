using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A player with a high contribution to a planet.</summary>
public sealed class PlanetSupportRankItem : Component
{
    public Text txtName;
    public Text txtScore;
    public Image uiContry;
    public Image uiSide;

    /// <summary>Opens the player's details. Missing where the player is only named.</summary>
    public ButtonObject? btnInfo;

    /// <param name="value">The player; null for a place that nobody has reached.</param>
    public void SetData(SideType side, UIRankingItemData? value)
    {
        data = value;
        txtName.Value = value?.pData.Name ?? "-";
        txtScore.Value = value?.Score ?? "-";
        ReliefLook.Show(uiSide, side);
        uiContry.SetActive(value is not null);
        uiContry.SpriteName = value?.Flag ?? "";
        btnInfo.OrNull()?.SetActive(value is { IsOwn: false });
    }

    public void ClickRanker() => LobbyManager.ins.Find<UILobbyPlanetSupport>()!.ShowRanker(data!);

    UIRankingItemData? data;
}

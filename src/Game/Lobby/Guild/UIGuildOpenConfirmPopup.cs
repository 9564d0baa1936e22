using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before a guild is founded: it costs much, and its name and side stay.</summary>
public sealed class UIGuildOpenConfirmPopup : UIPricePopup
{
    public Image imgSide;
    public Text txtGuildName;

    public void Show(SideType side, string guildName, int cost, Action actOK)
    {
        imgSide.Sprite = Sprite.Find(side == SideType.DarkSide ? "side-vigil" : "side-solace");
        txtGuildName.Value = guildName;
        Show(RewardType.Money, cost, actOK);
    }
}

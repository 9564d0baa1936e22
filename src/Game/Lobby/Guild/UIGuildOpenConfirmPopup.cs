using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before a guild is founded, because that is expensive, and name and side can't be changed later.</summary>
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

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Sends ships without the player, to a stage that has given all its stars.</summary>
public sealed class QuickBattle : Component
{
    public Image icon;
    public Text txt;

    /// <summary>Shows what an entry takes, here and on the button beside it.</summary>
    /// <param name="left">Tells how many are left today.</param>
    public void SetData(StageEntryFacts entry, bool hasAllStars, Text left, PriceTag price, ButtonObject battle)
    {
        bool isClosed = entry.State >= StageEntry.Closed;
        left.Value =
            !entry.IsUnlocked ? ""
            : isClosed && entry.EntriesLeft < 1 ? Text.Strings("SM_EnterChargeNot")
            : Utility.Fill(Text.Strings("SM_FlightsLeft"), entry.EntriesLeft);
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        battle.GetBelow<Group>()?.Alpha = isClosed ? 0.5f : 1;
        icon.SpriteName = hasAllStars ? "icon/next" : "icon/lock";
        icon.Color = txt.Color = Color.Named(hasAllStars && !isClosed ? "paper" : "dim");
    }
}

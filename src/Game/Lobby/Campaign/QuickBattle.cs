using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The button for quick flights, in which ships fly a stage without the player. They need all stars of the stage; in a daily
/// battle it is enough to have cleared the level.
/// </summary>
public sealed class QuickBattle : Component
{
    public Image icon;
    public Text txt;

    /// <summary>Shows the price of an entry, and whether this button and the battle's button can be used.</summary>
    /// <param name="left">The text for the number of entries left today.</param>
    public void SetData(StageEntryFacts entry, bool hasAllStars, Text left, PriceTag price, ButtonObject battle)
    {
        bool isClosed = entry.State >= StageEntry.Closed;
        left.Value =
            !entry.IsUnlocked ? ""
            : isClosed && entry.EntriesLeft < 1 ? Text.Strings("SM_EnterChargeNot")
            : Utility.Fill(Text.Strings("SM_FlightsLeft"), entry.EntriesLeft);
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        battle.GetBelow<Group>()?.Alpha = isClosed ? 0.5f : 1;
        SetLook(hasAllStars, isClosed);
    }

    /// <param name="isEarned">Whether the player has done what quick flights need.</param>
    /// <param name="isClosed">Whether nobody can fly there now.</param>
    public void SetLook(bool isEarned, bool isClosed)
    {
        icon.SpriteName = isEarned ? "icon/next" : "icon/lock";
        icon.Color = txt.Color = Color.Named(isEarned && !isClosed ? "paper" : "dim");
    }
}

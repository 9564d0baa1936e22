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

    /// <summary>Shows the entries left today, their price, and whether this button and the battle's button can be used.</summary>
    /// <param name="left">The text for the number of entries left today.</param>
    /// <param name="battle">The button that starts the stage as a battle.</param>
    public void SetData(StageEntryFacts entry, bool hasAllStars, Text left, PriceTag price, ButtonObject battle)
    {
        left.Value =
            !entry.IsUnlocked ? ""
            : entry.IsClosed && entry.EntriesLeft < 1 ? Text.Strings("SM_EnterChargeNot")
            : Utility.Fill(Text.Strings("SM_FlightsLeft"), entry.EntriesLeft);
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        SetLook(hasAllStars, entry.IsClosed, battle);
    }

    /// <param name="isEarned">Whether the player has done what quick flights need.</param>
    /// <param name="isClosed">Whether the stage can't be entered today. Then both buttons are dim.</param>
    /// <param name="battle">The button that starts the stage as a battle.</param>
    public void SetLook(bool isEarned, bool isClosed, ButtonObject battle)
    {
        icon.SpriteName = isEarned ? "icon/next" : "icon/lock";
        icon.Color = txt.Color = Color.Named(isEarned && !isClosed ? "paper" : "dim");
        battle.GetBelow<Group>()?.Alpha = isClosed ? ClosedAlpha : 1;
    }

    const float ClosedAlpha = 0.5f;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What all upgrades of a ship have in common: what may be missing, and how the player is told.</summary>
public static class ShipUpgrade
{
    /// <summary>Checks that an upgrade can be done now. If not, tells the player why, or offers more credits.</summary>
    /// <param name="whyNot">What is missing, apart from credits; empty if nothing is.</param>
    public static bool Check(string whyNot, PriceTag price)
    {
        if (whyNot.Length > 0)
        {
            LobbyManager.ins.uiTooltip.Refuse(whyNot);
            return false;
        }
        if (!price.IsEnough)
        {
            Purchase.OfferMore(RewardType.Money);
            return false;
        }
        return true;
    }

    /// <summary>The tapes that the player has for a ship, and how many its next grade takes, as text like "12/40".</summary>
    public static string TapesOf(SHIP_DATA ship)
    {
        int held = Utility.GetItemCount(ship.TapeDriveItemId);
        return ship.NextGrade is { } next ? $"{held:#,0}/{next.TapeDriveItemCount:#,0}" : $"{held:#,0}";
    }

    /// <summary>Tells the level that a ship must reach first; null if it has.</summary>
    public static string? LevelLimit(P_ShipData own, int level) =>
        own.Level < level ? Utility.Fill(Text.Strings(PLAY_DATA.SM_LimitShipLevel), level) : null;

    /// <summary>Tells the grade that a ship must reach first; null if it has.</summary>
    public static string? GradeLimit(SHIP_DATA ship, int grade) =>
        ship.Grade < grade ? Utility.Fill(Text.Strings(PLAY_DATA.SM_LimitShipGrade), grade) : null;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship in a list from which the player chooses, with what the screen marks on it.</summary>
public sealed class UIShipListItemData(SHIP_DATA tData, P_ShipData? own) : UIShipCardData(tData, own)
{
    // In more than one list.

    /// <summary>Whether the ship is chosen.</summary>
    public bool IsCheck;

    /// <summary>What the mark on the ship says: its squad, or that it is chosen. Empty for no mark.</summary>
    public string strCheckNum = "";

    /// <summary>Whether the ship is at work elsewhere. Such ships stand behind the others.</summary>
    public bool IsBusy;

    /// <summary>Whether the ship loses its colours, because there is no room for more.</summary>
    public bool IsLeftOut;

    // Where ships are chosen for a battle.

    /// <summary>
    /// The ship's place in the squads, of which each has <see cref="CDefine.MaxStageShip"/>, the lead's first; -1 for none.
    /// </summary>
    public int set_pos = -1;

    /// <summary>Whether the ship flies in another squad than the one that is being filled.</summary>
    public bool IsOther;

    /// <summary>Whether the ship can't fly because the licence for its era is missing.</summary>
    public bool IsLicense;

    /// <summary>Whether the ship stands behind those that have their licence.</summary>
    public bool IsBehind;

    /// <summary>Whether the ship can't fly because it rests after a flight in the league.</summary>
    public bool IsChallengeUseLock;

    /// <summary>Whether the ship's era fits the stage.</summary>
    public bool IsEraBonus;

    /// <summary>Whether the leader's bonus reaches the ship.</summary>
    public bool IsLeaderBuffLb;

    /// <summary>Whether a mission of the stage asks for the ship.</summary>
    public bool IsMissionShip;

    /// <summary>The bonus in percent that an event gives for the ship.</summary>
    public int EventBonus;

    // In one list each.

    /// <summary>
    /// The ship's present part, in words: the flagship, or the ship that the guild borrows. Empty for any other.
    /// </summary>
    public string strEquip = "";

    /// <summary>The icon of the planet that the ship helps; empty for none.</summary>
    public string strSupport = "";

    /// <param name="tellsNews">Whether the card also tells what is new, and what can be done for the ship.</param>
    public static UIShipListItemData Of(SHIP_DATA ship, P_UserBase account, bool tellsNews)
    {
        var it = new UIShipListItemData(ship, account.FindShip(ship.id));
        if (tellsNews)
            it.Ask(account);
        return it;
    }

    /// <summary>
    /// Sets the marks for a battle. Those for the leader's bonus and the stage's missions are up to the screen.
    /// </summary>
    /// <param name="squads">The ships in all places, by id.</param>
    public void SetShipSelectData(int[] squads, int stageEra, PlayMode mode)
    {
        set_pos = Array.IndexOf(squads, tData.id);
        IsCheck = set_pos >= 0;
        strCheckNum = IsCheck
            ? Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), set_pos / CDefine.MaxStageShip + 1)
            : "";
        IsEraBonus = tData.Era_Type == stageEra;
        IsLicense = !mode.HasLicence(tData);
        IsChallengeUseLock = mode.IsResting(tData.type_side, tData.ShipGroupId);
    }
}

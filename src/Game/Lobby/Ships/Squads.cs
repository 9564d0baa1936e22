using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Up to three squads, each of a lead and two wingmen, by the ids of their ships. The leads have the places 0, 3 and 6. All
/// methods make sure that each ship flies only once, wingmen have a lead, and locked places stay empty.
/// </summary>
/// <param name="mayFly">Tells which of the player's ships may fly.</param>
/// <param name="isForOne">Whether only the first squad can be used.</param>
public sealed class Squads(Func<SHIP_DATA, bool> mayFly, bool isForOne = false)
{
    /// <summary>The number of ships in a squad.</summary>
    public const int Size = CDefine.MaxStageShip;

    /// <summary>The number of places in all squads.</summary>
    public const int Places = Size * CDefine.MaxSquadron;

    /// <summary>Stands for the ship on a place without one.</summary>
    public const int Empty = Flight.NoShip;

    /// <summary>The ids of the ships on all places.</summary>
    public IReadOnlyList<int> Ships => ships;

    /// <summary>The squads with which the choice of ships opens: the last ones for such stages, or empty ones.</summary>
    public static Squads For(Sortie sortie)
    {
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        squads.FillGroups(sortie.LastSquad ?? []);
        return squads;
    }

    public int Count => ships.Count(static it => it != Empty);

    /// <summary>The first place with a ship; 0 if all are empty.</summary>
    public int FirstFilled => Math.Max(0, Array.FindIndex(ships, static it => it != Empty));

    /// <summary>The squad to which a place belongs, from 0.</summary>
    public static int SquadOf(int place) => place / Size;

    /// <summary>The place of a squad's member.</summary>
    /// <param name="member">0 for the lead, 1 for the left wingman, 2 for the right one.</param>
    public static int PlaceOf(int squad, int member = 0) => squad * Size + member;

    /// <summary>The place of the lead in the same squad.</summary>
    public static int LeaderOf(int place) => PlaceOf(SquadOf(place));

    /// <summary>Whether a squad has been unlocked.</summary>
    public bool IsOpen(int squad) => IsUsable(PlaceOf(squad));

    /// <summary>Whether a place has been unlocked.</summary>
    public bool IsUsable(int place) => IsUsable(place, isForOne);

    /// <summary>Whether an account has unlocked a place.</summary>
    /// <param name="isForOne">Whether only the first squad can be used.</param>
    /// <param name="account">The account; the player's by default.</param>
    public static bool IsUsable(int place, bool isForOne, P_UserData? account = null) =>
        (place < Size || !isForOne && NetworkManager.CheckSquadPreSetOpen(ContentOf(SquadOf(place)), account))
        && (place == LeaderOf(place) || PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.WingSlot, account));

    /// <summary>Why a place is locked; empty if it isn't.</summary>
    public string WhyClosed(int place)
    {
        if (IsUsable(place))
            return "";
        if (isForOne && place >= Size)
            return Text.Strings("SM_Licence_UseNot");
        var missing = IsOpen(SquadOf(place)) ? UNLOCK_CONTENTS.WingSlot : ContentOf(SquadOf(place));
        return PLAY_DATA.ins.dataUnlockContents.dicCode.TryGetValue(missing, out var row)
            ? Utility.GetString(row.StringId, PLAY_DATA.ins.strUnlockContents, isName: true)
            : "";
    }

    /// <summary>The place of a ship; -1 if it isn't in a squad.</summary>
    public int GetSelectShipSlotIndex(int ship) => ship == Empty ? -1 : Array.IndexOf(ships, ship);

    /// <summary>Puts a ship on a place. It leaves its former place, and replaces the ship that was here.</summary>
    /// <returns>
    /// False if the ship can't fly on this place: it may not fly, the place is locked, a wingman's place has no lead, or the ship
    /// leads the same squad.
    /// </returns>
    public bool Put(int place, int ship)
    {
        int leader = LeaderOf(place);
        int from = GetSelectShipSlotIndex(ship);
        if (
            !IsUsable(place)
            || !MayFly(ship)
            || place != leader && ships[leader] is Empty
            || from == leader && from != place
        )
            return false;
        if (from == place)
            return true;
        if (from >= 0)
            Remove(from);
        ships[place] = ship;
        return true;
    }

    /// <summary>Empties a place. If it is a lead's, the wingmen are removed, too.</summary>
    public void Remove(int place)
    {
        ships[place] = Empty;
        if (place == LeaderOf(place))
            ships[place + 1] = ships[place + 2] = Empty;
    }

    /// <summary>The next empty place: first in the same squad, then from the first squad on; -1 if there is none.</summary>
    public int NextEmpty(int place) =>
        Enumerable.Range(LeaderOf(place), Size).Concat(Enumerable.Range(0, Places)).FirstOrDefault(CanBeFilled, -1);

    /// <summary>Fills all places with the wanted ships, except those that may not fly.</summary>
    public void Fill(IEnumerable<int> wanted)
    {
        Array.Fill(ships, Empty);
        int place = 0;
        foreach (int ship in wanted.Take(ships.Length))
        {
            if (ship > 0 && GetSelectShipSlotIndex(ship) < 0)
                Put(place, ship);
            place++;
        }
    }

    /// <summary>
    /// Fills all places by ship groups. Saved squads consist of groups, because upgrades change the ids of ships.
    /// </summary>
    public void FillGroups(IEnumerable<int> groups) => Fill(groups.Select(ShipOf));

    /// <summary>Other squads with the same rules, filled by ship groups.</summary>
    public Squads Of(IEnumerable<int> groups)
    {
        var others = new Squads(mayFly, isForOne);
        others.FillGroups(groups);
        return others;
    }

    /// <summary>The ship groups on all places; 0 for an empty one.</summary>
    public int[] Groups => Utility.GroupsOf(ships);

    /// <summary>The power of a squad, and its bonus from ships of the stage's era.</summary>
    public (int Own, int Era) PowerOf(int squad, int era)
    {
        var powers = ships.Skip(PlaceOf(squad)).Take(Size).Select(it => GetShipAP(it, era)).ToArray();
        return (powers.Sum(static it => it.Own), powers.Sum(static it => it.Era));
    }

    /// <summary>The power of one of the player's ships, and its bonus if it is of the era; both 0 for an empty place.</summary>
    public static (int Own, int Era) GetShipAP(int ship, int era)
    {
        if (
            NetworkManager.ins.userData.FindShip(ship) is not { } own
            || !PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
        )
            return default;
        return ((int)own.AP, row.Era_Type == era ? (int)MathF.Round(row.Era_Bonus * own.AP) : 0);
    }

    /// <summary>The ids of all leads, as a <see cref="Flight"/> takes them.</summary>
    public int[] Leaders => [.. ships.Where(static (_, place) => place == LeaderOf(place))];

    /// <summary>The ids of all wingmen, as a <see cref="Flight"/> takes them.</summary>
    public int[] Wingmen => [.. ships.Where(static (_, place) => place != LeaderOf(place))];

    /// <summary>Whether the player has a ship, and it may fly.</summary>
    public bool MayFly(int ship) =>
        NetworkManager.ins.userData.FindShip(ship) is not null
        && PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
        && mayFly(row);

    /// <summary>Whether a place is empty and can have a ship now. Wingmen need a lead.</summary>
    bool CanBeFilled(int place) =>
        ships[place] == Empty && IsUsable(place) && (place == LeaderOf(place) || ships[LeaderOf(place)] != Empty);

    static int ShipOf(int group) =>
        group > 0 ? Utility.ToId(PLAY_DATA.ins.dataShip.dicGroupRecordID.GetValueOrDefault(group)) : Empty;

    /// <summary>What must be unlocked for the second or the third squad.</summary>
    static UNLOCK_CONTENTS ContentOf(int squad) => squad == 1 ? UNLOCK_CONTENTS.SquadSlot2 : UNLOCK_CONTENTS.SquadSlot3;

    readonly int[] ships = [.. Enumerable.Repeat(Empty, Places)];
}

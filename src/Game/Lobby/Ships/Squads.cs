using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Up to three squads of a leader and two wings, by the ids of their ships: places 0, 3 and 6 are the leaders'. Whatever is asked of it,
/// each ship flies once, wings have a leader, and closed places stay empty.
/// </summary>
/// <param name="mayFly">Which of the player's ships may fly.</param>
/// <param name="isForOne">Only the first squad is open.</param>
public sealed class Squads(Func<SHIP_DATA, bool> mayFly, bool isForOne = false)
{
    public const int Size = CDefine.MaxStageShip;
    public const int Places = Size * CDefine.MaxSquadron;
    public const int Empty = -1;

    public IReadOnlyList<int> Ships => ships;

    /// <summary>Those with which the choice of ships opens: who has last flown such stages, or the strongest.</summary>
    public static Squads For(Sortie sortie)
    {
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        if (sortie.LastSquad is { } last)
            squads.FillLast(last);
        else
            squads.FillStrongest();
        return squads;
    }

    public int Count => ships.Count(static it => it != Empty);

    public static int LeaderOf(int place) => place - place % Size;

    public bool IsOpen(int squad) => IsUsable(squad * Size, isForOne);

    public bool IsUsable(int place) => IsUsable(place, isForOne);

    /// <summary>Whether an account has come far enough for a place.</summary>
    /// <param name="isForOne">Only the first squad is open.</param>
    /// <param name="account">The player's own when it is left out.</param>
    public static bool IsUsable(int place, bool isForOne, P_UserData? account = null) =>
        (place < Size || !isForOne && NetworkManager.CheckSquadPreSetOpen(ContentOf(place / Size), account))
        && (place % Size == 0 || PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.WingSlot, account));

    /// <summary>Why a place is closed; empty for one that is open.</summary>
    public string WhyClosed(int place)
    {
        if (IsUsable(place))
            return "";
        if (isForOne && place >= Size)
            return Text.Strings("SM_Licence_UseNot");
        var (data, isOpen) = (PLAY_DATA.ins, IsOpen(place / Size));
        return data.dataUnlockContents.dicCode.TryGetValue(
            isOpen ? UNLOCK_CONTENTS.WingSlot : ContentOf(place / Size),
            out var row
        )
            ? Utility.GetString(row.StringId, data.strUnlockContents, isName: true)
            : "";
    }

    /// <summary>Where a ship flies; -1 when it doesn't.</summary>
    public int GetSelectShipSlotIndex(int ship) => ship == Empty ? -1 : Array.IndexOf(ships, ship);

    /// <summary>Puts a ship there. It leaves the place that it had, and one that was here goes.</summary>
    /// <returns>False when it can't fly there.</returns>
    public bool Put(int place, int ship)
    {
        int leader = LeaderOf(place),
            from = GetSelectShipSlotIndex(ship);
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

    /// <summary>A leader takes the wings along.</summary>
    public void Remove(int place)
    {
        ships[place] = Empty;
        if (place == LeaderOf(place))
            ships[place + 1] = ships[place + 2] = Empty;
    }

    /// <summary>The squads as they would be with a ship on a place; the same ones when it can't fly there.</summary>
    public Squads With(int place, int ship)
    {
        var next = new Squads(mayFly, isForOne);
        ships.CopyTo(next.ships, 0);
        next.Put(place, ship);
        return next;
    }

    /// <summary>The next place to fill: in the same squad first, then from the first squad on; -1 when all are taken.</summary>
    public int NextEmpty(int place)
    {
        for (int i = -Size; i < ships.Length; i++)
        {
            int next = i < 0 ? LeaderOf(place) + Size + i : i;
            if (ships[next] == Empty && IsUsable(next) && (next == LeaderOf(next) || ships[LeaderOf(next)] != Empty))
                return next;
        }
        return -1;
    }

    /// <summary>Takes over ships as far as they may fly.</summary>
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

    /// <summary>The same by their groups, as squads are kept: the ships may have grown since.</summary>
    public void FillGroups(IEnumerable<int> groups) => Fill(groups.Select(ShipOf));

    /// <summary>
    /// The squads that were flown last. Where a leader is away a wing leads, and the next squad comes first where nobody is left. A single
    /// ship that has joined since, and is the only one left over, leads the next squad.
    /// </summary>
    public void FillLast(IEnumerable<int> groups)
    {
        Fill(
            groups
                .Select(ShipOf)
                .Chunk(Size)
                .Select(squad => squad.Where(MayFly).ToArray())
                .Where(static squad => squad.Length > 0)
                .SelectMany(static squad => squad.Concat(Enumerable.Repeat(Empty, Size - squad.Length)))
        );
        if (Count != Size || ships[Size] != Empty)
            return;
        var others = NetworkManager
            .ins.userData.ShipList.Values.Select(static it => Utility.ToId(it.RecordID))
            .Where(it => MayFly(it) && GetSelectShipSlotIndex(it) < 0)
            .Take(2)
            .ToArray();
        if (others is [var newcomer])
            Put(Size, newcomer);
    }

    /// <summary>Others by the same rules, from what is kept.</summary>
    public Squads Of(IEnumerable<int> groups)
    {
        var others = new Squads(mayFly, isForOne);
        others.FillGroups(groups);
        return others;
    }

    /// <summary>The groups of the ships in all places; 0 for an empty one.</summary>
    public int[] Groups => Utility.GroupsOf(ships);

    /// <summary>The strongest ships fly in the first squad.</summary>
    public void FillStrongest()
    {
        Array.Fill(ships, Empty);
        foreach (var ship in NetworkManager.ins.userData.ShipList.Values.OrderByDescending(static it => it.AP))
            if (NextEmpty(0) is >= 0 and < Size and var next)
                Put(next, Utility.ToId(ship.RecordID));
    }

    /// <summary>The power of a squad, and what ships gain on top that are at home in the stage.</summary>
    public (int Own, int Era) PowerOf(int squad, int era)
    {
        var (own, more) = (0, 0);
        for (int i = squad * Size; i < (squad + 1) * Size; i++)
        {
            var ship = GetShipAP(ships[i], era);
            (own, more) = (own + ship.Own, more + ship.Era);
        }
        return (own, more);
    }

    /// <summary>The same of one of the player's ships.</summary>
    public static (int Own, int Era) GetShipAP(int ship, int era)
    {
        if (Own(ship) is not { } own || !PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row))
            return default;
        return ((int)own.AP, row.Era_Type == era ? (int)MathF.Round(row.Era_Bonus * own.AP) : 0);
    }

    // As a flight has them: one for each squad, and two for each.
    public int[] Leaders => [.. ships.Where(static (_, place) => place % Size == 0)];
    public int[] Wingmen => [.. ships.Where(static (_, place) => place % Size != 0)];

    public static P_ShipData? Own(int ship) => NetworkManager.ins.userData.ShipList.GetValueOrDefault($"{ship}");

    /// <summary>It is owned, and may fly.</summary>
    public bool MayFly(int ship) =>
        Own(ship) is not null && PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row) && mayFly(row);

    static int ShipOf(int group) =>
        group > 0 ? Utility.ToId(PLAY_DATA.ins.dataShip.dicGroupRecordID.GetValueOrDefault(group)) : Empty;

    static UNLOCK_CONTENTS ContentOf(int squad) => squad == 1 ? UNLOCK_CONTENTS.SquadSlot2 : UNLOCK_CONTENTS.SquadSlot3;

    readonly int[] ships = [.. Enumerable.Repeat(Empty, Places)];
}

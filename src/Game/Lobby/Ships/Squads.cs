using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// Up to three squads of a leader and two wingmen, by the ids of their ships: places 0, 3 and 6 are the leaders'. Whatever is asked
/// of it, each ship flies once, wingmen have a leader, and closed places stay empty.
/// </summary>
public sealed class Squads
{
    public const int Size = CDefine.MaxStageShip;
    public const int Empty = -1;

    /// <param name="mayFly">Which ships the stage takes.</param>
    public Squads(Func<SHIP_DATA, bool> mayFly) => this.mayFly = mayFly;

    public IReadOnlyList<int> Ships => ships;

    public int Count => ships.Count(static it => it != Empty);

    /// <summary>A place that is open in the account.</summary>
    public static bool IsUsable(int place) =>
        (place < Size || IsOpen(place < 2 * Size ? UNLOCK_CONTENTS.SquadSlot2 : UNLOCK_CONTENTS.SquadSlot3))
        && (place % Size == 0 || IsOpen(UNLOCK_CONTENTS.WingSlot));

    public static int LeaderOf(int place) => place - place % Size;

    public int PlaceOf(int ship) => ship == Empty ? -1 : Array.IndexOf(ships, ship);

    /// <summary>Puts a ship there. One that flies elsewhere changes places with the one that was here.</summary>
    /// <returns>False when it can't fly there.</returns>
    public bool Put(int place, int ship)
    {
        if (!IsUsable(place) || !MayFly(ship) || place != LeaderOf(place) && ships[LeaderOf(place)] == Empty)
            return false;
        int from = PlaceOf(ship),
            before = ships[place];
        if (from == place)
            return true;
        // A leader who becomes his own wingman would leave the squad without one.
        if (from >= 0 && before == Empty && from == LeaderOf(from) && LeaderOf(place) == from)
            return false;
        ships[place] = ship;
        if (from >= 0)
        {
            ships[from] = before;
            if (before == Empty)
                Remove(from);
        }
        return true;
    }

    /// <summary>A leader takes his wingmen with him.</summary>
    public void Remove(int place)
    {
        ships[place] = Empty;
        if (place == LeaderOf(place))
            ships[place + 1] = ships[place + 2] = Empty;
    }

    /// <summary>The next place to fill: in the same squad first; -1 when all are taken.</summary>
    public int NextEmpty(int place)
    {
        for (int i = 0; i < ships.Length; i++)
        {
            int next = (LeaderOf(place) + i) % ships.Length;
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
            if (ship > 0 && PlaceOf(ship) < 0)
                Put(place, ship);
            place++;
        }
    }

    /// <summary>The squads that the account has last flown with, or its strongest ships the first time.</summary>
    /// <param name="key">Under which they are kept.</param>
    public void FillFromAccount(string key)
    {
        var (account, owned) = (NetworkManager.ins.userData, PLAY_DATA.ins.dataShip.dicGroupRecordID);
        Fill(
            (account.PlayingShipList.GetValueOrDefault(key) ?? []).Select(it =>
                it > 0 ? Utility.ToId(owned.GetValueOrDefault(it)) : Empty
            )
        );
        if (ships[0] != Empty)
            return;
        foreach (
            var ship in account
                .ShipList.Values.Where(it => MayFly(Utility.ToId(it.RecordID)))
                .OrderByDescending(static it => it.AP)
        )
        {
            int next = NextEmpty(0);
            if (next < 0 || next >= Size)
                break;
            Put(next, Utility.ToId(ship.RecordID));
        }
    }

    /// <summary>The power of a squad, from 0.</summary>
    public int PowerOf(int squad)
    {
        float sum = 0;
        for (int i = squad * Size; i < (squad + 1) * Size; i++)
            sum += Own(ships[i])?.AP ?? 0;
        return (int)sum;
    }

    /// <summary>Makes them the ones that are flown.</summary>
    public void TakeOff()
    {
        var data = PLAY_DATA.ins;
        for (int squad = 0; squad < CDefine.MaxSquadron; squad++)
        {
            data.PLAY_SHIP[squad] = ships[squad * Size];
            data.PLAY_WING[squad * 2] = ships[squad * Size + 1];
            data.PLAY_WING[squad * 2 + 1] = ships[squad * Size + 2];
        }
    }

    public static P_ShipData? Own(int ship) => NetworkManager.ins.userData.ShipList.GetValueOrDefault($"{ship}");

    readonly Func<SHIP_DATA, bool> mayFly;
    readonly int[] ships = [.. Enumerable.Repeat(Empty, CDefine.MaxSquadron * Size)];

    static bool IsOpen(UNLOCK_CONTENTS place) => NetworkManager.CheckSquadPreSetOpen(place);

    /// <summary>It is owned, not away on an errand, and the stage takes it.</summary>
    bool MayFly(int ship) =>
        Own(ship) is { ScoutRecordID: null or "" }
        && PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
        && mayFly(row);
}

namespace Vimra.Game;

// The part that the starts of all play modes share.
public sealed partial class NetworkManager
{
    /// <summary>
    /// The ships of a start request: each leader with its two wingmen, null for an empty place. Squads that are still locked are
    /// also emptied in <paramref name="flight"/>, so that the battle has none of their ships either.
    /// </summary>
    public static List<string> SetStageStartShipList(Flight flight)
    {
        var leaders = flight.Leaders;
        var wingmen = flight.Wingmen;
        if (!CheckSquadPreSetOpen(UNLOCK_CONTENTS.SquadSlot2))
            EmptySquad(1);
        if (!CheckSquadPreSetOpen(UNLOCK_CONTENTS.SquadSlot3))
            EmptySquad(2);
        var ships = new List<string>();
        for (int squad = 0; squad < leaders.Length; squad++)
        {
            Add(leaders[squad]);
            foreach (int id in WingmenOf(squad))
                Add(id);
        }
        return ships;

        void Add(int id) => ships.Add(ins.userData.FindShip(id)?.RecordID!);

        void EmptySquad(int squad)
        {
            leaders[squad] = Flight.NoShip;
            WingmenOf(squad).Fill(Flight.NoShip);
        }

        Span<int> WingmenOf(int squad) => wingmen.AsSpan(squad * CDefine.WingmenPerSquad, CDefine.WingmenPerSquad);
    }

    /// <summary>Whether a place for a squad is open, which needs all its conditions.</summary>
    public static bool CheckSquadPreSetOpen(UNLOCK_CONTENTS conts, P_UserData? account = null) =>
        !PLAY_DATA.ins.dataUnlockContents.dicCode.TryGetValue(conts, out var row)
        || row.UnLockCode.All(it =>
            it.code <= UNLOCK_CONTENS_CODE.NoCheck || PLAY_DATA.ins.IsContentOpen(it.code, it.value, account)
        );
}

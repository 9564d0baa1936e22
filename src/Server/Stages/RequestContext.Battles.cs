using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

// The part that all kinds of stages share: the beginning and the end of a battle, its stars, and quick flights.
sealed partial class RequestContext
{
    /// <summary>Opens a battle. Only a battle that was opened can be reported.</summary>
    public Battle BeginBattle(PLAY_DATA.PLAYMODE mode, int stage, List<string> squad, P_PartyUserData? companion = null)
    {
        StartClock();
        return Account.Battle = new Battle
        {
            Mode = mode,
            Stage = stage,
            Squad = [.. squad.Where(it => !string.IsNullOrEmpty(it))],
            Companion = companion,
        };
    }

    /// <summary>Notes that the player's flight begins now.</summary>
    public void StartClock()
    {
        accounts.Starts[Data._id] = Time.RealNow;
        Account.Start = Now;
    }

    /// <summary>
    /// Forgets by the game's clock when the flight began if that clock has been set back to 0 since: driven runs restart the
    /// game, but not the server.
    /// </summary>
    public void CheckClock()
    {
        if (accounts.Starts.GetValueOrDefault(Data._id) > Time.RealNow)
            accounts.Starts.Remove(Data._id);
    }

    /// <summary>
    /// The seconds since the player's flight began. After a restart of the program, only the stored date can tell.
    /// </summary>
    public double SecondsFlown =>
        accounts.Starts.TryGetValue(Data._id, out double start)
            ? Time.RealNow - start
            : (Now - Account.Start).TotalSeconds;

    /// <summary>The time at which the flight began that this request reports; null for other requests.</summary>
    public DateTime? FlownSince { get; set; }

    /// <summary>The entries of today that the last flight has used: none if it began before the day did.</summary>
    public int EntriesFlown => Account.Start >= Today + DayBegin ? 1 : 0;

    /// <summary>Ends the open battle by its report, which must belong to it. Each battle can be reported once.</summary>
    public Battle EndBattle(PLAY_DATA.PLAYMODE mode, P_StageEnd report, bool isWon)
    {
        var battle = Account.Battle;
        Refusal.Unless(battle?.Mode == mode && $"{battle.Stage}" == report.RecordID, Result.SE_NotPlayingStage);
        Account.Battle = null;
        CheckReport(report);
        if (PlayMode.Of(mode).StageOf(battle.Stage) is { } stage)
            BattleLimits.Of(stage).Apply(report, isWon, SecondsFlown);
        NoteFlight(report, battle.Squad, isWon);
        return battle;
    }

    /// <summary>Counts a flight of any kind for records and quests; a cleared stage also for the missions of its ships.</summary>
    public void NoteFlight(P_StageEnd report, IEnumerable<string> squad, bool isWon)
    {
        FlownSince = Account.Start;
        int destroyed = report.DestroyList.Values.Sum();
        Note(GameRecord.Destroyed, destroyed);
        Note(GameRecord.Seconds, BattleLimits.Seconds(report));
        Count(QUEST_DATA_LIST.CODE.EnemyKill, destroyed);
        if (isWon)
            CountClear(squad);
    }

    /// <summary>Refuses reports that no battle can have, before anything is counted or paid.</summary>
    public static void CheckReport(P_StageEnd report)
    {
        bool isPossible =
            report.ShipList.Count <= CDefine.MaxSquadron * CDefine.MaxStageShip
            && report.ShipList.Values.All(static it => it is not null)
            && IsCount(report.AttackedList, int.MaxValue)
            && new[] { report.DestroyList, report.ProbeList, report.CrashList, report.DropItemList }.All(static it =>
                IsCount(it.Values, MostEnemies)
            );
        Refusal.Unless(isPossible, Result.SE_PacketError);

        static bool IsCount(IEnumerable<int> tally, int most) =>
            tally.All(static it => it >= 0) && tally.Sum(static it => (long)it) <= most;
    }

    /// <summary>The player's state in a stage. It is created on the first call.</summary>
    public static T StateOf<T>(OrderedDictionary<string, T> states, COMMON_STAGE_DATA stage)
        where T : P_StageBase, new()
    {
        var state = states.GetOrAdd($"{stage.Id}");
        state.RecordID = $"{stage.Id}";
        for (int missing = Stars.MissionsOf(stage).Count() - state.MissionList.Count; missing > 0; missing--)
            state.MissionList.Add(false);
        return state;
    }

    /// <summary>Marks the missions that a battle has fulfilled; each is rewarded once.</summary>
    public void RewardStars(COMMON_STAGE_DATA stage, P_StageEnd report, P_StageBase state, S2C_StageEndBase reply)
    {
        var missions = Stars.MissionsOf(stage).ToArray();
        var won = Stars.Judge(stage, report);
        for (int i = 0; i < won.Count; i++)
            if (won[i] && !state.MissionList[i])
            {
                state.MissionList[i] = true;
                reply.MissionRewardedIDList.Add($"{missions[i].ID}");
                reply.MissionRewardedList.AddRange(
                    Give(missions[i].RewardType, missions[i].RecordId, missions[i].Stack)
                );
            }
    }

    /// <summary>Takes the fuel for quick flights. The stage must have all its stars.</summary>
    public List<P_RewardedData> PaySkip(P_StageBase state, int fuel, int count)
    {
        CheckSkip(state, count);
        return [Pay(RewardType.PlayToken, (long)fuel * count)];
    }

    /// <summary>Refuses quick flights in stages without all their stars. Also gives up an open battle.</summary>
    public void CheckSkip(P_StageBase state, int count)
    {
        Refusal.Unless(count is > 0 and <= MostSkips, Result.SE_PacketError);
        Refusal.Unless(state.Clear, Result.SE_NotStageClear);
        Refusal.Unless(state.MissionList.TrueForAll(static it => it), Result.SE_NotStageMissionClear);
        GiveUpBattle();
    }

    /// <summary>Gives up the open battle, as a quick flight could use up its entry.</summary>
    public void GiveUpBattle() => Account.Battle = null;

    /// <summary>Gives experience to the ships that flew. Those at the end of their grade get none.</summary>
    public List<P_RewardedData> TrainShips(IEnumerable<string> ships, int exp)
    {
        var rewards = new List<P_RewardedData>();
        foreach (string id in ships)
        {
            if (exp <= 0 || !Data.ShipList.TryGetValue(id, out var ship))
                continue;
            int before = ship.Level;
            if (!Shipyard.Train(ship, exp))
                continue;
            Count(QUEST_DATA_LIST.CODE.ShipLevelUpCount, ship.Level - before);
            rewards.Add(RewardEntry(RewardType.ShipExp, Utility.ToId(id), exp, () => Json.Write(ship)));
        }
        return rewards;
    }

    /// <summary>Counts a cleared stage for the missions of the ships that flew.</summary>
    void CountClear(IEnumerable<string> ships)
    {
        var counts = new OrderedDictionary<string, int>();
        foreach (string id in ships)
            if (Data.ShipList.TryGetValue(id, out var ship))
                counts[id] = ++ship.ClearCount;
        Push(RenewalType.RenewalShipClearCountList, counts);
    }

    // More than any battle has.
    const int MostEnemies = 10000;
    const int MostSkips = 100;
}

/// <summary>A battle under way.</summary>
sealed class Battle
{
    public PLAY_DATA.PLAYMODE Mode;

    /// <summary>The id of the stage, or of the mission that a planet asks for.</summary>
    public int Stage;

    /// <summary>The record ids of the ships.</summary>
    public List<string> Squad = [];

    /// <summary>The companion who flies along; null for none.</summary>
    public P_PartyUserData? Companion;

    /// <summary>
    /// The fuel that is paid at the end of the battle. It is fixed at the start, as a bonus may be over by then.
    /// </summary>
    public int Fuel;
}

sealed partial class Account
{
    /// <summary>The battle under way; null if there is none. Runs in the league are stored in the league's own data.</summary>
    public Battle? Battle;

    /// <summary>The time at which the last flight began.</summary>
    public DateTime Start;
}

using System.Runtime.CompilerServices;
using Vimra.Game;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// The limits of a battle, by the script of its stage: the number of enemies, the items and points that they leave behind, and
/// the time that they take to come.
/// </summary>
sealed class BattleLimits
{
    /// <summary>The limits of a stage. They are only computed once.</summary>
    public static BattleLimits Of(COMMON_STAGE_DATA stage) =>
        known.GetValue(stage, static stage => new BattleLimits(stage));

    /// <summary>
    /// Lowers the figures of a report to what is possible in the stage, before anything is counted or paid. Refuses a victory
    /// before the last enemies can have come.
    /// </summary>
    /// <param name="passed">Seconds since the battle was opened; infinity if this is unknown.</param>
    /// <param name="earlier">The score of the run in the league before this stage.</param>
    public void Apply(P_StageEnd report, bool isWon, double passed = double.PositiveInfinity, int earlier = 0)
    {
        // Testers end battles by a button, with figures of their own.
        if (Launching.IsForTesters)
            return;
        report.playTime = (float)Math.Min(report.playTime, passed * Fastest);
        Refusal.Unless(!isWon || report.playTime >= leastSeconds - Tolerance, Result.SE_PacketError);
        double worth = LimitDestroyed(report);
        LimitItems(report);
        report.Score = (int)Math.Clamp(report.Score, 0, earlier + worth * MostBonus + comboScore);
        // The combo grows with the score of the stage, so this limits its steps.
        int steps = NetworkManager.ComboStep(report.Score - earlier, comboSteps);
        report.ComboStep = Math.Clamp(report.ComboStep, 0, steps);
    }

    // The highest number of enemies per second that others call, that a repeated script brings, or that stand on the ground.
    const int PerSecond = 2;

    // The highest number of seconds in a battle that pass in a real one.
    const int Fastest = 2;

    // Seconds by which the clocks of a battle differ.
    const float Tolerance = 1;

    // The number of waves after which a script that goes in circles is no longer followed.
    const int MostTurns = 100;

    // The factor by which skills, leaders and the levels of a league can raise a score at most.
    const int MostBonus = 6;

    // The highest number of points that the shards of one enemy bring.
    const int PointsOfShards = 400;

    static readonly ConditionalWeakTable<COMMON_STAGE_DATA, BattleLimits> known = [];

    /// <summary>A kind of enemies in a stage.</summary>
    /// <param name="Count">Their number in the script.</param>
    /// <param name="Points">The points for each.</param>
    /// <param name="Drops">The groups of items that each may drop.</param>
    /// <param name="IsGun">Whether they may be guns on the ground of the place. Those are in no script.</param>
    readonly record struct Kind(int Count, int Points, int[] Drops, bool IsGun);

    // By the key in reports.
    readonly Dictionary<string, Kind> enemies = [];

    // Whether enemies of the stage call others.
    readonly bool callsEnemies;

    // Whether more enemies can come than the script has, for whatever reason.
    readonly bool bringsMore;

    // The seconds that a victory takes at least.
    readonly float leastSeconds;

    // The points that each step of the combo takes; empty in stages without one.
    readonly int[] comboSteps = [];

    // The score that all steps of the combo bring together.
    readonly int comboScore;

    BattleLimits(COMMON_STAGE_DATA stage)
    {
        Tables.GameDataInit();
        var cast = StageCast.From(Tables, stage);
        var script = Tables.dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable);
        var rows = script?.wave.SelectMany(static it => it.enemys).ToArray() ?? [];
        bool hasTurns = rows.Any(static it => IsJump(it) || it.act_type == ACT_TYPE.StageClearMission);
        callsEnemies = cast.CallsEnemies;
        bringsMore =
            callsEnemies
            || hasTurns
            // On its way around a boss the battle comes by some waves again.
            || rows.Any(static it => it.act_type == ACT_TYPE.WavePoint)
            // In the league shuttles come, which are in no script.
            || stage is CHALLENGE_BATTLE_LIST_DATA;
        var kinds = Tables.dataEnemy.dicData.GetValueOrDefault(script?.enemy_data ?? "") ?? [];
        foreach (var (_, kind) in kinds)
        {
            int count = rows.Count(it => it.enemy_index == kind.id && WaveManager.IsSpawn(it.act_type));
            enemies[$"{kind.id}"] = new Kind(
                count,
                kind.score_point,
                kind.ItemDropGroup,
                // Beside a road small ships stand as guns, too.
                IsGun: count == 0 && (!kind.is_wave_check || !bringsMore && kind is { Grade: 0, is_attack: true })
            );
        }
        // This needs the enemies, and whether they call others.
        leastSeconds = script is null ? 0 : LeastSeconds(stage, script, kinds);
        if (Tables.dataCombo.m_Dic.TryGetValue(stage.ComboID, out var combo))
        {
            comboSteps = combo.StepsIn(stage);
            comboScore = combo.BonusScore.Sum();
        }
    }

    /// <summary>
    /// Lowers the counts of destroyed enemies to those that can have come. If others than the script's own can come, only the sum
    /// is known.
    /// </summary>
    /// <returns>The points that the rest are worth, without any bonus.</returns>
    double LimitDestroyed(P_StageEnd report)
    {
        int left = enemies.Values.Sum(static it => it.Count) + (bringsMore ? PerSecond * Seconds(report) : 0);
        int gunsLeft = PerSecond * Seconds(report);
        double worth = 0;
        foreach (string key in report.DestroyList.Keys.ToArray())
        {
            bool isKnown = enemies.TryGetValue(key, out var kind);
            ref int rest = ref kind.IsGun ? ref gunsLeft : ref left;
            int possible = kind.IsGun || bringsMore ? rest : Math.Min(kind.Count, rest);
            int count = isKnown ? Math.Min(report.DestroyList[key], possible) : 0;
            rest -= count;
            worth += (double)count * (kind.Points + PointsOfShards);
            report.DestroyList[key] = count;
        }
        return worth;
    }

    /// <summary>Lowers the counts of items to those of the destroyed enemies that drop them.</summary>
    void LimitItems(P_StageEnd report)
    {
        foreach (var (key, count) in report.DropItemList.ToArray())
        {
            // Keys name a group and a type: "group_type".
            int possible = Math.Min(count, Droppers(Utility.ToId(key.Split('_')[0])));
            if (possible > 0)
                report.DropItemList[key] = possible;
            else
                report.DropItemList.Remove(key);
        }

        int Droppers(int group) =>
            report.DestroyList.Sum(it =>
                enemies.GetValueOrDefault(it.Key).Drops?.Contains(group) == true ? it.Value : 0
            );
    }

    static bool ChangesTime(SHOW_ENEMY_DATA row) => row.act_type is ACT_TYPE.SetTimeLimit or ACT_TYPE.AddTimeLimit;

    static bool IsJump(SHOW_ENEMY_DATA row) => row.act_type is ACT_TYPE.GoToWave or ACT_TYPE.GoToId;

    /// <summary>The seconds that even the best squad needs, as enemies can't be destroyed before they come.</summary>
    float LeastSeconds(COMMON_STAGE_DATA stage, WAVE_DATA script, IReadOnlyDictionary<int, ENEMY_DATA> kinds)
    {
        // The played time is taken from the time that is left, which is no use if the script changes it.
        if (script.wave.Exists(static wave => wave.enemys.Exists(ChangesTime)))
            return 0;
        // On a road the place starts the waves, perhaps several at once.
        if (stage.Mode == COMMON_STAGE_DATA.StageMode.FrontMove)
            return script.wave.Max(static it => SecondsOfWave(it));
        float time = 0;
        for (int i = 0; i < Math.Min(script.battle_wave_count, script.wave.Count); i++)
        {
            var rows = script.wave[i].enemys;
            // A task that clears the stage ends it wherever the script is. One that clears a wave only ends that wave.
            if (rows.Find(static it => it.act_type == ACT_TYPE.StageClearMission) is { } task)
                return time + LeastSecondsOfTask(script, i, task);
            time += rows.Find(static it => it.act_type == ACT_TYPE.WaveClearMission) is { } own
                ? LeastSecondsOfTask(script, i, own)
                : SecondsOfWave(
                    script.wave[i],
                    row => kinds.GetValueOrDefault(row.enemy_index) is { Grade: ENEMY_DATA.Great }
                );
        }
        return time;
    }

    /// <summary>The seconds from the beginning of a wave until the task that it gives can be done.</summary>
    float LeastSecondsOfTask(WAVE_DATA script, int wave, SHOW_ENEMY_DATA given)
    {
        if (!Tables.dataStageClearMissionData.m_Dic.TryGetValue(given.enemy_index, out var task))
            return 0;
        if (task.Type == ClearType.GOAL_DISTANCE)
            return task.Count;
        // Enemies that others call can come at any time, and so can shots.
        if (task.Type is not (ClearType.DESTROY_ENEMY or ClearType.DESTROY_AND_EVADE) || callsEnemies)
            return 0;
        string[] wanted = task.Value == "0" ? [] : task.Value.Split('_');
        var arrivals = new List<float>();
        float time = 0;
        for (int turns = 0; turns < MostTurns && wave < script.wave.Count; turns++)
        {
            var now = script.wave[wave];
            foreach (var row in now.enemys)
                if (
                    enemies.ContainsKey($"{row.enemy_index}")
                    && (wanted.Length == 0 || wanted.Contains($"{row.enemy_index}"))
                )
                    arrivals.Add(time + row.enemy_show_delay);
            var jump = now.enemys.Find(IsJump);
            time += jump?.enemy_show_delay ?? SecondsOfWave(now);
            if (arrivals.Count >= task.Count)
                break;
            int goal = jump is null ? -1 : script.GoalOf(jump.act_type, jump.enemy_index);
            wave = goal < 0 ? wave + 1 : goal;
        }
        if (arrivals.Count < task.Count)
            return time;
        arrivals.Sort();
        // An enemy of the next wave may come earlier.
        return Math.Min(time, arrivals[task.Count - 1]);
    }

    /// <summary>
    /// The seconds until the last enemy of a wave has come, or until the next wave comes. Enemies after a boss don't count,
    /// as they may stay away.
    /// </summary>
    /// <param name="isGreat">Tells bosses from other enemies; null if all count.</param>
    static float SecondsOfWave(WAVE wave, Predicate<SHOW_ENEMY_DATA>? isGreat = null)
    {
        var calls = wave.enemys.FindAll(static it => it.act_type == ACT_TYPE.EnemyCall);
        if (isGreat is not null && calls.Exists(isGreat))
            calls = calls.FindAll(isGreat);
        float last = calls.Max(static it => (float?)it.enemy_show_delay) ?? 0;
        return Math.Max(0, wave.wave_wait_time > 0 ? Math.Min(last, wave.wave_wait_time) : last);
    }

    /// <summary>The whole seconds of a battle, at most an hour.</summary>
    public static int Seconds(P_StageEnd report) => (int)Math.Clamp(report.playTime, 0, 3600);
}

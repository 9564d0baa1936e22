using System.Runtime.CompilerServices;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// What the battle of a stage can hold, by its script: its own enemies, what they leave behind, their worth and the time they take.
/// </summary>
sealed class BattleLimits
{
    /// <summary>The same for every flight of a stage.</summary>
    public static BattleLimits Of(COMMON_STAGE_DATA stage) =>
        known.GetValue(stage, static stage => new BattleLimits(stage));

    /// <summary>
    /// Takes out of a report what can't have been, before anybody counts or pays by it. Nobody wins before the last enemies have come.
    /// </summary>
    /// <param name="earlier">The score that a run in the league has brought along.</param>
    public void Hold(P_StageEnd report, bool isWon, int earlier = 0)
    {
        Refusal.Unless(!isWon || report.playTime >= least, Result.SE_PacketError);
        int left = enemies.Values.Sum(static it => it.Count) + (bringsMore ? PerSecond * Seconds(report) : 0);
        double worth = 0;
        foreach (string key in report.DestroyList.Keys.ToArray())
        {
            int count = enemies.TryGetValue(key, out var kind) ? Math.Min(report.DestroyList[key], left) : 0;
            left -= count;
            worth += (double)count * (kind.Points + PointsOfShards);
            report.DestroyList[key] = count;
        }
        foreach (string key in report.DropItemList.Keys.Where(it => !drops.Contains(it.Split('_')[0])).ToArray())
            report.DropItemList.Remove(key);
        report.Score = (int)Math.Clamp(report.Score, 0, earlier + worth * MostBonus + combo);
    }

    const byte Great = 5;

    // What enemies call, or a script that goes in circles brings, at most.
    const int PerSecond = 2;

    // Skills, leaders and a league's levels together raise a score by less.
    const int MostBonus = 6;

    // What one enemy leaves behind in score, at most.
    const int PointsOfShards = 400;

    static readonly ConditionalWeakTable<COMMON_STAGE_DATA, BattleLimits> known = [];

    // By the key in reports: how many the script brings, and what one is worth.
    readonly Dictionary<string, (int Count, int Points)> enemies = [];
    readonly HashSet<string> drops = [];
    readonly bool bringsMore;
    readonly float least;
    readonly int combo;

    BattleLimits(COMMON_STAGE_DATA stage)
    {
        Tables.GameDataInit();
        var cast = StageCast.From(Tables, stage);
        var script = Tables.dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable);
        var rows = script?.wave.SelectMany(static it => it.enemys).ToArray() ?? [];
        var kinds = Tables.dataEnemy.dicData.GetValueOrDefault(script?.enemy_data ?? "") ?? [];
        foreach (var (_, kind) in kinds)
        {
            enemies[$"{kind.id}"] = (rows.Count(it => it.enemy_index == kind.id), kind.score_point);
            drops.UnionWith(kind.ItemDropGroup.Select(static it => $"{it}"));
        }
        bool hasTurns = rows.Any(static it =>
            it.act_type is ACT_TYPE.GoToWave or ACT_TYPE.GoToId or ACT_TYPE.StageClearMission
        );
        bringsMore = cast.CallsEnemies || hasTurns;
        // On a road the place calls its waves.
        least =
            hasTurns || stage.Mode == COMMON_STAGE_DATA.StageMode.FrontMove
                ? 0
                : script?.wave.Sum(it =>
                    Length(it, row => kinds.GetValueOrDefault(row.enemy_index) is { Grade: Great })
                )
                    ?? 0;
        combo = Tables.dataCombo.m_Dic.GetValueOrDefault(stage.ComboID)?.BonusScore.Sum() ?? 0;
    }

    /// <summary>Seconds until the last enemy of a wave has come, or the next wave. Who comes after a great one may stay away.</summary>
    static float Length(WAVE wave, Predicate<SHOW_ENEMY_DATA> isGreat)
    {
        var calls = wave.enemys.FindAll(static it => it.act_type == ACT_TYPE.EnemyCall);
        if (calls.Exists(isGreat))
            calls = calls.FindAll(isGreat);
        float last = calls.Max(static it => (float?)it.enemy_show_delay) ?? 0;
        return Math.Max(0, wave.wave_wait_time > 0 ? Math.Min(last, wave.wave_wait_time) : last);
    }

    static int Seconds(P_StageEnd report) => (int)Math.Clamp(report.playTime, 0, 3600);
}

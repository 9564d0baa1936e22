using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What a battle can have held at most, and how soon it can be won.</summary>
public sealed class BattleLimitsTests : ServerTest
{
    const int HoldOutForTwoMinutes = 111008;
    const int DestroyTenThatComeAgainAndAgain = 221004;
    const int WaveThatTurnsInCircles = 121004;

    [Theory]
    [InlineData(HoldOutForTwoMinutes, 115, 120)]
    [InlineData(DestroyTenThatComeAgainAndAgain, 25, 60)]
    [InlineData(WaveThatTurnsInCircles, 25, 60)]
    public void A_task_or_a_repeat_takes_its_time_too(int stage, int tooSoon, int enough)
    {
        var limits = BattleLimits.Of(Tables.dataStage.dic[stage]);
        limits.Apply(new C2S_StageEnd { playTime = enough }, isWon: true);
        Assert.Throws<Refusal>(() => limits.Apply(new C2S_StageEnd { playTime = tooSoon }, isWon: true));
    }

    /// <summary>The numbers of waves have gaps where the stage editor has deleted some.</summary>
    [Fact]
    public void A_script_with_gaps_in_its_numbers_takes_as_long()
    {
        const int TenThatComeAgain = 211003;
        var stage = Tables.dataStage.dic[TenThatComeAgain];
        var usual = TableText.Package!;
        TableText.Package = name => stage.WaveTable.StartsWith(name) ? WithGap(usual(name)!) : usual(name);
        Assert.Throws<Refusal>(() => BattleLimits.Of(stage).Apply(new C2S_StageEnd { playTime = 55 }, isWon: true));
    }

    /// <summary>Leaves out some numbers after the first wave.</summary>
    static string WithGap(string script)
    {
        string[][] rows = [.. script.Split('\n').Select(static it => it.Split(','))];
        int wave = Array.IndexOf(rows[0], "wave_index"),
            value = Array.IndexOf(rows[0], "Value");
        foreach (var row in rows)
        {
            int column = row.Contains("GoToWave") ? value : wave;
            if (column < row.Length && int.TryParse(row[column], out int number) && number > 0)
                row[column] = $"{number + 50}";
        }
        return string.Join('\n', rows.Select(static it => string.Join(',', it)));
    }

    [Theory]
    // The combo's steps ask for 12, 27, 45, 65, 83 and 100 percent of the stage's usual score.
    [InlineData(0, 6, 0)]
    [InlineData(0.1, 6, 0)]
    [InlineData(0.5, 6, 3)]
    [InlineData(1, 6, 6)]
    [InlineData(1, 2, 2)]
    [InlineData(1, -1, 0)]
    public void A_combo_takes_its_share_of_the_stages_score(float scored, int told, int counted)
    {
        const int earlier = 50_000;
        var stage = Tables.dataChallengeBattleListData.m_Dic.GetAt(0).Value;
        var report = new C2S_ChallengeUpdate
        {
            DestroyList = new() { ["103"] = 50 },
            Score = earlier + (int)MathF.Ceiling(scored * stage.StandardScore),
            ComboStep = told,
        };
        BattleLimits.Of(stage).Apply(report, isWon: false, earlier: earlier);
        Assert.Equal(counted, report.ComboStep);
    }

    /// <summary>The guns of a place are in no script, and all the others in it may fall too.</summary>
    [Theory]
    [InlineData(111009, "5510")]
    [InlineData(221006, "409")] // beside a road
    public void Guns_of_the_place_count_beside_the_whole_script(int stageWithGuns, string gun)
    {
        var stage = Tables.dataStage.dic[stageWithGuns];
        var script = Tables.dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable)!;
        var called = script
            .wave.SelectMany(static it => it.enemys)
            .Where(static it => it.act_type == ACT_TYPE.EnemyCall)
            .CountBy(static it => $"{it.enemy_index}");
        var flown = new C2S_StageEnd { playTime = 75, DestroyList = new(called) };
        flown.DestroyList[gun] = 20;
        string told = Json.Write(flown.DestroyList);
        BattleLimits.Of(stage).Apply(flown, isWon: true);
        Assert.Equal(told, Json.Write(flown.DestroyList));
    }

    [Fact]
    public void A_boss_counts_once_however_many_a_report_claims()
    {
        const int StageWithBoss = 121010;
        const string Boss = "4216";
        var claimed = new C2S_StageEnd
        {
            playTime = 60,
            DestroyList = new() { [Boss] = 50 },
        };
        BattleLimits.Of(Tables.dataStage.dic[StageWithBoss]).Apply(claimed, isWon: false);
        Assert.Equal(1, claimed.DestroyList[Boss]);
    }

    // The boss of this stage is called after a minute, and its script runs on for another quarter of a minute.
    [Fact]
    public void A_boss_that_is_destroyed_early_wins_the_battle()
    {
        var limits = BattleLimits.Of(Tables.dataEpicStage.dic[1]);
        limits.Apply(new C2S_StageEnd { playTime = 68 }, isWon: true);
        Assert.Throws<Refusal>(() => limits.Apply(new C2S_StageEnd { playTime = 30 }, isWon: true));
    }
}

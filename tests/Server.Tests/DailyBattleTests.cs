using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Daily battles: their days, entries, levels and eras. Today is a Wednesday.</summary>
public sealed class DailyBattleTests : ServerTest
{
    [Theory]
    [InlineData(20, 3, 2, 1, "")]
    [InlineData(20, 1, 2, 1, nameof(Result.SE_MismatchWeekDay))]
    [InlineData(4, 3, 2, 1, nameof(Result.SE_NotOpenedStageGroup))]
    [InlineData(20, 3, 0, 1, nameof(Result.SE_MaxStagePlay))]
    [InlineData(20, 3, 2, 2, nameof(Result.SE_NotPrevStageClear))]
    public void A_daily_battle_needs_its_day_a_level_an_entry_and_the_battle_before(
        int level,
        int group,
        int left,
        int stage,
        string refusal
    )
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            context.Data.DailyData.DailyBattlePlayList[$"{group}"] = 2 - left;
        });
        LogIn();
        var row = Tables.dataDailyBattleStage.dic.Values.First(it => it.StageGroupID == group && it.Level == stage);
        var reply = Ask<S2C_DailyBattleStart>(
            new C2S_DailyBattleStart { RecordID = $"{row.Id}", ShipList = Squad("11") }
        );
        Assert.Equal((refusal, refusal.Length == 0), (Box.Text, reply is not null));
    }

    [Fact]
    public void Winning_an_easier_battle_again_leaves_the_harder_ones_open()
    {
        var stages = Tables.dataDailyBattleStage.dicEraGroup[1][3];
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Account.DailyBattle.GetOrAdd("3").GetEraData(1).StageID = stages[1].Id;
        });
        LogIn();
        Assert.NotNull(Start(stages[0]));
        Assert.NotNull(
            Ask<S2C_DailyBattleEnd>(
                new C2S_DailyBattleEnd
                {
                    RecordID = $"{stages[0].Id}",
                    Clear = true,
                    playTime = 140,
                }
            )
        );
        Assert.NotNull(Start(stages[2]));

        S2C_DailyBattleStart? Start(DAILY_BATTLE_STAGE_DATA stage) =>
            Ask<S2C_DailyBattleStart>(new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = Squad("11") });
    }

    [Fact]
    public void A_quick_battle_needs_a_victory_before_and_an_entry()
    {
        LogInFarOn();
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        var sweep = new C2S_DailyBattle { RecordID = $"{stage.Id}" };
        Assert.Null(Ask<S2C_DailyBattle>(sweep));
        Assert.Equal(nameof(Result.SE_NotStageClear), Box.Text);
        var start = new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = Squad("11") };
        var end = new C2S_DailyBattleEnd
        {
            RecordID = $"{stage.Id}",
            Clear = true,
            playTime = 140,
        };
        Ask<S2C_DailyBattleStart>(start);
        Ask<S2C_DailyBattleEnd>(end);
        // A quick flight takes the entry of the flight that is still under way, which then isn't paid.
        Assert.NotNull(Ask<S2C_DailyBattleStart>(start));
        Assert.NotEmpty(Ask<S2C_DailyBattle>(sweep)!.ExRewardedList);
        Assert.Null(Ask<S2C_DailyBattleEnd>(end));
        Assert.Null(Ask<S2C_DailyBattle>(sweep));
        Assert.Equal(nameof(Result.SE_MaxStagePlay), Box.Text);
        // Bought entries are there at once, for both sides.
        Assert.Equal(0, PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(stage.Id)!.EntriesLeft);
        Assert.NotNull(Ask<S2C_DailyBattleCharge>(new C2S_DailyBattleCharge { RecordID = "3" }));
        Assert.Equal(2, PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(stage.Id)!.EntriesLeft);
        Assert.NotNull(Ask<S2C_DailyBattle>(sweep));
    }

    [Fact]
    public void A_quick_battle_brings_the_rewards_that_were_shown_before()
    {
        var stage = Tables.dataDailyBattleStage.dic.Values.First(static it => it.StageGroupID == 3);
        Prepare(context =>
        {
            context.Data.Level = 20;
            var era = context.Account.DailyBattle.GetOrAdd("3").GetEraData(stage.Era);
            era.PreReward[$"{stage.Id}"] = [P_RewardData.Of(RewardType.Cash, 0, 123)];
        });
        LogIn();
        var sent = Ask<S2C_DailyBattle>(new C2S_DailyBattle { RecordID = $"{stage.Id}" })!;
        Assert.Equal(123, sent.ExRewardedList.Single().Stack);
        Assert.NotEmpty(sent.DailyData!.GetEraData(stage.Era).PreReward[$"{stage.Id}"]);
    }

    [Theory]
    [InlineData(1, "11", false, "")]
    [InlineData(2, "91", true, "")]
    [InlineData(2, "91", false, nameof(Result.SE_MismatchStageShip))]
    [InlineData(2, "11", true, nameof(Result.SE_MismatchStageShip))]
    public void Each_era_needs_its_licence_and_its_own_ships(int era, string ship, bool isLicensed, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Ship, 91, 1);
            if (isLicensed)
                context.Data.LicenseList.Add("2");
        });
        LogIn();
        var stage = Tables.dataDailyBattleStage.dicEraGroup[era][3][0];
        Ask<S2C_DailyBattleStart>(new C2S_DailyBattleStart { RecordID = $"{stage.Id}", ShipList = Squad(ship) });
        Assert.Equal(refusal, Box.Text);
    }

    [Fact]
    public void Both_eras_have_the_same_costs_and_rewards()
    {
        var eras = Tables.dataDailyBattleStage.dicEraGroup;
        foreach (int group in Tables.dataDailyBattleGroup.dic.Keys)
            Assert.Equal(eras[1][group].Select(Terms), eras[2][group].Select(Terms));

        static object Terms(DAILY_BATTLE_STAGE_DATA it) =>
            (it.Level, it.RecommentAP, it.NeedPlayToken, it.RewardAccountExp, it.RewardGroupId, it.GuildExp);
    }
}

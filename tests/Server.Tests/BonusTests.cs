/*
 * Checks what a timed bonus changes: the rewards and fuel of a flight, the announcement in the
 * lobby, and the sums that Bonuses works out. NextTimeOf gives a bonus's next turn, and the tests
 * set the server's clock to the beginning or end of it. The clock has to be set before the login
 * and the lobby, since the client learns there what is running. Most tests go through client and
 * server, while those on fuel for operations and on large amounts build Bonuses directly from a
 * request.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Bonuses for all players, which run for some hours each.</summary>
public sealed class BonusTests : SortieTest
{
    // Bonuses by their ids in the game's table.
    const string MoreAccountExperience = "1";
    const string MoreCredits = "2";
    /// <summary>
    /// Takes a fifth off the fuel of a flight, rounded up.
    /// </summary>
    const string LessFuel = "3";
    const string MoreShipExperience = "8";
    /// <summary>
    /// Takes a fifth off as well, but only in battle records and daily battles.
    /// </summary>
    const string LessFuelForOperations = "10";
    const string MoreExperienceInOperations = "12";
    const string MoreItemsFromRecords = "13";
    const string MoreItemsInTheCampaign = "14";

    /// <summary>Flies the first stage. A bonus runs at its start, and has ended when it is reported.</summary>
    S2C_StageEnd FlyFrom(string bonus)
    {
        var turn = NextTimeOf(bonus);
        SetClock(turn.BeginDate);
        LogIn();
        FetchLobby();
        StartFirstStage();
        // The clock jumps to the end only after the start was sent, so a bonus judged by the time
        // of the report would be missing. A turn lasts for hours, which also leaves more than
        // enough time for the flight itself.
        SetClock(turn.EndDate);
        return Ask<S2C_StageEnd>(FirstStageWon());
    }

    [Theory]
    [InlineData(MoreAccountExperience, nameof(HotTimeEventCodeType.AccountEXPUp), RewardType.Exp)]
    [InlineData(MoreCredits, nameof(HotTimeEventCodeType.CreditUp), RewardType.Money)]
    [InlineData(MoreShipExperience, nameof(HotTimeEventCodeType.ShipSXPUp), RewardType.ShipExp)]
    public void A_bonus_raises_one_reward_of_flights_begun_while_it_runs(string bonus, string code, RewardType raised)
    {
        const int Percent = 50;
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        var usual = new Dictionary<RewardType, int>
        {
            [RewardType.Money] = stage.Reward_Credit,
            [RewardType.Exp] = stage.Reward_Account_Exp,
            [RewardType.ShipExp] = stage.Reward_Ship_Exp,
        };
        // ToDictionary throws if a type comes twice, so this also shows that a raised reward
        // arrives as one entry and not as a usual part and an extra.
        var end = FlyFrom(bonus);
        // The account's next level brings fuel, too.
        var rewards = end
            .RewardedList.Where(static it => it.Type != RewardType.PlayToken)
            .ToDictionary(static it => it.Type);
        Assert.Equal(usual.Keys, rewards.Keys);
        foreach (var type in rewards.Keys.Where(it => it != raised))
            Assert.Equal(usual[type], rewards[type].Stack);
        // Multiplies before it divides, and whole numbers drop the rest: a usual reward of 15
        // becomes 15 * 150 / 100 = 22.
        Assert.Equal(usual[raised] * (100 + Percent) / 100, rewards[raised].Stack);
        Assert.Equal([KeyValuePair.Create(code, (float)Percent)], end.EventInfoList);
    }

    [Fact]
    public void A_bonus_saves_fuel_for_flights_begun_while_it_runs()
    {
        var end = FlyFrom(LessFuel);
        // Fuel is rounded up after the fifth is taken off, so a need of 6 gives 4.8 and costs 5.
        Assert.Equal((int)Math.Ceiling(Tables.dataStage.dic[Ids.FirstStage].NeedPlayToken * 0.8), end.Pay!.Stack);
        // Saved fuel shows only in what was paid. No reward carries an Orig amount, and no event
        // is listed beside the rewards.
        Assert.DoesNotContain(end.RewardedList, static it => it.Orig is not null);
        Assert.Empty(end.EventInfoList);
    }

    [Theory]
    [InlineData(MoreAccountExperience, HotTimeEventCodeType.AccountEXPUp)]
    [InlineData(MoreCredits, HotTimeEventCodeType.CreditUp)]
    [InlineData(LessFuel, HotTimeEventCodeType.PTDown)]
    [InlineData(MoreShipExperience, HotTimeEventCodeType.ShipSXPUp)]
    public void A_bonus_is_announced_while_it_runs(string bonus, HotTimeEventCodeType code)
    {
        // Comes before the login, because the client's table of events is checked as the login and
        // the lobby have left it.
        SetClock(NextTimeOf(bonus).BeginDate);
        LogIn();
        FetchLobby();
        Assert.True(Tables.hotTimeEvent.IsEventCodeLabel(code, SideType.LightSide, 1));
    }

    [Theory]
    [InlineData(HotTimeEventType.BattleRecordEvent, 8)]
    [InlineData(HotTimeEventType.DailyBattleEvent, 8)]
    [InlineData(HotTimeEventType.CampaignEvent, 10)]
    [InlineData(HotTimeEventType.ScoutEvent, 10)]
    public void Less_fuel_for_operations_counts_for_records_and_daily_battles_only(HotTimeEventType flight, int fuel)
    {
        // Every case is asked at the same moment, while the bonus runs, so only the kind of flight
        // decides between 8 and the full 10.
        var begin = NextTimeOf(LessFuelForOperations).BeginDate;
        Assert.Equal(fuel, new Bonuses(NewRequest(begin), flight, SideType.LightSide).Fuel(10));
    }

    /// <summary>A request of a new account.</summary>
    RequestContext NewRequest(DateTime now)
    {
        var accounts = OpenAccounts();
        return new RequestContext(accounts, accounts.LogIn(new C2S_Auth { UserID = "me" }, now), now);
    }

    [Fact]
    public void Large_amounts_of_credits_are_given_whole()
    {
        // A hundred times as much is more than 32 bits hold.
        const int Credits = 30_000_000;
        const int Doubled = 100;
        var bonuses = new Bonuses(NewRequest(Now), HotTimeEventType.CampaignEvent, SideType.LightSide);
        // No bonus raises league points in the campaign, so only the percentage counts.
        var given = bonuses.Give(RewardType.Money, Credits, HotTimeEventCodeType.CPUp, Doubled);
        // A raise of 100 percent on 30,000,000 makes 60,000,000, which fits an int even though the
        // product before the division, 6,000,000,000, does not. Single also demands that it comes
        // as one reward.
        Assert.Equal(2 * Credits, Assert.Single(given).Stack);
    }

    [Theory]
    [InlineData(49, true)]
    [InlineData(50, false)]
    public void More_account_experience_is_not_announced_at_the_last_level(int level, bool isAnnounced)
    {
        SetClock(NextTimeOf(MoreAccountExperience).BeginDate);
        // The level is written into the stored account before the login, so the client gets it
        // from the server like any other.
        Prepare(context => context.Data.Level = level);
        LogIn();
        FetchLobby();
        var code = HotTimeEventCodeType.AccountEXPUp;
        Assert.Equal(isAnnounced, Tables.hotTimeEvent.IsEventCodeLabel(code, SideType.LightSide, 1));
    }

    [Theory]
    [InlineData(MoreItemsFromRecords, PLAY_DATA.PLAYMODE.BATTLE_RECORD)]
    [InlineData(MoreItemsInTheCampaign, PLAY_DATA.PLAYMODE.CAMPAIGN)]
    public void A_bonus_whose_text_promises_items_does_not_double_credits(string bonus, PLAY_DATA.PLAYMODE mode)
    {
        Tables.strTimeEvent.Init("US");
        // The game's own text is checked first, so the test would notice if the bonus no longer
        // spoke of items.
        string text = Utility.GetString(Tables.dataTimeEvent.dic[Utility.ToId(bonus)].stringId, Tables.strTimeEvent);
        Assert.Contains("items", text);
        Assert.NotEqual(2, RaiseOf(static it => it.Money, bonus, mode));
    }

    [Theory]
    [InlineData(PLAY_DATA.PLAYMODE.BATTLE_RECORD)]
    [InlineData(PLAY_DATA.PLAYMODE.DAILY_BATTLE)]
    public void A_bonus_for_operations_raises_experience_by_half(PLAY_DATA.PLAYMODE mode) =>
        Assert.Equal(1.5, RaiseOf(static it => it.Exp, MoreExperienceInOperations, mode));

    /// <summary>How many times as much a flight brings while a bonus runs.</summary>
    double RaiseOf(Func<P_UserData, double> held, string bonus, PLAY_DATA.PLAYMODE mode)
    {
        // Level and cleared chapters are set once, before both flights, so that the two gains
        // compared come from a like state.
        Prepare(static context =>
        {
            context.Data.Level = 20;
            foreach (var chapter in PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values)
                CampaignAnswers.ClearChapter(context, chapter);
        });
        var turn = NextTimeOf(bonus);
        // The left side is worked out first, so the clock runs forward from the beginning of the
        // turn to its end, where the bonus no longer counts. A gain of 150 against 100 gives 1.5.
        return GainAt(turn.BeginDate) / GainAt(turn.EndDate);

        double GainAt(DateTime time)
        {
            Server.Clock = () => time;
            LogIn();
            new Node("Entry").Add<Entry>();
            // Read after the login at the new time, so that only what this one flight brings is
            // counted.
            double before = held(Hub.userData);
            FlyStage(mode, isWon: true);
            return held(Hub.userData) - before;
        }
    }
}

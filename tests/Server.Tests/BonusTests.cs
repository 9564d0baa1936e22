using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Bonuses for all players, which run for some hours each.</summary>
public sealed class BonusTests : SortieTest
{
    [Theory]
    [InlineData("1", "AccountEXPUp", 50, RewardType.Exp, 1.5)]
    [InlineData("2", "CreditUp", 50, RewardType.Money, 1.5)]
    [InlineData("3", "PTDown", 80, RewardType.PlayToken, 0.8)]
    [InlineData("8", "ShipSXPUp", 50, RewardType.ShipExp, 1.5)]
    public void A_bonus_holds_for_flights_begun_while_it_runs(
        string bonus,
        string code,
        int percent,
        RewardType changed,
        double factor
    )
    {
        var turn = NextTimeOf(bonus);
        var time = turn.BeginDate;
        Server.Clock = () => time;
        LogIn();
        Hub.SendLobby();
        Settle();
        var kind = Enum.Parse<HotTimeEventCodeType>(code);
        Assert.True(Tables.hotTimeEvent.IsEventCodeLabel(kind, SideType.LightSide, 1));

        var stage = Tables.dataStage.dic[Ids.FirstStage];
        StartFirstStage();
        time = turn.EndDate;
        var end = Ask<S2C_StageEnd>(FirstStageWon())!;
        Assert.Equal(
            [
                (RewardType.Money, (int)(stage.Reward_Credit * FactorOf(RewardType.Money))),
                (RewardType.Exp, (int)(stage.Reward_Account_Exp * FactorOf(RewardType.Exp))),
                (RewardType.ShipExp, (int)(stage.Reward_Ship_Exp * FactorOf(RewardType.ShipExp))),
            ],
            // The account's next level brings fuel, too.
            end.RewardedList.Where(static it => it.Type != RewardType.PlayToken)
                .Select(static it => (it.Type, it.Stack))
        );
        Assert.Equal(changed == RewardType.Money ? stage.Reward_Credit : null, end.RewardedList[0].Orig?.Stack);
        Assert.Equal((int)Math.Ceiling(stage.NeedPlayToken * FactorOf(RewardType.PlayToken)), end.Pay!.Stack);
        // The result lists the bonuses that have raised it.
        Assert.Equal(
            changed == RewardType.PlayToken ? [] : [(code, percent)],
            end.EventInfoList.Select(static it => (it.Key, (int)it.Value))
        );

        double FactorOf(RewardType type) => type == changed ? factor : 1;
    }

    [Theory]
    [InlineData(HotTimeEventType.BattleRecordEvent, 8)]
    [InlineData(HotTimeEventType.DailyBattleEvent, 8)]
    [InlineData(HotTimeEventType.CampaignEvent, 10)]
    [InlineData(HotTimeEventType.ScoutEvent, 10)]
    public void Less_fuel_for_operations_counts_for_records_and_daily_battles_only(HotTimeEventType flight, int fuel)
    {
        var begin = NextTimeOf("10").BeginDate;
        var accounts = OpenAccounts();
        var context = new RequestContext(accounts, accounts.LogIn(new C2S_Auth { UserID = "me" }, begin), begin);
        Assert.Equal(fuel, new Bonuses(context, flight, SideType.LightSide).Fuel(10));
    }

    [Theory]
    [InlineData(49, true)]
    [InlineData(50, false)]
    public void More_account_experience_is_not_announced_at_the_last_level(int level, bool isTold)
    {
        var time = NextTimeOf("1").BeginDate;
        Server.Clock = () => time;
        Prepare(context => context.Data.Level = level);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.Equal(
            isTold,
            Tables.hotTimeEvent.IsEventCodeLabel(HotTimeEventCodeType.AccountEXPUp, SideType.LightSide, 1)
        );
    }

    [Theory]
    [InlineData("13", "record")]
    [InlineData("14", "campaign")]
    public void A_bonus_doubles_credits_unless_its_text_speaks_of_items(string bonus, string mode)
    {
        Tables.strTimeEvent.Init("US");
        string text = Utility.GetString(Tables.dataTimeEvent.dic[Utility.ToId(bonus)].stringId, Tables.strTimeEvent);
        Assert.Equal(!text.Contains("items"), RaiseOf(static it => it.Money, bonus, mode) == 2);
    }

    [Theory]
    [InlineData("record")]
    [InlineData("daily")]
    public void A_bonus_for_operations_raises_experience_by_half(string mode) =>
        Assert.Equal(1.5, RaiseOf(static it => it.Exp, "12", mode));

    /// <summary>How many times as much a flight brings while a bonus runs.</summary>
    double RaiseOf(Func<P_UserData, double> held, string bonus, string mode)
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            foreach (var chapter in PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values)
                CampaignAnswers.ClearChapter(context, chapter);
        });
        var turn = NextTimeOf(bonus);
        return GainAt(turn.BeginDate) / GainAt(turn.EndDate);

        double GainAt(DateTime time)
        {
            Server.Clock = () => time;
            LogIn();
            new Node("Entry").Add<Entry>();
            double before = held(Hub.userData);
            FlyStage(mode, isWon: true);
            return held(Hub.userData) - before;
        }
    }
}

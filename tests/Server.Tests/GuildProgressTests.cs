using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Contributions of members to their guild, and the gifts that it brings them.</summary>
public sealed class GuildProgressTests : GuildTest
{
    [Theory]
    [InlineData(20_000, 0, 200, 200, "")]
    [InlineData(20_100, 0, 1, 1, nameof(Result.SE_MaxGuildDonationMoney))]
    // Things of a higher grade count for more.
    [InlineData(0, 20, 80, 100, "")]
    [InlineData(0, 21, 4, 5, nameof(Result.SE_MaxGuildDonationItem))]
    public void Donations_count_for_the_guild_and_the_giver_up_to_a_daily_limit(
        int credits,
        int things,
        int experience,
        int contribution,
        string refusal
    )
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.Lens, 30));
        LogInRich();
        Found(SideType.LightSide);
        Assert.True(Give(Math.Min(credits, 100), Math.Min(things, 1)));
        Assert.Equal(refusal == "", Give(Math.Max(0, credits - 100), Math.Max(0, things - 1)));
        Assert.Equal(refusal, Box.Text);
        var now = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal((experience, contribution), (now.GuildData!.Exp, now.Contrib));
        Server.Clock = static () => Now.AddDays(1);
        Assert.True(Give(credits / 2, things / 2));

        bool Give(int money, int count) =>
            Ask<S2C_GuildDonation>(
                new C2S_GuildDonation
                {
                    Money = money,
                    ItemRecordID = $"{Ids.Lens}",
                    ItemStack = count,
                }
            )
                is not null;
    }

    [Fact]
    public void Donations_that_complete_a_level_show_the_next_one()
    {
        LogInRich();
        Found(SideType.LightSide);
        Hub.SendGuild();
        for (int day = 0; day < 5; day++)
        {
            var then = Now.AddDays(day);
            Server.Clock = () => then;
            Hub.SendGuildDonation(20_000, "0", 0, static () => { });
            Settle();
        }
        var guild = Tables.pGuildData!.GuildData!;
        Assert.Equal((1000, 2, 12), (guild.Exp, guild.Lev, guild.MaxMembCnt));
    }

    [Fact]
    public void A_battle_adds_experience_to_the_guild_and_pays_for_the_landmarks_of_its_map()
    {
        Prepare(static context => context.Give(RewardType.Money, 0, 100000));
        LogInFarOn();
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendLobby();
        Settle();
        string id = Tables.dicEventStageGroupData.Keys.Single();
        Ask<S2C_EventStageStart>(
            new C2S_EventStageStart
            {
                EventID = id,
                RecordID = "4101",
                ShipList = Squad("11"),
            }
        );
        var stage = Tables.dataEventStage.dic[4101];
        var map = Tables.dataMap.dic[stage.MapId];
        var before = Owned();
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
                ProbeList = new() { [$"{Tables.dataLandMark.dicList[map.ProbeLandMarkGroupId][0].Id}"] = 50 },
            }
        )!;
        Assert.Equal(map.ProbeLandMarkCount, end.ProbeRewardedList.Count);
        List<P_RewardedData> told =
        [
            .. end.RewardedList,
            .. end.ExRewardedList,
            .. end.MissionRewardedList,
            .. end.ProbeRewardedList,
        ];
        Assert.Equal((before.Money + Sum(RewardType.Money), before.Items + Sum(RewardType.Item)), Owned());
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (end.GuildExp, end.GuildContrib));
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (guild.GuildData!.Exp, guild.Contrib));

        int Sum(RewardType type) => told.Where(it => it.Type == type).Sum(static it => it.Stack);

        (long Money, int Items) Owned()
        {
            var account = Ask<S2C_UserData>(new C2S_UserData())!.UserData!;
            return (account.Money, account.ItemList.Values.Sum(static it => it.Stack));
        }
    }

    [Fact]
    public void A_new_guild_has_a_whole_week_for_its_quests()
    {
        const string Weeding = "2";
        LogInRich();
        Found(SideType.LightSide);
        StartFirstStage();
        Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = $"{Ids.FirstStage}",
                playTime = 20,
                DestroyList = { ["101"] = 3 },
            }
        );
        foreach (var (day, count) in new[] { (0, 3), (6, 3), (7, 0) })
        {
            Server.Clock = () => Now.AddDays(day);
            Assert.Equal(count, Ask<S2C_GuildQuestList>(new C2S_GuildQuestList())!.QuestList[Weeding].Count);
        }
    }

    [Fact]
    public void Gifts_for_guild_quests_can_be_earned_again_each_week()
    {
        LogInRich();
        Found(SideType.LightSide);
        var take = new C2S_GuildQuestReward { RewardIds = [1] };
        foreach (int day in new[] { 0, 7 })
        {
            Server.Dispose();
            Prepare(
                static context =>
                {
                    var (guild, me) = context.MyGuild();
                    GuildQuestAnswers.QuestsOf(guild, me, context);
                    guild.Data.GQPoint = 15;
                },
                daysAgo: -day
            );
            RestartServer();
            Server.Clock = () => Now.AddDays(day);
            LogIn();
            Assert.Equal((true, false), (Take(), Take()));
        }

        bool Take() => Ask<S2C_GuildQuestReward>(take) is not null;
    }

    [Fact]
    public void Gifts_of_the_guild_wait_until_the_player_can_hold_them()
    {
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Data.GQPoint = 10;
            context.Account.SharedShip = new() { ShipID = "11", SupCount = 1 };
            context.Data.GuildPoint = (int)Tables.dataSystem.GetMaxGuildPoint();
            context.Data.Money = (long)Tables.dataSystem.GetMaxMoney();
        });
        LogIn();
        Assert.Null(Ask<S2C_GuildQuestReward>(new C2S_GuildQuestReward { RewardIds = [1] }));
        Assert.Equal(nameof(Result.SE_MaxGuildPoint), Box.Text);
        Assert.Null(Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()));
        Assert.Equal(nameof(Result.SE_MaxMoney), Box.Text);
    }

    [Fact]
    public void Members_who_leave_and_return_get_no_gift_twice()
    {
        LogIn("bea");
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        var join = new C2S_GuildJoin { Name = "Sea Gulls" };
        Ask<S2C_GuildJoin>(join);
        Prepare(static context =>
        {
            context.Guild!.Data.GQPoint = 15;
            context.Guild.Data.GQReset = Now.AddDays(7);
            context.KeepGuild();
        });
        RestartServer();
        LogIn("bea");
        var take = new C2S_GuildQuestReward { RewardIds = [1] };
        var row = Tables.dataGuildQuestRewardData.m_Dic[1];
        Assert.Equal(
            [(row.RewardType1, row.Stack1), (row.RewardType2, row.Stack2)],
            Ask<S2C_GuildQuestReward>(take)!.RewardList.Select(static it => (it.Type, it.Stack))
        );
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        Server.Clock = static () => Now.AddDays(3);
        Assert.NotNull(Ask<S2C_GuildJoin>(join));
        Assert.Null(Ask<S2C_GuildQuestReward>(take));
        Assert.Equal(nameof(Result.SE_AlreadyRewarded), Box.Text);
    }
}

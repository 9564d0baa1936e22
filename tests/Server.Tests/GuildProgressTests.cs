/*
 * Checks what donations, battles and quests add to a guild and to a member's own contribution, and
 * when the guild's gifts can be collected. The donation tests log in with LogInGenerous, send a
 * Gift and read the new totals with Guild. The tests of gifts write the quest points into the
 * stored guild with Prepare and restart the server, which then answers from that state. Limits for
 * a day or a week are tried by moving the clock, with days counted from the fixed Now.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Contributions of members to their guild, and the gifts that it brings them.</summary>
public sealed class GuildProgressTests : GuildTest
{
    // The most that a member can give on one day.
    const int MostCredits = 20_000;
    const int MostItems = 20;

    /// <summary>Logs in a player who has founded a guild and has plenty to give.</summary>
    void LogInGenerous()
    {
        // Twice the daily limit makes 40 lenses, so a refusal comes from the limit and not from a
        // lack of lenses.
        Prepare(static context => context.Give(RewardType.Item, Ids.Lens, 2 * MostItems));
        LogInRich();
        Found(SideType.LightSide);
    }

    /// <summary>
    /// The lens is named even if none is given, so a gift of credits alone goes out with a stack of
    /// 0.
    /// </summary>
    static C2S_GuildDonation Gift(int credits = 0, int lenses = 0) =>
        new()
        {
            Money = credits,
            ItemRecordID = $"{Ids.Lens}",
            ItemStack = lenses,
        };

    [Fact]
    public void Donated_credits_count_for_the_guild_and_the_giver()
    {
        LogInGenerous();
        AssertAccepted(Gift(credits: MostCredits));
        // Each 100 credits make one point, so 20,000 bring 200 to both sides.
        Assert.Equal(200, Guild().GuildData!.Exp);
        Assert.Equal(200, Guild().Contrib);
    }

    /// <summary>Things of a higher grade count for more.</summary>
    [Fact]
    public void Donated_items_count_for_the_guild_and_more_for_the_giver()
    {
        LogInGenerous();
        AssertAccepted(Gift(lenses: MostItems));
        // Each of the 20 lenses brings 4 points to the guild and 5 to the giver.
        Assert.Equal(80, Guild().GuildData!.Exp);
        Assert.Equal(100, Guild().Contrib);
    }

    [Fact]
    public void Credits_can_be_donated_up_to_a_daily_limit()
    {
        LogInGenerous();
        AssertAccepted(Gift(credits: 100));
        // Together with the first 100 this would be 20,100, so the whole donation is refused
        // rather than cut down to what is left. The contribution stays at 1, from the first 100
        // credits.
        AssertRefused(Gift(credits: MostCredits), Result.SE_MaxGuildDonationMoney);
        Assert.Equal(1, Guild().Contrib);
        SetClock(Now.AddDays(1));
        AssertAccepted(Gift(credits: MostCredits));
    }

    [Fact]
    public void Items_can_be_donated_up_to_a_daily_limit()
    {
        LogInGenerous();
        AssertAccepted(Gift(lenses: 1));
        // One lens and 20 more would exceed the limit by one, and the 5 points below are those of
        // the first lens alone.
        AssertRefused(Gift(lenses: MostItems), Result.SE_MaxGuildDonationItem);
        Assert.Equal(5, Guild().Contrib);
        SetClock(Now.AddDays(1));
        AssertAccepted(Gift(lenses: MostItems));
    }

    [Fact]
    public void Donations_that_complete_a_level_show_the_next_one()
    {
        LogInRich();
        Found(SideType.LightSide);
        // The client's own calls are used here, because the test looks at the guild that the
        // client keeps in Tables.pGuildData.
        Hub.SendGuild();
        for (int day = 0; day < 5; day++)
        {
            // The daily limit makes five days necessary: 5 times 200 points are the 1000 that
            // complete the first level.
            SetClock(Now.AddDays(day));
            Hub.SendGuildDonation(MostCredits, "0", 0, static () => { });
            Settle();
        }
        var guild = Tables.pGuildData!.GuildData!;
        Assert.Equal(1000, guild.Exp);
        Assert.Equal(2, guild.Lev);
        Assert.Equal(12, guild.MaxMembCnt);
    }

    EVENT_STAGE_DATA EventStage => Tables.dataEventStage.dic.Values.First();

    /// <summary>Wins the first stage of the running event.</summary>
    S2C_EventStageEnd WinEventStage()
    {
        var stage = EventStage;
        // Single demands that exactly one event is running, and the lobby has to be fetched
        // before, as the test below does.
        string id = Tables.dicEventStageGroupData.Keys.Single();
        AssertAccepted(
            new C2S_EventStageStart
            {
                EventID = id,
                RecordID = $"{stage.Id}",
                ShipList = Squad("11"),
            }
        );
        return Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = $"{stage.Id}",
                Clear = true,
                playTime = 200,
            }
        );
    }

    [Fact]
    public void A_battle_adds_experience_to_the_guild()
    {
        LogInRich();
        Found(SideType.LightSide);
        FetchLobby();
        var end = WinEventStage();
        Assert.Equal(EventStage.GuildExp, end.GuildExp);
        Assert.Equal(EventStage.ContributionExp, end.GuildContrib);
        // The guild is new and started from 0, so its totals must equal what this one battle
        // reported.
        Assert.Equal(EventStage.GuildExp, Guild().GuildData!.Exp);
        Assert.Equal(EventStage.ContributionExp, Guild().Contrib);
    }

    [Fact]
    public void A_new_guild_has_a_whole_week_for_its_quests()
    {
        const string ShootEnemies = "2";
        LogInRich();
        Found(SideType.LightSide);
        StartFirstStage();
        AssertAccepted(
            new C2S_StageEnd
            {
                RecordID = $"{Ids.FirstStage}",
                playTime = 20,
                DestroyList = { [EnemyOf(Tables.dataStage.dic[Ids.FirstStage])] = 3 },
            }
        );
        // The days are asked in rising order, since each call moves the clock: the count lasts
        // through day 6 and starts again on day 7.
        Assert.Equal(3, CountOn(day: 0));
        Assert.Equal(3, CountOn(day: 6));
        Assert.Equal(0, CountOn(day: 7));

        int CountOn(int day)
        {
            SetClock(Now.AddDays(day));
            return Ask<S2C_GuildQuestList>(new C2S_GuildQuestList()).QuestList[ShootEnemies].Count;
        }
    }

    static readonly C2S_GuildQuestReward firstGift = new() { RewardIds = [1] };

    /// <summary>Lets the player's guild earn the points for its first gift on a day, and logs the player in then.</summary>
    void EarnFirstGift(int day)
    {
        // The server is closed while the stored guild is changed, and the restart below makes it
        // read the new state.
        Server.Dispose();
        Prepare(
            static context =>
            {
                var (guild, me) = context.MyGuild();
                // The result isn't needed: the call brings the guild's quests up to the given day,
                // so that the points set next belong to that week.
                GuildQuestAnswers.QuestsOf(guild, me, context);
                guild.Data.GQPoint = 15;
            },
            daysAgo: -day
        );
        RestartServer();
        SetClock(Now.AddDays(day));
        LogIn();
    }

    [Fact]
    public void Gifts_for_guild_quests_can_be_earned_again_each_week()
    {
        LogInRich();
        Found(SideType.LightSide);
        EarnFirstGift(day: 0);
        AssertAccepted(firstGift);
        AssertRefused(firstGift);
        // Day 7 begins a new week, so the gift that was just refused as taken can be had once
        // more.
        EarnFirstGift(day: 7);
        AssertAccepted(firstGift);
        AssertRefused(firstGift);
    }

    [Fact]
    public void Gifts_of_the_guild_wait_until_the_player_can_hold_them()
    {
        Prepare(context =>
        {
            var guild = GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
            guild.Data.GQPoint = 10;
            context.Account.SharedShip = new() { ShipID = "11", SupCount = 1 };
            // The player already holds the most of both rewards, so each refusal must name the
            // limit that is reached.
            context.Data.GuildPoint = (int)Tables.dataSystem.GetMaxGuildPoint();
            context.Data.Money = (long)Tables.dataSystem.GetMaxMoney();
        });
        LogIn();
        AssertRefused(firstGift, Result.SE_MaxGuildPoint);
        AssertRefused(new C2S_GuildShipShareReward(), Result.SE_MaxMoney);
    }

    /// <summary>Founds a guild with points for a gift, and logs in Bea, who has joined it.</summary>
    void LogInBeaWithGift()
    {
        LogIn("bea");
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        Prepare(static context =>
        {
            context.Guild!.Data.GQPoint = 15;
            // The reset lies a week ahead, so the points are still there when Bea asks for the
            // gift, even three days later.
            context.Guild.Data.GQReset = Now.AddDays(7);
            context.KeepGuild(context.Guild);
        });
        RestartServer();
        LogIn("bea");
    }

    [Fact]
    public void A_gift_for_guild_quests_brings_what_its_row_says()
    {
        LogInBeaWithGift();
        // Row 1 is the one that firstGift asks for, and its two rewards must arrive in the order
        // of the row.
        var row = Tables.dataGuildQuestRewardData.m_Dic[1];
        Assert.Equal(
            [(row.RewardType1, row.Stack1), (row.RewardType2, row.Stack2)],
            Ask<S2C_GuildQuestReward>(firstGift).RewardList.Select(static it => (it.Type, it.Stack))
        );
    }

    [Fact]
    public void Members_who_leave_and_return_get_no_gift_twice()
    {
        LogInBeaWithGift();
        AssertAccepted(firstGift);
        AssertAccepted(new C2S_GuildOut());
        // Three days let Bea join again but stay within the same week, so the refusal is due to
        // her earlier gift and not to missing points.
        SetClock(Now.AddDays(3));
        AssertAccepted(JoinSeaGulls);
        AssertRefused(firstGift, Result.SE_AlreadyRewarded);
    }
}

/*
 * Checks what the server pays out and where it stops. Tests of the plain rules work on the account
 * inside Prepare, without a login. Others prepare an account, log in and read the result from the
 * client's data or from replies, so their preparation has to come before LogIn.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Rewards for battles and time, and their limits.</summary>
public sealed class RewardTests : ServerTest
{
    [Fact]
    public void Surplus_experience_counts_for_the_next_level_and_each_level_brings_fuel() =>
        Prepare(context =>
        {
            var levels = Tables.lvAccount.dic;
            int tank = context.Data.PlayToken;
            // If the levels needed 100 and 200, the player would get 303: 100 lead to level 2, 200
            // to level 3, and 3 are left. Fuel is added for the two levels reached, not for the
            // one left behind.
            context.Give(RewardType.Exp, 0, levels[1].NeedExp + levels[2].NeedExp + 3);
            Assert.Equal(3, context.Data.Level);
            Assert.Equal(3, context.Data.Exp);
            Assert.Equal(tank + levels[2].PlayToken_Give + levels[3].PlayToken_Give, context.Data.PlayToken);
        });

    [Fact]
    public void At_the_last_level_no_experience_is_given() =>
        Prepare(context =>
        {
            context.Data.Level = Tables.lvAccount.dic.Keys.Max();
            var bonuses = new Bonuses(context, HotTimeEventType.CampaignEvent, SideType.LightSide);
            // Neither the 100 nor the bonus of 50 is paid, and the list of rewards stays empty
            // instead of showing a zero.
            Assert.Empty(bonuses.Give(RewardType.Exp, 100, HotTimeEventCodeType.AccountEXPUp, more: 50));
            Assert.Equal(0, context.Data.Exp);
        });

    /// <summary>The points of a player who gets some more, counted from the most that players can have.</summary>
    int PointsBeyondLimit(int before, int reward)
    {
        int most = (int)Tables.dataSystem.GetMaxFriendPoint();
        Prepare(context =>
        {
            // The value before is an offset from the limit: -1 is one point below it, and 0 is
            // exactly at it.
            context.Data.SocialPoint = most + before;
            context.Give(RewardType.SocialPoint, 0, reward);
        });
        LogIn();
        return Hub.userData.SocialPoint - most;
    }

    /// <summary>
    /// One point below the limit the whole reward is paid: -1 + 50 = 49 points above it.
    /// </summary>
    [Fact]
    public void A_reward_may_exceed_a_limit_that_was_not_reached_before() =>
        Assert.Equal(49, PointsBeyondLimit(before: -1, reward: 50));

    [Fact]
    public void A_player_at_the_limit_gets_no_more() => Assert.Equal(0, PointsBeyondLimit(before: 0, reward: 50));

    [Fact]
    public void A_ship_that_the_player_already_has_comes_as_data_tapes()
    {
        Prepare(static context => context.Give(RewardType.Ship, 11, 1));
        LogIn();
        var ship = Tables.dataShip.dic[11];
        // With a single tape, the check below could not tell the exchange from a stack of 1 passed
        // on unchanged.
        Assert.True(ship.TapesInstead > 1);
        Assert.Equal(ship.TapesInstead, Owned(ship.TapeDriveItemId));
    }

    [Fact]
    public void All_drops_of_an_enemy_are_equally_likely() =>
        Prepare(context =>
        {
            const int Many = 400;
            var found = context.PickUp(
                new C2S_StageEnd
                {
                    DestroyList = new() { ["101"] = Many },
                    DropItemList = new() { ["2_2"] = Many },
                }
            );
            // The plain average over the rows is right only if each row is equally likely. Rows of
            // 1 to 3 and 4 to 6 average 2 and 5, so 3.5 per drop and 1400 for 400 drops; 1260 to
            // 1540 would pass.
            double usual = Tables
                .dataItemDrop.dic.Values.Where(static it => it is { GroupId: 2, Type: 2 })
                .Average(static it => (it.MinStack + it.MaxStack) / 2.0);
            Assert.InRange(found.Single().Stack, 0.9 * Many * usual, 1.1 * Many * usual);
        });

    [Fact]
    public void Salvage_always_brings_something_though_no_special_errand_can_be_found() =>
        Prepare(context =>
        {
            int group = Tables
                .dataReward.dicGroup.First(static it =>
                    it.Value.Exists(static line => line.RewardType == RewardType.SpecialScout)
                )
                .Key;
            // The draw is random, so it is repeated often enough to meet the line with the special
            // errand as well.
            for (int i = 0; i < 400; i++)
                Assert.NotEmpty(context.Draw(group));
        });

    [Fact]
    public void The_stars_of_a_chapter_are_rewarded_step_by_step()
    {
        const string Chapter = "111";
        Prepare(static context =>
        {
            // Five stars: enough for the first step, and not for the second one.
            var chapter = context.Account.Chapters[Chapter] = new P_StageGroupData();
            chapter.StageList[$"{Ids.FirstStage}"] = new P_StageData { MissionList = [true, true, true] };
            chapter.StageList["111002"] = new P_StageData { MissionList = [true, true, false] };
        });
        LogIn();
        long crystals = Hub.userData.Cash;
        var first = new C2S_StageGroupReward { GroupID = Chapter };
        // The reply carries the new total of crystals as text, not the amount that was added.
        Assert.Equal($"{crystals + 20}", Ask<S2C_StageGroupReward>(first).RewardedData!.Object);
        AssertRefused(first);
        // Steps count from 0, so 1 is the second step, while the request above leaves the step at
        // 0.
        AssertRefused(new C2S_StageGroupReward { GroupID = Chapter, RewardStep = 1 }, Result.SE_ShortStar);
    }

    [Fact]
    public void A_gift_for_time_in_the_game_waits_until_that_time_has_passed()
    {
        var time = Now;
        // The clock reads the variable at each call, so a new value for time moves the server on.
        Server.Clock = () => time;
        LogIn();
        var gift = Tables.dataTimeReward.dic.Values.First();
        // The client claims the longest possible time and is still refused, because the server
        // goes by its own clock.
        var request = new C2S_PlayTimeReward { ID = [gift.Id], PlayTime = int.MaxValue };
        AssertRefused(request);
        time = time.AddSeconds(gift.RewardTime);
        Assert.NotEmpty(Ask<S2C_PlayTimeReward>(request).RewardList);
        AssertRefused(request);
    }
}

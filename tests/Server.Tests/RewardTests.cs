using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Rewards for battles, films, coupons and time, and their limits.</summary>
public sealed class RewardTests : ServerTest
{
    [Fact]
    public void Surplus_experience_counts_for_the_next_level_and_each_level_brings_fuel() =>
        Prepare(context =>
        {
            var levels = Tables.lvAccount.dic;
            int tank = context.Data.PlayToken;
            context.Give(RewardType.Exp, 0, levels[1].NeedExp + levels[2].NeedExp + 3);
            Assert.Equal(
                (3, 3, tank + levels[2].PlayToken_Give + levels[3].PlayToken_Give),
                (context.Data.Level, context.Data.Exp, context.Data.PlayToken)
            );
        });

    [Fact]
    public void At_the_last_level_no_experience_is_given() =>
        Prepare(context =>
        {
            context.Data.Level = Tables.lvAccount.dic.Keys.Max();
            var bonuses = new Bonuses(context, HotTimeEventType.CampaignEvent, SideType.LightSide);
            Assert.Empty(bonuses.Give(RewardType.Exp, 100, HotTimeEventCodeType.AccountEXPUp, more: 50));
            Assert.Equal(0, context.Data.Exp);
        });

    [Theory]
    [InlineData(-1, 49)]
    [InlineData(0, 0)]
    public void A_reward_may_exceed_a_limit_that_was_not_reached_before(int before, int after)
    {
        int most = (int)Tables.dataSystem.GetMaxFriendPoint();
        Prepare(context =>
        {
            context.Data.SocialPoint = most + before;
            context.Give(RewardType.SocialPoint, 0, 50);
        });
        LogIn();
        Assert.Equal(most + after, Hub.userData.SocialPoint);
    }

    [Fact]
    public void A_ship_that_the_player_already_has_comes_as_data_tapes()
    {
        Prepare(static context => context.Give(RewardType.Ship, 11, 1));
        LogIn();
        var ship = Tables.dataShip.dic[11];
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
            for (int i = 0; i < 400; i++)
                Assert.NotEmpty(context.Draw(group));
        });

    [Fact]
    public void The_stars_of_a_chapter_are_rewarded_step_by_step()
    {
        Prepare(static context =>
        {
            var chapter = context.Account.Chapters["111"] = new P_StageGroupData();
            chapter.StageList[$"{Ids.FirstStage}"] = new P_StageData { MissionList = [true, true, true] };
            chapter.StageList["111002"] = new P_StageData { MissionList = [true, true, false] };
        });
        LogIn();
        var first = new C2S_StageGroupReward { GroupID = "111" };
        Assert.Equal("520", Ask<S2C_StageGroupReward>(first).RewardedData!.Object);
        AssertRefused(first);
        AssertRefused(new C2S_StageGroupReward { GroupID = "111", RewardStep = 1 }, Result.SE_ShortStar);
    }

    [Fact]
    public void The_film_in_the_mail_box_is_rewarded_three_times_a_day_with_a_pause_between()
    {
        var time = Now.Date.AddHours(8);
        Server.Clock = () => time;
        LogIn();
        var paid = new List<bool>();
        for (int i = 0; i < 8; i++, time = time.AddMinutes(31))
            paid.Add(TryAsk<S2C_AdsReward>(new C2S_AdsReward()) is { RewardedList.Count: > 0 });
        Assert.Equal([true, false, true, false, true, false, false, false], paid);
    }

    [Fact]
    public void The_film_brings_the_item_that_the_mail_box_shows_on_that_day()
    {
        var shown = new List<int>();
        for (int day = 0; day < 7; day++)
        {
            var time = Now.Date.AddDays(day).AddHours(12);
            Server.Clock = () => time;
            LogIn();
            Ask<S2C_Lobby>(new C2S_Lobby());
            shown.Add(MailBox.AdvertItem());
            Assert.Equal($"{shown[^1]}", Ask<S2C_AdsReward>(new C2S_AdsReward()).RewardedList[0].RecordID);
        }
        Assert.Equal([2, 5], shown.CountBy(static it => it).Select(static it => it.Value).Order());
    }

    [Fact]
    public void A_gift_for_time_in_the_game_waits_until_that_time_has_passed()
    {
        var time = Now;
        Server.Clock = () => time;
        LogIn();
        var gift = Tables.dataTimeReward.dic.Values.First();
        var request = new C2S_PlayTimeReward { ID = [gift.Id], PlayTime = int.MaxValue };
        AssertRefused(request);
        time = time.AddSeconds(gift.RewardTime);
        Assert.NotEmpty(Ask<S2C_PlayTimeReward>(request).RewardList);
        AssertRefused(request);
    }

    [Fact]
    public void The_coupon_in_the_welcome_notice_brings_one_portrait_in_upper_or_lower_case()
    {
        Text.Strings = static _ => "{0}";
        LogIn();
        FetchLobby();
        string code = Hub.notices[0].LanguageList["Default"].Message;
        int faces = Hub.userData.ThumbnailList.Count;
        foreach (
            var (typed, more, told) in new[]
            {
                (code + "S", 0, nameof(Result.SE_InvalidCoupon)),
                ($" {code.ToLowerInvariant()} ", 1, nameof(Result.SE_InvalidCoupon)),
                (code, 1, nameof(Result.SE_UsedCoupon)),
            }
        )
        {
            Hub.SendCoupon(typed);
            Settle();
            Assert.Equal((faces + more, told), (Hub.userData.ThumbnailList.Count, Box.Text));
        }
    }
}

/*
 * Checks the limits of an account: whether UILobbyMaxValue lets an action go on, and which
 * question or refusal appears in the box if not. The constructor writes small tables and loads
 * them, and each test then sets the account just below, at or above a limit. A check that returns
 * true lets the caller go on at once. A check before a flight that returns false has opened a
 * question, and runs the given action when the player presses OK.
 */
namespace Vimra.Game.Tests;

/// <summary>What an account can hold, and what players are told before they would lose something.</summary>
public sealed class MaxValueTests : NetTest
{
    const int MostCrystals = 100;

    // A float would make a thousand million of this.
    const int MostCredits = 999_999_999;
    const int MostGuildPoints = 10;

    public MaxValueTests()
    {
        // The tables have to be written before LoadTables reads them. A test that changes one
        // afterwards must call Reload, or the old limits stay in force.
        Tables["SystemValueData"] = $"""
            Id,Code,Value
            1,MaxCash,{MostCrystals}
            2,MaxMoney,{MostCredits}
            3,GuildPointMax,{MostGuildPoints}
            4,InventoryDefaultSlot,2
            """;
        Tables["ItemData"] = """
            Id,Is_View
            1,1
            2,0
            """;
        PLAY_DATA.ins.LoadTables();
        // Together with the item table this makes two slots, in which item 1 counts as visible and
        // item 2 does not.
        Hub.userData.InventorySlot = 2;
    }

    /// <summary>
    /// The action belongs to the OK button of a question. With room for everything the check
    /// returns true and must not run it, as the caller starts the flight itself.
    /// </summary>
    [Fact]
    public void An_account_with_room_flies_without_a_question() =>
        Assert.True(UILobbyMaxValue.CheckMaxPlay(static () => Assert.Fail("Nothing was asked.")));

    [Fact]
    public void A_full_account_is_asked_about_once_for_each_currency()
    {
        int starts = 0;
        Hub.userData.Cash = MostCrystals;
        Hub.userData.Money = MostCredits;
        // The two questions follow each other, crystals first and then credits. The flight starts
        // after the second OK, and just once.
        Assert.False(UILobbyMaxValue.CheckMaxPlay(() => starts++));
        Assert.Equal("SM_CashMaxNotGo", Box.Text);
        Box.PressOk();
        Assert.Equal("SM_MoneyMaxNotGo", Box.Text);
        Assert.Equal(0, starts);
        Box.PressOk();
        Assert.False(Box.IsOpen);
        Assert.Equal(1, starts);
    }

    [Fact]
    public void A_player_who_would_lose_rewards_can_stay()
    {
        Hub.userData.Cash = MostCrystals;
        Assert.False(UILobbyMaxValue.CheckMaxPlay(static () => Assert.Fail("The player wants to stay.")));
        // Cancel closes the box and drops the action, which would fail the test if it ran.
        Box.PressCancel();
        Assert.False(Box.IsOpen);
    }

    [Theory]
    [InlineData(398, true)]
    [InlineData(399, false)]
    [InlineData(3_000_000_000, false)] // more than an int holds
    public void Goods_are_sold_if_less_than_the_limit_comes_out(long price, bool isSold)
    {
        // There is room for 399 credits. A price of 398 leads to 999,999,998 and is accepted,
        // while 399 would reach the limit exactly and is refused. The price of 3,000,000,000 must
        // not wrap round to a negative sum, which would look like room.
        Hub.userData.Money = MostCredits - 399;
        Assert.Equal(isSold, UILobbyMaxValue.CheckMaxMoneySell(price));
    }

    [Theory]
    [InlineData(MostCredits - 1, true)]
    [InlineData(MostCredits, false)]
    public void Credits_are_bought_as_long_as_there_is_room(int held, bool isBought)
    {
        Hub.userData.Money = held;
        // No amount is given here, so a single credit of room is enough. At the limit itself the
        // purchase is refused.
        Assert.Equal(isBought, UILobbyMaxValue.CheckMaxCharge(RewardType.Money));
    }

    [Fact]
    public void A_reward_for_which_there_is_no_room_is_refused()
    {
        Hub.userData.GuildPoint = MostGuildPoints;
        Assert.False(UILobbyMaxValue.CheckMaxReward(RewardType.GuildPoint));
        Assert.Equal("SM_GuildPointMaxRewardNot", Box.Text);
    }

    [Theory]
    [InlineData(RewardType.SocialPoint)]
    [InlineData(RewardType.Ship)]
    public void Rewards_without_a_limit_are_never_refused(RewardType type)
    {
        Hub.userData.SocialPoint = 5000;
        // The table set up here has no row for either type, and a missing limit must not be taken
        // for a limit of 0.
        Assert.True(UILobbyMaxValue.CheckMaxReward(type));
    }

    [Fact]
    public void Something_can_be_charged_as_often_as_its_limit_says()
    {
        // The limit comes first and the number of charges already made second: after 2 of 3 one is
        // left, after 3 of 3 none.
        Assert.True(UILobbyMaxValue.CheckMaxChargeCount(3, 2));
        Assert.False(UILobbyMaxValue.CheckMaxChargeCount(3, 3));
    }

    [Fact]
    public void A_limit_may_be_larger_than_an_ordinary_whole_number()
    {
        Tables["SystemValueData"] = "Id,Code,Value\n1,MaxMoney,5000000000";
        // The constructor has already loaded the old table. The new limit lies above
        // 2,147,483,647, the greatest int, and must come back whole.
        PLAY_DATA.ins.dataSystem.Reload();
        Assert.Equal(5_000_000_000, PLAY_DATA.ins.dataSystem.GetMaxMoney());
    }

    [Fact]
    public void Only_visible_items_fill_the_inventory()
    {
        for (int i = 0; i < 3; i++)
            Hub.userData.ItemList[$"hidden {i}"] = new P_ItemData { RecordID = "2" };
        // Three hidden items are more than the two slots, and still there is room.
        Assert.True(UILobbyMaxValue.CheckInven(null, null));
        Hub.userData.ItemList["a"] = new P_ItemData { RecordID = "1" };
        Hub.userData.ItemList["b"] = new P_ItemData { RecordID = "1" };
        int moves = 0;
        // Two visible items fill both slots, so the check asks, and OK runs the first of the two
        // actions.
        Assert.False(UILobbyMaxValue.CheckInven(() => moves++, null));
        Box.PressOk();
        Assert.Equal(1, moves);
    }

    const int MostFriendPoints = 10;
    const int MostLeaguePoints = 20;
    const int MostDataPoints = 30;

    /// <summary>Fills the account up to a number of points below each limit.</summary>
    void FillPoints(int below)
    {
        // This replaces the whole table of the constructor, so the limits for crystals, credits
        // and guild points are gone afterwards. With below at 0 the account holds 10, 20 and 30
        // points, with 1 it holds 9, 19 and 29.
        Tables["SystemValueData"] = $"""
            Id,Code,Value
            1,MaxFriendPoint,{MostFriendPoints}
            2,ChallengePointMax,{MostLeaguePoints}
            3,MaxDataPoint,{MostDataPoints}
            """;
        PLAY_DATA.ins.dataSystem.Reload();
        Hub.userData.SocialPoint = MostFriendPoints - below;
        Hub.userData.ChallengePoint = MostLeaguePoints - below;
        Hub.userData.DataPoint = MostDataPoints - below;
    }

    /// <summary>
    /// Each check is filed under the warning it gives. The keys are compared with the text of the
    /// box letter for letter, so their spelling has to stay as it is.
    /// </summary>
    static readonly Dictionary<string, Predicate<Action>> checksBeforeFlight = new()
    {
        ["SM_FriendPoitnMaxNotGo"] = UILobbyMaxValue.CheckMaxFriendPlay,
        ["SM_CPointMaxRewardNot"] = UILobbyMaxValue.CheckMaxChallengePlay,
        ["SM_DataPointMaxChangeNot"] = UILobbyMaxValue.CheckMaxDataTapePlay,
    };

    /// <summary>
    /// The theories receive just the warning and look up its check themselves, so a new entry above
    /// is tested by both of them.
    /// </summary>
    public static TheoryData<string> Warnings => [.. checksBeforeFlight.Keys];

    [Theory]
    [MemberData(nameof(Warnings))]
    public void Players_are_warned_before_a_flight_whose_points_would_be_lost(string warning)
    {
        FillPoints(below: 0);
        int flights = 0;
        // An account exactly at its limit is already too full. The check returns false at once,
        // and the flight waits for OK.
        Assert.False(checksBeforeFlight[warning](() => flights++));
        Assert.Equal(warning, Box.Text);
        Assert.Equal(0, flights);
        Box.PressOk();
        Assert.Equal(1, flights);
    }

    [Theory]
    [MemberData(nameof(Warnings))]
    public void Players_with_room_for_a_point_are_not_warned(string warning)
    {
        FillPoints(below: 1);
        Assert.True(checksBeforeFlight[warning](static () => Assert.Fail("Nothing was asked.")));
        Assert.Equal("", Box.Text);
    }
}

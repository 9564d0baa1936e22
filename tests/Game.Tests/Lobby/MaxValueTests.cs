namespace Vimra.Game.Tests;

public sealed class MaxValueTests : NetTest
{
    public MaxValueTests()
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,MaxCash,100
            2,MaxMoney,999999999
            3,GuildPointMax,10
            4,InventoryDefaultSlot,2
            """;
        Tables["ItemData"] = """
            Id,Is_View
            1,1
            2,0
            """;
        PLAY_DATA.ins.LoadTables();
        Hub.userData.InventorySlot = 2;
    }

    [Fact]
    public void A_full_account_is_asked_about_once_for_each_currency()
    {
        int starts = 0;
        Assert.True(UILobbyMaxValue.CheckMaxPlay(() => starts++));
        Hub.userData.Cash = 100;
        Hub.userData.Money = 999_999_999;
        Assert.False(UILobbyMaxValue.CheckMaxPlay(() => starts++));
        Box.PressOk();
        Assert.Equal(0, starts);
        Box.PressOk();
        Assert.Equal(1, starts);
        Assert.False(Box.IsOpen);
        UILobbyMaxValue.CheckMaxPlay(() => starts++);
        Box.PressCancel();
        Assert.Equal(1, starts);
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void Amounts_above_a_limit_are_refused_and_currencies_without_one_are_not()
    {
        // As exact numbers: a float makes a thousand million of this limit.
        Hub.userData.Money = 999_999_600;
        Assert.True(UILobbyMaxValue.CheckMaxMoneySell(398));
        Assert.False(UILobbyMaxValue.CheckMaxMoneySell(399));
        Assert.False(UILobbyMaxValue.CheckMaxMoneySell(3_000_000_000));
        Assert.True(UILobbyMaxValue.CheckMaxCharge(RewardType.Money));
        Hub.userData.Money = 999_999_999;
        Assert.False(UILobbyMaxValue.CheckMaxCharge(RewardType.Money));
        Hub.userData.GuildPoint = 10;
        Assert.False(UILobbyMaxValue.CheckMaxReward(RewardType.GuildPoint));
        Assert.Equal("SM_GuildPointMaxRewardNot", Box.Text);
        Hub.userData.SocialPoint = 5000;
        Assert.True(UILobbyMaxValue.CheckMaxReward(RewardType.SocialPoint));
        Assert.True(UILobbyMaxValue.CheckMaxReward(RewardType.Ship));
        Assert.True(UILobbyMaxValue.CheckMaxChargeCount(3, 2));
        Assert.False(UILobbyMaxValue.CheckMaxChargeCount(3, 3));
    }

    [Fact]
    public void A_limit_may_be_larger_than_an_ordinary_whole_number()
    {
        Tables["SystemValueData"] = "Id,Code,Value\n1,MaxMoney,5000000000";
        PLAY_DATA.ins.dataSystem.Reload();
        Assert.Equal(5_000_000_000, PLAY_DATA.ins.dataSystem.GetMaxMoney());
    }

    [Fact]
    public void Only_visible_items_fill_the_inventory()
    {
        for (int i = 0; i < 3; i++)
            Hub.userData.ItemList[$"hidden {i}"] = new P_ItemData { RecordID = "2" };
        Assert.True(UILobbyMaxValue.CheckInven(null, null));
        Hub.userData.ItemList["a"] = new P_ItemData { RecordID = "1" };
        Hub.userData.ItemList["b"] = new P_ItemData { RecordID = "1" };
        int moves = 0;
        Assert.False(UILobbyMaxValue.CheckInven(() => moves++, null));
        Box.PressOk();
        Assert.Equal(1, moves);
    }

    [Fact]
    public void Players_are_warned_before_a_flight_whose_points_would_be_lost()
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,MaxFriendPoint,10
            2,ChallengePointMax,20
            3,MaxDataPoint,30
            """;
        PLAY_DATA.ins.dataSystem.Reload();
        Hub.userData.SocialPoint = 9;
        Hub.userData.ChallengePoint = 19;
        Hub.userData.DataPoint = 29;
        Assert.Equal(["", "", ""], Told());
        Hub.userData.SocialPoint = 10;
        Hub.userData.ChallengePoint = 20;
        Hub.userData.DataPoint = 30;
        Assert.Equal(["SM_FriendPoitnMaxNotGo", "SM_CPointMaxRewardNot", "SM_DataPointMaxChangeNot"], Told());

        IEnumerable<string> Told()
        {
            foreach (
                var check in (Predicate<Action>[])
                    [
                        UILobbyMaxValue.CheckMaxFriendPlay,
                        UILobbyMaxValue.CheckMaxChallengePlay,
                        UILobbyMaxValue.CheckMaxDataTapePlay,
                    ]
            )
            {
                bool flies = false;
                bool goesOn = check(() => flies = true);
                string told = Box.Text;
                Box.PressOk();
                Assert.Equal(!goesOn, flies);
                yield return told;
            }
        }
    }
}

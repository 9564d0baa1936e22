namespace Vimra.Game.Tests;

public class RewardTests : NetTest
{
    public RewardTests()
    {
        Tables["ShipData"] = "id,type_side,ShipGroupId,Grade\n13,LightSide,1,3";
        Tables["ItemData"] = """
            Id,MainType,SubType,Is_View
            2101,2,1,1
            4101,4,1,0
            """;
        Tables["ThumbnailData"] = "Id,Resource\n5,face";
        Tables["ScoutData"] = """
            Id,Side_Type,Scout_Type,MinAccountLv,MaxAccountLv
            1,LightSide,1,1,9
            2,DarkSide,1,5,9
            3,DarkSide,1,9,20
            4,DarkSide,2,5,9
            """;
        PLAY_DATA.ins.LoadTables();
    }

    public static TheoryData<RewardType, string, Func<P_UserData, object>, object> Totals =>
        new()
        {
            { RewardType.Money, "5000000000", it => it.Money, 5_000_000_000L },
            { RewardType.CashPurchase, "7", it => it.Cash, 7L },
            { RewardType.Money, "much", it => it.Money, 1L },
            { RewardType.SocialPoint, "12", it => it.SocialPoint, 12 },
            { RewardType.InventorySlot, "60", it => it.InventorySlot, 60 },
            { RewardType.PlayToken, """{"PlayToken":9}""", it => it.PlayToken, 9 },
            { RewardType.Exp, """{"Level":"4","Exp":"30"}""", it => (it.Level, it.Exp), (4, 30) },
            { RewardType.GuildExp, "5", it => it.GuildPoint, 0 },
            { RewardType.Ship, """{"RecordID":"13","Level":2}""", it => it.ShipList["13"].Level, 2 },
            {
                RewardType.SpecialScout,
                """{"SpecialScoutList":{"1":"2030-01-01T00:00:00Z"}}""",
                it => it.ScoutGroupData.SpecialScoutList.Count,
                1
            },
        };

    [Theory, MemberData(nameof(Totals))]
    public void The_account_takes_over_the_new_total(
        RewardType type,
        string total,
        Func<P_UserData, object> read,
        object expected
    )
    {
        Hub.userData.Money = 1;
        Hub.SetRewardData(
            new P_RewardedData
            {
                Type = type,
                Stack = 500,
                Object = total,
            },
            false
        );
        Assert.Equal(expected, read(Hub.userData));
    }

    [Fact]
    public void Items_come_change_and_go()
    {
        Give(
            RewardType.Item,
            """[{"ItemID":"i1","RecordID":"2101","Stack":3},{"ItemID":"-1","RecordID":"4101","Stack":1}]"""
        );
        Assert.True(Hub.userData.ItemList["i1"].newItem);
        Assert.Contains("4101", Hub.userData.DecalList);
        // It stays new until the player has looked at it, also when more of it comes.
        Give(RewardType.Item, """[{"ItemID":"i1","RecordID":"2101","Stack":5}]""");
        Assert.True(Hub.userData.ItemList["i1"].newItem);
        Give(
            RewardType.Item,
            """[{"ItemID":"i2","RecordID":"2101","Stack":3},{"ItemID":"i3","RecordID":"4101","Stack":1}]"""
        );
        Assert.False(Hub.userData.ItemList["i2"].newItem);
        Assert.Equal(["i3"], Hub.userData.HiddenItemList.Keys);
        Give(RewardType.Item, """[{"ItemID":"i1","RecordID":"2101","Stack":0}]""");
        Assert.Equal(["i2"], Hub.userData.ItemList.Keys);
    }

    [Fact]
    public void New_ships_cards_and_portraits_are_marked_once()
    {
        for (int i = 0; i < 2; i++)
        {
            Give(RewardType.Ship, """{"RecordID":"13"}""");
            Give(RewardType.BoostCard, $$"""{"ItemID":"c{{i}}","RecordID":"11"}""");
            Hub.SetRewardData(new P_RewardedData { Type = RewardType.Thumbnail, RecordID = "5" }, false);
            Hub.SetRewardData(new P_RewardedData { Type = RewardType.Thumbnail, RecordID = "99" }, false);
        }
        Assert.Equal([13], Hub.newShip[SideType.LightSide]);
        Assert.Equal([("c0", "11")], Hub.newBoostCard);
        Assert.Equal(2, Hub.userData.BoostCardList.Count);
        Assert.Equal(["5"], Hub.newThumbnail.Keys);
    }

    [Theory]
    [InlineData(false, "coming 4, up 6")]
    [InlineData(true, "")]
    public void A_new_level_is_announced_once_and_opens_scouting_flights(bool battleSkip, string expected)
    {
        Hub.userData.Level = 4;
        var told = new List<string>();
        var screen = Screen();
        NetworkManager.Screens.Subscribe(
            ScreenEvent.LevelUpComing,
            screen,
            () => told.Add($"coming {Hub.userData.Level}")
        );
        NetworkManager.Screens.Subscribe(ScreenEvent.LevelUp, screen, () => told.Add($"up {Hub.userData.Level}"));
        Hub.SetRewardData(
            [
                new() { Type = RewardType.Exp, Object = """{"Level":"5","Exp":"0"}""" },
                new() { Type = RewardType.Exp, Object = """{"Level":"6","Exp":"0"}""" },
            ],
            battleSkip
        );
        Assert.Equal(expected, string.Join(", ", told));
        Assert.Equal([2], Hub.newScout[SideType.DarkSide].Keys);
        Assert.Empty(Hub.newScout[SideType.LightSide]);
    }

    [Fact]
    public void Quick_flights_are_credited_one_after_the_other()
    {
        Hub.SendBattleSkip(2, 111001, static (_, _) => { });
        Step();
        Server.Agree(
            new S2C_BattleSkip
            {
                // The first flight's item was money too; the second one's wasn't.
                RewardedList =
                [
                    [Money(100)],
                    [Money(250)],
                ],
                ExRewardedList =
                [
                    [Money(150)],
                    [],
                ],
            }
        );
        Step(2);
        Assert.Equal(250, Hub.userData.Money);

        static P_RewardedData Money(int total) => new() { Type = RewardType.Money, Object = $"{total}" };
    }

    void Give(RewardType type, string total) => Hub.SetRewardData([new P_RewardedData { Type = type, Object = total }]);
}

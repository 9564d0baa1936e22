/*
 * Checks how rewards from the server change the account in Hub.userData and the marks for what is
 * new, such as newShip and newThumbnail. The constructor fills small tables and loads them first,
 * because rewards name their goods by table rows. The tests then hand rewards to
 * Hub.SetRewardData, directly or through Give, or let them come in a reply, as for the quick
 * flights. A reward's Object holds the new total and not the gain, so the order of crediting
 * decides the result.
 */
namespace Vimra.Game.Tests;

/// <summary>Rewards that the server tells, and what the account has behind them.</summary>
public sealed class RewardTests : NetTest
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
        // For a rise from level 4 to 6, row 2 is the only one that counts as new: row 1 was open
        // before, row 3 needs level 9, and row 4 has another Scout_Type.
        Tables["ScoutData"] = """
            Id,Side_Type,Scout_Type,MinAccountLv,MaxAccountLv
            1,LightSide,1,1,9
            2,DarkSide,1,5,9
            3,DarkSide,1,9,20
            4,DarkSide,2,5,9
            """;
        PLAY_DATA.ins.LoadTables();
    }

    /// <summary>
    /// A case holds the reward's type, its Object, how to read the account, and what must be found
    /// there. A Money text that is no number leaves the 1 that the test sets beforehand, and
    /// GuildExp leaves GuildPoint at 0. The 5,000,000,000 is beyond the range of an int.
    /// </summary>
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
        // Stack is 500 in all cases and appears in no expected value, since the total is taken
        // from Object.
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

    /// <summary>The text of an item in its reward: its id in the account, its row, and how many there are now.</summary>
    static string Item(string id, int record, int count) =>
        $$"""{"ItemID":"{{id}}","RecordID":"{{record}}","Stack":{{count}}}""";

    /// <summary>
    /// Joins the items to one JSON array, so that a single reward can bring several.
    /// </summary>
    void GiveItems(params string[] items) => Give(RewardType.Item, $"[{string.Join(',', items)}]");

    const int Tapes = 2101;
    const int Paint = 4101;

    /// <summary>
    /// The second reward has the same account id and so updates the entry: Stack becomes 5, not 3 +
    /// 5, and the mark stays.
    /// </summary>
    [Fact]
    public void An_item_stays_new_until_the_player_has_looked_at_it_also_when_more_of_it_comes()
    {
        GiveItems(Item("i1", Tapes, 3));
        Assert.True(Hub.userData.ItemList["i1"].newItem);
        GiveItems(Item("i1", Tapes, 5));
        Assert.True(Hub.userData.ItemList["i1"].newItem);
        Assert.Equal(5, Hub.userData.ItemList["i1"].Stack);
    }

    /// <summary>
    /// Being new goes by the table row, not by the account id: i2 is another stack of 2101, which
    /// the account has already.
    /// </summary>
    [Fact]
    public void A_second_stack_of_an_item_is_not_new()
    {
        GiveItems(Item("i1", Tapes, 3));
        GiveItems(Item("i2", Tapes, 3));
        Assert.False(Hub.userData.ItemList["i2"].newItem);
    }

    /// <summary>
    /// Both stacks are of the same row, so a total of 0 has to remove by account id. By row, i2
    /// would go too.
    /// </summary>
    [Fact]
    public void An_item_of_which_nothing_is_left_goes()
    {
        GiveItems(Item("i1", Tapes, 3), Item("i2", Tapes, 3));
        GiveItems(Item("i1", Tapes, 0));
        Assert.Equal(["i2"], Hub.userData.ItemList.Keys);
    }

    [Fact]
    public void Paints_are_kept_apart_from_items_that_the_player_sees()
    {
        GiveItems(Item("-1", Paint, 1)); // it has no place among the items
        Assert.Contains($"{Paint}", Hub.userData.DecalList);
        GiveItems(Item("i3", Paint, 1));
        Assert.Equal(["i3"], Hub.userData.HiddenItemList.Keys);
        Assert.Empty(Hub.userData.ItemList);
    }

    [Fact]
    public void New_ships_cards_and_portraits_are_marked_once()
    {
        // The second round brings the same ship and portrait again, and with c1 another card of
        // row 11. The account keeps c1, but it isn't marked, as c0 was of the same row. Portrait
        // 99 has no row in ThumbnailData and gets no mark.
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

    readonly List<string> told = [];

    /// <summary>Gives an account of level 4 two new levels at once.</summary>
    void RiseToSix(bool isQuickFlight)
    {
        Hub.userData.Level = 4;
        var screen = Screen();
        // The handlers read the level at the moment they are called. So "leaves level 4" shows
        // that the rise is told before the first reward is credited, and "has level 6" that it is
        // told after the last.
        NetworkManager.Screens.Subscribe(
            ScreenEvent.LevelUpComing,
            screen,
            () => told.Add($"leaves level {Hub.userData.Level}")
        );
        NetworkManager.Screens.Subscribe(
            ScreenEvent.LevelUp,
            screen,
            () => told.Add($"has level {Hub.userData.Level}")
        );
        Hub.SetRewardData(
            [
                new() { Type = RewardType.Exp, Object = """{"Level":"5","Exp":"0"}""" },
                new() { Type = RewardType.Exp, Object = """{"Level":"6","Exp":"0"}""" },
            ],
            isQuickFlight
        );
    }

    [Fact]
    public void Several_new_levels_are_announced_once()
    {
        RiseToSix(isQuickFlight: false);
        Assert.Equal(["leaves level 4", "has level 6"], told);
    }

    // The rewards of quick flights tell of it themselves.
    [Fact]
    public void A_new_level_by_a_quick_flight_is_not_announced()
    {
        RiseToSix(isQuickFlight: true);
        Assert.Empty(told);
    }

    /// <summary>
    /// The kind of flight decides only about the announcement. The scouting flights are noted in
    /// both cases.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_level_opens_scouting_flights(bool isQuickFlight)
    {
        RiseToSix(isQuickFlight);
        Assert.Equal([2], Hub.newScout[SideType.DarkSide].Keys);
        Assert.Empty(Hub.newScout[SideType.LightSide]);
    }

    [Fact]
    public void Quick_flights_are_credited_one_after_the_other()
    {
        Hub.SendBattleSkip(2, 111001, static (_, _) => { });
        Step();
        // The right order is 100, 150, 250: a flight, its extras, then the next flight. Crediting
        // all of RewardedList before the extras would end at 150, because each total replaces the
        // one before.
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

    /// <summary>
    /// Leaves RecordID unset. Portraits are named by it, so their test calls SetRewardData itself.
    /// </summary>
    void Give(RewardType type, string total) => Hub.SetRewardData([new P_RewardedData { Type = type, Object = total }]);
}

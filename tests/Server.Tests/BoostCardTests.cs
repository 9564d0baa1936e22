using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The server takes exactly what the screen of boost cards offers.</summary>
public sealed class BoostCardTests : ServerTest
{
    // The player's ship, at a grade with two places for cards, and another one.
    const string Ship = "14";
    const string OtherShip = "21";

    // Three cards of one kind, of which the last one is in the ship's second place, and one of another kind.
    const string Free = "1";
    const string AlsoFree = "2";
    const string OnShip = "3";
    const string OnOtherShip = "4";

    // Cards that fit only one kind of ship.
    const string ForShip = "7";
    const string ForOtherShip = "8";

    public BoostCardTests()
    {
        Prepare(context =>
        {
            var data = context.Data;
            data.Level = 20;
            data.Money = 5000;
            ShipAnswers.Rename(context, data.ShipList["11"], Tables.dataShip.dic[14]);
            context.Give(RewardType.Ship, 21, 1);
            foreach (
                var (id, kind) in ((string, string)[])
                    [
                        (Free, "11"),
                        (AlsoFree, "11"),
                        (OnShip, "11"),
                        (OnOtherShip, "41"),
                        (ForShip, "71"),
                        (ForOtherShip, "81"),
                    ]
            )
                data.BoostCardList[id] = new() { ItemID = id, RecordID = kind };
            Put(data, OnShip, Ship, 1);
            Put(data, OnOtherShip, OtherShip, 0);
        });
        LogIn();
    }

    [Theory]
    [InlineData(ForShip, 0)]
    // It takes the place of a card of its kind, of which a ship carries only one.
    [InlineData(Free, 1)]
    public void A_card_goes_where_the_screen_offers_it(string card, int slot)
    {
        Assert.True(Fits(card, slot));
        string? before = Own.BoostCard[slot];
        Hub.SendUserShipBoostCardEquip(14, card, true, slot);
        Settle();
        Assert.Equal(card, Own.BoostCard[slot]);
        Assert.Equal(Ship, Hub.userData.BoostCardList[card].ShipRecordID);
        if (before?.Length > 0)
            Assert.Equal("", Hub.userData.BoostCardList[before].ShipRecordID);
    }

    [Theory]
    // The ship carries a card of this kind in its other place.
    [InlineData(Free, "")]
    [InlineData(OnOtherShip, OtherShip)]
    [InlineData(ForOtherShip, "")]
    public void A_card_that_the_screen_does_not_offer_stays_where_it_is(string card, string where)
    {
        Assert.False(Fits(card, slot: 0));
        string? before = Own.BoostCard[0];
        Hub.SendUserShipBoostCardEquip(14, card, true, 0);
        Settle();
        Assert.Equal(before, Own.BoostCard[0]);
        Assert.Equal(where, Hub.userData.BoostCardList[card].ShipRecordID ?? "");
    }

    [Fact]
    public void Cards_stay_on_a_ship_that_is_built_anew_and_leave_one_that_is_reset()
    {
        Server.Dispose();
        Prepare(static context =>
        {
            context.Data.Money = 10_000_000;
            context.Give(RewardType.Item, Ids.TernTape, 1000);
            Shipyard.Train(context.Data.ShipList[Ship], int.MaxValue);
        });
        RestartServer();
        LogIn();
        Hub.SendUserShipUpgrade(1, 0);
        Settle();
        LogIn();
        Assert.Equal(("", OnShip), Places("15"));
        Assert.Equal("15", Hub.userData.BoostCardList[OnShip].ShipRecordID);
        Hub.SendUserShipBoostCardEquip(15, ForShip, true, 0);
        Hub.SendUserShipBoostCardEquip(15, OnShip, false, 1);
        Settle();
        Assert.Equal((ForShip, ""), Places("15"));
        Hub.SendUserShipInit("15");
        Settle();
        Assert.Equal(("", ""), Places("15"));
        LogIn();
        // Only the card on the other ship is still in use.
        Assert.Equal(
            [OnOtherShip],
            Hub.userData.BoostCardList.Values.Where(static it => it.ShipRecordID?.Length > 0)
                .Select(static it => it.ItemID)
        );

        (string?, string?) Places(string ship) =>
            (Hub.userData.ShipList[ship].BoostCard[0], Hub.userData.ShipList[ship].BoostCard[1]);
    }

    [Fact]
    public void Cards_are_sold_for_the_points_of_all_of_them_but_never_from_a_ship()
    {
        // One of the two is on a ship, so the other one stays, too.
        Assert.Null(Ask<S2C_SellBoostCard>(new C2S_SellBoostCard { SellList = [Free, OnShip] }));
        var sold = Ask<S2C_SellBoostCard>(new C2S_SellBoostCard { SellList = [Free, ForOtherShip] })!;
        var rows = Tables.dataBoostCard.m_Dic;
        Assert.Equal(rows[11].ChangePoint + rows[81].ChangePoint, sold.RewardedList.Single().Stack);
        Assert.Equal(
            [AlsoFree, OnShip, OnOtherShip, ForShip],
            Ask<S2C_UserData>(new C2S_UserData())!.UserData!.BoostCardList.Keys
        );
    }

    [Fact]
    public void A_merger_uses_up_cards_in_the_stores_before_those_on_ships()
    {
        var check = Tables.shipBoostCardCheck;
        Assert.Equal(AlsoFree, check.GetUpgradeCardFirst(Free)!.ItemID);
        Merge(Free, AlsoFree);
        // Only the card on the ship is left.
        Assert.False(check.IsUpgrade(Free));
        Assert.Equal("12", Hub.userData.BoostCardList[Free].RecordID);
        Assert.Equal(5000 - Tables.dataBoostCard.m_Dic[11].Cost, Hub.userData.Money);
        Assert.Equal(OnShip, Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    [Fact]
    public void A_card_that_is_used_up_leaves_its_place()
    {
        Merge(Free, OnShip);
        Assert.False(Hub.userData.BoostCardList.ContainsKey(OnShip));
        Assert.Equal("", Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    [Theory]
    [InlineData(Free, Free)]
    [InlineData(Free, OnOtherShip)]
    [InlineData(Free, "gone")]
    [InlineData("gone", Free)]
    public void A_refused_merger_changes_nothing(string card, string with)
    {
        string before = Json.Write(Hub.userData.BoostCardList);
        Merge(card, with);
        Assert.Equal("SE_", Box.Text[..3]);
        Assert.Equal(before, Json.Write(Hub.userData.BoostCardList));
        Assert.Equal(5000, Hub.userData.Money);
    }

    [Theory]
    [InlineData(BoostCardOrder.HighGrade, "5 9 6 7 8 3 4")]
    [InlineData(BoostCardOrder.RowGrade, "6 7 8 3 4 9 5")]
    [InlineData(BoostCardOrder.Equip, "6 5 9 7 8 3 4")]
    public void Cards_are_sorted_for_the_ship(BoostCardOrder order, string expected)
    {
        P_BoostCardData[] cards =
        [
            new()
            {
                ItemID = "3",
                RecordID = "11",
                ShipRecordID = "21",
            },
            new()
            {
                ItemID = "4",
                RecordID = "41",
                ShipRecordID = Ship,
            },
            new() { ItemID = "5", RecordID = "15" },
            new() { ItemID = "6", RecordID = "11" },
            new() { ItemID = "7", RecordID = "71" },
            new() { ItemID = "8", RecordID = "81" },
            new() { ItemID = "9", RecordID = "43" },
        ];
        Assert.Equal(expected, string.Join(' ', order.Sort(cards, shipGroup: 1).Select(static it => it.ItemID)));
    }

    P_ShipData Own => Hub.userData.ShipList[Ship];

    /// <summary>Whether the screen offers a card for a place of the ship.</summary>
    bool Fits(string card, int slot) =>
        new BoostCardFit(Tables.dataShip.dic[14], Own, slot, Hub.userData.BoostCardList[card]).Fits;

    static void Put(P_UserData data, string card, string ship, int slot) =>
        (data.ShipList[ship].BoostCard[slot], data.BoostCardList[card].ShipRecordID) = (card, ship);

    void Merge(string card, string with)
    {
        Hub.SendUserShipBoostCardUpgrade(card, with);
        Settle();
    }
}

using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The server takes exactly what the screen of boost cards offers.</summary>
public sealed class BoostCardTests : ServerTest
{
    // The player's ship at a grade with two places, and another one; kinds of cards: 1 and 4 are for all, 7 for the first ship, 8
    // is not.
    const string Ship = "14";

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
                    [("1", "11"), ("2", "11"), ("3", "11"), ("4", "41"), ("7", "71"), ("8", "81")]
            )
                data.BoostCardList[id] = new() { ItemID = id, RecordID = kind };
            Put(data, "3", Ship, 1);
            Put(data, "4", "21", 0);
        });
        LogIn();
    }

    [Theory]
    [InlineData("7", 0, true)]
    // A ship carries one card of a kind.
    [InlineData("1", 0, false)]
    [InlineData("1", 1, true)]
    // Card 4 is on another ship, and card 8 is for another ship.
    [InlineData("4", 0, false)]
    [InlineData("8", 0, false)]
    public void A_card_goes_where_the_screen_offers_it(string card, int slot, bool goes)
    {
        var own = Hub.userData.ShipList[Ship];
        var fit = new BoostCardFit(Tables.dataShip.dic[14], own, slot, Hub.userData.BoostCardList[card]);
        Assert.Equal(goes, fit.Fits);

        string? before = own.BoostCard[slot];
        Hub.SendUserShipBoostCardEquip(14, card, true, slot);
        Settle();
        Assert.Equal(goes ? card : before, Hub.userData.ShipList[Ship].BoostCard[slot]);
        Assert.Equal(
            goes ? Ship
                : card == "4" ? "21"
                : "",
            Hub.userData.BoostCardList[card].ShipRecordID ?? ""
        );
        if (goes && before?.Length > 0)
            Assert.Equal("", Hub.userData.BoostCardList[before].ShipRecordID);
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
        Assert.Equal(("", "3"), Places("15"));
        Assert.Equal("15", Hub.userData.BoostCardList["3"].ShipRecordID);
        Hub.SendUserShipBoostCardEquip(15, "7", true, 0);
        Hub.SendUserShipBoostCardEquip(15, "3", false, 1);
        Settle();
        Assert.Equal(("7", ""), Places("15"));
        Hub.SendUserShipInit("15");
        Settle();
        Assert.Equal(("", ""), Places("15"));
        LogIn();
        // Only the card on the other ship is still in use.
        Assert.Equal(
            ["4"],
            Hub.userData.BoostCardList.Values.Where(static it => it.ShipRecordID?.Length > 0)
                .Select(static it => it.ItemID)
        );

        (string?, string?) Places(string ship) =>
            (Hub.userData.ShipList[ship].BoostCard[0], Hub.userData.ShipList[ship].BoostCard[1]);
    }

    [Fact]
    public void Cards_are_sold_for_the_points_of_all_of_them_but_never_from_a_ship()
    {
        // Card 3 is on a ship, so the other one stays, too.
        Assert.Null(Ask<S2C_SellBoostCard>(new C2S_SellBoostCard { SellList = ["1", "3"] }));
        var sold = Ask<S2C_SellBoostCard>(new C2S_SellBoostCard { SellList = ["1", "8"] })!;
        var rows = Tables.dataBoostCard.m_Dic;
        Assert.Equal(rows[11].ChangePoint + rows[81].ChangePoint, sold.RewardedList.Single().Stack);
        Assert.Equal(["2", "3", "4", "7"], Ask<S2C_UserData>(new C2S_UserData())!.UserData!.BoostCardList.Keys);
    }

    [Fact]
    public void A_merger_uses_up_cards_in_the_stores_before_those_on_ships()
    {
        var check = Tables.shipBoostCardCheck;
        Assert.Equal("2", check.GetUpgradeCardFirst("1")!.ItemID);
        Merge("1", "2");
        // Only the card on the ship is left.
        Assert.False(check.IsUpgrade("1"));
        Assert.Equal("12", Hub.userData.BoostCardList["1"].RecordID);
        Assert.Equal(5000 - Tables.dataBoostCard.m_Dic[11].Cost, Hub.userData.Money);
        Assert.Equal("3", Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    [Fact]
    public void A_card_that_is_used_up_leaves_its_place()
    {
        Merge("1", "3");
        Assert.False(Hub.userData.BoostCardList.ContainsKey("3"));
        Assert.Equal("", Hub.userData.ShipList[Ship].BoostCard[1]);
    }

    [Theory]
    [InlineData("1", "1")]
    [InlineData("1", "4")]
    [InlineData("1", "gone")]
    [InlineData("gone", "1")]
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

    static void Put(P_UserData data, string card, string ship, int slot) =>
        (data.ShipList[ship].BoostCard[slot], data.BoostCardList[card].ShipRecordID) = (card, ship);

    void Merge(string card, string with)
    {
        Hub.SendUserShipBoostCardUpgrade(card, with);
        Settle();
    }
}

/*
 * Checks what the shop refuses, when its limits start anew, what its labels promise and how
 * subscriptions arrive. Most tests prepare the account on the disk, log in at some time and then
 * send purchases through the real client. Logging in again loads the account from the server, so
 * tests do it before they compare balances or remaining purchases. Some tests change rows of the
 * loaded tables before they send anything.
 */
using System.Globalization;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Refused purchases, limits, periods and labels of the shop.</summary>
public sealed class ShopTests : ServerTest
{
    /// <summary>
    /// Without a ticket the field stays null, and the goods are paid for in their own currency.
    /// </summary>
    static C2S_BuyShop Buy(int id, int count = 1, int? ticket = null) =>
        new()
        {
            RecordID = $"{id}",
            Count = count,
            ShopTicketRecordID = ticket?.ToString(),
        };

    static C2S_UseItem Use(int id, int count) => new() { UseItemList = { [$"{id}"] = new() { Stack = count } } };

    static C2S_SellItem Sell(int id, int count) => new() { SellItemList = { [$"{id}"] = new() { Stack = count } } };

    /// <summary>
    /// Bad requests by name. Their numbers match the account that AssertRefusedWithoutChange
    /// prepares: it holds 5 of each box and material, so using or selling 6 is just one too many.
    /// </summary>
    static readonly Dictionary<string, object> claims = new()
    {
        ["less than one case"] = Buy(Ids.DawnCase, -1),
        ["no case"] = Buy(Ids.DawnCase, 0),
        ["more cases than there are"] = Buy(Ids.DawnCase, int.MaxValue),
        ["ten packages"] = Buy(Ids.FirstFlightOffer, 10),
        ["wiring for a ticket"] = Buy(Ids.DawnCase, 1, Ids.Wiring),
        ["the ticket of another case"] = Buy(Ids.DawnCase, 1, Ids.PilotCaseTicket),
        ["a ticket for a package"] = Buy(Ids.FirstFlightOffer, 1, Ids.PilotCaseTicket),
        ["a case for tickets without one"] = Buy(Ids.PilotCase),
        ["goods out of season"] = Buy(Ids.DuskCase),
        ["tapes for less than nothing"] = new C2S_BuyGachaShop { RecordID = "1", Count = -5 },
        ["tapes that aren't sold"] = new C2S_BuyGachaShop { RecordID = "9999", Count = 1 },
        ["goods before the first one"] = new C2S_BuySupplies { TabID = "1", Index = -1 },
        ["goods of no store"] = new C2S_BuySupplies { TabID = "99" },
        ["to use less than one"] = Use(Ids.MaterialBox, -1),
        ["to use more than there are"] = Use(Ids.MaterialBox, 6),
        ["to use wiring"] = Use(Ids.Wiring, 1),
        ["to sell less than one"] = Sell(Ids.Wiring, -3),
        ["to sell more than there is"] = Sell(Ids.Wiring, 6),
        ["to sell a tape that a ship needs"] = Sell(Ids.TernTape, 1),
        ["to sell what can't be sold"] = Sell(Ids.MaterialBox, 1),
        ["to choose less than nothing"] = new C2S_SelectBox { ItemID = $"{Ids.TapeBox}", SelectList = { ["1"] = -1 } },
        ["to choose what isn't in the box"] = new C2S_SelectBox
        {
            ItemID = $"{Ids.TapeBox}",
            SelectList = { ["9999"] = 1 },
        },
        ["a gift twice at once"] = new C2S_CrystalRewardAll { RecordIDList = ["1", "1"] },
        ["a gift that isn't reached"] = new C2S_CrystalReward { RecordID = "4" },
        ["the rewards of a pack that isn't owned"] = new C2S_LevelPackReward { RecordID = "1" },
        ["a member's share for a subscription"] = new C2S_MemberShipDailyReward { ShopRecordID = $"{Ids.FuelRound}" },
    };

    /// <summary>
    /// Hands out only the names, so that each claim shows up as a readable case of its own; the
    /// test looks the request up again.
    /// </summary>
    public static TheoryData<string> Claims => [.. claims.Keys];

    /// <summary>Sends a request that the server must refuse, and expects that the player has lost and won nothing.</summary>
    /// <param name="prepare">Changes the account before the player logs in.</param>
    void AssertRefusedWithoutChange(object request, Action<RequestContext>? prepare = null)
    {
        // One case takes only tickets, and another one is out of season.
        Tables.dataShop.dic[Ids.PilotCase].Sell_CoinType = RewardType.Item;
        // At a cost of zero, a purchase without a ticket would be free if the server looked at the
        // price alone.
        Tables.dataShop.dic[Ids.PilotCase].Sell_Cost = 0;
        Tables.dataShop.dic[Ids.DuskCase].IsLimit = true;
        // The account is rich enough that a request fails for its own fault and not for want of
        // money or goods.
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Data.Cash = 5000;
            context.Data.Money = 5000;
            context.Data.GachaPoint = 500;
            context.Data.ShopData.Gage = 300;
            context.Give(RewardType.Item, Ids.PilotCaseTicket, 10);
            context.Give(RewardType.Item, Ids.CardBox, 10);
            foreach (int item in new[] { Ids.Wiring, Ids.TernTape, Ids.PilotCaseTicket, Ids.MaterialBox, Ids.TapeBox })
                context.Give(RewardType.Item, item, 5);
            // Runs last, so that a test can overrule the values above, such as the amount of
            // money.
            prepare?.Invoke(context);
        });
        LogIn();
        // The player owns a running subscription from here on, which the claim of a member's share
        // needs. It is bought before the first snapshot, so its cost doesn't count as a change.
        AssertAccepted(Buy(Ids.FuelRound));
        string before = Account();
        // Any reason will do here, since what matters is that the two snapshots are equal.
        AssertRefused(request);
        Assert.Equal(before, Account());
    }

    [Theory]
    [MemberData(nameof(Claims))]
    public void A_refused_request_changes_neither_money_nor_goods(string claim) =>
        AssertRefusedWithoutChange(claims[claim]);

    [Fact]
    public void A_gift_of_credits_waits_until_there_is_room_for_it()
    {
        const string GiftOfCredits = "2";
        // The purse is five credits short of its limit, so the gift doesn't fit. It must be
        // refused as a whole, not cut down to five.
        AssertRefusedWithoutChange(
            new C2S_CrystalReward { RecordID = GiftOfCredits },
            static context => context.Data.Money = (long)PLAY_DATA.ins.dataSystem.GetMaxMoney() - 5
        );
    }

    // The stores hold 300 cards.
    static void NearlyFillCards(RequestContext context) => context.Give(RewardType.BoostCard, 11, 295);

    /// <summary>
    /// With 295 cards there is room for five more, too few for ten cases. The tickets would
    /// suffice, so only the lack of room can stop the purchase, and no ticket may be lost.
    /// </summary>
    [Fact]
    public void Cases_of_cards_stay_closed_without_room_for_all_their_cards() =>
        AssertRefusedWithoutChange(Buy(Ids.PilotCase, 10, Ids.PilotCaseTicket), NearlyFillCards);

    /// <summary>
    /// The player has the ten boxes, so again only the room is lacking.
    /// </summary>
    [Fact]
    public void Boxes_of_cards_stay_closed_without_room_for_all_their_cards() =>
        AssertRefusedWithoutChange(Use(Ids.CardBox, 10), NearlyFillCards);

    // Days begin at four, and weeks on Monday. The 31st of December 2027 is a Friday.
    [Theory]
    [InlineData(Ids.HandfulOfCrystals, "2027-12-31 12:00", "2028-01-01 03:59", 1)]
    [InlineData(Ids.HandfulOfCrystals, "2027-12-31 12:00", "2028-01-01 04:00", 2)]
    [InlineData(Ids.JarOfCrystals, "2027-12-31 12:00", "2028-01-03 03:59", 1)]
    [InlineData(Ids.JarOfCrystals, "2027-12-31 12:00", "2028-01-03 04:00", 2)]
    [InlineData(Ids.JarOfCrystals, "2027-12-27 05:00", "2028-01-02 12:00", 1)]
    [InlineData(Ids.CrateOfCrystals, "2027-12-01 12:00", "2027-12-31 12:00", 1)]
    [InlineData(Ids.CrateOfCrystals, "2027-12-31 12:00", "2028-01-01 04:00", 2)]
    [InlineData(Ids.CrateOfCrystals, "2027-12-31 12:00", "2028-12-31 12:00", 2)]
    [InlineData(Ids.CrateOfCrystals, "2028-01-31 12:00", "2028-02-01 04:00", 2)]
    [InlineData(Ids.FirstFlightOffer, "2027-12-31 12:00", "2029-01-01 12:00", 0)]
    public void Limits_start_anew_with_their_period(int id, string bought, string then, int left)
    {
        // The limits of the crystals are two per period: one is left after the purchase, and two
        // once a new day, week or month begins at 04:00 UTC. December 2027 and December 2028 count
        // as different months. The offer in the last case never starts anew, so none is left even
        // a year later.
        Prepare(static context => (context.Data.Level, context.Data.Cash, context.Data.Money) = (20, 500, 500_000));
        LogInAt(bought);
        AssertAccepted(Buy(id));
        LogInAt(then);
        // First the number that the client shows, then the server's own decision. The purchase has
        // to come last because it uses up one more.
        Assert.Equal(left, GoodsPrice.Of(Tables.dataShop.dic[id]).Left);
        Assert.Equal(left > 0, Accepts(Buy(id)));
    }

    [Fact]
    public void The_first_purchase_of_crystals_brings_more()
    {
        Prepare(static context => context.Data.Money = 500_000);
        LogIn();
        var row = Tables.dataShop.dic[Ids.HandfulOfCrystals];
        // Each call of Crystals buys once more, so the order counts: the first call gets the bonus
        // and the second doesn't.
        Assert.Equal(row.Stack + row.FirstBonus_Stack, Crystals());
        Assert.Equal(row.Stack, Crystals());

        // Adds up all rewards of the reply, so it doesn't matter whether the bonus comes as an
        // entry of its own.
        int Crystals() => Ask<S2C_BuyShop>(Buy(Ids.HandfulOfCrystals)).RewardedList.Sum(static it => it.Stack);
    }

    [Fact]
    public void A_case_that_is_opened_with_a_ticket_leaves_the_purchases_of_the_day()
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Item, Ids.SupplyCaseTicket, 1);
        });
        LogIn();
        int? left = GoodsPrice.Of(Tables.dataShop.dic[Ids.SupplyCase]).Left;
        AssertAccepted(Buy(Ids.SupplyCase, 1, Ids.SupplyCaseTicket));
        // Loads the account anew, so that the number left is the server's and not one that the
        // client kept.
        LogIn();
        Assert.Equal(left, GoodsPrice.Of(Tables.dataShop.dic[Ids.SupplyCase]).Left);
    }

    /// <summary>
    /// Works both ways: goods of an event need the label, and others mustn't have it.
    /// </summary>
    [Fact]
    public void Goods_of_an_event_are_labelled_so() =>
        Assert.All(Tables.dataShop.dic.Values, static it => Assert.Equal(it.IsLimit, it.Label.Contains("event")));

    [Fact]
    public void Goods_with_the_label_of_the_best_offer_are_the_cheapest_of_their_kind()
    {
        var goods = Tables.dataShop.dic.Values;
        var best = goods.Where(static it => it.Label.Contains("hot")).ToArray();
        // Assert.All passes on an empty list, so without this line the test would prove nothing if
        // the label disappeared.
        Assert.NotEmpty(best);
        // Compares the price per piece among goods of the same kind and currency. The cast keeps
        // fractions: as whole numbers, 100 for 300 and 100 for 400 would both come to 0. On a tie
        // MinBy takes the earlier row.
        Assert.All(
            best,
            it =>
                Assert.Equal(
                    it,
                    goods
                        .Where(other => other.RewardType == it.RewardType && other.Sell_CoinType == it.Sell_CoinType)
                        .MinBy(static other => (double)other.Sell_Cost / other.Stack)
                )
        );
    }

    [Fact]
    public void A_level_pack_tells_how_much_of_its_price_comes_back()
    {
        var packs = Tables.dataShop.dic.Values.Where(static it => it.RewardType == RewardType.LevelPackData).ToArray();
        Assert.NotEmpty(packs);
        Assert.All(
            packs,
            pack =>
            {
                int crystals = Tables
                    .dataLevelPack.dicGroup[pack.RecordId]
                    .SelectMany(static step => step.rewardDatas)
                    .Where(static gift => gift.rewardType == RewardType.Cash)
                    .Sum(static gift => gift.stack);
                // The crystals from all steps of the pack, in percent of its price: 2500 crystals
                // for a price of 1000 give 250.
                Assert.Equal($"{crystals * 100 / pack.Sell_Cost}", pack.Efficiency);
            }
        );
    }

    [Fact]
    public void A_subscription_brings_every_day_also_those_away_and_can_be_bought_again()
    {
        Prepare(static context => context.Data.Cash = 1000);
        LogInAt("2027-12-30 12:00");
        AssertAccepted(Buy(Ids.FuelRound));
        Assert.Equal([1], Days());
        LogInAt("2028-01-02 05:00");
        // Day 1 is the 30th of December, so the 2nd of January is day 4. The days without a login
        // have been delivered too, newest first.
        Assert.Equal([4, 3, 2, 1], Days());
        // A subscription that still runs can't be bought a second time.
        AssertRefused(Buy(Ids.FuelRound));
        LogInAt("2028-01-10 12:00");
        // The first mails have been thrown away by now.
        Assert.Equal([7, 6, 5], Days());
        // Day 7 was the 5th of January, so the subscription is over by the 10th and a new one
        // starts at day 1, ahead of the old mails.
        AssertAccepted(Buy(Ids.FuelRound));
        Assert.Equal([1, 7, 6, 5], Days());
    }

    /// <summary>
    /// The day stands in the extra data of each mail, as JSON. The order is that of the server's
    /// list, which the test checks as well.
    /// </summary>
    int[] Days() =>
        [
            .. Letters()
                .Where(static it => it.MailType == "Shop_Subscribe")
                .Select(static it => Json.Read<P_MailData.P_MailExtraSubscribe>(it.Extra).Day),
        ];

    void LogInAt(string time)
    {
        // Reads the time as UTC and keeps it so. Without AdjustToUniversal it would be converted
        // to the computer's local time.
        var now = DateTime.ParseExact(
            time,
            "yyyy-MM-dd HH:mm",
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal
        );
        // Set before the login, so that the login itself happens at that time. The clock then
        // stands still until the next call.
        Server.Clock = () => now;
        LogIn();
    }

    /// <summary>The player's goods, as the server knows them.</summary>
    string Account()
    {
        LogIn();
        var account = Hub.userData;
        // Written out as text, so that a snapshot stays as it was when the client's objects change
        // later, and two of them can be compared at once.
        return Json.Write(
            new object[]
            {
                account.Cash,
                account.Money,
                account.GachaPoint,
                account.ItemList,
                account.ShopData,
                account.DailyData,
            }
        );
    }
}

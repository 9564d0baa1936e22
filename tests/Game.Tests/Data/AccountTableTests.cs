/*
 * Checks the answers that need both loaded tables and the state of an account: purchases left, the
 * next licence, ship bonuses and the conditions of lobby offers. Each test writes its tables as
 * text into Tables, and only then is a PLAY_DATA built on a node and told to load them, so tables
 * and switches have to be in place before LoadTables. The account is shared by the helpers and
 * tests of this class, but xUnit makes a new instance for each case, so a change to it doesn't
 * reach the next one.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Questions about an account that tables answer.</summary>
public sealed class AccountTableTests : TableTest
{
    readonly P_UserData account = new() { Level = 12 };

    PLAY_DATA Registry()
    {
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        return data;
    }

    /// <summary>The purchases left of goods that the player has bought twice today, and five times in all.</summary>
    int LeftOf(string goods)
    {
        Tables["ChargeData"] = "Id,ChargeType,ChargeLimitCount\n7,Enter,6";
        Tables["ShopData"] = TableOf($"Id=1 {goods}");
        // Both counts go by the id of the goods as text, here "1" for the row with Id=1. They
        // differ, 2 and 5, so the result shows which of them was subtracted.
        account.ShopData.DailyChargeList["1"] = 2;
        account.ShopData.History["1"] = 5;
        return Utility.GetLeftPurchasesCount(Registry().dataShop.dic[1], account);
    }

    /// <summary>
    /// From a limit of 3, Daily leaves 3 - 2 = 1 and None leaves 3 - 5 = -2, so the result can fall
    /// below zero. No weekly purchases are set, so Weekly leaves the whole 3.
    /// </summary>
    [Theory]
    [InlineData(ShopResetType.Daily, 1)]
    [InlineData(ShopResetType.Weekly, 3)]
    [InlineData(ShopResetType.None, -2)]
    public void Purchases_are_counted_in_their_period(ShopResetType reset, int left) =>
        Assert.Equal(left, LeftOf($"ResetType={reset} Sell_CoinType=Cash Sell_Cost=30 PurchaseCount=3"));

    /// <summary>
    /// The result is 0 and not 0 - 5 = -5, so a limit of 0 is a case of its own and not an amount
    /// to subtract from.
    /// </summary>
    [Fact]
    public void Goods_without_a_limit_have_no_purchases_to_count() =>
        Assert.Equal(0, LeftOf("ResetType=None Sell_CoinType=Cash Sell_Cost=30 PurchaseCount=0"));

    /// <summary>
    /// Charge 7 allows 6, which leaves 6 - 2 = 4, and the goods' own limit of 1 is ignored. Charge
    /// 8 isn't in ChargeData, so 1 - 2 = -1.
    /// </summary>
    [Theory]
    [InlineData(7, 4)]
    [InlineData(8, -1)] // there is no such charge, so the goods' own limit holds
    public void Goods_with_the_price_of_a_charge_have_its_limit(int charge, int left) =>
        Assert.Equal(left, LeftOf($"ResetType=Daily Sell_CoinType=ChargeData Sell_Cost={charge} PurchaseCount=1"));

    [Fact]
    public void Missing_goods_cannot_be_bought() => Assert.Equal(0, Utility.GetLeftPurchasesCount(null, account));

    // Licences, by what they wait for. The account has level 12.
    const int ForAll = 1;
    /// <summary>
    /// Its first condition, level 12, is met and its second, 13, is not. It must stay closed, which
    /// shows that both conditions have to hold.
    /// </summary>
    const int ForLaterLevel = 2;
    const int ForLevel = 3;

    /// <summary>
    /// With nothing earned the first open licence is 1. Once 1 is earned, 2 is passed over as
    /// closed and 3 follows. When 1 and 3 are both earned, the answer falls back to 1.
    /// </summary>
    [Theory]
    [InlineData(ForAll)]
    [InlineData(ForLevel, ForAll)]
    [InlineData(ForAll, ForAll, ForLevel)] // all open ones are earned
    public void The_next_licence_is_open_and_not_earned(int next, params int[] earned)
    {
        Tables["LicenseData"] = $"""
            Id,Condition1,Value1,Condition2,Value2
            {ForAll},,,,
            {ForLaterLevel},AccountLv,12,AccountLv,13
            {ForLevel},AccountLv,12,,
            """;
        account.LicenseList = [.. earned.Select(static it => $"{it}")];
        Assert.Equal(next, Registry().dataLicenseData.GetConditionCheckID(account));
    }

    [Fact]
    public void Ships_earn_their_bonus_by_the_grade_that_the_account_has()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,Grade
            11,1,1
            12,1,2
            21,2,1
            """;
        Tables["EventStageShipBonusData"] = """
            Id,BonusGroupId,ShipId,Bonus
            1,1,12,25
            2,1,11,20
            3,1,12,99
            4,1,77,5
            """;
        account.ShipList["12"] = new() { RecordID = "12", GroupID = 1 };
        var bonus = Registry().dataEventStageShipBonus;
        Assert.Equal([1], bonus.GetShipBonusGroupIds(1));
        Assert.Empty(bonus.GetShipBonusGroupIds(2));
        // Ships 11 and 12 are grades of the same group, and the account has 12, so its 25 counts
        // and not the 20 of ship 11. The later row for ship 12, with 99, is passed over.
        Assert.Equal(25, bonus.GetShipBonusGroupId(1, 1, account));
        Assert.Equal(0, bonus.GetShipBonusGroupId(1, 2, account));
        // Ship 77 has no row in ShipData, yet its bonus is found, because this question goes by
        // the ship's id and needs neither a group nor an account.
        Assert.Equal(5, bonus.GetShipBonusRecordId(1, 77));
    }

    /// <summary>Reads an offer of the shop and two presents, of which the second belongs to something else.</summary>
    PLAY_DATA LoadOffers(params string[] switches)
    {
        Tables["ShopUnlockData"] = "Id,Popup_UnlockCode,Popup_UnlockValue\n1,StageClear,5";
        Tables["EventData"] = """
            Id,Type,TypeValue,PopupCondition1
            1,ReservationType,0,Tutorial
            2,ReservationType,5,Tutorial
            """;
        var data = new Node("data").Add<PLAY_DATA>();
        // The switches must be known before the tables are loaded, because the tests find the
        // changed conditions in the loaded rows themselves.
        data.launching_btns.UnionWith(switches);
        data.LoadTables();
        return data;
    }

    [Fact]
    public void Offers_of_the_lobby_open_by_the_conditions_of_their_tables()
    {
        var data = LoadOffers();
        Assert.Equal(UNLOCK_CONTENS_CODE.StageClear, data.dataShopUnlock.dic[1].popupCode);
        Assert.Equal(5, data.dataShopUnlock.dic[1].popupValue);
        Assert.Equal(UNLOCK_CONTENS_CODE.Tutorial, data.dataEvent.dic[1].PopupConditions[0]);
    }

    [Fact]
    public void The_server_can_switch_off_the_offers_of_the_lobby()
    {
        var data = LoadOffers("not_lobby_popup");
        // No account reaches this level.
        Assert.Equal(UNLOCK_CONTENS_CODE.AccountLv, data.dataShopUnlock.dic[1].popupCode);
        Assert.Equal(9999, data.dataShopUnlock.dic[1].popupValue);
        Assert.Equal(UNLOCK_CONTENS_CODE.AccountLv, data.dataEvent.dic[1].PopupConditions[0]);

        // This event differs from the first only in its TypeValue, 5 instead of 0, and that keeps
        // it out of reach of the switch.
        Assert.Equal(UNLOCK_CONTENS_CODE.Tutorial, data.dataEvent.dic[2].PopupConditions[0]);
    }
}

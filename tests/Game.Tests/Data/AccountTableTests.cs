using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Questions about an account that tables answer.</summary>
public class AccountTableTests : TableTest
{
    readonly P_UserData account = new() { Level = 12 };

    PLAY_DATA Registry()
    {
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        return data;
    }

    [Theory]
    [InlineData(ShopResetType.Daily, "Cash,30,3", 1)]
    [InlineData(ShopResetType.Weekly, "Cash,30,3", 3)]
    [InlineData(ShopResetType.None, "Cash,30,3", -2)]
    [InlineData(ShopResetType.None, "Cash,30,0", 0)]
    [InlineData(ShopResetType.Daily, "ChargeData,7,1", 4)]
    [InlineData(ShopResetType.Daily, "ChargeData,8,1", -1)]
    public void Purchases_are_counted_in_their_period(ShopResetType reset, string price, int left)
    {
        Tables["ChargeData"] = "Id,ChargeType,ChargeLimitCount\n7,Enter,6";
        Tables["ShopData"] = $"Id,ResetType,Sell_CoinType,Sell_Cost,PurchaseCount\n1,{reset},{price}";
        account.ShopData.DailyChargeList["1"] = 2;
        account.ShopData.History["1"] = 5;
        var goods = Registry().dataShop.dic[1];
        Assert.Equal(left, Utility.GetLeftPurchasesCount(goods, account));
        Assert.Equal(0, Utility.GetLeftPurchasesCount(null, account));
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("1", 3)]
    [InlineData("1,3", 1)]
    public void The_next_licence_is_open_and_not_earned(string earned, int next)
    {
        Tables["LicenseData"] = """
            Id,Condition1,Value1,Condition2,Value2
            1,,,,
            2,AccountLv,12,AccountLv,13
            3,AccountLv,12,,
            """;
        account.LicenseList = [.. earned.Split(',')];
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
        Assert.Equal(25, bonus.GetShipBonusGroupId(1, 1, account));
        Assert.Equal(0, bonus.GetShipBonusGroupId(1, 2, account));
        Assert.Equal(5, bonus.GetShipBonusRecordId(1, 77));
    }

    [Theory]
    [InlineData(false, UNLOCK_CONTENS_CODE.StageClear, 5, UNLOCK_CONTENS_CODE.Tutorial)]
    [InlineData(true, UNLOCK_CONTENS_CODE.AccountLv, 9999, UNLOCK_CONTENS_CODE.AccountLv)]
    public void The_server_can_switch_off_the_offers_of_the_lobby(
        bool isOff,
        UNLOCK_CONTENS_CODE code,
        int value,
        UNLOCK_CONTENS_CODE ofEvent
    )
    {
        Tables["ShopUnlockData"] = "Id,Popup_UnlockCode,Popup_UnlockValue\n1,StageClear,5";
        Tables["EventData"] = """
            Id,Type,TypeValue,PopupCondition1
            1,ReservationType,0,Tutorial
            2,ReservationType,5,Tutorial
            """;
        var data = new Node("data").Add<PLAY_DATA>();
        if (isOff)
            data.launching_btns.Add("not_lobby_popup");
        data.LoadTables();
        Assert.Equal(code, data.dataShopUnlock.dic[1].popupCode);
        Assert.Equal(value, data.dataShopUnlock.dic[1].popupValue);
        Assert.Equal(ofEvent, data.dataEvent.dic[1].PopupConditions[0]);
        Assert.Equal(UNLOCK_CONTENS_CODE.Tutorial, data.dataEvent.dic[2].PopupConditions[0]);
    }
}

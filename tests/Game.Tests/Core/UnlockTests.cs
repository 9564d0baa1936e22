/*
 * Checks the conditions under which contents and chapters open for an account. The constructor
 * loads small tables, clears stage 112 and sets the account to level 12, and the expected results
 * in all the tests rest on that state. Each test then adds what it needs to the account and asks
 * one of three questions: a single condition, a whole row of the unlock table, or the condition of
 * a chapter.
 */
using static Vimra.Game.STAGE_GROUP_DATA_LIST;
using static Vimra.Game.UNLOCK_CONTENS_CODE;

namespace Vimra.Game.Tests;

/// <summary>Conditions that open something for an account.</summary>
public sealed class UnlockTests : ProgressTest
{
    public UnlockTests()
    {
        // Only goods for real money count as a first purchase.
        Tables["ShopData"] = """
            Id,Sell_CoinType
            5,USCash
            6,Cash
            """;
        Tables["LicenseStageData"] = "Id,LicenseID\n3003,30";
        Tables["UnlockContentsData"] = """
            Id,Contents,Is_Unlock,UnlockCode1,UnlockValue1,UnlockCode2,UnlockValue2
            1,BoostCardSlot,1,AccountLv,99,Tutorial,7
            """;
        Data.LoadTables();
        Clear(112);
        Hub.userData.Level = 12;
    }

    /// <summary>
    /// Reaching a level exactly is enough: 12 is met, 13 is not. Clearing 112 opens 113 but does
    /// not clear it. Two ships meet a count of 2 but not of 3. EraShipGet needs both of its
    /// numbers, so "1" alone is not met.
    /// </summary>
    [Theory]
    [InlineData(None, "9", true)]
    [InlineData(NoCheck, "0", false)]
    [InlineData(AccountLv, "12", true)]
    [InlineData(AccountLv, "13", false)]
    [InlineData(StageOpen, "113_5", true)]
    [InlineData(StageOpen, "211", false)]
    [InlineData(StageClear, "112", true)]
    [InlineData(StageClear, "113", false)]
    [InlineData(StageClear, "0", false)]
    [InlineData(Tutorial, "7", true)]
    [InlineData(BoostOpen, "0", true)]
    [InlineData(LicenseOpen, "30", false)]
    [InlineData(LicenseStageClear, "3003", true)]
    [InlineData(LicenseStageClear, "3004", false)]
    [InlineData(FirstCash, "0", true)]
    [InlineData(ShipGet, "2", true)]
    [InlineData(ShipGet, "3", false)]
    [InlineData(EraShipGet, "1_2", true)]
    [InlineData(EraShipGet, "2_1", false)]
    [InlineData(EraShipGet, "1", false)]
    [InlineData(TimeLogin, "0", false)]
    public void A_condition_is_met_by_what_the_account_has_done(UNLOCK_CONTENS_CODE code, string value, bool isMet)
    {
        var account = Hub.userData;
        account.Tutorial.Add(7);
        // A stage cleared for licence 30 meets LicenseStageClear but does not count as having the
        // licence, so LicenseOpen stays unmet.
        account.LicenseStageList["30"] = "3003";
        // The purchase "gone" has no row in the shop table and must not upset the search. Item 5
        // is the one sold for real money and makes the condition true.
        account.ShopData.History["gone"] = account.ShopData.History["5"] = 1;
        account.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        account.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        Assert.Equal(isMet, Data.IsContentOpen(code, value, count: 1));
    }

    [Fact]
    public void Visitors_of_any_level_see_what_their_host_has_opened()
    {
        // The row asks for level 99, and the account has 12. For a visitor the level comes from
        // the visit data, and that is enough here although the row's second condition, the
        // tutorial, has not been done.
        Assert.False(Data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot));
        Assert.True(Data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, new P_UserVisitData { Level = 99 }));
    }

    /// <summary>
    /// The level and the condition must both be met. The cases with a code use level 0, so that
    /// only the condition decides. Ships are joined by underscores and all of them are needed:
    /// "11_31" fails for want of 31.
    /// </summary>
    [Theory]
    [InlineData(CAMPAIGN_UNLOCK_CODE.None, "", 13, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.None, "", 12, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.ShipGet, "11_21", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.ShipGet, "11_31", 0, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageClear, "112", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageClear, "113", 0, false)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.StageOpen, "113", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.LicenseOpen, "2", 0, true)]
    [InlineData(CAMPAIGN_UNLOCK_CODE.LicenseOpen, "1", 0, false)]
    public void A_chapter_opens_by_its_condition_and_level(
        CAMPAIGN_UNLOCK_CODE code,
        string value,
        int level,
        bool isOpen
    )
    {
        Hub.userData.LicenseList = ["2"];
        // Both keys share one empty ship, since only the keys matter to this condition.
        Hub.userData.ShipList["11"] = Hub.userData.ShipList["21"] = new();
        Assert.Equal(isOpen, Utility.IsUnLockContent(code, value, level));
    }
}

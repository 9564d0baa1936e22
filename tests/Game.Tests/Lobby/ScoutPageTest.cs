namespace Vimra.Game.Tests;

/// <summary>The screens of errands. The player is on level 5, and has seven ships of the first grade.</summary>
public abstract class ScoutPageTest : PageTest
{
    // Errands that are offered for some levels
    protected const int ErrandForTwoShips = 2;
    protected const int ErrandForFourthGrade = 3;
    protected const int ErrandForBeginners = 4;

    // Errands that aren't offered as the others are. A special one is on offer for a while, and that of another has passed.
    protected const int ErrandOfGuide = 1;
    protected const int SpecialErrand = 5;
    protected const int PastErrand = 6;
    protected const int ErrandOfDarkSide = 7;

    /// <summary>In place of the minutes until ships are back.</summary>
    protected const int AreBack = -1;

    protected UILobbyScout ErrandPage { get; }
    protected UILobbyScoutShipSelect Choice { get; }

    protected ScoutPageTest()
        : base(
            (
                "ShipData",
                """
                id,type_side,ShipGroupId,Era_Type,Grade
                1,1,1,1,1
                2,1,2,1,1
                3,1,3,1,1
                4,1,4,1,1
                5,1,5,1,1
                6,1,6,1,1
                7,1,7,1,1
                8,1,8,1,4
                """
            ),
            (
                "ScoutData",
                $"""
                Id,Side_Type,Grade,Scout_Type,ScoutTime,MinAccountLv,MaxAccountLv,ShipCondition1,Value1,Count1
                {ErrandOfGuide},1,1,1,60,1,99,0,0,0
                {ErrandForTwoShips},1,1,1,60,1,10,ShipCount,0,2
                {ErrandForFourthGrade},1,2,1,60,5,10,ShipGrade,4,1
                {ErrandForBeginners},1,3,1,60,1,4,0,0,0
                {SpecialErrand},1,1,2,60,1,99,0,0,0
                {PastErrand},1,1,2,60,1,99,0,0,0
                {ErrandOfDarkSide},2,1,1,60,1,99,0,0,0
                """
            ),
            (
                "SystemValueData",
                """
                Id,Code,Value
                1,ScoutCashComplete,10
                2,InventoryDefaultSlot,9
                """
            )
        )
    {
        ErrandPage = Join<UILobbyScout>("scouts/scout");
        Choice = Join<UILobbyScoutShipSelect>("scouts/ship-select");
        Choice.friendSelect = Make<UILobbyFriendSelect>("ships/friend-select");
        var account = Hub.userData;
        account.Level = 5;
        account.InventorySlot = 9;
        account.Cash = 30;
        for (int i = 1; i <= 7; i++)
            account.ShipList[$"{i}"] = new()
            {
                RecordID = $"{i}",
                GroupID = i,
                Level = 1,
            };
        account.ScoutGroupData.SpecialScoutList[$"{SpecialErrand}"] = Hub.GetCurrentTime().AddHours(1);
        account.ScoutGroupData.SpecialScoutList[$"{PastErrand}"] = Hub.GetCurrentTime().AddHours(-1);
        foreach (int level in (int[])[4, 5, 11])
            Data.lvAccount.dic[level] = new() { ScoutCount = 1 };
    }

    /// <summary>Sends ships on an errand. They are back in some minutes.</summary>
    protected void Send(int errand, int minutes) =>
        Hub.userData.ScoutGroupData.ScoutList[$"{errand}"] = new()
        {
            EndDate = Hub.GetCurrentTime().AddMinutes(minutes),
        };

    protected UILobbyScoutItem Row(int errand) =>
        ErrandPage.grid.CellListData.Cast<UILobbyScoutItem>().First(it => it.IsShown && it.m_Data.Scout.Id == errand);

    /// <summary>Lets a ship join an errand that is under way.</summary>
    protected void SendShip(int ship, int errand)
    {
        var data = Hub.userData.ShipList[$"{ship}"];
        data.ScoutRecordID = $"{errand}";
        data.ScoutEndDate = Hub.userData.ScoutGroupData.ScoutList[$"{errand}"].EndDate;
    }
}

/*
 * Checks which rewards the pages of the collection ask the server for, and where a mission leads.
 * The constructor hands the tables to the base class and then gives the account two of the three
 * ships and both cards; all tests start from this state. Each test opens a page or popup, presses
 * as a player would, and reads the requests that were sent. Gifts for groups of ships and of cards
 * go through the same popup, and so share AskForGifts, but they end in different requests.
 */
namespace Vimra.Game.Tests;

/// <summary>What can be taken from the pages of the collection, and where they lead.</summary>
public sealed class CollectionPageTests : PageTest
{
    // Ships and cards, with the numbers of their groups. The player has all but the last ship.
    const int Ship = 11;
    const int OtherShip = 21;
    const int MissingShip = 31;
    const int Card = 51;
    const int OtherCard = 61;

    // Items: a box has things by chance.
    const int Wire = 8;
    /// <summary>
    /// In ItemData it differs from Wire only by its MainType 5 and SubType 3.
    /// </summary>
    const int RandomBox = 9;

    // Missions of the first ship, which has cleared five stages
    const int Done = 1;
    /// <summary>
    /// Its first reward is cash and only the second is a box, so looking at the first reward alone
    /// would wrongly include it.
    /// </summary>
    const int DoneForBox = 2;
    /// <summary>
    /// Asks for six cleared stages, one more than the ship has.
    /// </summary>
    const int NotDone = 3;
    /// <summary>
    /// Unlocks at level 2. The ship is at level 1 and the account at level 2, and the mission is
    /// still expected among those that are taken.
    /// </summary>
    const int DoneAtSecondLevel = 4;
    const int DoneForItem = 5;
    /// <summary>
    /// Done like the others, but listed in the ship's RewardedMissionList, so it must not be asked
    /// for again.
    /// </summary>
    const int Taken = 6;

    // Missions of the whole collection
    const int HasShip = 1;
    const int HasShipForBox = 2;
    /// <summary>
    /// Has two conditions: the ship of group 1, which is there, and that of group 3, which is
    /// missing.
    /// </summary>
    const int LacksShip = 3;
    const int HasShipForItem = 4;

    // Groups of the collection, whose gifts come with the first, the second and the third ship or card.
    const int Ships = 7;
    /// <summary>
    /// Some numbers occur twice, as 8 does for Wire and for this group. They don't clash, because
    /// each belongs to a table of its own.
    /// </summary>
    const int Cards = 8;

    /// <summary>
    /// Missions and collections name ships and cards by their groups, not by their ids: ship 31 is
    /// group 3 there, and card 51 is group 5. A new row has to keep to this, or it will match
    /// nothing.
    /// </summary>
    public CollectionPageTests()
        : base(
            (
                "ShipData",
                $"""
                id,type_side,ShipGroupId,Grade
                {Ship},1,1,1
                {OtherShip},1,2,1
                {MissingShip},1,3,1
                """
            ),
            (
                "ItemData",
                $"""
                Id,MainType,SubType
                {Wire},1,1
                {RandomBox},5,3
                """
            ),
            ("SystemValueData", "Id,Code,Value\n1,InventoryDefaultSlot,9"),
            (
                "ShipMissionData",
                $"""
                Id,ShipGroupId,UnlockMissionLevel,MissionCode,MissionCount,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2
                {Done},1,1,StageClear,5,Cash,0,5,,,
                {DoneForBox},1,1,StageClear,5,Cash,0,5,Item,{RandomBox},1
                {NotDone},1,1,StageClear,6,Cash,0,5,,,
                {DoneAtSecondLevel},1,2,StageClear,5,Cash,0,5,,,
                {DoneForItem},1,1,StageClear,5,Item,{Wire},5,,,
                {Taken},1,1,StageClear,5,Cash,0,5,,,
                """
            ),
            (
                "CollectionMissionData",
                $"""
                Id,GroupId,GroupDepth,AccountLevel,MissionCode1,Value1,Count1,MissionCode2,Value2,Count2,RewardType,RecordId,Stack
                {HasShip},1,1,1,ShipGradeUp,1,1,0,0,0,Cash,0,5
                {HasShipForBox},2,1,1,ShipGradeUp,1,1,0,0,0,Item,{RandomBox},1
                {LacksShip},3,1,1,ShipGradeUp,1,1,ShipGradeUp,3,1,Cash,0,5
                {HasShipForItem},4,1,1,ShipGradeUp,2,1,0,0,0,Item,{Wire},1
                """
            ),
            (
                "ShipCollectionGroupData",
                $"""
                GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2,RewardCondition3,RewardType3
                {Ships},1,1,Cash,2,Cash,3,Cash
                """
            ),
            (
                "ShipCollectionData",
                $"""
                Id,GroupId,ShipGroupId,IsView
                1,{Ships},1,1
                2,{Ships},2,1
                3,{Ships},3,1
                """
            ),
            (
                "BoostCardData",
                $"""
                Id,BoostGroup,Grade
                {Card},5,1
                {OtherCard},6,1
                """
            ),
            (
                "BoostCollectionGroupData",
                $"""
                GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2,RewardCondition3,RewardType3
                {Cards},1,1,Cash,2,Cash,3,Cash
                """
            ),
            (
                "BoostCollectionData",
                $"""
                Id,GroupId,BoostGroupId,IsView
                1,{Cards},5,1
                2,{Cards},6,1
                """
            )
        )
    {
        var account = Hub.userData;
        account.Level = 2;
        account.InventorySlot = 9;
        // Five clears are enough for all missions in the table but NotDone.
        account.ShipList[$"{Ship}"] = new()
        {
            RecordID = $"{Ship}",
            GroupID = 1,
            Level = 1,
            ClearCount = 5,
            RewardedMissionList = [$"{Taken}"],
        };
        account.ShipList[$"{OtherShip}"] = new()
        {
            RecordID = $"{OtherShip}",
            GroupID = 2,
            Level = 1,
            ClearCount = 5,
        };
        // The cards stand only in the history and not among the cards the player holds, so their
        // collection has to count what was ever owned.
        account.BoostCardHistory = [$"{Card}", $"{OtherCard}"];
        // Comes after the ship is in ShipList with its clears and its taken mission.
        Hub.SetShipMissionData([$"{Ship}"]);
    }

    [Fact]
    public void All_that_a_ship_has_earned_is_taken_at_once_but_boxes_one_by_one()
    {
        var page = Join<UILobbyCollectionShipMission>("collection/ship-mission");
        page.Show(Data.dataShip.dic[Ship]);
        // Only the mission whose reward was taken counts as finished, not those that merely could
        // be collected: 1 of 6.
        Assert.Equal("1<size=20>/6</size>", page.m_MissionCount.Value);
        page.ClickGetAll();
        // Left out are DoneForBox for its box, NotDone, and Taken. Single also makes sure that one
        // request carries all three.
        Assert.Equal(
            [$"{Done}", $"{DoneAtSecondLevel}", $"{DoneForItem}"],
            AllSent<C2S_ShipMissionReward>().Single().MissionRecordIDList
        );
    }

    [Fact]
    public void All_that_the_collection_has_earned_is_taken_at_once_but_boxes_one_by_one()
    {
        var page = Join<UILobbyCollectionMission>("collection/mission");
        page.Show();
        page.ClickGetAll();
        // HasShipForBox is left out for its box, LacksShip for its second condition.
        Assert.Equal([$"{HasShip}", $"{HasShipForItem}"], AllSent<C2S_CollectionMissionReward>().Single().RecordIDList);
    }

    [Fact]
    public void A_mission_leads_to_the_ship_that_is_still_missing()
    {
        var page = Join<UILobbyCollectionMission>("collection/mission");
        // Both pages have to exist before the press, as the move goes to them. Only the detail
        // page is looked at afterwards.
        Join<UILobbyCollection>("collection/collection");
        var ship = Join<UILobbyCollectionDetail>("collection/detail");
        page.Show();
        // Looks the mission up by its id, so the test doesn't depend on the order of the list.
        page.m_Grid.CellListData.Cast<CollectionMissionItem>()
            .First(static it => it.m_Data.m_tData.Id == LacksShip)
            .OnClickMove();
        Assert.True(ship.IsOpen);
        // The first condition of the mission is met already, so the move must skip ship 11 and go
        // to the one of group 3.
        Assert.Equal(MissingShip, ship.ShipData?.id);
        Assert.True(ship.NoGetShipInfo.IsShown);
    }

    /// <summary>Asks for the gift of the third step, which is still to be reached, and for that of the second one.</summary>
    void AskForGifts(UICollectionGroupData group)
    {
        // The list counts from 0, so list[2] is the step that needs three ships or cards. The
        // player has two, and that press must send nothing; list[1] needs two and may be taken.
        // The single request is therefore that of the second press, which the callers confirm by
        // its RewardID 2.
        var popup = Make<UICollectionShipGroupRewardPopup>("collection/ship-group-reward");
        popup.Show(group);
        popup.list[2].OnClickReward();
        popup.list[1].OnClickReward();
        Step();
        Assert.Single(Server.Got);
    }

    [Fact]
    public void A_gift_for_a_group_of_ships_is_taken_when_its_step_is_reached()
    {
        AskForGifts(Data.alram.m_ShipGroupDataList[SideType.LightSide].Single());
        var sent = Sent<C2S_CollectionGroupReward>();
        Assert.Equal(Ships, sent.Group);
        Assert.Equal(2, sent.RewardID);
    }

    [Fact]
    public void A_gift_for_a_group_of_cards_is_taken_when_its_step_is_reached()
    {
        AskForGifts(Data.alram.boostGroupList.Single());
        var sent = Sent<C2S_BoostCollectionGroupReward>();
        Assert.Equal(Cards, sent.Group);
        Assert.Equal(2, sent.RewardID);
    }
}

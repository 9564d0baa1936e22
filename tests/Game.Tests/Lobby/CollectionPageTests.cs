namespace Vimra.Game.Tests;

/// <summary>What can be taken from the pages of the collection, and where they lead.</summary>
public sealed class CollectionPageTests : PageTest
{
    // Item 9 is a box with things by chance. The player has the first two of three ships.
    public CollectionPageTests()
        : base(
            ("ShipData", "id,type_side,ShipGroupId,Grade\n11,1,1,1\n21,1,2,1\n31,1,3,1"),
            ("ItemData", "Id,MainType,SubType\n8,1,1\n9,5,3"),
            ("SystemValueData", "Id,Code,Value\n1,InventoryDefaultSlot,9"),
            (
                "ShipMissionData",
                "Id,ShipGroupId,UnlockMissionLevel,MissionCode,MissionCount,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2\n"
                    + "1,1,1,StageClear,5,Cash,0,5,,,\n2,1,1,StageClear,5,Cash,0,5,Item,9,1\n3,1,1,StageClear,6,Cash,0,5,,,\n"
                    + "4,1,2,StageClear,5,Cash,0,5,,,\n5,1,1,StageClear,5,Item,8,5,,,\n6,1,1,StageClear,5,Cash,0,5,,,"
            ),
            (
                "CollectionMissionData",
                "Id,GroupId,GroupDepth,AccountLevel,MissionCode1,Value1,Count1,MissionCode2,Value2,Count2,RewardType,RecordId,Stack\n"
                    + "1,1,1,1,ShipGradeUp,1,1,0,0,0,Cash,0,5\n2,2,1,1,ShipGradeUp,1,1,0,0,0,Item,9,1\n"
                    + "3,3,1,1,ShipGradeUp,1,1,ShipGradeUp,3,1,Cash,0,5\n4,4,1,1,ShipGradeUp,2,1,0,0,0,Item,8,1"
            ),
            (
                "ShipCollectionGroupData",
                "GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2,RewardCondition3,RewardType3\n7,1,1,Cash,2,Cash,3,Cash"
            ),
            ("ShipCollectionData", "Id,GroupId,ShipGroupId,IsView\n1,7,1,1\n2,7,2,1\n3,7,3,1"),
            ("BoostCardData", "Id,BoostGroup,Grade\n51,5,1\n61,6,1"),
            (
                "BoostCollectionGroupData",
                "GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2,RewardCondition3,RewardType3\n8,1,1,Cash,2,Cash,3,Cash"
            ),
            ("BoostCollectionData", "Id,GroupId,BoostGroupId,IsView\n1,8,5,1\n2,8,6,1")
        )
    {
        var account = Hub.userData;
        (account.Level, account.InventorySlot) = (2, 9);
        foreach (int group in (int[])[1, 2])
            account.ShipList[$"{group}1"] = new()
            {
                RecordID = $"{group}1",
                GroupID = group,
                Level = 1,
                ClearCount = 5,
            };
        account.ShipList["11"].RewardedMissionList.Add("6");
        account.BoostCardHistory = ["51", "61"];
        Hub.SetShipMissionData(["11"]);
    }

    [Fact]
    public void All_that_a_ship_has_earned_is_taken_at_once_but_boxes_one_by_one()
    {
        var page = Join<UILobbyCollectionShipMission>("collection/ship-mission");
        page.Show(Data.dataShip.dic[11]);
        Assert.Equal("1<size=20>/6</size>", page.m_MissionCount.Value);
        page.ClickGetAll();
        Assert.Equal(["1", "4", "5"], AllSent<C2S_ShipMissionReward>().Single().MissionRecordIDList);
    }

    [Fact]
    public void All_that_the_collection_has_earned_is_taken_at_once_but_boxes_one_by_one()
    {
        var page = Join<UILobbyCollectionMission>("collection/mission");
        page.Show();
        page.ClickGetAll();
        Assert.Equal(["1", "4"], AllSent<C2S_CollectionMissionReward>().Single().RecordIDList);
    }

    [Fact]
    public void A_mission_leads_to_the_ship_that_is_still_missing()
    {
        var page = Join<UILobbyCollectionMission>("collection/mission");
        Join<UILobbyCollection>("collection/collection");
        var ship = Join<UILobbyCollectionDetail>("collection/detail");
        page.Show();
        page.m_Grid.CellListData.Cast<CollectionMissionItem>()
            .First(static it => it.m_Data.m_tData.Id == 3)
            .OnClickMove();
        Assert.Equal((true, 31), (ship.IsOpen, ship.ShipData?.id));
        Assert.True(ship.NoGetShipInfo.IsShown);
    }

    // The player has two of the ships, and both cards. The third step is still to be reached.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gift_for_a_group_is_taken_when_its_step_is_reached(bool isShips)
    {
        var popup = Make<UICollectionShipGroupRewardPopup>("collection/ship-group-reward");
        popup.Show(
            isShips ? Data.alram.m_ShipGroupDataList[SideType.LightSide].Single() : Data.alram.boostGroupList.Single()
        );
        popup.list[2].OnClickReward();
        popup.list[1].OnClickReward();
        Step();
        Assert.Single(Server.Got);
        Assert.Equal(
            isShips ? [(7, 2)] : [(8, 2)],
            isShips
                ? AllSent<C2S_CollectionGroupReward>().Select(static it => (it.Group, it.RewardID))
                : AllSent<C2S_BoostCollectionGroupReward>().Select(static it => (it.Group, it.RewardID))
        );
    }
}

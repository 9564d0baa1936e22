namespace Vimra.Game.Tests;

/// <summary>The missions of the collection that are shown, and their order.</summary>
public sealed class CollectionTests : NetTest
{
    // Three chains: the steps of the first ask for more and more of one ship, the second begins at level 10, the third at 20.
    public CollectionTests()
    {
        Tables["ShipData"] = """
            id,type_side,ShipGroupId,Grade
            11,1,1,1
            12,1,1,2
            13,1,1,3
            21,1,2,1
            """;
        Tables["CollectionMissionData"] = """
            Id,GroupId,GroupDepth,AccountLevel,MissionCode1,Value1,Count1,RewardType,RecordId,Stack
            1,1,1,1,ShipGradeUp,1,1,Cash,0,5
            2,1,2,1,ShipGradeUp,1,2,Cash,0,5
            3,1,3,1,ShipGradeUp,1,3,Cash,0,5
            4,1,4,1,ShipGradeUp,1,4,Cash,0,5
            5,2,1,10,ShipGradeUp,2,1,Cash,0,5
            6,2,2,30,ShipGradeUp,2,1,Cash,0,5
            7,3,1,20,ShipGradeUp,2,1,Cash,0,5
            """;
        PLAY_DATA.ins.LoadTables();
    }

    // "1!" can be taken, "1" is under way, "1-" has been taken.
    [Theory]
    [InlineData(1, "", "", "1")]
    [InlineData(1, "12", "", "1! 2! 3")]
    [InlineData(1, "12", "1", "2! 3 1-")]
    [InlineData(1, "13", "1 2 3", "4 1- 2- 3-")]
    [InlineData(10, "11 21", "", "1! 5! 2")] // the next one of the second chain is for level 30
    [InlineData(20, "", "", "1 5 7")]
    public void A_chain_shows_what_is_done_and_what_comes_next(int level, string ships, string taken, string expected)
    {
        Hub.userData.Level = level;
        foreach (string id in ships.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Hub.userData.ShipList[id] = new P_ShipData { RecordID = id, GroupID = id[0] - '0' };
        if (taken.Length > 0)
            Hub.userData.CollectionMissionList["1"] = [.. taken.Split(' ').Select(int.Parse)];
        var shown = UILobbyCollectionMission.Missions();
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                shown.Select(static it => $"{it.m_tData.Id}{(it.m_IsReward ? "!" : it.m_IsComplete ? "-" : "")}")
            )
        );
    }

    [Theory]
    [InlineData(11, 13)]
    [InlineData(21, 21)]
    public void The_way_back_leads_to_a_ship_as_it_is_by_now(int left, int found)
    {
        Hub.userData.ShipList["13"] = new P_ShipData { RecordID = "13", GroupID = 1 };
        var from = new BeforWindow(BeforWindow.WindowsName.Lobby_CollectionShipMission, left);
        Assert.Equal(found, CollectionScreen.ShipOf(from)?.id);
    }
}

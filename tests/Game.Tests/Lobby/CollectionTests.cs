namespace Vimra.Game.Tests;

/// <summary>The missions of the collection that are shown, and their order.</summary>
public sealed class CollectionTests : NetTest
{
    // A ship by its grades, and another one.
    const int Tern = 11;
    const int TernOfGrade2 = 12;
    const int TernOfGrade3 = 13;
    const int Gannet = 21;

    // Three chains of missions: the steps of the first ask for higher and higher grades of the Tern, the second begins at
    // level 10, the third at level 20.
    public CollectionTests()
    {
        Tables["ShipData"] = $"""
            id,type_side,ShipGroupId,Grade
            {Tern},1,1,1
            {TernOfGrade2},1,1,2
            {TernOfGrade3},1,1,3
            {Gannet},1,2,1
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

    void Own(params int[] ships)
    {
        foreach (int ship in ships)
            Hub.userData.ShipList[$"{ship}"] = new()
            {
                RecordID = $"{ship}",
                GroupID = PLAY_DATA.ins.dataShip.dic[ship].ShipGroupId,
            };
    }

    /// <summary>The missions on show at a level, each with its state.</summary>
    string[] MissionsAt(int level)
    {
        Hub.userData.Level = level;
        return [.. UILobbyCollectionMission.Missions().Select(StateOf)];

        static string StateOf(CollectionMissionItemData it) =>
            $"{it.m_tData.Id} "
            + (
                it.m_IsReward ? "done"
                : it.m_IsComplete ? "taken"
                : "open"
            );
    }

    [Theory]
    [InlineData(1, "1 open")]
    [InlineData(20, "1 open", "5 open", "7 open")]
    public void Each_chain_begins_at_its_level(int level, params string[] missions) =>
        Assert.Equal(missions, MissionsAt(level));

    [Fact]
    public void A_chain_shows_all_missions_that_are_done_and_the_next_one()
    {
        Own(TernOfGrade2);
        Assert.Equal(["1 done", "2 done", "3 open"], MissionsAt(level: 1));
    }

    [Theory]
    [InlineData(TernOfGrade2, new[] { 1 }, "2 done", "3 open", "1 taken")]
    [InlineData(TernOfGrade3, new[] { 1, 2, 3 }, "4 open", "1 taken", "2 taken", "3 taken")]
    public void Missions_whose_reward_was_taken_come_last(int ship, int[] taken, params string[] missions)
    {
        Own(ship);
        Hub.userData.CollectionMissionList["1"] = taken;
        Assert.Equal(missions, MissionsAt(level: 1));
    }

    [Fact]
    public void A_chain_whose_next_mission_is_for_a_higher_level_shows_only_what_is_done()
    {
        Own(Tern, Gannet);
        Assert.Equal(["1 done", "5 done", "2 open"], MissionsAt(level: 10));
    }

    [Theory]
    [InlineData(Tern, TernOfGrade3)] // it has reached higher grades since
    [InlineData(Gannet, Gannet)] // the player doesn't have it
    public void The_way_back_leads_to_a_ship_as_it_is_by_now(int left, int found)
    {
        Own(TernOfGrade3);
        var from = new BeforWindow(BeforWindow.WindowsName.Lobby_CollectionShipMission, left);
        Assert.Equal(found, CollectionScreen.ShipOf(from)?.id);
    }
}

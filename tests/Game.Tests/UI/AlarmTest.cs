namespace Vimra.Game.Tests;

/// <summary>An account with ships that ask for something, and missions, quests and collections that they can complete.</summary>
public abstract class AlarmTest : PopupTest
{
    // Two ships in their grades
    protected const int Tern = 11;
    protected const int TernGrade2 = 12;
    protected const int TernGrade3 = 13;
    protected const int Adze = 51;

    // A mission of the Tern, for five cleared stages
    protected const int TernMission = 101;

    // Quests, by their names
    protected const int ThreeFlights = 7;
    protected const int LongName = 8;

    // The boost card that the second mission of the collection asks for, and the same in a higher grade
    protected const int Card = 32;
    protected const int CardGrade3 = 33;

    // A paint for the Adze, and the item that the second grade of the Tern takes
    protected const int AdzePaint = 4501;
    protected const int TernTape = 2101;

    // Missions of the collection: a chain, and its second mission
    protected const int Chain = 1;
    protected const int SecondOfChain = 2;

    // Groups of the collection: one of Tern and Adze, and one that asks for more ships than it has
    protected const int OfBoth = 7;
    protected const int Unfinished = 8;

    protected AlarmTest()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade,StringId,Cost,Condition_ShipLevel,TapeDriveItemId,TapeDriveItemCount
            {Tern},1,1,1,0,0,0,0
            {TernGrade2},1,2,1,100,10,{TernTape},5
            {TernGrade3},1,3,1,900,0,0,0
            {Adze},5,1,5,0,0,0,0
            52,5,2,5,0,99,0,0
            """;
        Tables["ShipDecalData"] = $"""
            itemId,shipGroupId,SlotId
            4101,1,1
            {AdzePaint},5,1
            """;
        Tables["ShipLevelData"] = """
            Level,Con_Grade
            1,1
            10,1
            """;
        Tables["ShipString"] = """
            id,name_US,Code_US
            1,Tern,T-1
            5,Adze,A-5
            """;
        Tables["ShipMissionData"] = $"""
            Id,UnlockMissionLevel,ShipGroupId,MissionCode,MissionCount
            {TernMission},0,1,StageClear,5
            102,0,1,StageClear,9
            """;
        Tables["QuestData"] = $"""
            Id,QuestType,QuestCount,StringId
            {ThreeFlights},1,3,1
            {LongName},1,1,2
            """;
        Tables["QuestString"] = """
            id,name_US
            1,Three flights
            2,A name that no notice has room for however long it may stay and however wide the screen is
            """;
        // The first mission asks for the second grade of the Tern and for an Adze, the second one for a card.
        Tables["CollectionMissionData"] = $"""
            Id,GroupId,GroupDepth,AccountLevel,MissionCode1,Value1,Count1,MissionCode2,Value2,Count2,StringId
            1,{Chain},1,1,ShipGradeUp,1,2,ShipGradeUp,5,1,1
            {SecondOfChain},{Chain},2,1,BoostCardGrade,3,2,None,0,0,1
            3,2,1,9,None,0,0,None,0,0,1
            """;
        Tables["CollectionMissionString"] = "id,Value_US\n1,Day and night";
        Tables["BoostCardData"] = $"""
            Id,BoostGroup,Grade
            31,3,1
            {Card},3,2
            {CardGrade3},3,3
            """;
        Tables["ShipCollectionGroupData"] = $"""
            GroupId,SideType,RewardCondition1,RewardType1
            {OfBoth},1,2,Cash
            {Unfinished},1,2,Cash
            """;
        Tables["ShipCollectionData"] = $"""
            Id,GroupId,ShipGroupId,IsView
            1,{OfBoth},1,1
            2,{OfBoth},5,1
            3,{Unfinished},5,1
            """;
        Data.LoadCSV();
    }

    protected void Own(params int[] ships) =>
        Hub.userData.ShipList = new(
            ships.Select(static id =>
                KeyValuePair.Create($"{id}", new P_ShipData { RecordID = $"{id}", GroupID = id / 10 })
            )
        );
}

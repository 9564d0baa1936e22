namespace Vimra.Game.Tests;

/// <summary>Two small campaigns, of which the player has cleared what the test says.</summary>
public abstract class ProgressTest : NetTest
{
    protected static PLAY_DATA Data => PLAY_DATA.ins;

    // Chapters. Their stages have the chapter's number with theirs behind it, such as 112.
    protected const int Normal = 11;
    protected const int Hard = 12;
    protected const int Dark = 13;
    protected const int Second = 21;

    protected ProgressTest()
    {
        Tables["CampaignData"] = """
            CampaignID
            1
            2
            """;
        Tables["StageGroupData"] = $"""
            StageGroupID,CampaignID,SideType,LevelType
            {Normal},1,LightSide,1
            {Hard},1,LightSide,2
            {Dark},1,DarkSide,1
            {Second},2,LightSide,1
            """;
        Tables["StageData"] = $"""
            Id,StageGroupID,PreviousStage,UnlockStage
            111,{Normal},1,0
            112,{Normal},2,111
            113,{Normal},3,112
            121,{Hard},1,111
            131,{Dark},1,0
            132,{Dark},2,131
            211,{Second},1,113
            212,{Second},2,211
            """;
        Tables["ShipData"] = """
            id,ShipGroupId,type_side,Era_Type
            11,1,LightSide,1
            21,2,LightSide,2
            31,3,DarkSide,1
            """;
        Data.LoadTables();
    }

    /// <summary>Opens a chapter without a cleared stage.</summary>
    protected void Open(int chapter) => Hub.userData.StageGroupStateList[$"{chapter}"] = new();

    /// <summary>Clears a chapter as far as a stage.</summary>
    protected void Clear(int stage) =>
        Hub.userData.StageGroupStateList[$"{stage / 10}"] = new() { LastStageRecordID = $"{stage}" };
}

namespace Vimra.Game;

/// <summary>A mission that earns a star of a stage.</summary>
public sealed class STAGE_MISSION_DATA
{
    public int ID;
    public QUEST_DATA_LIST.CODE MissionCode;
    public string MissionValue = "";
    public int MissionCount;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;

    /// <summary>The id of the mission's text, as a text.</summary>
    public string StringId = "";
}

/// <summary>The missions that stages name.</summary>
public sealed class STAGE_MISSION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, STAGE_MISSION_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("StageMissionData", (STAGE_MISSION_DATA row) => row.ID);
}

public partial class PLAY_DATA
{
    [Table(103)]
    public STAGE_MISSION_DATA_LIST dataStageMission = new();
}

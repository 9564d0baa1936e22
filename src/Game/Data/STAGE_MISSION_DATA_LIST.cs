namespace Vimra.Game;

/// <summary>A mission that earns a star of a stage.</summary>
public sealed class STAGE_MISSION_DATA
{
    public int ID;

    /// <summary>The event that the mission counts.</summary>
    public QUEST_DATA_LIST.CODE MissionCode;

    /// <summary>The only ships, enemies or skills that count, joined by '_'; "0" for all.</summary>
    public string MissionValue = "";

    /// <summary>The count that earns the star.</summary>
    public int MissionCount;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;

    /// <summary>The texts: the id of a row of <see cref="PLAY_DATA.strStageMission"/>, as a text.</summary>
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

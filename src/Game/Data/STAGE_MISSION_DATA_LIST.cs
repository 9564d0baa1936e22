namespace Vimra.Game;

/// <summary>A mission that earns a star of a stage.</summary>
public sealed class STAGE_MISSION_DATA
{
    public int ID;

    /// <summary>The event that the mission counts.</summary>
    public QUEST_DATA_LIST.CODE MissionCode;

    /// <summary>
    /// The things that count, or a limit, depending on <see cref="MissionCode"/>:
    /// <list type="bullet">
    /// <item><c>SurviveShipCount</c>: the number of lead ships that must survive.</item>
    /// <item><c>EnterShipCount</c>: the most squads that may fly.</item>
    /// <item><c>StageTimeCheck</c>: two numbers joined by '_'. The second one is the seconds that must be left.</item>
    /// <item><c>AttackByCount</c>, <c>UnderAttackByCount</c>: the kind of hits that count, from 1; 0 for all.</item>
    /// <item>Others: the ids of all that counts, such as enemies or groups of ships, joined by '_'; "0" for any.</item>
    /// </list>
    /// </summary>
    public string MissionValue = "";

    /// <summary>
    /// The count that earns the star; for codes that begin with Under, the highest one that still does. Not used where
    /// <see cref="MissionValue"/> is the limit.
    /// </summary>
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

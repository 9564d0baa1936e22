namespace Vimra.Game;

/// <summary>A mission of an event.</summary>
public sealed class EVENT_MISSION_DATA
{
    public int Id;

    /// <summary>The event that the mission counts.</summary>
    public QUEST_DATA_LIST.CODE MissionCode;

    /// <summary>Not read by the game: missions count whatever their code says.</summary>
    [Split]
    public string[] MissionCodeValue = [];

    /// <summary>The count that completes the mission.</summary>
    [Column("MissionCount")]
    public int MissionCodeCount;

    /// <summary>Points of the event that it gives.</summary>
    public int MissionExp;

    /// <summary>The shortcut of the mission's button, a row of <see cref="PLAY_DATA.dataRader"/>.</summary>
    public int RaderId;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strEventMission"/>.</summary>
    public int StringId;

    [Numbered(Key = nameof(QUEST_REWARD_DATA.RewardType))]
    public QUEST_REWARD_DATA[] m_Rewards = [];
}

/// <summary>The missions of events.</summary>
public sealed class EVENT_MISSION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_MISSION_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("EventMissionData", (EVENT_MISSION_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(14)]
    public EVENT_MISSION_DATA_LIST dataEventMission = new();
}

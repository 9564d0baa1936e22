namespace Vimra.Game;

/// <summary>A mission to fulfil with a ship, and its rewards.</summary>
[Remarks("Shipid")]
public class SHIP_MISSION_DATA
{
    [Column("Id")]
    public int id;

    /// <summary>The ship's level that the mission takes.</summary>
    [Column("UnlockMissionLevel")]
    public int unlockMissionLevel;

    /// <summary>The ship's grade that the mission takes.</summary>
    [Column("UnlockMissionGrade")]
    public int unlockMissionGrade;

    [Column("ShipGroupId")]
    public int shipGroupId;

    /// <summary>The event that the mission counts.</summary>
    [Column("MissionCode")]
    public QUEST_DATA_LIST.CODE missionCode;

    /// <summary>The number of the only part of the ship that counts, from 1; 0 for all parts.</summary>
    [Column("MissionCodeValue")]
    public int missionCodeValue;

    /// <summary>The count that completes the mission.</summary>
    [Column("MissionCount")]
    public int missionCount;

    [Column("RewardType1")]
    public RewardType rewardType1;

    [Column("RecordId1")]
    public int recordId1;

    [Column("Stack1")]
    public int stack1;

    [Column("RewardType2")]
    public RewardType rewardType2;

    [Column("RecordId2")]
    public int recordId2;

    [Column("Stack2")]
    public int stack2;

    /// <summary>The shortcut of the mission's button, a row of <see cref="PLAY_DATA.dataRader"/>; 0 for none.</summary>
    [Column("RaderId")]
    public int raderId;

    /// <summary>The texts: the id of a row of <see cref="PLAY_DATA.strShipMission"/>, as a text.</summary>
    [Column("StringId")]
    public string stringId = "";

    public bool HasRandomBox =>
        PLAY_DATA.ins.dataItem.IsRandomBox(rewardType1, recordId1)
        || PLAY_DATA.ins.dataItem.IsRandomBox(rewardType2, recordId2);

    /// <summary>The progress of a ship in the mission, for server and screens alike.</summary>
    public int ReachedBy(SHIP_DATA ship, P_ShipData own) =>
        missionCode switch
        {
            QUEST_DATA_LIST.CODE.ShipGradeUp => ship.Grade,
            QUEST_DATA_LIST.CODE.StageClear => own.ClearCount,
            QUEST_DATA_LIST.CODE.ShipLevelUp => own.Level,
            QUEST_DATA_LIST.CODE.ShipPartsUpCount => own
                .Parts.Where((_, i) => missionCodeValue == 0 || missionCodeValue == i + 1)
                .Sum(static it => it - 1),
            QUEST_DATA_LIST.CODE.ShipSkillUpCount => own.SkillList.Values.Sum(static it => it - 1),
            _ => 0,
        };
}

/// <summary>The missions of all ships, by id and by ship group.</summary>
public class SHIP_MISSION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHIP_MISSION_DATA> dic = [];
    public OrderedDictionary<int, List<SHIP_MISSION_DATA>> m_ShipDic = [];

    protected override void Load()
    {
        dic = TableReader.Read("ShipMissionData", (SHIP_MISSION_DATA row) => row.id);
        m_ShipDic = dic.Values.InGroups(it => it.shipGroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(150)]
    public SHIP_MISSION_DATA_LIST dataShipMission = new();
}

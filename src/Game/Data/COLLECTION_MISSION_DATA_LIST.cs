namespace Vimra.Game;

/// <summary>A mission of the collection.</summary>
public sealed class COL_MISSION_DATA
{
    public enum CODE
    {
        None,

        /// <summary>A ship of group <see cref="Value"/> has the grade <see cref="Count"/>.</summary>
        ShipGradeUp,

        /// <summary>A boost card of group <see cref="Value"/> has had the grade <see cref="Count"/>.</summary>
        BoostCardGrade,
        Max,
    }

    public int Id;

    /// <summary>The chain of missions.</summary>
    public int GroupId;

    /// <summary>The place of the mission in its chain, under which the account notes it.</summary>
    public int GroupDepth;

    /// <summary>The account level that the mission takes.</summary>
    public int AccountLevel;

    /// <summary>Up to five conditions, which all have to be met.</summary>
    [Column("MissionCode")]
    public CODE[] Code = new CODE[5];

    /// <summary>The group of ships or cards that each condition asks for.</summary>
    public int[] Value = new int[5];

    /// <summary>The grade that each condition asks for.</summary>
    public int[] Count = new int[5];
    public RewardType RewardType;
    public string RecordId = "";
    public int Stack;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strCollectionMission"/>.</summary>
    public int StringId;
}

/// <summary>The missions of the collection.</summary>
public sealed class COLLECTION_MISSION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, COL_MISSION_DATA> dic = [];

    /// <summary>The mission ids of each chain.</summary>
    public OrderedDictionary<int, List<int>> dicGroup = [];

    protected override void Load()
    {
        dic = TableReader.Read("CollectionMissionData", (COL_MISSION_DATA row) => row.Id);
        dicGroup = dic.Values.InGroups(row => row.GroupId, row => row.Id);
    }
}

public partial class PLAY_DATA
{
    [Table(32)]
    public COLLECTION_MISSION_DATA_LIST dataCollectionMission = new();
}

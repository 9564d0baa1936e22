namespace Vimra.Game;

/// <summary>A story with its three difficulties.</summary>
public sealed class EPIC_STAGE_GROUP_DATA
{
    [Column("Id")]
    public int ID;
    public SideType Side_Type;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    [Column("ChargeId")]
    public int ChargeID;
    public string MainImage = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strEpicStageGroup"/>.</summary>
    [Column("StringId")]
    public int StringID;

    /// <summary>The name of the battle in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(StringID, PLAY_DATA.ins.strEpicStageGroup, isName: true);
}

/// <summary>The stories by id.</summary>
public sealed class EPIC_STAGE_GROUP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EPIC_STAGE_GROUP_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("EpicStageGroupData", (EPIC_STAGE_GROUP_DATA row) => row.ID);
}

public partial class PLAY_DATA
{
    [Table(98)]
    public EPIC_STAGE_GROUP_DATA_LIST dataEpicGroup = new();
}

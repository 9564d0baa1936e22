namespace Vimra.Game;

/// <summary>The stages of one event.</summary>
public sealed class EVENT_STAGE_GROUP_DATA
{
    public int GroupId;
    public SideType SideType;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;

    /// <summary>The ids of the groups of rewards, which follow each other.</summary>
    [Column("RewardGroupId")]
    public int[] RewardGroupIds = [];

    /// <summary>The ships that earn more here, a group of <see cref="PLAY_DATA.dataEventStageShipBonus"/>.</summary>
    public int ShipBonusGroupId;
    public string LobbyIcon = "";
    public string Image = "";

    [Column("NameImage_KR")]
    public string NameImageKR = "";

    [Column("NameImage_US")]
    public string NameImageUS = "";

    [Column("NameImage_JP")]
    public string NameImageJP = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strEventStageGroup"/>.</summary>
    public int StringId;

    public string GetNameImage() => PictureNames.Choose(NameImageKR, NameImageUS, NameImageJP);

    /// <summary>The name of the event in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(StringId, PLAY_DATA.ins.strEventStageGroup, isName: true);
}

/// <summary>The groups of event stages.</summary>
public sealed class EVENT_STAGE_GROUP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_STAGE_GROUP_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("EventStageGroupData", (EVENT_STAGE_GROUP_DATA row) => row.GroupId);
        foreach (var group in dic.Values)
            group.RewardGroupIds = [.. group.RewardGroupIds.Where(id => id != 0)];
    }
}

public partial class PLAY_DATA
{
    [Table(82)]
    public EVENT_STAGE_GROUP_DATA_LIST dataEventStageGroup = new();
}

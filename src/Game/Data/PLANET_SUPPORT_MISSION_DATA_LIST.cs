namespace Vimra.Game;

/// <summary>A mission that a planet asks for.</summary>
public sealed class PLANET_SUPPORT_MISSION_DATA
{
    public int Id;

    /// <summary>The planet.</summary>
    public int PlanetSupportID;

    /// <summary>Not read by the game.</summary>
    public int MissionLevel;
    public SideType Side;
    public PLANET_SUPPORT_MISSION_DATA_LIST.CODE MissionCode;

    /// <summary>The stage to clear or the item to bring.</summary>
    public int MissionCodeValue;

    /// <summary>The number of clears or items, or of seconds.</summary>
    public int MissionCount;

    [Column("RewardType")]
    public RewardType rewardType;
    public int RecordId;

    /// <summary>The amount of the reward.</summary>
    public int Stack;

    /// <summary>The crystals that finish the mission at once.</summary>
    public int CompleteCash;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strPlanetSupportMission"/>.</summary>
    public int StringId;
}

/// <summary>The missions of all planets.</summary>
public sealed class PLANET_SUPPORT_MISSION_DATA_LIST : DataClassParent
{
    public enum CODE
    {
        None,
        PlanetSupport_StageClear,
        PlanetSupport_ItemDonation,
        PlanetSupport_TimeCost,
        Max,
    }

    public OrderedDictionary<int, PLANET_SUPPORT_MISSION_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("PlanetSupportMissionData", (PLANET_SUPPORT_MISSION_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(88)]
    public PLANET_SUPPORT_MISSION_DATA_LIST dataPlanetSupportMission = new();
}

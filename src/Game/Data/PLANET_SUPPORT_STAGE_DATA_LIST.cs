namespace Vimra.Game;

/// <summary>A battle over a planet. How hard it is depends on how often the planet has been helped.</summary>
public sealed class PLANET_SUPPORT_STAGE_DATA : STAGE_DATA_BASE
{
    public int Is_Friend;

    [Column("SideType")]
    public SideType Side;
    public string Image = "";
    public string HologramBossModel = "";
    public string LobbyBossModel = "";
    public string BossDestoryEffect = "";
}

/// <summary>The battles over planets.</summary>
public sealed partial class PLANET_SUPPORT_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PLANET_SUPPORT_STAGE_DATA> dic = [];

    protected override void Load() => dic = COMMON_STAGE_DATA.Read<PLANET_SUPPORT_STAGE_DATA>("PlanetSupportStageData");
}

public partial class PLAY_DATA
{
    [Table(90)]
    public PLANET_SUPPORT_STAGE_DATA_LIST dataPlanetSupportStage = new();
}

namespace Vimra.Game;

/// <summary>A battle over a planet. The enemies become stronger the more often the planet has been helped.</summary>
public sealed class PLANET_SUPPORT_STAGE_DATA : STAGE_DATA_BASE
{
    /// <summary>Not read by the game: nobody flies along here.</summary>
    public int Is_Friend;

    [Column("SideType")]
    public SideType Side;
    public string Image = "";

    /// <summary>The model of the boss that is seen over the planet, as a hologram.</summary>
    public string HologramBossModel = "";

    /// <summary>The model of the boss on the planet's page.</summary>
    public string LobbyBossModel = "";

    /// <summary>The effect with which that boss bursts once it is beaten.</summary>
    public string BossDestoryEffect = "";
}

/// <summary>The battles over planets.</summary>
public sealed class PLANET_SUPPORT_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PLANET_SUPPORT_STAGE_DATA> dic = [];

    protected override void Load() => dic = COMMON_STAGE_DATA.Read<PLANET_SUPPORT_STAGE_DATA>("PlanetSupportStageData");

    /// <summary>The fair power for the next battle over a planet; 0 for one that the account doesn't support.</summary>
    public static int GetReccomentPower(int RecordID, P_UserData? account = null) =>
        (account ?? NetworkManager.ins.userData).PlanetSupportData.PlanetList.TryGetValue(
            RecordID.ToString(),
            out var planet
        )
            ? PLAY_DATA.ins.dataPlanetSupportEnemyLevel.GetStep(planet.Side, planet.MissionClear)?.RecommendAP ?? 0
            : 0;
}

public partial class PLAY_DATA
{
    [Table(90)]
    public PLANET_SUPPORT_STAGE_DATA_LIST dataPlanetSupportStage = new();
}

namespace Vimra.Game;

/// <summary>The levels of the enemies over a planet after a number of missions.</summary>
public sealed class PLANET_SUPPORT_ENEMY_LEVEL_DATA
{
    public int Id;

    [Column("SideType")]
    public SideType Side;

    /// <summary>The number of missions done for the planet from which on the row holds.</summary>
    public int MissionClearCount;

    /// <summary>The level of late-era enemies.</summary>
    public int EnemyLevel_Sequel;

    /// <summary>The level of early-era enemies.</summary>
    public int EnemyLevel_Classic;

    /// <summary>The power of a squad for which the battle is a fair fight.</summary>
    public int RecommendAP;
}

/// <summary>How the enemies over planets grow.</summary>
public sealed class PLANET_SUPPORT_ENEMY_LEVEL_DATA_LIST : DataClassParent
{
    public Dictionary<(SideType Side, int Cleared), PLANET_SUPPORT_ENEMY_LEVEL_DATA> dic = [];

    /// <summary>The highest number of missions with a step of its own.</summary>
    public Dictionary<SideType, int> dicMax = [];

    protected override void Load()
    {
        dic = new(
            TableReader.Read(
                "PlanetSupportEnemyLevelData",
                (PLANET_SUPPORT_ENEMY_LEVEL_DATA row) => (row.Side, row.MissionClearCount)
            )
        );
        dicMax = dic
            .Values.GroupBy(row => row.Side)
            .ToDictionary(it => it.Key, it => it.Max(row => row.MissionClearCount));
    }

    /// <summary>The step for a number of cleared missions. The last one serves for all that follow.</summary>
    public PLANET_SUPPORT_ENEMY_LEVEL_DATA? GetStep(SideType side, int cleared) =>
        dic.GetValueOrDefault((side, Math.Clamp(cleared, 0, Math.Max(0, dicMax.GetValueOrDefault(side)))));

    /// <summary>
    /// The strength of an enemy after a number of cleared missions; null to leave the enemy as its own table says.
    /// </summary>
    public PLANET_SUPPORT_ENEMY_ABILITY_DATA? GetAbilityData(
        SideType vside,
        int Era,
        int cleared,
        PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST abilities
    ) =>
        GetStep(vside, cleared) is { } step
            ? abilities.dic.GetValueOrDefault(
                (vside, Era, Era == Eras.Classic ? step.EnemyLevel_Classic : step.EnemyLevel_Sequel)
            )
            : null;
}

public partial class PLAY_DATA
{
    [Table(92)]
    public PLANET_SUPPORT_ENEMY_LEVEL_DATA_LIST dataPlanetSupportEnemyLevel = new();
}

namespace Vimra.Game;

/// <summary>What enemies over planets are worth at one level.</summary>
public sealed class PLANET_SUPPORT_ENEMY_ABILITY_DATA
{
    public int EnemyLevel;

    [Column("SideType")]
    public SideType Side;
    public int EraType;
    public int hp;
    public int shield;
    public int power;
    public int vimra_point;
    public int score_point;
    public int crash_power;
}

/// <summary>The strength of enemies over planets by side, era and level.</summary>
public sealed class PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST : DataClassParent
{
    public Dictionary<(SideType Side, int Era, int Level), PLANET_SUPPORT_ENEMY_ABILITY_DATA> dic = [];

    protected override void Load() =>
        dic = new(
            TableReader.Read(
                "PlanetSupportEnemyAbilityData",
                (PLANET_SUPPORT_ENEMY_ABILITY_DATA row) => (row.Side, row.EraType, row.EnemyLevel)
            )
        );
}

public partial class PLAY_DATA
{
    [Table(91)]
    public PLANET_SUPPORT_ENEMY_ABILITY_DATA_LIST dataPlanetSupportEnemyAbility = new();
}

namespace Vimra.Game;

/// <summary>Enemies over planets at one level.</summary>
public sealed class PLANET_SUPPORT_ENEMY_ABILITY_DATA : ENEMY_ABILITY_DATA_BASE
{
    public int EnemyLevel;

    [Column("SideType")]
    public SideType Side;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;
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

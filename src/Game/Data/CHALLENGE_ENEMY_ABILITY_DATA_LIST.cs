namespace Vimra.Game;

/// <summary>Enemies of the league at one level.</summary>
public sealed class CHALLENGE_ENEMY_ABILITY_DATA : ENEMY_ABILITY_DATA_BASE
{
    public int Level;

    /// <summary>
    /// Scales <see cref="ENEMY_DATA.wingmanAttack_Time"/> from level to level, so the unit makes no difference.
    /// </summary>
    public int wingmanAttack_Time;

    /// <summary>Scales <see cref="ENEMY_DATA.wingmanAttack_DPS"/> from level to level.</summary>
    public int wingmanAttack_DPS;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;
    public SideType type_side;
}

/// <summary>The strength of league enemies by side, era and level.</summary>
public sealed class CHALLENGE_ENEMY_ABILITY_DATA_LIST : DataClassParent
{
    public Dictionary<(SideType Side, int Era, int Level), CHALLENGE_ENEMY_ABILITY_DATA> m_Dic = [];

    // The table's name is really spelled like this.
    protected override void Load() =>
        m_Dic = new(
            TableReader.Read(
                "ChallangeEnemyAbilityData",
                (CHALLENGE_ENEMY_ABILITY_DATA row) => (row.type_side, row.EraType, row.Level)
            )
        );
}

public partial class PLAY_DATA
{
    [Table(121)]
    public CHALLENGE_ENEMY_ABILITY_DATA_LIST dataChallengeEnemyAbilityData = new();
}

namespace Vimra.Game;

/// <summary>The strength of enemies at one level. The stats of an enemy are multiplied by the ratio of two levels.</summary>
public abstract class ENEMY_ABILITY_DATA_BASE
{
    public int hp;
    public int shield;
    public int power;
    public int vimra_point;
    public int score_point;
    public int crash_power;
}

/// <summary>Enemies of the league at one level.</summary>
public sealed class CHALLENGE_ENEMY_ABILITY_DATA : ENEMY_ABILITY_DATA_BASE
{
    public int Level;
    public int wingmanAttack_Time;
    public int wingmanAttack_DPS;
    public int EraType;
    public SideType type_side;
}

/// <summary>The strength of league enemies by level.</summary>
public sealed class CHALLENGE_ENEMY_ABILITY_DATA_LIST : DataClassParent
{
    public Dictionary<int, CHALLENGE_ENEMY_ABILITY_DATA> m_Dic = [];

    /// <summary>The key of a row: the side, the era and the level in one number.</summary>
    public static int Key(SideType side, int era, int level) => (era << 16 | (int)side << 24) + level;

    // The table's name is really spelled like this.
    protected override void Load() =>
        m_Dic = new(
            TableReader.Read(
                "ChallangeEnemyAbilityData",
                (CHALLENGE_ENEMY_ABILITY_DATA row) => Key(row.type_side, row.EraType, row.Level)
            )
        );
}

public partial class PLAY_DATA
{
    [Table(121)]
    public CHALLENGE_ENEMY_ABILITY_DATA_LIST dataChallengeEnemyAbilityData = new();
}

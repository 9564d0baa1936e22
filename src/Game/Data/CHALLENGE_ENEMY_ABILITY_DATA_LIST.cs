namespace Vimra.Game;

/// <summary>Enemies of the league at one level.</summary>
public sealed class CHALLENGE_ENEMY_ABILITY_DATA : ENEMY_ABILITY_DATA_BASE
{
    public int Level;

    // The seconds for which a waiting lead fights an enemy that has got away, and the damage per second.
    public int wingmanAttack_Time;
    public int wingmanAttack_DPS;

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

namespace Vimra.Game;

/// <summary>The levels of enemies at one step of a league run.</summary>
[Remarks("EnemyLevel")]
public sealed class CHALLENGE_ENEMY_LEVEL_DATA
{
    public int Id;
    public SideType Side;

    /// <summary>The number of the league, from 1 for the lowest.</summary>
    public int LeagueType;

    /// <summary>The number of the stage within the run, from 1.</summary>
    public int StepLevel;

    /// <summary>The level of late-era enemies in a normal, a hard and an extreme run.</summary>
    [Column("EnemyLevel_Sequel", Slot = 1)]
    [Column("H_EnemyLevel_Sequel", Slot = 2)]
    [Column("E_EnemyLevel_Sequel", Slot = 3)]
    public int[] EnemyLevel_Sequel = new int[3];

    /// <summary>The level of early-era enemies in a normal, a hard and an extreme run.</summary>
    [Column("EnemyLevel_Classic", Slot = 1)]
    [Column("H_EnemyLevel_Classic", Slot = 2)]
    [Column("E_EnemyLevel_Classic", Slot = 3)]
    public int[] EnemyLevel_Classic = new int[3];

    /// <summary>The points that a kill adds to the gauge that calls helpers.</summary>
    public int ShuttleGauge_Value;
}

/// <summary>How enemies grow in a league run, by side, league and step.</summary>
public sealed class CHALLENGE_ENEMY_LEVEL_DATA_LIST : DataClassParent
{
    public Dictionary<(SideType Side, int League, int Step), CHALLENGE_ENEMY_LEVEL_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = new(
            TableReader.Read(
                "ChallengeEnemyLevelData",
                (CHALLENGE_ENEMY_LEVEL_DATA row) => (row.Side, row.LeagueType, row.StepLevel)
            )
        );
}

public partial class PLAY_DATA
{
    [Table(120)]
    public CHALLENGE_ENEMY_LEVEL_DATA_LIST dataChallengeEnemyLevelData = new();
}

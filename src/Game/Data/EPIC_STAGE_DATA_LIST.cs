namespace Vimra.Game;

/// <summary>A story battle, flown with ships that it brings along.</summary>
public sealed class EPIC_STAGE_DATA : STAGE_DATA_BASE
{
    /// <summary>A value of <see cref="Difficulty"/>.</summary>
    public int LevelType;

    /// <summary>The groups of rewards for the first clear, joined by '_'.</summary>
    public string First_RewardGroupId = "";

    /// <summary>The leaders of the three squads, and the ship that events of the battle bring.</summary>
    [Column("UseNpcShipID")]
    public int[] UseNPCShipID = new int[4];

    /// <summary>The level of each ship, of its skills and of its parts.</summary>
    [Column("UseNpcShipValue"), Split]
    public int[][] UseNPCShipValue =
    [
        [0, 0, 0],
        [0, 0, 0],
        [0, 0, 0],
        [0, 0, 0],
    ];

    /// <summary>The levels of the ship in a place of <see cref="UseNPCShipID"/>.</summary>
    public LentLevels LevelsAt(int place) =>
        UseNPCShipValue.ElementAtOrDefault(place) is [var level, var skills, var parts]
            ? new(level, skills, parts)
            : default;

    /// <summary>The levels of a ship by its id; for one that the stage doesn't lend, those of the leader.</summary>
    public LentLevels LevelsOf(int ship) => LevelsAt(Math.Max(0, Array.IndexOf(UseNPCShipID, ship)));
}

/// <summary>The level of a ship that a stage lends, of all its skills and of all its parts.</summary>
public readonly record struct LentLevels(int Level, int Skills, int Parts);

/// <summary>The story battles.</summary>
public sealed class EPIC_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EPIC_STAGE_DATA> dic = [];

    protected override void Load()
    {
        dic = COMMON_STAGE_DATA.Read<EPIC_STAGE_DATA>("EpicStageData");
        foreach (var stage in dic.Values)
            for (int ship = 0; ship < stage.UseNPCShipValue.Length; ship++)
                Array.Resize(ref stage.UseNPCShipValue[ship], 3);
    }
}

public partial class PLAY_DATA
{
    [Table(97)]
    public EPIC_STAGE_DATA_LIST dataEpicStage = new();
}

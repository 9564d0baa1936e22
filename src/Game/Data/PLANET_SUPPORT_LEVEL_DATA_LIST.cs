namespace Vimra.Game;

/// <summary>A level of the help for a planet.</summary>
public sealed class PLANET_SUPPORT_LEVEL_DATA
{
    public int Level;

    /// <summary>The missions that lead to the next level.</summary>
    public int LevelUpCount;

    /// <summary>The points for the ranking of helpers that each mission gives.</summary>
    public int ContributePoint;
}

/// <summary>The levels of the help for a planet.</summary>
public sealed class PLANET_SUPPORT_LEVEL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PLANET_SUPPORT_LEVEL_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("PlanetSupportLevelData", (PLANET_SUPPORT_LEVEL_DATA row) => row.Level);
}

public partial class PLAY_DATA
{
    [Table(87)]
    public PLANET_SUPPORT_LEVEL_DATA_LIST dataPlanetSupportLevel = new();
}

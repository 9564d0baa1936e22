namespace Vimra.Game;

/// <summary>One level of one part of a ship.</summary>
public sealed class SHIP_PARTS_DATA
{
    [Column("Id")]
    public int id;
    public int ShipGroupId;

    /// <summary>The part, from 1.</summary>
    public int TabId;

    /// <summary>The ship's level that this level of the part takes.</summary>
    public int LimitShipLevel;

    /// <summary>The ship's grade that this level of the part takes.</summary>
    public int LimitGradeLevel;
    public int Level;

    /// <summary>The credits for the next level of the part.</summary>
    public int Cost;

    /// <summary>The items for the next level of the part; as many as <see cref="Needcounts"/>.</summary>
    [Column("NeedItem")]
    public int[] NeedItems = [];

    /// <summary>The number that it takes of each item.</summary>
    [Column("Needcount")]
    public int[] Needcounts = [];

    /// <summary>The stats that the level raises; as many as <see cref="StatVaules"/>.</summary>
    [Column("StatCode")]
    public StatCode[] StatCodes = [];

    /// <summary>The amount that the level adds to each stat.</summary>
    [Column("StatVaule")]
    public int[] StatVaules = [];

    /// <summary>
    /// The small sign on the part's tab, a row of <see cref="PLAY_DATA.resShipPartslcons"/>. The picture there is the ship's own.
    /// </summary>
    public int TapIcon;

    /// <summary>The texts: the id of a row of <see cref="PLAY_DATA.strShipParts"/>, as a text.</summary>
    public string StingId = "";

    /// <summary>Whether a ship of this level and grade can have this level of the part.</summary>
    public bool IsOpenFor(int shipLevel, int grade) => shipLevel >= LimitShipLevel && grade >= LimitGradeLevel;

    /// <summary>The amount that the level adds to a stat.</summary>
    public int ValueOf(StatCode code) => StatColumns.SumOf(StatCodes, StatVaules, code);

    /// <summary>Removes incomplete pairs from both arrays together, so that each item keeps its own count.</summary>
    internal void LineUp()
    {
        (int Item, int Count)[] needs =
        [
            .. NeedItems
                .Zip(Needcounts, (item, count) => (item, count))
                .Where(need => need is { item: > 0, count: > 0 }),
        ];
        NeedItems = [.. needs.Select(need => need.Item)];
        Needcounts = [.. needs.Select(need => need.Count)];
        Array.Resize(ref StatVaules, StatCodes.Length);
    }
}

/// <summary>The parts of all ships.</summary>
public sealed class SHIP_PARTS_DATA_LIST : DataClassParent
{
    /// <summary>By ship group, then by part (from 0), then by level (from 0).</summary>
    public OrderedDictionary<int, List<List<SHIP_PARTS_DATA>>> m_Dic = [];

    protected override void Load()
    {
        m_Dic = [];
        foreach (
            var (ship, levels) in TableReader.Read<SHIP_PARTS_DATA>("ShipPartsData").InGroups(row => row.ShipGroupId)
        )
        {
            foreach (var level in levels)
                level.LineUp();
            int parts = levels.Max(level => level.TabId);
            m_Dic.Add(ship, [.. Enumerable.Range(1, Math.Max(0, parts)).Select(part => LevelsOf(part, levels))]);
        }
    }

    /// <summary>
    /// A level of a part. One above the last counts as the last; null below level 1, where the ship doesn't have the part yet.
    /// </summary>
    public static SHIP_PARTS_DATA? At(List<SHIP_PARTS_DATA> levels, int level) =>
        levels.ElementAtOrDefault(Math.Min(level, levels.Count) - 1);

    static List<SHIP_PARTS_DATA> LevelsOf(int part, List<SHIP_PARTS_DATA> levels) =>
        [.. levels.Where(level => level.TabId == part)];
}

public partial class PLAY_DATA
{
    [Table(28)]
    public SHIP_PARTS_DATA_LIST dataShipParts = new();
}

namespace Vimra.Packer;

/// <summary>The three parts that every ship can improve: its core, its hull and its shield.</summary>
static class ShipPartTables
{
    const int PartLevels = 20;

    /// <summary>The parts by their numbers, from 1: the value of the ship that each raises, and by how much.</summary>
    static readonly (string Stat, int PerLevel, string Name)[] Parts =
    [
        ("Add_Power", 6, "Core"),
        ("Add_Hp", 40, "Hull"),
        ("Add_Shield", 25, "Emitter"),
    ];

    public static IEnumerable<ComputedTable> All()
    {
        var levels = new ComputedTable("ShipPartsData");
        var names = new ComputedTable("ShipPartsString", "id,Name_US");
        for (var part = 1; part <= Parts.Length; part++)
            names.Row(part, Parts[part - 1].Name);
        for (var ship = 1; ship <= ShipTables.Count; ship++)
        for (var part = 1; part <= Parts.Length; part++)
        for (var level = 1; level <= PartLevels; level++)
            Add(levels, ship, part, level);
        return [levels, names];
    }

    // So many levels ask for the same grade of the ship and for the same materials.
    const int LevelsPerGrade = 5;

    static void Add(ComputedTable table, int ship, int part, int level)
    {
        var (stat, perLevel, _) = Parts[part - 1];
        int gained = level - 1,
            grade = gained / LevelsPerGrade + 1;
        // The first two grades ask for the same materials, each later one for rarer ones.
        int common = ItemIds.Plating + Math.Max(0, grade - 2);
        var (ofCommon, ofRare) = MaterialsFor(level, grade);
        table.Row(
            ("Id", ship * 1000 + part * 100 + level),
            ("ShipGroupId", ship),
            ("TabId", part),
            ("LimitShipLevel", Math.Max(1, gained * 2)),
            ("LimitGradeLevel", grade),
            ("Level", level),
            ("Cost", 500 + 800 * gained),
            ("NeedItem1", common),
            ("Needcount1", ofCommon),
            ("NeedItem2", common + 1),
            ("Needcount2", ofRare),
            ("StatCode1", stat),
            ("StatVaule1", perLevel * gained),
            ("TapIcon", part),
            ("StingId", part)
        );
    }

    /// <summary>
    /// The count of each material for the next level. Credits and materials are asked for as flights of that time bring them: else
    /// one of them would run out, and the others pile up.
    /// </summary>
    static (int OfCommon, int OfRare) MaterialsFor(int level, int grade) =>
        grade == 1 ? (2 + level / 2, Math.Max(0, level - 3)) : (3, 2 + (level - 1) % LevelsPerGrade / 2);
}

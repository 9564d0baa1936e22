namespace Vimra.Packer;

/// <summary>The three parts that every ship can improve: its core, its hull and its shield.</summary>
static class ShipPartTables
{
    const int PartLevels = 20;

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

    static void Add(ComputedTable table, int ship, int part, int level)
    {
        var (stat, perLevel, _) = Parts[part - 1];
        // Every five levels the work asks for a higher grade, and from level 11 on for rarer materials, too. Credits and
        // materials are asked for as flights of that time bring them: else one of them runs out, and the others pile up.
        var stage = (level - 1) / 5;
        var common = ItemIds.Plating + Math.Max(0, stage - 1);
        var (ofCommon, ofRare) = stage == 0 ? (2 + level / 2, Math.Max(0, level - 3)) : (3, 2 + (level - 1) % 5 / 2);
        table.Row(
            ("Id", ship * 1000 + part * 100 + level),
            ("ShipGroupId", ship),
            ("TabId", part),
            ("LimitShipLevel", Math.Max(1, (level - 1) * 2)),
            ("LimitGradeLevel", stage + 1),
            ("Level", level),
            ("Cost", 500 + 800 * (level - 1)),
            ("NeedItem1", common),
            ("Needcount1", ofCommon),
            ("NeedItem2", common + 1),
            ("Needcount2", ofRare),
            ("StatCode1", stat),
            ("StatVaule1", perLevel * (level - 1)),
            ("TapIcon", part),
            ("StingId", part)
        );
    }
}

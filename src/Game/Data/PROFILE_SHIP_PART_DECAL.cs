namespace Vimra.Game;

/// <summary>The materials of a ship's paints.</summary>
public sealed class ShipPartMaterialData
{
    /// <summary>The materials of each paint: that of the hull and those of the parts 1 to 3, which may be empty.</summary>
    public Dictionary<string, string[]> dicMaterialString = [];
}

/// <summary>The materials of paints, for ships whose parts have their own.</summary>
public sealed class PROFILE_SHIP_PART_DECAL : DataClassParent
{
    const int Paints = 6;

    /// <summary>By the name of the ship's model.</summary>
    public Dictionary<string, ShipPartMaterialData> m_dic = [];

    protected override void Load()
    {
        m_dic = [];
        if (Json.TryRead(TableText.Find("profilelobbyshippartdecallist.json"), out Dictionary<string, Ship> ships))
            foreach (var (model, ship) in ships)
                m_dic.Add(model, ship.Materials());
    }

    /// <summary>The materials of a ship's paint; null when it has none of its own.</summary>
    public string[]? GetProfileShipDecalMat(string value, string decal) =>
        m_dic.GetValueOrDefault(value)?.dicMaterialString.GetValueOrDefault(decal);

    /// <summary>A ship as the file has it: the paint "m00", and "m00p01" to "m00p03" for its parts.</summary>
    public sealed class Ship
    {
        public Dictionary<string, string> dic = [];

        internal ShipPartMaterialData Materials()
        {
            var all = new ShipPartMaterialData();
            for (int i = 0; i < Paints; i++)
                if (Name($"m0{i}") is { Length: > 0 } hull)
                    all.dicMaterialString.TryAdd(hull, [hull, Name($"m0{i}p01"), Name($"m0{i}p02"), Name($"m0{i}p03")]);
            return all;
        }

        string Name(string key) => dic.GetValueOrDefault(key, "");
    }
}

public partial class PLAY_DATA
{
    [Table(74)]
    public PROFILE_SHIP_PART_DECAL dataProfilePartDecal = new();
}

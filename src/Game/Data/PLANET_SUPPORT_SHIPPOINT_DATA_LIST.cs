namespace Vimra.Game;

/// <summary>What a ship of a grade counts on a planet.</summary>
public sealed class PLANET_SUPPORT_SHIPPOINT_DATA
{
    public int ShipGrade;
    public int Point;
}

/// <summary>The points of ships by grade.</summary>
public sealed class PLANET_SUPPORT_SHIPPOINT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, PLANET_SUPPORT_SHIPPOINT_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("PlanetSupportShipPoint", (PLANET_SUPPORT_SHIPPOINT_DATA row) => row.ShipGrade);
}

public partial class PLAY_DATA
{
    [Table(89)]
    public PLANET_SUPPORT_SHIPPOINT_DATA_LIST dataPlanetSupportShippoint = new();
}

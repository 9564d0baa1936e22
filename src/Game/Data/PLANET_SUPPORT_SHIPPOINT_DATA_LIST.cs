namespace Vimra.Game;

/// <summary>The points of a ship on a planet, by its grade.</summary>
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

    /// <summary>The points of an owned ship: those of its grade, and one more for each level.</summary>
    public int PointsOf(SHIP_DATA ship, P_ShipData owned) => PointsOf(ship.Grade) + owned.Level;

    public int PointsOf(int grade) => dic.GetValueOrDefault(grade)?.Point ?? 0;

    /// <summary>The points of a squad, by its ship groups. A ship that the account lacks counts nothing.</summary>
    public int PointsOf(IEnumerable<int> groups, P_UserData account) =>
        groups.Sum(group =>
            account.ShipList.Values.FirstOrDefault(it => it.GroupID == group) is { } owned
            && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(owned.RecordID), out var ship)
                ? PointsOf(ship, owned)
                : 0
        );
}

public partial class PLAY_DATA
{
    [Table(89)]
    public PLANET_SUPPORT_SHIPPOINT_DATA_LIST dataPlanetSupportShippoint = new();
}

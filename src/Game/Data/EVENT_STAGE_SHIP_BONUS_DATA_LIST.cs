namespace Vimra.Game;

/// <summary>A ship that earns more in an event.</summary>
public sealed class EVENT_STAGE_SHIP_BONUS_DATA
{
    public int Id;
    public int BonusGroupId;

    /// <summary>The ship at one of its grades, a row of <see cref="PLAY_DATA.dataShip"/>.</summary>
    public int ShipId;

    /// <summary>The percentage by which the ship earns more points.</summary>
    public int Bonus;
}

/// <summary>The ships that earn more in events.</summary>
public sealed class EVENT_STAGE_SHIP_BONUS_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_STAGE_SHIP_BONUS_DATA> dic = [];
    public OrderedDictionary<int, List<EVENT_STAGE_SHIP_BONUS_DATA>> dicBonusGroup = [];

    /// <summary>The bonus of a ship within its bonus group.</summary>
    public Dictionary<(int BonusGroup, int Ship), EVENT_STAGE_SHIP_BONUS_DATA> dicShipId = [];

    /// <summary>The rows of each bonus group by ship group.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<EVENT_STAGE_SHIP_BONUS_DATA>>> dicShipGroup = [];

    protected override void Load() => Load(PLAY_DATA.ins.dataShip);

    internal void Load(SHIP_DATA_LIST ships)
    {
        dic = TableReader.Read("EventStageShipBonusData", (EVENT_STAGE_SHIP_BONUS_DATA row) => row.Id);
        dicBonusGroup = dic.Values.InGroups(row => row.BonusGroupId);
        dicShipId = [];
        foreach (var row in dic.Values)
            dicShipId.TryAdd((row.BonusGroupId, row.ShipId), row);
        dicShipGroup = [];
        foreach (var (group, rows) in dicBonusGroup)
            dicShipGroup.Add(
                group,
                rows.Where(row => ships.GetGroupIdToRecordId(row.ShipId) > 0)
                    .InGroups(row => ships.GetGroupIdToRecordId(row.ShipId))
            );
    }

    /// <summary>The ship groups that have a bonus, in the table's order.</summary>
    public List<int> GetShipBonusGroupIds(int shipBonusGroupId) =>
        dicShipGroup.TryGetValue(shipBonusGroupId, out var ships) ? [.. ships.Keys] : [];

    /// <summary>The bonus of the account's own ship of a group; 0 when it has none.</summary>
    public int GetShipBonusGroupId(int shipBonusGroupId, int groupid, P_UserData? account = null)
    {
        foreach (var ship in (account ?? NetworkManager.ins.userData).ShipList.Values)
            if (ship.GroupID == groupid)
                return GetShipBonusRecordId(shipBonusGroupId, Utility.ToId(ship.RecordID));
        return 0;
    }

    /// <summary>The bonus of a ship in percent; 0 when it has none.</summary>
    public int GetShipBonusRecordId(int shipBonusGroupId, int recordid) =>
        dicShipId.TryGetValue((shipBonusGroupId, recordid), out var row) ? row.Bonus : 0;
}

public partial class PLAY_DATA
{
    [Table(83)]
    public EVENT_STAGE_SHIP_BONUS_DATA_LIST dataEventStageShipBonus = new();
}

namespace Vimra.Game;

public partial class SHIP_DATA_LIST
{
    /// <summary>
    /// The ship groups that an account can build with the data tapes it holds, as of the last <see cref="CheckGetShip"/>. Only the
    /// keys count.
    /// </summary>
    public OrderedDictionary<int, int> dicGet = [];
    public List<int> listGet = [];

    /// <summary>The record id of the account's ship of a group, as of the last <see cref="CheckGroupIndex"/>.</summary>
    public OrderedDictionary<int, string> dicGroupRecordID = [];

    /// <summary>The first row of a group.</summary>
    public SHIP_DATA? GetShipDataToGroupID(int groupid) => dicGroup.GetValueOrDefault(groupid);

    /// <summary>The row of a group at a grade.</summary>
    public SHIP_DATA? GetGrupGradeData(int grupid, int grade)
    {
        foreach (var ship in Grades(grupid))
            if (ship.Grade == grade)
                return ship;
        return null;
    }

    /// <summary>The group of a ship's id; 0 when there is no such ship.</summary>
    public int GetGroupIdToRecordId(int shipid) => dic.GetValueOrDefault(shipid)?.ShipGroupId ?? 0;

    public SHIP_DATA? GetShipDataByTapeID(string id)
    {
        int tape = Utility.ToId(id);
        return list.Find(it => it.TapeDriveItemId == tape);
    }

    /// <summary>The row of a ship of an account, by its key there.</summary>
    public SHIP_DATA? GetShipListIndex(string value, P_UserData? account) =>
        account?.ShipList.GetValueOrDefault(value) is { } ship
            ? dic.GetValueOrDefault(Utility.ToId(ship.RecordID))
            : null;

    public List<int> GetShipGroupIDList() => [.. dicGroup.Keys];

    /// <summary>
    /// The id of the next grade of a ship that an account has; -1 at the top. For a ship that it doesn't have, the id stays.
    /// </summary>
    public int GetNextShip(int value, P_UserData account)
    {
        if (!account.ShipList.ContainsKey($"{value}"))
            return value;
        return dic.TryGetValue(value, out var ship) ? GetGrupGradeData(ship.ShipGroupId, ship.Grade + 1)?.id ?? -1 : -1;
    }

    /// <summary>Places for boost cards at the top grade of a group; -1 for none.</summary>
    public int GetMaxBoostSlot(int value) => Grades(value) is [.., var top] ? top.boot_slot : -1;

    /// <summary>The grade at which a place for boost cards opens; -1 for none.</summary>
    public int GetLimitShipGradeUnlockBoostSlot(int shipGroupId, int slot) => SlotGrade(shipGroupId, slot) ?? -1;

    /// <summary>The grade at which a place for boost cards opens; 0 for none.</summary>
    public int GetBoostSlotGrade(int shipGroupId, int slotIdx) => SlotGrade(shipGroupId, slotIdx) ?? 0;

    /// <summary>Data tapes that a ship takes from nothing to the top, by the id of its tape.</summary>
    public int GetNotHaveShipDataTapeMaxNeedCount(int value)
    {
        int sum = 0;
        foreach (var ship in list)
            if (ship.TapeDriveItemId == value)
                sum += ship.TapeDriveItemCount;
        return sum;
    }

    /// <summary>Data tapes that the next grade of an owned ship takes; 0 when there is no such ship or grade.</summary>
    public int GetShipTapedriveNeedCount(int value, P_UserData account) =>
        OwnedByTape(value, account) is { } owned
            ? GetGrupGradeData(owned.ShipGroupId, owned.Grade + 1)?.TapeDriveItemCount ?? 0
            : 0;

    /// <summary>
    /// Data tapes that an owned ship still takes to the top; -1 when it is there, 0 when there is no such ship.
    /// </summary>
    public int GetShipDataTapeMaxNeedCount(int value, P_UserData account)
    {
        if (OwnedByTape(value, account) is not { } owned)
            return 0;
        int sum = 0;
        bool isTop = true;
        foreach (var ship in Grades(owned.ShipGroupId))
            if (ship.Grade > owned.Grade)
            {
                isTop = false;
                sum += ship.TapeDriveItemCount;
            }
        return isTop ? -1 : sum;
    }

    /// <summary>Notes which ship an account has of each group; of several, the first.</summary>
    public void CheckGroupIndex(P_UserData account)
    {
        dicGroupRecordID.Clear();
        foreach (var ship in account.ShipList.Values)
            dicGroupRecordID.TryAdd(ship.GroupID, ship.RecordID);
    }

    /// <summary>Notes which ships an account doesn't have and could build with its data tapes.</summary>
    public void CheckGetShip(P_UserData account)
    {
        dicGet.Clear();
        var owned = account.ShipList.Values.Select(it => it.GroupID).ToHashSet();
        var tapes = new Dictionary<int, int>();
        foreach (var item in account.ItemList.Values)
            tapes[Utility.ToId(item.RecordID)] = tapes.GetValueOrDefault(Utility.ToId(item.RecordID)) + item.Stack;
        // Where two ships take the same tape, it goes to the first.
        var taken = new HashSet<int>();
        foreach (var (id, ship) in dicGroup)
            if (!owned.Contains(id) && taken.Add(ship.TapeDriveItemId))
                if (tapes.TryGetValue(ship.TapeDriveItemId, out int held) && held >= ship.TapeDriveItemCount)
                    dicGet.Add(id, 0);
        listGet = [.. dicGet.Keys];
    }

    /// <summary>The picture of a ship in a paint; empty when there is none.</summary>
    public string GetShipIcon(int valueDecal) =>
        PLAY_DATA.ins.dataShipDecal.dic.TryGetValue(valueDecal, out var decal) ? decal.ShipIcon : "";

    /// <summary>The picture of a ship as an account has painted it, else in its first paint.</summary>
    public string GetShipIcon(SHIP_DATA valueData, P_UserData account)
    {
        string icon = account.ShipList.TryGetValue($"{valueData.id}", out var ship)
            ? GetShipIcon(Utility.ToId(ship.Decal))
            : "";
        return
            icon.Length == 0 && PLAY_DATA.ins.dataShipDecal.dicGroup.TryGetValue(valueData.ShipGroupId, out var decals)
            ? GetShipIcon(decals[0])
            : icon;
    }

    /// <summary>The picture of a ship in the paint that it comes with.</summary>
    public string GetShipOriginalIcon(int shipGroupID)
    {
        var decals = PLAY_DATA.ins.dataShipDecal;
        if (decals.dicGroup.TryGetValue(shipGroupID, out var ofShip))
            foreach (int id in ofShip)
                if (decals.dic[id].IsOriginal)
                    return decals.dic[id].ShipIcon;
        return "";
    }

    List<SHIP_DATA> Grades(int group) => dicGroupShipList.GetValueOrDefault(group) ?? none;

    int? SlotGrade(int group, int slot)
    {
        foreach (var ship in Grades(group))
            if (ship.boot_slot == slot)
                return ship.Grade;
        return null;
    }

    /// <summary>The first ship of an account that takes a data tape.</summary>
    SHIP_DATA? OwnedByTape(int tape, P_UserData account)
    {
        foreach (var owned in account.ShipList.Values)
            if (dic.TryGetValue(Utility.ToId(owned.RecordID), out var ship) && ship.TapeDriveItemId == tape)
                return ship;
        return null;
    }

    static readonly List<SHIP_DATA> none = [];
}

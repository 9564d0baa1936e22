namespace Vimra.Game;

/// <summary>
/// The combat power of the player's ships in detail, and of the last other ship that was asked for. The server calculates in the
/// same way, and stores the total with each ship.
/// </summary>
public sealed class TOTAL_AP_VALUE
{
    /// <summary>The last ship that isn't the player's: that of another player, or one that can still be won.</summary>
    public ShipAPValue? shipValue { get; private set; }

    /// <summary>Calculates a ship of the player again; without a record, the value that it would have.</summary>
    public ShipAPValue UpdateValue(SHIP_DATA data, P_ShipData? pData, string thumbnail, EPIC_STAGE_DATA? epic = null)
    {
        var value = new ShipAPValue(data, pData, epic, ShipOwner.Player(data.type_side) with { Thumbnail = thumbnail });
        if (pData is null)
            return shipValue = value;
        return own[data.id] = value;
    }

    /// <summary>Calculates a ship with the scores of its owner; -1 for those of the player.</summary>
    public ShipAPValue UpdateFriendValue(
        SHIP_DATA data,
        P_ShipData? pData,
        string thumbnail,
        EPIC_STAGE_DATA? epic,
        float power,
        float hp,
        float shield
    )
    {
        var owner = ShipOwner.Player(data.type_side) with { Thumbnail = thumbnail };
        if (power != -1 && hp != -1 && shield != -1)
            owner = owner with { Board = (power, hp, shield) };
        return shipValue = new ShipAPValue(data, pData, epic, owner);
    }

    /// <summary>Calculates another player's ship, with all that is known of its owner.</summary>
    public ShipAPValue UpdateFriendValue(SHIP_DATA data, P_ShipData? pData, P_UserBase owner) =>
        shipValue = new ShipAPValue(data, pData, null, ShipOwner.Of(owner, data.type_side, ShipOwner.SkillsOf(owner)));

    /// <summary>Calculates one of the player's ships as it will be after an upgrade.</summary>
    /// <param name="data">The row after the upgrade, which may be that of the next grade.</param>
    /// <param name="pData">The record after the upgrade.</param>
    public static ShipAPValue Preview(SHIP_DATA data, P_ShipData pData)
    {
        var ships = NetworkManager.ins.userData.ShipList.Values.Where(it => it.GroupID != pData.GroupID).Append(pData);
        var (power, hp, shield) = SideGrowth.ShareOf(ships, data.type_side);
        // The server stores whole numbers.
        var board = (MathF.Floor(power), MathF.Floor(hp), MathF.Floor(shield));
        return new(data, pData, null, ShipOwner.Player(data.type_side) with { Board = board });
    }

    /// <summary>The values of one of the player's ships; null if the player doesn't have it.</summary>
    public ShipAPValue? GetUserShipValue(int shipid)
    {
        if (own.TryGetValue(shipid, out var known))
            return known;
        var account = NetworkManager.ins.userData;
        return account.FindShip(shipid) is { } ship && PLAY_DATA.ins.dataShip.dic.TryGetValue(shipid, out var row)
            ? UpdateValue(row, ship, account.Thumbnail)
            : null;
    }

    /// <summary>Removes the values of a ship that has been replaced by its next grade.</summary>
    public void RemoveUserShipValue(int groupID)
    {
        foreach (int id in own.Keys)
            if (PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(id) == groupID)
                own.Remove(id);
    }

    /// <summary>
    /// Calculates all ships of the player, and writes the totals into their records. Needed after any change, because a ship's
    /// growth, a portrait and the guild count for all ships of a side.
    /// </summary>
    public void Reset(P_UserData account)
    {
        own.Clear();
        foreach (var (id, ship) in account.ShipList)
            if (PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(id), out var row))
                UpdateValue(row, ship, account.Thumbnail).WriteTo(ship);
    }

    readonly Dictionary<int, ShipAPValue> own = [];
}

public partial class PLAY_DATA
{
    public readonly TOTAL_AP_VALUE dataTotalAPValue = new();
}

namespace Vimra.Game;

/// <summary>
/// The combat power of the player's ships, as screens tell it in detail, and of the last other one that was asked for. The server
/// reckons in the same way, and keeps the sum with each ship.
/// </summary>
public sealed class TOTAL_AP_VALUE
{
    /// <summary>Another player's ship, or one that the player doesn't have yet.</summary>
    public ShipAPValue? shipValue { get; private set; }

    /// <summary>Reckons a ship of the player's own anew; without a record, what it would be worth.</summary>
    public ShipAPValue UpdateValue(SHIP_DATA data, P_ShipData? pData, string thumbnail, EPIC_STAGE_DATA? epic = null)
    {
        var value = new ShipAPValue(data, pData, epic, ShipOwner.Player(data.type_side) with { Thumbnail = thumbnail });
        if (pData is null)
            return shipValue = value;
        return own[data.id] = value;
    }

    /// <summary>Reckons a ship with its owner's records of the side; -1 for the player's own ones.</summary>
    /// <param name="guild">The owner's; left out for the player's own.</param>
    public ShipAPValue UpdateFriendValue(
        SHIP_DATA data,
        P_ShipData? pData,
        string thumbnail,
        EPIC_STAGE_DATA? epic,
        float power,
        float hp,
        float shield,
        string? guild = null
    )
    {
        var owner = ShipOwner.Player(data.type_side) with { Thumbnail = thumbnail };
        if (guild is not null)
            owner = owner with { GuildSkills = ShipOwner.SkillsOf(guild) };
        if (power != -1 && hp != -1 && shield != -1)
            owner = owner with { Board = (power, hp, shield) };
        return shipValue = new ShipAPValue(data, pData, epic, owner);
    }

    /// <summary>Reckons another player's ship, with all that is known of him.</summary>
    public ShipAPValue UpdateFriendValue(SHIP_DATA data, P_ShipData? pData, P_UserBase owner) =>
        shipValue = new ShipAPValue(
            data,
            pData,
            null,
            ShipOwner.Of(owner, data.type_side, ShipOwner.SkillsOf(owner.GuildName))
        );

    /// <summary>What one of the player's ships will be worth when an upgrade has made this of it.</summary>
    /// <param name="data">Its row then, which may be that of the next grade.</param>
    /// <param name="pData">Its record then.</param>
    public static ShipAPValue Foresee(SHIP_DATA data, P_ShipData pData)
    {
        var ships = NetworkManager.ins.userData.ShipList.Values.Where(it => it.GroupID != pData.GroupID).Append(pData);
        var (power, hp, shield) = SideGrowth.ShareOf(ships, data.type_side);
        // The server keeps whole numbers.
        var board = (MathF.Floor(power), MathF.Floor(hp), MathF.Floor(shield));
        return new(data, pData, null, ShipOwner.Player(data.type_side) with { Board = board });
    }

    /// <summary>None for a ship that the player doesn't have.</summary>
    public ShipAPValue? GetUserShipValue(int shipid)
    {
        if (own.TryGetValue(shipid, out var known))
            return known;
        var account = NetworkManager.ins.userData;
        return
            account.ShipList.GetValueOrDefault($"{shipid}") is { } ship
            && PLAY_DATA.ins.dataShip.dic.TryGetValue(shipid, out var row)
            ? UpdateValue(row, ship, account.Thumbnail)
            : null;
    }

    /// <summary>Forgets a ship whose next grade has taken its place.</summary>
    public void RemoveUserShipValue(int groupID)
    {
        foreach (int id in own.Keys)
            if (PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(id) == groupID)
                own.Remove(id);
    }

    /// <summary>
    /// Reckons all ships of the player: what one of them gains, a portrait or the guild counts for all of a side. Their records tell it
    /// from then on.
    /// </summary>
    public void Reset(P_UserData account)
    {
        own.Clear();
        foreach (var (id, ship) in account.ShipList)
            if (PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(id), out var row))
                UpdateValue(row, ship, account.Thumbnail).Note(ship);
    }

    readonly Dictionary<int, ShipAPValue> own = [];
}

public partial class PLAY_DATA
{
    public readonly TOTAL_AP_VALUE dataTotalAPValue = new();
}

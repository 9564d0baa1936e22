namespace Vimra.Game;

/// <summary>
/// The combat power of the player's ships, and of the last other one that was asked for. It is for the eye: the server reckons with its
/// own.
/// </summary>
public sealed class TOTAL_AP_VALUE
{
    /// <summary>Another player's ship, or one that the player doesn't have yet.</summary>
    public ShipAPValue? shipValue { get; private set; }

    /// <summary>Reckons a ship of the player's own anew; without a record, what it would be worth.</summary>
    public ShipAPValue UpdateValue(SHIP_DATA data, P_ShipData? pData, string thumbnail, EPIC_STAGE_DATA? epic = null)
    {
        var value = new ShipAPValue(data, pData, thumbnail, epic, BoardOf(data.type_side));
        if (pData is null)
            return shipValue = value;
        return own[data.id] = value;
    }

    /// <summary>Reckons a ship with its owner's records of the side; -1 for the player's own ones.</summary>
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
        var board = power == -1 || hp == -1 || shield == -1 ? BoardOf(data.type_side) : (power, hp, shield);
        return shipValue = new ShipAPValue(data, pData, thumbnail, epic, board);
    }

    /// <summary>As it was last reckoned; none for a ship that the player doesn't have.</summary>
    public ShipAPValue? GetUserShipValue(int shipid) => own.GetValueOrDefault(shipid);

    /// <summary>Forgets a ship whose next grade has taken its place.</summary>
    public void RemoveUserShipValue(int groupID)
    {
        foreach (int id in own.Keys)
            if (PLAY_DATA.ins.dataShip.GetGroupIdToRecordId(id) == groupID)
                own.Remove(id);
    }

    /// <summary>Reckons all ships of an account that has logged in.</summary>
    public void Reset(P_UserData account)
    {
        own.Clear();
        foreach (var (id, ship) in account.ShipList)
            if (PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(id), out var row))
                UpdateValue(row, ship, account.Thumbnail);
    }

    static (float, float, float) BoardOf(SideType side)
    {
        var board = NetworkManager.ins.userData.BoardData;
        return (
            board.GetScore(BoardType.Power, side),
            board.GetScore(BoardType.HP, side),
            board.GetScore(BoardType.Shield, side)
        );
    }

    readonly Dictionary<int, ShipAPValue> own = [];
}

public partial class PLAY_DATA
{
    public readonly TOTAL_AP_VALUE dataTotalAPValue = new();
}

namespace Vimra.Game;

/// <summary>Another player in a list, with their flagship.</summary>
public class UIFriendListData(P_UserSimpleData user)
{
    public P_UserSimpleData friendData => user;

    /// <summary>The player's flagship; null if the tables don't know it.</summary>
    public SHIP_DATA? Ship { get; } =
        PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(user.FlagShip?.RecordID));

    /// <summary>The picture of the flagship, in the paint that it wears.</summary>
    public string ShipIcon =>
        PLAY_DATA.ins.dataShip.GetShipIcon(Utility.ToId(user.FlagShip?.Decal)) is { Length: > 0 } paint ? paint
        : Ship is null ? ""
        : PLAY_DATA.ins.dataShip.GetShipOriginalIcon(Ship.ShipGroupId);

    /// <summary>The name of the flagship's pilot; empty if the tables don't know the ship.</summary>
    public string PilotName => Utility.GetString(Ship?.StringId ?? 0, PLAY_DATA.ins.strShip, isCode: true);

    /// <summary>The name of the flagship; empty if the tables don't know the ship.</summary>
    public string ShipName => Utility.GetString(Ship?.StringId ?? 0, PLAY_DATA.ins.strShip, isName: true);

    /// <summary>The power of the flagship as text; empty if the tables don't know the ship.</summary>
    public string Power => Ship is null ? "" : $"{AP:#,0}";

    /// <summary>The power of the flagship, with which it also flies along.</summary>
    public int AP => Ship is null ? 0 : (int)(user.FlagShip?.AP ?? 0);

    /// <summary>The player's name, or the id of a player without a name.</summary>
    public string GetUserName() => user.Name is { Length: > 0 } name ? name : user._id;

    /// <summary>Compares two players by the order that the player has chosen.</summary>
    public static int Compare(UIFriendListData a, UIFriendListData b, CompanionOrder order)
    {
        int found = order switch
        {
            CompanionOrder.LastOnline => b.friendData.LoginDate.CompareTo(a.friendData.LoginDate),
            CompanionOrder.Power => b.AP.CompareTo(a.AP),
            _ => string.Compare(a.GetUserName(), b.GetUserName(), StringComparison.CurrentCultureIgnoreCase),
        };
        return found != 0 ? found : string.CompareOrdinal(a.friendData._id, b.friendData._id);
    }
}

/// <summary>The orders in which a list of other players can be sorted.</summary>
public enum CompanionOrder
{
    LastOnline,
    Power,
    Name,
}

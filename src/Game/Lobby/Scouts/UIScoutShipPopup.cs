/*
 * Fills a popup with the player's ships on one errand and with the companion who flies along. Show
 * passes the result of ShipsOn to the grid, whose UIScoutShipPopupSlot cells each draw one ship in
 * ResetData. The companion comes from the errand's flight instead, and ShowFriend runs only if
 * there is one.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the ships that are away on an errand, and the companion.</summary>
public sealed class UIScoutShipPopup : UIPopupBase
{
    public UIReuseGrid grid;

    // The companion, and the text if there is none.
    public Node friendSlot;
    public Node friendSlotEmpty;
    public UILobbyShipCardMini friendShipInScout;
    public ProfileImage profileThumbnail;
    public Text txtFriendName;
    public Text txtFriendLVCount;
    public Text txtFriendGuildName;
    public Text txtFriendShipName;
    public Text txtFriendPilotName;
    public Text txtFriendAPCount;

    /// <summary>Shown if the companion isn't a friend of the player.</summary>
    public Node objGuestMark;

    public void Show(ScoutErrand errand)
    {
        Show();
        grid.ChangeItem(ShipsOn(errand));
        // An errand without a flight, or party data without a user, counts as no companion, so
        // exactly one of the two nodes is active.
        var companion = errand.Flight?.PartyUserData;
        friendSlot.SetActive(companion?.UserData is not null);
        friendSlotEmpty.SetActive(companion?.UserData is null);
        if (companion?.UserData is { } user)
            ShowFriend(new(companion.PartyType, user));
    }

    /// <summary>The player's ships that are away on an errand, in the account's order.</summary>
    public static IEnumerable<SHIP_DATA> ShipsOn(ScoutErrand errand)
    {
        // The account keeps the errand's id as text, so errand 12 matches "12". The id alone isn't
        // enough: the ship must also be away now. Ships without a row in dataShip become null, and
        // OfType drops them before Take counts.
        var account = NetworkManager.ins.userData;
        return account
            .ShipList.Where(it => it.Value.ScoutRecordID == $"{errand.Scout.Id}" && account.IsShipDoingScout(it.Key))
            .Select(static it => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(it.Key)))
            .OfType<SHIP_DATA>()
            .Take(ScoutCrew.MostShips);
    }

    void ShowFriend(FriendSelectListData friend)
    {
        var user = friend.m_UserSimpleData;
        friendShipInScout.SetData(user);
        profileThumbnail.SetPortrait(user.Thumbnail);
        txtFriendName.Value = friend.GetUserName();
        txtFriendLVCount.Value = Utility.Fill(Text.Strings("SM_Level"), user.Level);
        txtFriendGuildName.Value = Utility.GetGuildName(user.GuildName);
        txtFriendShipName.Value = friend.Ship?.ShipName ?? "";
        txtFriendPilotName.Value = friend.Ship?.PilotName ?? "";
        txtFriendAPCount.Value = $"{friend.AP:#,0}";
        // Goes by the player's list of friends, not by the party type, so a guild member who isn't
        // on that list has the mark, too.
        objGuestMark.SetActive(!NetworkManager.ins.dicFriendID.ContainsKey(user._id));
    }
}

/// <summary>A ship that is away.</summary>
public sealed class UIScoutShipPopupSlot : UIReuseScrollViewCell<SHIP_DATA>
{
    public UILobbyShipCardMini shipMini;
    public Text txtsShipName;
    public Text txtsPilotName;
    public Text txtsAPCount;

    public override void ResetData()
    {
        shipMini.SetData(m_Data.id);
        txtsShipName.Value = m_Data.ShipName;
        txtsPilotName.Value = m_Data.PilotName;
        // The AP belongs to the player's own ship, not to its data row. 12345 is shown as
        // "12,345", and a ship that isn't found as "0".
        txtsAPCount.Value = $"{NetworkManager.ins.userData.FindShip(m_Data.id)?.AP ?? 0:#,0}";
    }
}

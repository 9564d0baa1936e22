/*
 * Fills a popup with one player's data and, for a friend, offers the way into their conversation.
 * Show stores the player first, because the friendship check and the chat button read that field
 * later.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup about a player from the chat.</summary>
public sealed class UIChattingPartner : PlayerPopup
{
    public Text txtTitle;
    public UILobbyShipCardMini m_ShipCard;
    public Text txtPilot;
    public Text txtShip;
    public Text txtAPValue;
    public ButtonObject btnChat;

    /// <summary>Called with a friend's id, to open the chat with this friend.</summary>
    public Action<string>? Talk;

    public void Show(P_UserSimpleData it)
    {
        user = it;
        var row = new UIFriendListData(it);
        ShowBase(row.GetUserName(), it.GuildName, it.Thumbnail, it.Level);
        Get<PlayerButtons>()!.Show(it);
        m_ShipCard.SetData(it);
        txtPilot.Value = row.PilotName;
        txtShip.Value = row.ShipName;
        txtAPValue.Value = row.Power;
        ShowFriendship();
        Show();
    }

    protected override void CreateList()
    {
        // The base wires both ways to close the popup; without this call neither would hide it.
        base.CreateList();
        btnChat.btn.Click.Add(() =>
        {
            // The user field is read at the click, so one handler serves every player shown.
            Hide();
            Talk?.Invoke(user._id);
        });
        Get<PlayerButtons>()!.FriendshipEnded = Hide;
        NetworkManager.Screens.Subscribe(ScreenEvent.Friends, this, ShowFriendship);
    }

    P_UserSimpleData user;

    /// <summary>
    /// Runs on opening and again when the friends change, so title and chat button follow.
    /// </summary>
    void ShowFriendship()
    {
        bool isFriend = NetworkManager.ins.dicFriendID.ContainsKey(user._id);
        txtTitle.Value = Text.Strings(isFriend ? "SM_FriendList" : "SM_FriendRequest");
        // The player can only write to friends.
        btnChat.SetActive(isFriend);
    }
}

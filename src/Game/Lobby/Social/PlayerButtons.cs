using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The buttons for another player: to ask for friendship or end it, and to visit their page and ships. Each button may be
/// missing.
/// </summary>
public sealed class PlayerButtons : Component
{
    /// <summary>Asks the other player to become a friend.</summary>
    public ButtonObject? btnAdd;

    /// <summary>Ends the friendship. Shown instead of btnAdd for friends.</summary>
    public ButtonObject? btnDel;

    /// <summary>Visits the other player's page.</summary>
    public ButtonObject? btnMore;
    public ButtonObject? btnHanger;

    /// <summary>Called after the player has ended the friendship.</summary>
    public Action? FriendshipEnded;

    public void Show(P_UserSimpleData it) =>
        Show(it._id, it.Name, protectsPage: it.ProtectUser, protectsHangar: it.ProtectHanger);

    public void Show(P_UserBase it) =>
        Show(it._id, it.Name, protectsPage: it.ProtectUser, protectsHangar: it.ProtectHanger);

    public void ClickAdd()
    {
        if (PLAY_DATA.ins.dataFriend.WhyNotAsk(user) is { } why)
            Tell(why);
        else
            NetworkManager.ins.SendAskFriend(user, () => Tell("SM_FirendRequestSend"));
    }

    public void ClickDelete()
    {
        string id = user;
        Box.ShowSelect(
            Utility.Fill(Text.Strings("SM_FriendDelete"), userName),
            () => NetworkManager.ins.SendDeleteFriend(id, FriendshipEnded)
        );
    }

    public void ClickMore()
    {
        if (!isPageClosed)
            LobbyManager.ins.VisitPage(this, user);
    }

    public void ClickHanger()
    {
        if (!isHangarClosed)
            LobbyManager.ins.VisitHangar(this, user);
    }

    protected override void OnCreated() => NetworkManager.Screens.Subscribe(ScreenEvent.Friends, this, ShowFriendship);

    /// <summary>The id of the other player.</summary>
    string user = "";
    string userName = "";

    /// <summary>Whether the other player doesn't allow visits to their page.</summary>
    bool isPageClosed;

    /// <summary>Whether the other player doesn't allow visits to their ships.</summary>
    bool isHangarClosed;

    static UIPopup Box => LobbyManager.ins.popup;

    void Show(string id, string name, bool protectsPage, bool protectsHangar)
    {
        user = id;
        userName = name;
        isPageClosed = protectsPage;
        isHangarClosed = protectsHangar;
        SetClosed(btnMore, isPageClosed);
        SetClosed(btnHanger, isHangarClosed);
        // Hide the button if the game has no page for pilots.
        btnMore.OrNull()?.SetActive(Service<IPilotPage>.Found is not null);
        ShowFriendship();
    }

    static void SetClosed(ButtonObject? button, bool isClosed) =>
        button.OrNull()?.Get<ButtonLook>().OrNull()?.IsClosed = isClosed;

    void ShowFriendship()
    {
        bool isFriend = NetworkManager.ins.dicFriendID.ContainsKey(user);
        bool isSelf = user == NetworkManager.ins.userData._id;
        btnAdd.OrNull()?.SetActive(!isFriend && !isSelf);
        SetClosed(btnAdd, PLAY_DATA.ins.dataFriend.WhyNotAsk(user) is not null);
        btnDel.OrNull()?.SetActive(isFriend);
    }

    /// <summary>Closes the popup with these buttons and shows a message.</summary>
    void Tell(string key)
    {
        GetAbove<UIPopupBase>().OrNull()?.Hide();
        Box.Show(Text.Strings(key));
    }
}

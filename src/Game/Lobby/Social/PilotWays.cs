using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What the player can do about another one: befriend them or part from them, see their page and their ships. It stands beside whatever
/// tells of them; each button may be missing.
/// </summary>
public sealed class PilotWays : Component
{
    /// <summary>Asks them to become a friend.</summary>
    public ButtonObject? btnAdd;

    /// <summary>In its place for who is one.</summary>
    public ButtonObject? btnDel;

    /// <summary>To their own page.</summary>
    public ButtonObject? btnMore;
    public ButtonObject? btnHanger;

    /// <param name="isPageClosed">They keep their page to themselves.</param>
    /// <param name="isHangarClosed">And their ships.</param>
    public void Show(string id, bool isPageClosed, bool isHangarClosed)
    {
        user = id;
        Close(btnMore, isPageClosed);
        Close(btnHanger, isHangarClosed);
        // There is nothing to see while the game has no such page.
        btnMore.OrNull()?.SetActive(Partner<IPilotPage>.Found is not null);
        ShowFriendship();
    }

    public void Show(P_UserSimpleData it) => Show(it._id, it.ProtectUser, it.ProtectHanger);

    public void Show(P_UserBase it) => Show(it._id, it.ProtectUser, it.ProtectHanger);

    public void ClickAdd()
    {
        if (PLAY_DATA.ins.dataFriend.AskingList.ContainsKey(user))
            Tell("SM_FirendRequestAlready");
        else
            NetworkManager.ins.SendAskFriend(user, () => Tell("SM_FirendRequestSend"));
    }

    public void ClickDelete()
    {
        string id = user;
        Box.ShowSelect(
            Text.Strings("SM_FriendDelete"),
            () => NetworkManager.ins.SendDeleteFriend(id),
            "SM_Friend_Remove"
        );
    }

    public void ClickMore() => Go(btnMore, LobbyManager.ins.VisitPage);

    public void ClickHanger() => Go(btnHanger, LobbyManager.ins.VisitHangar);

    protected override void OnCreated() => NetworkManager.Screens.Join(ScreenCall.Friends, this, ShowFriendship);

    string user = "";

    static UIPopup Box => LobbyManager.ins.popup;

    static void Close(ButtonObject? button, bool isClosed) =>
        button.OrNull()?.Get<ButtonLook>().OrNull()?.IsClosed = isClosed;

    void Go(ButtonObject? button, Action<Component, string> visit)
    {
        if (button.OrNull()?.Get<ButtonLook>().OrNull() is { IsClosed: true })
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(nameof(Result.SE_NotAllowedVisitUser)));
        else
            visit(this, user);
    }

    void ShowFriendship()
    {
        bool isFriend = NetworkManager.ins.dicFriendID.ContainsKey(user),
            isSelf = user == NetworkManager.ins.userData._id;
        btnAdd.OrNull()?.SetActive(!isFriend && !isSelf);
        btnDel.OrNull()?.SetActive(isFriend);
    }

    /// <summary>The answer takes the place of the popup that has asked.</summary>
    void Tell(string key)
    {
        GetAbove<UIPopupBase>().OrNull()?.Hide();
        Box.Show(Text.Strings(key), null);
    }
}

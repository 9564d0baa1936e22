using Vimra.Engine;
using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

/// <summary>Chooses a friend for a conversation.</summary>
public sealed class UIChattingFriendSelect : UIPopupBase
{
    public InputFocus inputFriendName;
    public UIDropDown sortDropDown;
    public UIReuseGrid grid;
    public Node txtNotFound;

    /// <summary>Called with the friend's id.</summary>
    public Action<string>? Chosen;

    public override void Show()
    {
        base.Show();
        searched = "";
        inputFriendName.SetQuietly("");
        sortDropDown.Select((int)CompanionOrder.LastOnline);
        SetList();
        grid.PlayIntro();
    }

    /// <summary>Shows the one friend with the typed name, or all if none is typed.</summary>
    public void ClickSearch()
    {
        searched = inputFriendName.Value;
        inputFriendName.SetQuietly("");
        SetList();
    }

    protected override void CreateList()
    {
        // In the order of CompanionOrder.
        sortDropDown.AddBtn(["SM_Friend_LastOnline", "SM_Friend_AP", "SM_Friend_Nickname"]);
        sortDropDown.Change.Add(_ =>
        {
            searched = "";
            SetList();
        });
        inputFriendName.Submit.Add(_ => ClickSearch());
        grid.Made = it => ((FriendSelectListItem)it).m_OnClick = Choose;
        NetworkManager.Screens.Subscribe(ScreenEvent.Friends, this, SetList);
    }

    protected override void OnDisabled()
    {
        sortDropDown.ClickBack();
        base.OnDisabled();
    }

    /// <summary>The name of the friend who alone is listed; empty for all.</summary>
    string searched = "";

    void SetList()
    {
        List<FriendSelectListData> friends =
        [
            .. PLAY_DATA
                .ins.dataFriend.Of(UIFriendTabMode.FRIENDS)
                .Where(it => searched.Length == 0 || it.GetUserName() == searched)
                .Select(static it => new FriendSelectListData(EPartyType.Friend, it.friendData)),
        ];
        friends.Sort((a, b) => UIFriendListData.Compare(a, b, (CompanionOrder)sortDropDown.curSel));
        grid.ChangeItem(friends);
        txtNotFound.SetActive(friends.Count == 0);
    }

    void Choose(FriendSelectListData friend)
    {
        Hide();
        Chosen?.Invoke(friend.friendData._id);
    }
}

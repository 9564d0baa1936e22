using Vimra.Engine;
using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

// The page of invitations, with gifts for friends who have followed one.
public sealed partial class UIFriend
{
    public Node objInvite;
    public Node objInviteGround;
    public Text txtInviteCount;
    public UIReuseGrid gridInvite;
    public ButtonObject btnInvite;

    /// <summary>The field for the id of the player who has sent an invitation. The invitation contains it.</summary>
    public InputFocus inputInviter;

    /// <summary>Sends an invitation.</summary>
    public void OnClickFriendinvite()
    {
        InviteNativeAPI.FriendInviteView();
        NetworkManager.ins.SendInviteCount();
    }

    /// <summary>Tells the server who has invited the player, and asks them to become a friend.</summary>
    public void ClickInviter()
    {
        string inviter = inputInviter.Value.Trim();
        if (inviter.Length == 0)
            inputInviter.Focus();
        else if (inviter == NetworkManager.ins.userData._id)
            LobbyManager.ins.popup.Show(Text.Strings("SM_MyNickNameSearchNot"));
        else
            NetworkManager.ins.SendInviteWebFriend(inviter, Invited);
    }

    void Invited()
    {
        inputInviter.SetQuietly("");
        LobbyManager.ins.popup.Show(Text.Strings("SM_FirendRequestSend"));
    }

    void ShowInvitations(bool isOpen)
    {
        objInvite.SetActive(isOpen);
        objInviteGround.SetActive(isOpen);
        btnInvite.SetActive(isOpen);
        if (!isOpen)
            return;
        txtInviteCount.Value = $"{Store.InviteCount}/{PLAY_DATA.ins.dataFriendInvite.maxCount}";
        gridInvite.ChangeItem(PLAY_DATA.ins.dataFriendInvite.dic.Values, keepsPlace: true);
    }
}

/// <summary>A gift for a number of friends who have followed an invitation, with the line from the gift before.</summary>
public sealed class UIFriendInviteItem : UIReuseScrollViewCell<FRIEND_INVITE_DATA>
{
    public Slider m_Slider;
    public Image m_BG;
    public Text m_TxtCount;
    public Group m_RectReward;
    public UILobbyItemIcon m_Item;
    public Node m_ObjComplete;
    public Text m_TxtTitle;

    /// <summary>Collects the gift. It looks closed and does nothing if there is none to collect.</summary>
    public ButtonObject m_BtnGet;

    /// <summary>Marks a gift that can be collected.</summary>
    public Node objDot;

    public override void ResetData()
    {
        var store = PLAY_DATA.ins.dataFriend;
        int before =
            PLAY_DATA.ins.dataFriendInvite.dic.Values.TakeWhile(it => it != m_Data).LastOrDefault()?.InviteCount ?? 0;
        bool isReached = store.InviteCount >= m_Data.InviteCount;
        bool isTaken = isReached && store.CompleteInviteReward(m_Data.Id);
        m_Slider.SetRange(before, m_Data.InviteCount, Math.Clamp(store.InviteCount, before, m_Data.InviteCount));
        m_BG.Color = isReached ? Color.Accent : Color.Named("slate");
        m_TxtCount.Color = Color.Named(isReached ? "night" : "soft");
        m_TxtCount.Value = $"{m_Data.InviteCount}";
        m_Item.SetData(P_RewardData.Of(m_Data.RewardType, Utility.ToId(m_Data.RecordId), m_Data.Stack));
        m_TxtTitle.Value = Utility.Fill(Text.Strings("SM_FirendInviteCount"), m_Data.InviteCount);
        m_RectReward.Alpha = isTaken ? TakenAlpha : 1;
        m_ObjComplete.SetActive(isTaken);
        bool isReady = store.IsReady(m_Data);
        m_BtnGet.Get<ButtonLook>()!.IsClosed = !isReady;
        objDot.SetActive(isReady);
    }

    public void OnClickGet()
    {
        if (!PLAY_DATA.ins.dataFriend.IsReady(m_Data))
            return;
        // If there is no room for the gift, the player comes back here after making some.
        NetworkManager.ins.beforWindowInvenMove = new(BeforWindow.WindowsName.Lobby_Friend, UIFriendTabMode.Inivite);
        NetworkManager.ins.SendInviteReward(m_Data.Id);
    }

    const float TakenAlpha = 0.4f;
}

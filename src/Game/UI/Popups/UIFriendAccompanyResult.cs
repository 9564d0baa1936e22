using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The companion of the last flight, and the points that this has earned. A stranger can be asked to become a friend.
/// </summary>
public sealed class UIFriendAccompanyResult : UIPopupBase
{
    /// <summary>Two ships of the side for which the flight was.</summary>
    public LoadingImageSet picture;
    public Text m_TitleText;
    public PlayerPortrait profileThumb;
    public Text m_FriendNametext;
    public Text m_FriendGuildtext;

    /// <summary>The companion's flagship.</summary>
    public UILobbyShipCardMini m_ShipCard;
    public Text txtPilot;
    public Text txtShip;
    public Text txtAPValue;
    public UIRewardGoods m_MyFriend;
    public ButtonObject m_AddFriendBtn;

    /// <summary>Called once, when the popup has closed.</summary>
    [NotCopied]
    public Action? fncHide;

    public void Show(P_UserSimpleData data, EPartyType partyType, int point)
    {
        user = data;
        bool isFriend = partyType is EPartyType.Friend or EPartyType.Guild;
        m_TitleText.Value = Text.Strings(
            partyType switch
            {
                EPartyType.Guild => "SM_Guild_Share_PointGet",
                EPartyType.Friend => "SM_FriendPointGet",
                _ => "SM_FriendRequest",
            }
        );
        var row = new UIFriendListData(data);
        profileThumb.Show(data.Thumbnail, data.Level);
        m_FriendNametext.Value = row.GetUserName();
        m_FriendGuildtext.Value = Utility.GetGuildName(data.GuildName);
        m_ShipCard.SetData(data);
        txtPilot.Value = row.PilotName;
        txtShip.Value = row.ShipName;
        txtAPValue.Value = row.Power;
        m_MyFriend.obj.SetActive(isFriend);
        m_MyFriend.img!.SpriteName = partyType == EPartyType.Guild ? "item/point-guild" : "item/point-friend";
        m_MyFriend.txt!.Value = $"+{point:#,0}";
        picture.m_ImageDatas[0].m_ImgName =
            row.Ship?.type_side == SideType.DarkSide ? "img_bg_together_dark" : "img_bg_together";
        m_AddFriendBtn.obj.SetActive(!isFriend);
        m_AddFriendBtn.Get<ButtonLook>()!.IsClosed = PLAY_DATA.ins.dataFriend.WhyNotAsk(user._id) is not null;
        if (isFriend)
            SoundManager.Instance.UIPlaySound(SoundManager.ClaimSound);
        Show();
    }

    public void OnClickAddFriend()
    {
        if (PLAY_DATA.ins.dataFriend.WhyNotAsk(user._id) is { } why)
            Answer(why);
        else
            NetworkManager.ins.SendAskFriend(user._id, () => Answer("SM_FirendRequestSend"));
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        Once.Call(ref fncHide);
    }

    P_UserSimpleData user;

    /// <summary>Shows an answer. <see cref="fncHide"/> is called when the player has read it.</summary>
    void Answer(string key)
    {
        var follow = fncHide;
        fncHide = null;
        Hide();
        NetworkConnector.ins.popup?.Show(Text.Strings(key), follow);
    }
}

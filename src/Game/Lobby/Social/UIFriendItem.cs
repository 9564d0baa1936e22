/*
 * Fills one row of a player list with name, guild, last login and flagship, and offers the buttons
 * that fit the open page. ResetData does this from m_Data and leaves the time and the ship to
 * ShowTime and ShowShip. The page comes from Tab, which UIFriend sets when its grid makes a row.
 * Accepting or refusing only sends the answer to the server; the row stays as it is until it is
 * filled again.
 */
using Vimra.Engine;
using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

/// <summary>Another player in a list, with the flagship. The more recently they were online, the brighter the row.</summary>
[Needs(typeof(PlayerButtons))]
public sealed class UIFriendItem : UIReuseScrollViewCell<UIFriendListData>
{
    public Image light;
    public PlayerPortrait face;
    public Text txtNickName;
    public Node objNew;
    public Text txtGuildName;
    public Text txtTime;
    public Image imgShip;
    public Text txtPilot;
    public Text txtShipName;
    public Text txtShipLevel;
    public Text txtAP;

    /// <summary>The buttons for a friend.</summary>
    public Node obj_LayoutButtons;

    /// <summary>The buttons to accept or refuse a request.</summary>
    public Node objAnswer;
    public ButtonObject btnPlus;

    /// <summary>The button to ask a player who is no friend.</summary>
    public Node objAsk;

    /// <summary>Returns the open page.</summary>
    public Func<UIFriendTabMode> Tab = static () => UIFriendTabMode.FRIENDS;

    public override void ResetData()
    {
        var user = m_Data.friendData;
        var store = PLAY_DATA.ins.dataFriend;
        var tab = Tab();
        Get<PlayerButtons>()!.Show(user);
        // On the friends page no lookup is needed. Elsewhere the friend list decides, so a search
        // that finds an existing friend shows the friend's buttons instead of the one to ask.
        bool isFriend = tab == UIFriendTabMode.FRIENDS || store.IsSameCheck(UIFriendTabMode.FRIENDS, user._id);
        // The page of requests is tested first, so its rows can be answered even if the player is
        // already in the friend list.
        var buttons = tab switch
        {
            UIFriendTabMode.FRIEND_ADD => objAnswer,
            _ when isFriend => obj_LayoutButtons,
            _ => objAsk,
        };
        objAnswer.SetActive(buttons == objAnswer);
        obj_LayoutButtons.SetActive(buttons == obj_LayoutButtons);
        objAsk.SetActive(buttons == objAsk);
        // This is only the look. ClickPlus tests IsFull itself and explains the limit in a popup
        // instead of sending an answer.
        btnPlus.Get<ButtonLook>()!.IsClosed = store.IsFull;
        objNew.SetActive(
            tab switch
            {
                UIFriendTabMode.FRIENDS => store.newFriendList.Contains(user._id),
                UIFriendTabMode.FRIEND_ADD => store.newAskedList.Contains(user._id),
                _ => false,
            }
        );
        face.Show(user.Thumbnail, user.Level);
        txtNickName.Value = m_Data.GetUserName();
        txtGuildName.Value = Utility.GetGuildName(user.GuildName);
        ShowTime(user.LoginDate);
        ShowShip();
    }

    /// <summary>Accepts a request.</summary>
    public void ClickPlus()
    {
        if (PLAY_DATA.ins.dataFriend.IsFull)
            LobbyManager.ins.popup.Show(Text.Strings("SM_RequestFriendCountFullMe"));
        else
            NetworkManager.ins.SendAnswerFriend(m_Data.friendData._id, valueis: true);
    }

    /// <summary>Refuses a request.</summary>
    public void ClickMinus() => NetworkManager.ins.SendAnswerFriend(m_Data.friendData._id, valueis: false);

    /// <summary>
    /// Keeps the alpha from before ShowTime changes it. ShowTime scales this value, so 0.8 with a
    /// share of 0.5 gives 0.4 on every call; scaling light.Alpha itself would give 0.2 on the
    /// second.
    /// </summary>
    protected override void OnCreated() => brightest = light.Alpha;

    [Copied]
    float brightest;

    void ShowTime(DateTime seen)
    {
        float share = LastSeen.Light(seen);
        bool isHere = LastSeen.IsHere(seen);
        light.Alpha = brightest * share;
        face.Light(isHere ? Color.Accent : null);
        face.profile.img.Shade = imgShip.Shade = LastSeen.Shade(seen, darkest: 0.45f);
        // A share of 0 makes the light invisible, and name and time take their weaker colors. For
        // the time, being here takes precedence over the share.
        txtNickName.Color = Color.Named(share > 0 ? "paper" : "soft");
        txtTime.Color = isHere ? Color.Accent : Color.Named(share > 0 ? "soft" : "dim");
        txtTime.Value = LastSeen.Words(seen);
    }

    void ShowShip()
    {
        txtPilot.Value = m_Data.PilotName;
        txtShipName.Value = m_Data.ShipName;
        txtAP.Value = m_Data.Power;
        txtShipLevel.Value = m_Data.Ship is null ? "" : ShipCard.LevelOf(m_Data.friendData.FlagShip);
        // Without a ship the image keeps the sprite it had before, so it has to be hidden.
        imgShip.SetActive(m_Data.Ship is not null);
        if (m_Data.Ship is not null)
            imgShip.SpriteName = m_Data.ShipIcon;
    }
}

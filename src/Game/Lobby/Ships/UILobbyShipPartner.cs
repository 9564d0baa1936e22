using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The companion: a press chooses one, the cross removes it.</summary>
public sealed class UILobbyShipPartner : Component
{
    public ButtonObject m_FriedBtn;
    public ButtonObject m_FriedCancelBtn;
    public Node objNotSelectFriend;
    public Group friendShipCardLayout;
    public ProfileImage profile;
    public Text txtNickName;
    public Text txtFriendShip;

    /// <summary>The player's level. This and the four fields below are null where there is no room for them.</summary>
    public Text? txtLv;
    public Image? imgRank;

    /// <summary>The companion's guild; for one of the player's own guild, the contribution to it.</summary>
    public Text? txtGuildName;
    public Text? txtPilotName;
    public Text? txtAP;
    public Node objLock;

    public void Init(Action choose, Action letGo)
    {
        m_FriedBtn.fncOnClick = _ => choose();
        m_FriedCancelBtn.fncOnClick = _ => letGo();
    }

    /// <param name="access">Whether a companion is allowed.</param>
    /// <param name="chosen">The companion; null for none.</param>
    public void Show(CompanionAccess access, FriendSelectListData? chosen)
    {
        Node.SetActive(access != CompanionAccess.Absent);
        objLock.SetActive(access == CompanionAccess.Shut);
        m_FriedBtn.SetActive(access == CompanionAccess.Open);
        objNotSelectFriend.SetActive(chosen is null);
        string user = chosen?.m_UserSimpleData._id ?? "";
        if (user != shownUser)
            UILobbyShipSelectSlot.Swap(friendShipCardLayout, chosen is not null);
        shownUser = user;
        m_FriedCancelBtn.SetActive(chosen is not null);
        if (chosen is null)
            return;
        var data = PLAY_DATA.ins;
        profile.SetPortrait(chosen.m_UserSimpleData.Thumbnail);
        txtNickName.Value = chosen.GetUserName();
        txtFriendShip.Value =
            $"{chosen.ShipName} · {Utility.Fill(Text.Strings("SM_Level"), chosen.m_UserSimpleData.FlagShip?.Level ?? 1)}";
        txtLv.OrNull()?.Value = $"{chosen.m_UserSimpleData.Level}";
        imgRank.OrNull()?.SetActive(chosen.RankIcon.Length > 0);
        imgRank.OrNull()?.SpriteName = chosen.RankIcon;
        txtGuildName.OrNull()?.Value = chosen.Origin;
        txtPilotName.OrNull()?.Value = chosen.PilotName;
        txtAP.OrNull()?.Value = $"{chosen.AP:#,0}";
    }

    /// <summary>The id of the companion on show; empty for none.</summary>
    string shownUser = "";
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row for a companion: the player, the flagship, and the time that is left to rest.</summary>
public sealed class FriendSelectListItem : UIReuseScrollViewCell<FriendSelectListData>
{
    public Image light;
    public Image imgShip;
    public ProfileImage profile;
    public Text txtLv;
    public Text txtNickName;

    /// <summary>The line with the guild. Hidden for companions without one.</summary>
    public Node objOrigin;

    /// <summary>The rank in the player's own guild, beside the contribution to it.</summary>
    public Image imgRank;
    public Text txtGuildName;
    public Text txtPilot;
    public Text txtShipName;
    public Text txtShipLevel;
    public ButtonObject btn;

    /// <summary>Shown instead of <see cref="btn"/> while the companion is chosen.</summary>
    public ButtonObject objSelect;

    /// <summary>Shown while the companion rests.</summary>
    public Node objCoolTime;

    /// <summary>The time until the companion can fly again.</summary>
    public Text txtCoolTime;

    /// <summary>Marks unread messages. Only the list of players to chat with has it, where nobody needs a rest.</summary>
    public Node? objBubble;

    /// <summary>Tells whether the companion is wanted for a battle or an errand, and for which side.</summary>
    public Func<(RecommendType What, SideType Side)> Wanted = static () => default;
    public Action<FriendSelectListData>? m_OnClick;

    public void OnClickBtn() => m_OnClick?.Invoke(m_Data);

    public override void ResetData()
    {
        var user = m_Data.m_UserSimpleData;
        var ship = m_Data.Ship;
        profile.SetPortrait(user.Thumbnail);
        txtLv.Value = $"{user.Level}";
        txtNickName.Value = m_Data.GetUserName();
        imgRank.SetActive(m_Data.RankIcon.Length > 0);
        imgRank.SpriteName = m_Data.RankIcon;
        objOrigin.SetActive(m_Data.Origin.Length > 0);
        txtGuildName.Value = m_Data.Origin;
        txtPilot.Value = m_Data.PilotName;
        txtShipName.Value = ship is null ? "" : $"{ship.ShipName} {m_Data.AP:#,0}";
        txtShipLevel.Value = ship is null ? "" : ShipCard.LevelOf(user.FlagShip);
        imgShip.SetActive(ship is not null);
        if (ship is not null)
            imgShip.SpriteName = m_Data.ShipIcon;
        ShowState();
    }

    // The opacity of a ship that can't come along now.
    const float FaintShip = 0.4f;

    /// <summary>Shows whether the companion is chosen, ready, or rests.</summary>
    void ShowState()
    {
        if (objBubble != null)
        {
            objBubble.SetActive(PLAY_DATA.ins.dataChat.IsUnread(m_Data.friendData._id));
            return;
        }
        var (what, side) = Wanted();
        var left = m_Data.RestsUntil(what) - NetworkManager.ins.GetCurrentTime();
        // For an errand the time to rest is told even if the ship is of the wrong side.
        bool isAllowed = m_Data.IsAllowed(what, side),
            isResting = (isAllowed || what == RecommendType.Scout) && left > TimeSpan.Zero,
            isReady = isAllowed && !isResting;
        light.SetActive(m_Data.m_IsSelect);
        objSelect.SetActive(m_Data.m_IsSelect);
        btn.SetActive(!m_Data.m_IsSelect && !isResting);
        btn.btn.IsInteractable = isReady;
        btn.txt!.Value = Text.Strings(isReady ? PLAY_DATA.SM_Friend_Take : PLAY_DATA.SM_Friend_UseNot);
        objCoolTime.SetActive(isResting && !m_Data.m_IsSelect);
        txtCoolTime.Value = Utility.RemainTimeString(left);
        imgShip.Alpha = isReady ? 1 : FaintShip;
        txtNickName.Color = Color.Named(isReady ? "paper" : "soft");
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the rewards of an errand.</summary>
public sealed class UIScoutClearPopup : UIPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtDesc;

    // The credits and the experience, each with the amount that a bonus has added.
    public Node objCredit;
    public Node objExp;
    public UIRewardGoods rewardCredit;
    public UIRewardGoods rewardExp;
    public Text txtRewardCreditPlus;
    public Text txtRewardExpPlus;

    // The rewards for the player's guild.
    public Node objGuildExp;
    public Node objGuildContrib;
    public UIRewardGoods rewardGuildExp;
    public UIRewardGoods rewardGuildContirb;
    public UIReuseGrid gridScoutRewardItem;
    public Node objRewardEvent;
    public Text txtParty;
    public UIFriendAccompanyResult uiFriendAccompanyResult;

    public void Show(SCOUT_DATA scout, S2C_ScoutReward packet)
    {
        s2c_scout_packet = packet;
        Show();
        imgLoader.Load(
            ResourceManager.TEXTURE_LOBBY_PATH,
            scout.Side_Type == SideType.DarkSide ? "img_scout_home_dark.png" : "img_scout_home_light.png",
            SpriteImageLoader.KeepSize
        );
        txtTitle.Value = Text.Strings("SM_Scout_RewardTitle");
        txtDesc.Value = Text.Strings("SM_Scout_RewardText");
        SetGoods(packet.RewardedList);
        objGuildExp.SetActive(packet.GuildExp > 0);
        objGuildContrib.SetActive(packet.GuildContrib > 0);
        rewardGuildExp.txt.Value = $"{packet.GuildExp:#,0}";
        rewardGuildContirb.txt.Value = $"{packet.GuildContrib:#,0}";
        BonusMarks.Show(code => packet.EventInfoList.ContainsKey($"{code}"), rewardCredit, rewardExp, objRewardEvent);
        string? companion = packet.PartyUserData?.UserData?.Name;
        txtParty.Value = companion is null ? "" : Utility.Fill(Text.Strings("SM_ScoutCompany"), companion);
        ShowFinds(packet);
        SoundManager.Instance.UIPlaySound(SoundManager.RewardSound);
    }

    /// <summary>Closes the popup. If there was a companion, a popup about them can follow.</summary>
    public void ClickSCPConfirm()
    {
        if (s2c_scout_packet is not { } packet)
            return;
        s2c_scout_packet = null;
        Hide();
        if (packet.PartyUserData is not { UserData: { } user, PartyType: var type } || !MayMeet(user, type))
            return;
        uiFriendAccompanyResult.Show(user, type, packet.SocialPoint?.Stack ?? 0);
        // The companion may have sent points by mail.
        if (type is EPartyType.Friend or EPartyType.Guild)
            NetworkManager.ins.SendMailList(valueLoading: false);
    }

    protected override void ClickBack() => ClickSCPConfirm();

    // The smallest distance of the list from the edges of the screen.
    const float Edge = 32;

    // The rewards on show; null once the player has closed them.
    S2C_ScoutReward? s2c_scout_packet;

    /// <summary>Shows the credits and the experience among the rewards.</summary>
    void SetGoods(List<P_RewardedData> rewards)
    {
        objCredit.SetActive(rewardCredit.ShowEarned(rewards, RewardType.Money, txtRewardCreditPlus));
        objExp.SetActive(rewardExp.ShowEarned(rewards, RewardType.Exp, txtRewardExpPlus));
    }

    /// <summary>Shows what the ships and the companion have found, in the middle if it is little.</summary>
    void ShowFinds(S2C_ScoutReward packet)
    {
        bool isFriend = packet.PartyUserData?.PartyType == EPartyType.Friend;
        ScoutFind[] found =
        [
            .. packet.PartyRewardedList.Select(it => new ScoutFind(it, isFriend)),
            .. packet.ExRewardedList.Select(static it => new ScoutFind(it, IsFriends: false)),
        ];
        float space = gridScoutRewardItem.m_Space.X;
        float width = found.Length * (gridScoutRewardItem.cell.Rect.Width + space) - space;
        gridScoutRewardItem.m_Gap = gridScoutRewardItem.m_Gap with
        {
            X = Math.Max(Edge, (Canvas.DesignSize.X - width) / 2),
        };
        gridScoutRewardItem.ChangeItem(found);
        gridScoutRewardItem.PlayIntro();
        foreach (var cell in gridScoutRewardItem.CellListData)
            ((UIScoutClearItem)cell).ActiveFX();
    }

    /// <summary>
    /// Whether the popup about the companion follows. It does for friends and members of the guild, and for strangers who aren't
    /// NPCs, unless the player's list of friends is full.
    /// </summary>
    static bool MayMeet(P_UserSimpleData user, EPartyType type) =>
        !PLAY_DATA.ins.dataFriend.IsFull
        && (type is EPartyType.Friend or EPartyType.Guild || user._id.Length > 0 && !user.IsNpc());
}

/// <summary>A reward of an errand.</summary>
/// <param name="IsFriends">Whether a friend's ship has found it.</param>
public sealed record ScoutFind(P_RewardedData Reward, bool IsFriends);

/// <summary>A reward in the list. A ship has a brighter effect.</summary>
public sealed class UIScoutClearItem : UIReuseScrollViewCell<ScoutFind>
{
    public UILobbyItemIcon item;
    public Text txtName;
    public Image objItemFX;
    public Image objShipFX;

    public override void ResetData()
    {
        var reward = m_Data.Reward;
        item.SetData(reward.Type, reward.RecordID, reward.Stack);
        item.SetOrigin(0, m_Data.IsFriends);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data.Reward);
        objItemFX.SetActive(false);
        objShipFX.SetActive(false);
    }

    /// <summary>Plays the effect of a new reward.</summary>
    public void ActiveFX()
    {
        if (Index < 0)
            return;
        // Set the data here, not in ResetData, so that a ship the player already had turns into tapes only once.
        item.SetData(m_Data.Reward);
        item.SetOrigin(0, m_Data.IsFriends);
        var light = m_Data.Reward.Type == RewardType.Ship ? objShipFX : objItemFX;
        Tween.Cancel(light.Node);
        light.SetActive(true);
        light.Alpha = 0;
        Tween.Alpha(
            light,
            MostLight,
            RiseSeconds,
            Ease.OutQuad,
            Index * RowDelay,
            () => Tween.Alpha(light, 0, FadeSeconds, Ease.OutQuad, done: () => light.SetActive(false))
        );
    }

    // The seconds from one reward's effect to the next.
    const float RowDelay = 0.04f;
    const float MostLight = 0.7f;
    const float RiseSeconds = 0.2f;
    const float FadeSeconds = 0.8f;
}

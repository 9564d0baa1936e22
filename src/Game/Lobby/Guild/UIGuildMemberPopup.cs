using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows a member of the guild and what the player can do about them. Players who may manage members can also change the rank or
/// remove the member; the server checks that.
/// </summary>
[SceneSingleton]
public sealed class UIGuildMemberPopup : UIPopupBase
{
    public Rect sheet;
    public UIGuildMemberManager memberManager;
    public UIGuildMemberInfo memberInfo;

    /// <summary>Opens the popup for a player who may manage this member.</summary>
    public void ShowMemberManager(GuildMemberData data)
    {
        Open(memberManager);
        memberManager.SetData(data);
    }

    /// <summary>Opens the popup for a player who may not manage this member.</summary>
    public void ShowMemberInfo(GuildMemberData data)
    {
        Open(memberInfo);
        memberInfo.SetData(data);
    }

    /// <summary>Opens the popup with everything that the player may do.</summary>
    public void Show(GuildMemberData data)
    {
        if (data.IsManageable)
            ShowMemberManager(data);
        else
            ShowMemberInfo(data);
    }

    protected override void CreateList() =>
        NetworkManager.Screens.Subscribe(ScreenEvent.GuildMembers, this, memberManager.Follow);

    // The sheet's height with each of the two panels.
    const float ManagerHeight = 944;
    const float InfoHeight = 468;

    void Open(Component panel)
    {
        memberManager.SetActive(panel == memberManager);
        memberInfo.SetActive(panel == memberInfo);
        sheet.Height = panel == memberManager ? ManagerHeight : InfoHeight;
        Show();
    }
}

/// <summary>The actions for a member that every player has.</summary>
public sealed class UIGuildMemberInfo : Component
{
    public UIGuildMember member;

    public void SetData(GuildMemberData data)
    {
        member.SetData(data);
        Get<PlayerButtons>()!.Show(data.m_pData);
    }
}

/// <summary>The actions to change a member's rank or to remove the member.</summary>
public sealed class UIGuildMemberManager : Component
{
    public UIGuildMember member;

    /// <summary>The first rank in the list, and the template for the others.</summary>
    public UIGuildRank btnGradeImg;

    /// <summary>Gives the member the chosen rank.</summary>
    public ButtonObject btnChangeRank;

    /// <summary>Shown instead of btnChangeRank until another rank is chosen.</summary>
    public Node objDisChangeRank;

    public void SetData(GuildMemberData data)
    {
        memberData = data;
        member.SetData(data);
        Get<PlayerButtons>()!.Show(data.m_pData);
        ranks = PLAY_DATA.ins.dataGuildMemeberRank.m_Dic.TryGetValue(GuildSide, out var all)
            ? [.. all.Values.Where(static it => !it.Is_GuildMaster)]
            : [];
        while (gradeImgs.Count < ranks.Count)
            gradeImgs.Add(MakeRank(gradeImgs.Count));
        OnClickGradeItem(PLAY_DATA.ins.GuildRankOf(data.m_pData.Grade));
    }

    /// <summary>Shows the member's new rank, or closes the popup if the member is gone.</summary>
    public void Follow()
    {
        if (!IsShown || memberData is not { } before)
            return;
        var now = PLAY_DATA.ins.pGuildMember?.Find(it => it.m_pData._id == before.m_pData._id);
        if (now is null)
            GetAbove<UIGuildMemberPopup>()!.Hide();
        // Otherwise the rank that the player is choosing would be lost.
        else if (now.m_pData.Grade != before.m_pData.Grade)
            SetData(now);
    }

    public void OnClickGradeItem(GUILD_MEMBER_RANK_DATA? grade)
    {
        changeGrade = grade;
        var own = PLAY_DATA.ins.GuildRankOf(memberData!.m_pData.Grade);
        for (int i = 0; i < gradeImgs.Count; i++)
        {
            gradeImgs[i].SetActive(i < ranks.Count);
            if (i < ranks.Count)
                gradeImgs[i].SetData(ranks[i], isOwn: ranks[i] == own, isChosen: ranks[i] == grade);
        }
        bool isOther = grade is not null && grade != own;
        btnChangeRank.SetActive(isOther);
        objDisChangeRank.SetActive(!isOther);
        btnChangeRank.txt!.Value = Utility.Fill(Text.Strings("SM_Guild_RankGive"), UIGuildRank.NameOf(grade));
    }

    public void ChangeGrade()
    {
        if (changeGrade is { } to)
            NetworkManager.ins.SendGuildMemberManager(
                GuildManageType.Upgrade,
                (GuildMemberType)(to.Rank - 1),
                memberData!.m_pData._id
            );
    }

    /// <summary>Asks before the member is sent away.</summary>
    public void OnClickDesprtion()
    {
        var it = memberData!;
        LobbyManager.ins.uiGuildSmallPopup.ShowMemberUI(
            it,
            Text.Strings("SM_GuildMemberWithdrawal"),
            Text.Strings("SM_Btn_GuildWithdrawal"),
            () => MemberDesprtion(it.m_pData),
            isLoss: true
        );
    }

    readonly List<UIGuildRank> gradeImgs = [];
    List<GUILD_MEMBER_RANK_DATA> ranks = [];
    GuildMemberData? memberData;
    GUILD_MEMBER_RANK_DATA? changeGrade;

    // The distance between two ranks in the list.
    const float RowHeight = 72;

    static SideType GuildSide => PLAY_DATA.ins.pGuildData?.GuildData?.SideType ?? SideType.All;

    UIGuildRank MakeRank(int place)
    {
        var made = place == 0 ? btnGradeImg : Node.Copy(btnGradeImg, btnGradeImg.Node.Parent);
        made.Rect.Anchored -= new System.Numerics.Vector2(0, place * RowHeight);
        made.Name = $"rank{place}";
        made.Chosen = OnClickGradeItem;
        return made;
    }

    /// <summary>Removes the member. New members can't be removed for a while; a countdown tells how long.</summary>
    static void MemberDesprtion(P_GdMemberData it)
    {
        if (it.JoinTime > NetworkManager.ins.GetCurrentTime())
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(it.JoinTime, Text.Strings("SM_GuildRequestOutNot"), "");
        else
            NetworkManager.ins.SendGuildMemberManager(GuildManageType.Kick, GuildMemberType.Max, it._id);
    }
}

/// <summary>A rank in the list, with what it allows.</summary>
public sealed class UIGuildRank : Component
{
    public Text txt;

    /// <summary>Tells what the rank allows, or that it is the member's current one.</summary>
    public Text txtDesc;
    public Image img;

    /// <summary>Marks the chosen rank.</summary>
    public Node objAni;
    public Action<GUILD_MEMBER_RANK_DATA>? Chosen;

    public static string NameOf(GUILD_MEMBER_RANK_DATA? row) =>
        Utility.GetString(row?.StringId ?? 0, PLAY_DATA.ins.strGuildMemberRank, isName: true);

    public void SetData(GUILD_MEMBER_RANK_DATA row, bool isOwn, bool isChosen)
    {
        rank = row;
        txt.Value = NameOf(row);
        img.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(row.Icon);
        txtDesc.Value = isOwn
            ? Text.Strings("SM_Guild_RankNow")
            : Utility.GetString(row.StringId, PLAY_DATA.ins.strGuildMemberRank);
        objAni.SetActive(isChosen);
    }

    public void OnClick() => Chosen?.Invoke(rank);

    GUILD_MEMBER_RANK_DATA rank;
}

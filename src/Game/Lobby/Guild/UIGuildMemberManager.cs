using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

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
                // Ranks count from 1, grades from 0.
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

    // The gap between two ranks in the list.
    const float RowGap = 8;

    readonly List<UIGuildRank> gradeImgs = [];

    /// <summary>The ranks that can be given, in the order of the list.</summary>
    List<GUILD_MEMBER_RANK_DATA> ranks = [];
    GuildMemberData? memberData;

    /// <summary>The chosen rank. At first it is the member's own.</summary>
    GUILD_MEMBER_RANK_DATA? changeGrade;

    static SideType GuildSide => PLAY_DATA.ins.pGuildData?.GuildData?.SideType ?? SideType.All;

    UIGuildRank MakeRank(int place)
    {
        var made = place == 0 ? btnGradeImg : Node.Copy(btnGradeImg, btnGradeImg.Node.Parent);
        made.Rect.Anchored -= new Vector2(0, place * (btnGradeImg.Rect.Height + RowGap));
        made.Name = $"rank{place}";
        made.Chosen = OnClickGradeItem;
        return made;
    }

    /// <summary>Removes the member. New members can't be removed for a while; a countdown tells how long.</summary>
    static void MemberDesprtion(P_GdMemberData it)
    {
        if (it.JoinTime > NetworkManager.ins.GetCurrentTime())
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(it.JoinTime, Text.Strings("SM_GuildRequestOutNot"), title: "");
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

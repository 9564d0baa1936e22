/*
 * Offers the leader the members whose rank may take over the guild. A press on a cell reaches the
 * screen, which hides itself and hands the member to a small popup. The request goes out only from
 * the callback given to that popup, and Entrusted is passed along with it.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The list of members to whom the leader can hand over the guild.</summary>
[SceneSingleton]
public sealed class UIGuildLeaderEntrust : UIPopupBase
{
    /// <summary>Tells the lowest rank that can take over.</summary>
    public Text txtDesc;
    public UIReuseGrid grid;

    public override void Show()
    {
        // Without a member list or guild data, the popup stays as it was.
        if (PLAY_DATA.ins is not { pGuildMember: { } members, pGuildData.GuildData: { } guild } data)
            return;
        base.Show();
        string lowest = Utility.GetString(
            data.dataGuildMemeberRank.m_MasterEntrust.GetValueOrDefault(guild.SideType)?.StringId ?? 0,
            data.strGuildMemberRank,
            isName: true
        );
        txtDesc.Value = Utility.Fill(Text.Strings("SM_GuildMasterDelegateRank"), lowest);
        // A member whose grade has no rank row fails the pattern too, so is left out.
        grid.ChangeItem(
            members.Where(it => data.GuildRankOf(it.m_pData.Grade) is { Is_GuildMaster: false, Is_GmDelegate: true })
        );
        grid.PlayIntro();
    }

    public void ClickLeaderEntrust(GuildMemberData heir)
    {
        Hide();
        // Show is passed as the last callback; running it filters the members afresh.
        LobbyManager.ins.uiGuildSmallPopup.ShowMemberUI(
            heir,
            Text.Strings("SM_GuildMasterDelegate"),
            Text.Strings("SM_Btn_MasterDelegate"),
            () => NetworkManager.ins.SendGuildLeaderEntrust(heir.m_pData._id, heir.m_pData.Grade, Entrusted),
            Show
        );
    }

    /// <summary>
    /// Cells need this reference before a press, because OnClick uses it without a null check.
    /// </summary>
    protected override void CreateList() => grid.Made = it => ((UIGuildLeaderEntrustItem)it).screen = this;

    static void Entrusted()
    {
        LobbyManager.ins.Find<UILobbyGuild>()!.setting.Hide();
        NetworkManager.ins.SendGuild();
    }
}

/// <summary>A member in the list.</summary>
public sealed class UIGuildLeaderEntrustItem : UIReuseScrollViewCell<GuildMemberData>
{
    public UIGuildMember member;
    public Text txtGuildPoint;

    public UIGuildLeaderEntrust? screen;

    public override void ResetData()
    {
        member.SetData(m_Data);
        txtGuildPoint.Value = m_Data.QuestPoints;
    }

    public void OnClick() => screen!.ClickLeaderEntrust(m_Data);
}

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

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The guild's settings: its notice, who may join, its leader, and how to leave or close it. Some are only for members with the
/// right to change them.
/// </summary>
public sealed class UIGuildSetting : UIPopupBase
{
    public Rect sheet;

    // Shown to members who may change the settings.
    public Node objEidtor;
    public Text txtNotice;

    /// <summary>The buttons for who may join, in the order of <see cref="GuildJoinType"/>.</summary>
    public ButtonObject[] btnJoinTypes = [];

    /// <summary>The marks of the chosen button, in the same order.</summary>
    public Node[] objJoinSelects = [];
    public ProfileImage profile;
    public Text txtLv;
    public Text txtGuildMaster;
    public Text txtMasterRank;
    public ButtonObject btnLeaderEntrust;
    public ButtonObject btnDissolution;

    // Shown to all other members.
    public Node objNonEidtor;
    public Text txtNoneEidtNotice;
    public Text txtNoneEditGuildMaster;

    /// <summary>Leaves the guild. The leader must hand it over first.</summary>
    public ButtonObject btnLeave;

    /// <summary>The part with btnLeave. For editors it stands higher, to make room for btnDissolution.</summary>
    public Rect wayOut;
    public UIGuildLeaderEntrust heirs;

    public override void Show()
    {
        if (Guild is null)
            return;
        base.Show();
        Refresh();
        // The leader can close the guild only if there are no other members.
        NetworkManager.ins.SendGuildMemberData(valueLoading: false);
    }

    public void ClickJoinType(ButtonObject button)
    {
        var type = (GuildJoinType)Array.IndexOf(btnJoinTypes, button);
        if (type != Guild?.JoinType)
            LobbyManager.ins.popup.ShowSelect(
                Text.Strings("SM_Guild_JoinConditionChange"),
                () => Change(notice: null, type)
            );
    }

    public void ClickNoticeEdit() =>
        LobbyManager.ins.uiLobbyStringChangePopup.ShowPopup(
            UILobbyStringChangePopup.ChangeMode.GuildNoticeChange,
            isFirst: false,
            valFncConfirm: text => Change(text, join: null),
            message: Notice
        );

    public void ClickGuildLeaderEntrust() => heirs.Show();

    public void ClickLeave()
    {
        if (PLAY_DATA.ins.MyGuildRank is { Is_GuildMaster: true })
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_GuildLeaderOutNot"));
            return;
        }
        LobbyManager.ins.uiGuildSmallPopup.ShowWarningMemeber(
            Text.Strings("SM_Guild_Withdrawal"),
            Text.Strings("SM_Guild_Withdrawal24"),
            Text.Strings("SM_Guild_Btn_Withdrawal"),
            DurationOf(PLAY_DATA.ins.dataSystem.GetInt("GuildRejoinCoolTime", 1440)),
            GuildLeave
        );
    }

    public void ClickGuildDestroy()
    {
        if (PLAY_DATA.ins.pGuildMember is not { } members || Guild is not { } guild)
            return;
        if (members.Count > 1)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_DisperseNot"));
            return;
        }
        Hide();
        // Somebody has begun to close the guild already. Its screen, which is open behind this popup, counts down.
        if (guild.State != GuildState.Normal)
            return;
        LobbyManager.ins.uiGuildSmallPopup.ShowWarningGuild(
            Text.Strings("SM_Guild_DisperseAutoTitle"),
            Text.Strings("SM_Guild_DisperseAutoDese"),
            Text.Strings("SM_Guild_Btn_DisperseAuto"),
            DurationOf(PLAY_DATA.ins.dataSystem.GetInt("GuildBreakupTime", 1440)),
            guild,
            () => NetworkManager.ins.SendGuildDestroy(ShowCountdown)
        );
    }

    protected override void CreateList()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.GuildMembers, this, Refresh);
    }

    // The sheet's height with and without the parts for editors.
    const float EditorHeight = 904;
    const float PlainHeight = 570;

    /// <summary>The height of btnDissolution and the gap above it.</summary>
    const float CloseHeight = 112;

    static P_GuildData? Guild => PLAY_DATA.ins.pGuildData?.GuildData;

    static string Notice => Guild is { } guild ? GuildDisplay.NoticeOf(guild) : "";

    static string DurationOf(int minutes) => Utility.RemainTimeString(TimeSpan.FromMinutes(minutes));

    void Refresh()
    {
        if (!IsOpen || Guild is not { } guild)
            return;
        bool isEditor = PLAY_DATA.ins.MyGuildRank is { Is_Manage: true };
        objEidtor.SetActive(isEditor);
        objNonEidtor.SetActive(!isEditor);
        txtNotice.Value = txtNoneEidtNotice.Value = Notice;
        txtGuildMaster.Value = txtNoneEditGuildMaster.Value = guild.Master;
        for (int i = 0; i < objJoinSelects.Length; i++)
            objJoinSelects[i].SetActive(i == (int)guild.JoinType);
        btnLeave.Get<ButtonLook>()!.IsClosed = PLAY_DATA.ins.MyGuildRank is { Is_GuildMaster: true };
        btnDissolution.Get<ButtonLook>()!.IsClosed = PLAY_DATA.ins.pGuildMember is { Count: > 1 };
        sheet.Height = isEditor ? EditorHeight : PlainHeight;
        wayOut.Anchored = wayOut.Anchored with { Y = isEditor ? CloseHeight : 0 };
        ShowMaster();
    }

    void ShowMaster()
    {
        var data = PLAY_DATA.ins;
        txtMasterRank.Value = Utility.GetString(
            data.GuildRankOf(GuildMemberType.King)?.StringId ?? 0,
            data.strGuildMemberRank,
            isName: true
        );
        if (data.pGuildMember?.Find(static it => it.m_pData.Grade == GuildMemberType.King)?.m_pData is not { } king)
            return;
        txtLv.Value = $"{king.Level}";
        profile.SetPortrait(king.Thumbnail);
    }

    /// <summary>
    /// Changes the notice or who may join; null keeps the value. If somebody else has changed one of them meanwhile, the player
    /// is told instead.
    /// </summary>
    void Change(string? notice, GuildJoinType? join)
    {
        if (Guild is not { } seen)
            return;
        NetworkManager.ins.SendGuild(() =>
        {
            if (Guild is not { } now)
                return;
            if ((now.Notice, now.JoinType) != (seen.Notice, seen.JoinType))
                LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_Changed"));
            else
                NetworkManager.ins.SendGuildSetting(join ?? now.JoinType, notice ?? now.Notice);
        });
    }

    /// <summary>Tells when the guild ends, which is being closed now.</summary>
    static void ShowCountdown()
    {
        if (Guild is { State: GuildState.Destroy } guild)
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                guild.Period,
                Text.Strings("SM_Guild_DisperseStart"),
                title: ""
            );
    }

    void GuildLeave() =>
        NetworkManager.ins.SendGuildLeave(formerGuild =>
        {
            Hide();
            LobbyManager.ins.popup.Show(Utility.Fill(Text.Strings("SM_Guild_WithdrawalComplete"), formerGuild));
        });
}

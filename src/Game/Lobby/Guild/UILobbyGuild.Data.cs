using Vimra.Engine;

namespace Vimra.Game;

// The data on the guild's screen. It is requested again every few seconds, because other members change it, too.
public sealed partial class UILobbyGuild : ILobbyNews
{
    int ILobbyNews.Order => 40;

    bool ILobbyNews.IsEvent => false;

    /// <summary>Tells the player once, on the main menu, about joining the guild, a new rank or being removed.</summary>
    bool ILobbyNews.ShowNext(Action closed)
    {
        var hub = NetworkManager.ins;
        if (hub.userGuilStatePopupString is not { Length: > 0 } notice)
            return false;
        hub.userGuilStatePopupString = "";
        LobbyManager.ins.popup.Show(notice, closed);
        return true;
    }

    /// <summary>Asks for the guild's present state. The open screens of the guild follow it.</summary>
    public void SendGuildData() => SendGuildData(null);

    // The space above and below the full notice.
    const float NoticeEdge = 28;

    // Whether the guild is being closed.
    bool isClosing;

    /// <param name="callback">Called after the answer, or at once if an earlier request is still under way.</param>
    void SendGuildData(Action? callback)
    {
        if (NetworkConnector.ins.IsWaiting(request))
            callback?.Invoke();
        else
            request = NetworkManager.ins.SendGuild(callback);
        request?.IsQuiet = true;
    }

    /// <summary>
    /// Requests the members, who also tell about requests to join and lent ships. The first request is made elsewhere.
    /// </summary>
    static void SendGuildMemberData()
    {
        if (Guild is not null && PLAY_DATA.ins.pGuildMember is not null)
            NetworkManager.ins.SendGuildMemberData(valueLoading: false);
    }

    /// <summary>Tells a player who has been sent away why nothing works any more. The open screen then closes.</summary>
    void TellGone() =>
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(nameof(Result.SE_InvalidGuild)), SendGuildData);

    /// <summary>Updates the screen. A player who is no longer a member goes back to the main menu.</summary>
    void Refresh()
    {
        if (!IsOpen)
            return;
        if (PLAY_DATA.ins.pGuildData is not { GuildData: { } guild } mine)
        {
            bool wasClosing = isClosing;
            isClosing = false;
            LobbyManager.ins.uiTop.MoveLobbyMain();
            if (wasClosing)
                LobbyManager.ins.uiTop.Arrive(GuildList.ShowList);
            return;
        }
        txtGuildName.Value = guild.Name;
        imgSide.Sprite = GuildDisplay.SignOf(guild.SideType);
        imgQuest.Sprite = Sprite.Find(guild.SideType == SideType.DarkSide ? "button-dawn-vigil" : "button-dawn-solace");
        txtLv.Value = $"{guild.Lev}";
        GuildDisplay.ShowExperience(guild, sliderExp, txtExp);
        RefreshMemeberCount(guild);
        txtDetailNotice.Value = GuildDisplay.NoticeOf(guild);
        txtSimpleNotice.Value = txtDetailNotice.Value.ReplaceLineEndings(" ");
        SetNotice(isNoticeDetail);
        RefreshMyInfo(mine);
        SetDestory(guild);
        SetAlram();
        RefreshPage();
    }

    void RefreshMyInfo(S2C_GuildData mine)
    {
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        txtNickname.Value = account.Name;
        imgThumbnail.SetPortrait(account.Thumbnail);
        if (data.MyGuildRank is { } rank)
            imgRankMark.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(rank.Icon);
        var levels = data.dataGuildContribute;
        txtContribution.Value = $"{levels.LevelOf(mine.Contrib)}";
        var (points, needed) = GuildDisplay.Progress(
            levels.m_Dic.Values.Select(static it => it.ContributeExp),
            mine.Contrib
        );
        sliderContribution.SetRange(0, Math.Max(1, needed), points);
        txtContribExp.Value = needed > 0 ? $"{points:#,0}/{needed:#,0}" : "";
    }

    void RefreshMembers()
    {
        if (!IsOpen || Guild is not { } guild)
            return;
        RefreshMemeberCount(guild);
        SetAlram();
        if (home.IsActive)
            LobbyManager.ins.lobbyShips.guild.SetMember();
    }

    void RefreshMemeberCount(P_GuildData guild) => txtPersonCount.Value = $"{guild.MembCnt:#,0}/{guild.MaxMembCnt:#,0}";

    void RefreshPage()
    {
        if (IsOpen && pages.TryGetValue(guildContent, out var page))
            page.Refresh();
    }

    void SetNotice(bool isDetail)
    {
        isNoticeDetail = isDetail;
        objGuildNoitce.SetActive(txtDetailNotice.Value.Length > 0 && Guild?.State != GuildState.Destroy);
        objNoticeSimple.SetActive(!isDetail);
        objNoticeDetail.SetActive(isDetail);
        objNoticeDetail.Rect.Height = txtDetailNotice.PreferredHeight + NoticeEdge;
    }

    void SetAlram()
    {
        btnShop.objBubble!.SetActive(GuildNews.IsShopAlram);
        btnShare.objBubble!.SetActive(GuildNews.IsShareAlram);
        btnPersonList.objAni!.SetActive(GuildNews.IsRequestMemberAlram);
        btnQuest.objBubble!.SetActive(GuildNews.IsQuestAlram);
    }

    /// <summary>While the guild is being closed, the screen shows only the time left.</summary>
    void SetDestory(P_GuildData guild)
    {
        isClosing = guild.State == GuildState.Destroy;
        objGuildDestroy.obj.SetActive(isClosing);
        objButtons.SetActive(!isClosing);
        objMyInfo.SetActive(!isClosing);
        txtNoneAWShare.SetActive(!isClosing && PLAY_DATA.ins.pGuildData!.ShareShip is not { ShipID.Length: > 0 });
        btnCancel.SetActive(isClosing && PLAY_DATA.ins.MyGuildRank is { Is_Disperse: true });
        if (isClosing && setting.IsOpen)
            setting.Hide();
    }

    /// <summary>Updates the countdowns, and asks the server for the guild when one has ended.</summary>
    void Tick()
    {
        if (Guild is not { } guild)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        if (isClosing)
            Utility.WriteRemainTime(objGuildDestroy.txt, guild.Period - now);
        txtQuestRest.Value = Utility.RemainDateTimeString(guild.GQReset - now);
        // The server may take a while to renew the quests, so they are requested every few seconds.
        if (isClosing && guild.Period <= now || guild.GQReset <= now && now.Second % RefreshSeconds == 0)
            SendGuildData();
    }
}

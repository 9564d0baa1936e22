using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The page of a side in the league: the ranking of the player's group, the rewards, and the start of the next flight.
/// </summary>
public sealed partial class UILobbyChallengeLeague : Component
{
    public Node obj;
    public SpriteImageLoader imgLoader;
    public Animator anim;
    public ChallengeLeagueMark LeagueMark;
    public Text txtGroupInfo;
    public Image imgSide;
    public Text txtChannelNum;
    public Text txtTime;
    public ButtonObject btnRefresh;
    public Animator refreshIcon;
    public ButtonObject btnHotTimeEvent;
    public UIReuseGrid grid;
    public Rect scroll;

    /// <summary>The player's own row, which is always visible.</summary>
    public Node objMyRanking;
    public UILobbyRankingItem myRanking;
    public UILobbyChallengeRankingPopup uiChallengeRankingPopup;
    public UIChallengeLeagueRewardPopup uiChallengeLeagueRewardPopup;
    public UIChallengeUserMorePopup uiChallengeUserMorePopup;
    public UIChallengeNoticePopup uiChallengeNoticePopup;
    public UILobbyChallengeLodSelectPopup m_UILobbyChallengeLodSelectPopup;

    public SideType sideType { get; private set; } = SideType.LightSide;

    public bool IsOpen => obj.IsActive;

    public void Init(UILobbyChallenge league)
    {
        screen = league;
        listHeight = scroll.Height;
        grid.Made = it =>
        {
            var row = (UILobbyRankingItem)it;
            // The player's own entry stands out in the row below the list.
            row.m_OnMore = ShowPilot;
            row.marksOwn = false;
        };
        myRanking.m_OnMore = ShowPilot;
        Hide();
    }

    /// <summary>Opens the page with the ranking of a group.</summary>
    public void Show(S2C_ChallengeRanking packet)
    {
        sideType = packet.Side;
        obj.SetActive(true);
        imgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, PictureOf(sideType), SpriteImageLoader.KeepSize);
        SetData(packet);
        Refresh();
        Tick();
        grid.PlayIntro();
        anim.Play("Open");
    }

    public void Hide() => obj.SetActive(false);

    /// <summary>Updates the page from the account, for example after the purchase of a flight.</summary>
    public void Refresh()
    {
        var data = PLAY_DATA.ins;
        var season = Season;
        LeagueMark.SetData(sideType, season.LeagueType, isSmall: false);
        txtGroupInfo.Value = data.dataChallenge.NameOf(sideType, season.LeagueType);
        imgSide.SpriteName = EmblemOf(sideType);
        txtChannelNum.Value = Utility.Fill(Text.Strings("SM_ChallengeChannel"), season.GroupNO);
        btnHotTimeEvent.SetActive(data.hotTimeEvent.IsSideEventLabel(HotTimeEventType.ChallengeEvent, sideType));
        RefreshPlayCount();
        RefreshMyRankingData();
    }

    /// <summary>Updates the countdown, and requests the ranking again when it is old. Called each second.</summary>
    public void Tick()
    {
        Utility.WriteRemainTime(txtTime, NetworkManager.ins.ChallengeSystemData.SeasonEndDate - Now);
        btnRefresh.Get<ButtonLook>()!.IsClosed = Now < NextByHand;
        if (Now >= nextRefresh && NetworkManager.ins.ChallengeSystemData.IsOpen(Now))
            AskAnew();
    }

    public void ClickRefresh()
    {
        if (Now < NextByHand)
        {
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                NextByHand,
                Text.Strings(PLAY_DATA.SM_RecommendRenewalTime),
                ""
            );
            return;
        }
        refreshIcon.Play("cw360");
        screen.Rankings.Clear();
        AskAnew();
    }

    /// <summary>Opens the ranking of all players of the season, whatever their league.</summary>
    public void ClickHighRank() => Ask(ChallengeRankingType.Season, places => uiChallengeRankingPopup.Show(places));

    public void ClickRankReward() => uiChallengeLeagueRewardPopup.ShowGroup(sideType, Season.LeagueType, place);

    public void ClickHotTimeEvent() =>
        LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.ChallengeEvent);

    /// <summary>The background picture for a side's league.</summary>
    internal static string PictureOf(SideType side) =>
        side == SideType.DarkSide ? "img_challenge_dark.png" : "img_challenge_light.png";

    /// <summary>The name of a side's emblem.</summary>
    internal static string EmblemOf(SideType side) => side == SideType.DarkSide ? "icon_side_dark" : "icon_side_light";

    /// <summary>Shows the league's letters and the new season, after the guide of this page.</summary>
    internal IEnumerator<Wait> ShowNews()
    {
        yield return Wait.Until(static () => Service<ILobbyTutorials>.Found?.IsUnderWay != true);
        if (IsOpen)
            uiChallengeNoticePopup.ShowNews(sideType);
    }

    /// <summary>Requests the details of a player and shows them.</summary>
    internal void ShowPilot(UIRankingItemData who) =>
        NetworkManager.ins.SendRankingUserInfoVisit(
            who.pData.UserID,
            nameof(BoardType.Challenge),
            who.pData.Ranking,
            sideType,
            "",
            who.pData.Thumbnail,
            isLeague: true,
            reply =>
            {
                if (IsOpen)
                    uiChallengeUserMorePopup.Show(reply);
            }
        );

    // The ids of the texts in the player's row: today's score, and the note that today is the best day.
    internal const int Today = 16813;
    internal const int BestToday = 16814;

    UILobbyChallenge screen;

    // The height of the list while the player's row is below it, as in the layout.
    float listHeight;

    // The time from which the ranking is requested again.
    DateTime nextRefresh;

    /// <summary>Whether a ranking has been renewed since the lobby opened. From then on, each one has to rest first.</summary>
    bool hasRenewed;

    /// <summary>The player's rank in the group; -1 before the first flight.</summary>
    int place = -1;

    // The player's entry in the ranking; null if there is none.
    P_RankingData? own;

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    /// <summary>The time from which the player can renew the ranking.</summary>
    DateTime NextByHand => hasRenewed ? screen.Rankings.LastGroupRanking + LeagueRankingCache.Age : default;

    static P_ChallengeData Leagues => NetworkManager.ins.userData.ChallengeData;

    P_ChallengeData.SeasonRecordData Season => Leagues.GetSeasonData(sideType);

    /// <summary>Requests the current ranking and opens the page anew with it.</summary>
    void AskAnew()
    {
        hasRenewed = true;
        nextRefresh = Now + LeagueRankingCache.Age;
        Ask(ChallengeRankingType.SeasonGroup, Show);
    }

    /// <param name="show">Called with the ranking, unless the player has left the page meanwhile.</param>
    void Ask(ChallengeRankingType type, Action<S2C_ChallengeRanking> show)
    {
        var side = sideType;
        screen.Rankings.Get(
            type,
            side,
            places =>
            {
                if (IsOpen && side == sideType)
                    show(places);
            }
        );
    }

    void SetData(S2C_ChallengeRanking packet)
    {
        nextRefresh = Now + LeagueRankingCache.Age;
        own = packet.MyRankingData;
        place = own is { Score: > 0 } ? own.Ranking : -1;
        RefreshMyRankingData();
        grid.ChangeItem(RowsOf(packet, Season.LeagueType));
    }

    /// <summary>Updates the player's row. It also shows the score of the day.</summary>
    void RefreshMyRankingData()
    {
        objMyRanking.SetActive(place > 0);
        // Before the first flight of a season there is no such row, and the list takes its place.
        scroll.Height = place > 0 ? listHeight : listHeight + myRanking.Rect.Height;
        if (place < 0)
            return;
        myRanking.UpdateData(RowOf(own!, sideType, Season.LeagueType));
        int today = Leagues.GetBattleData(sideType).CurScore;
        var words = PLAY_DATA.ins.setUI;
        myRanking.txtGuildName.Value =
            today == own!.Score ? words.GetUIString(BestToday) : Utility.Fill(words.GetUIString(Today), $"{today:#,0}");
    }

    /// <summary>The rows of a ranking.</summary>
    /// <param name="league">The league of the group.</param>
    internal static IEnumerable<UIRankingItemData> RowsOf(S2C_ChallengeRanking packet, int league) =>
        packet.RankingList.Select(it => RowOf(it, packet.Side, league));

    /// <summary>A player's row. It has the icon of the next league if the score is sufficient for that league.</summary>
    static UIRankingItemData RowOf(P_RankingData player, SideType side, int league)
    {
        var leagues = PLAY_DATA.ins.dataChallengeLeaue;
        var next = leagues.GetData(side, league + 1);
        bool isSufficient = next is not null && leagues.IsCheckLeagueUp(side, next.LeagueType, player.Score);
        return new(player, leagueUpIconName: isSufficient ? $"icon_{next!.Icon}" : "");
    }
}

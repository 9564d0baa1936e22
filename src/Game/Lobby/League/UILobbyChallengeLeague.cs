using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One side of the league: who flies in the player's group, what can be won there, and the way to the next flight.</summary>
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
    public Animator refreshIcon;
    public ButtonObject btnHotTimeEvent;
    public UIReuseGrid grid;

    /// <summary>The player's own place stays in sight.</summary>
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
        grid.Made = it => ((UILobbyRankingItem)it).m_OnMore = ShowPilot;
        myRanking.m_OnMore = ShowPilot;
        Hide();
    }

    /// <summary>Opens with the places of a group.</summary>
    public void Show(S2C_ChallengeRanking packet)
    {
        sideType = packet.Side;
        obj.SetActive(true);
        imgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, PictureOf(sideType), SpriteImageLoader.KeepSize, null);
        SetData(packet, keepsPlace: false);
        Refresh();
        Tick();
        grid.PlayIntro();
        anim.Play("Open");
    }

    public void Hide() => obj.SetActive(false);

    /// <summary>Draws what the account tells: it may have bought a flight.</summary>
    public void Refresh()
    {
        var (data, season) = (PLAY_DATA.ins, Season);
        LeagueMark.SetData(sideType, season.LeagueType, isSmall: false);
        txtGroupInfo.Value = data.dataChallenge.NameOf(sideType, season.LeagueType);
        imgSide.SpriteName = sideType == SideType.DarkSide ? "icon_side_dark" : "icon_side_light";
        txtChannelNum.Value = Utility.Fill(Text.Strings("SM_ChallengeChannel"), season.GroupNO);
        btnHotTimeEvent.SetActive(data.hotTimeEvent.IsSideEventLabel(HotTimeEventType.ChallengeEvent, sideType));
        RefreshPlayCount();
        RefreshMyRankingData();
    }

    /// <summary>Each second. Places that are no longer those of now come anew.</summary>
    public void Tick()
    {
        Utility.WriteRemainTime(txtTime, NetworkManager.ins.ChallengeSystemData.SeasonEndDate - Now);
        if (Now >= nextRefresh)
            AskAnew();
    }

    public void ClickRefresh()
    {
        if (Now < nextByHand)
        {
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(nextByHand, Text.Strings("SM_ChallengeRefresh"), "");
            return;
        }
        nextByHand = Now + LeagueBoards.Age;
        refreshIcon.Play("cw360");
        screen.Boards.Forget();
        AskAnew();
    }

    /// <summary>Shows the places of now, once they have come.</summary>
    internal void AskAnew()
    {
        nextRefresh = Now + LeagueBoards.Age;
        Ask(ChallengeRankingType.SeasonGroup, places => SetData(places, keepsPlace: true));
    }

    /// <summary>The best of the season, whatever their league.</summary>
    public void ClickHighRank() => Ask(ChallengeRankingType.Season, places => uiChallengeRankingPopup.Show(places));

    public void ClickRankReward() => uiChallengeLeagueRewardPopup.ShowGroup(sideType, Season.LeagueType, place);

    public void ClickHotTimeEvent() =>
        LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.ChallengeEvent);

    /// <summary>The picture behind all that tells of a side's league.</summary>
    internal static string PictureOf(SideType side) =>
        side == SideType.DarkSide ? "img_challenge_dark.png" : "img_challenge_light.png";

    /// <summary>Asks about a pilot, and shows what the league knows of them.</summary>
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

    // Of the player's own line: what was flown today, or that today was the best day.
    const int Today = 16813;
    const int BestToday = 16814;

    UILobbyChallenge screen;
    DateTime nextRefresh;
    DateTime nextByHand;

    /// <summary>The player's place in the group; -1 before the first flight.</summary>
    int place = -1;
    P_RankingData? own;

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    static P_ChallengeData Leagues => NetworkManager.ins.userData.ChallengeData;

    P_ChallengeData.SeasonRecordData Season => Leagues.GetSeasonData(sideType);

    /// <param name="show">Gets the places, unless the player has gone on meanwhile.</param>
    void Ask(ChallengeRankingType type, Action<S2C_ChallengeRanking> show)
    {
        var side = sideType;
        screen.Boards.Ask(
            type,
            side,
            places =>
            {
                if (IsOpen && side == sideType)
                    show(places);
            }
        );
    }

    void SetData(S2C_ChallengeRanking packet, bool keepsPlace)
    {
        nextRefresh = Now + LeagueBoards.Age;
        grid.ChangeItem(RowsOf(packet, Season.LeagueType), keepsPlace);
        own = packet.MyRankingData;
        place = own is { Score: > 0 } ? own.Ranking : -1;
        RefreshMyRankingData();
    }

    /// <summary>The day's score begins anew with each day.</summary>
    void RefreshMyRankingData()
    {
        objMyRanking.SetActive(place > 0);
        if (place < 0)
            return;
        myRanking.UpdateData(new UIRankingItemData(own!));
        int today = Leagues.GetBattleData(sideType).CurScore;
        var words = PLAY_DATA.ins.setUI;
        myRanking.txtGuildName.Value =
            today == own!.Score ? words.GetUIString(BestToday) : Utility.Fill(words.GetUIString(Today), $"{today:#,0}");
    }

    /// <summary>Whoever has enough for the next league bears its mark.</summary>
    /// <param name="league">The one in which all of the group are.</param>
    internal static IEnumerable<UIRankingItemData> RowsOf(S2C_ChallengeRanking packet, int league)
    {
        var leagues = PLAY_DATA.ins.dataChallengeLeaue;
        var next = leagues.GetData(packet.Side, league + 1);
        return packet.RankingList.Select(it => new UIRankingItemData(
            it,
            leagueUpIconName: next is not null && leagues.IsCheckLeagueUp(packet.Side, next.LeagueType, it.Score)
                ? $"icon_{next.Icon}"
                : ""
        ));
    }
}

using Vimra.Engine;
using static Vimra.Game.P_MailData;

namespace Vimra.Game;

/// <summary>
/// Shows the results of the last season one after the other: a new league, the rank in the season, the rank in the group, and the
/// new group.
/// </summary>
public sealed class UIChallengeNoticePopup : UIPopupBase
{
    public SpriteImageLoader imgLoader;
    public UIChallengeLeagueUpRewardNoticePopup leagueUpPopup;
    public UIChallengeRewardNoticePopup rewardPopup;
    public UIChallengeGroupAssignNoticePopup groupAssignPopup;

    /// <summary>Tells that the rewards of the page are in the mail. Hidden once they have been collected.</summary>
    public Text txtInMail;

    /// <summary>Shows the league's letters for a side, and marks them as read.</summary>
    public void ShowNews(SideType side)
    {
        var hub = NetworkManager.ins;
        var season = hub.userData.ChallengeData.GetSeasonData(side);
        var news = new List<(Action Show, bool IsInMail)>();
        AddLatest<P_MailExtraChallengeLeagueUP>("Challenge_LeagueUp", it => it.Side == side, leagueUpPopup.Show);
        AddLatest<P_MailExtraChallengeSeason>("Challenge_Rank", it => it.Side == side, rewardPopup.Show);
        AddLatest<P_MailExtraChallengeGroup>("Challenge_LeagueGroup", it => it.Side == side, rewardPopup.Show);
        if (!season.New && news.Count == 0)
            return;
        season.New = false;
        pages = new(news.Append((() => groupAssignPopup.Show(side), false)));
        Show();
        imgLoader.Load(
            ResourceManager.TEXTURE_LOBBY_PATH,
            side == SideType.DarkSide ? "img_league_up_dark.png" : "img_league_up_light.png",
            SpriteImageLoader.KeepSize
        );
        NextShow();

        // Adds a page for the latest unread letter of a kind. All letters of that kind are marked as read.
        void AddLatest<T>(string type, Func<T, bool> isOfSide, Action<T> show)
        {
            Action? latest = null;
            bool isInMail = false;
            foreach (
                var mail in hub.MailList.Where(it => !it.Read && it.MailType == type).OrderBy(static it => it.Date)
            )
                if (Json.TryRead(mail.Extra, out T extra) && isOfSide(extra))
                {
                    latest = () => show(extra);
                    isInMail = !mail.Rewarded;
                    hub.SendReadMail(mail.MailID);
                }
            if (latest is not null)
                news.Add((latest, isInMail));
        }
    }

    /// <summary>Shows the next page, or closes the popup after the last one.</summary>
    public void NextShow()
    {
        if (pages.Count == 0)
        {
            Hide();
            return;
        }
        foreach (var it in (Component[])[leagueUpPopup, rewardPopup, groupAssignPopup])
            it.SetActive(false);
        var (show, isInMail) = pages.Dequeue();
        txtInMail.SetActive(isInMail);
        show();
    }

    protected override void ClickBack() => NextShow();

    // The pages that follow, and whether the rewards of each are still in the mail.
    Queue<(Action Show, bool IsInMail)> pages = [];
}

/// <summary>The page for a new league.</summary>
public sealed class UIChallengeLeagueUpRewardNoticePopup : Component
{
    public Text txtLeague;
    public ChallengeLeagueMark LeagueMark;
    public LeagueGiftPlace[] objRewards = [];

    public void Show(P_MailExtraChallengeLeagueUP leagueUp)
    {
        SetActive(true);
        SoundManager.Instance.UIPlaySound(RiseSound);
        var data = PLAY_DATA.ins.dataChallenge;
        var league = data.GetLeagueUpIndexData(leagueUp.Side, leagueUp.LeagueType);
        txtLeague.Value = data.NameOf(leagueUp.Side, leagueUp.LeagueType);
        LeagueMark.SetData(leagueUp.Side, leagueUp.LeagueType, isSmall: false);
        LeagueGiftPlace.SetData(objRewards, league);
    }

    const int RiseSound = 90012;
}

/// <summary>The page for a rank in the season or in the group, with its reward.</summary>
public sealed class UIChallengeRewardNoticePopup : Component
{
    public Text txtDesc;
    public Text txtMessage;
    public Node objHighRank;
    public PolygonGraphic medal;
    public Text txtHightRank;
    public Node objLowRank;
    public Text txtLowRank;
    public Node objGroupRank;
    public ChallengeLeagueMark LeagueMark;
    public Text txtGroupLeague;
    public Text txtGroupNo;

    /// <summary>The title for the first ranks of a season.</summary>
    public Node objHonour;
    public Image imgHonour;
    public Text txtHonour;
    public LeagueGiftPlace[] objRewards = [];

    public void Show(P_MailExtraChallengeSeason season)
    {
        var data = PLAY_DATA.ins;
        var colour = UIRankingItemData.MedalOf(season.Ranking);
        Show(colour is null ? objLowRank : objHighRank);
        medal.Color = colour ?? Color.White;
        txtLowRank.Value = txtHightRank.Value = $"{season.Ranking}";
        txtDesc.Value = Text.Strings(PLAY_DATA.SM_ChallengeHighRankingReward);
        txtMessage.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_ChallengeHighRanking), season.Ranking);
        if (data.dataChallenge.GetHonorIndexData(season.Side, season.Ranking) is { } title)
        {
            objHonour.SetActive(true);
            imgHonour.SpriteName = title.Icon;
            txtHonour.Value = Utility.GetString(title.StringId, data.strChallengeHonor, isName: true);
        }
        LeagueGiftPlace.SetData(objRewards, data.dataChallenge.GetRankingRewardIndexData(season.Side, season.Ranking));
    }

    public void Show(P_MailExtraChallengeGroup group)
    {
        var data = PLAY_DATA.ins.dataChallenge;
        string league = data.NameOf(group.Side, group.LeagueType);
        Show(objGroupRank);
        LeagueMark.SetData(group.Side, group.LeagueType, isSmall: false);
        txtGroupLeague.Value = league;
        txtGroupNo.Value = Utility.Fill(Text.Strings("SM_ChallengeChannel"), group.GroupNO);
        txtDesc.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_ChallengeGroupReward), group.Ranking);
        txtMessage.Value = Utility.Fill(
            Text.Strings(PLAY_DATA.SM_ChallengeGroupRewardGet),
            league,
            group.GroupNO,
            group.Ranking
        );
        LeagueGiftPlace.SetData(objRewards, data.GetGroupRewardIndexData(group.Side, group.LeagueType, group.Ranking));
    }

    const int GiftSound = 90013;

    void Show(Node place)
    {
        // This restarts the animation, if the page has already been shown.
        SetActive(false);
        SetActive(true);
        foreach (var it in (Node[])[objHighRank, objLowRank, objGroupRank, objHonour])
            it.SetActive(it == place);
        SoundManager.Instance.UIPlaySound(GiftSound);
    }
}

/// <summary>The page for the player's group of this season.</summary>
public sealed class UIChallengeGroupAssignNoticePopup : Component
{
    public Text txtLeague;
    public Text txtGroupNo;

    /// <summary>Tells how to get to the next league. Hidden in the highest one.</summary>
    public Text txtNext;
    public ChallengeLeagueMark LeagueMark;

    public void Show(SideType side)
    {
        SetActive(true);
        var season = NetworkManager.ins.userData.ChallengeData.GetSeasonData(side);
        var data = PLAY_DATA.ins.dataChallenge;
        txtLeague.Value = data.NameOf(side, season.LeagueType);
        txtNext.SetActive(data.GetLeagueUpIndexData(side, season.LeagueType + 1) is not null);
        txtGroupNo.Value = Utility.Fill(Text.Strings("SM_ChallengeChannel"), season.GroupNO);
        LeagueMark.SetData(side, season.LeagueType, isSmall: false);
    }
}

/// <summary>A reward with its name.</summary>
public sealed class LeagueGiftPlace : Component
{
    public UILobbyItemIcon rewards;
    public Text txtItem;

    public static void SetData(LeagueGiftPlace[] places, CHALLENGE_REWARD_DATA_BASE? row)
    {
        UILobbyChallengeRewardItem.ShowGifts(row, [.. places.Select(static it => it.rewards)]);
        Name(places[0], row?.RewardType1, row?.RecordId1);
        Name(places[1], row?.RewardType2, row?.RecordId2);

        static void Name(LeagueGiftPlace place, RewardType? type, int? record)
        {
            place.SetActive(type is not (null or RewardType.None));
            place.txtItem.Value = UILobbyItemIcon.NameOf(type ?? RewardType.None, $"{record}");
        }
    }
}

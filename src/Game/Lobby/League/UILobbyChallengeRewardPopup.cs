using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the league's rewards for ranks and for new leagues.</summary>
public class UILobbyChallengeRewardPopup : UIPopupBase
{
    public enum ChallengeRewardType
    {
        /// <summary>For reaching a league.</summary>
        LeagueUp,

        /// <summary>For a rank among all players of the season.</summary>
        Season,

        /// <summary>For a rank in the player's group.</summary>
        SeasonGroup,
    }

    public SpriteImageLoader imgLoader;
    public UIReuseGrid grid;

    /// <summary>Shows the rewards for the best players of a season.</summary>
    public void ShowSeason(SideType side)
    {
        Show();
        Fill(side, ChallengeRewardType.Season, league: -1);
    }

    /// <summary>Fills the list with all rewards of a type.</summary>
    /// <param name="league">The player's league; -1 for rewards that don't depend on it.</param>
    protected void Fill(SideType side, ChallengeRewardType type, int league)
    {
        imgLoader.Load(
            ResourceManager.TEXTURE_LOBBY_PATH,
            UILobbyChallengeLeague.PictureOf(side),
            SpriteImageLoader.KeepSize
        );
        int score = NetworkManager.ins.userData.ChallengeData.GetSeasonScore(side);
        grid.ChangeItem(
            PLAY_DATA
                .ins.dataChallenge.GetRewardData(side, type, league)
                .Select(it => new LeagueGift(it, league, score))
        );
        grid.PlayIntro();
    }
}

/// <summary>The reward for a league or for ranks.</summary>
/// <param name="Row">The row of the reward; a <see cref="CHALLENGE_LEAGUE_DATA"/> for a league.</param>
/// <param name="League">The player's league.</param>
/// <param name="Score">The player's score in this season.</param>
public sealed record LeagueGift(CHALLENGE_REWARD_DATA_BASE Row, int League, int Score)
{
    /// <summary>The number of first ranks that have a medal.</summary>
    public const int Medals = 3;

    /// <summary>The league that the reward is for; null if it is for ranks.</summary>
    public CHALLENGE_LEAGUE_DATA? Rise => Row as CHALLENGE_LEAGUE_DATA;

    /// <summary>Whether the player has reached the league.</summary>
    public bool IsReached => Rise?.LeagueType <= League;

    /// <summary>Whether this is the next league to reach.</summary>
    public bool IsNext => Rise?.LeagueType == League + 1;

    /// <summary>Whether the reward is for a single rank that has a medal.</summary>
    public bool IsForMedal => Row.RankMin == Row.RankMax && Row.RankMin is >= 1 and <= Medals;
}

/// <summary>A reward in the list. Leagues stand on a line that lights up to the player's league.</summary>
public sealed class UILobbyChallengeRewardItem : UIReuseScrollViewCell<LeagueGift>
{
    public Node objNextLeagueFrame;
    public Node objRanking;
    public Node objHighRanking;
    public Image imgScab;
    public Node objLowRanking;
    public Text txtLowRanking;
    public Node objLeagueType;

    /// <summary>The line to the next league.</summary>
    public Image up;
    public ChallengeLeagueMark LeagueMark;
    public Text txtLeagueName;
    public Text txtScore;
    public Text txtToGo;
    public UILobbyItemIcon[] rewards = [];
    public Node objRewarded;

    /// <summary>The tick on the first of two rewards.</summary>
    public Node tickOfTwo;

    public override void ResetData()
    {
        var row = m_Data.Row;
        objNextLeagueFrame.SetActive(m_Data.IsNext);
        objRanking.SetActive(m_Data.Rise is null);
        objLeagueType.SetActive(m_Data.Rise is not null);
        objRewarded.SetActive(m_Data.IsReached);
        tickOfTwo.SetActive(row.RewardType2 != RewardType.None);
        if (m_Data.Rise is { } league)
            ShowLeague(league);
        else
            ShowPlace(row);
        ShowGifts(row, rewards);
    }

    /// <summary>Shows a single rank as a medal if it has one, others as numbers.</summary>
    void ShowPlace(CHALLENGE_REWARD_DATA_BASE row)
    {
        objHighRanking.SetActive(m_Data.IsForMedal);
        objLowRanking.SetActive(!m_Data.IsForMedal);
        imgScab.SpriteName = m_Data.IsForMedal ? $"icon_rank_0{row.RankMin}_b" : "blank";
        txtLowRanking.Value = row.RankMin == row.RankMax ? $"{row.RankMin}" : $"{row.RankMin} - {row.RankMax}";
    }

    /// <summary>Shows the one or two gifts of a reward.</summary>
    internal static void ShowGifts(CHALLENGE_REWARD_DATA_BASE? row, UILobbyItemIcon[] icons)
    {
        Show(icons[0], row?.RewardType1 ?? RewardType.None, row?.RecordId1 ?? 0, row?.Stack1 ?? 0);
        Show(icons[1], row?.RewardType2 ?? RewardType.None, row?.RecordId2 ?? 0, row?.Stack2 ?? 0);

        static void Show(UILobbyItemIcon icon, RewardType type, int record, int count)
        {
            icon.SetActive(type != RewardType.None);
            if (type != RewardType.None)
                icon.SetData(type, $"{record}", count);
        }
    }

    void ShowLeague(CHALLENGE_LEAGUE_DATA league)
    {
        var data = PLAY_DATA.ins;
        // The highest league has no line upwards.
        up.SetActive(data.dataChallengeLeaue.GetData(league.Side, league.LeagueType + 1) is not null);
        up.Color = m_Data.League > league.LeagueType ? Color.Accent : Color.White.WithAlpha(UnlitAlpha);
        LeagueMark.SetData(league.Side, league.LeagueType);
        // Leagues that are still far away are dim, and the next one is larger.
        LeagueMark.imgLeague.Alpha = m_Data.IsReached || m_Data.IsNext ? 1 : FarAlpha;
        LeagueMark.Node.LocalScale = new Vector3(m_Data.IsNext ? NextScale : 1);
        txtLeagueName.Value = data.dataChallenge.NameOf(league.Side, league.LeagueType);
        txtScore.Value = $"{league.Score:#,0}";
        int left = league.Score - m_Data.Score;
        txtToGo.SetActive(m_Data.IsNext);
        txtToGo.Value =
            left > 0
                ? Utility.Fill(Text.Strings("SM_ChallengeToGo"), $"{left:#,0}")
                : Text.Strings("SM_ChallengeRises");
    }

    // The alpha of the icons of leagues that are still far away.
    const float FarAlpha = 0.5f;

    // The alpha of the line above the player's league.
    const float UnlitAlpha = 0.2f;

    // The scale of the next league's icon.
    const float NextScale = 1.17f;
}

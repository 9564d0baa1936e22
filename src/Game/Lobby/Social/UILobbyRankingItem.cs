using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A player's entry in a ranking of any kind.</summary>
/// <param name="board">The kind of the ranking; <see cref="BoardType.Max"/> for those of the league and of planets.</param>
/// <param name="iconName">The icon beside the score.</param>
/// <param name="leagueUpIconName">The icon of the next league; empty if the score isn't sufficient for it.</param>
public sealed record UIRankingItemData(
    P_RankingData pData,
    BoardType board = BoardType.Max,
    string iconName = "",
    string leagueUpIconName = ""
)
{
    /// <summary>The colour of a rank; null for all but the first three.</summary>
    public static Color? MedalOf(int rank) =>
        rank switch
        {
            1 => Color.Named("g5"),
            2 => Color.Named("soft"),
            3 => Color.Named("solace"),
            _ => null,
        };

    public bool IsOwn => pData.UserID == NetworkManager.ins.userData._id;

    /// <summary>The rank as text; "-" for players without a score.</summary>
    public string Place => pData.Score > 0 ? $"{pData.Ranking:#,0}" : "-";

    /// <summary>The colour of the first three ranks; null for all others, and in the list of the league's best flights.</summary>
    public Color? Medal => board != BoardType.Challenge && pData.Score > 0 ? MedalOf(pData.Ranking) : null;

    /// <summary>
    /// The level in achievements, for their ranking; 0 for others. The score is the progress towards the next level.
    /// </summary>
    public int AchievementLevel => board == BoardType.AchievementLV ? Achieved.Level : 0;

    public string Score => $"{(board == BoardType.AchievementLV ? Achieved.Exp : pData.Score):#,0}";

    public string Flag => PLAY_DATA.ins.dataFlagImage.SpriteOf(pData.CountryCode);

    (int Level, int Exp) Achieved => PLAY_DATA.ins.lvQuest.LevelAt(pData.Score);
}

/// <summary>A player in a ranking. The first three are highlighted.</summary>
public sealed class UILobbyRankingItem : UIReuseScrollViewCell<UIRankingItemData>
{
    public Image light;
    public Node objMyRanking;
    public ButtonObject btnMore;
    public Text txtRanking;
    public PlayerPortrait thumbnail;
    public Node objScab;
    public Image imgScab;
    public Text txtNickName;
    public Image imgFlag;
    public Text txtGuildName;

    /// <summary>Shown in the ranking of achievements.</summary>
    public Text txtAchievementLv;
    public Image imgIcon;
    public Text txtScore;
    public Image objLeagueUpLabel;

    /// <summary>Whether the player's own entry has a frame, and details in the league.</summary>
    public bool marksOwn = true;

    /// <summary>Called when the player presses the entry for details.</summary>
    public Action<UIRankingItemData>? m_OnMore;

    public override void ResetData()
    {
        var who = m_Data.pData;
        var account = NetworkManager.ins.userData;
        var medal = m_Data.Medal;
        light.SetActive(medal is not null);
        light.Color = (medal ?? Color.White).WithAlpha(who.Ranking == 1 ? FirstLight : MedalLight);
        objScab.SetActive(medal is not null);
        imgScab.Color = medal ?? Color.White;
        thumbnail.Show(m_Data.IsOwn ? account.Thumbnail : who.Thumbnail);
        thumbnail.Light(medal);
        thumbnail.Node.LocalScale = new(medal is not null && who.Ranking == 1 ? FirstHead : 1);
        txtRanking.Value = m_Data.Place;
        txtRanking.Style = who.Ranking < LongRank ? "title" : "strong";
        txtRanking.Color = medal ?? (m_Data.IsOwn ? Color.Accent : Color.Named("paper"));
        txtNickName.Value = m_Data.IsOwn ? account.Name : who.Name;
        txtGuildName.Value = Utility.GetGuildName(m_Data.IsOwn ? account.GuildName : who.GuildName);
        imgFlag.SpriteName = m_Data.Flag;
        ShowScore();
        objMyRanking.SetActive(m_Data.IsOwn && marksOwn);
        btnMore.SetActive(!m_Data.IsOwn || marksOwn && m_Data.board == BoardType.Max);
    }

    public void ClickMore() => m_OnMore?.Invoke(m_Data);

    // The strength of the light behind the first player, and behind the second and third.
    const float FirstLight = 0.4f;
    const float MedalLight = 0.18f;

    /// <summary>The size of the first player's portrait, compared with the others.</summary>
    const float FirstHead = 88 / 72f;

    /// <summary>From this rank on, the number is too long for the large letters.</summary>
    const int LongRank = 1000;

    void ShowScore()
    {
        txtAchievementLv.SetActive(m_Data.AchievementLevel > 0);
        txtAchievementLv.Value = Utility.Fill(Text.Strings("SM_Level"), m_Data.AchievementLevel);
        imgIcon.SetActive(m_Data.iconName.Length > 0 && m_Data.board != BoardType.Challenge);
        imgIcon.SpriteName = m_Data.iconName;
        txtScore.Value = m_Data.Score;
        objLeagueUpLabel.SetActive(m_Data.leagueUpIconName.Length > 0);
        if (m_Data.leagueUpIconName.Length > 0)
            objLeagueUpLabel.SpriteName = m_Data.leagueUpIconName;
    }
}

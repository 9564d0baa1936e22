using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A pilot's place in a ranking, whatever is ranked.</summary>
/// <param name="board">What a ranking counts; <see cref="BoardType.Max"/> for those of the league and of planets.</param>
/// <param name="iconName">Its own sign, for the score.</param>
/// <param name="leagueUpIconName">The mark of the next league, for who has the score for it.</param>
public sealed record UIRankingItemData(
    P_RankingData pData,
    BoardType board = BoardType.Max,
    string iconName = "",
    string leagueUpIconName = ""
)
{
    public bool IsOwn => pData.UserID == NetworkManager.ins.userData._id;

    /// <summary>Who has no score yet has no place.</summary>
    public string Place => pData.Score > 0 ? $"{pData.Ranking:#,0}" : "-";

    /// <summary>The colour of the first three places; none for all others, and where the best league flights of all seasons are listed.</summary>
    public Color? Medal =>
        board != BoardType.Challenge && pData is { Score: > 0, Ranking: >= 1 and <= 3 }
            ? Color.Named(
                pData.Ranking switch
                {
                    1 => "g5",
                    2 => "soft",
                    _ => "solace",
                }
            )
            : null;

    /// <summary>Who has come far in achievements has a level; the score is what they have towards the next one.</summary>
    public int AchievementLevel => board == BoardType.AchievementLV ? Achieved.Level : 0;

    public string Score => $"{(board == BoardType.AchievementLV ? Achieved.Exp : pData.Score):#,0}";

    public string Flag
    {
        get
        {
            var flags = PLAY_DATA.ins.dataFlagImage.m_Dic;
            return (
                    flags.GetValueOrDefault(pData.CountryCode.ToUpperInvariant()) ?? flags.GetValueOrDefault("Default")
                )?.Image
                ?? "blank";
        }
    }

    (int Level, int Exp) Achieved => PLAY_DATA.ins.lvQuest.LevelAt(pData.Score);
}

/// <summary>A pilot in a ranking. The first three stand in light of their own.</summary>
public sealed class UILobbyRankingItem : UIReuseScrollViewCell<UIRankingItemData>
{
    public Image light;
    public Node objMyRanking;
    public ButtonObject btnMore;
    public Text txtRanking;
    public PilotFace thumbnail;
    public Node objScab;
    public Image imgScab;
    public Text txtNickName;
    public Image imgFlag;
    public Text txtGuildName;

    /// <summary>Of the achievements' ranking.</summary>
    public Text txtAchievementLv;
    public Image imgIcon;
    public Text txtScore;
    public Image objLeagueUpLabel;

    /// <summary>A press asks for more about them.</summary>
    public Action<UIRankingItemData>? m_OnMore;

    public override void ResetData()
    {
        var (who, account, medal) = (m_Data.pData, NetworkManager.ins.userData, m_Data.Medal);
        light.SetActive(medal is not null);
        light.Color = (medal ?? Color.White).WithAlpha(who.Ranking == 1 ? 0.4f : 0.18f);
        objScab.SetActive(medal is not null);
        imgScab.Color = medal ?? Color.White;
        thumbnail.Show(m_Data.IsOwn ? account.Thumbnail : who.Thumbnail);
        thumbnail.Light(medal);
        thumbnail.Node.LocalScale = new(medal is not null && who.Ranking == 1 ? FirstHead : 1);
        txtRanking.Value = m_Data.Place;
        txtRanking.Style = who.Ranking < 1000 ? "title" : "strong";
        txtRanking.Color = medal ?? (m_Data.IsOwn ? Color.Accent : Color.Named("paper"));
        txtNickName.Value = m_Data.IsOwn ? account.Name : who.Name;
        txtGuildName.Value = Utility.GetGuildName(m_Data.IsOwn ? account.GuildName : who.GuildName);
        imgFlag.SpriteName = m_Data.Flag;
        ShowScore();
        objMyRanking.SetActive(m_Data.IsOwn);
        // The league tells of the player's own flights too.
        btnMore.SetActive(!m_Data.IsOwn || m_Data.board == BoardType.Max);
    }

    public void ClickMore() => m_OnMore?.Invoke(m_Data);

    const float FirstHead = 88 / 72f;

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

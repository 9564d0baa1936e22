using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Somebody's place in a ranking.</summary>
/// <param name="leagueUpIconName">The mark of the next league, for who has the score for it.</param>
public sealed record UIRankingItemData(P_RankingData pData, string leagueUpIconName = "")
{
    public bool IsOwn => pData.UserID == NetworkManager.ins.userData._id;
}

/// <summary>A line of a ranking. The first three have a medal instead of the number.</summary>
public sealed class UILobbyRankingItem : UIReuseScrollViewCell<UIRankingItemData>
{
    public Node objMyRanking;
    public Text txtRanking;
    public Image imgScab;

    /// <summary>A light behind the first one.</summary>
    public Node objScabP_FX;
    public ProfileImage thumbnail;
    public Image imgFlag;
    public Text txtNickName;
    public Text txtGuildName;
    public Text txtScore;
    public Image objLeagueUpLabel;

    /// <summary>A press asks for more about them.</summary>
    public Action<UIRankingItemData>? m_OnMore;

    public override void ResetData()
    {
        var (data, who) = (PLAY_DATA.ins, m_Data.pData);
        bool isMedal = who is { Score: > 0, Ranking: >= 1 and <= 3 };
        objMyRanking.SetActive(m_Data.IsOwn);
        txtRanking.SetActive(!isMedal);
        txtRanking.Value = who.Score > 0 ? $"{who.Ranking}" : "-";
        imgScab.SetActive(isMedal);
        if (isMedal)
            imgScab.SpriteName = $"icon_rank_0{who.Ranking}";
        objScabP_FX.SetActive(isMedal && who.Ranking == 1);
        if (data.dataThumbnail.dic.TryGetValue(Utility.ToId(who.Thumbnail), out var portrait))
            thumbnail.SetProfile(data.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
        imgFlag.SpriteName = data.dataFlagImage.SpriteOf(who.CountryCode);
        txtNickName.Value = who.Name;
        txtGuildName.Value = Utility.GetGuildName(who.GuildName);
        txtScore.Value = $"{who.Score:#,0}";
        objLeagueUpLabel.SetActive(m_Data.leagueUpIconName.Length > 0);
        if (m_Data.leagueUpIconName.Length > 0)
            objLeagueUpLabel.SpriteName = m_Data.leagueUpIconName;
    }

    public void ClickMore() => m_OnMore?.Invoke(m_Data);
}

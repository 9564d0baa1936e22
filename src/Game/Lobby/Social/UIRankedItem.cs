using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A pilot's place in a ranking.</summary>
/// <param name="Icon">The ranking's own sign, for the score.</param>
public sealed record UIRankedData(P_RankingData pData, BoardType Board, string Icon)
{
    public bool IsOwn => pData.UserID == NetworkManager.ins.userData._id;

    /// <summary>Who has no score yet has no place.</summary>
    public string Place => pData.Score > 0 ? $"{pData.Ranking:#,0}" : "-";

    /// <summary>The colour of the first three places; none for all others.</summary>
    public Color? Medal =>
        pData is { Score: > 0, Ranking: >= 1 and <= 3 }
            ? Color.Named(
                pData.Ranking switch
                {
                    1 => "g5",
                    2 => "soft",
                    _ => "solace",
                }
            )
            : null;

    public string Score => $"{pData.Score:#,0}";

    public string Flag => PLAY_DATA.ins.dataFlagImage.SpriteOf(pData.CountryCode);
}

/// <summary>A pilot in a ranking. The first three stand in light of their own.</summary>
public sealed class UIRankedItem : UIReuseScrollViewCell<UIRankedData>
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
    public Image imgIcon;
    public Text txtScore;

    /// <summary>A press asks for more about them.</summary>
    public Action<UIRankedData>? More;

    public override void ResetData()
    {
        var (who, account) = (m_Data.pData, NetworkManager.ins.userData);
        var medal = m_Data.Medal;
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
        imgIcon.SetActive(m_Data.Board != BoardType.Challenge);
        imgIcon.SpriteName = m_Data.Icon;
        txtScore.Value = m_Data.Score;
        objMyRanking.SetActive(m_Data.IsOwn);
        btnMore.SetActive(!m_Data.IsOwn);
    }

    public void ClickMore() => More?.Invoke(m_Data);

    const float FirstHead = 88 / 72f;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup about a player from a ranking.</summary>
public sealed class UIRankingUserMorePopup : PlayerPopup
{
    public Image shine;
    public Node imgCrown;
    public Image imgScab;
    public Text txtRanking;
    public Image imgIcon;
    public Text txtScore;

    /// <summary>The name of the ranking, or the level in achievements.</summary>
    public Text txtBoard;

    public void Show(P_UserVisitData host, string board, UIRankingItemData row)
    {
        ShowBase(host.Name is { Length: > 0 } name ? name : host._id, host.GuildName, host.Thumbnail, host.Level);
        Get<PlayerButtons>()!.Show(host);
        var medal = row.Medal;
        imgCrown.SetActive(medal is not null);
        imgScab.Color = medal ?? Color.White;
        shine.Color = (medal ?? Color.Accent).WithAlpha(0.5f);
        thumbnail.Light(medal);
        txtRanking.Value = row.Place;
        imgIcon.SetActive(row.iconName.Length > 0);
        imgIcon.SpriteName = row.iconName;
        txtScore.Value = row.Score;
        // In achievements the level is shown instead of the ranking's name.
        txtBoard.Value =
            row.AchievementLevel > 0 ? Utility.Fill(Text.Strings("SM_Level"), row.AchievementLevel) : board;
        Show();
    }
}

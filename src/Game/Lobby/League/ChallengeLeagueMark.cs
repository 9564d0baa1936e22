using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The icon of a league. From the third league on it glows, and the two highest leagues have an effect of their own.
/// </summary>
public sealed class ChallengeLeagueMark : Component
{
    public Animator anim;
    public Image imgLeague;
    public Image imgGlow;

    /// <summary>The effects of the two highest leagues.</summary>
    public Image[] objP_FXs = [];

    /// <param name="league">The number of the league, from 1. If the tables don't have it, the icon is blank.</param>
    /// <param name="isSmall">Whether the simple icon for small sizes is shown.</param>
    public void SetData(SideType side, int league, bool isSmall = true)
    {
        string icon = PLAY_DATA.ins.dataChallenge.GetLeagueUpIndexData(side, league)?.Icon ?? "";
        imgLeague.SpriteName =
            icon.Length == 0 ? "blank"
            : isSmall ? $"{icon}_s"
            : $"{icon}_b";
        for (int i = 0; i < objP_FXs.Length; i++)
            objP_FXs[i].SetActive(league == FirstWithEffect + i);
        anim.Play(league < FirstGlow ? "Glow_Idle" : "Glow_Loop");
        if (league >= FirstGlow)
            imgGlow.Color = col_Glows[Math.Min(league - FirstGlow, col_Glows.Length - 1)] with { A = imgGlow.Alpha };
    }

    // The first league that glows.
    const int FirstGlow = 3;

    // The first league with an effect of its own.
    const int FirstWithEffect = 5;

    // The colours of the glow, from the third league on.
    static readonly Color[] col_Glows =
    [
        Color.Parse("#B20101"),
        Color.Parse("#75ABF5"),
        Color.Parse("#4EB7ED"),
        Color.Parse("#3462FF"),
    ];
}

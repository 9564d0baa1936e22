using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The mark of a league. From the third on it glows, and the two highest have a light of their own.</summary>
public sealed class ChallengeLeagueMark : Component
{
    public Animator anim;
    public Image imgLeague;
    public Image imgGlow;
    public Image[] objP_FXs = [];

    /// <param name="isSmall">Its simple form, for little room.</param>
    public void SetData(SideType side, int league, bool isSmall = true)
    {
        string icon = PLAY_DATA.ins.dataChallenge.GetLeagueUpIndexData(side, league)?.Icon ?? "";
        imgLeague.SpriteName =
            icon.Length == 0 ? "blank"
            : isSmall ? $"{icon}_s"
            : $"{icon}_b";
        for (int i = 0; i < objP_FXs.Length; i++)
            objP_FXs[i].SetActive(league == FirstLight + i);
        imgGlow.Color = Color.Named(side == SideType.DarkSide ? "vigil" : "solace") with { A = imgGlow.Alpha };
        anim.Play(league < FirstGlow ? "Glow_Idle" : "Glow_Loop");
    }

    const int FirstGlow = 3;
    const int FirstLight = 5;
}

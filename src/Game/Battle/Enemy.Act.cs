namespace Vimra.Game;

public partial class Enemy
{
    /// <summary>What an enemy is doing.</summary>
    public enum ACT
    {
        NONE = -1,
        WAIT,
        BATTLE,
        INTRO,
        OUTTRO,
        RETURN,
        STANBY,
        MAX,
    }
}

using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Time passes as usual again: in battle, as fast as the player has chosen. While the battle rests it stands still.</summary>
    public void SetTimeScaleOne()
    {
        if (PlayManager.ins is not { } battle)
            Time.Scale = 1;
        else if (!battle.mgrUI.pause.IsTimeHeld)
            Time.Scale = GetOption(OP_KEY.PLAY_SPEED);
    }
}

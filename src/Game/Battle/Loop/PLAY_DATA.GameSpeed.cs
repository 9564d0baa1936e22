using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// Ends slow motion. In a battle time passes as fast as the player has chosen, and stands still while the battle rests.
    /// </summary>
    public void SetTimeScaleOne()
    {
        if (PlayManager.ins is not { } battle)
            Time.Scale = 1;
        else if (!battle.mgrUI.pause.IsTimeHeld)
            Time.Scale = GetOption(OP_KEY.PLAY_SPEED);
    }
}

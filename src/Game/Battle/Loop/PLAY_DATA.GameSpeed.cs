using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>Time passes as usual again: in battle, as fast as the player has chosen.</summary>
    public void SetTimeScaleOne() => Time.Scale = PlayManager.ins == null ? 1 : GetOption(OP_KEY.PLAY_SPEED);
}

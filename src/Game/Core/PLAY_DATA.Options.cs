namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The options as they are now; none until they have been read.</summary>
    public Dictionary<OP_KEY, float>? dicOption;
}

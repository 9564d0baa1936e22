using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The game's registry: all tables and texts, the options, and what is being played. It lives from the first scene to the end.
/// </summary>
public partial class PLAY_DATA : Component
{
    /// <summary>The live registry. Nobody asks before there is one.</summary>
    public static PLAY_DATA ins => live.OrNull()!;

    static PLAY_DATA? live;

    protected override void OnCreated() => live = this;
}

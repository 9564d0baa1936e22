using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The very first flight, before there is an account. The lobby doesn't offer it, and the server isn't told of it.
/// </summary>
public sealed class FirstFlightMode : NoMode
{
    public override PLAYMODE Id => PLAYMODE.FIRST_TUTORIAL;
}

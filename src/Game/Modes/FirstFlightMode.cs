using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The first flight of all, before there is an account: no lobby offers it, and no server hears of it.</summary>
public sealed class FirstFlightMode : NoMode
{
    public override PLAYMODE Id => PLAYMODE.FIRST_TUTORIAL;
}

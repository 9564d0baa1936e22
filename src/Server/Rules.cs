global using static Vimra.Server.Rules;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The tables that all answers need.</summary>
static class Rules
{
    /// <summary>The tables of the game, which the client has too.</summary>
    public static PLAY_DATA Tables => PLAY_DATA.ins;
}

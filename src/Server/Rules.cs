global using static Vimra.Server.Rules;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The tables and values that all answers need.</summary>
static class Rules
{
    /// <summary>The tables of the game, which the client has too.</summary>
    public static PLAY_DATA Tables => PLAY_DATA.ins;

    /// <summary>A whole number from the table of values that tune the game.</summary>
    public static int Value(string key, int otherwise) => (int)Tables.dataSystem.GetValue(key, otherwise);
}

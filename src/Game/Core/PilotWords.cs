namespace Vimra.Game;

/// <summary>
/// The lines of the game's own pilots in chats and letters. They are stored and sent as numbers, so that each player of a machine
/// reads them in their own language.
/// </summary>
public static class PilotWords
{
    /// <summary>The form in which a line is stored.</summary>
    /// <param name="id">The number of its text in the table of the pilots' lines or in that of the guilds.</param>
    /// <param name="name">The name that the text has a place for.</param>
    public static string Encode(int id, string name = "") => $"{Mark}{id}:{name}";

    /// <summary>A stored line in the player's language. Texts of players are returned as they are.</summary>
    public static string Decode(string text)
    {
        if (!text.StartsWith(Mark) || text.IndexOf(':') is not (> 0 and var at))
            return text;
        int id = Utility.ToId(text[1..at]);
        var row =
            PLAY_DATA.ins.strPilotTalk.dic.GetValueOrDefault(id)
            ?? PLAY_DATA.ins.strGuildTalk.dic.GetValueOrDefault(id);
        return Utility.Fill(row?.name is { Length: > 0 } words ? words : row?.Value, text[(at + 1)..]);
    }

    // Players can't type this character.
    const char Mark = '\u0002';
}

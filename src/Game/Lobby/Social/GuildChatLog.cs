namespace Vimra.Game;

/// <summary>
/// The chat of the player's guild, newest lines first. It is cleared when the player joins another guild, because each guild
/// numbers its own lines.
/// </summary>
public sealed class GuildChatLog
{
    public IReadOnlyList<P_GdChatData> Lines => lines;

    /// <summary>The id of the guild.</summary>
    public string Guild { get; private set; } = "";

    /// <summary>The id of the newest line; 0 for none.</summary>
    public long Last => lines is [var newest, ..] ? newest.ID : 0;

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public void Enter(string guild)
    {
        if (Guild == guild)
            return;
        Guild = guild;
        lines.Clear();
        Version++;
    }

    /// <param name="guild">The guild that the lines belong to. They are ignored if the player has left it meanwhile.</param>
    public void Add(string guild, IEnumerable<P_GdChatData> said)
    {
        if (guild == Guild && CHAT_DATA_LIST.Merge(lines, said))
            Version++;
    }

    readonly List<P_GdChatData> lines = [];
}

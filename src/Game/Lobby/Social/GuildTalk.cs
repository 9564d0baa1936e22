namespace Vimra.Game;

/// <summary>What has been said in the player's guild, newest first. Each guild counts its own lines, and nobody takes them along to another.</summary>
public sealed class GuildTalk
{
    public IReadOnlyList<P_GdChatData> Lines => lines;

    /// <summary>Whose talk it is.</summary>
    public string Guild { get; private set; } = "";

    /// <summary>The newest line; 0 for none.</summary>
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

    /// <param name="guild">The one that was asked. The player may have left it before it answered.</param>
    public void Add(string guild, IEnumerable<P_GdChatData> said)
    {
        if (guild == Guild && CHAT_DATA_LIST.Merge(lines, said))
            Version++;
    }

    readonly List<P_GdChatData> lines = [];
}

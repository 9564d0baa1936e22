namespace Vimra.Game;

/// <summary>News that the main menu hasn't told yet. The server sends them only once.</summary>
public sealed class LocalNewsData
{
    /// <summary>News about the player's membership in the guild; null if there are none.</summary>
    public GuildStateNews? Membership;

    /// <summary>The ids of new portraits that no popup has announced.</summary>
    public List<string> Portraits = [];

    /// <summary>Gives the news back to the session that begins.</summary>
    public void Restore(NetworkManager hub)
    {
        hub.userGuildNews = Membership;
        foreach (string id in Portraits)
            hub.newThumbnail.TryAdd(id, false);
    }

    public void Keep(NetworkManager hub) =>
        (Membership, Portraits) = (
            hub.userGuildNews,
            [.. hub.newThumbnail.Where(static it => !it.Value).Select(static it => it.Key)]
        );
}

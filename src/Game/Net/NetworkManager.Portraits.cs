namespace Vimra.Game;

// The portrait that other players see. It makes the player's ships a little stronger.
public sealed partial class NetworkManager
{
    /// <summary>Portraits, and whether a popup has announced them.</summary>
    public readonly Dictionary<string, bool> newThumbnail = [];

    /// <param name="done">Gets the portrait that was worn before.</param>
    public void SendThumbnailChange(int id, Action<string> done) =>
        Send(
            new C2S_Thumbnail { Thumbnail = $"{id}" },
            (S2C_Thumbnail reply) =>
            {
                string before = userData.Thumbnail;
                userData.Thumbnail = reply.Thumbnail;
                PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
                Screens.Publish(ScreenEvent.Account);
                Screens.Publish(ScreenEvent.Ships);
                done(before);
            }
        );

    /// <summary>Marks all portraits as seen.</summary>
    public void ForgetNewPortraits()
    {
        newThumbnail.Clear();
        Screens.Publish(ScreenEvent.Thumbnails);
    }

    [Renewal(RenewalType.RenewalThumbnailList)]
    void UpdateThumbnailData(HashSet<string> value)
    {
        foreach (string id in value.Except(userData.ThumbnailList))
            newThumbnail.TryAdd(id, false);
        userData.ThumbnailList = value;
        Screens.Publish(ScreenEvent.Thumbnails);
    }
}

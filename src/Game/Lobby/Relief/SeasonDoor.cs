using static Vimra.Game.P_PlanetSupportData;

namespace Vimra.Game;

/// <summary>
/// Lets the player into the season that runs. The server is asked which one that is, and closes the one before, if the account is still in
/// it. When it can't, nobody is kept waiting.
/// </summary>
/// <param name="open">The account is in the season that runs.</param>
/// <param name="closed">Gets what the season before has brought, and the planets that the player had in it.</param>
/// <param name="refused">It doesn't open; the text says why, unless the player knows that already.</param>
public sealed class SeasonDoor(
    Action open,
    Action<OrderedDictionary<string, P_RewardData[]>, OrderedDictionary<string, PlanetData>> closed,
    Action<string> refused
)
{
    /// <summary>The player still waits in front of it.</summary>
    public bool IsShut { get; private set; } = true;

    public void Knock()
    {
        (IsShut, tried) = (true, null);
        if (ReliefSeason.Calendar is null)
            Ask();
        else
            Try();
    }

    /// <summary>The player has gone: what the server still answers opens nothing.</summary>
    public void Leave() => (IsShut, visit) = (true, visit + 1);

    /// <summary>The season that was closed last. One that doesn't go then is not closed again and again.</summary>
    int? tried;

    // Counts those who have left.
    int visit;

    static NetworkManager Hub => NetworkManager.ins;

    void Ask()
    {
        int now = visit;
        Hub.SendPlanetSupportSystem(() => If(now, Try))?.OnLost = () => If(now, () => refused(""));
    }

    void Try()
    {
        if (ReliefSeason.IsCurrent)
        {
            IsShut = false;
            open();
            return;
        }
        int season = ReliefSeason.Calendar?.SeasonNO ?? 0;
        if (tried == season)
        {
            refused(Engine.Text.Strings("SM_Planet_SeasonNot"));
            return;
        }
        tried = season;
        PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.ClearAlram();
        // The reply takes them away.
        var planets = Hub.userData.PlanetSupportData.PlanetList;
        int now = visit;
        Hub.SendPlanetSupportCheck(rewards =>
        {
            if (planets.Count > 0)
                If(now, () => closed(rewards, planets));
            If(now, Ask);
        })?.OnLost = () => If(now, () => refused(""));
    }

    void If(int same, Action then)
    {
        if (visit == same)
            then();
    }
}

using static Vimra.Game.P_PlanetSupportData;

namespace Vimra.Game;

/// <summary>
/// Makes sure that the account takes part in the running season before the screen opens. It asks the server for the season, and
/// closes the previous one if the account is still in it.
/// </summary>
/// <param name="open">Called when the account takes part in the running season.</param>
/// <param name="closed">Called with the rewards of the previous season, and the planets that the player supported in it.</param>
/// <param name="refused">Called if that fails. The text tells why; empty if the player has already been told.</param>
public sealed class SeasonEntry(
    Action open,
    Action<OrderedDictionary<string, P_RewardData[]>, OrderedDictionary<string, PlanetData>> closed,
    Action<string> refused
)
{
    /// <summary>Whether the screen is still waiting.</summary>
    public bool IsWaiting { get; private set; } = true;

    /// <summary>Called when the player opens the screen, or when the season has ended meanwhile.</summary>
    public void Begin()
    {
        IsWaiting = true;
        tried = null;
        if (ReliefSeason.Calendar is null)
            Ask();
        else
            Try();
    }

    /// <summary>Called when the player leaves the screen. Later answers of the server are ignored.</summary>
    public void Leave()
    {
        IsWaiting = true;
        visit++;
    }

    /// <summary>The number of the season for which closing was last tried, so that a failure isn't repeated forever.</summary>
    int? tried;

    // The number of the current visit. Answers to questions of an earlier one are ignored.
    int visit;

    static NetworkManager Hub => NetworkManager.ins;

    /// <summary>Asks the server for the season, then tries to open the screen.</summary>
    void Ask()
    {
        int thisVisit = visit;
        Hub.SendPlanetSupportSystem(() => During(thisVisit, Try))?.OnLost = () => During(thisVisit, () => refused(""));
    }

    /// <summary>Opens the screen, or closes the previous season once and asks for the new one.</summary>
    void Try()
    {
        if (ReliefSeason.IsCurrent)
        {
            IsWaiting = false;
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
        // The reply removes the planets from the account.
        var planets = Hub.userData.PlanetSupportData.PlanetList;
        int thisVisit = visit;
        Hub.SendPlanetSupportCheck(rewards =>
        {
            if (planets.Count > 0)
                During(thisVisit, () => closed(rewards, planets));
            During(thisVisit, Ask);
        })?.OnLost = () => During(thisVisit, () => refused(""));
    }

    /// <summary>Runs an action if the player hasn't left since.</summary>
    void During(int thisVisit, Action then)
    {
        if (visit == thisVisit)
            then();
    }
}

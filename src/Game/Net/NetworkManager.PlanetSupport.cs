using PlanetData = Vimra.Game.P_PlanetSupportData.PlanetData;

namespace Vimra.Game;

// Requests about the relief of planets: the season, the ships there, what they earn, and the missions.
public sealed partial class NetworkManager
{
    /// <summary>By planet id, the points of both sides and their best players.</summary>
    public OrderedDictionary<string, P_PlanetGlobalData> dataGlobal = [];

    /// <summary>Asks which season runs.</summary>
    /// <param name="valueLoading">Whether the loading indicator shows.</param>
    public RequestInfo? SendPlanetSupportSystem(Action? done = null, bool valueLoading = true) =>
        Send<S2C_PlanetSupportSystemData>(
            new C2S_PlanetSupportSystemData(),
            reply =>
            {
                PLAY_DATA.ins.m_PlanetSupportSystemData = reply.PlanetSupportSystemData;
                dataGlobal = [];
                UpdateGlobal(reply.PlanetGlobalList);
                done?.Invoke();
            },
            valueLoading
        );

    /// <summary>Closes a season that is over.</summary>
    /// <param name="done">Gets the rewards of the season, by planet id.</param>
    public RequestInfo? SendPlanetSupportCheck(Action<OrderedDictionary<string, P_RewardData[]>> done) =>
        Send<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck(), reply => done(reply.RewardList));

    /// <summary>Sends the first ships to a planet.</summary>
    public void SendPlanetSupportStart(string id, List<int> ships, SideType side, Action done) =>
        Send<S2C_PlanetSupportStart>(
            new C2S_PlanetSupportStart
            {
                RecordID = id,
                Side = side,
                ShipGroupIDList = ships,
            },
            reply => UpdatePlanet(reply.PlanetData, done)
        );

    /// <summary>Sends other ships to a planet.</summary>
    public void SendPlanetSupportShipChange(string id, List<int> ships, Action done) =>
        Send<S2C_PlanetSupportChangeShip>(
            new C2S_PlanetSupportChangeShip { RecordID = id, ShipGroupIDList = ships },
            reply => UpdatePlanet(reply.PlanetData, done)
        );

    /// <summary>Takes the gifts that lie ready on planets.</summary>
    /// <param name="done">Runs if there were any, to show them.</param>
    public void SendPlanetSupportReward(List<string> ids, Action<S2C_PlanetSupportReward> done) =>
        Send<S2C_PlanetSupportReward>(
            new C2S_PlanetSupportReward { RecordIDList = ids },
            reply =>
            {
                var planets = userData.PlanetSupportData.PlanetList;
                foreach (var planet in reply.PlanetList.Where(it => planets.ContainsKey(it.RecordID)))
                    planets[planet.RecordID] = planet;
                foreach (var rewards in reply.RewardedList.Values)
                    SetRewardData([.. rewards]);
                Screens.Publish(ScreenEvent.PlanetSupport);
                if (reply.RewardedList.Count > 0)
                    done(reply);
            }
        );

    /// <summary>Has the server update the player's state on a planet.</summary>
    public void SendRefreshPlanetSupportInfo(string id) =>
        Send<S2C_PlanetSupportRefresh>(
            new C2S_PlanetSupportRefresh { RecordID = id },
            reply => UpdatePlanet(reply.PlanetData),
            valueLoading: false
        );

    /// <summary>Takes the reward of a mission.</summary>
    /// <param name="cost">Whether to finish the mission with crystals, as it is not done yet.</param>
    public void SendPlanetSupportMissionReward(string planet, string mission, bool cost, Action done) =>
        Send<S2C_PlanetSupportMissionReward>(
            new C2S_PlanetSupportMissionReward
            {
                RecordID = planet,
                MissionRecordID = mission,
                Cost = cost,
            },
            reply => TakeMission(reply.Pay, reply.RewardedList, reply.PlanetData, done)
        );

    /// <summary>Begins a mission that takes time.</summary>
    public void SendPlanetSupportMissionTime(string planet, string mission, Action done) =>
        Send<S2C_PlanetSupportMissionStart>(
            new C2S_PlanetSupportMissionStart { RecordID = planet, MissionRecordID = mission },
            reply => UpdatePlanet(reply.PlanetData, done)
        );

    /// <summary>Gives a planet the items that it asks for.</summary>
    public void SendPlanetSupportMissionItem(string planet, string mission, string item, int stack, Action done) =>
        Send<S2C_PlanetSupportMissionItem>(
            new C2S_PlanetSupportMissionItem
            {
                RecordID = planet,
                MissionRecordID = mission,
                ItemRecordID = item,
                ItemStack = stack,
            },
            reply => TakeMission(reply.Donation, reply.RewardedList, reply.PlanetData, done)
        );

    /// <summary>Buys off the time until a mission can begin.</summary>
    public void SendPlanetSupportMissionCoolInit(string planet, string mission, Action done) =>
        Send<S2C_PlanetSupportMissionInitCoolTime>(
            new C2S_PlanetSupportMissionInitCoolTime { RecordID = planet, MissionRecordID = mission },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                // A mission that the player has paid for isn't marked as new.
                if (reply.PlanetData is { } it)
                    PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.DeleteNewMission(it, Utility.ToId(it.RecordID));
                UpdatePlanet(reply.PlanetData, done);
            }
        );

    /// <summary>Asks for the points of both sides on a planet, and for their best players.</summary>
    public void SendPlanetSupportPlanetRanker(string planetId) =>
        Send<S2C_PlanetSupportGlobalData>(
            new C2S_PlanetSupportGlobalData { RecordID = planetId },
            reply => UpdateGlobal(reply.PlanetGlobalList),
            valueLoading: false
        );

    /// <summary>Asks for the points of both sides on all planets, and for their best players.</summary>
    public void SendPlanetSupportGlobal() =>
        Send<S2C_PlanetSupportGlobalData>(
            new C2S_PlanetSupportGlobalData(),
            reply => UpdateGlobal(reply.PlanetGlobalList),
            valueLoading: false
        );

    /// <summary>Handles a finished mission: its price, its rewards and the new state of the planet.</summary>
    void TakeMission(P_RewardedData? paid, List<P_RewardedData> rewards, PlanetData? planet, Action done)
    {
        SetRewardData(paid, valueRefresh: true);
        SetRewardData(rewards);
        UpdatePlanet(planet, done);
        ShowRewardData(rewards);
    }

    void UpdatePlanet(PlanetData? planet, Action? done = null)
    {
        if (planet is null)
            return;
        userData.PlanetSupportData.PlanetList[planet.RecordID] = planet;
        Screens.Publish(ScreenEvent.PlanetSupport);
        done?.Invoke();
    }

    void UpdateGlobal(List<P_PlanetGlobalData> planets)
    {
        foreach (var it in planets)
            dataGlobal[it.RecordID] = it;
        Screens.Publish(ScreenEvent.PlanetSupport);
    }

    [Renewal(RenewalType.RenewalPlanetGlobalBase)]
    void UpdateRenewalPlanetGlobal(P_PlanetGlobalBase value)
    {
        if (!dataGlobal.TryGetValue(value.RecordID, out var planet))
            return;
        planet.LightSidePoint = value.LightSidePoint;
        planet.DarkSidePoint = value.DarkSidePoint;
        Screens.Publish(ScreenEvent.PlanetSupport);
    }

    [Renewal(RenewalType.RenewalPlanetSupportData)]
    void UpdateRenewalPlanetSupportData(P_PlanetSupportData value)
    {
        userData.PlanetSupportData = value;
        Screens.Publish(ScreenEvent.PlanetSupport);
    }

    [Renewal(RenewalType.RenewalPlanetList)]
    void UpdateRenewalPlanetList(PlanetData[] value)
    {
        foreach (var planet in value)
            userData.PlanetSupportData.PlanetList[planet.RecordID] = planet;
        Screens.Publish(ScreenEvent.PlanetSupport);
    }
}

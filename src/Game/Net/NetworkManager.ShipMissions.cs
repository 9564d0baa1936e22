namespace Vimra.Game;

// The progress of the missions of the player's ships. It is computed here; the server only tells which ships to look at again.
public sealed partial class NetworkManager
{
    /// <summary>The progress of the missions of the player's ships, by ship group and mission.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, P_MissionData>> dataShipMissionRe = [];

    /// <summary>Computes the progress of the missions of these ships anew.</summary>
    public void SetShipMissionData(IEnumerable<string> reShipIds)
    {
        foreach (string id in reShipIds)
            if (FindShip(id) is var (ship, owned))
                dataShipMissionRe[$"{ship.ShipGroupId}"] = new(
                    MissionsOf(ship, owned).Select(it => KeyValuePair.Create(it.RecordID, it))
                );
        Screens.Publish(ScreenEvent.ShipMissions);
    }

    [Renewal(RenewalType.RenewalShipMissionList, AfterReceiver = true)]
    void UpdateShipMissionData(string[] value) => SetShipMissionData(value);

    [Renewal(RenewalType.RenewalShipClearCountList, AfterReceiver = true)]
    void UpdateShipMissionClearCountData(OrderedDictionary<string, int> value)
    {
        foreach (var (id, count) in value)
            if (userData.ShipList.TryGetValue(id, out var owned))
                owned.ClearCount = count;
        SetShipMissionData(value.Keys);
    }

    /// <summary>The row of a ship, and the player's own ship; null if the player doesn't have it.</summary>
    (SHIP_DATA Ship, P_ShipData Owned)? FindShip(string id) =>
        PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(id), out var ship)
        && userData.ShipList.TryGetValue(id, out var owned)
            ? (ship, owned)
            : null;

    static IEnumerable<P_MissionData> MissionsOf(SHIP_DATA ship, P_ShipData owned) =>
        (PLAY_DATA.ins.dataShipMission.m_ShipDic.GetValueOrDefault(ship.ShipGroupId) ?? []).Select(
            mission => new P_MissionData
            {
                RecordID = $"{mission.id}",
                Count = Math.Min(mission.missionCount, mission.ReachedBy(ship, owned)),
                Rewarded = owned.RewardedMissionList.Contains($"{mission.id}"),
            }
        );
}

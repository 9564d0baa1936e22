namespace Vimra.Game;

/// <summary>
/// The progress of the missions of the player's ships. It is computed here; the server only tells which ships to look at again.
/// </summary>
public sealed partial class NetworkManager
{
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

    (SHIP_DATA, P_ShipData)? FindShip(string id) =>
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

    /// <summary>Notes all that is done already at the login, so that it isn't announced as if it had just happened.</summary>
    void SetToastData()
    {
        var data = PLAY_DATA.ins;
        // Another account may have been here before.
        data.toastScoutCheck.Clear();
        foreach (var announced in data.toastMissionCheck.Values)
            announced.Clear();
        foreach (var (id, scout) in userData.ScoutGroupData.ScoutList)
            if (scout.EndDate <= GetCurrentTime())
                data.toastScoutCheck.Add(id);
        foreach (var quest in userData.QuestGroupData.QuestList.Values)
            if (
                !quest.Rewarded
                && data.dataQuest.dic.TryGetValue(Utility.ToId(quest.RecordID), out var row)
                && quest.Count >= row.QuestCount
            )
                data.toastMissionCheck[TOAST_TYPE.Quest].Add(row.Id);
        foreach (string id in userData.ShipList.Keys)
            if (FindShip(id) is var (ship, owned))
                foreach (var mission in data.dataShipMission.m_ShipDic.GetValueOrDefault(ship.ShipGroupId) ?? [])
                    if (mission.ReachedBy(ship, owned) >= mission.missionCount)
                        data.toastMissionCheck[TOAST_TYPE.ShipMission].Add(mission.id);
    }
}

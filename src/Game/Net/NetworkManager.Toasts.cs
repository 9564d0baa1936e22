namespace Vimra.Game;

// What the toasts on finished errands, quests and ship missions need to know from the login.
public sealed partial class NetworkManager
{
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

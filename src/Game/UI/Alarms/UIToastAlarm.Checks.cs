namespace Vimra.Game;

// Finds out what has been completed.
public sealed partial class UIToastAlarm
{
    /// <summary>Announces a mission of a ship or a quest, once, when it is done.</summary>
    /// <param name="type">Whether it is a <see cref="TOAST_TYPE.ShipMission"/> or a <see cref="TOAST_TYPE.Quest"/>. For other
    /// kinds nothing happens.</param>
    public void CheckData_Mission(P_MissionData renewalData, TOAST_TYPE type)
    {
        int id = Utility.ToId(renewalData.RecordID);
        int? wanted = type switch
        {
            TOAST_TYPE.ShipMission => Data.dataShipMission.dic.GetValueOrDefault(id)?.missionCount,
            TOAST_TYPE.Quest => Data.dataQuest.dic.GetValueOrDefault(id)?.QuestCount,
            _ => null,
        };
        if (renewalData.Count >= wanted && Data.toastMissionCheck[type].Add(id))
            InputData(id, type);
    }

    /// <summary>Announces the missions of the collection that a ship's new grade has completed.</summary>
    public void CheckData_CollectionMission(P_ShipData risen)
    {
        int grade = Data.dataShip.dic.GetValueOrDefault(Utility.ToId(risen.RecordID))?.Grade ?? 0;
        foreach (var mission in Data.dataCollectionMission.dic.Values)
            if (Asks(mission, risen.GroupID, grade) && Data.alram.CanTake(mission))
                InputData(mission.Id, TOAST_TYPE.Colltection);
    }

    /// <summary>Whether a mission asks for exactly this grade of a ship.</summary>
    static bool Asks(COL_MISSION_DATA mission, int group, int grade)
    {
        for (int i = 0; i < mission.Code.Length; i++)
            if (
                mission.Code[i] == COL_MISSION_DATA.CODE.ShipGradeUp
                && mission.Value[i] == group
                && mission.Count[i] == grade
            )
                return true;
        return false;
    }

    void CheckQuests()
    {
        foreach (var moved in NetworkManager.ins.dataQuestRe)
            if (!moved.Rewarded)
                CheckData_Mission(moved, TOAST_TYPE.Quest);
    }

    void CheckShipMissions()
    {
        foreach (string id in NetworkManager.ins.userData.ShipList.Keys)
            if (
                Data.dataShip.dic.TryGetValue(Utility.ToId(id), out var ship)
                && NetworkManager.ins.dataShipMissionRe.TryGetValue($"{ship.ShipGroupId}", out var missions)
            )
                foreach (var mission in missions.Values)
                    CheckData_Mission(mission, TOAST_TYPE.ShipMission);
    }

    void CheckScouts()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        foreach (var (id, scout) in NetworkManager.ins.userData.ScoutGroupData.ScoutList)
            // A scout that is out again is announced anew when it is back.
            if (scout.EndDate > now)
                Data.toastScoutCheck.Remove(id);
            else if (Data.toastScoutCheck.Add(id))
                InputData(Utility.ToId(id), TOAST_TYPE.Scout);
    }
}

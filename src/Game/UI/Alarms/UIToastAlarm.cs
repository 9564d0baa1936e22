using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Short notices of what has been completed in the background: quests, missions of ships and of the collection, scouts that are
/// back. They wait for a free place.
/// </summary>
public sealed partial class UIToastAlarm : Component
{
    /// <summary>The places, filled in their order.</summary>
    public UIToastAlarmItem[] item = [];

    /// <summary>Seconds that a notice stays.</summary>
    public float normalViewTime = 2;

    /// <summary>Seconds that a notice stays while others wait.</summary>
    public float nextExistViewTime = 1.2f;

    /// <summary>Whether notices are shown. Otherwise they wait.</summary>
    public bool alarmAble = true;

    public float ViewTime => queue.Count > 0 ? nextExistViewTime : normalViewTime;

    /// <summary>Begins to show notices. The lobby calls it when it opens, a battle when its result has been read.</summary>
    public void StartCheckRoutine()
    {
        StopRoutine(co_CheckRoutine);
        co_CheckRoutine = StartRoutine(CheckRoutine());
    }

    public void InputData(int recordID, TOAST_TYPE type) => queue.Enqueue((recordID, type));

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

    /// <summary>Lets the first of several notices be heard.</summary>
    internal void Ring()
    {
        if (Time.RealNow - lastNotice > RowSeconds)
            SoundManager.Instance.OrNull()?.UIPlaySound(SoundManager.NoticeSound);
        lastNotice = Time.RealNow;
    }

    protected override void OnCreated()
    {
        foreach (var place in item)
            place.SetActive(false);
        objSystemMSG.SetActive(false);
        var screens = NetworkManager.Screens;
        screens.Subscribe(ScreenEvent.QuestsMoved, this, CheckQuests, alsoHidden: true);
        screens.Subscribe(ScreenEvent.ShipMissions, this, CheckShipMissions, alsoHidden: true);
        screens.Subscribe(
            ScreenEvent.ShipGradeUp,
            this,
            () => CheckData_CollectionMission(NetworkManager.ins.upgradedShip),
            alsoHidden: true
        );
        screens.Subscribe(ScreenEvent.SystemMessages, this, CheckSystemMessage);
    }

    // Seconds within which notices count as one row.
    const float RowSeconds = 8;

    readonly Queue<(int Id, TOAST_TYPE Type)> queue = [];
    double lastNotice = double.NegativeInfinity;
    Routine? co_CheckRoutine;

    static PLAY_DATA Data => PLAY_DATA.ins;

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

    IEnumerator<Wait> CheckRoutine()
    {
        while (!Data.IS_GUEST)
        {
            yield return Wait.Seconds(1);
            CheckScouts();
            if (!alarmAble)
                continue;
            foreach (var place in item)
                if (!place.isOn && queue.TryDequeue(out var next))
                    place.SetData_AndShow(this, next.Id, next.Type);
        }
    }
}

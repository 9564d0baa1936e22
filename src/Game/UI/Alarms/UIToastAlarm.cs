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
    public float nextExistViewTime = 1.5f;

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

    /// <summary>Lets the first of several notices be heard.</summary>
    internal void Ring()
    {
        if (Time.RealNow - lastNotice > RowSeconds)
            SoundManager.Instance.UIPlaySound(SoundManager.NoticeSound);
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

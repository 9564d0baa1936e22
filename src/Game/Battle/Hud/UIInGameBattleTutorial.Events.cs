using Vimra.Engine;
using static Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST;
using static Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE;

namespace Vimra.Game;

// The lessons, one after the other. Some are given at once, the others wait until the battle comes to their subject.
public sealed partial class UIInGameBattleTutorial
{
    /// <summary>The lesson that is given or waits for its moment.</summary>
    [NotCopied]
    public TUTORIAL_INGAME_EVENT_DATA? m_NowEnvet;

    /// <summary>The enemy that a lesson about items or about parts of a boss points at.</summary>
    [NotCopied]
    public Enemy? m_CheckEnemy;

    /// <summary>How often the event has happened, for lessons that count it.</summary>
    [NotCopied]
    public int m_CheckCount;

    /// <summary>Adds lessons that come after those that wait. A cancelling one drops them all.</summary>
    public void AddTutorialEvents(List<TUTORIAL_INGAME_EVENT_DATA> addevents)
    {
        foreach (var it in addevents)
        {
            if (it.EventCode == EventCode_Cancel)
            {
                Forget();
                return;
            }
            // Such a lesson would wait for ever, and all others with it.
            if (it.EventCode == None)
            {
                Log.Warning($"Lesson {it.ID} has no event \"{it.Event}\".");
                continue;
            }
            it.m_IsPlay = false;
            waiting.Enqueue(it);
        }
    }

    /// <summary>Begins the next lesson after one that has been given. A lesson that still waits for its moment stays.</summary>
    public void NextTutorialEnvet()
    {
        if (m_NowEnvet is { m_IsPlay: false })
            return;
        m_NowEnvet = null;
        Hide();
        // When the battle is over, no more lessons are given.
        if (Battle.is_endWave || !waiting.TryDequeue(out var next))
            return;
        m_NowEnvet = next;
        PlayEvent();
    }

    /// <summary>Whether the current lesson still waits for this event.</summary>
    public bool IsCheckTutorialEvent(TUTORIAL_EVENT_CODE checkcode) =>
        m_NowEnvet is { m_IsPlay: false } lesson && lesson.EventCode == checkcode;

    /// <summary>Gives the current lesson, because its event has happened.</summary>
    public void Happen()
    {
        if (m_NowEnvet is not { m_IsPlay: false } lesson)
            return;
        lesson.m_IsPlay = true;
        PlayEvent();
    }

    /// <summary>Counts an event, and gives the lesson once there were enough.</summary>
    public void Count()
    {
        if (++m_CheckCount >= m_NowEnvet?.m_Val)
            Happen();
    }

    /// <summary>Gives the lesson, or prepares it for its moment.</summary>
    public void PlayEvent()
    {
        if (m_NowEnvet is not { } lesson)
            return;
        if (!lesson.m_IsPlay && !IsToldAtOnce(lesson.EventCode))
        {
            WaitForMoment(lesson);
            return;
        }
        lesson.m_IsPlay = true;
        if (lesson.EventCode != Event_Evade_Ing)
            CheckPause();
        Point(lesson.EventCode);
        if (PLAY_DATA.ins.dataSpeech.dic.ContainsKey(lesson.Speech_ID))
            Display.uiShortDialogue.SpeechRequest(lesson.Speech_ID, 0);
        else
            Display.uiShortDialogue.TutorialEventCheck();
    }

    /// <summary>Holds the battle, if the current lesson wants that.</summary>
    public void CheckPause()
    {
        if (m_NowEnvet is not { Is_GamePause: true } || holdsBattle)
            return;
        holdsBattle = true;
        Battle.HoldStill();
    }

    /// <summary>Lets the battle go on, if a lesson holds it.</summary>
    public void GoOn()
    {
        if (!holdsBattle)
            return;
        holdsBattle = false;
        Battle.GoOn();
    }

    /// <summary>
    /// Gives the lesson about items when the item has come into the picture. If the player has it by then, the lesson waits for
    /// another one.
    /// </summary>
    public void SetItemDropTutorial(float time, Enemy item)
    {
        if (IsPending(PointAtItem))
            return;
        m_CheckEnemy = item;
        After(Math.Clamp(time, OutOfFire, Underway), PointAtItem);
    }

    // Seconds until an item is seen outside of the explosion that it comes from, and until the quickest are near the player.
    const float OutOfFire = 0.6f;
    const float Underway = 0.8f;

    readonly Queue<TUTORIAL_INGAME_EVENT_DATA> waiting = [];

    /// <summary>Whether a lesson has stopped the battle, so that it must let it go on.</summary>
    bool holdsBattle;

    /// <summary>Drops all lessons, also the current one, and lets the battle go on.</summary>
    void Forget()
    {
        CancelCalls();
        GoOn();
        waiting.Clear();
        m_NowEnvet = null;
        m_CheckEnemy = null;
    }

    static bool IsToldAtOnce(TUTORIAL_EVENT_CODE code) =>
        code
            is UIGuide_HP
                or UIGuide_Score
                or UIGuide_Buff
                or UIGuide_Auto
                or UIGuide_Pause
                or UIGuide_Time
                or UIGuide_Defence
                or Speech;

    /// <summary>Prepares a lesson that <see cref="Happen"/> will give. Most need nothing.</summary>
    void WaitForMoment(TUTORIAL_INGAME_EVENT_DATA lesson)
    {
        switch (lesson.EventCode)
        {
            case Event_UIGuide_BossParts:
                m_CheckEnemy = Battle.mgrEnemy.GetActiveCheckEnemy(lesson.m_Val);
                Every(0.1f, LookForPart);
                break;
            case Event_Evade_Ing:
                CheckPause();
                SetEvadeMode();
                break;
            case Event_EnemyKillCount or Event_GetItemCount:
                m_CheckCount = 0;
                break;
        }
    }

    /// <summary>Gives the lesson once the part is in the picture and can be shot at.</summary>
    void LookForPart()
    {
        if (!IsCheckTutorialEvent(Event_UIGuide_BossParts))
        {
            CancelCall(LookForPart);
            return;
        }
        if (
            m_CheckEnemy.OrNull() is not { } part
            || part.ENEMY_ID != m_NowEnvet!.m_Val
            || !Battle.mgrEnemy.CheckEnemy(part)
            || !PLAY_DATA.CheckInDisplay(part.GetTargetPos(), Battle.mgrCam.camStage)
        )
            return;
        CancelCall(LookForPart);
        Happen();
    }

    void PointAtItem()
    {
        if (m_CheckEnemy.OrNull() is { near_speed: not Enemy.Follows } item && Battle.mgrWave.m_ItemList.Contains(item))
            Happen();
    }

    /// <summary>Points at the subject of a lesson, if it has one.</summary>
    void Point(TUTORIAL_EVENT_CODE code)
    {
        if (code is Event_ItemDrop or Event_UIGuide_BossParts)
        {
            PointAtEnemy();
            return;
        }
        var status = Display.status;
        var framed = code switch
        {
            UIGuide_HP => status.m_TutorialHpRect,
            UIGuide_Score => status.m_TutorialScoreRect,
            UIGuide_Buff => status.m_TutorialBuffRect,
            UIGuide_Auto => status.btnAuto.Rect,
            UIGuide_Pause => status.btnPause.Rect,
            UIGuide_Time => status.m_TutorialTimeAttactRect,
            UIGuide_Defence or Event_UIGuide_Defence => status.statusMode.m_FrameTran,
            UIGuide_Distance => Display.m_UIClearMission.OrNull()?.m_TutorialMissionRect,
            Evnet_UIGuide_Distance => status.distancePoint.OrNull()?.m_TutorialDistancePointRect,
            _ => null,
        };
        if (framed != null)
            ShowBoxPos(framed);
    }

    void PointAtEnemy()
    {
        if (m_CheckEnemy.OrNull() is not { } enemy)
            return;
        m_CheckEnemy = null;
        var place = enemy.GetTargetPos();
        Battle.mgrCon.ConvertVecScreenPopup(ref place);
        ShowPos(place);
    }
}

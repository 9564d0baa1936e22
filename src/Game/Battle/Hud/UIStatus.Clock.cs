using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The clock with the time that is left.
public partial class UIStatus
{
    internal const int SecondSound = 90068;

    public Text txtTime;
    public Rect m_TxtTimeTran;

    /// <summary>The time by the main clock at which play began; -1 before.</summary>
    public double playStartTime = -1;

    /// <summary>The time by the main clock at which the stage's time is over; 0 while its limit has not begun.</summary>
    public double endTime;

    /// <summary>Seconds that are left. For guests they go on below 0, because their flights don't end with the limit.</summary>
    public float curTime;

    /// <summary>The time of this device at the start. Guests see how long they have been flying.</summary>
    public DateTime startTime;

    /// <summary>The steps of <see cref="DoPrintTime"/>.</summary>
    public Routine? m_Coroutine;

    /// <summary>Whether the last seconds flash.</summary>
    public bool m_IsFlashing;

    /// <summary>The steps of <see cref="StartTimeColorAni"/>.</summary>
    public Routine? m_StartTimeColorAni;

    // The seconds that were won, which rise to the clock.
    public Text? m_AddTimeText;
    public Rect? m_AddTimeTran;
    public Node? m_AddTimeObj;

    /// <summary>Sets the end to some seconds from now.</summary>
    public void SetTime(float time)
    {
        endTime = Battle.mgrTime.GetTime() + time;
        TimeTextAni();
    }

    /// <summary>Adds seconds, and lets them rise to the clock.</summary>
    public void AddTime(float time)
    {
        MoveEnd(time);
        TimeTextAni();
        if (m_AddTimeObj == null || m_AddTimeText == null || m_AddTimeTran == null)
            return;
        m_AddTimeTran.Anchored = m_TxtTimeTran.Anchored;
        m_AddTimeText.Value = Utility.FillOnce(STR_ADDTIME, Utility.Interned($"{(int)time}"));
        m_AddTimeText.Alpha = 1;
        m_AddTimeObj.SetActive(true);
        Tween.Cancel(m_AddTimeObj);
        Tween.Cancel(m_AddTimeText);
        Tween.Alpha(m_AddTimeText, 0, 1, delay: 1);
        Tween
            .Anchored(m_AddTimeObj, m_AddTimeTran.Anchored + new Vector2(0, 50), 2)
            .Then(this, static it => it.AddTimeMoveEnd());
    }

    /// <summary>Adds seconds without showing them.</summary>
    public void MoveEnd(double time)
    {
        // If the limit hasn't begun, the seconds are added when it does.
        if (endTime == 0)
            early += time;
        else
            endTime += time;
    }

    /// <summary>Lets the clock leap.</summary>
    public void TimeTextAni()
    {
        Tween.Cancel(m_TxtTimeTran);
        Tween.Scale(m_TxtTimeTran, 2, 0.3f, Ease.InOutBack);
        Tween.Scale(m_TxtTimeTran, 1, 0.2f, Ease.OutBounce, delay: 0.3f);
    }

    public void AddTimeMoveEnd() => m_AddTimeObj.OrNull()?.SetActive(false);

    /// <summary>Resets the clock before the next stage of a league.</summary>
    public void TimeInit()
    {
        endTime = early = 0;
        playStartTime = -1;
        curTime = PLAY_DATA.ins.COMMON_STAGE_DATA?.TimeLimit ?? 0;
    }

    /// <summary>The steps that run the clock until the time is over.</summary>
    public IEnumerator<Wait> DoPrintTime()
    {
        while (true)
        {
            yield return Wait.Frame;
            if (PLAY_DATA.ins.IS_GUEST)
                PrintGuestTime();
            else if (IsRunning && !PrintTime())
                yield break;
        }
    }

    /// <summary>Lets the last seconds flash, and each of them sound.</summary>
    public IEnumerable<Wait> StartTimeColorAni()
    {
        while (true)
        {
            if (IsRunning)
                SoundManager.Instance.UIPlaySound(SecondSound);
            flash = Tween.Color(txtTime, Danger with { A = 0 }, 0.2f, Ease.OutQuart);
            yield return Wait.Seconds(0.5f);
            flash = Tween.Color(txtTime, Danger, 0.3f, Ease.OutQuart);
            yield return Wait.Seconds(0.5f);
        }
    }

    /// <summary>Ends the battle as lost, because the time is over.</summary>
    public void MissionFail()
    {
        float delay = 0;
        if (Battle.mgrStage.isClearMission())
        {
            Battle.mgrUI.m_UIClearMission.OrNull()?.FailAni();
            // The stamp on the mission has to be seen.
            delay = 2;
        }
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, delay);
    }

    // Seconds left at which the clock turns red, and at which it flashes.
    const float Late = 30;
    const float VeryLate = 10;

    /// <summary>Seconds that were won or lost before the limit began.</summary>
    double early;

    Tween flash;

    static Color Danger => Color.Named("danger");

    static bool IsRunning =>
        Battle
            is {
                is_play: true,
                is_Pause: false,
                is_EventPause: false,
                is_endWave: false,
                mgrWave.cur: >= 0,
                mgrIntro.is_intro: false
            };

    /// <summary>Begins the limit of the stage, if it hasn't begun.</summary>
    void BeginTime()
    {
        double now = Battle.mgrTime.GetTime();
        if (playStartTime < 0)
            playStartTime = now;
        if (endTime == 0)
            endTime = now + (PLAY_DATA.ins.COMMON_STAGE_DATA?.TimeLimit ?? 0) + early;
    }

    /// <summary>
    /// Runs the clock for a frame, with all that depends on it: the fuel of a league, missions with a time or a way to go.
    /// </summary>
    /// <returns>False when the time is over.</returns>
    bool PrintTime()
    {
        BeginTime();
        double now = Battle.mgrTime.GetTime();
        curTime = (float)Math.Max(0, endTime - now);
        if (curTime <= 0)
        {
            Write(TimeSpan.Zero);
            if (!epicEvent.CheckCutSceneFail())
                MissionFail();
            return false;
        }
        BurnFuel(now);
        if (is_ShowUI && is_StageClearTime)
            Battle.mgrStage.ClearMissionCheck(STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE);
        Write(TimeSpan.FromSeconds(curTime));
        Flash(curTime < VeryLate);
        Battle.mgrStage.TimeMissionCheck(curTime);
        m_BeforTime = now;
        return true;
    }

    void PrintGuestTime()
    {
        if (!Battle.is_play)
            return;
        BeginTime();
        curTime = (float)(endTime - Battle.mgrTime.GetTime());
        Write(Time.Local - startTime);
    }

    /// <summary>Writes minutes, seconds and hundredths, each with two digits.</summary>
    void Write(TimeSpan time)
    {
        // One number whose digits are all three, because that can be written without garbage: 1 minute 5.25 seconds are 10525.
        const int Minute = 60 * 100;
        long hundredths = (long)(time.TotalSeconds * 100);
        txtTime.Write(hundredths / Minute * 10000 + hundredths % Minute, "00:00:00");
    }

    void Flash(bool isOn)
    {
        if (isOn && !m_IsFlashing)
            m_StartTimeColorAni = StartRoutine(flashing);
        else if (!isOn)
        {
            if (m_IsFlashing)
            {
                StopRoutine(m_StartTimeColorAni);
                // Only the flash is ended, not the leap of a clock that has just won time.
                flash.Cancel();
            }
            txtTime.Color = curTime < Late ? Danger : Color.White;
        }
        m_IsFlashing = isOn;
    }
}

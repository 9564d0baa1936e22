using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The league: fuel that runs out, the warning when there is none, and the shuttle that enough kills call.
public partial class UIStatus
{
    /// <summary>The time by the main clock up to which fuel has been taken.</summary>
    public double m_BeforTime;

    /// <summary>The seconds for which there is fuel.</summary>
    public float m_ChallengeTime;

    /// <summary>The seconds of a full tank.</summary>
    public float m_ChallengeTimeMax;

    /// <summary>Whether no fuel is taken, because play hasn't begun or rests.</summary>
    public bool m_ChallengeTimeStop;

    /// <summary>Whether more fuel is coming. None is taken meanwhile.</summary>
    public bool m_ChallengeTimeAni;

    /// <summary>The seconds that the blue bar shows, behind new fuel.</summary>
    public float m_ChallengeTimeDir;

    /// <summary>The seconds that the green bar shows, ahead of the blue one while new fuel comes in.</summary>
    public float m_ChallengeTimeGreenDir;

    // The tank: its two bars, the needle, the number, and lights for little fuel and for new fuel.
    public Node m_ChallengeTimeObj;
    public Rect m_ChallengeTimeBgTran;
    public Image m_ChallengeTimeGage;
    public Image? m_ChallengeTimeGageGreen;

    /// <summary>The needle. When the tank is empty, it has made half a turn to the left.</summary>
    public Image m_ChallengeTimeNeedle;
    public Text m_ChallengeTimeGageText;
    public Node m_ChallengeTimeRedEffect;
    public Node m_ChallengeTimeGreenEffect;

    /// <summary>The place that new fuel flies to, in the space of m_UIDropItemMoveManager.</summary>
    public Vector3 m_ChallengeTimePos;

    /// <summary>The steps of <see cref="ChallengeTimeAni"/>.</summary>
    public Routine? m_ChallengeTimeAniCor;

    /// <summary>The points of kills that call a shuttle.</summary>
    public float m_ChallengeShuttleMax;

    /// <summary>The points since the last shuttle.</summary>
    public float m_ChallengeShuttleCount;

    /// <summary>Whether the call of a shuttle is being shown in place of the gauge.</summary>
    public bool m_IsChallengeShuttleCallAni;

    // The gauge of the shuttle, and what is shown in its place when it is full.
    public Image m_ChallengeShuttleCallImage;
    public Image m_ChallengeShuttleCallImageAni;
    public Text m_ChallengeShuttleGageText;
    public Node m_ChallengeShuttleGageObj;
    public Image[] m_ChallengeShuttleGages = [];
    public Node m_ChallengeShuttleGagesBgObj;
    public Animator m_ChallengeShuttleCallAni;
    public Node m_ChallengeShuttleCallAniObj;

    /// <summary>The warning that there is no fuel, which costs hull and shield.</summary>
    public Node m_ChallengePenaltyEffectObj;
    public Text? m_ChallengePenaltyText;

    public Color m_ChallengeTimeColorBlue;
    public Color m_ChallengeTimeNeedleNormal;

    /// <summary>The colour of needle and bar when little is left.</summary>
    public Color m_ChallengeTimeNeedleWarning;
    public Color m_ChallengeShuttleFillUpColor;
    public Color m_ChallengeShuttleNoneColor;

    /// <summary>Fills the tank, or takes what the last stage of the run has left.</summary>
    /// <param name="time">The seconds that the league gives.</param>
    public void InitChallengeTime(float time)
    {
        m_ChallengeTimeMax = time + Reserve;
        m_ChallengeTime = BattleRules.Now.LastRun?.ChallengeTime ?? m_ChallengeTimeMax;
        m_ChallengeTimeDir = m_ChallengeTimeGreenDir = m_ChallengeTime;
        m_BeforTime = Battle.mgrTime.GetTime();
        m_ChallengeTimeStop = true;
        SetChallengeTime();
        m_ChallengeTimeObj.SetActive(true);
    }

    /// <summary>Begins to take fuel, and calls the shuttles that the last stage has left out.</summary>
    public void ChallengeTimeStart()
    {
        if (!BattleRules.Now.HasFuel)
            return;
        m_ChallengeTimeStop = m_ChallengeTimeAni = false;
        StopRoutine(m_ChallengeTimeAniCor);
        m_ChallengeTimeDir = m_ChallengeTimeGreenDir = m_ChallengeTime;
        SetChallengeTime();
        m_BeforTime = Battle.mgrTime.GetTime();
        if (PlayManager.IsBossStage)
            return;
        if (m_ChallengeTime <= 0)
            Battle.StartClallengePenalty();
        for (int i = 0; i < Battle.m_ReShuttleCallCnt; i++)
            CallShuttle();
    }

    public void ChallengeTimeStop() => m_ChallengeTimeStop = true;

    /// <summary>
    /// Adds fuel. It counts at once, but is shown only when its picture has arrived: <see cref="StartChallengeTimeAni"/>.
    /// </summary>
    public void AddChallengeTime(float time)
    {
        m_ChallengeTime += time;
        // A full tank keeps a second longer.
        if (m_ChallengeTime > m_ChallengeTimeMax)
            m_ChallengeTime = m_ChallengeTimeMax + 1;
        m_ChallengeTimeAni = true;
        Battle.StopClallengePenalty();
    }

    /// <summary>Shows new fuel, because its picture has arrived.</summary>
    public void StartChallengeTimeAni()
    {
        m_ChallengeTimeRedEffect.SetActive(false);
        m_ChallengeTimeGreenEffect.SetActive(false);
        m_ChallengeTimeGreenEffect.SetActive(true);
        Battle.StopRoutine(m_ChallengeTimeAniCor);
        CancelCall(hideGreen);
        if (m_ChallengeTime > m_ChallengeTimeGreenDir)
        {
            m_ChallengeTimeAniCor = Battle.StartRoutine(fuelling);
            return;
        }
        m_ChallengeTimeAni = false;
        After(1.2f, this, hideGreen);
    }

    /// <summary>Fills the tank with new fuel: first the green bar, then the blue one.</summary>
    public IEnumerable<Wait> ChallengeTimeAni()
    {
        SoundManager.Instance.UIPlaySound(FuelSound);
        float from = m_ChallengeTimeGreenDir;
        float passed = 0;
        while (m_ChallengeTimeGreenDir < m_ChallengeTime)
        {
            passed += Time.Delta;
            m_ChallengeTimeGreenDir = float.Lerp(from, m_ChallengeTime, Math.Min(1, passed / GreenTime));
            SetChallengeTime();
            yield return Wait.EndOfFrame;
        }
        from = m_ChallengeTimeDir;
        passed = 0;
        while (m_ChallengeTimeDir < m_ChallengeTime)
        {
            passed += Time.Delta;
            m_ChallengeTimeDir = float.Lerp(from, m_ChallengeTime, Math.Min(1, passed / BlueTime));
            m_ChallengeTimeGreenDir = m_ChallengeTime;
            SetChallengeTime();
            yield return Wait.EndOfFrame;
        }
        HideChallengeTimeGreenEffect();
        m_ChallengeTimeAni = false;
    }

    public void HideChallengeTimeGreenEffect() => m_ChallengeTimeGreenEffect.SetActive(false);

    /// <summary>Draws both bars, the needle and the number.</summary>
    public void SetChallengeTime()
    {
        float full = Math.Max(1, m_ChallengeTimeMax);
        float left = Math.Clamp(m_ChallengeTimeDir / full, 0, 1);
        m_ChallengeTimeGage.Fill = left;
        m_ChallengeTimeGageGreen.OrNull()?.Fill = m_ChallengeTimeGreenDir / full;
        bool isLow = left <= LowFuel;
        m_ChallengeTimeNeedle.Node.LocalEuler = new(0, 0, (1 - left) * 180);
        m_ChallengeTimeNeedle.Color = isLow ? m_ChallengeTimeNeedleWarning : m_ChallengeTimeNeedleNormal;
        Write(m_ChallengeTimeGageText, left);
        m_ChallengeTimeGage.Color = isLow ? m_ChallengeTimeNeedleWarning : m_ChallengeTimeColorBlue;
        if (isLow && !m_ChallengeTimeAni)
            m_ChallengeTimeRedEffect.SetActive(true);
    }

    public Vector3 GetChallengeTimeWaldPos() => m_ChallengeTimePos;

    public void ShowPenalty()
    {
        if (!BattleRules.Now.HasFuel || m_ChallengePenaltyEffectObj.IsActive)
            return;
        m_ChallengePenaltyEffectObj.SetActive(true);
        PlayPenaltySound();
    }

    public void HidePenalty()
    {
        m_ChallengePenaltyEffectObj.SetActive(false);
        StopPenaltySound();
    }

    public void PlayPenaltySound()
    {
        if (!m_ChallengePenaltyEffectObj.IsActive || alarm.OrNull() is not null)
            return;
        alarm = SoundManager.Instance.UIPlayShotSound(default, 1, PenaltySound, isAutoHide: false);
        alarm.OrNull()?.SetLoop(isloop: true);
    }

    public void StopPenaltySound() => alarm.OrNull()?.Hide();

    public void PausePenaltySound() => StopPenaltySound();

    public void UnPausePenaltySound() => PlayPenaltySound();

    /// <summary>Prepares the gauge of the shuttle, or takes what the last stage of the run has left.</summary>
    /// <param name="max">The points of kills that call a shuttle.</param>
    public void ShuttleInit(int max)
    {
        m_ChallengeShuttleMax = Math.Max(1, max);
        m_ChallengeShuttleCount = BattleRules.Now.LastRun?.ChallengeShuttleGage ?? 0;
        m_ChallengeShuttleGageObj.SetActive(true);
        ShuttleGageSet();
        SetChallengeTime();
    }

    /// <summary>Draws the gauge of the shuttle: its parts fill one after the other.</summary>
    public void ShuttleGageSet()
    {
        float full = m_ChallengeShuttleCount / m_ChallengeShuttleMax * m_ChallengeShuttleGages.Length;
        for (int i = 0; i < m_ChallengeShuttleGages.Length; i++)
        {
            float share = Math.Clamp(full - i, 0, 1);
            m_ChallengeShuttleGages[i].Color = Color.Between(
                m_ChallengeShuttleNoneColor,
                m_ChallengeShuttleFillUpColor,
                share
            );
        }
        m_ChallengeShuttleGageText.Write($"{(int)(m_ChallengeShuttleCount / m_ChallengeShuttleMax * 100)}%");
    }

    /// <summary>Brings the shuttle nearer after a kill, or calls it.</summary>
    public void ShuttleCallCount()
    {
        if (!BattleRules.Now.HasFuel || PlayManager.IsBossStage)
            return;
        m_ChallengeShuttleCount += Battle.m_ChallengeLevelData?.ShuttleGauge_Value ?? 0;
        bool isFull = m_ChallengeShuttleCount >= m_ChallengeShuttleMax;
        if (isFull)
            m_ChallengeShuttleCount = 0;
        if (m_IsChallengeShuttleCallAni)
            return;
        ShuttleGageSet();
        if (!isFull)
            return;
        m_IsChallengeShuttleCallAni = true;
        m_ChallengeShuttleCallAniObj.SetActive(true);
        m_ChallengeShuttleGagesBgObj.SetActive(false);
        After(
            m_ChallengeShuttleCallAni.LengthOf("UIFX_ChallengeBattleGauge_Call_Start"),
            this,
            static it => it.ShuttleCallAniEnd()
        );
        SoundManager.Instance.UIPlaySound(CallSound);
        if (CallShuttle())
            Battle.m_ReShuttleCallCnt++;
    }

    public void ShuttleCallAniEnd()
    {
        m_IsChallengeShuttleCallAni = false;
        m_ChallengeShuttleCallAniObj.SetActive(false);
        m_ChallengeShuttleGagesBgObj.SetActive(true);
        ShuttleGageSet();
    }

    const int CallSound = 90053;
    const int FuelSound = 90063;
    const int PenaltySound = 90086;

    /// <summary>The seconds that a tank holds beyond those that the league gives.</summary>
    const float Reserve = 2;

    /// <summary>The share of the tank at which it turns red.</summary>
    const float LowFuel = 0.2f;

    /// <summary>How far the league's parts move down to make room for the bar of a boss.</summary>
    const float BelowBoss = 50;

    // The seconds in which new fuel fills first the green bar, then the blue one.
    const float GreenTime = 2 / 3f;
    const float BlueTime = 0.5f;

    static readonly Action<UIStatus> hideGreen = static it => it.HideChallengeTimeGreenEffect();

    /// <summary>The sound of the warning that there is no fuel.</summary>
    SoundHandle alarm;

    /// <summary>Sends a shuttle into the field. False if this league has none.</summary>
    static bool CallShuttle()
    {
        int id = Battle.mgrStage.m_LeagueData?.GetCallShuttleVolunteerId(ref PlayManager.Dice) ?? 0;
        if (id > 0)
            Battle.mgrWave.CreateVolunteer(id, summoner: null, shuttle: true);
        return id > 0;
    }

    void InitLeague()
    {
        m_ChallengeTimeRedEffect.SetActive(false);
        m_ChallengeTimeGreenEffect.SetActive(false);
        bool hasFuel = BattleRules.Now.HasFuel;
        m_ChallengeShuttleGageObj.SetActive(hasFuel);
        m_ChallengeTimeObj.SetActive(hasFuel);
        if (!hasFuel)
            return;
        bool isSolace = PLAY_DATA.ins.CHALLENGE_DATA_STAGE?.Side == SideType.LightSide;
        m_ChallengeShuttleCallImage.Sprite = m_ChallengeShuttleCallImageAni.Sprite = Sprite.Find(
            isSolace ? "icon_call_merrow" : "icon_call_tessari"
        );
        m_ChallengeTimePos = Battle.mgrUI.m_UIDropItemMoveManager.Node.ToLocal(m_ChallengeTimeBgTran.Node.Position);
        // The day's score goes on, and that of a run from stage to stage.
        var league = NetworkManager.ins?.userData.ChallengeData.GetBattleData(
            PLAY_DATA.ins.CHALLENGE_DATA_STAGE?.Side ?? SideType.LightSide
        );
        Battle.m_ChallengeStartScore = league?.CurScore ?? 0;
        Score.Begin(Battle.m_ChallengeStartScore + (BattleRules.Now.LastRun?.Score ?? 0));
        UpdateScore(1);
        PlaceLeague();
    }

    /// <summary>
    /// Puts the parts of the league, and the names below them, in their places: below the bar of a boss if the stage has one.
    /// </summary>
    void PlaceLeague()
    {
        foreach (
            var it in (ReadOnlySpan<Node>)
                [m_ChallengeTimeObj, m_ChallengeShuttleGageObj, m_ChallengePenaltyEffectObj, destroyEnemy.tran]
        )
            it.Rect.Anchored = new(0, PlayManager.IsBossStage ? -BelowBoss : 0);
    }

    /// <summary>Takes the fuel of the time since the last frame. If none is left, the damage begins.</summary>
    void BurnFuel(double now)
    {
        if (
            !BattleRules.Now.HasFuel
            || m_ChallengeTimeStop
            || m_ChallengeTimeAni
            || m_ChallengeTime <= 0
            || Battle.is_Boss_CutScene
            || PlayManager.IsFuelSpared
        )
            return;
        m_ChallengeTime = Math.Max(0, m_ChallengeTime - (float)(now - m_BeforTime));
        m_ChallengeTimeDir = m_ChallengeTimeGreenDir = m_ChallengeTime;
        SetChallengeTime();
        if (m_ChallengeTime == 0)
            Battle.StartClallengePenalty();
    }
}

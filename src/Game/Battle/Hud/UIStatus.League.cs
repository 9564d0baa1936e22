using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The league: fuel that runs out, the warning when there is none, and the shuttle that enough kills call.</summary>
public partial class UIStatus
{
    /// <summary>Main clock: up to when fuel has been taken.</summary>
    public double m_BeforTime;

    // Seconds of fuel.
    public float m_ChallengeTime;
    public float m_ChallengeTimeMax;
    public bool m_ChallengeTimeStop;

    /// <summary>More fuel is coming; meanwhile none is taken.</summary>
    public bool m_ChallengeTimeAni;

    // What both bars show.
    public float m_ChallengeTimeDir;
    public float m_ChallengeTimeGreenDir;
    public Node m_ChallengeTimeObj;
    public Rect m_ChallengeTimeBgTran;
    public Image m_ChallengeTimeGage;
    public Image? m_ChallengeTimeGageGreen;
    public Rect m_ChallengeTimeNeedleTran;
    public Image m_ChallengeTimeNeedle;
    public Text m_ChallengeTimeGageText;
    public Text? m_ChallengeTimeFuleText;
    public Node m_ChallengeTimeRedEffect;
    public Node m_ChallengeTimeGreenEffect;

    /// <summary>Where fuel flies to, among the things that fly.</summary>
    public Vector3 m_ChallengeTimePos;
    public Routine? m_ChallengeTimeAniCor;

    public float m_ChallengeShuttleMax;
    public float m_ChallengeShuttleCount;
    public bool m_IsChallengeShuttleCallAni;
    public Image m_ChallengeShuttleBg;
    public Image? m_ChallengeShuttleCallImage;
    public Image? m_ChallengeShuttleCallImageAni;
    public Node m_ChallengeShuttleGageObj;
    public Image[] m_ChallengeShuttleGages = [];
    public Text m_ChallengeShuttleGageText;
    public Text? m_ChallengeShuttleCallTextObj;
    public Node m_ChallengeShuttleGagesBgObj;
    public Animator m_ChallengeShuttleCallAni;
    public Node m_ChallengeShuttleCallAniObj;

    public Node m_ChallengePenaltyEffectObj;
    public Text? m_ChallengePenaltyText;
    public AudioObject? m_PenaltySound;

    public Color m_ChallengeTimeColorBlue = new(67 / 255f, 100 / 255f, 179 / 255f);
    public Color m_ChallengeTimeColorGreen = new(57 / 255f, 164 / 255f, 75 / 255f);
    public Color m_ChallengeTimeNeedleNormal = new(118 / 255f, 139 / 255f, 181 / 255f);
    public Color m_ChallengeTimeNeedleWarning = new(203 / 255f, 28 / 255f, 36 / 255f);
    public Color m_ChallengeShuttleFillUpColor = new(1, 160 / 255f, 0);
    public Color m_ChallengeShuttleNoneColor = new(13 / 255f, 17 / 255f, 24 / 255f);
    public Color m_ChallengeShuttleBGFillUpColor = new(1, 153 / 255f, 0);
    public Color m_ChallengeShuttleBGNoneColor = new(55 / 255f, 64 / 255f, 84 / 255f);

    [ToBuild]
    public void InitChallengeTime(float time) { }

    [ToBuild]
    public void ChallengeTimeStart() { }

    [ToBuild]
    public void ChallengeTimeStop() { }

    /// <summary>Counts at once; it is seen when its picture has arrived: <see cref="StartChallengeTimeAni"/>.</summary>
    [ToBuild]
    public void AddChallengeTime(float time) { }

    [ToBuild]
    public void StartChallengeTimeAni() { }

    [ToBuild]
    public IEnumerator<Wait> ChallengeTimeAni()
    {
        yield break;
    }

    [ToBuild]
    public void HideChallengeTimeGreenEffect() { }

    /// <summary>Draws both bars.</summary>
    [ToBuild]
    public void SetChallengeTime() { }

    [ToBuild]
    public Vector3 GetChallengeTimeWaldPos() => default;

    [ToBuild]
    public void ShowPenalty() { }

    [ToBuild]
    public void HidePenalty() { }

    [ToBuild]
    public void PlayPenaltySound() { }

    [ToBuild]
    public void StopPenaltySound() { }

    [ToBuild]
    public void PausePenaltySound() { }

    [ToBuild]
    public void UnPausePenaltySound() { }

    [ToBuild]
    public void ShuttleInit(int max) { }

    [ToBuild]
    public void ShuttleGageSet() { }

    /// <summary>An enemy is down: the shuttle is nearer, or comes.</summary>
    [ToBuild]
    public void ShuttleCallCount() { }

    [ToBuild]
    public void ShuttleCallAniEnd() { }
}

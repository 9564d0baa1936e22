using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The button of the special skill: light rises in it, and each full slot is a star. After a use it counts down the cool time,
/// and some skills make the lead stronger for a while, which is called the booster here.
/// </summary>
public sealed class UIGameSpecialSkillBtn : Component
{
    public ButtonObject btn;

    /// <summary>The pilot of the lead.</summary>
    public Image uiPilot;
    public Animator aniPilot;

    /// <summary>The light, which shows how full the next slot is.</summary>
    public Rect rectBar;
    public Image imgBar;

    /// <summary>The share of the cool time that is over.</summary>
    public Image imgCoolGageBar;
    public Rect rectSlot;
    public UIObject2[] uiSlot = [];
    public Animator[] aniSlot = [];

    /// <summary>The seconds of the cool time that are left.</summary>
    public Text txtCoolTime;

    /// <summary>The hundredths that are left of the current second.</summary>
    public Text txtCoolTime2;

    public Node objActive;

    /// <summary>The sign of the skill, in whose place <see cref="objCoolTime"/> is shown during the cool time.</summary>
    public Node objIcon;
    public Node objCoolTime;
    public Group groupSlot;

    /// <summary>Shown while the skill can be used.</summary>
    public Node objHasUseEff;
    public Animator aniReady;

    /// <summary>The countdown of the booster, which covers the slots.</summary>
    public Node objBooster;
    public Text txtBoosterTime;
    public Image imgBooterGauge;

    /// <summary>The number of full slots that the display shows.</summary>
    [NotCopied]
    public int scnt;

    /// <summary>Shows the pilot, the sign and the state of the lead.</summary>
    public void SetData()
    {
        boosterCoollTime.Stop();
        objBooster.SetActive(false);
        groupSlot.Alpha = 1;
        ShowCoolTime(Gauge.IsCoolTime());
        if (Gauge.IsBreakThroughCriticalPointCoolTime())
            StartBoosterCorutine();
        var tables = PLAY_DATA.ins;
        var lead = PlayManager.ins.player!.data_ship;
        if (tables.dataShipSkill.m_DicGroup.TryGetValue(lead.ShipGroupId, out var skills))
            btn.bgImg.OrNull()?.Sprite = UIModelThumbs.SkillIcon(skills[0].Icon);
        uiPilot.Sprite = UIModelThumbs.PilotIcon(lead.UserIcon);
        UpdateSlotCnt();
    }

    /// <summary>Shows the full slots, if their number has changed.</summary>
    public void UpdateSlotCnt()
    {
        int count = Gauge.GetSpecialCount();
        if (count == scnt)
            return;
        if (count > scnt)
        {
            aniReady.Trigger("Shine");
            if (count >= UIGameWingmanSpeech.SKILL_SPEECH)
                PlayManager.ins.mgrUI.change.wingmanSpeech.DirectSpeechEvent(
                    WINGMAN_SPEECH_DATA.KEY.SkillCharge,
                    isRan: true
                );
        }
        for (int i = 0; i < aniSlot.Length; i++)
            aniSlot[i].Trigger(i < count ? "Appear" : "Disappear");
        for (int i = 0; i < uiSlot.Length; i++)
            uiSlot[i].obj2.SetActive(i < count);
        scnt = count;
        objHasUseEff.SetActive(count > 0);
    }

    /// <summary>Shows all full slots as if they had just filled.</summary>
    public void ResetUpdate()
    {
        scnt = 0;
        UpdateSlotCnt();
    }

    /// <summary>
    /// The steps that count down the cool time. The caller lets the battle run them, because the button may be hidden.
    /// </summary>
    public IEnumerable<Wait> SetCoolTime() => coolTimeSteps;

    /// <summary>Counts down the booster.</summary>
    public void StartBoosterCorutine()
    {
        boosterCoollTime.Stop();
        boosterCoollTime = PlayManager.ins.StartRoutine(boosterSteps);
    }

    /// <summary>Lets the light rise or fall to this share.</summary>
    public void setSkillFill(float value)
    {
        if (value == fill)
            return;
        fill = value;
        rising.Cancel();
        rising = Tween.Value(imgBar, imgBar.Fill, value, 0.5f, setFill);
    }

    IEnumerable<Wait> coolTimeSteps = null!;
    IEnumerable<Wait> boosterSteps = null!;

    /// <summary>The countdown of the booster that runs.</summary>
    Routine boosterCoollTime;
    Tween rising;

    /// <summary>The share that the light rises or falls to.</summary>
    float fill;
    Action<float> setFill = null!;

    static PlayerSpecialSkill Gauge => PlayManager.ins.m_PlayerSpecialSkill;

    protected override void OnCreated()
    {
        setFill = it => imgBar.Fill = it;
        coolTimeSteps = CountCoolTime();
        boosterSteps = SetBoostCoolTime();
    }

    void ShowCoolTime(bool value)
    {
        objIcon.SetActive(!value);
        objCoolTime.SetActive(value);
    }

    IEnumerable<Wait> CountCoolTime()
    {
        ShowCoolTime(true);
        while (Gauge.IsCoolTime())
        {
            float left = Gauge.GetCoolTime();
            txtCoolTime.Write((int)left);
            txtCoolTime2.Write((int)(left % 1 * 100), "00");
            imgCoolGageBar.Fill = Gauge.GetCoolTimePer();
            yield return Wait.EndOfFrame;
        }
        ShowCoolTime(false);
    }

    IEnumerable<Wait> SetBoostCoolTime()
    {
        objBooster.SetActive(true);
        groupSlot.Alpha = 0;
        while (Gauge.IsBreakThroughCriticalPointCoolTime())
        {
            txtBoosterTime.Write((int)(Gauge.GetBreakThroughCriticalPointTime() * 100), "0'.'00");
            imgBooterGauge.Fill = Gauge.GetBreakThroughCriticalPointPer();
            yield return Wait.EndOfFrame;
        }
        objBooster.SetActive(false);
        groupSlot.Alpha = 1;
    }
}

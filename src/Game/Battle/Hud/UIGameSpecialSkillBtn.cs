using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The button of the special skill: light rises in it, and each full slot is a star.</summary>
public sealed class UIGameSpecialSkillBtn : Component
{
    public ButtonObject btn;

    /// <summary>The pilot of the lead.</summary>
    public Image uiPilot;
    public Animator aniPilot;

    /// <summary>The light, which shows how full the next slot is.</summary>
    public Rect rectBar;
    public Image imgBar;
    public Image imgCoolGageBar;
    public Rect rectSlot;
    public UIObject2[] uiSlot = [];
    public Animator[] aniSlot = [];

    // The seconds of the pause that are left, and the hundredths below them.
    public Text txtCoolTime;
    public Text txtCoolTime2;
    public Node objActive;
    public Node objIcon;
    public Node objCoolTime;
    public Group groupSlot;
    public Node objHasUseEff;
    public Animator aniReady;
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
        ShowCooling(Gauge.IsCoolTime());
        if (Gauge.IsBreakThroughCriticalPointCoolTime())
            StartBoosterCorutine();
        var tables = PLAY_DATA.ins;
        var lead = PlayManager.ins.player!.data_ship;
        if (tables.dataShipSkill.m_DicGroup.TryGetValue(lead.ShipGroupId, out var skills))
            btn.bgImg.OrNull()?.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(
                tables.resShipSkillIcons.NameOf(skills[0].Icon)
            );
        uiPilot.Sprite = UIModelThumbs.Current?.GetSpritePilot(tables.resPilotIcons.NameOf(lead.UserIcon));
        UpdateSlotCnt();
    }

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

    public void ResetUpdate()
    {
        scnt = 0;
        UpdateSlotCnt();
    }

    /// <summary>Counts down the pause after a use. The battle runs these steps, because the button may be hidden.</summary>
    public IEnumerable<Wait> SetCoolTime() => cooling;

    /// <summary>Shows for how long the skill still makes the lead stronger.</summary>
    public void StartBoosterCorutine()
    {
        boosterCoollTime.Stop();
        boosterCoollTime = PlayManager.ins.StartRoutine(boosting);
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

    IEnumerable<Wait> cooling = null!;
    IEnumerable<Wait> boosting = null!;
    Routine boosterCoollTime;
    Tween rising;
    float fill;
    Action<float> setFill = null!;

    static PlayerSpecialSkill Gauge => PlayManager.ins.m_PlayerSpecialSkill;

    protected override void OnCreated()
    {
        setFill = it => imgBar.Fill = it;
        cooling = CountPause();
        boosting = SetBoostCoolTime();
    }

    void ShowCooling(bool value)
    {
        objIcon.SetActive(!value);
        objCoolTime.SetActive(value);
    }

    IEnumerable<Wait> CountPause()
    {
        ShowCooling(true);
        while (Gauge.IsCoolTime())
        {
            float left = Gauge.GetCoolTime();
            txtCoolTime.Write((int)left);
            txtCoolTime2.Write((int)(left % 1 * 100), "00");
            imgCoolGageBar.Fill = Gauge.GetCoolTimePer();
            yield return Wait.EndOfFrame;
        }
        ShowCooling(false);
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

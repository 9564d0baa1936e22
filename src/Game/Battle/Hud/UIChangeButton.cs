using Vimra.Engine;
using KEY = Vimra.Game.WINGMAN_SPEECH_DATA.KEY;

namespace Vimra.Game;

/// <summary>
/// The button of a waiting lead: its pilot, hull and shield, and what the pilot says. A press makes this ship the lead.
/// </summary>
public sealed class UIChangeButton : Component
{
    public enum Gauge
    {
        Hull,
        Shield,
    }

    public Node obj;
    public Node tran;
    public Group group;
    public ButtonObject btn;

    /// <summary>The sign of the lead's ship.</summary>
    public Image imgBg;
    public UIChangeButtonSpeech pilotSpeech;
    public Image m_ImgHp;
    public Slider sliderHP;
    public Slider sliderShield;

    /// <summary>Shown while the lead can't come.</summary>
    public Node m_CoolTimeParentAniObj;
    public Image m_ImgCoolTimeGage;

    /// <summary>The seconds of the countdown. The last one is 1.</summary>
    public Text m_TextCoolTime;

    /// <summary>The hundredths that are left of the current second.</summary>
    public Text m_TextCoolTime2;

    /// <summary>The parts that are mirrored twice, so that they can be read.</summary>
    public Node[] tranRevers = [];

    /// <summary>How the lead's power suits the stage, in modes where each lead counts for itself.</summary>
    public UIObjectTxt2 uiRecommend;

    public Node objDestroy;
    public Node objLayout;
    public Node objShield;
    public Node objHp;

    public Animator ani;
    public Animator aniTalk;
    public UIObject uiPilot_s;
    public UIObject uiPilot_b;
    public UIObjectScroll uiTalk;
    public FieldObject wingman;

    /// <summary>The place from which numbers rise.</summary>
    public Node damageTran;
    public UILabel lblHPWarning;
    public UILabel lblReadySkill;
    public UILabel lblReadyChange;

    /// <summary>Lines that wait until the pilot can speak.</summary>
    [NotCopied]
    public List<string> waitSpeech = new(8);

    /// <summary>The index of the lead that the button is for.</summary>
    public int index;

    public void Init(int idx)
    {
        index = idx;
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(PLAY_DATA.ins.PLAY_SHIP[idx], out var ship))
            return;
        string pilot = PLAY_DATA.ins.resPilotIcons.NameOf(ship.UserIcon);
        uiPilot_s.img.Sprite = uiPilot_b.img.Sprite = UIModelThumbs.Current?.GetSpritePilot(pilot);
        string sign = PLAY_DATA.ins.resShipBattleIcons.NameOf(ship.BattleIcon);
        imgBg.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(sign);
        pilotSpeech.fncHideSmallPilot = () => uiPilot_s.SetActive(false);
        pilotSpeech.fncShowSmallPilot = () => uiPilot_s.SetActive(!isLost);
        SetLost(false);
    }

    /// <summary>Shows that the lead is lost.</summary>
    public void ShowLost()
    {
        if (!isLost)
            SetLost(true);
    }

    /// <summary>Counts down until the lead can come.</summary>
    /// <param name="left">Seconds until the lead can come; not above 0 if it can.</param>
    public void ShowCoolTime(float left, float length)
    {
        if (isLost)
            SetLost(false);
        bool isCooling = left > 0 && length > 0;
        if (m_CoolTimeParentAniObj.IsActive != isCooling)
            m_CoolTimeParentAniObj.SetActive(isCooling);
        m_ImgCoolTimeGage.Fill = isCooling ? 1 - left / length : 1;
        if (!isCooling)
            return;
        m_TextCoolTime.Write((int)left + 1);
        m_TextCoolTime2.Write((int)(left % 1 * 100), "00");
    }

    public bool IsFilling(Gauge gauge) => filling[(int)gauge] is { IsRunning: true };

    public void Show(Gauge gauge, float share)
    {
        if (gauge == Gauge.Shield)
        {
            sliderShield.Value = share;
            return;
        }
        sliderHP.Value = share;
        m_ImgHp.Color = share < LowHull ? danger : healthy;
    }

    /// <summary>Lets a gauge run from one value to the other.</summary>
    public void Fill(Gauge gauge, float from, float to, float seconds)
    {
        ref var running = ref filling[(int)gauge];
        running?.Cancel();
        running = Tween.Value(m_ImgHp, from, to, seconds, gauge == Gauge.Hull ? showHull : showShield);
    }

    public void StopGauges()
    {
        foreach (var it in filling)
            it?.Cancel();
    }

    /// <summary>Lets the pilot say a line, unless somebody speaks at this side.</summary>
    /// <returns>Whether the pilot says the line now.</returns>
    public bool Speech(string valueS, KEY eventKey)
    {
        if (isTalking || IsSideBusy)
        {
            // Only lines about something achieved are kept for later.
            if (eventKey == KEY.StageMissionClear)
                waitSpeech.Add(valueS);
            return false;
        }
        uiTalk.txt.Value = valueS;
        uiTalk.rect.Height = uiTalk.txt.PreferredHeight * LineRoom + TipRoom;
        SoundManager.Instance.UIPlaySound(TalkSound);
        SetTalking(true);
        After(Display.change.wingmanSpeech.view_time, this, hideTalk);
        return true;
    }

    /// <summary>Ends what the pilot says. A line that waits comes a second later.</summary>
    public void HideTalk()
    {
        CancelCall(hideTalk);
        SetTalking(false);
        if (waitSpeech.Count == 0)
            return;
        RestartCall(1, this, waitTalk);
    }

    /// <summary>
    /// Says the first line that waits, if its pilot can speak by now. The lines of a pilot who has gone are dropped.
    /// </summary>
    public void WaitTalk()
    {
        if (waitSpeech.Count == 0)
            return;
        string line = waitSpeech[0];
        // The line is said as one about a kill. As one about a mission it would be kept once more if the pilot still can't speak.
        if (!Display.change.wingmanSpeech.CheckPlayerBase(index) || Speech(line, KEY.BattleEnemyKill))
            waitSpeech.RemoveAt(0);
    }

    /// <summary>Ends what the pilot says at once, without closing the bubble.</summary>
    public void ResetTalk()
    {
        HideTalk();
        uiTalk.SetActive(false);
        uiPilot_s.SetActive(!isLost);
    }

    const string IsShowing = "isshow";
    const int TalkSound = 90023;

    // The room that the bubble needs beyond its words: a share of their height, and its tip.
    const float LineRoom = 1.1f;
    const float TipRoom = 46;

    /// <summary>The share below which the hull is red.</summary>
    const float LowHull = 0.3f;

    static readonly Color healthy = Color.Named("paper");
    static readonly Color danger = Color.Named("danger");

    static readonly Action<UIChangeButton> hideTalk = static it => it.HideTalk();
    static readonly Action<UIChangeButton> waitTalk = static it => it.WaitTalk();

    /// <summary>The tween of each gauge, by <see cref="Gauge"/>.</summary>
    readonly Tween?[] filling = new Tween?[2];
    Action<float> showHull = null!;
    Action<float> showShield = null!;
    bool isTalking;
    bool isLost;

    static UIManager Display => PlayManager.ins.mgrUI;

    /// <summary>Whether somebody else speaks at this side of the picture.</summary>
    bool IsSideBusy =>
        tran.Parent == Display.rectL.Node
            ? Display.uiShortDialogue.isDoingLeftSequence
            : Display.uiShortDialogue.isDoingRightSequence;

    protected override void OnCreated()
    {
        showHull = it => Show(Gauge.Hull, it);
        showShield = it => Show(Gauge.Shield, it);
    }

    void SetTalking(bool value)
    {
        // The player would see a bubble close that was never open.
        if (isTalking == value)
            return;
        isTalking = value;
        aniTalk.Set(IsShowing, value);
    }

    void SetLost(bool value)
    {
        isLost = value;
        objDestroy.SetActive(value);
        foreach (var it in (ReadOnlySpan<Node>)[objLayout, uiPilot_s, objHp, objShield])
            it.SetActive(!value);
        if (value)
            m_CoolTimeParentAniObj.SetActive(false);
    }
}

/// <summary>For clips of the speech bubble that show a large portrait: they can hide the small one meanwhile.</summary>
public sealed class UIChangeButtonSpeech : Component
{
    [NotCopied]
    public Action? fncHideSmallPilot;

    [NotCopied]
    public Action? fncShowSmallPilot;

    [ClipEvent]
    public void HideSmallPilot() => fncHideSmallPilot?.Invoke();

    [ClipEvent]
    public void ShowSmallPilot() => fncShowSmallPilot?.Invoke();
}

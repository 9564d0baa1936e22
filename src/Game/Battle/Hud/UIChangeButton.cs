using Vimra.Engine;
using KEY = Vimra.Game.WINGMAN_SPEECH_DATA.KEY;

namespace Vimra.Game;

/// <summary>Another lead: its pilot, hull and shield, and what the pilot says. A press sends it to the front.</summary>
public sealed class UIChangeButton : Component
{
    public Node obj;
    public Node tran;
    public Group group;
    public ButtonObject btn;
    public Image imgBg;
    public UIObject? uiFrameBG;
    public UIChangeButtonSpeech pilotSpeech;
    public Image m_ImgHp;
    public Image m_ImgShild;
    public Image m_ImgVimraBic;
    public Image m_ImgVimraSmail;
    public Slider sliderHP;
    public Slider sliderShield;
    public Node m_VimraSmaillObj;
    public Node m_VimraBigObj;

    /// <summary>Shown while the lead can't come.</summary>
    public Node m_CoolTimeParentAniObj;
    public Image m_ImgCoolTimeGage;
    public Text m_TextCoolTime;
    public Text m_TextCoolTime2;

    [Fresh]
    public Routine? m_HpCoroutine;

    [Fresh]
    public Routine? m_ShildCoroutine;

    [Fresh]
    public Routine? m_VimraCoroutine;
    public UIObjectTxt2 uiRecommend;

    // What is mirrored with it, so that it can be read.
    public Node[] tranRevers = [];
    public Text[] txtAlignRevers = [];

    public Node objDestroy;
    public Node objLayout;
    public Color colorDestroy = Color.White;
    public Node objShield;
    public Node objHp;

    public Animator ani;
    public Animator aniTalk;
    public UIObject uiPilot_s;
    public UIObject uiPilot_b;
    public UIObjectScroll uiTalk;
    public FieldObject wingman;

    /// <summary>Where numbers rise.</summary>
    public Node damageTran;
    public UILabel lblHPWarning;
    public UILabel lblReadySkill;
    public UILabel lblReadyChange;

    /// <summary>Lines that had to wait.</summary>
    [Fresh]
    public List<string> waitSpeech = [];

    /// <summary>The lead it is for.</summary>
    public int index;

    [ToBuild]
    public void Init(int idx) { }

    /// <returns>Whether the pilot says it now.</returns>
    [ToBuild]
    public bool Speech(string valueS, KEY eventKey) => default;

    [ToBuild]
    public void HideTalk() { }

    [ToBuild]
    public void WaitTalk() { }

    [ToBuild]
    public void ResetTalk() { }
}

/// <summary>The small portrait gives way to the speech bubble.</summary>
public sealed class UIChangeButtonSpeech : Component
{
    [Fresh]
    public Action? fncHideSmallPilot;

    [Fresh]
    public Action? fncShowSmallPilot;

    [ClipEvent]
    public void HideSmallPilot() => fncHideSmallPilot?.Invoke();

    [ClipEvent]
    public void ShowSmallPilot() => fncShowSmallPilot?.Invoke();
}

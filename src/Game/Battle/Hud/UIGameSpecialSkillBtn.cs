using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The button of the special skill: light rises in it, and each full slot is a star.</summary>
public sealed class UIGameSpecialSkillBtn : Component
{
    public ButtonObject btn;

    /// <summary>The upper edge of the light.</summary>
    public UIObject uiLine;
    public Rect rectBar;
    public Image imgBar;
    public Image imgCoolGageBar;
    public Node? CoolGageBarObj;
    public Rect rectSlot;
    public UIObject2[] uiSlot = [];
    public Animator[] aniSlot = [];
    public Text txtCoolTime;
    public Node objActive;
    public Node objIcon;
    public Node objCoolTime;
    public Group groupSlot;
    public Node objHasUseEff;
    public Animator aniReady;
    public Node objBooster;
    public Text txtBoosterTime;
    public Image imgBooterGauge;

    /// <summary>Full slots on the display.</summary>
    [Fresh]
    public int scnt;

    /// <summary>Takes the lead's sign and state.</summary>
    [ToBuild]
    public void SetData() { }

    [ToBuild]
    public void UpdateSlotCnt() { }

    [ToBuild]
    public void ResetUpdate() { }

    /// <summary>Counts down the pause after a use. Whoever owns the battle runs it.</summary>
    [ToBuild]
    public IEnumerator<Wait> SetCoolTime()
    {
        yield break;
    }

    [ToBuild]
    public void StartBoosterCorutine() { }

    [ToBuild]
    public void setSkillFill(float value) { }
}

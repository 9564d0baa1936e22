using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The button of nearly every screen: it shrinks under the finger, makes a sound, and reports presses and clicks. Holding and
/// repeating are up to the screen.
/// </summary>
[Needs(typeof(Button))]
public class ButtonObject : Component
{
    public enum SoundType
    {
        Normal,
        Back,
        PopupOk,
        BattleStart,
        ItemSell,
        None,
        Equip,
        SpecialOk,
    }

    /// <summary>A number for the screen's own use: a place in a list, a tab, a state.</summary>
    public int idx;

    /// <summary>
    /// The part that shrinks when pressed, if there is no <see cref="objAniNew"/>; null for the whole button. Many screens show
    /// and hide it as a highlight.
    /// </summary>
    public Node? objAni;

    /// <summary>The part that shrinks when pressed: the icon or picture, not the ground.</summary>
    public Node? objAniNew;
    public Node obj;
    public Node tran;
    public Rect? rectTran;

    /// <summary>The area that a guide frames.</summary>
    public Rect? tutoRect;
    public Button btn;
    public Text? txt;
    public Image? bgImg;
    public Animator? animator;

    /// <summary>Shown by <see cref="ActiveHit"/>.</summary>
    public Node? objHit;

    /// <summary>Whether the button shrinks when pressed. One with an animator never does.</summary>
    public bool isScaleAnimation_new = true;

    /// <summary>The scale of a pressed button.</summary>
    public static Vector3 pressVec = new(0.85f, 0.85f, 1);

    // Called with true when a press begins, and with false when it ends.
    public Action<bool>? fncPress;
    public Action<bool, Press?>? fncEventPress;
    public Action<bool, ButtonObject>? fncPressParam;
    public Action<ButtonObject>? fncOnClick;

    /// <summary>The sound of a click.</summary>
    public SoundType m_SoundType;

    /// <summary>Whether <see cref="OnClickFun"/> takes the guide to its next step.</summary>
    public bool m_IsTutorial;

    /// <summary>The number of the last click's sound; 0 if it was silent.</summary>
    public int m_SoundId;

    /// <summary>The number of a click's sound in the sound table; 0 for none.</summary>
    public static int SoundIdOf(SoundType type) =>
        type switch
        {
            SoundType.Normal => SoundManager.PressSound,
            SoundType.Back => SoundManager.BackSound,
            SoundType.PopupOk => 90010,
            SoundType.BattleStart => 90011,
            SoundType.ItemSell => 90020,
            SoundType.Equip => 90017,
            SoundType.SpecialOk => 90042,
            _ => 0,
        };

    /// <summary>Raised by <see cref="OnClickFun"/> if the guide waits for the button.</summary>
    public static event Action? NextTutorial;

    protected override void OnCreated() => SetOnClickAqument();

    protected override void OnDisabled()
    {
        if (!isScaleAnimation_new || animator != null || ShrinkingPart is not { } part || part.LocalScale == rest)
            return;
        scaling.Cancel();
        part.LocalScale = rest;
    }

    /// <summary>Listens to presses and clicks of <see cref="btn"/>. More than one call makes no difference.</summary>
    public void SetOnClickAqument()
    {
        btn.Click.Remove(OnClickAni);
        btn.Click.Add(OnClickAni);
        btn.Press.Remove(OnPointer);
        btn.Press.Add(OnPointer);
    }

    public void OnClickAni()
    {
        if (m_SoundType != SoundType.None)
            SoundPlay(m_SoundType);
        fncOnClick?.Invoke(this);
    }

    public void SoundPlay(SoundType type)
    {
        m_SoundId = SoundIdOf(type);
        if (m_SoundId != 0)
            SoundManager.Instance.PlayPress(m_SoundId);
    }

    /// <summary>Shows the button pressed, without telling anyone.</summary>
    public void OnPointDownBtnAni()
    {
        Scale(rest * pressVec, ShrinkSeconds);
        PlayState("Pressed");
    }

    public void OnPointUpBtnAni()
    {
        Scale(rest, GrowSeconds);
        PlayState("Released");
    }

    /// <summary>Does what a click does, and takes the guide on if it waits for this button.</summary>
    public void OnClickFun()
    {
        if (btn == null)
            return;
        btn.Click.Emit();
        if (m_IsTutorial)
            NextTutorial?.Invoke();
    }

    public void ActiveHit(bool shows) => objHit.OrNull()?.SetActive(shows);

    /// <summary>Turns the icon once, on a button that brings something new. The button needs an Animator for it.</summary>
    public void TurnIcon() => Get<Animator>()!.Play("cw360");

    /// <summary>Sets the size of the part that shrinks when pressed. Presses shrink it from there.</summary>
    public void SetPartScale(float scale)
    {
        rest = new(scale);
        scaling.Cancel();
        ShrinkingPart?.LocalScale = rest;
    }

    const float ShrinkSeconds = 0.3f;
    const float GrowSeconds = 0.45f;

    Tween scaling;

    /// <summary>The scale of the shrinking part while nobody presses the button.</summary>
    Vector3 rest = Vector3.One;

    Node? ShrinkingPart => objAniNew.OrNull() ?? objAni.OrNull() ?? Node;

    void OnPointer(bool pressed)
    {
        if (pressed)
            OnPointDownBtnAni();
        else
            OnPointUpBtnAni();
        fncPress?.Invoke(pressed);
        fncEventPress?.Invoke(pressed, Presses.Current);
        fncPressParam?.Invoke(pressed, this);
    }

    void Scale(Vector3 to, float seconds)
    {
        if (!isScaleAnimation_new || animator != null || ShrinkingPart is not { IsActive: true } part)
            return;
        scaling.Cancel();
        scaling = Tween.Scale(part, to, seconds, Ease.OutQuart);
    }

    /// <summary>Plays a movement. Only two kinds of buttons have their own, known by the name of the animator's node.</summary>
    void PlayState(string what)
    {
        if (animator == null || !animator.IsShown)
            return;
        if (animator.Name == "Button_Black")
            animator.Play($"Button_Black_{what}");
        else if (animator.Name == "Button_Lobby_Bottom")
            animator.Play($"btn_Lobby_Bottom_{what}");
    }
}

/// <summary>A button with a second caption, picture and highlight, for tabs.</summary>
public sealed class ButtonObject2 : ButtonObject
{
    public Text? txt2;
    public Image? img2;
    public Node? objAni2;
    public Rect? rectTxt;
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The part that carries out the steps of a script.
public sealed partial class UITutorial
{
    /// <summary>
    /// The element at a path of names that begins with a canvas, such as "CANVAS_FRONT/UILobby/obj/btnCampain"; null if there is
    /// none.
    /// </summary>
    public static Rect? GetRect(string rectName)
    {
        if (rectName.Split('/', 2) is not [var canvas, var path])
            return null;
        var root = canvas switch
        {
            "CANVAS_FRONT" => LobbyManager.ins?.rectFront.Node,
            "CANVAS_OVER" => LobbyManager.ins?.rectOver.Node,
            "CANVAS_POPUP" => PlayManager.ins?.mgrUI.canvasPopup.Node,
            _ => null,
        };
        return root.OrNull()?.Find(path).OrNull() is { HasRect: true } found ? found.Rect : null;
    }

    /// <summary>Runs the steps up to the next one that waits, including that one.</summary>
    void RunSteps()
    {
        m_IsBtnLock = false;
        m_BtnSkip.obj.SetActive(IsSkip);
        var steps = Steps;
        while (m_Index < steps.Count)
        {
            var step = steps[m_Index++];
            // A mistake in a script must not stop the guide.
            Safely.Step(this, step, static (it, step) => it.SetTutorial(step));
            if (m_Tutorial is null || step.m_Triger is TutorialTriger.Touch or TutorialTriger.Delay)
                return;
        }
    }

    void SetTutorial(TutorialProgressData data)
    {
        switch (data.m_Triger)
        {
            case TutorialTriger.ShowSpeech:
                if (!m_TutoSpeech.ShowSepeech(data.m_iValue))
                    Log.Warning($"A guide asks for line {data.m_iValue}, which nobody speaks.");
                KeepSpeechOff();
                break;
            case TutorialTriger.HideSpeech:
                m_TutoSpeech.Hide();
                break;
            case TutorialTriger.ShowClickUI:
                SetRect(data);
                break;
            case TutorialTriger.ShowMultipleClickUI:
                SetRectMultipleClick(data);
                break;
            case TutorialTriger.ShowResouseUI:
            case TutorialTriger.ShowUI:
                ShowThing(data);
                break;
            case TutorialTriger.HideResouseUI:
            case TutorialTriger.HIdeUI:
                HideThing(GetName(data));
                break;
            case TutorialTriger.Delay:
                m_IsBtnLock = true;
                // With 1, the screen stays as dark as before.
                m_ImgBack.Color = data.m_iValue == 1 ? m_ColBack : m_ColAlphaBack;
                m_TutoSpeech.SetAction(() => After(data.m_fValue, NextTutorial));
                break;
            case TutorialTriger.ShowNext:
                m_TutoSpeech.SetAction(() => m_TutoSpeech.m_ObjNext.SetActive(true));
                break;
            case TutorialTriger.SceneChange:
                Park();
                break;
            case TutorialTriger.SettingDarkSquad:
                Utility.SetPreset(data.m_iValue, SideType.DarkSide, (int)data.m_fValue);
                break;
            case TutorialTriger.SettingLightSquad:
                Utility.SetPreset(data.m_iValue, SideType.LightSide, (int)data.m_fValue);
                break;
        }
    }

    // The least distance from the skip button to the element, in canvas units.
    const float Gap = 16;

    /// <summary>Keeps the guide for the next scene, where it continues with the next section.</summary>
    void Park()
    {
        var script = m_Tutorial!;
        Hide();
        UITutorialManager.Instance.Park(script);
    }

    /// <summary>The row that tells how a step shows its element; null if it has none.</summary>
    static TUTORIAL_UI_DATA? LookOf(TutorialProgressData data) =>
        PLAY_DATA.ins.dataTutorialUI.dic.GetValueOrDefault(data.m_iValue);

    /// <summary>The path of the element that a step is about, or the name of its picture.</summary>
    static string GetName(TutorialProgressData data) =>
        LookOf(data) is { uiPosition.Length: > 0 } row ? row.uiPosition
        : data.m_Value.Length > 0 ? data.m_Value
        : LookOf(data)?.image ?? "";

    /// <summary>The element with a name; null if it doesn't exist. A press anywhere then continues the guide.</summary>
    Rect? Find(string name)
    {
        if (GetRect(name).OrNull() is { } found)
            return found;
        Log.Warning($"A guide looks for \"{name}\", which isn't there.");
        return null;
    }

    /// <summary>Lights a button, whose press continues the guide.</summary>
    void SetRect(TutorialProgressData data)
    {
        if (Find(data.m_Value) is not { } thing)
            return;
        m_TutoClickBtnObj = thing.Node.Get<ButtonObject>();
        if (m_TutoClickBtnObj == null)
        {
            Log.Warning($"A guide asks to press \"{data.m_Value}\", which is no button.");
            return;
        }
        AskToPress(thing);
        var framed = m_TutoClickBtnObj.tutoRect.OrNull() ?? thing;
        m_TutoClickRect.SetTargetRect(framed, data, isEffect: true);
        m_TutoClickEffect.SetTargetEffect(framed, data.m_Value, data.m_iValue);
        m_TutoSpeech.MoveOff(framed);
    }

    /// <summary>Lights an element that the player may press as often as necessary. The screen continues the guide.</summary>
    void SetRectMultipleClick(TutorialProgressData data)
    {
        if (Find(data.m_Value) is not { } thing)
            return;
        AskToPress(thing);
        m_TutoMultipleClickRect.SetTargetRect(thing, data, isEffect: true);
        m_TutoMultipleClickEffect.SetTargetEffect(thing, data.m_Value, data.m_iValue);
        m_AreaBack.allowed = thing;
        m_TutoSpeech.MoveOff(thing);
    }

    /// <summary>Lets presses beside an element do nothing, and hides the skip button, which could lie on it.</summary>
    void AskToPress(Rect thing)
    {
        m_IsBtnLock = true;
        wanted = thing;
        m_BtnSkip.obj.SetActive(false);
    }

    /// <summary>Shows an element undarkened with a text beside it, or lays a picture over it.</summary>
    void ShowThing(TutorialProgressData data)
    {
        string name = GetName(data);
        if (Find(name) is not { } thing)
            return;
        var look = LookOf(data);
        // ShowUI lights the element without any text or effect.
        bool isFull = data.m_Triger == TutorialTriger.ShowResouseUI;
        if (isFull && look is { image.Length: > 0 })
            Free(m_TutoImage).OrNull()?.SetImage(thing, name, look);
        else if (Free(m_TutoRect).OrNull() is { } frame)
        {
            frame.SetTargetRect(thing, data with { m_Value = name }, isEffect: isFull, look);
            if (isFull)
                Free(m_TutoEffect).OrNull()?.SetTargetEffect(thing, name, effectType: 1);
            if (isFull && look is not null)
                Free(m_TutoDesc).OrNull()?.SetDece(thing, name, look);
        }
        m_TutoSpeech.MoveOff(thing);
        MoveSkipOff(thing);
    }

    /// <summary>Moves the skip button up if it covers the element.</summary>
    void MoveSkipOff(Rect thing)
    {
        var (own, its) = (Canvas.AreaOf(m_BtnSkip.obj.Rect), Canvas.AreaOf(thing));
        if (own.Within(its) is { Width: > 0, Height: > 0 })
            m_BtnSkip.obj.Rect.Anchored += new Vector2(0, its.Top + Gap - own.Y);
    }

    void HideThing(string name)
    {
        foreach (
            var frame in (ReadOnlySpan<TutorialFrame>)[.. m_TutoRect, .. m_TutoEffect, .. m_TutoDesc, .. m_TutoImage]
        )
            if (!frame.IsFree && frame.ID == name)
                frame.Hide();
    }

    /// <summary>Moves the speaker away from the elements on show.</summary>
    void KeepSpeechOff()
    {
        foreach (var frame in m_TutoRect)
            if (!frame.IsFree)
                m_TutoSpeech.MoveOff(frame.m_Rect);
    }

    /// <summary>The first frame that isn't in use; null if all are.</summary>
    static T? Free<T>(T[] all)
        where T : TutorialFrame => Array.Find(all, static it => it.IsFree);
}

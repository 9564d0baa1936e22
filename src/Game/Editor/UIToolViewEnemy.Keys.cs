using System.Globalization;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// The keys for the field. While the user types, only Tab and the arrows to the sides count.
public sealed partial class UIToolViewEnemy
{
    const string StepKey = "TOOL_HANDLER";

    /// <summary>The number that an arrow key adds to the typed one, as a text.</summary>
    public static string ArrowStep
    {
        get => Preferences.GetString(StepKey, "1");
        set => Preferences.Set(StepKey, value);
    }

    void CheckKey()
    {
        // Rules lie over the whole field.
        if (Tool.popup.IsOpen || Tool.enemyAI.IsShown || Input.IsHeld(Key.LeftAlt))
            return;
        if (InputField.Focused.OrNull() is { } field)
        {
            if (Input.WasPressed(Key.Tab))
                GoOnFrom(field);
            // With Shift the arrows select letters.
            if (!Input.IsHeld(Key.LeftShift))
                ChangeNumber(field);
            return;
        }
        if (Input.IsHeld(Key.LeftShift))
            return;
        if (Input.IsHeld(Key.LeftCtrl))
        {
            if (Input.WasReleased(Key.A))
                uiprint.ClickAddPrev();
            return;
        }
        // The library has neither enemies nor acts.
        bool isLibrary = Tool.uiPointShop.IsShown;
        foreach (var (keys, act) in isLibrary ? CameraKeys : AllKeys)
            if (Array.Exists(keys, Input.WasReleased))
                act(this);
        uiprint.CheckKey();
        if (isLibrary)
            return;
        if (Input.WasPressed(Key.RightBracket))
            ChangeSpeed(0.5f);
        if (Input.WasPressed(Key.LeftBracket))
            ChangeSpeed(-0.5f);
    }

    static readonly (Key[] Keys, Action<UIToolViewEnemy> Act)[] CameraKeys =
    [
        ([Key.Grave], static it => it.ClickCamAll()),
        ([Key.Digit1, Key.Pad1], static it => it.ClickCam(FieldCamera.Game)),
        ([Key.Digit2, Key.Pad2], static it => it.ClickCam(FieldCamera.Top)),
        ([Key.Digit3, Key.Pad3], static it => it.ClickCam(FieldCamera.Side)),
        ([Key.Digit4, Key.Pad4], static it => it.ClickCam(FieldCamera.Front)),
        ([Key.Digit0, Key.Pad0], static it => it.ClickCamReset()),
    ];

    static readonly (Key[] Keys, Action<UIToolViewEnemy> Act)[] AllKeys =
    [
        .. CameraKeys,
        ([Key.Digit5, Key.Pad5], static it => it.ClickView()),
        ([Key.Digit6, Key.Pad6], static it => it.ClickSimulation()),
        ([Key.Digit7, Key.Pad7], static it => it.ClickPause()),
        ([Key.Q], static it => it.info.panel.Toggle()),
        ([Key.W], static it => it.info.ClickSelectPoint(ACT.BATTLE)),
        ([Key.E], static it => it.info.ClickSelectPoint(ACT.INTRO)),
        ([Key.R], static it => it.info.ClickSelectPoint(ACT.RETURN)),
        ([Key.T], static it => it.info.ClickSelectPoint(ACT.OUTTRO)),
        ([Key.Y], static it => it.info.ClickAddPoint()),
        ([Key.U], static it => it.info.ClickPointView()),
        ([Key.Z], static it => it.Back()),
        ([Key.X], static it => Tool.uiEnemy.Save()),
        ([Key.C], static it => it.Save()),
        ([Key.Delete], static it => it.Delete()),
    ];

    /// <summary>Deletes the chosen entry of the wave, unless a point is chosen: the key is meant for that then.</summary>
    void Delete()
    {
        if (!uiprint.IsShown && viewWave.IsShown)
            viewWave.ClickDelete();
    }

    void ChangeSpeed(float by)
    {
        if (
            float.TryParse(if_fps.Value, CultureInfo.InvariantCulture, out float now)
            && now + by is >= LeastSpeed and <= MostSpeed
        )
            if_fps.Value = (now + by).ToString("0.##", CultureInfo.InvariantCulture);
    }

    /// <summary>Moves the focus to the next field of the same panel, with Shift to the one before.</summary>
    void GoOnFrom(InputField field)
    {
        ToolPage page = Tool.uiPointShop.IsShown ? Tool.uiPointShop : this;
        var panel = (field.GetAbove<FloatingPanel>().OrNull() ?? (Component)page).Node;
        InputFocus[] all = [.. panel.GetAllBelow<InputFocus>().Where(static it => it.IsShown && it.IsInteractable)];
        int at = Array.FindIndex(all, it => ReferenceEquals(it, field));
        var next = all[(at + UIToolInput.TabWay + all.Length) % all.Length];
        next.Focus();
        // Most values of an enemy lie outside their list.
        next.GetAbove<ScrollView>().OrNull()?.BringIntoSight(next.Node.Parent!);
    }

    /// <summary>Beside the list of points, arrows change the number that is typed, except in a wave.</summary>
    void ChangeNumber(InputField field)
    {
        int way = (Input.WasReleased(Key.Right) ? 1 : 0) - (Input.WasReleased(Key.Left) ? 1 : 0);
        if (
            way != 0
            && HasArrows(field)
            && point.act_add > ACT.NONE
            && float.TryParse(ArrowStep, CultureInfo.InvariantCulture, out float step)
            && float.TryParse(field.Value, CultureInfo.InvariantCulture, out float now)
        )
            field.Value = (now + way * step).ToString("0.###", CultureInfo.InvariantCulture);
    }

    /// <summary>Whether arrows change the number in a field. In those of a wave and of the bar they only move the cursor.</summary>
    bool HasArrows(InputField field) =>
        field != if_fps && field != m_CamIndex && field.GetAbove<UIToolViewWave>().OrNull() is null;
}

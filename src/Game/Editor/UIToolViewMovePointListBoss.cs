/*
 * Wires a panel of buttons and fields to the wave view, the chosen point and the boss stage. Init
 * has to run first, because the handlers reach the other tools through view. Show brings the panel
 * in line with the current selection, while OnUpdate rewrites the readout of angles and camera
 * distance only when a rounded number has changed. StartFlight reads First for its starting point,
 * and two switches live in Preferences.
 */
using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>The tools for a flight past a boss: where it begins, and how ship and camera are turned at the moment.</summary>
public sealed class UIToolViewMovePointListBoss : Component
{
    /// <summary>
    /// Counts from 1, while First counts from 0: with 5 points, 3 gives index 2 and 9 is clamped to
    /// 4. Text that is no whole number gives 0.
    /// </summary>
    public InputFocus IF_START;
    public ButtonObject btnStartMove;
    public ButtonObject btnDefaultCam;
    public ButtonObject btnBeforeWavePoint;
    public ButtonObject btnBeforePointPrint;
    public ButtonObject btnPointPrint;
    public ButtonObject btnAddPoint;
    public InputFocus inputAddPoint;
    public ButtonObject btnAddNowPoint;
    public ButtonObject btnSelectNowPoint;
    public ButtonObject btnIsGuide;
    public Text txtLog;
    public Node epic;
    public ButtonObject btnChangePoint;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        btnStartMove.fncOnClick = _ => ClickStartMove();
        btnDefaultCam.fncOnClick = _ => view.viewWave.ResetGround();
        btnBeforeWavePoint.fncOnClick = _ => ClickBeforeWavePoint();
        btnBeforePointPrint.fncOnClick = _ => Stage.PrintPrevPoint(First);
        btnPointPrint.fncOnClick = _ => Switch(btnPointPrint, BossStage.PrintKey);
        btnIsGuide.fncOnClick = _ =>
        {
            Switch(btnIsGuide, GuideKey);
            view.Redraw();
        };
        btnPointPrint.ActiveHit(Preferences.GetInt(BossStage.PrintKey) == 1);
        btnIsGuide.ActiveHit(ShowsGuide);
        // The info panel's field holds the text, and Show copies it back quietly.
        inputAddPoint.Change.Add(text => view.info.inputAddDegree.Value = text);
        btnAddPoint.fncOnClick = _ => view.info.ClickAddPoint();
        btnAddNowPoint.fncOnClick = _ => ClickNowAddPoint();
        btnSelectNowPoint.fncOnClick = _ => view.point.Choose(ACT.INTRO, Stage.currentMove);
        // Map points overwrite edited ones index by index and are inserted past the end. With 5
        // edited and 3 map points, the last two edited ones stay.
        btnChangePoint.fncOnClick = _ => view.viewWave.TakeMapPoints();
        SetActive(false);
    }

    /// <summary>The index of the point at which the flight begins.</summary>
    public int First =>
        int.TryParse(IF_START.Value, CultureInfo.InvariantCulture, out int number)
            ? Math.Clamp(number - 1, 0, Math.Max(0, PlayManager.ins.mgrBoss.listMove.Count - 1))
            : 0;

    public static bool ShowsGuide => Preferences.GetInt(GuideKey) == 1;

    public void Show()
    {
        SetActive(view.point.IsFlight);
        inputAddPoint.SetQuietly(view.info.inputAddDegree.Value);
        epic.SetActive(ToolManager.ins.uiBoss.IsEpic);
        // Path 0 counts as a path; only -1 means none.
        btnBeforeWavePoint.SetActive(view.viewWave.PathBefore >= 0);
    }

    protected override void OnUpdate()
    {
        // Without a ship the text keeps its last numbers.
        if (PlayManager.ins.player.OrNull()?.shipModel.OrNull() is not { } ship)
            return;
        Vector3 roll = ship.tranModel.Euler,
            eye = BossManager.tranCamLook.LocalEuler;
        (int Roll, int X, int Y, int Z, int Away) now = (
            Whole(roll.Z),
            Whole(eye.X),
            Whole(eye.Y),
            Whole(eye.Z),
            Whole(BossManager.tranCamLook.LocalPosition.Z - UsualDistance)
        );
        // told starts as null, so the first pass always writes the text.
        if (now == told)
            return;
        told = now;
        txtLog.Value = Utility.Fill(Text.Strings("SM_Tool_FlightLog"), now.Roll, now.X, now.Y, now.Z, now.Away);

        static int Whole(float it) => (int)MathF.Round(it);
    }

    // The values that the text shows.
    (int Roll, int X, int Y, int Z, int Away)? told;

    // The setting that keeps whether the flight's path is shown while another one is edited.
    const string GuideKey = "TBGB";

    // The distance of the camera from the squad, where no point changes it.
    const float UsualDistance = 190;

    UIToolViewEnemy view;

    static BossStage Stage => PlayManager.ins.mgrBoss.stage;

    void ClickStartMove()
    {
        // A running preview jumps straight to the typed point.
        if (view.preview.IsRunning)
            view.viewWave.StartFlight();
        else
            view.ClickSimulation();
    }

    static void Switch(ButtonObject button, string key)
    {
        // Any stored number but 1 counts as off, so a click then stores 1.
        bool isOn = Preferences.GetInt(key) != 1;
        Preferences.Set(key, isOn ? 1 : 0);
        button.ActiveHit(isOn);
    }

    /// <summary>Moves the first point of the path to where that of the wave before has ended.</summary>
    void ClickBeforeWavePoint()
    {
        var before = EditedPaths.Points(view.viewWave.PathBefore);
        // Matches only if there is at least one point; otherwise the edited path stays untouched.
        if (before is not [.., var last])
        {
            ToolManager.ins.Warn("SM_Tool_NoPathBefore", view.viewWave.PathBefore);
            return;
        }
        // An empty path has no index 0 to choose, so it gets a point first.
        if (view.point.Points(ACT.INTRO).Count == 0)
            view.point.AddPoint(1);
        // Move takes no index, so the point has to be chosen before it.
        view.point.Choose(ACT.INTRO, 0);
        view.point.Move(last.vec);
        view.uiprint.UpdateValue();
    }

    /// <summary>
    /// Inserts the ground's present position at the index the flight has reached, which only means
    /// something while the preview runs.
    /// </summary>
    void ClickNowAddPoint()
    {
        if (!view.preview.IsRunning)
            ToolManager.ins.Warn("SM_Tool_OnlyFlying");
        else if (!view.point.AddAt(ACT.INTRO, Stage.currentMove, Stage.tranGround.Position))
            ToolManager.ins.Warn("SM_Tool_NoPathNumber");
    }
}

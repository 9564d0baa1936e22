using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>The points of the chosen path, one below the other. A second press on one brings it into the middle of the picture.</summary>
public sealed class UIToolViewMovePointList : Component
{
    public Text txtTitle;

    /// <summary>Opens what is done with several points.</summary>
    public ButtonObject btnSeveral;
    public ButtonObject btnClose;
    public ButtonObject btnOpen;
    public ScrollView objScroll;
    public Rect rectContent;

    /// <summary>A point; code copies it.</summary>
    public ButtonObject btnPoint;
    public UIToolViewMovePointAttack attack;
    public UIToolViewMovePointListBoss WavePoint;

    public FloatingPanel panel => Get<FloatingPanel>()!;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        btnPoint.SetActive(false);
        btnSeveral.fncOnClick = _ => attack.SetActive(!attack.Node.IsActive);
        btnClose.fncOnClick = btnOpen.fncOnClick = _ => panel.Toggle();
        panel.Folded.Add(isOpen =>
        {
            btnClose.SetActive(isOpen);
            btnOpen.SetActive(!isOpen);
        });
        attack.Init(owner);
        WavePoint.Init(owner);
        SetActive(false);
    }

    public void Show()
    {
        var (act, points) = (view.point.act_add, view.point.Points(view.point.act_add));
        SetActive(act > ACT.NONE);
        if (act <= ACT.NONE)
            return;
        txtTitle.Value = Text.Strings("SM_Tool_Points");
        for (int i = 0; i < Math.Max(points.Count, rows.Count); i++)
        {
            if (i == rows.Count)
                rows.Add(Make(i));
            rows[i].SetActive(i < points.Count);
            if (i >= points.Count)
                continue;
            rows[i].ActiveHit(i == view.point.Chosen);
            rows[i].txt!.Value = $"{i + 1}";
            var data = points[i].dicData;
            bool shoots = data.GetValueOrDefault(MOVE_POINT_DATA.MOVE_ATK) == 1,
                waits = data.GetValueOrDefault(MOVE_POINT_DATA.TIME_STOP) != 0;
            rows[i].Node.Find("icon")!.Get<Image>()!.Sprite = Sprite.Find(
                shoots ? "icon/target"
                : waits ? "icon/time"
                : "blank"
            );
            rows[i].Node.Find("chip")!.Get<Image>()!.Color = UIToolViewEnemy.ColorOf(act);
        }
        rectContent.Height = Math.Max(objScroll.Rect.Height, points.Count * Pitch);
        if (
            view.point.Chosen * Pitch is >= 0 and var at
            && (at < objScroll.Offset.Y || at + Pitch > objScroll.Offset.Y + objScroll.Rect.Height)
        )
            objScroll.Offset = new Vector2(
                0,
                Math.Clamp(at - objScroll.Rect.Height / 2, 0, rectContent.Height - objScroll.Rect.Height)
            );
        btnSeveral.SetActive(!view.point.IsFlight && points.Count > 1);
        if (!btnSeveral.Node.IsActive)
            attack.SetActive(false);
        WavePoint.Show();
    }

    const float Pitch = 32;

    UIToolViewEnemy view;
    readonly List<ButtonObject> rows = [];

    ButtonObject Make(int index)
    {
        var made = Node.Copy(btnPoint, btnPoint.Node.Parent);
        made.Rect.Anchored -= new Vector2(0, index * Pitch);
        made.fncOnClick = _ =>
        {
            if (index == view.point.Chosen)
                view.LookAtPoint(view.point.Point!);
            view.point.Choose(view.point.act_add, index);
        };
        return made;
    }
}

/// <summary>Does something with several points of the path at once.</summary>
public sealed class UIToolViewMovePointAttack : Component
{
    public InputFocus if_start;
    public InputFocus if_end;
    public InputFocus if_speed;
    public ButtonObject btnAttack;
    public ButtonObject btnNoAttack;
    public ButtonObject btnNone;
    public ButtonObject btnSpeed;
    public ButtonObject btnDelete;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        btnNone.fncOnClick = _ => SetAttack(0);
        btnAttack.fncOnClick = _ => SetAttack(1);
        btnNoAttack.fncOnClick = _ => SetAttack(2);
        btnSpeed.fncOnClick = _ => ClickSpeed();
        btnDelete.fncOnClick = _ => ClickDelete();
    }

    UIToolViewEnemy view;

    /// <summary>From the first to the last of them, counted from 0; none for what is no range.</summary>
    Range Them
    {
        get
        {
            int count = view.point.Points(view.point.act_add).Count;
            bool isGood =
                int.TryParse(if_start.Value, CultureInfo.InvariantCulture, out int first)
                    & int.TryParse(if_end.Value, CultureInfo.InvariantCulture, out int last)
                && first >= 1
                && last >= first
                && first <= count;
            if_start.Get<InputLook>()?.IsWrong = if_end.Get<InputLook>()!.IsWrong = !isGood;
            return isGood ? (first - 1)..Math.Min(last, count) : 0..0;
        }
    }

    void ForAll(Action<POINT> what)
    {
        foreach (var it in view.point.Points(view.point.act_add).ToArray()[Them])
            what(it);
        view.point.Paths.Touch();
        view.point.Choose(view.point.act_add, view.point.Chosen);
    }

    void SetAttack(int value) =>
        ForAll(it => PLAY_DATA.ins.dataMovePoint.SetValue(it, MOVE_POINT_DATA.MOVE_ATK, value));

    void ClickSpeed()
    {
        bool isGood = int.TryParse(if_speed.Value, CultureInfo.InvariantCulture, out int percent) && percent > 0;
        if_speed.Get<InputLook>()?.IsWrong = !isGood;
        if (isGood)
            ForAll(it => it.speed = percent / 100f);
    }

    void ClickDelete()
    {
        var (first, count) = Them.GetOffsetAndLength(view.point.Points(view.point.act_add).Count);
        for (int i = 0; i < count; i++)
            view.point.Paths.Remove(view.point[view.point.act_add], first);
        if (count > 0)
            view.point.Choose(view.point.act_add, -1);
    }
}

/// <summary>The flight past a great enemy: from where it begins, and where ship and eye are on it.</summary>
public sealed class UIToolViewMovePointListBoss : Component
{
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
        IF_START.SetQuietly("1");
        btnStartMove.fncOnClick = _ => view.viewWave.StartFlight(First);
        btnDefaultCam.fncOnClick = _ => view.viewWave.ResetFlight();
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
        inputAddPoint.SetQuietly(view.info.inputAddDegree.Value);
        inputAddPoint.Change.Add(text => view.info.inputAddDegree.Value = text);
        btnAddPoint.fncOnClick = _ => view.info.ClickAddPoint();
        btnAddNowPoint.fncOnClick = _ => ClickNowAddPoint();
        btnSelectNowPoint.fncOnClick = _ => view.point.Choose(ACT.INTRO, Stage.currentMove);
        btnChangePoint.fncOnClick = _ => view.viewWave.TakeMapPoints();
        SetActive(false);
    }

    public static bool ShowsGuide => Preferences.GetInt(GuideKey) == 1;

    public void Show()
    {
        SetActive(view.point.IsFlight);
        epic.SetActive(ToolManager.ins.uiBoss.IsEpic);
        btnBeforeWavePoint.SetActive(view.viewWave.PathBefore >= 0);
    }

    protected override void OnUpdate()
    {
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
        if (now == told)
            return;
        told = now;
        txtLog.Value = Utility.Fill(Text.Strings("SM_Tool_FlightLog"), now.Roll, now.X, now.Y, now.Z, now.Away);

        static int Whole(float it) => (int)MathF.Round(it);
    }

    (int Roll, int X, int Y, int Z, int Away)? told;

    const string GuideKey = "TBGB";
    const float UsualDistance = 190;

    UIToolViewEnemy view;

    static BossStage Stage => PlayManager.ins.mgrBoss.stage;

    /// <summary>The point that is typed, counted from 0.</summary>
    int First =>
        int.TryParse(IF_START.Value, CultureInfo.InvariantCulture, out int number) ? Math.Max(0, number - 1) : 0;

    static void Switch(ButtonObject button, string key)
    {
        bool isOn = Preferences.GetInt(key) != 1;
        Preferences.Set(key, isOn ? 1 : 0);
        button.ActiveHit(isOn);
    }

    /// <summary>The path begins where that of the wave before has ended.</summary>
    void ClickBeforeWavePoint()
    {
        var before = EditedPaths.Points(view.viewWave.PathBefore);
        if (before is not [.., var last])
        {
            ToolManager.ins.Warn("SM_Tool_NoPathBefore", view.viewWave.PathBefore);
            return;
        }
        if (view.point.Points(ACT.INTRO).Count == 0)
            view.point.AddPoint(1);
        view.point.Choose(ACT.INTRO, 0);
        view.point.Move(last.vec);
    }

    void ClickNowAddPoint()
    {
        if (view.preview.IsRunning)
            view.point.AddAt(ACT.INTRO, Stage.currentMove, Stage.tranGround.Position);
        else
            ToolManager.ins.Warn("SM_Tool_OnlyFlying");
    }
}

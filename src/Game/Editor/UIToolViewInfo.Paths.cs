using System.Globalization;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// The four paths of the enemy, and the tools for the chosen one.
public sealed partial class UIToolViewInfo
{
    public ButtonObject btnAddMovePoint;
    public ButtonObject btnAddInPoint;
    public ButtonObject btnAddOutPoint;
    public ButtonObject btnAddReturnPoint;

    /// <summary>The buttons that hide paths, in the order of the lines.</summary>
    public ButtonObject[] btnPoinVisible;
    public ButtonObject btnAddPoint;
    public ButtonObject btnAddPointCurrent;
    public ButtonObject btnSelPointCurrent;
    public ButtonObject btnPointView;
    public InputFocus inputAddDegree;

    /// <summary>The tools for the chosen path.</summary>
    public Node objPoints;
    public InputFocus inputPointDesc;
    public Text txtRotType;
    public Text txtRotTypeList;

    /// <summary>The distance from the last point to a new one; 0 if the typed text is no number.</summary>
    public float Step =>
        float.TryParse(inputAddDegree.Value, CultureInfo.InvariantCulture, out float far) ? MathF.Abs(far) : 0;

    /// <summary>Shows the enemy's paths, and the description of the chosen one.</summary>
    public void RefreshPaths()
    {
        ShowLines();
        var point = view.point;
        bool isChosen = point.act_add > ACT.NONE;
        objPoints.SetActive(isChosen && panel.IsOpen);
        // In a narrow picture the tools take the place of the values, except while one of these is typed.
        bool isTyping = items.Exists(static it => it.input.HasFocus);
        objValues.SetActive(panel.IsOpen && (!isChosen || !view.IsNarrow || isTyping));
        inputPointDesc.SetQuietly(EditedPaths.Desc(point.act_add > ACT.NONE ? point[point.act_add] : 0));
        // A path without points can't keep a description.
        inputPointDesc.IsInteractable = point.Points(point.act_add).Count > 0;
        ShowRolls();
    }

    public void ClickSelectPoint(ACT act)
    {
        // A flight past a boss has one path, and its tools lie beside the points of that.
        if (view.point.IsFlight)
            return;
        if (view.Hidden.Remove(act))
            KeepVisible();
        view.point.Choose(act == view.point.act_add ? ACT.NONE : act, -1);
    }

    public void ClickAddPoint()
    {
        if (view.point.act_add <= ACT.NONE)
            Tool.Warn("SM_Tool_ChoosePath");
        else if (Step > 0 && !view.point.AddPoint(Step))
            Tool.Warn("SM_Tool_NoPathNumber");
    }

    public void ClickPointView()
    {
        view.HidesPaths = !view.HidesPaths;
        btnPointView.ActiveHit(view.HidesPaths);
        view.Redraw();
    }

    /// <summary>One of the enemy's paths: its line, and the button that hides it in the field.</summary>
    /// <param name="VisibleKey">The option that keeps whether the path is hidden.</param>
    sealed record PathLine(ACT Act, UIToolPathLine Widget, ButtonObject Visible, string VisibleKey);

    PathLine[] lines = [];

    void InitPaths()
    {
        lines =
        [
            new(ACT.BATTLE, btnAddMovePoint.Get<UIToolPathLine>()!, btnPoinVisible[0], "TOOL_POINT_VIEW0"),
            new(ACT.INTRO, btnAddInPoint.Get<UIToolPathLine>()!, btnPoinVisible[1], "TOOL_POINT_VIEW1"),
            new(ACT.OUTTRO, btnAddOutPoint.Get<UIToolPathLine>()!, btnPoinVisible[2], "TOOL_POINT_VIEW2"),
            new(ACT.RETURN, btnAddReturnPoint.Get<UIToolPathLine>()!, btnPoinVisible[3], "TOOL_POINT_VIEW3"),
        ];
        foreach (var it in lines)
        {
            it.Widget.btn.fncOnClick = _ => ClickSelectPoint(it.Act);
            it.Visible.fncOnClick = _ => ClickPointVisible(it.Act);
            if (UIOption.FirstSet.GetValueOrDefault(it.VisibleKey, 1) == 0)
                view.Hidden.Add(it.Act);
        }
        btnAddPoint.fncOnClick = _ => ClickAddPoint();
        btnAddPointCurrent.fncOnClick = _ => ClickAddPointCurrent();
        btnSelPointCurrent.fncOnClick = _ => ClickSelPointCurrent();
        btnPointView.fncOnClick = _ => ClickPointView();
        inputAddDegree.SetQuietly("30");
        inputPointDesc.Change.Add(text =>
        {
            view.point.Paths.SetDesc(view.point[view.point.act_add], text);
            ShowLines();
        });
        ShowVisible();
    }

    void ShowLines()
    {
        foreach (var it in lines)
            it.Widget.Show(view.point[it.Act], it.Act == view.point.act_add);
    }

    void ClickPointVisible(ACT act)
    {
        if (!view.Hidden.Remove(act))
            view.Hidden.Add(act);
        KeepVisible();
    }

    void KeepVisible()
    {
        foreach (var it in lines)
            UIOption.FirstSet[it.VisibleKey] = view.Hidden.Contains(it.Act) ? 0 : 1;
        UIOption.SaveDataStore();
        ShowVisible();
    }

    void ShowVisible()
    {
        foreach (var it in lines)
            it.Visible.Node.Find("icon")!.Get<Image>()!.Color = Color.Named(
                view.Hidden.Contains(it.Act) ? "dim" : "paper"
            );
        view.Redraw();
    }

    /// <summary>
    /// Finds the flying enemy, and the index of the point that it flies to. If it doesn't fly, the user is told so.
    /// </summary>
    (Enemy Enemy, int Index)? FindFlying()
    {
        if (
            view.Selected?.Enemy.OrNull() is not { } enemy
            || !view.preview.IsRunning
            || !UIToolViewMove.Acts.Contains(enemy.actType)
        )
        {
            Tool.Warn("SM_Tool_OnlyFlying");
            return null;
        }
        int last = view.point.Points(enemy.actType).Count - 1;
        return (enemy, view.point.IsBackward(enemy.actType) ? last - enemy.act_index : enemy.act_index);
    }

    void ClickAddPointCurrent()
    {
        if (FindFlying() is not var (enemy, index))
            return;
        if (view.point.AddAt(enemy.actType, index, enemy.tran.Position))
            view.LookAtPoint(view.point.Point!);
        else
            Tool.Warn("SM_Tool_NoPathNumber");
    }

    void ClickSelPointCurrent()
    {
        if (FindFlying() is var (enemy, index))
            view.point.Choose(enemy.actType, Math.Max(0, index));
    }

    /// <summary>Tells whether points roll the enemy, and which ones.</summary>
    void ShowRolls()
    {
        var rolls = new List<string>();
        foreach (var line in lines)
        {
            var points = view.point.Points(line.Act);
            string numbers = string.Join(
                ",",
                Enumerable
                    .Range(0, points.Count)
                    .Where(it => points[it].dicData.GetValueOrDefault(MOVE_POINT_DATA.ROT_TYPE) != 0)
                    .Select(static it => it + 1)
            );
            if (numbers.Length > 0)
                rolls.Add($"{line.Widget.btn.txt!.Value}: {numbers}");
        }
        txtRotType.Value = Text.Strings(rolls.Count > 0 ? "SM_Tool_RollByPoints" : "SM_Tool_RollByItself");
        txtRotTypeList.Value = string.Join("  ", rolls);
    }
}

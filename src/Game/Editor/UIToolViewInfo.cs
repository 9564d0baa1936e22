using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>All values of the chosen enemy, and its paths. Changes are seen in the field at once.</summary>
public sealed class UIToolViewInfo : Component
{
    public Image img;
    public Text txtName;
    public Text txtId;
    public ButtonObject btnAI;
    public ButtonObject btnClose;
    public Node objValues;
    public Rect rect;

    /// <summary>The template for a value of the enemy.</summary>
    public UIToolInput item;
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
    public InputFocus if_PlayerPosFront;
    public ButtonObject btnMovePlayerPos;

    /// <summary>The tools for the chosen path.</summary>
    public Node objPoints;
    public InputFocus inputPointDesc;
    public Text txtRotType;
    public Text txtRotTypeList;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        item.SetActive(false);
        btnClose.fncOnClick = _ => panel.Toggle();
        panel.Folded.Add(_ => RefreshPaths());
        btnAI.fncOnClick = _ => Tool.enemyAI.Show(row);
        lines =
        [
            (ACT.BATTLE, btnAddMovePoint.Get<UIToolPathLine>()!),
            (ACT.INTRO, btnAddInPoint.Get<UIToolPathLine>()!),
            (ACT.OUTTRO, btnAddOutPoint.Get<UIToolPathLine>()!),
            (ACT.RETURN, btnAddReturnPoint.Get<UIToolPathLine>()!),
        ];
        for (int i = 0; i < lines.Length; i++)
        {
            var (act, line) = lines[i];
            line.btn.fncOnClick = _ => ClickSelectPoint(act);
            btnPoinVisible[i].fncOnClick = _ => ClickPointVisible(act);
            if (UIOption.FirstSet.GetValueOrDefault($"TOOL_POINT_VIEW{i}", 1) == 0)
                view.Hidden.Add(act);
        }
        btnAddPoint.fncOnClick = _ => ClickAddPoint();
        btnAddPointCurrent.fncOnClick = _ => ClickAddPointCurrent();
        btnSelPointCurrent.fncOnClick = _ => ClickSelPointCurrent();
        btnPointView.fncOnClick = _ => ClickPointView();
        btnMovePlayerPos.fncOnClick = _ => ClickMovePlayerPos();
        inputAddDegree.SetQuietly("30");
        if_PlayerPosFront.SetQuietly(Preferences.GetString(DepthKey, "300"));
        inputPointDesc.Change.Add(text =>
        {
            view.point.Paths.SetDesc(view.point[view.point.act_add], text);
            ShowLines();
        });
        ShowVisible();
    }

    public FloatingPanel panel => Get<FloatingPanel>()!;

    /// <summary>The distance from the last point to a new one; 0 if the typed text is no number.</summary>
    public float Step =>
        float.TryParse(inputAddDegree.Value, CultureInfo.InvariantCulture, out float far) ? MathF.Abs(far) : 0;

    /// <param name="row">The enemy's place in the table of enemies.</param>
    public void SetValue(int row)
    {
        this.row = row;
        SetActive(true);
        var cells = Enemies.Rows[row];
        items.ShowCopies(item, Enemies.Columns.Count, Prepare);
        for (int i = 0; i < Enemies.Columns.Count; i++)
        {
            items[i].Column = i;
            string name = Enemies.Columns[i];
            items[i].desc.Value = name.Length > LongestLine ? name.Replace("_", "_ ") : name;
            string text = EditedSheet.Get(cells, i);
            items[i].Fill(cells, text, Enemies.IsEdited(cells, i), !Tool.uiEnemy.IsGood(i, text));
        }
        rect.Height = (Enemies.Columns.Count + Across - 1) / Across * LineHeight + Foot;
        ShowHead(Tool.uiEnemy.Read(row));
    }

    /// <summary>Shows the enemy's paths, and the description of the chosen one.</summary>
    public void RefreshPaths()
    {
        ShowLines();
        var point = view.point;
        bool isChosen = point.act_add > ACT.NONE;
        objPoints.SetActive(isChosen && panel.IsOpen);
        objValues.SetActive(
            panel.IsOpen && !(isChosen && view.IsNarrow && !items.Exists(static it => it.input.HasFocus))
        );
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

    const string DepthKey = "TOOL_PLAYER_POS_FRONT";

    // The values stand three in a line. These are the distances from one to the next, and the room below the last.
    const int Across = 3;
    const float ValueWidth = 101;
    const float LineHeight = 56;
    const float Foot = 8;

    // The letters that fit above a value. Longer names go on in a second line.
    const int LongestLine = 15;

    UIToolViewEnemy view;
    int row;
    (ACT Act, UIToolPathLine Line)[] lines = [];
    readonly List<UIToolInput> items = [];

    static ToolManager Tool => ToolManager.ins;

    static CellTable Enemies => Tool.uiEnemy.Table!;

    void Prepare(UIToolInput made, int place)
    {
        made.Rect.Anchored += new Vector2(place % Across * ValueWidth, -(place / Across) * LineHeight);
        made.fncChange = UpdateInput;
        made.input.fncFocus = _ => ChooseActOf(Enemies.Columns[made.Column]);
    }

    /// <summary>Shows the path whose number is about to be typed.</summary>
    void ChooseActOf(string column)
    {
        var act = column switch
        {
            "move_index" => ACT.BATTLE,
            "intro_index" => ACT.INTRO,
            "outtro_index" => ACT.OUTTRO,
            "return_index" => ACT.RETURN,
            _ => ACT.NONE,
        };
        if (act != ACT.NONE && act != view.point.act_add)
            view.point.Choose(act, -1);
    }

    bool UpdateInput(UIToolInput cell)
    {
        Enemies.Set(Enemies.Rows[row], cell.Column, cell.Value);
        var enemy = Tool.uiEnemy.Read(row);
        ShowHead(enemy);
        if (view.Looked is { } looked)
            view.Relook(looked with { Row = enemy });
        return Tool.uiEnemy.IsGood(cell.Column, cell.Value);
    }

    void ShowHead(ENEMY_DATA enemy)
    {
        txtName.Value = Tool.uiEnemy.NameOf(row);
        txtId.Value = $"{enemy.id}";
        img.Sprite = EnemyLooks.Picture(enemy);
        img.SetActive(img.Sprite is not null);
    }

    void ShowLines()
    {
        foreach (var (act, line) in lines)
            line.Show(view.point[act], act == view.point.act_add);
    }

    void ClickPointVisible(ACT act)
    {
        if (!view.Hidden.Remove(act))
            view.Hidden.Add(act);
        KeepVisible();
    }

    void KeepVisible()
    {
        for (int i = 0; i < lines.Length; i++)
            UIOption.FirstSet[$"TOOL_POINT_VIEW{i}"] = view.Hidden.Contains(lines[i].Act) ? 0 : 1;
        UIOption.SaveDataStore();
        ShowVisible();
    }

    void ShowVisible()
    {
        for (int i = 0; i < lines.Length; i++)
            btnPoinVisible[i].Node.Find("icon")!.Get<Image>()!.Color = Color.Named(
                view.Hidden.Contains(lines[i].Act) ? "dim" : "paper"
            );
        view.Redraw();
    }

    /// <summary>
    /// Finds the flying enemy, and the index of the point that it flies to. If it doesn't fly, the user is told so.
    /// </summary>
    (Enemy Enemy, int Index)? FindFlying()
    {
        if (
            view.Looked?.Enemy.OrNull() is not { } enemy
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

    void ClickMovePlayerPos()
    {
        bool isGood = float.TryParse(if_PlayerPosFront.Value, CultureInfo.InvariantCulture, out float depth);
        if_PlayerPosFront.MarkWrong(!isGood);
        if (!isGood || view.Looked?.Enemy.OrNull() is not { } enemy)
            return;
        enemy.tran.Position = new Vector3(0, 0, depth);
        Preferences.Set(DepthKey, if_PlayerPosFront.Value);
    }

    /// <summary>Tells whether points roll the enemy, and which ones.</summary>
    void ShowRolls()
    {
        var rolls = new List<string>();
        foreach (var (act, line) in lines)
        {
            var points = view.point.Points(act);
            string numbers = string.Join(
                ",",
                Enumerable
                    .Range(0, points.Count)
                    .Where(it => points[it].dicData.GetValueOrDefault(MOVE_POINT_DATA.ROT_TYPE) != 0)
                    .Select(static it => it + 1)
            );
            if (numbers.Length > 0)
                rolls.Add($"{line.btn.txt!.Value}: {numbers}");
        }
        txtRotType.Value = Text.Strings(rolls.Count > 0 ? "SM_Tool_RollByPoints" : "SM_Tool_RollByItself");
        txtRotTypeList.Value = string.Join("  ", rolls);
    }
}

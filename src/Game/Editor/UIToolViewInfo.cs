using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>All values of the chosen enemy, and its paths. Changes are seen in the field at once.</summary>
public sealed partial class UIToolViewInfo : Component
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
    public InputFocus if_PlayerPosFront;
    public ButtonObject btnMovePlayerPos;

    public void Init(UIToolViewEnemy owner)
    {
        view = owner;
        item.SetActive(false);
        btnClose.fncOnClick = _ => panel.Toggle();
        panel.OpenChanged.Add(_ => RefreshPaths());
        btnAI.fncOnClick = _ => Tool.enemyAI.Show(row);
        InitPaths();
        btnMovePlayerPos.fncOnClick = _ => ClickMovePlayerPos();
        if_PlayerPosFront.SetQuietly(Preferences.GetString(DepthKey, "300"));
    }

    public FloatingPanel panel => Get<FloatingPanel>()!;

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
        if (view.Selected is { } selected)
            view.ReplaceSelected(selected with { Row = enemy });
        return Tool.uiEnemy.IsGood(cell.Column, cell.Value);
    }

    void ShowHead(ENEMY_DATA enemy)
    {
        txtName.Value = Tool.uiEnemy.NameOf(row);
        txtId.Value = $"{enemy.id}";
        img.Sprite = EnemyLooks.Picture(enemy);
        img.SetActive(img.Sprite is not null);
    }

    void ClickMovePlayerPos()
    {
        bool isGood = float.TryParse(if_PlayerPosFront.Value, CultureInfo.InvariantCulture, out float depth);
        if_PlayerPosFront.MarkWrong(!isGood);
        if (!isGood || view.Selected?.Enemy.OrNull() is not { } enemy)
            return;
        enemy.tran.Position = new Vector3(0, 0, depth);
        Preferences.Set(DepthKey, if_PlayerPosFront.Value);
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The rules of one enemy. Only the first one whose conditions hold acts.</summary>
public sealed class UIToolEnemyAIList : Component
{
    public Node objTitle;
    public Text txtTitle;
    public ButtonObject btnDel;

    /// <summary>The template for a rule.</summary>
    public UIToolEnemyAIItem rule;

    public int Id { get; private set; }

    public int Count => ids.Count;

    /// <summary>Whether the rules, or their order, differ from those in the enemy's row.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Whether rules can be added and taken away. For other enemies, only the rules themselves can be changed.</summary>
    public bool IsEdited { get; private set; }

    public void Init(UIToolEnemyAI owner)
    {
        page = owner;
        rule.SetActive(false);
        btnDel.fncOnClick = _ => page.Close(this);
    }

    /// <param name="row">The place of the enemy's row in its table.</param>
    public void Show(int row, bool isEdited)
    {
        IsEdited = isEdited;
        enemyRow = row;
        group = EditedSheet.GetNumber(Cells, Enemies.Find("AIGroup"));
        Id = EditedSheet.GetNumber(Cells, 0);
        objTitle.SetActive(!isEdited);
        txtTitle.Value = $"{EditedSheet.Get(Cells, Enemies.Find("name"))} · {Id}";
        ids = IsShared ? OfGroup() : EnemyRules.Ids(EditedSheet.Get(Cells, Enemies.Find("AI")));
        IsChanged = false;
        Refresh();
    }

    public void Refresh()
    {
        items.ShowCopies(rule, ids.Count, (it, _) => it.Init(page, this));
        for (int i = 0; i < ids.Count; i++)
            items[i].SetData(i, ids[i]);
        page.RefreshEmpty();
    }

    /// <summary>Shows a rule anew if the list has it, except in the widget in which it has just been changed.</summary>
    public void ShowAgain(int id, UIToolEnemyAIItem changed)
    {
        for (int i = 0; i < ids.Count; i++)
            if (ids[i] == id && items[i] != changed)
                items[i].SetData(i, id);
    }

    /// <summary>Asks for the number of a new rule, and puts it behind one of the list.</summary>
    public void ClickPlus(int after) =>
        page.popup.Ask(
            "SM_Tool_NewRule",
            "SM_Tool_Number",
            id =>
            {
                if (page.rules.Find(id) is not null)
                    return false;
                page.rules.Add(id);
                if (IsShared)
                    TakeIntoGroup(page.rules.Find(id)!, after);
                ids.Insert(after + 1, id);
                IsChanged = true;
                Refresh();
                return true;
            }
        );

    void TakeIntoGroup(List<string> cells, int after)
    {
        page.rules.Set(cells, "AIGroupId", $"{group}");
        page.rules.Put(cells, behind: page.rules.Find(ids[after])!);
    }

    /// <summary>Takes a rule from the enemy, after a question.</summary>
    public void ClickMinus(int at)
    {
        string desc = page.rules.Find(ids[at]) is { } cells ? page.rules.Get(cells, "Desc") : "";
        ToolManager.ins.AskDelete($"{ids[at]} {desc}".TrimEnd(), () => Remove(at));
    }

    /// <summary>Takes a rule from the enemy. The rule itself stays for others.</summary>
    void Remove(int at)
    {
        if (IsShared && page.rules.Find(ids[at]) is { } cells)
            page.rules.Set(cells, "AIGroupId", "0");
        ids.RemoveAt(at);
        IsChanged = true;
        Refresh();
    }

    /// <summary>Puts the rules into the enemy's row.</summary>
    public void Store()
    {
        if (IsChanged && !IsShared)
            Enemies.Set(Cells, Enemies.Find("AI"), ids.Count > 0 ? string.Join('_', ids) : "0");
        IsChanged = false;
    }

    UIToolEnemyAI page;
    int enemyRow;
    List<int> ids = [];

    // The group whose rules the enemy shares; 0 for none. The enemy's own cell doesn't count then.
    int group;
    bool IsShared => group > 0;
    readonly List<UIToolEnemyAIItem> items = [];

    static CellTable Enemies => ToolManager.ins.uiEnemy.Table!;

    /// <summary>The enemy's row. The table is read anew once it is saved under another name.</summary>
    List<string> Cells => Enemies.Rows[enemyRow];

    List<int> OfGroup() =>
        [
            .. page
                .rules.Table.Rows.Where(it => page.rules.Get(it, "AIGroupId") == $"{group}")
                .Select(static it => EditedSheet.GetNumber(it, 0)),
        ];
}

/*
 * Edits one enemy rule directly in its row of the rules table. The list calls Init, which sets up
 * the handlers, and then SetData, which looks the rule up by its id and fills the widgets. Typed
 * text goes through Set into the row; conditions are first gathered in a list on screen, then
 * written together by Store. Both ways end in ShowElsewhere, which refreshes other widgets with
 * the same rule but leaves out this one, so this one must redraw itself where needed.
 */
using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

/// <summary>A rule as a sentence: when all conditions hold, the enemy does something.</summary>
public sealed class UIToolEnemyAIItem : Component
{
    public Text txtNo;
    public Text txt_id;
    public InputFocus if_desc;
    public ButtonObject btnPlus;
    public ButtonObject btnMinus;

    /// <summary>The template for a condition.</summary>
    public UIToolEnemyAICondition condition;
    public ButtonObject btnConditionPlus;
    public ButtonObject btnActCode;
    public InputFocus if_act_value;
    public Text txtActCodePlayholder;
    public Node objVariable;
    public InputFocus if_act_array_slot;
    public InputFocus if_act_array_value;

    public void Init(UIToolEnemyAI owner, UIToolEnemyAIList place)
    {
        page = owner;
        list = place;
        condition.SetActive(false);
        btnPlus.fncOnClick = _ => list.ClickPlus(number);
        btnMinus.fncOnClick = _ => list.ClickMinus(number);
        btnConditionPlus.fncOnClick = _ => Change(static it => it.Add(new(nameof(CONDITION.None), "")));
        btnActCode.fncOnClick = _ => ClickAction();
        if_desc.Change.Add(text => Set("Desc", text));
        page.Explain(if_act_value, txtActCodePlayholder);
        // A wrong value is stored all the same, and only marked.
        if_act_value.Change.Add(text =>
        {
            Set("ActValue", text);
            if_act_value.MarkWrong(!EnemyRules.IsValue(text));
        });
        foreach (var (field, column) in Notes)
            field.Change.Add(text =>
            {
                Set(column, text);
                MarkNote(field);
            });
    }

    public void SetData(int place, int id)
    {
        // The click handlers read this field when clicked, so they follow the rule to its present
        // place.
        number = place;
        this.id = id;
        row = Rules.Find(id);
        txtNo.Value = $"{place + 1}";
        txt_id.Value = $"{id}";
        if_desc.SetQuietly(row is null ? Text.Strings("SM_Tool_UnknownRule") : Rules.Get(row, "Desc"));
        if_desc.IsInteractable = row is not null;
        objVariable.SetActive(row is not null);
        btnPlus.SetActive(list.IsEdited);
        btnMinus.SetActive(list.IsEdited);
        btnActCode.SetActive(row is not null);
        btnConditionPlus.SetActive(row is not null);
        // An unknown rule gets an empty list, so that no conditions of an earlier rule stay in
        // sight.
        Show(row is null ? [] : Rules.Conditions(row));
        if (row is null)
            return;
        ShowAction();
        foreach (var (field, column) in Notes)
        {
            field.SetQuietly(Rules.Get(row, column));
            MarkNote(field);
        }
    }

    /// <summary>Changes the conditions of the rule.</summary>
    public void Change(Action<List<EnemyRules.Condition>> how)
    {
        // The action alters the list in place and may add at most one condition, since only one
        // surplus entry is removed below.
        how(shown);
        if (shown.Count > COUNT)
        {
            shown.RemoveAt(COUNT);
            ToolManager.ins.Warn("SM_Tool_Conditions", COUNT);
        }
        Store();
        Show(shown);
    }

    /// <summary>Stores what has been typed into one of the conditions.</summary>
    public void Store(int at, EnemyRules.Condition value)
    {
        // Nothing is redrawn here, so the widget being typed into is left alone.
        shown[at] = value;
        Store();
    }

    const float Head = 64;
    const float Line = 44;

    UIToolEnemyAI page;
    UIToolEnemyAIList list;
    List<string>? row;
    int number;
    int id;

    // The conditions on screen. One without a code is seen here, but not kept.
    List<EnemyRules.Condition> shown = [];
    readonly List<UIToolEnemyAICondition> conditions = [];

    EnemyRules Rules => page.rules;

    (InputFocus Field, string Column)[] Notes =>
        [(if_act_array_slot, "Array_Slot"), (if_act_array_value, "Array_Variable")];

    /// <summary>
    /// An empty note is fine and "-3" passes, but "1.5" is marked.
    /// </summary>
    static void MarkNote(InputFocus it) =>
        it.MarkWrong(it.Value.Length > 0 && !int.TryParse(it.Value, CultureInfo.InvariantCulture, out _));

    void Store()
    {
        // The first condition is kept even without a code: None, A, None is stored as None, A.
        // Needs a known rule.
        Rules.SetConditions(row!, [.. shown.Where(static (it, i) => i == 0 || it.Code != nameof(CONDITION.None))]);
        page.ShowElsewhere(id, this);
    }

    void Show(List<EnemyRules.Condition> all)
    {
        shown = all;
        conditions.ShowCopies(condition, all.Count, (it, place) => it.Init(page, this, place));
        for (int i = 0; i < all.Count; i++)
            conditions[i].SetData(all[i], isOnly: all.Count == 1);
        // One condition takes the room of two, 64 + 2 * 44 = 152; three take 196.
        Rect.Height = Head + Line * Math.Max(2, all.Count);
    }

    void Set(string column, string text)
    {
        if (row is null)
            return;
        Rules.Set(row, column, text);
        page.ShowElsewhere(id, this);
    }

    void ShowAction()
    {
        // A text that can't be parsed is shown as None, while the cell keeps it.
        var code = Enum.TryParse(Rules.Get(row!, "ActionCode"), out ACTION found) ? found : ACTION.None;
        btnActCode.txt!.Value = page.LabelOf(code);
        txtActCodePlayholder.Value = PLAY_DATA.ins.dataEnemyAICode.dicAction.GetValueOrDefault(code)?.value2 ?? "";
        if_act_value.SetQuietly(Rules.Get(row!, "ActValue"));
        if_act_value.MarkWrong(!EnemyRules.IsValue(if_act_value.Value));
    }

    void ClickAction() =>
        page.popup.Choose(
            "SM_Tool_Then",
            btnActCode,
            PLAY_DATA.ins.dataEnemyAICode.dicAction.Keys,
            page.LabelOf,
            SetAction
        );

    void SetAction(ACTION code)
    {
        // Both cells must be written before ShowAction, which reads them back from the row. The
        // old value is dropped with the old action.
        Set("ActionCode", $"{code}");
        Set("ActValue", "");
        ShowAction();
    }
}

/*
 * Shows one condition of a rule and passes the user's changes to the rule's item. Init must run
 * before SetData, which takes its labels from the page. Typing goes through Store, while choosing
 * a code or removing the condition edits the rule's list through Change.
 */
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

/// <summary>A condition of a rule.</summary>
public sealed class UIToolEnemyAICondition : Component
{
    public Text txtWhen;
    public ButtonObject btnCode;
    public InputFocus if_value;
    public Text txtPlayholder;
    public Text txtUnit;
    public ButtonObject btnMinus;

    public void Init(UIToolEnemyAI owner, UIToolEnemyAIItem rule, int place)
    {
        page = owner;
        item = rule;
        number = place;
        txtWhen.Value = Text.Strings(place == 0 ? "SM_Tool_When" : "SM_Tool_And");
        btnMinus.fncOnClick = _ => item.Change(all => all.RemoveAt(number));
        btnCode.fncOnClick = _ => ClickCondition();
        page.Explain(if_value, txtPlayholder);
        if_value.Change.Add(text =>
        {
            // Text that fails IsValue is stored all the same, and only marked.
            data = data with { Value = text };
            item.Store(number, data);
            if_value.MarkWrong(!EnemyRules.IsValue(text));
        });
    }

    /// <param name="isOnly">Whether the rule has no other condition. The last one can't be taken away.</param>
    public void SetData(EnemyRules.Condition value, bool isOnly)
    {
        btnMinus.SetActive(!isOnly);
        data = value;
        // A code that can't be parsed is shown as None, but data keeps its text, so typing a value
        // doesn't replace it.
        var code = Enum.TryParse(value.Code, out CONDITION found) ? found : CONDITION.None;
        btnCode.txt!.Value = page.LabelOf(code);
        txtPlayholder.Value = PLAY_DATA.ins.dataEnemyAICode.dicCondition.GetValueOrDefault(code)?.value2 ?? "";
        if_value.SetQuietly(value.Value);
        if_value.MarkWrong(!EnemyRules.IsValue(value.Value));
        txtUnit.Value = IsShare(value.Code) ? "%" : "";
    }

    UIToolEnemyAI page;
    UIToolEnemyAIItem item;
    /// <summary>
    /// Index of this condition in the rule's list.
    /// </summary>
    int number;
    EnemyRules.Condition data;

    /// <summary>
    /// "HP" counts in any letter case, "Shield" only as spelled here.
    /// </summary>
    static bool IsShare(string code) =>
        code.Contains("HP", StringComparison.OrdinalIgnoreCase) || code.Contains("Shield");

    /// <summary>
    /// The chosen code replaces the whole condition, which empties its value.
    /// </summary>
    void ClickCondition() =>
        page.popup.Choose(
            "SM_Tool_ChooseWhen",
            btnCode,
            PLAY_DATA.ins.dataEnemyAICode.dicCondition.Keys,
            page.LabelOf,
            code => item.Change(all => all[number] = new($"{code}", ""))
        );
}

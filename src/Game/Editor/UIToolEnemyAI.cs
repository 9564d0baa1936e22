using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

/// <summary>The rules of an enemy, as sentences beside its picture. Those of others can be laid below them to compare.</summary>
public sealed class UIToolEnemyAI : ToolPage
{
    public ButtonObject btnClose;
    public ButtonObject btnSave;
    public ButtonObject btnCodeType;

    /// <summary>Where the last script flies.</summary>
    public Image imgPlace;
    public ButtonObject btnAddList;
    public ScrollView scroll;
    public UIToolEnemyAIList list;
    public Node objEmpty;
    public ButtonObject btnFirst;
    public UIToolEnemyAIpopup popup;
    public ModelView view;

    /// <summary>Of the picture alone: the light of the field ends where its place does.</summary>
    public SceneLight light;
    public Text txtName;
    public Text txtDesc;

    /// <summary>All rules, saved or not.</summary>
    [Fresh]
    public EnemyRules rules;

    /// <summary>Codes are said in words, not by their names.</summary>
    public bool IsInWords { get; private set; }

    public override bool HasChanges => IsShown && (rules.Table.IsChanged || lists[0].IsChanged);

    public override string FileName => EnemyRules.File;

    public override void Init()
    {
        base.Init();
        popup.Init();
        view.Node.Layer = Layers.Number("SHOWN");
        light.Mask = Layers.Mask("SHOWN");
        btnClose.fncOnClick = _ => Tool.Leave([this], Hide);
        btnSave.fncOnClick = _ => Save();
        btnCodeType.fncOnClick = _ => ClickCodeType();
        btnAddList.fncOnClick = _ => popup.Ask("SM_Tool_Another", "SM_Tool_Number", AddList);
        btnFirst.fncOnClick = _ => lists[0].ClickPlus(-1);
        IsInWords = Preferences.GetInt(WordsKey, 1) == 1;
        btnCodeType.ActiveHit(IsInWords);
        list.SetActive(false);
        lists.Add(Make());
    }

    /// <param name="row">The enemy's place in the table of enemies.</param>
    public void Show(int row)
    {
        SetActive(true);
        if (Tool.uiStage.OrNull() is { } stage)
            imgPlace.Sprite = stage.imgPlace.Sprite;
        this.row = row;
        Drop();
        for (int i = 1; i < lists.Count; i++)
            World.Destroy(lists[i].Node);
        lists.RemoveRange(1, lists.Count - 1);
        // Some may have been deleted since, or be of another file.
        foreach (int id in EnemyRules.Ids(Preferences.GetString(OthersKey).Replace(',', '_')))
            if (Tool.uiEnemy.Table!.FindRow($"{id}") >= 0)
                AddList(id);
        scroll.Offset = default;
    }

    public override bool Save()
    {
        var enemies = Tool.uiEnemy;
        lists[0].Store();
        if (!Tool.Write(FileName, rules.Table.ToString()))
            return false;
        rules.Table.Saved();
        PLAY_DATA.ins.dataEnemyAI.Reload();
        // Enemies know the rules of their group.
        PLAY_DATA.ins.dataEnemy.Load(PLAY_DATA.ins.dataEnemyAI);
        return !enemies.HasChanges || enemies.Save();
    }

    public override void Drop()
    {
        rules = new EnemyRules(
            TableText.Find(EnemyRules.File) ?? "Id,Desc,ConditionCode_1,Value_1,ActionCode,ActValue"
        );
        var enemy = Tool.uiEnemy.Read(row);
        txtName.Value = Tool.uiEnemy.Table!.Find("name") is var name and >= 0
            ? EditedSheet.Get(Tool.uiEnemy.Table.Rows[row], name)
            : enemy.model;
        txtDesc.Value =
            enemy.AIGroup > 0
                ? Utility.Fill(Text.Strings("SM_Tool_RuleGroup"), enemy.id, enemy.AIGroup)
                : $"{enemy.id}";
        ShowModel(enemy);
        lists[0].Show(row, isEdited: true);
        RefreshEmpty();
    }

    public override bool Back()
    {
        if (!IsShown)
            return false;
        if (popup.IsShown)
            popup.Close();
        else
            Tool.Leave([this], Hide);
        return true;
    }

    /// <summary>An enemy without rules gets its first one; below its place others may be laid.</summary>
    public void RefreshEmpty()
    {
        bool isEmpty = lists[0].Count == 0,
            isAlone = lists.Count == 1;
        objEmpty.SetActive(isEmpty && isAlone);
        lists[0].btnFirst.SetActive(isEmpty && !isAlone);
    }

    /// <summary>What a code is called now.</summary>
    public string LabelOf(CONDITION code) =>
        IsInWords && PLAY_DATA.ins.dataEnemyAICode.dicCondition.TryGetValue(code, out var row) ? row.value1 : $"{code}";

    public string LabelOf(ACTION code) =>
        IsInWords && PLAY_DATA.ins.dataEnemyAICode.dicAction.TryGetValue(code, out var row) ? row.value1 : $"{code}";

    /// <summary>Closes a list that was only looked at.</summary>
    public void Close(UIToolEnemyAIList value)
    {
        lists.Remove(value);
        World.Destroy(value.Node);
        SaveList();
        RefreshEmpty();
    }

    const string WordsKey = "TOOL_AI_WORDS";
    const string OthersKey = "TOOL_VIEW_AI_LIST";

    readonly List<UIToolEnemyAIList> lists = [];
    Node? model;
    int row;

    UIToolEnemyAIList Make()
    {
        var made = Node.Copy(list, list.Node.Parent);
        made.SetActive(true);
        made.Init(this);
        return made;
    }

    bool AddList(int id)
    {
        int at = Tool.uiEnemy.Table!.FindRow($"{id}");
        if (at < 0)
        {
            Tool.Warn("SM_Tool_NoEnemy", id);
            return false;
        }
        lists.Add(Make());
        lists[^1].Show(at, isEdited: false);
        SaveList();
        RefreshEmpty();
        return true;
    }

    void SaveList() => Preferences.Set(OthersKey, string.Join(',', lists.Skip(1).Select(static it => it.Id)));

    void ClickCodeType()
    {
        IsInWords = !IsInWords;
        Preferences.Set(WordsKey, IsInWords ? 1 : 0);
        btnCodeType.ActiveHit(IsInWords);
        foreach (var it in lists)
            it.Refresh();
    }

    void ShowModel(ENEMY_DATA enemy)
    {
        World.Destroy(model);
        model = null;
        if (Assets.LoadNow<Model>(ResourceManager.SHIPMODEL_BASE_PATH.Replace("??", enemy.model)) is not { } shape)
            return;
        model = shape.Place(view.Node);
        model.LocalEuler = new(-22, 150, 0);
        var size = shape.Max - shape.Min;
        model.LocalScale = new(ModelSize / Math.Max(0.01f, Math.Max(size.X, Math.Max(size.Y, size.Z))));
    }

    const float ModelSize = 420;
}

/// <summary>The rules of one enemy, the first that holds acts.</summary>
public sealed class UIToolEnemyAIList : Component
{
    public Node objTitle;
    public Text txtTitle;
    public ButtonObject btnDel;
    public ButtonObject btnFirst;

    /// <summary>Code copies it.</summary>
    public UIToolEnemyAIItem rule;

    public int Id { get; private set; }

    public int Count => ids.Count;

    /// <summary>Other rules than in the enemy's row, or in another order.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Rules are added and taken away; of other enemies only what their rules say can be changed.</summary>
    public bool IsEdited { get; private set; }

    public void Init(UIToolEnemyAI owner)
    {
        page = owner;
        rule.SetActive(false);
        btnDel.fncOnClick = _ => page.Close(this);
        btnFirst.fncOnClick = _ => ClickPlus(-1);
    }

    public void Show(int row, bool isEdited)
    {
        IsEdited = isEdited;
        cells = Enemies.Rows[row];
        group = int.TryParse(
            EditedSheet.Get(cells, Enemies.Find("AIGroup")),
            CultureInfo.InvariantCulture,
            out int number
        )
            ? number
            : 0;
        Id = int.TryParse(cells[0], CultureInfo.InvariantCulture, out int id) ? id : 0;
        objTitle.SetActive(!isEdited);
        txtTitle.Value = $"{EditedSheet.Get(cells, Enemies.Find("name"))} · {Id}";
        ids = group > 0 ? OfGroup() : EnemyRules.Ids(EditedSheet.Get(cells, Enemies.Find("AI")));
        IsChanged = false;
        Refresh();
    }

    public void Refresh()
    {
        for (int i = 0; i < Math.Max(ids.Count, items.Count); i++)
        {
            if (i == items.Count)
            {
                items.Add(Node.Copy(rule, rule.Node.Parent));
                items[i].Init(page, this);
            }
            items[i].SetActive(i < ids.Count);
            if (i < ids.Count)
                items[i].SetData(i, ids[i]);
        }
        page.RefreshEmpty();
    }

    /// <summary>Asks for the number of a new rule, which comes after this one.</summary>
    public void ClickPlus(int after) =>
        page.popup.Ask(
            "SM_Tool_NewRule",
            "SM_Tool_Number",
            id =>
            {
                if (page.rules.Find(id) is null)
                    page.rules.Add(id);
                else if (ids.Contains(id) || IsOfOthers(page.rules.Find(id)!))
                    return false;
                if (group > 0)
                    page.rules.Set(page.rules.Find(id)!, "AIGroupId", $"{group}");
                ids.Insert(after + 1, id);
                IsChanged = true;
                Refresh();
                return true;
            }
        );

    /// <summary>A rule belongs to one group at most: others would lose it.</summary>
    bool IsOfOthers(List<string> rule) => group > 0 && page.rules.Get(rule, "AIGroupId") is not ("" or "0");

    /// <summary>Takes a rule from the enemy, after a question.</summary>
    public void ClickMinus(int at)
    {
        string desc = page.rules.Find(ids[at]) is { } row ? page.rules.Get(row, "Desc") : "";
        ToolManager.ins.popup.ShowDelete(
            Utility.Fill(Text.Strings("SM_Tool_AskDelete"), $"{ids[at]} {desc}".TrimEnd()),
            () => Remove(at),
            "SM_Tool_Delete"
        );
    }

    /// <summary>The enemy no longer goes by it; the rule itself stays for others.</summary>
    void Remove(int at)
    {
        if (group > 0 && page.rules.Find(ids[at]) is { } row)
            page.rules.Set(row, "AIGroupId", "0");
        ids.RemoveAt(at);
        IsChanged = true;
        Refresh();
    }

    /// <summary>Puts the rules into the enemy's row.</summary>
    public void Store()
    {
        if (IsChanged && group <= 0)
            Enemies.Set(cells, Enemies.Find("AI"), ids.Count > 0 ? string.Join('_', ids) : "0");
        IsChanged = false;
    }

    UIToolEnemyAI page;
    List<string> cells = [];
    List<int> ids = [];

    // Some share their rules: then their own cell doesn't count.
    int group;
    readonly List<UIToolEnemyAIItem> items = [];

    static CellTable Enemies => ToolManager.ins.uiEnemy.Table!;

    List<int> OfGroup() =>
        [
            .. page
                .rules.Table.Rows.Where(it => page.rules.Get(it, "AIGroupId") == $"{group}")
                .Select(static it => int.TryParse(it[0], CultureInfo.InvariantCulture, out int id) ? id : 0),
        ];
}

/// <summary>A rule as a sentence: when all this holds, then that.</summary>
public sealed class UIToolEnemyAIItem : Component
{
    public Text txtNo;
    public Text txt_id;
    public InputFocus if_desc;
    public ButtonObject btnPlus;
    public ButtonObject btnMinus;

    /// <summary>Code copies it.</summary>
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
        (page, list) = (owner, place);
        condition.SetActive(false);
        btnPlus.fncOnClick = _ => list.ClickPlus(number);
        btnMinus.fncOnClick = _ => list.ClickMinus(number);
        btnConditionPlus.fncOnClick = _ => Change(static it => it.Add(new(nameof(CONDITION.None), "")));
        btnActCode.fncOnClick = _ => ClickAction();
        if_desc.Change.Add(text => Set("Desc", text));
        if_act_value.Change.Add(text =>
        {
            Set("ActValue", text);
            if_act_value.Get<InputLook>()?.IsWrong = !EnemyRules.IsValue(text);
        });
        if_act_array_slot.Change.Add(text => Set("Array_Slot", text));
        if_act_array_value.Change.Add(text => Set("Array_Variable", text));
    }

    public void SetData(int place, int id)
    {
        number = place;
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
        Show(row is null ? [] : Rules.Conditions(row));
        if (row is null)
            return;
        ShowAction();
        if_act_array_slot.SetQuietly(Rules.Get(row, "Array_Slot"));
        if_act_array_value.SetQuietly(Rules.Get(row, "Array_Variable"));
    }

    /// <summary>Changes what must hold.</summary>
    public void Change(Action<List<EnemyRules.Condition>> how)
    {
        how(shown);
        if (shown.Count > COUNT)
        {
            shown.RemoveAt(COUNT);
            ToolManager.ins.Warn("SM_Tool_Conditions", COUNT);
        }
        Store();
        Show(shown);
    }

    /// <summary>Takes what has been typed into one of them.</summary>
    public void Store(int at, EnemyRules.Condition value)
    {
        shown[at] = value;
        Store();
    }

    const float Head = 64;
    const float Line = 44;

    UIToolEnemyAI page;
    UIToolEnemyAIList list;
    List<string>? row;
    int number;

    // One that says nothing yet is seen here, but not kept.
    List<EnemyRules.Condition> shown = [];
    readonly List<UIToolEnemyAICondition> conditions = [];

    EnemyRules Rules => page.rules;

    void Store() =>
        Rules.SetConditions(row!, [.. shown.Where(static (it, i) => i == 0 || it.Code != nameof(CONDITION.None))]);

    void Show(List<EnemyRules.Condition> all)
    {
        shown = all;
        for (int i = 0; i < Math.Max(all.Count, conditions.Count); i++)
        {
            if (i == conditions.Count)
            {
                conditions.Add(Node.Copy(condition, condition.Node.Parent));
                conditions[i].Init(page, this, i);
            }
            conditions[i].SetActive(i < all.Count);
            if (i < all.Count)
                conditions[i].SetData(all[i]);
        }
        Rect.Height = Head + Line * Math.Max(2, all.Count);
    }

    void Set(string column, string text)
    {
        if (row is not null)
            Rules.Set(row, column, text);
    }

    void ShowAction()
    {
        var code = Enum.TryParse(Rules.Get(row!, "ActionCode"), out ACTION found) ? found : ACTION.None;
        btnActCode.txt!.Value = page.LabelOf(code);
        txtActCodePlayholder.Value = PLAY_DATA.ins.dataEnemyAICode.dicAction.GetValueOrDefault(code)?.value2 ?? "";
        if_act_value.SetQuietly(Rules.Get(row!, "ActValue"));
    }

    void ClickAction() =>
        page.popup.Choose(
            "SM_Tool_Then",
            btnActCode.txt!.Value,
            PLAY_DATA.ins.dataEnemyAICode.dicAction.Keys.Select(code =>
                (
                    page.LabelOf(code),
                    (Action)(
                        () =>
                        {
                            Set("ActionCode", $"{code}");
                            Set("ActValue", "");
                            ShowAction();
                        }
                    )
                )
            )
        );
}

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
        (page, item, number) = (owner, rule, place);
        txtWhen.Value = Text.Strings(place == 0 ? "SM_Tool_When" : "SM_Tool_And");
        btnMinus.SetActive(place > 0);
        btnMinus.fncOnClick = _ => item.Change(all => all.RemoveAt(number));
        btnCode.fncOnClick = _ => ClickCondition();
        if_value.Change.Add(text =>
        {
            data = data with { Value = text };
            item.Store(number, data);
            if_value.Get<InputLook>()?.IsWrong = !EnemyRules.IsValue(text);
        });
    }

    public void SetData(EnemyRules.Condition value)
    {
        data = value;
        var code = Enum.TryParse(value.Code, out CONDITION found) ? found : CONDITION.None;
        btnCode.txt!.Value = page.LabelOf(code);
        txtPlayholder.Value = PLAY_DATA.ins.dataEnemyAICode.dicCondition.GetValueOrDefault(code)?.value2 ?? "";
        if_value.SetQuietly(value.Value);
        txtUnit.Value = IsShare(value.Code) ? "%" : "";
    }

    UIToolEnemyAI page;
    UIToolEnemyAIItem item;
    int number;
    EnemyRules.Condition data;

    static bool IsShare(string code) =>
        code.Contains("HP", StringComparison.OrdinalIgnoreCase) || code.Contains("Shield");

    void ClickCondition() =>
        page.popup.Choose(
            "SM_Tool_ChooseWhen",
            btnCode.txt!.Value,
            PLAY_DATA.ins.dataEnemyAICode.dicCondition.Keys.Select(code =>
                (page.LabelOf(code), (Action)(() => item.Change(all => all[number] = new($"{code}", ""))))
            )
        );
}

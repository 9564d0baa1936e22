using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// The rules of an enemy, as sentences beside its picture. The rules of other enemies can be added below them to compare.
/// </summary>
public sealed class UIToolEnemyAI : ToolPage
{
    public ButtonObject btnClose;
    public ButtonObject btnSave;
    public ButtonObject btnCodeType;

    /// <summary>Tells what the value means that is being typed.</summary>
    public Text txtHint;

    /// <summary>The picture of the place where the last script flies.</summary>
    public Image imgPlace;
    public ButtonObject btnAddList;
    public ScrollView scroll;
    public UIToolEnemyAIList list;
    public Node objEmpty;
    public UIToolEnemyAIpopup popup;
    public ModelView view;

    /// <summary>Lights only the picture of the enemy, because the light of the field ends with its place.</summary>
    public SceneLight light;
    public Text txtName;
    public Text txtDesc;

    /// <summary>All rules, saved or not.</summary>
    [NotCopied]
    public EnemyRules rules;

    /// <summary>Whether codes are shown in words, not by their names.</summary>
    public bool IsInWords { get; private set; }

    public override bool HasChanges => IsShown && (rules.Table.IsChanged || edited.IsChanged);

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
        btnAddList.fncOnClick = _ => popup.Ask("SM_Tool_Another", "SM_Tool_Number", AddOther);
        IsInWords = Preferences.GetInt(WordsKey, 1) == 1;
        btnCodeType.ActiveHit(IsInWords);
        list.SetActive(false);
        edited = Make();
    }

    /// <param name="row">The enemy's place in the table of enemies.</param>
    public void Show(int row)
    {
        SetActive(true);
        imgPlace.Sprite = Tool.uiStage.imgPlace.Sprite;
        this.row = row;
        Reload();
        ShowOthers(EnemyRules.Ids(Preferences.GetString(OthersKey), separator: ','));
        scroll.Offset = default;
    }

    /// <summary>Saves the rules, then the enemy that names them.</summary>
    public override void Save(Action? next = null) =>
        Save(FileName, rules.Table.Source, SaveRules, () => Tool.uiEnemy.SaveChanges(next));

    public override void Reload()
    {
        rules = new EnemyRules(
            TableText.Find(EnemyRules.File) ?? "Id,Desc,ConditionCode_1,Value_1,ActionCode,ActValue"
        );
        var enemy = Tool.uiEnemy.Read(row);
        txtName.Value = Tool.uiEnemy.NameOf(row);
        txtDesc.Value =
            enemy.AIGroup > 0
                ? Utility.Fill(Text.Strings("SM_Tool_RuleGroup"), enemy.id, enemy.AIGroup)
                : $"{enemy.id}";
        ShowModel(enemy);
        edited.Show(row, isEdited: true);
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

    /// <summary>Tells that the enemy has no rules, unless those of others are there.</summary>
    public void RefreshEmpty() => objEmpty.SetActive(edited.Count == 0 && others.Count == 0);

    /// <summary>The label of a code: its words or its name.</summary>
    public string LabelOf(CONDITION code) =>
        IsInWords && PLAY_DATA.ins.dataEnemyAICode.dicCondition.TryGetValue(code, out var row) ? row.value1 : $"{code}";

    public string LabelOf(ACTION code) =>
        IsInWords && PLAY_DATA.ins.dataEnemyAICode.dicAction.TryGetValue(code, out var row) ? row.value1 : $"{code}";

    /// <summary>Shows a change of a rule wherever else the rule stands: enemies of one kind share theirs.</summary>
    public void ShowElsewhere(int id, UIToolEnemyAIItem changed)
    {
        foreach (var it in Lists)
            it.ShowAgain(id, changed);
    }

    /// <summary>Tells what a value means while it is typed, because its narrow field cuts the hint off.</summary>
    public void Explain(InputFocus value, Text hint)
    {
        value.fncFocus = _ => txtHint.Value = hint.Value;
        value.fncOut = _ => txtHint.Value = "";
    }

    /// <summary>Closes a list that was only looked at.</summary>
    public void Close(UIToolEnemyAIList value)
    {
        others.Remove(value);
        World.Destroy(value.Node);
        SaveList();
        RefreshEmpty();
    }

    const string WordsKey = "TOOL_AI_WORDS";
    const string OthersKey = "TOOL_VIEW_AI_LIST";

    UIToolEnemyAIList edited;

    // The rules of other enemies, to compare.
    readonly List<UIToolEnemyAIList> others = [];

    // Enemies whose rules were compared last time, and that the open file lacks. They are remembered for their own file.
    readonly List<int> othersElsewhere = [];
    Node? model;
    int row;

    bool SaveRules(string file)
    {
        if (!Tool.Write(file, rules.Table.ToString()))
            return false;
        rules.Table.Saved();
        edited.Store();
        PLAY_DATA.ins.dataEnemyAI.Reload();
        // Enemies hold the rules of their group, so they are read anew.
        PLAY_DATA.ins.dataEnemy.Load(PLAY_DATA.ins.dataEnemyAI);
        // The field may lie below.
        if (Tool.view.IsShown && Tool.view.Selected is { } selected)
            Tool.view.ReplaceSelected(selected with { Row = Tool.uiEnemy.Read(row) });
        return true;
    }

    IEnumerable<UIToolEnemyAIList> Lists => others.Prepend(edited);

    UIToolEnemyAIList Make()
    {
        var made = Node.Copy(list, list.Node.Parent);
        made.SetActive(true);
        made.Init(this);
        return made;
    }

    void ShowOthers(IEnumerable<int> ids)
    {
        foreach (var it in others)
            World.Destroy(it.Node);
        others.Clear();
        othersElsewhere.Clear();
        foreach (int id in ids)
            if (!TryShowOther(id))
                othersElsewhere.Add(id);
    }

    /// <summary>Adds the rules of another enemy below; false if the file doesn't have it.</summary>
    bool TryShowOther(int id)
    {
        int at = Tool.uiEnemy.Table!.FindRow($"{id}");
        if (at < 0)
            return false;
        others.Add(Make());
        others[^1].Show(at, isEdited: false);
        return true;
    }

    /// <summary>Adds the rules of an enemy that the user has named. If there is none, the user is told so.</summary>
    bool AddOther(int id)
    {
        if (!TryShowOther(id))
        {
            Tool.Warn("SM_Tool_NoEnemy", id);
            return false;
        }
        SaveList();
        return true;
    }

    void SaveList() =>
        Preferences.Set(OthersKey, string.Join(',', others.Select(static it => it.Id).Concat(othersElsewhere)));

    void ClickCodeType()
    {
        IsInWords = !IsInWords;
        Preferences.Set(WordsKey, IsInWords ? 1 : 0);
        btnCodeType.ActiveHit(IsInWords);
        foreach (var it in Lists)
            it.Refresh();
    }

    void ShowModel(ENEMY_DATA enemy)
    {
        World.Destroy(model);
        model = null;
        if (
            Assets.LoadNow<Model>(ResourceManager.PathOf(ResourceManager.SHIPMODEL_BASE_PATH, enemy.model))
            is not { } shape
        )
            return;
        model = shape.Place(view.Node);
        model.LocalEuler = new(-22, 150, 0);
        var size = shape.Max - shape.Min;
        model.LocalScale = new(ModelSize / Math.Max(0.01f, Math.Max(size.X, Math.Max(size.Y, size.Z))));
    }

    const float ModelSize = 420;
}

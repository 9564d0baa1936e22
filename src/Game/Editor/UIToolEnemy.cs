using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The enemies of a file, one in each row, with their pictures. Buttons lead to an enemy in the field, and to its rules.
/// </summary>
public sealed class UIToolEnemy : ToolPage
{
    public UIStageList listFile;
    public CellGrid grid;
    public InputFocus IF_Search;
    public ButtonObject btnSearch;
    public ButtonObject btnSave;
    public ButtonObject btnStageStart;
    public ButtonObject btnView;
    public ButtonObject btnDelete;
    public ButtonObject btnDeleteFile;
    public ButtonObject btnAdd;
    public ButtonObject btnReload;
    public InputFocus if_fileName;
    public Node objEmpty;
    public Node objDetail;

    /// <summary>The file, cell by cell; null for none.</summary>
    public CellTable? Table { get; private set; }

    public string File => listFile.Chosen;

    /// <summary>The enemies of the file, as the game has read them.</summary>
    public IReadOnlyDictionary<int, ENEMY_DATA> Rows => PLAY_DATA.ins.dataEnemy.dicData.GetValueOrDefault(File) ?? [];

    public override bool HasChanges => Table is { IsChanged: true };

    public override string FileName => File;

    public override void Init()
    {
        base.Init();
        btnSave.fncOnClick = _ => Save();
        btnStageStart.fncOnClick = _ => ClickStageStart();
        btnAdd.fncOnClick = _ => CreateEnemy();
        btnView.fncOnClick = _ => SelectView();
        btnDelete.fncOnClick = _ => Delete(grid.Chosen);
        btnDeleteFile.fncOnClick = _ => listFile.ClickDelete();
        btnReload.fncOnClick = _ => Tool.Leave(() => listFile.RefreshList(File));
        btnSearch.fncOnClick = _ => SearchID();
        IF_Search.Submit.Add(_ => SearchID());
        grid.Made = Bind;
        grid.Filled = ShowPicture;
        grid.Edited = Edit;
        grid.IsGood = IsGood;
        listFile.Init(UIStageList.TYPE.ENEMY, CreateEnemyList);
    }

    public void Show()
    {
        SetActive(true);
        var data = PLAY_DATA.ins;
        if (File.Length == 0)
            listFile.Resume(data.tool_enemy_file);
        else
            grid.Refresh();
        if (data.tool_vec_enemy is { } place)
        {
            grid.Offset = place;
            data.tool_vec_enemy = null;
            return;
        }
        if (Preferences.GetString(SearchKey) is { Length: > 0 } last && IF_Search.Value.Length == 0)
        {
            IF_Search.SetQuietly(last);
            grid.Choose(Table?.FindRow(last) ?? -1);
        }
    }

    /// <summary>Opens a file, unless it is open already, for another page that needs one of its enemies.</summary>
    public void Open(string file)
    {
        if (File != file)
            listFile.Choose(file);
    }

    public override void Save(Action? next = null)
    {
        if (Table is null)
            return;
        if (Table.Repeated is >= 0 and var row)
        {
            grid.Choose(row);
            Tool.Warn("SM_Tool_RepeatedId", EditedSheet.Get(Table.Rows[row], 0));
            return;
        }
        if (listFile.FileOf(if_fileName) is { } file)
            Save(file, file == File ? Table.Source : null, SaveAs, next);
    }

    public override void Reload()
    {
        CreateEnemyList();
        // The field and the rules may show a row that has been given up.
        Tool.enemyAI.Hide();
        Tool.view.Back();
    }

    /// <summary>Reads the enemy of a row with all that has been typed, saved or not.</summary>
    public ENEMY_DATA Read(int row)
    {
        var enemy = new ENEMY_DATA();
        for (int i = 0; i < Table!.Columns.Count; i++)
            if (EditedSheet.Get(Table.Rows[row], i) is { Length: > 0 } text)
                ENEMY_DATA_LIST.SetParse(enemy, Table.Columns[i], text, PLAY_DATA.ins.dataEnemyAI);
        return enemy;
    }

    /// <summary>The name of the enemy in a row; that of its model if the table has no names.</summary>
    public string NameOf(int row)
    {
        int name = Table!.Find("name");
        return EditedSheet.Get(Table.Rows[row], name >= 0 ? name : Table.Find("model"));
    }

    /// <summary>Whether the game can read a text in a column, and has the model that it names.</summary>
    public bool IsGood(int column, string text) =>
        text.Length == 0
        || Table!.Columns[column] switch
        {
            "name" or "Desc" => true,
            "model" => Assets.Has(ResourceManager.PathOf(ResourceManager.SHIPMODEL_BASE_PATH, text)),
            var name => TableReader.Set(trial, name, text),
        };

    const string SearchKey = "TOOL_ENEMY_SEARCH";

    // Texts are put into this row to see whether they can be read.
    readonly ENEMY_DATA trial = new();

    // Canvas units that a column takes at most.
    const float Widest = 110;

    /// <summary>Saves the file. Under another name it becomes a new one, from which scripts can take their enemies.</summary>
    bool SaveAs(string file)
    {
        string text = Table!.ToString();
        if (!Tool.Write(file, text))
            return false;
        PLAY_DATA.ins.dataEnemy.Load(file, text, PLAY_DATA.ins.dataEnemyAI);
        Table.Saved();
        UIToolInput.Unmark(Tool.view.info);
        if (file == File)
            grid.Refresh();
        else
            listFile.RefreshList(file);
        return true;
    }

    /// <summary>Saves, and flies the script that was last open.</summary>
    void ClickStageStart() =>
        SaveChanges(() =>
        {
            Tool.uiStage.OpenLast();
            PLAY_DATA.ins.tool_vec_enemy = grid.Offset;
            Tool.uiStage.ClickStageStart();
        });

    void ShowPicture(CellRow it)
    {
        it.img.Sprite = EnemyLooks.Picture(EditedSheet.Get(Table!.Rows[it.dataPos], Table.Find("model")));
        it.img.SetActive(it.img.Sprite is not null);
    }

    void Bind(CellRow it)
    {
        it.btnDelete.fncOnClick = _ => Delete(it.dataPos);
        it.btnBackground.fncOnClick = _ => grid.ClickRow(it);
        it.btnView.fncOnClick = _ =>
        {
            grid.Chosen = it.dataPos;
            SelectView();
        };
        it.btnAI.fncOnClick = _ => Tool.enemyAI.Show(it.dataPos);
    }

    void Edit(CellRow it, int column, string text)
    {
        Table!.Set(Table.Rows[it.dataPos], column, text);
        if (Table.Columns[column] == "model")
            ShowPicture(it);
    }

    void CreateEnemyList()
    {
        Table = File.Length > 0 && TableText.Find(File) is { Length: > 0 } text ? new CellTable(text) : null;
        objDetail.SetActive(Table is not null);
        objEmpty.SetActive(Table is null);
        btnSave.SetActive(Table is not null);
        if_fileName.SetQuietly(File);
        PLAY_DATA.ins.tool_enemy_file = File;
        grid.Show(Table, WidthOf);
    }

    float WidthOf(int column)
    {
        string name = Table!.Columns[column];
        if (name is "name" or "model" or "Desc")
            return Widest;
        // Long names have two lines, which break at a "_".
        int letters = Math.Max(name.Split('_').Max(static part => part.Length), name.Length / 2 + 1);
        return Math.Clamp(Math.Max(letters * 9f, Table.LongestIn(column) * 8f) + 16, 56, Widest);
    }

    void CreateEnemy()
    {
        Table!.Add();
        grid.Refresh();
    }

    void SearchID()
    {
        int row = Table?.FindRow(IF_Search.Value.Trim()) ?? -1;
        if (row < 0)
        {
            Tool.Warn("SM_Tool_NoEnemy", IF_Search.Value);
            return;
        }
        Preferences.Set(SearchKey, IF_Search.Value.Trim());
        grid.Choose(row);
    }

    void SelectView()
    {
        if (grid.Chosen < 0)
            Tool.Warn("SM_Tool_ChooseEnemy");
        else
            Tool.view.Show(grid.Chosen);
    }

    void Delete(int row)
    {
        if (row < 0)
        {
            Tool.Warn("SM_Tool_ChooseEnemy");
            return;
        }
        Tool.AskDelete(EditedSheet.Get(Table!.Rows[row], 0), () => grid.Remove(row));
    }
}

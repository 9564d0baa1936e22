using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Any table, cell by cell, as its file has it.</summary>
public sealed class UIToolCSVviewer : ToolPage
{
    public CellGrid grid;
    public Text txtPath;
    public ButtonObject btnSave;
    public ButtonObject btnAdd;

    public override bool HasChanges => IsShown && listData is { IsChanged: true };

    public override string FileName => file_name;

    public override void Init()
    {
        base.Init();
        btnSave.fncOnClick = _ => Save();
        btnAdd.fncOnClick = _ => AddItem();
        grid.Made = it =>
        {
            it.btnDelete.fncOnClick = _ => ClickDelete(it.dataPos);
            it.btnBackground.fncOnClick = _ => grid.ClickRow(it);
        };
        grid.Edited = (it, column, text) => listData!.Set(listData.Rows[it.dataPos], column, text);
        // Only texts that players read have a way to write a comma.
        grid.HasCommas = column => listData!.Columns[column].EndsWith("_US");
    }

    public void Show(string file)
    {
        file_name = file;
        SetActive(true);
        txtPath.Value = file;
        Reload();
        grid.Offset = PLAY_DATA.ins.tool_vec_csv.GetValueOrDefault(file);
    }

    public override void Hide()
    {
        if (IsShown)
            PLAY_DATA.ins.tool_vec_csv[file_name] = grid.Offset;
        base.Hide();
    }

    public override void Save(Action? next = null)
    {
        if (listData is null)
            return;
        if (listData is { HasKey: true, Repeated: >= 0 and var row })
        {
            grid.Choose(row);
            Tool.Warn("SM_Tool_RepeatedRow", EditedSheet.Get(listData.Rows[row], 0));
            return;
        }
        Save(file_name, listData.Source, SaveAs, next);
    }

    public override void Reload()
    {
        listData = TableText.Find(file_name) is { Length: > 0 } text ? new CellTable(text) : null;
        btnSave.SetActive(listData is not null);
        btnAdd.SetActive(listData is not null);
        grid.Show(listData, file_name == EditedPaths.File ? PathWidth : WidthOf);
        if (listData is null)
            Tool.Warn("SM_Tool_NotRead", file_name);
    }

    string file_name = "";
    CellTable? listData;

    bool SaveAs(string file)
    {
        if (!Tool.Write(file, listData!.ToString()))
            return false;
        listData.Saved();
        grid.Refresh();
        // Everything is read anew, so that the changes count at once.
        PLAY_DATA.ins.ReloadTables();
        PLAY_DATA.ins.ReloadStrings();
        ToolManager.ReadTables();
        Tool.Reread(file);
        return true;
    }

    /// <summary>The width of a column: enough for its name, and for as much as possible of its cells.</summary>
    float WidthOf(int column) =>
        Math.Clamp(
            Math.Max(listData!.Columns[column].Length * 9f + 8, listData.LongestIn(column) * 7.5f + 20),
            72,
            440
        );

    /// <summary>The width of a column of paths: the number, the description, then the points.</summary>
    static float PathWidth(int column) =>
        column switch
        {
            0 => 70,
            1 => 180,
            _ => 250,
        };

    void AddItem()
    {
        listData!.Add();
        grid.Choose(listData.Rows.Count - 1);
    }

    void ClickDelete(int row) => Tool.AskDelete(EditedSheet.Get(listData!.Rows[row], 0), () => grid.Remove(row));
}

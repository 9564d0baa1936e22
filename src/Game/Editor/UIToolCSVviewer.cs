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
        grid.Made = it => it.btnDelete.fncOnClick = _ => ClickDelete(it.dataPos);
        grid.Edited = (row, column, text) =>
        {
            listData!.Set(listData.Rows[row], column, text);
            return !text.Contains(',');
        };
    }

    public void Show(string file)
    {
        file_name = file;
        SetActive(true);
        txtPath.Value = file;
        Drop();
    }

    public override bool Save()
    {
        if (listData is null || !Tool.Write(file_name, listData.ToString()))
            return false;
        listData.Saved();
        grid.Refresh();
        // Whatever reads it goes by it at once.
        PLAY_DATA.ins.ReloadTables();
        ToolManager.ReadTables();
        Tool.Reread(file_name);
        return true;
    }

    public override void Drop()
    {
        listData = TableText.Find(file_name) is { Length: > 0 } text ? new CellTable(text) : null;
        btnSave.SetActive(listData is not null);
        btnAdd.SetActive(listData is not null);
        bool isPaths = file_name == "MoveData.csv";
        grid.Show(listData, column => isPaths ? PointWidth : Math.Clamp(column.Length * 8f, Least, Most));
        if (listData is null)
            Tool.Warn("SM_Tool_NotRead", file_name);
    }

    const float Least = 96;
    const float Most = 200;

    // A point of a path takes more room.
    const float PointWidth = 220;

    string file_name = "";
    CellTable? listData;

    void AddItem()
    {
        listData!.Add();
        grid.Refresh();
        grid.ScrollTo(listData.Rows.Count - 1);
    }

    void ClickDelete(int row) =>
        Tool.popup.ShowDelete(
            Utility.Fill(Text.Strings("SM_Tool_AskDelete"), EditedSheet.Get(listData!.Rows[row], 0)),
            () =>
            {
                listData.Remove(row);
                grid.Refresh();
            },
            "SM_Tool_Delete"
        );
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The list of all tables, each of which can be edited cell by cell.
public sealed partial class ToolManager
{
    public Node objListCsv;
    public ButtonObject btnListCsv;
    public Node rectListCsv;
    public InputFocus IF_Table;

    /// <summary>The template for a line of the list of tables.</summary>
    public ButtonObject btnCsv;

    const float TableHeight = 30;

    /// <summary>The tables that have rooms of their own, by the rooms' numbers.</summary>
    static readonly Dictionary<int, string> tableOfRoom = new()
    {
        [Ships] = "ShipData.csv",
        [Skills] = "SkillData.csv",
        [SkillFunctions] = "SkillFunctionData.csv",
        [Robots] = "TekkoData.csv",
        [BattleRobots] = "BattleTekkoData.csv",
    };

    readonly List<ButtonObject> tableLines = [];

    // The tables in the list.
    string[] tables = [];

    void ShowTables(bool isOpen)
    {
        objListCsv.SetActive(isOpen);
        if (isOpen)
            ListTables(IF_Table.Value);
    }

    void ListTables(string search)
    {
        tables =
        [
            .. TableText
                .Names.Where(it => it.Contains(search, StringComparison.OrdinalIgnoreCase))
                .Order(StringComparer.OrdinalIgnoreCase),
        ];
        tableLines.ShowCopies(
            btnCsv,
            tables.Length,
            (line, number) =>
            {
                line.Rect.Anchored -= new Vector2(0, number * TableHeight);
                line.fncOnClick = _ => Leave(() => ClickCsvList(tables[number]));
            }
        );
        for (int i = 0; i < tables.Length; i++)
        {
            tableLines[i].txt!.Value = tables[i];
            tableLines[i].Name = Path.GetFileNameWithoutExtension(tables[i]);
        }
        rectListCsv.Rect.Height = tables.Length * TableHeight;
    }

    void ClickCsvList(string file)
    {
        PLAY_DATA.ins.tool_csv = file;
        Open(Tables);
    }
}

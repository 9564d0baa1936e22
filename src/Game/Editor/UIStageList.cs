using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The files of a page, side by side: scripts of stages, of bosses, of epics, or enemies.</summary>
public sealed class UIStageList : Component
{
    public enum TYPE
    {
        STAGE,
        ENEMY,
        BOSS,
        EPIC,
    }

    public ScrollView scroll;
    public Node rectList;

    /// <summary>The template for the button of a file.</summary>
    public ButtonObject btnFile;
    public Text txtTitle;
    public InputFocus IF_Search;
    public ButtonObject btnSearchType;

    public TYPE cur_type { get; private set; }

    /// <summary>The chosen file; an empty text for none.</summary>
    public string Chosen { get; private set; } = "";

    /// <summary>The index of the chosen file among the wave files that the game has read; -1 for none.</summary>
    public int cur_index => PLAY_DATA.ins.dataWave.dic.GetValueOrDefault(Chosen, -1);

    /// <param name="act">Opens the chosen file. It is called only when no changes would be lost.</param>
    public void Init(TYPE type, Action act)
    {
        cur_type = type;
        actClick = act;
        btnFile.SetActive(false);
        if (KeepsSearch)
        {
            isByFile = Preferences.GetString("TOOL_SEARCH_T") == "csv";
            IF_Search.SetQuietly(Preferences.GetString("TOOL_SEARCH_V"));
        }
        // There are few files of enemies, and their names say little.
        bool hasSearch = type != TYPE.ENEMY;
        btnSearchType.SetActive(hasSearch);
        IF_Search.SetActive(hasSearch);
        txtTitle.SetActive(hasSearch);
        btnSearchType.fncOnClick = _ => ClickSearchType();
        IF_Search.Change.Remove(Search);
        IF_Search.Change.Add(Search);
        ShowSearchType();
        CreateList();
    }

    /// <summary>Lists the files that the game has read. Other pages may have saved some that belong here.</summary>
    public void CreateList()
    {
        foreach (var (_, button) in list)
            World.Destroy(button.Node);
        list.Clear();
        foreach (var (file, name) in Files)
        {
            var made = Node.Copy(btnFile, btnFile.Node.Parent);
            made.Rect.Anchored += new Vector2(list.Count * Pitch, 0);
            made.Name = Path.GetFileNameWithoutExtension(file);
            made.txt!.Value = name.Length > 0 ? name : file;
            made.Node.Find("txtFile")!.Get<Text>()!.Value = made.Name;
            made.fncOnClick = _ => ToolManager.ins.Leave(() => Click(file));
            made.SetActive(true);
            list.Add((file, made));
        }
        rectList.Rect.Width = Math.Max(scroll.Rect.Width, list.Count * Pitch);
        txtTitle.Value = $"{list.Count}";
        ShowChosen();
    }

    /// <summary>Reads the tables anew, and opens a file; an empty name opens none.</summary>
    /// <param name="opens">False if the file is open already.</param>
    public void RefreshList(string file, bool opens = true)
    {
        ToolManager.ReadTables();
        CreateList();
        Choose(file, opens);
    }

    /// <param name="opens">False to mark the file without opening it.</param>
    public void Choose(string file, bool opens = true)
    {
        Chosen = file;
        ShowChosen();
        if (opens)
            actClick();
    }

    /// <summary>Opens a file, also while a search hides it; the first one of the list if it is gone or of another type.</summary>
    public void Resume(string file) =>
        Choose(Holds(cur_type, file) && TableText.Has(file) ? file : list.FirstOrDefault().File ?? "");

    /// <summary>Deletes the chosen file, after a question. Files that the game came with stay.</summary>
    public void ClickDelete()
    {
        string file = Chosen;
        if (!EditorFiles.Has(file))
        {
            ToolManager.ins.Warn("SM_Tool_NoOwnFile", file);
            return;
        }
        ToolManager.ins.AskDelete(
            file,
            () =>
            {
                if (EditorFiles.Delete(file))
                    RefreshList(TableText.Has(file) ? file : "");
                else
                    ToolManager.ins.Warn("SM_Tool_NotDeleted", file);
            }
        );
    }

    /// <summary>The part that all names of a type's files have; empty for stages, whose names have none of these parts.</summary>
    public static string Mark(TYPE type) =>
        type switch
        {
            TYPE.STAGE => "",
            TYPE.ENEMY => ENEMY_DATA_LIST.FileMark,
            _ => $"{type}",
        };

    /// <summary>Whether a file of this name belongs to the list of a type.</summary>
    public static bool Holds(TYPE type, string file) =>
        type == TYPE.STAGE
            ? !Enum.GetValues<TYPE>().Any(it => it != TYPE.STAGE && file.Contains(Mark(it)))
            : file.Contains(Mark(type));

    /// <summary>
    /// The file that a typed name stands for. Null if the name can't be used, or if only one of name and content is that of
    /// enemies; the user has been told then.
    /// </summary>
    public string? FileOf(InputFocus typed)
    {
        string? file = EditorFiles.NameOf(typed.Value);
        bool isGood = file is not null && Holds(TYPE.ENEMY, file) == (cur_type == TYPE.ENEMY);
        typed.MarkWrong(!isGood);
        if (!isGood)
            ToolManager.ins.Warn(file is null ? "SM_Tool_BadName" : "SM_Tool_OtherList", typed.Value);
        return isGood ? file : null;
    }

    /// <summary>The distance from one file to the next, in canvas units.</summary>
    const float Pitch = 210;

    readonly List<(string File, ButtonObject Button)> list = [];
    Action actClick = static () => { };
    bool isByFile;

    // Whether the search is stored, so that it is there again when the editor opens.
    bool KeepsSearch => cur_type == TYPE.STAGE;

    IEnumerable<(string File, string Name)> Files =>
        cur_type == TYPE.ENEMY
            ? PLAY_DATA.ins.dataEnemy.dicData.Select(static it =>
                (it.Key, Utility.Fill(Text.Strings("SM_Tool_Count"), it.Value.Count))
            )
            : PLAY_DATA
                .ins.dataWave.data.Where(it =>
                    Holds(cur_type, it.file_name)
                    && (isByFile ? it.file_name : it.name).Contains(IF_Search.Value, StringComparison.OrdinalIgnoreCase)
                )
                .Select(static it => (it.file_name, it.name))
                // Files that all stages share come last.
                .OrderBy(static it => it.file_name is PLAY_DATA.VolunteerData or PLAY_DATA.AICallWaveData)
                .ThenBy(static it => it.file_name, StringComparer.OrdinalIgnoreCase);

    /// <summary>Opens a file. If another program has deleted it, it leaves the list, and what is open stays.</summary>
    void Click(string file)
    {
        if (TableText.Has(file))
        {
            Choose(file);
            return;
        }
        RefreshList(Chosen, opens: false);
        ToolManager.ins.Warn("SM_Tool_Missing", file);
    }

    void ShowChosen()
    {
        for (int i = 0; i < list.Count; i++)
        {
            bool isChosen = list[i].File == Chosen;
            list[i].Button.ActiveHit(isChosen);
            float at = i * Pitch,
                seen = scroll.Rect.Width;
            if (isChosen && (at < scroll.Offset.X || at + Pitch > scroll.Offset.X + seen))
                scroll.Offset = new Vector2(Math.Clamp(at - seen / 2, 0, Math.Max(0, rectList.Rect.Width - seen)), 0);
        }
    }

    void Search(string text)
    {
        CreateList();
        // What is found begins on the left. The whole list stays at the chosen file.
        if (text.Length > 0)
            scroll.Offset = default;
        if (KeepsSearch)
            Preferences.Set("TOOL_SEARCH_V", text);
    }

    void ClickSearchType()
    {
        isByFile = !isByFile;
        ShowSearchType();
        if (KeepsSearch)
            Preferences.Set("TOOL_SEARCH_T", isByFile ? "csv" : "name");
        CreateList();
    }

    void ShowSearchType() => btnSearchType.txt!.Value = Text.Strings(isByFile ? "SM_Tool_File" : "SM_Tool_Name");
}

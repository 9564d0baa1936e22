using System.Collections.Frozen;
using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The texts of one row. The columns of a table decide which of them are filled.</summary>
public sealed class STRING_DATA
{
    public int id;

    /// <summary>The name of a thing, a screen or a speaker.</summary>
    public string name = "";

    /// <summary>
    /// The key of the row in tables with codes; elsewhere a second text, such as the name of a ship's pilot, or how goods of the
    /// shop are unlocked.
    /// </summary>
    public string Code = "";

    /// <summary>The text itself, mostly whole sentences.</summary>
    public string Value = "";

    /// <summary>A second text: the promise of ten cases at once.</summary>
    public string Value2 = "";

    /// <summary>Three numbered texts, such as those of a card's skills. Those that the row lacks are empty.</summary>
    public IReadOnlyList<string> arr => texts;

    /// <summary>Three longer texts, which explain the numbered ones.</summary>
    public IReadOnlyList<string> arr2 => details;

    internal void SetText(int place, string text) => Set(ref texts, place, text);

    internal void SetDetail(int place, string text) => Set(ref details, place, text);

    // Most rows have no numbered texts, so they share these. A row gets its own before the first one is set.
    static readonly string[] none = ["", "", ""];

    string[] texts = none;
    string[] details = none;

    static void Set(ref string[] all, int place, string text)
    {
        if (all == none)
            all = ["", "", ""];
        all[place] = text;
    }
}

/// <summary>A table of texts in one language: from columns of that language, or translated from the English ones.</summary>
public sealed class STRING_DATA_LIST(string table, bool isEnglish = false)
{
    /// <summary>The rows by number. A table with a column "Code" has them in <see cref="strdic"/> instead.</summary>
    public readonly Dictionary<int, STRING_DATA> dic = [];
    public readonly Dictionary<string, STRING_DATA> strdic = [];

    const string English = "US";

    bool m_IsInit;

    // Whether the rows are found by "Code" instead of their numbers.
    bool hasCodes;

    /// <summary>Reads the table, once. A language that is chosen later is used from the next start on.</summary>
    /// <param name="language">The key of the language, such as "US"; empty for a table without languages.</param>
    /// <param name="translations">The texts of that language by the English ones, for a table without columns of that
    /// language.</param>
    public void Init(string language, IReadOnlyDictionary<string, string>? translations = null)
    {
        if (m_IsInit)
            return;
        if (isEnglish)
            language = English;
        // The first screens need their texts before anything has been downloaded.
        if ((Assets.ReadText($"csv/{table}.csv") ?? TableText.Find(table)) is not { } text)
            return;
        m_IsInit = true;
        Read(text, language, translations);
    }

    /// <summary>Makes the next <see cref="Init"/> read the table again.</summary>
    public void Forget()
    {
        m_IsInit = false;
        dic.Clear();
        strdic.Clear();
    }

    void Read(string text, string language, IReadOnlyDictionary<string, string>? translations)
    {
        string[] lines = text.TrimStart('\uFEFF').ReplaceLineEndings("\n").Split('\n');
        bool isTranslated = translations is not null && !lines[0].Contains("_" + language);
        if (isTranslated)
            language = English;
        string ending = language.Length == 0 ? "" : "_" + language;
        string[] header = lines[0].Replace(" ", "").Split(',');
        hasCodes = header.Contains("Code");
        var fill = Array.ConvertAll(header, it => Filler(it, ending, isTranslated ? translations : null));
        for (int i = 1; i < lines.Length; i++)
            if (lines[i].Length > 0)
                ReadRow(lines[i].Split(','), fill, i + 1);
    }

    void ReadRow(string[] cells, Action<STRING_DATA, string>?[] fill, int line)
    {
        var row = new STRING_DATA();
        for (int i = 0; i < cells.Length && i < fill.Length; i++)
            if (cells[i].Length > 0)
                fill[i]?.Invoke(row, cells[i]);
        if (hasCodes && row.Code.Length == 0)
            Log.Warning($"{table}, line {line}: the row has no code.");
        // A row whose number can't be read has the number 0.
        else if (hasCodes ? !strdic.TryAdd(row.Code, row) : !dic.TryAdd(row.id, row))
            Log.Warning($"{table}, line {line}: there is a row \"{(hasCodes ? row.Code : row.id)}\" already.");
    }

    /// <summary>Finds what puts the cells of a column into a row; null for a column of another language.</summary>
    /// <param name="ending">The ending of columns in the language, such as "_US"; empty for a table without languages.</param>
    static Action<STRING_DATA, string>? Filler(
        string column,
        string ending,
        IReadOnlyDictionary<string, string>? translations
    )
    {
        if (ending.Length == 0 || column is "id" or "ID" or "Id" or "Code")
            return columns.GetValueOrDefault(column);
        int at = column.IndexOf(ending, StringComparison.Ordinal);
        if (at < 0 || !columns.TryGetValue(column[..at], out var put))
            return null;
        return translations is null ? put : (row, cell) => put(row, translations.GetValueOrDefault(cell, cell));
    }

    static string Plain(string cell) => cell.Replace("&nbsp;", ",");

    static string Broken(string cell) => Plain(cell.Replace("\\n", "\n"));

    static void SetId(STRING_DATA row, string cell) =>
        row.id = int.TryParse(cell, CultureInfo.InvariantCulture, out int id) ? id : 0;

    static readonly FrozenDictionary<string, Action<STRING_DATA, string>> columns = Columns().ToFrozenDictionary();

    /// <summary>
    /// The columns of all tables of texts, with what each does to a row. Many tables have a name of their own for the same field.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Action<STRING_DATA, string>>> Columns() =>
        [
            .. All("id ID Id", SetId),
            .. All("Name name Sender MissionName ShipName Wave Rankup", static (row, cell) => row.name = Broken(cell)),
            .. All(
                "Name2 Keyword FirstText Title Text2 Unlock UnlockText TabText PliotName ModeString Tip",
                static (row, cell) => row.Code = Broken(cell)
            ),
            .. All("Code", static (row, cell) => row.Code = cell),
            .. All(
                "Speech Story Value String ToolTip TabName Mission Text MissionText Lock Img RecordText Notify Condition",
                static (row, cell) => row.Value = Broken(cell)
            ),
            .. All("UnlockToolTip", SetToolTip),
            .. All("ChangeBadge10", static (row, cell) => row.Value2 = Broken(cell)),
            .. All(
                "ShipCondition1 Condition1 SkillText1 LanguageCode",
                static (row, cell) => row.SetText(0, Plain(cell))
            ),
            .. All("ShipCondition2 Condition2 SkillText2", static (row, cell) => row.SetText(1, Plain(cell))),
            .. All("ShipCondition3 Condition3 SkillText3", static (row, cell) => row.SetText(2, Plain(cell))),
            .. All("SkillText1Detail", static (row, cell) => row.SetDetail(0, Plain(cell))),
            .. All("SkillText2Detail", static (row, cell) => row.SetDetail(1, Plain(cell))),
            .. All("SkillText3Detail", static (row, cell) => row.SetDetail(2, Plain(cell))),
        ];

    /// <param name="names">The names of columns that are filled in the same way, with blanks between them.</param>
    static IEnumerable<KeyValuePair<string, Action<STRING_DATA, string>>> All(
        string names,
        Action<STRING_DATA, string> fill
    ) => names.Split(' ').Select(it => KeyValuePair.Create(it, fill));

    /// <summary>Sets the name, or the text if the row has a name already.</summary>
    static void SetToolTip(STRING_DATA row, string cell)
    {
        if (row.name.Length == 0)
            row.name = Broken(cell);
        else
            row.Value = Broken(cell);
    }
}

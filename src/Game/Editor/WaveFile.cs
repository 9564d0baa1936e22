using System.Globalization;

namespace Vimra.Game;

/// <summary>
/// The script of a stage for the editor: waves, and their entries. Every cell stays as it is written, and rows that aren't
/// changed are saved as they were.
/// </summary>
public sealed class WaveFile : EditedSheet
{
    /// <summary>A row that opens a wave, and the rows that belong to it.</summary>
    public sealed class Wave(List<string> row)
    {
        public List<string> Row => row;
        public List<List<string>> Entries { get; } = [];
    }

    public List<Wave> Waves { get; } = [];

    /// <summary>Columns of the waves themselves, by their places in the file.</summary>
    public int[] cate_wave { get; }

    /// <summary>Columns of the entries, by their places in the file.</summary>
    public int[] cate_show { get; }

    public IReadOnlyList<string> Columns => sheet.Columns;

    /// <summary>The name of the stage.</summary>
    public string Name
    {
        get => Get(title, Column("name"));
        set => Set(title, Column("name"), value);
    }

    /// <summary>The file that the stage's enemies come from.</summary>
    public string Enemies
    {
        get => Get(title, Column("enemy_data"));
        set => Set(title, Column("enemy_data"), value);
    }

    /// <summary>A new script with a wave that is still empty.</summary>
    public static WaveFile Create(string name, string enemies)
    {
        var made = new WaveFile($"{Header}\n0,{name},{enemies}\n");
        made.AddWave();
        return made;
    }

    public WaveFile(string text)
        : base(text)
    {
        sheet = new TableSheet(text);
        var places = Enumerable.Range(0, Columns.Count);
        cate_wave = [.. places.Where(it => IsOfWave(Columns[it]))];
        cate_show =
        [
            .. places.Where(it => !IsOfWave(Columns[it]) && Columns[it] is not ("id" or "name" or "enemy_data")),
        ];
        isNumbered = sheet.Rows.Select(IdOf).SequenceEqual(Enumerable.Range(0, sheet.Rows.Count));
        var numbers = new HashSet<int>();
        foreach (var row in sheet.Rows)
            if (NumberOf(row) is { } number && numbers.Add(number))
                Waves.Add(new Wave(row));
            else if (Waves is [.., var last])
                last.Entries.Add(row);
            else
                head.Add(row);
        title = head.Find(it => Get(it, Column("enemy_data")).Length > 0) ?? (head is [var first, ..] ? first : []);
    }

    /// <summary>The place of a column; -1 when the file has none of this name.</summary>
    public int Column(string name) => sheet.Columns.IndexOf(name);

    public string Get(List<string> row, string column) => Get(row, Column(column));

    /// <summary>The number of the wave that a row opens; null if the row has none.</summary>
    public int? NumberOf(List<string> row)
    {
        foreach (string column in (ReadOnlySpan<string>)["wave_index", "call_id"])
            if (int.TryParse(Get(row, column), CultureInfo.InvariantCulture, out int number))
                return number;
        return null;
    }

    /// <summary>Whether a wave has a value in this column, or could have one: waves are either counted or called.</summary>
    public bool IsUsed(List<string> wave, int column)
    {
        if (Get(wave, column).Length > 0 || IsEdited(wave, column))
            return true;
        int call = Column("call_id");
        return column != call && Get(wave, call).Length == 0 && !IsEdited(wave, call);
    }

    /// <summary>The number of the thing that an entry is about: an enemy, a path, a map; 0 for none.</summary>
    public int ValueOf(List<string> entry) => GetNumber(entry, ValueColumn(entry));

    /// <summary>Where the number of an entry stands: a value counts instead of an enemy, because both fill the same field.</summary>
    public int ValueColumn(List<string> entry) => Column(Get(entry, "Value").Length > 0 ? "Value" : "enemy_index");

    /// <summary>
    /// Writes a cell of an entry. The number of an enemy takes the place of a value, which comes back when the number is emptied.
    /// </summary>
    public void SetEntry(List<string> entry, int column, string text)
    {
        Set(entry, column, text);
        if (Columns[column] != "enemy_index")
            return;
        int value = Column("Value");
        bool isNone = text is "" or "0";
        string now = Get(entry, value);
        if (isNone && now.Length == 0 && replaced.Remove(entry, out string? old))
            Set(entry, value, old);
        else if (!isNone && now.Length > 0)
        {
            replaced[entry] = now;
            Set(entry, value, "");
        }
    }

    public override void Saved()
    {
        replaced.Clear();
        base.Saved();
    }

    /// <summary>The act of an entry; null if the game doesn't know it.</summary>
    public ACT_TYPE? ActOf(List<string> entry) =>
        Enum.TryParse(Get(entry, "Type"), out ACT_TYPE act) && Enum.IsDefined(act) ? act
        : Get(entry, "Type").Length == 0 && ValueOf(entry) != 0 ? ACT_TYPE.EnemyCall
        : null;

    /// <summary>The entry as the game reads it.</summary>
    public SHOW_ENEMY_DATA Read(List<string> entry)
    {
        var row = new SHOW_ENEMY_DATA { id = IdOf(entry) };
        foreach (int column in cate_show)
            if (Get(entry, column) is { Length: > 0 } text)
                WAVE_DATA_LIST.SetParse(row, Columns[column], text);
        return row;
    }

    /// <summary>Whether the game can read a text in this column.</summary>
    public bool IsGood(int column, string text) =>
        text.Length == 0
        || Columns[column] is "Desc" or "index"
        || (
            IsOfWave(Columns[column])
                ? int.TryParse(text, CultureInfo.InvariantCulture, out _)
                : WAVE_DATA_LIST.SetParse(new SHOW_ENEMY_DATA(), Columns[column], text)
        );

    /// <summary>Adds a wave, before those that end the battle.</summary>
    public Wave AddWave()
    {
        var last = Waves.FindLast(it => NumberOf(it.Row) >= 0) ?? Waves.LastOrDefault();
        bool isCalled = last is not null ? Get(last.Row, "wave_index").Length == 0 : Column("wave_index") < 0;
        int number =
            Waves.Max(it => NumberOf(it.Row)) is { } highest and >= 0 ? highest + 1
            : isCalled ? 1
            : 0;
        var wave = new Wave([.. Enumerable.Repeat("", last?.Row.Count ?? 0)]);
        Set(wave.Row, Column(isCalled ? "call_id" : "wave_index"), $"{number}");
        if (!isCalled)
            Set(wave.Row, Column("wave_wait_time"), "0");
        int end = Waves.FindIndex(it => NumberOf(it.Row) < 0);
        Waves.Insert(end < 0 ? Waves.Count : end, wave);
        hasOtherRows = true;
        return wave;
    }

    public void Remove(Wave wave) => hasOtherRows |= Waves.Remove(wave);

    /// <summary>Adds an entry like the last one.</summary>
    public List<string> AddEntry(Wave wave)
    {
        List<string> entry = wave.Entries is [.., var last] ? [.. last] : [];
        if (wave.Entries.Count == 0)
            foreach (int column in cate_show)
                // A value would replace the enemy's number, because both fill the same field.
                if (Columns[column] is not ("Desc" or "Value" or "Stype" or "Svalue"))
                    Set(entry, column, Columns[column] == "Type" ? nameof(ACT_TYPE.EnemyCall) : "0");
        wave.Entries.Add(entry);
        hasOtherRows = true;
        return entry;
    }

    public void Remove(Wave wave, List<string> entry) => hasOtherRows |= wave.Entries.Remove(entry);

    /// <summary>The number that several waves have; null if there is none. The game would only read the first of them.</summary>
    public string? RepeatedWave =>
        Waves
            .GroupBy(it => NumberOf(it.Row))
            .FirstOrDefault(static it => it.Count() > 1)
            ?.Key?.ToString(CultureInfo.InvariantCulture);

    public override string ToString()
    {
        if (head.Count == 0 && title.Count > 0)
            head.Add(title);
        sheet.Rows.Clear();
        sheet.Rows.AddRange(head);
        foreach (var wave in Waves)
        {
            sheet.Rows.Add(wave.Row);
            sheet.Rows.AddRange(wave.Entries);
        }
        if (isNumbered)
            Renumber();
        return sheet.ToString();
    }

    const string Header =
        "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,enemy_dir_x,enemy_dir_y,enemy_dir_z,"
        + "move_speed,move_index,intro_index,outtro_index,return_index,mother_index,weapon_index,Mode_Point,Wave_Shift,Stype,Svalue,"
        + "call_id";

    readonly TableSheet sheet;

    // The rows before the first wave, and the one of them that names the stage.
    readonly List<List<string>> head = [];
    readonly List<string> title;
    readonly bool isNumbered;

    // The values of entries for which the number of an enemy has been typed since the last save.
    readonly Dictionary<List<string>, string> replaced = new(ReferenceEqualityComparer.Instance);

    // "Wave_Shift", with a capital letter, belongs to entries.
    static bool IsOfWave(string column) => column.Contains("wave") || column == "call_id";

    int IdOf(List<string> row) => int.TryParse(Get(row, "id"), CultureInfo.InvariantCulture, out int id) ? id : -1;

    /// <summary>Numbers all rows anew. Entries that jump to a row, or point at what it has brought, still find it.</summary>
    void Renumber()
    {
        var moved = new Dictionary<int, int>();
        int id = Column("id"),
            next = 0;
        foreach (var row in sheet.Rows)
        {
            // A copied row has the same number as its model. The model stands before it, and counts.
            moved.TryAdd(IdOf(row), next);
            Put(row, id, next++);
        }
        foreach (var row in sheet.Rows)
        {
            if (ActOf(row) is not (ACT_TYPE.GoToId or ACT_TYPE.HighlightUICall))
                continue;
            int goal = ValueOf(row);
            // If the row itself has gone, the next one is meant.
            int[] left = [.. moved.Keys.Where(it => it >= goal)];
            if (left.Length > 0 && moved[left.Min()] != goal)
                Put(row, ValueColumn(row), moved[left.Min()]);
        }
    }

    static void Put(List<string> row, int column, int number)
    {
        while (row.Count <= column)
            row.Add("");
        row[column] = $"{number}";
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A wave with its time line. While it is open, the cells of its entries are shown, too.</summary>
public sealed class UIToolItemWave : Component
{
    public Node ring;
    public ButtonObject btnBg;
    public ButtonObject btnToggle;
    public ButtonObject btnView;
    public ButtonObject btnAdd;
    public ButtonObject btnDelete;
    public Text txtName;
    public Text txtCount;
    public Node objSpeech;
    public Text txtSpeech;
    public Text txtLater;

    /// <summary>The template for an enemy on the time line.</summary>
    public Node note;
    public Node rectOpen;

    /// <summary>The template for the name of a column.</summary>
    public UIToolInput header;
    public UIToolItemShowEnemy entry;

    /// <summary>The template for a value of the wave itself.</summary>
    public UIToolInput value;

    public const float Closed = 50;

    public static float HeightOf(WaveFile.Wave wave, bool isOpen) =>
        isOpen ? Head + Math.Max(1, wave.Entries.Count) * Pitch + Foot : Closed;

    public void Init(UIToolStage page)
    {
        stage = page;
        btnBg.fncOnClick = btnToggle.fncOnClick = _ => stage.Toggle(wave!);
        btnAdd.fncOnClick = _ => stage.AddShow(wave!);
        btnDelete.fncOnClick = _ => stage.ClickDelete(wave!);
        btnView.fncOnClick = _ => ToolManager.ins.viewWave.Show(stage, wave!);
        foreach (var it in (Component[])[header, entry, value])
            it.SetActive(false);
        note.SetActive(false);
    }

    /// <param name="top">The distance from the start of the list to the wave.</param>
    /// <param name="from">The distance from the top of the wave to its part in sight, and the most that can be in sight.</param>
    public void Show(WaveFile.Wave it, float top, float from, float seen, bool isNew)
    {
        bool isOther = isNew || !ReferenceEquals(it, wave);
        wave = it;
        bool isOpen = stage.IsOpen(it);
        if (isOther)
        {
            Name = $"wave{File.NumberOf(it.Row)}";
            Rect.Pivot = Rect.Pivot with { Y = 1 };
            Rect.Height = HeightOf(it, isOpen);
            Rect.Anchored = Rect.Anchored with { Y = -top };
            ShowHead(isOpen);
            rectOpen.SetActive(isOpen);
            if (isOpen)
                ShowValues();
        }
        if (isOpen)
            ShowEntries(Math.Max(0, (int)((from - Head) / Pitch)), (int)(seen / Pitch) + 2, isOther);
    }

    /// <summary>Has the wave drawn anew when it comes into sight again. It may lie elsewhere by then.</summary>
    public void Forget() => wave = null;

    // The height above the entries, of one entry, and below them.
    const float Head = 77;
    const float Pitch = 30;
    const float Foot = 9;

    /// <summary>The width that all cells of an entry may take together.</summary>
    const float Width = 1250;
    const float CellGap = 6;
    const float WidestCell = 118;
    const int Notes = 60;

    // The last place on the time line, in canvas units.
    const float LastNote = 1020;

    UIToolStage stage;
    WaveFile.Wave? wave;
    readonly List<Node> notes = [];
    readonly List<UIToolInput> headers = [];
    readonly List<UIToolInput> values = [];
    readonly List<UIToolItemShowEnemy> entries = [];

    WaveFile File => stage.File!;

    void ShowHead(bool isOpen)
    {
        ring.SetActive(isOpen);
        btnToggle.Node.Find("icon")!.LocalEuler = new Vector3(0, 0, isOpen ? -90 : 0);
        txtName.Value = Utility.Fill(Text.Strings("SM_Tool_WaveNumber"), File.NumberOf(wave!.Row)!);
        int count = 0,
            later = 0,
            shown = 0;
        string? speaker = null;
        foreach (var it in wave.Entries)
        {
            var act = File.ActOf(it);
            if (act == ACT_TYPE.SpeechCall)
                speaker ??= EnemyLooks.Speaker(File.ValueOf(it));
            if (!EnemyLooks.Brings(act))
                continue;
            count++;
            float at = File.Read(it).enemy_show_delay * UIToolStage.Second;
            if (at > LastNote || shown >= Notes)
                later++;
            else
                Place(shown++, at, File.ValueOf(it));
        }
        for (int i = shown; i < notes.Count; i++)
            notes[i].SetActive(false);
        txtCount.Value = $"{count}";
        txtLater.Value = later > 0 ? $"+{later}" : "";
        objSpeech.SetActive(speaker is not null);
        txtSpeech.Value = speaker ?? "";
    }

    void Place(int number, float at, int enemy)
    {
        if (number == notes.Count)
            notes.Add(note.Copy(note.Parent));
        var it = notes[number];
        it.SetActive(true);
        it.Rect.Anchored = note.Rect.Anchored + new Vector2(at, 0);
        var row = stage.Enemies.GetValueOrDefault(enemy);
        var picture = it.GetAllBelow<Image>()[^1];
        picture.Sprite = EnemyLooks.Picture(row) ?? Sprite.Find("blank");
        float size = EnemyLooks.SizeOf(row);
        picture.Rect.Size = new Vector2(size, size);
    }

    /// <summary>Shows the wave's own values, such as its number and its length.</summary>
    void ShowValues()
    {
        int[] columns = [.. File.cate_wave.Where(it => File.IsUsed(wave!.Row, it))];
        for (int i = 0; i < Math.Max(columns.Length, values.Count); i++)
        {
            if (i == values.Count)
            {
                values.Add(Node.Copy(value, value.Node.Parent));
                values[i].Rect.Anchored += new Vector2(i * (value.Rect.Width + CellGap), 0);
                values[i].fncChange = Edit;
            }
            var it = values[i];
            it.SetActive(i < columns.Length);
            if (i >= columns.Length)
                continue;
            it.Column = columns[i];
            it.desc.Value = it.Name = File.Columns[it.Column];
            it.Fill(wave!.Row, EditedSheet.Get(wave.Row, it.Column), File.IsEdited(wave.Row, it.Column));
        }

        bool Edit(UIToolInput cell)
        {
            File.Set(wave!.Row, cell.Column, cell.Value);
            txtName.Value = Utility.Fill(
                Text.Strings("SM_Tool_WaveNumber"),
                cell.Column == File.cate_wave[0] ? cell.Value : File.NumberOf(wave.Row)!
            );
            return cell.Value.Length > 0 && File.IsGood(cell.Column, cell.Value);
        }
    }

    void ShowEntries(int first, int count, bool isNew)
    {
        if (isNew)
            ShowHeaders();
        count = Math.Min(count, wave!.Entries.Count);
        while (entries.Count < count)
        {
            var made = Node.Copy(entry, entry.Node.Parent);
            made.Init(this, headers);
            entries.Add(made);
        }
        int all = entries.Count;
        for (int i = 0; i < all; i++)
        {
            int at = first + ((i - first) % all + all) % all;
            bool isThere = at < wave.Entries.Count && at < first + count;
            entries[i].SetActive(isThere);
            if (isThere)
                entries[i].Show(File, wave.Entries[at], at, -at * Pitch, isNew);
        }
    }

    void ShowHeaders()
    {
        int shown = 0;
        foreach (var cell in Cells(File, File.cate_show, Width, WidestCell))
        {
            if (shown == headers.Count)
                headers.Add(Node.Copy(header, header.Node.Parent));
            headers[shown++].ShowColumn(cell, header);
        }
        for (int i = File.cate_show.Length; i < headers.Count; i++)
            headers[i].SetActive(false);
    }

    /// <summary>The cells of an entry side by side, with short names of their columns.</summary>
    /// <param name="room">The width that all cells may take together.</param>
    /// <param name="widest">The most that a usual cell takes.</param>
    public static IEnumerable<(int Column, string Name, float Left, float Width)> Cells(
        WaveFile file,
        int[] columns,
        float room,
        float widest
    )
    {
        float shares = columns.Sum(it => ShareOf(file.Columns[it])),
            usual = Math.Min((room - columns.Length * CellGap) / shares, widest),
            left = 0;
        foreach (int column in columns)
        {
            string name = file.Columns[column].Replace("_index", "");
            float width = usual * ShareOf(file.Columns[column]);
            yield return (column, name[(name.LastIndexOf('_') + 1)..], left, width);
            left += width + CellGap;
        }
    }

    /// <summary>How wide the cells of a column are, compared with usual ones: names of acts and some numbers are long.</summary>
    static float ShareOf(string column) =>
        column switch
        {
            "Type" => 2,
            "Value" or "enemy_show_delay" => 1.25f,
            _ => 1,
        };

    /// <summary>Stores what has been typed into a cell of an entry, and returns whether it makes sense.</summary>
    public bool Edit(List<string> row, UIToolInput cell)
    {
        File.SetEntry(row, cell.Column, cell.Value);
        ShowHead(isOpen: true);
        return IsGood(row, cell.Column, cell.Value);
    }

    public bool IsGood(List<string> row, int column, string text) => stage.IsGood(row, column, text);

    public void ClickDelete(List<string> row) => stage.ClickDelete(wave!, row);
}

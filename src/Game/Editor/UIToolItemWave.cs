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
    /// <param name="from">The distance from the start of the list to its part in sight.</param>
    /// <param name="seen">The height of that part.</param>
    /// <param name="redraws">Whether to draw the wave anew, even if the widget shows it already.</param>
    public void Show(WaveFile.Wave it, float top, float from, float seen, bool redraws)
    {
        bool isOther = redraws || !ReferenceEquals(it, wave);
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
            ShowEntries(Math.Max(0, (int)((from - top - Head) / Pitch)), (int)(seen / Pitch) + 2, isOther);
    }

    /// <summary>Has the wave drawn anew when it comes into sight again. It may lie elsewhere by then.</summary>
    public void Forget() => wave = null;

    /// <summary>Stores what has been typed into a cell of an entry, and returns whether it makes sense.</summary>
    public bool Edit(List<string> row, UIToolInput cell)
    {
        File.SetEntry(row, cell.Column, cell.Value);
        ShowHead(isOpen: true);
        return IsGood(row, cell.Column, cell.Value);
    }

    public bool IsGood(List<string> row, int column, string text) => stage.IsGood(row, column, text);

    public void ClickDelete(List<string> row) => stage.ClickDelete(wave!, row);

    // The height above the entries, of one entry, and below them.
    const float Head = 77;
    const float Pitch = 30;
    const float Foot = 9;

    /// <summary>The width that all cells of an entry may take together.</summary>
    const float Width = 1250;
    const float WidestCell = 118;

    // The most enemies on the time line. A number stands for the others.
    const int MostNotes = 60;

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
        txtName.Value = stage.NameOf(wave!);
        string? speaker = wave!
            .Entries.Where(it => File.ActOf(it) == ACT_TYPE.SpeechCall)
            .Select(it => EnemyLooks.Speaker(File.ValueOf(it)))
            .FirstOrDefault(static it => it is not null);
        objSpeech.SetActive(speaker is not null);
        txtSpeech.Value = speaker ?? "";
        ShowNotes();
    }

    /// <summary>Shows the enemies of the wave on its time line.</summary>
    void ShowNotes()
    {
        int count = 0,
            shown = 0;
        foreach (var it in wave!.Entries)
        {
            if (!EnemyLooks.BringsEnemy(File.ActOf(it)))
                continue;
            count++;
            float at = File.Read(it).enemy_show_delay * UIToolStage.SecondWidth;
            if (at <= LastNote && shown < MostNotes)
                ShowNote(shown++, at, File.ValueOf(it));
        }
        for (int i = shown; i < notes.Count; i++)
            notes[i].SetActive(false);
        txtCount.Value = $"{count}";
        txtLater.Value = count > shown ? $"+{count - shown}" : "";
    }

    void ShowNote(int number, float at, int enemy)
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
        values.ShowCopies(
            value,
            columns.Length,
            (it, place) =>
            {
                it.Rect.Anchored += new Vector2(place * (value.Rect.Width + ColumnPlace.Gap), 0);
                it.fncChange = EditValue;
            }
        );
        for (int i = 0; i < columns.Length; i++)
        {
            var it = values[i];
            it.Column = columns[i];
            it.desc.Value = it.Name = File.Columns[it.Column];
            it.Fill(wave!.Row, EditedSheet.Get(wave.Row, it.Column), File.IsEdited(wave.Row, it.Column));
        }
    }

    /// <summary>Stores a value of the wave itself, and returns whether it makes sense.</summary>
    bool EditValue(UIToolInput cell)
    {
        File.Set(wave!.Row, cell.Column, cell.Value);
        txtName.Value = Utility.Fill(
            Text.Strings("SM_Tool_WaveNumber"),
            cell.Column == File.cate_wave[0] ? cell.Value : File.NumberOf(wave.Row)!
        );
        return cell.Value.Length > 0 && File.IsGood(cell.Column, cell.Value);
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
            int at = CellGrid.PlaceOf(i, first, all);
            bool isThere = at < wave.Entries.Count && at < first + count;
            entries[i].SetActive(isThere);
            if (isThere)
                entries[i].Show(File, wave.Entries[at], at, -at * Pitch, isNew);
        }
    }

    void ShowHeaders()
    {
        headers.ShowCopies(header, File.cate_show.Length);
        foreach (var (i, place) in ColumnPlace.SideBySide(File, File.cate_show, Width, WidestCell).Index())
            headers[i].ShowColumn(place, header);
    }
}

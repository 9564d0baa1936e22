using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An entry of a wave: its cells, side by side.</summary>
public sealed class UIToolItemShowEnemy : Component
{
    public UIToolInput cell;
    public ButtonObject btnDelete;

    /// <param name="columns">The headings of the cells, which may change later.</param>
    public void Init(UIToolItemWave owner, IReadOnlyList<UIToolInput> columns)
    {
        wave = owner;
        headers = columns;
        btnDelete.fncOnClick = _ => wave.ClickDelete(entry!);
        cell.SetActive(false);
    }

    /// <param name="number">The place of the entry in its wave, from 0.</param>
    /// <param name="y">Where the entry lies below the first one, in canvas units.</param>
    /// <param name="isNew">Whether to draw the entry anew, even if the widget shows it already.</param>
    public void Show(WaveFile script, List<string> row, int number, float y, bool isNew)
    {
        if (!isNew && ReferenceEquals(row, entry))
            return;
        file = script;
        entry = row;
        Name = $"entry{number}";
        Rect.Pivot = Rect.Pivot with { Y = 1 };
        Rect.Anchored = Rect.Anchored with { Y = y };
        cells.ShowCopies(cell, file.cate_show.Length, (it, _) => it.fncChange = Edit);
        for (int i = 0; i < file.cate_show.Length; i++)
        {
            var it = cells[i];
            it.Column = headers[i].Column;
            it.Name = file.Columns[it.Column];
            it.Rect.Width = headers[i].Rect.Width;
            it.Rect.Anchored = cell.Rect.Anchored with
            {
                X = headers[i].Rect.Anchored.X - (headers[i].Rect.Pivot.X - it.Rect.Pivot.X) * it.Rect.Width,
            };
            Fill(it);
        }
    }

    UIToolItemWave wave;
    IReadOnlyList<UIToolInput> headers = [];
    readonly List<UIToolInput> cells = [];
    WaveFile file;
    List<string>? entry;

    bool Edit(UIToolInput typed)
    {
        bool isGood = wave.Edit(entry!, typed);
        Shade(typed);
        // Whether a cell makes sense also depends on the others.
        foreach (var it in cells)
            if (it != typed && it.IsShown)
                Fill(it);
        return isGood;
    }

    void Fill(UIToolInput it)
    {
        string text = EditedSheet.Get(entry!, it.Column);
        it.Fill(entry!, text, file.IsEdited(entry!, it.Column), !wave.IsGood(entry!, it.Column, text));
        Shade(it);
    }

    /// <summary>Dims numbers that change nothing.</summary>
    static void Shade(UIToolInput it) => it.input.Label.Color = Color.Named(it.Value is "0" or "-1" ? "dim" : "paper");
}

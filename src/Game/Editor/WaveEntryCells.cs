namespace Vimra.Game;

/// <summary>The values of an entry of a wave, side by side in cells that can be typed into.</summary>
/// <param name="template">The cell from which the others are copied.</param>
/// <param name="changed">Called when a value that makes sense has been stored.</param>
sealed class WaveEntryCells(UIToolInput template, Action changed)
{
    /// <param name="page">The script that the entry belongs to.</param>
    /// <param name="it">The entry; null to hide all cells.</param>
    public void Show(UIToolStage page, List<string>? it)
    {
        if (it is null)
        {
            cells.ShowCopies(template, 0);
            return;
        }
        stage = page;
        entry = it;
        int[] columns = [.. File.cate_show.Where(column => File.Columns[column] != "Desc")];
        cells.ShowCopies(template, columns.Length, (cell, _) => cell.fncChange = Edit);
        foreach (var (i, place) in ColumnPlace.SideBySide(File, columns, Width, WidestCell).Index())
        {
            cells[i].ShowColumn(place, template);
            Fill(cells[i]);
        }
    }

    // The width that all cells may take together, and the most that a usual one takes.
    const float Width = 1140;
    const float WidestCell = 90;

    readonly List<UIToolInput> cells = [];
    UIToolStage stage;
    List<string> entry;

    WaveFile File => stage.File!;

    void Fill(UIToolInput cell)
    {
        string text = EditedSheet.Get(entry, cell.Column);
        cell.Fill(entry, text, File.IsEdited(entry, cell.Column), !stage.IsGood(entry, cell.Column, text));
    }

    /// <summary>Stores what has been typed into a cell, and returns whether it makes sense.</summary>
    bool Edit(UIToolInput cell)
    {
        File.SetEntry(entry, cell.Column, cell.Value);
        // Whether a cell makes sense also depends on the others.
        foreach (var other in cells)
            if (other != cell && other.IsShown)
                Fill(other);
        if (!stage.IsGood(entry, cell.Column, cell.Value))
            return false;
        changed();
        return true;
    }
}

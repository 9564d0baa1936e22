/*
 * Checks that the grid, which shows a long table with a few widgets, stays right while it scrolls.
 * One test drives a real grid with input and a step of the engine; the other checks PlaceOf alone,
 * which tells a widget the row it shows.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The grid in which the stage editor shows tables.</summary>
public sealed class CellGridTests : PopupTest
{
    [Fact]
    public void Typing_ends_when_its_cell_is_scrolled_away()
    {
        var table = new CellTable("id,hp\n" + string.Concat(Enumerable.Range(1, 99).Select(static id => $"{id},5\n")));
        var grid = Template.Make("editor/csv", Canvas).GetBelow<CellGrid>()!;
        grid.Edited = (it, column, text) => table.Set(table.Rows[it.dataPos], column, text);
        grid.Show(table, static _ => 100);
        grid.Node.GetAllBelow<UIToolInput>()
            .First(static it => it.IsShown && it.input.OrNull()?.Value == "5")
            .input.Focus();
        // Scrolls 60 rows on while a cell has the focus. Its widget may now show another row, so
        // the typed 7 must not reach the table through Edited.
        grid.Offset = new(0, 60 * grid.pitch);
        Input.Push(new(InputKind.Text, Text: "7"));
        Step();
        Assert.False(table.IsChanged);
    }

    [Fact]
    public void A_row_keeps_its_widget_while_it_is_in_sight()
    {
        const int Widgets = 5;
        for (int first = 0; first < 12; first++)
        {
            // A widget's number is its row modulo 5. With row 7 first, widgets 0 to 4 show rows
            // 10, 11, 7, 8 and 9; one row further, only widget 2 changes, to row 12.
            int[] rows = [.. Enumerable.Range(0, Widgets).Select(it => CellGrid.PlaceOf(it, first, Widgets))];
            Assert.Equal(Enumerable.Range(first, Widgets), rows.Order());
            Assert.All(rows, row => Assert.Equal(row % Widgets, Array.IndexOf(rows, row)));
        }
    }
}

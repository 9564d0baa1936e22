using Vimra.Engine;

namespace Vimra.Game.Tests;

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
        grid.Offset = new(0, 60 * grid.pitch);
        Input.Push(new(InputKind.Text, Text: "7"));
        Step();
        Assert.False(table.IsChanged);
    }
}

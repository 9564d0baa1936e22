/*
 * Checks adding rows, finding repeated numbers and typing into cells of a table without headings.
 * Tests edit through Add and Set and then read Rows, Repeated or the printed text.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables as the stage editor changes them.</summary>
public sealed class CellTableTests
{
    [Fact]
    public void A_new_row_is_like_the_last_one_and_gets_a_number_of_its_own()
    {
        var table = new CellTable("Id,Name\n5,a\n7,b\n");
        table.Add();
        Assert.Equal("b", table.Rows[2][1]);
        // The copy brings the 7 along, so Repeated gives the index of the later row until another
        // number is typed. The row before must keep its 7, so the cells are not shared.
        Assert.Equal(2, table.Repeated);
        table.Set(table.Rows[2], 0, "8");
        Assert.Equal("7", table.Rows[1][0]);
        Assert.Equal(-1, table.Repeated);
    }

    /// <summary>
    /// A repeat that comes from typing leaves HasKey true, or the table would stop looking for the
    /// very repeat it should report.
    /// </summary>
    [Fact]
    public void Numbers_that_have_come_to_be_repeated_are_found()
    {
        var table = new CellTable("Id,Name\n5,a\n7,b\n");
        Assert.True(table.HasKey);
        Assert.Equal(-1, table.Repeated);
        table.Set(table.Rows[1], 0, "5");
        Assert.True(table.HasKey);
        Assert.Equal(1, table.Repeated);
        Assert.False(new CellTable("Group,Name\n5,a\n5,b\n").HasKey);
    }

    [Fact]
    public void Cells_that_no_heading_names_can_be_typed_into()
    {
        var table = new CellTable("1,straight on,P:0_0_5\n");
        // Column 3 lies one past the end of the row, which grows to take it. A typed comma would
        // split the cell when saved, so it becomes a space, which leaves two in a row here.
        table.Set(table.Rows[0], 3, "P:0_0_9");
        table.Set(table.Rows[0], 1, "down, and up");
        Assert.Equal("1,down  and up,P:0_0_5,P:0_0_9\n", table.ToString());
        Assert.True(table.Columns.Count > 3);
    }
}

/*
 * Checks where a list puts its rows and how few cells it uses for them, in many layouts: long, in
 * columns, centred, reversed, nested and curved. Rows go in through calls such as ChangeItem and
 * AddItem, and SetPosition or the view's offset scrolls. Seen and FromFoot of the base class then
 * read the result from the cells. The expected numbers are derived from the base class's sizes, so
 * a change there changes them too.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The places of rows in a list, and the few cells that it needs for them.</summary>
public sealed class ListTests : ListTest
{
    /// <summary>A row that is a list itself.</summary>
    public sealed class Shelf : UIReuseScrollViewCell<string[]>
    {
        public UIReuseGrid books;

        /// <summary>
        /// A reused shelf has to hand over its new books each time, or it would go on showing those
        /// of another shelf.
        /// </summary>
        public override void ResetData() => books.ChangeItem(m_Data);
    }

    /// <summary>
    /// The last line has no space behind it, hence the subtraction: 51 lines need 5 + 51 * 60 - 10
    /// + 20 = 3075.
    /// </summary>
    static float HeightOf(int lines) => GapBefore + lines * RowHeight - Space + GapBehind;

    [Fact]
    public void A_long_list_has_cells_only_for_what_is_seen()
    {
        grid.ChangeItem(rows);
        Assert.Equal(["0", "1", "2", "3", "4"], Seen);
        Assert.Equal(HeightOf(rows.Length), grid.Rect.Height);

        // This offset puts the upper edge of row 5000 exactly at the top of the view. A sixth row
        // may just touch the lower edge, so the next check looks at the first five only.
        view.Offset = new Vector2(0, GapBefore + 5000 * RowHeight);
        Step();
        Assert.Equal(["5000", "5001", "5002", "5003", "5004"], Seen[..5]);
        Assert.Equal(ViewHeight - CellHeight, FromFoot("5000"), 0.1f);
        Assert.InRange(grid.CellListData.Count, 5, 7);
        // The cell of row 0 has been given to another row, so the lookup finds none.
        Assert.Null(grid.GetScrollViewCell(rows[0]));
    }

    [Fact]
    public void A_row_that_cannot_be_drawn_costs_only_itself()
    {
        grid.ChangeItem(["0", Broken, "2"]);
        Assert.Equal(["0", "2"], Seen);
        // The exception is reported and not passed on to the caller of ChangeItem, and the cell
        // can be drawn again with a good row afterwards.
        ExpectErrors("A step of Cell \"cell1\": System.IO.InvalidDataException");
        grid.ChangeItem(["0", "1", "2"]);
        Assert.Equal(["0", "1", "2"], Seen);
    }

    [Fact]
    public void Cells_are_drawn_again_only_for_other_rows_or_when_asked()
    {
        grid.ChangeItem(rows);
        var first = (Cell)grid.GetScrollViewCell(rows[0])!;
        int draws = first.Draws;
        // A move by 3 stays within the gap of 5 before the first row, so the same rows remain in
        // sight and nothing needs drawing.
        view.Offset = new Vector2(0, 3);
        Step();
        Assert.Equal(draws, first.Draws);
        grid.VisibleCellAllUpdate();
        Assert.Equal(draws + 1, first.Draws);
    }

    [Fact]
    public void A_removed_row_makes_room_for_the_next()
    {
        grid.ChangeItem(rows);
        grid.RemoveItem(rows[0]);
        Assert.Equal("1", Seen[0]);
    }

    [Fact]
    public void Rows_can_stand_side_by_side()
    {
        grid.m_Column = 2;
        grid.ChangeItem(rows.Take(101));
        Assert.Equal(HeightOf(lines: 51), grid.Rect.Height);
        // Row 41 is the second one of its line.
        grid.SetPosition(41);
        Step();
        Assert.Equal("40", Seen[0]);
        grid.SetPosition(41, isMiddle: true);
        Step();
        // The single line has (300 - 50) / 2 = 125 of room below it when it stands in the middle.
        Assert.Equal((ViewHeight - CellHeight) / 2, FromFoot("41"));
    }

    [Fact]
    public void A_row_is_brought_to_the_top_or_to_the_middle_as_far_as_the_list_reaches()
    {
        grid.ChangeItem(rows.Take(100));
        grid.SetPosition(40);
        Step();
        Assert.Equal("40", Seen[0]);
        grid.SetPosition(40, isMiddle: true);
        Step();
        Assert.Equal((ViewHeight - CellHeight) / 2, FromFoot("40"));
        // The last row can't reach the top, as nothing follows that could fill the view. The list
        // stops at its end, 6015 - 300 = 5715.
        grid.SetPosition(99);
        Step();
        Assert.Equal("99", Seen[^1]);
        Assert.Equal(grid.Rect.Height - ViewHeight, view.Offset.Y, 0.5f);
        // Row 1 has its middle at 90, so centring it would need an offset of -60. It is held at 0.
        grid.SetPosition(1, isMiddle: true);
        Assert.Equal(0, view.Offset.Y);
    }

    [Fact]
    public void Rows_may_have_heights_of_their_own()
    {
        grid.ChangeItem([new High("a", 200), new High("b", 80), new High("c", 400)]);
        // The first row reaches from 5 to 205 and the second from 215 to 295. The third would
        // begin at 305, just outside the view.
        Assert.Equal(2, Seen.Length);
        Assert.Equal(80, grid.GetScrollViewCell(grid.GetCellData(1))!.Rect.Height);
    }

    [Fact]
    public void An_emptied_list_takes_new_rows()
    {
        grid.ChangeItem(rows);
        grid.ClearItem();
        Assert.Empty(Seen);
        grid.AddItem("x");
        Assert.Equal(["x"], Seen);
    }

    [Fact]
    public void Few_rows_can_stand_in_the_middle()
    {
        const float Middle = (ViewHeight - CellHeight) / 2;
        grid.m_IsMiddle = true;
        // The gaps differ in size and would push the rows off the exact middle.
        grid.m_Gap = default;
        grid.ChangeItem(["a"]);
        Assert.Equal(Middle, FromFoot("a"));
        grid.AddItem("b");
        // Two rows are 110 high and leave 95 above and below. So "b" stands at 95 and "a" at 155,
        // each half a row height from the middle of 125.
        Assert.Equal(Middle + RowHeight / 2, FromFoot("a"));
        Assert.Equal(Middle - RowHeight / 2, FromFoot("b"));
        // Too many rows to fit must start at the top again, as centring them would put the first
        // ones out of reach.
        grid.ChangeItem(rows);
        Assert.Equal(ViewHeight - CellHeight, FromFoot("0"));
    }

    [Fact]
    public void A_line_that_is_not_full_can_stand_in_the_middle()
    {
        grid.m_IsMiddle = true;
        grid.m_Column = 2;
        grid.ChangeItem(["a"]);
        float alone = grid.GetScrollViewCell("a")!.Node.LocalPosition.X;
        grid.AddItem("b");
        // The second row makes the line wider by a cell and a space, 105 in all, so the first one
        // moves left by half of that, 52.5.
        Assert.Equal(alone - (CellWidth + Space) / 2, grid.GetScrollViewCell("a")!.Node.LocalPosition.X);
    }

    [Fact]
    public void The_first_row_of_a_chat_stands_at_the_foot()
    {
        grid.m_IsReverse = true;
        grid.ChangeItem(["a", "b"]);
        Assert.Equal(GapBefore, FromFoot("a"));
        Assert.Equal(GapBefore + RowHeight, FromFoot("b"));
        foreach (string row in rows)
            grid.AddItem(row);
        Step();
        // Later rows pile up above, so ten thousand more must not move the first one.
        Assert.Equal(GapBefore, FromFoot("a"));
        grid.SetPosition(9000);
        Step();
        // Index 9000 holds "8998", because "a" and "b" come first. In a reversed list SetPosition
        // brings a row to the foot of the view instead of the top.
        Assert.Equal(0, FromFoot(grid.GetCellData(9000).ToString()!), 0.5f);
    }

    [Fact]
    public void Rows_may_be_lists_themselves()
    {
        var shelves = Make<ScrollView>(
                """
                <ScrollView size="200,300">
                  <UIReuseGrid name="grid" anchor="topFill" height="10">
                    <ListTests.Shelf name="cell" at="0,0,200,60">
                      <ScrollView Horizontal="true" Vertical="false" anchor="fill">
                        <UIReuseGrid name="books" anchor="leftFill" width="10"><ListTest.Cell name="cell" at="0,5,50,50"/></UIReuseGrid>
                      </ScrollView>
                    </ListTests.Shelf>
                  </UIReuseGrid>
                </ScrollView>
                """
            )
            .GetBelow<UIReuseGrid>()!;
        shelves.ChangeItem(Enumerable.Range(0, 50).Select(static shelf => rows.Skip(shelf * 10).Take(10).ToArray()));
        shelves.SetPosition(30);
        Step();
        // Cells are picked by their index, since their order in the list of cells says nothing
        // about the rows they hold.
        var books = ((Shelf)shelves.CellListData.First(static it => it.Index == 30)).books;
        // At 58 from one book to the next the fourth begins at 174, inside the width of 200, and
        // the fifth at 232, outside.
        Assert.Equal(
            ["300", "301", "302", "303"],
            books
                .CellListData.Where(static it => it.Index >= 0)
                .OrderBy(static it => it.Index)
                .Select(static it => it.m_CellData)
        );
        // Ten books of 50 with the usual space of 8 between them
        Assert.Equal(10 * 58 - 8, books.Rect.Width);
    }

    [Fact]
    public void A_copy_of_a_list_in_use_has_only_its_own_cells()
    {
        grid.ChangeItem(rows);
        var copy = Node.Copy(view, Canvas).GetBelow<UIReuseGrid>()!;
        copy.ChangeItem(["x"]);
        Step();
        // Searches the nodes themselves and not CellListData, so cells copied along from the
        // original would be found even if the new list didn't know them.
        Assert.Equal(
            ["x"],
            copy.Node.GetAllBelow<Cell>().Where(static it => it.Node.IsShown).Select(static it => it.m_CellData)
        );
    }

    [Fact]
    public void Rows_side_by_side_can_hang_on_a_bow()
    {
        const float Depth = 40;
        // The bow goes on by this much for each unit from the middle.
        const float Bend = 0.01f;
        var row = Make<ScrollView>(
                $"""
                <ScrollView Horizontal="true" Vertical="false" size="310,200">
                  <UIReuseGrid name="grid" IsCurve="true" curveH="{Depth}" curveSpeed="{Bend}" m_Space="0,0" anchor="leftFill" width="10">
                    <ListTest.Cell name="cell" at="0,50,100,50"/>
                  </UIReuseGrid>
                </ScrollView>
                """
            )
            .GetBelow<UIReuseGrid>()!;
        row.ChangeItem(rows);
        // The middle of the view is at 155, those of the cells at 50, 150 and so on.
        Assert.Equal(Depth * MathF.Cos(105 * Bend), Heights()[0], 0.01f);
        Assert.Equal(Depth * MathF.Cos(5 * Bend), Heights()[1], 0.01f);
        // The middle is now at 250, exactly on the third cell, which gets the full depth. The
        // second is 100 away from it.
        row.GetAbove<ScrollView>()!.Offset = new Vector2(95, 0);
        Step();
        Assert.Equal(Depth * MathF.Cos(100 * Bend), Heights()[1], 0.01f);
        Assert.Equal(Depth, Heights()[2], 0.01f);

        // A cell that begins at 50 and is 50 high has its middle 75 below the upper edge. Adding
        // 75 leaves just the lift of the bow.
        float[] Heights() =>
            [
                .. row
                    .CellListData.Where(static it => it.Index >= 0)
                    .OrderBy(static it => it.Index)
                    .Select(static it => it.Rect.Anchored.Y + 75),
            ];
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class ListTests : ScreenTest
{
    public sealed class Cell : UIReuseScrollViewCell<object>
    {
        public int Draws;

        public override void ResetData() => Draws += m_Data is "broken" ? throw new InvalidDataException() : 1;
    }

    sealed record High(string Name, float CellSize) : ISizedRow;

    static readonly string[] rows = [.. Enumerable.Range(0, 10000).Select(static it => $"{it}")];

    /// <summary>A row that is a list itself.</summary>
    public sealed class Shelf : UIReuseScrollViewCell<string[]>
    {
        public UIReuseGrid books;

        public override void ResetData() => books.ChangeItem(m_Data);
    }

    readonly ScrollView view;
    readonly UIReuseGrid grid;

    public ListTests()
    {
        Template.AddComponents(typeof(Cell).Assembly);
        view = Make<ScrollView>(
            """
            <ScrollView size="200,300">
              <UIReuseGrid name="grid" m_Space="10,10" m_Gap="5,20" anchor="topFill" height="10">
                <ListTests.Cell name="cell" at="0,0,95,50"/>
              </UIReuseGrid>
            </ScrollView>
            """
        );
        grid = view.GetBelow<UIReuseGrid>()!;
    }

    /// <summary>The rows that can be seen, from back to front: each may lie over the one before it.</summary>
    string[] Seen =>
        [
            .. grid
                .CellListData.Where(static it => it.Node.IsActive)
                .OrderBy(static it => it.Node.Order)
                .Select(static it => it.m_CellData.ToString()!),
        ];

    [Fact]
    public void A_long_list_has_cells_only_for_what_is_seen()
    {
        grid.ChangeItem(rows);
        Assert.Equal(["0", "1", "2", "3", "4"], Seen);
        Assert.Equal(5 + 10000 * 60 - 10 + 20, grid.Rect.Height);

        view.Offset = new Vector2(0, 5 + 60 * 5000);
        Step();
        Assert.Equal(["5000", "5001", "5002", "5003", "5004"], Seen[..5]);
        Assert.InRange(grid.CellListData.Count, 5, 7);
        var top = grid.GetScrollViewCell(rows[5000])!;
        Assert.Equal(150, view.Node.ToLocal(top.Node.ToWorld(new(top.Rect.Area.Max, 0))).Y, 0.1f);
        Assert.Null(grid.GetScrollViewCell(rows[0]));
    }

    [Fact]
    public void A_long_list_has_a_way_back_to_its_top_which_a_finger_can_stop()
    {
        var view = Make<ScrollView>(
            """
            <ScrollView size="300,400">
              <UIReuseGrid name="grid" anchor="topFill" height="10">
                <ListTests.Cell name="cell" at="0,0,300,100"/>
                <UIMoveUpListButton anchor="bottom" pos="0,20" size="100,60"><ButtonObject name="btn" with="Image" click="ClickBtn" anchor="fill"/></UIMoveUpListButton>
              </UIReuseGrid>
            </ScrollView>
            """
        );
        var grid = view.GetBelow<UIReuseGrid>()!;
        var button = view.GetBelow<UIMoveUpListButton>()!;
        grid.ChangeItem(rows[..10]);
        view.Offset = new Vector2(0, grid.Rect.Height - view.Rect.Height);
        Step(2);
        Tap(button.btn);
        Step(40);
        Assert.Equal(0, view.Offset.Y, 0.1f);

        view.Offset = new Vector2(0, grid.Rect.Height - view.Rect.Height);
        Step(2);
        Tap(button.btn);
        Step(6);
        var at = PixelOf(view.Node);
        Input.Push(new(InputKind.Down, at));
        Input.Push(new(InputKind.Move, at + new Vector2(0, 60)));
        Step();
        float held = view.Offset.Y;
        Step(40);
        Assert.Equal(held, view.Offset.Y, 0.1f);
        Input.Push(new(InputKind.Up, at));

        grid.ChangeItem(rows[..3]);
        Step(2);
        Assert.False(button.btn.Node.IsActive);
    }

    [Fact]
    public void A_row_that_cannot_be_drawn_costs_only_itself()
    {
        grid.ChangeItem(["0", "broken", "2"]);
        Assert.Equal(["0", "2"], Seen);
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
        view.Offset = new Vector2(0, 3);
        Step();
        Assert.Equal(draws, first.Draws);
        grid.VisibleCellAllUpdate();
        Assert.Equal(draws + 1, first.Draws);
        grid.RemoveItem(rows[0]);
        Assert.Equal("1", Seen[0]);
    }

    [Fact]
    public void Rows_stand_side_by_side_and_a_row_can_be_brought_to_the_top()
    {
        grid.m_Column = 2;
        grid.ChangeItem(rows.Take(101));
        Assert.Equal(5 + 51 * 60 - 10 + 20, grid.Rect.Height);
        grid.SetPosition(41);
        Step();
        Assert.Equal("40", Seen[0]);
        grid.SetPosition(100);
        Step();
        Assert.Equal("100", Seen[^1]);
        Assert.Equal(grid.Rect.Height - 300, view.Offset.Y, 0.5f);
        grid.SetPosition(41, isMiddle: true);
        Step();
        Assert.Equal(125, FromFoot("41"));
        grid.SetPosition(1, isMiddle: true);
        Assert.Equal(0, view.Offset.Y);
    }

    [Fact]
    public void Rows_may_have_heights_of_their_own_and_none_is_no_fault()
    {
        grid.ChangeItem([new High("a", 200), new High("b", 80), new High("c", 400)]);
        Assert.Equal(2, Seen.Length);
        Assert.Equal(80, grid.GetScrollViewCell(grid.GetCellData(1))!.Rect.Height);
        grid.ClearItem();
        Assert.Empty(Seen);
        grid.AddItem("x");
        Assert.Equal(["x"], Seen);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10000)]
    public void A_thrown_list_bears_that_its_rows_change(int left)
    {
        grid.ChangeItem(rows);
        view.Offset = new Vector2(0, 200_000);
        view.Velocity = new Vector2(0, 4000);
        for (int i = 0; i < 10; i++)
            Step();
        Assert.True(view.Offset.Y > 200_200);
        grid.ChangeItem(rows.Take(left), keepsPlace: true);
        for (int i = 0; i < 120; i++)
        {
            Step();
            Assert.Equal(Expected(), Seen);
        }
        Assert.Equal(left == 10000, view.Offset.Y > 200_200);
    }

    [Fact]
    public void Rows_come_and_go_while_a_finger_scrolls()
    {
        var now = rows.Take(40).ToList();
        grid.ChangeItem(now);
        Press(view, 0);
        var random = new Random(5);
        for (int i = 0; i < 200; i++)
        {
            Drag(view, i % 60 * 4);
            int at = random.Next(now.Count);
            if (i % 3 == 0)
            {
                now.Insert(at, $"new {i}");
                grid.InsertItem(at, $"new {i}");
            }
            else if (i % 3 == 1)
            {
                now.Add($"last {i}");
                grid.AddItem($"last {i}");
            }
            else
            {
                grid.RemoveItem(now[at]);
                now.RemoveAt(at);
            }
            Step();
            Assert.Equal(now.Count, grid.MaxCellData);
            Assert.Equal(Expected(), Seen);
        }
    }

    [Fact]
    public void A_finger_holds_a_list_whose_rows_vanish()
    {
        grid.ChangeItem(rows);
        grid.SetPosition(5000);
        Press(view, 0);
        Drag(view, 60);
        Step();
        grid.ChangeItem(rows.Take(20), keepsPlace: true);
        float end = grid.Rect.Height - 300;
        Assert.Equal(end, view.Offset.Y);
        Assert.Equal("19", Seen[^1]);
        Drag(view, 50);
        Step();
        Input.Push(new(InputKind.Up, PixelOf(view, 50)));
        for (int i = 0; i < 60; i++)
        {
            Step();
            Assert.InRange(view.Offset.Y, end - 300, end + 20);
        }
    }

    [Fact]
    public void A_wheel_comes_to_rest_on_rows_of_any_height()
    {
        grid.m_IsCenter = true;
        grid.ChangeItem([new High("a", 20), new High("b", 400), new High("c", 30)]);
        foreach (int row in new[] { 2, 1, 0 })
        {
            grid.SetPosition(row, 0.1f);
            Step(60);
            Assert.Equal(row, grid.GetCenterSelect());
            Assert.Equal(0, FromMiddle(row));
        }
        view.Rect.Size = new Vector2(200, 900);
        Step(60);
        Assert.Equal(0, grid.GetCenterSelect());
        Assert.Equal(0, FromMiddle(0));

        float FromMiddle(int row)
        {
            var it = grid.GetScrollViewCell(grid.GetCellData(row))!;
            return MathF.Round(view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Middle, 0))).Y);
        }
    }

    [Fact]
    public void While_time_stands_still_a_list_never_shows_a_place_without_rows()
    {
        grid.ChangeItem(rows);
        grid.SetPosition(9999);
        Time.Scale = 0;
        Step();
        grid.ChangeItem(rows.Take(7), keepsPlace: true);
        Step();
        Assert.Equal("6", Seen[^1]);
        Assert.Equal(grid.Rect.Height - 300, view.Offset.Y, 0.5f);
    }

    [Fact]
    public void A_short_list_does_not_give_way_and_a_longer_one_does()
    {
        grid.ChangeItem(rows.Take(2));
        Assert.False(view.IsElastic);
        grid.ChangeItem(rows);
        Assert.True(view.IsElastic);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rows_in_sight_stay_where_they_are_when_others_are_inserted(bool isReverse)
    {
        grid.m_IsReverse = isReverse;
        grid.ChangeItem(rows.Take(100));
        grid.InsertItem(0, "new");
        Assert.Equal(isReverse ? 5 : 245, FromFoot("new"));
        grid.SetPosition(40);
        Step();
        float place = FromFoot("41");
        grid.InsertItem(3, "newer");
        grid.InsertItem(80, "later");
        Step();
        Assert.Equal(place, FromFoot("41"), 0.1f);
        // All rows are new, and one of those in sight has gone to the end.
        grid.ChangeItem([.. rows.Take(42).Skip(5), .. rows.Skip(43).Take(60), rows[42]], keepsPlace: true);
        Step();
        Assert.Equal(place, FromFoot("41"), 0.1f);
    }

    [Fact]
    public void Few_rows_can_stand_in_the_middle()
    {
        grid.m_IsMiddle = true;
        grid.m_Gap = default;
        grid.ChangeItem(["a"]);
        Assert.Equal(125, FromFoot("a"));
        grid.AddItem("b");
        Assert.Equal(155, FromFoot("a"));
        Assert.Equal(95, FromFoot("b"));
        grid.ChangeItem(rows);
        Assert.Equal(250, FromFoot("0"));
        // A second cell pushes the first one aside by half a cell and half the space.
        grid.m_Column = 2;
        grid.ChangeItem(["a"]);
        float alone = grid.GetScrollViewCell("a")!.Node.LocalPosition.X;
        grid.AddItem("b");
        Assert.Equal(alone - 52.5f, grid.GetScrollViewCell("a")!.Node.LocalPosition.X);
    }

    [Fact]
    public void The_first_row_of_a_chat_stands_at_the_foot()
    {
        grid.m_IsReverse = true;
        grid.ChangeItem(["a", "b"]);
        Assert.Equal(5, FromFoot("a"));
        Assert.Equal(65, FromFoot("b"));
        foreach (string row in rows)
            grid.AddItem(row);
        Step();
        Assert.Equal(5, FromFoot("a"));
        grid.SetPosition(9000);
        Step();
        Assert.Equal(0, FromFoot(grid.GetCellData(9000).ToString()!), 0.5f);
    }

    [Fact]
    public void A_press_on_a_row_that_becomes_another_one_is_no_click()
    {
        int clicks = 0;
        grid.Made = it => it.Node.Add<Button>().Click.Add(() => clicks++);
        grid.cell.Node.Add<PressArea>();
        grid.ChangeItem(rows);
        var first = grid.GetScrollViewCell(rows[0])!;
        Tap(first);
        Assert.Equal(1, clicks);
        Press(first, 0);
        Step();
        grid.ChangeItem(rows, keepsPlace: true);
        Release(first);
        Assert.Equal(2, clicks);
        Press(first, 0);
        Step();
        grid.ChangeItem(rows.Skip(1), keepsPlace: true);
        Release(first);
        Assert.Equal(2, clicks);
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
                        <UIReuseGrid name="books" anchor="leftFill" width="10"><ListTests.Cell name="cell" at="0,5,50,50"/></UIReuseGrid>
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
        var first = (Shelf)shelves.CellListData.First(static it => it.Index == 30);
        Assert.Equal(
            ["300", "301", "302", "303"],
            first
                .books.CellListData.Where(static it => it.Index >= 0)
                .OrderBy(static it => it.Index)
                .Select(static it => it.m_CellData)
        );
        Assert.Equal(10 * 58 - 8, first.books.Rect.Width);
    }

    [Fact]
    public void A_copy_of_a_list_in_use_has_only_its_own_cells()
    {
        grid.ChangeItem(rows);
        var copy = Node.Copy(view, Canvas).GetBelow<UIReuseGrid>()!;
        copy.ChangeItem(["x"]);
        Step();
        Assert.Equal(
            ["x"],
            copy.Node.GetAllBelow<Cell>().Where(static it => it.Node.IsShown).Select(it => it.m_CellData)
        );
    }

    [Fact]
    public void Rows_come_in_one_after_the_other_and_stand_where_they_belong()
    {
        grid.ChangeItem(rows);
        var second = grid.GetScrollViewCell(rows[1])!;
        float place = second.Rect.Anchored.Y;
        int clicks = 0;
        second.Node.Add<PressArea>();
        second.Node.Add<Button>().Click.Add(() => clicks++);
        grid.PlayIntro();
        Assert.Equal(0, second.Get<Group>()!.Alpha);
        Tap(second);
        Assert.Equal(0, clicks);
        for (int i = 0; i < 8; i++)
            Step();
        Assert.InRange(second.Get<Group>()!.Alpha, 0.1f, 0.99f);
        Assert.True(second.Rect.Anchored.Y < place);
        grid.PlayIntro();
        view.SetActive(false);
        for (int i = 0; i < 60; i++)
            Step();
        view.SetActive(true);
        Assert.Equal(1, second.Get<Group>()!.Alpha);
        Assert.Equal(place, second.Rect.Anchored.Y);
        Tap(second);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Rows_make_room_for_a_new_one_and_can_change_places()
    {
        grid.InsertItem(0, "b", 0.2f);
        grid.InsertItem(0, "a");
        float first = FromFoot("a");
        grid.InsertItem(0, "new", 0.2f);
        Assert.Equal(first, FromFoot("new"));
        Assert.Equal(first, FromFoot("a"));
        Step();
        Assert.InRange(FromFoot("a"), first - 59, first - 1);
        for (int i = 0; i < 15; i++)
            Step();
        Assert.Equal(first - 60, FromFoot("a"), 0.1f);
        grid.ChangeItemIndex(0, 2);
        Assert.Equal(["a", "b", "new"], Seen);
        Assert.Equal(first - 120, FromFoot("new"), 0.1f);
    }

    [Fact]
    public void A_locked_list_stands_still_and_then_shows_what_has_come()
    {
        grid.ChangeItem(rows);
        grid.SetAniLock(0.15f);
        Input.Push(new(InputKind.Wheel, Canvas.ToScreen(Vector2.Zero)) { Amount = -1 });
        Press(view, 0);
        Drag(view, 60);
        Step();
        Drag(view, 120);
        Step();
        Release(view);
        Assert.Equal(0, view.Offset.Y);
        // The game itself can still scroll it.
        grid.SetPosition(50, 0.05f);
        Step(5);
        Assert.False(view.Enabled);
        Assert.Equal("50", Seen[0]);
        Step(5);
        Press(view, 0);
        Drag(view, 60);
        Step();
        Assert.True(view.Offset.Y > 5 + 50 * 60);
    }

    [Fact]
    public void Rows_side_by_side_can_hang_on_a_bow()
    {
        var row = Make<ScrollView>(
                """
                <ScrollView Horizontal="true" Vertical="false" size="310,200">
                  <UIReuseGrid name="grid" IsCurve="true" curveH="40" curveSpeed="0.01" m_Space="0,0" anchor="leftFill" width="10">
                    <ListTests.Cell name="cell" at="0,50,100,50"/>
                  </UIReuseGrid>
                </ScrollView>
                """
            )
            .GetBelow<UIReuseGrid>()!;
        row.ChangeItem(rows);
        float[] Heights() =>
            [
                .. row
                    .CellListData.Where(static it => it.Index >= 0)
                    .OrderBy(static it => it.Index)
                    .Select(static it => it.Rect.Anchored.Y + 75),
            ];
        Assert.Equal(40 * MathF.Cos(1.05f), Heights()[0], 0.01f);
        Assert.Equal(40 * MathF.Cos(0.05f), Heights()[1], 0.01f);
        row.GetAbove<ScrollView>()!.Offset = new Vector2(95, 0);
        Step();
        Assert.Equal(40 * MathF.Cos(1), Heights()[1]);
        Assert.Equal(40, Heights()[2]);
    }

    string[] Expected()
    {
        var all = Enumerable.Range(0, grid.MaxCellData).Select(it => grid.GetCellData(it).ToString()!);
        float from = view.Offset.Y - 5;
        int first = Math.Max(0, (int)MathF.Floor(from / 60)),
            end = (int)MathF.Floor((from + 300) / 60) + 1;
        return [.. all.Skip(first).Take(end - first)];
    }

    float FromFoot(string row)
    {
        var it = grid.GetScrollViewCell(row)!;
        return view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Min, 0))).Y + 150;
    }

    static void Press(Node on, float up) => Input.Push(new(InputKind.Down, PixelOf(on, up)));

    static void Drag(Node on, float up) => Input.Push(new(InputKind.Move, PixelOf(on, up)));

    static void Release(Node on)
    {
        Input.Push(new(InputKind.Up, PixelOf(on, 0)));
        Step();
    }
}

/*
 * Drives one list by throws, drags, presses and calls from code, and changes its rows in between.
 * Input goes in through Press, MoveTo and Release of the base class, and Step lets frames pass, so
 * a check without a Step before it demands that the call itself has done the work. Seen gives the
 * rows that are drawn, and Expected works out from the scroll offset which ones ought to be.
 * FromFoot is used where a row's exact place counts.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Lists that are scrolled, pressed or moved while their rows change.</summary>
public sealed class ListScrollTests : ListTest
{
    /// <summary>The rows that belong where the list has been scrolled to.</summary>
    string[] Expected()
    {
        // Works from the offset alone, independently of the grid's cells. At offset 0, from is -5,
        // first is held at 0 and end is 4 + 1, which gives rows 0 to 4. A row counts as long as
        // its cell or the space behind it touches the view.
        var all = Enumerable.Range(0, grid.MaxCellData).Select(it => grid.GetCellData(it).ToString()!);
        float from = view.Offset.Y - GapBefore;
        int first = Math.Max(0, (int)MathF.Floor(from / RowHeight)),
            end = (int)MathF.Floor((from + ViewHeight) / RowHeight) + 1;
        return [.. all.Skip(first).Take(end - first)];
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10000)]
    public void A_thrown_list_shows_the_right_rows_though_their_number_changes(int left)
    {
        grid.ChangeItem(rows);
        // This is far down, near row 3333, so with 0 or 1 rows left the offset lies way beyond the
        // new end. With 10000 the rows stay the same and the throw simply goes on.
        view.Offset = new Vector2(0, 200_000);
        view.Velocity = new Vector2(0, 4000);
        Step(10);
        grid.ChangeItem(rows.Take(left), keepsPlace: true);
        for (int frame = 0; frame < 120; frame++)
        {
            Step();
            // Checked in each frame, since a gap that lasts a single frame would be visible as a
            // flicker.
            Assert.Equal(Expected(), Seen);
        }
    }

    [Fact]
    public void A_double_click_on_a_row_that_scrolls_to_the_middle_presses_no_other_row()
    {
        var pressed = new List<string>();
        grid.Made = it =>
        {
            it.Node.Add<Image>();
            it.Node.Add<Button>()
                .Click.Add(() =>
                {
                    pressed.Add($"{it.m_CellData}");
                    grid.SetPosition(it.Index, 0.3f, isMiddle: true);
                });
        };
        grid.ChangeItem(rows.Take(20));
        Step(2);
        // The pixel is taken once, before the list moves. Row 3 has its middle 210 below the
        // view's top. Brought to the middle, it leaves the offset at 60, and the same pixel then
        // lies on row 4, which the second click must not press.
        var place = PixelOf(grid.GetScrollViewCell("3")!);
        for (int i = 0; i < 2; i++)
        {
            Input.Push(new(InputKind.Down, place));
            Input.Push(new(InputKind.Up, place));
            Step(9);
        }
        Assert.Equal(["3"], pressed);
    }

    [Fact]
    public void A_thrown_list_goes_on_when_the_same_rows_come_anew()
    {
        grid.ChangeItem(rows);
        view.Velocity = new Vector2(0, 4000);
        Step(10);
        // Equal rows with keepsPlace must keep the velocity as well as the offset, or the list
        // would stop here.
        float reached = view.Offset.Y;
        grid.ChangeItem(rows, keepsPlace: true);
        Step(10);
        Assert.True(view.Offset.Y > reached + 100);
    }

    [Fact]
    public void Rows_come_and_go_while_a_finger_scrolls()
    {
        var now = rows.Take(40).ToList();
        grid.ChangeItem(now);
        Press(view);
        // The fixed seed makes a failure come again in the same way.
        var random = new Random(5);
        for (int i = 0; i < 200; i++)
        {
            // The list can't run empty: of three rounds two add a row and one removes one, so it
            // grows from 40 to 108.
            int at = random.Next(now.Count);
            switch (i % 3)
            {
                case 0:
                    now.Insert(at, $"new {i}");
                    grid.InsertItem(at, $"new {i}");
                    break;
                case 1:
                    now.Add($"last {i}");
                    grid.AddItem($"last {i}");
                    break;
                default:
                    // The grid removes by value, so the row is looked up before the plain list
                    // drops it. The names are all different, which keeps both lists in step.
                    grid.RemoveItem(now[at]);
                    now.RemoveAt(at);
                    break;
            }
            // The finger climbs by 4 a round up to 236 and then jumps back to 0, so the list is
            // dragged both ways.
            MoveTo(view, up: i % 60 * 4);
            Assert.Equal(now.Count, grid.MaxCellData);
            Assert.Equal(Expected(), Seen);
        }
    }

    [Fact]
    public void A_finger_holds_a_list_whose_rows_vanish()
    {
        grid.ChangeItem(rows);
        grid.SetPosition(5000);
        Press(view);
        MoveTo(view, up: 60);
        grid.ChangeItem(rows.Take(20), keepsPlace: true);
        // Twenty rows are 1215 high, so the furthest offset is 915. It must hold at once, with the
        // finger still down.
        float end = grid.Rect.Height - ViewHeight;
        Assert.Equal(end, view.Offset.Y);
        Assert.Equal("19", Seen[^1]);
        MoveTo(view, up: 50);
        Release(view, up: 50);
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            // The finger's old start belongs to an offset near 300,000. If the drag still counted
            // from there, the list would leap away from its new end.
            Assert.InRange(view.Offset.Y, end - ViewHeight, end + 20);
        }
    }

    [Fact]
    public void A_wheel_comes_to_rest_on_rows_of_any_height()
    {
        grid.m_IsCenter = true;
        // With such different heights the middle of a row can't be found by multiplying one row
        // height.
        grid.ChangeItem([new High("a", 20), new High("b", 400), new High("c", 30)]);
        foreach (int row in (int[])[2, 1, 0])
        {
            grid.SetPosition(row, 0.1f);
            Step(60);
            CheckInMiddle(row);
        }
        // It stays there when the view becomes larger.
        view.Rect.Size = new Vector2(200, 900);
        Step(60);
        CheckInMiddle(0);

        void CheckInMiddle(int row)
        {
            Assert.Equal(row, grid.GetCenterSelect());
            var it = grid.GetScrollViewCell(grid.GetCellData(row))!;
            // The origin of the view's node is its middle, so a centred row has its own middle at
            // 0 there.
            Assert.Equal(0, view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Middle, 0))).Y, 0.5f);
        }
    }

    [Fact]
    public void While_time_stands_still_a_list_never_shows_a_place_without_rows()
    {
        grid.ChangeItem(rows);
        grid.SetPosition(9999);
        Time.Scale = 0;
        Step();
        // Seven rows are 435 high, which puts the end at 135. The list has to get there without
        // the help of game time, which doesn't pass at scale 0.
        grid.ChangeItem(rows.Take(7), keepsPlace: true);
        Step();
        Assert.Equal("6", Seen[^1]);
        Assert.Equal(grid.Rect.Height - ViewHeight, view.Offset.Y, 0.5f);
    }

    [Fact]
    public void A_short_list_does_not_give_way_and_a_longer_one_does()
    {
        // Two rows are 135 high and fit into the view of 300, so there is nothing to scroll.
        grid.ChangeItem(rows.Take(2));
        Assert.False(view.IsElastic);
        grid.ChangeItem(rows);
        Assert.True(view.IsElastic);
    }

    /// <summary>
    /// Measured from the foot, the first row stands at 300 - 50 - 5 = 245, or at 5 when the list is
    /// reversed.
    /// </summary>
    [Theory]
    [InlineData(false, ViewHeight - CellHeight - GapBefore)]
    [InlineData(true, GapBefore)]
    public void A_row_that_is_inserted_first_stands_at_the_beginning(bool isReverse, float fromFoot)
    {
        grid.m_IsReverse = isReverse;
        grid.ChangeItem(rows.Take(100));
        grid.InsertItem(0, "new");
        Assert.Equal(fromFoot, FromFoot("new"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rows_in_sight_stay_where_they_are_when_others_change(bool isReverse)
    {
        grid.m_IsReverse = isReverse;
        grid.ChangeItem(rows.Take(100));
        grid.SetPosition(40);
        Step();
        float place = FromFoot("41");
        // A row that comes in before those in sight shifts them by 60, which the offset must make
        // up for. The one at 80 lies behind them and must change nothing.
        grid.InsertItem(3, "new");
        grid.InsertItem(80, "later");
        Step();
        Assert.Equal(place, FromFoot("41"), 0.1f);
        // All rows are new, and one of those in sight has gone to the end.
        grid.ChangeItem([.. rows.Take(42).Skip(5), .. rows.Skip(43).Take(60), rows[42]], keepsPlace: true);
        // Row 41 goes from index 42 to 36 here, so the list has to find it by its value and not by
        // its index.
        Step();
        Assert.Equal(place, FromFoot("41"), 0.1f);
    }

    [Fact]
    public void A_press_on_a_row_that_becomes_another_one_is_no_click()
    {
        int clicks = 0;
        grid.Made = it => it.Node.Add<Button>().Click.Add(() => clicks++);
        grid.cell.Node.Add<PressArea>();
        grid.ChangeItem(rows);
        var first = grid.GetScrollViewCell(rows[0])!;
        Press(first);
        Step();
        // The cell keeps the same row, so the press that began before the change still becomes a
        // click.
        grid.ChangeItem(rows, keepsPlace: true);
        Release(first);
        Assert.Equal(1, clicks);
        Press(first);
        Step();
        // Now the rows move up by one. The press was meant for row 0, which is gone, so the
        // release may not count for whatever the cell has become.
        grid.ChangeItem(rows.Skip(1), keepsPlace: true);
        Release(first);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Rows_come_in_from_below_and_take_no_presses_meanwhile()
    {
        grid.ChangeItem(rows);
        var second = grid.GetScrollViewCell(rows[1])!;
        float place = second.Rect.Anchored.Y;
        int clicks = 0;
        second.Node.Add<PressArea>();
        second.Node.Add<Button>().Click.Add(() => clicks++);
        grid.PlayIntro();
        // The row is invisible from the call on, before any frame has passed, so it can't flash up
        // in its final place.
        Assert.Equal(0, second.Get<Group>()!.Alpha);
        Tap(second);
        Assert.Equal(0, clicks);
        Step(8);
        Assert.InRange(second.Get<Group>()!.Alpha, 0.1f, 0.99f);
        Assert.True(second.Rect.Anchored.Y < place);
        Step(60);
        Tap(second);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Rows_that_were_hidden_while_they_came_in_stand_where_they_belong()
    {
        grid.ChangeItem(rows);
        var second = grid.GetScrollViewCell(rows[1])!;
        float place = second.Rect.Anchored.Y;
        grid.PlayIntro();
        Step(8);
        view.SetActive(false);
        Step(60);
        view.SetActive(true);
        // No frame passes after the view is shown again, so the intro must already have been
        // brought to its end.
        Assert.Equal(1, second.Get<Group>()!.Alpha);
        Assert.Equal(place, second.Rect.Anchored.Y);
    }

    [Fact]
    public void Rows_make_room_for_a_new_one()
    {
        // The first row of all has nothing to move.
        grid.InsertItem(0, "b", 0.2f);
        grid.InsertItem(0, "a");
        float first = FromFoot("a");
        grid.InsertItem(0, "new", 0.2f);
        // Right after the insertion both rows stand in the same place. Then "a" moves down by one
        // row height of 60 within the 0.2 seconds, while "new" is in place from the start.
        Assert.Equal(first, FromFoot("new"));
        Assert.Equal(first, FromFoot("a"));
        Step();
        Assert.InRange(FromFoot("a"), first - RowHeight + 1, first - 1);
        Step(15);
        Assert.Equal(first - RowHeight, FromFoot("a"), 0.1f);
    }

    [Fact]
    public void A_row_can_change_its_place()
    {
        grid.ChangeItem(["a", "b", "c"]);
        float first = FromFoot("a");
        grid.ChangeItemIndex(0, 2);
        // Seen is sorted by the order of the nodes, so the drawing order has to change along with
        // the places.
        Assert.Equal(["b", "c", "a"], Seen);
        Assert.Equal(first - 2 * RowHeight, FromFoot("a"), 0.1f);
    }

    [Fact]
    public void Only_the_game_itself_scrolls_a_locked_list()
    {
        grid.ChangeItem(rows);
        grid.SetAniLock(0.15f);
        Input.Push(new(InputKind.Wheel, Canvas.ToScreen(Vector2.Zero)) { Amount = -1 });
        Press(view);
        MoveTo(view, up: 60);
        MoveTo(view, up: 120);
        Release(view);
        Assert.Equal(0, view.Offset.Y);
        // The lock holds back the wheel and the finger but not a call from code. It is still on at
        // the end, as view.Enabled shows.
        grid.SetPosition(50, 0.05f);
        Step(5);
        Assert.False(view.Enabled);
        Assert.Equal("50", Seen[0]);
    }

    [Fact]
    public void A_lock_ends_by_itself()
    {
        grid.ChangeItem(rows);
        grid.SetAniLock(0.15f);
        Step(15);
        Press(view);
        MoveTo(view, up: 60);
        // Asks merely that the drag takes hold again, not that it covers the full 60.
        Assert.True(view.Offset.Y > 5);
    }
}

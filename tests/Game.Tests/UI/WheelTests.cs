/*
 * Checks a scrolling list whose rows snap to the middle, where the row at rest becomes the chosen
 * one. The constructor builds a view 300 high with rows of 50 and gaps of 10, so that neighbours
 * are 60 apart, and records each choice in a list. Tests change the rows, the position or the
 * input, run frames with Wait, and then compare the recorded choices, GetCenterSelect and the row
 * that really stands in the middle. Between them they hold that a choice is made only at rest and
 * belongs to a row's place, not to its value.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A list that comes to rest with a row in its middle.</summary>
public sealed class WheelTests : ScreenTest
{
    public sealed class Slot : UIReuseScrollViewCell<string>
    {
        /// <summary>
        /// Holds what the grid told this cell last, so tests can see whether the mark follows the
        /// row when cells are used again.
        /// </summary>
        public bool IsChosen;

        public override void ResetData() { }

        public override void SetSelect(bool select) => IsChosen = select;
    }

    readonly ScrollView view;
    readonly UIReuseGrid grid;
    /// <summary>
    /// Grows by one with each choice that the grid makes by itself. Its length shows repeated or
    /// needless choices, which GetCenterSelect could not.
    /// </summary>
    readonly List<string> chosen = [];

    public WheelTests()
    {
        // Must come before Make, as the template below names the Slot class of this assembly.
        Template.AddComponents(typeof(Slot).Assembly);
        view = Make<ScrollView>(
            """
            <ScrollView size="200,300">
              <UIReuseGrid name="grid" m_IsCenter="true" m_IsScale="true" m_Space="0,10" anchor="topFill" height="10">
                <WheelTests.Slot name="cell" at="0,0,200,50"/>
              </UIReuseGrid>
            </ScrollView>
            """
        );
        grid = view.GetBelow<UIReuseGrid>()!;
        grid.m_CenterAutoSelect = it => chosen.Add(((Slot)it).m_Data);
    }

    [Fact]
    public void The_row_that_is_brought_to_the_middle_is_chosen()
    {
        grid.ChangeItem(["a", "b", "c", "d"]);
        grid.SetPosition(3);
        Wait(1);
        // Only one entry: neither the first row, where the list began, nor a row on the way was
        // chosen.
        Assert.Equal(["d"], chosen);
        Assert.Equal(3, grid.GetCenterSelect());
        Assert.Equal("d", InMiddle());
    }

    [Fact]
    public void Of_a_thrown_wheel_only_the_row_where_it_comes_to_rest_is_chosen()
    {
        grid.ChangeItem(["a", "b", "c", "d"]);
        grid.SetPosition(3);
        Wait(1);
        // Forgets the choice of "d", so that the list holds only what the throw brings about.
        chosen.Clear();
        view.Velocity = new Vector2(0, -900);
        Step();
        // One frame after the throw the wheel is still moving, and no row may be chosen yet.
        Assert.Empty(chosen);
        Wait(3);
        Assert.NotEqual("d", InMiddle());
        // The throw leads away from "d" over other rows. A single entry shows that the rows it
        // merely passed were not chosen.
        Assert.Equal([InMiddle()], chosen);
    }

    [Fact]
    public void When_the_chosen_row_is_removed_the_one_that_comes_to_its_place_is_chosen()
    {
        grid.ChangeItem(["a", "b", "c"]);
        grid.SetPosition(2, 0.2f);
        Wait(1);
        Assert.Equal("c", chosen[^1]);
        // The chosen row is the last, so no row moves up into its place; the list gets shorter and
        // "b" comes to the middle.
        grid.RemoveItem("c");
        Wait(1);
        Assert.Equal("b", chosen[^1]);
    }

    [Fact]
    public void Equal_rows_are_told_apart_by_their_places()
    {
        grid.ChangeItem(["a", "a", "a"]);
        Wait(1);
        grid.SetPosition(2, 0.2f);
        Wait(1);
        Assert.Equal(2, grid.GetCenterSelect());
        grid.SetPosition(1, 0.2f);
        Wait(1);
        Assert.Equal(1, grid.GetCenterSelect());
        // The choices are those of places 0, 2 and 1. If rows were compared by value, the second
        // and third would look like no change and would be missing here.
        Assert.Equal(["a", "a", "a"], chosen);
    }

    [Fact]
    public void In_an_empty_list_nothing_is_chosen()
    {
        grid.ChangeItem(["a"]);
        Wait(1);
        grid.ClearItem();
        Wait(1);
        // The choice of "a" must not outlive its row; -1 says that there is none.
        Assert.Equal(-1, grid.GetCenterSelect());
    }

    /// <summary>
    /// Chooses the middle one of three rows and changes the list. The choice must go with its row at once, before the wheel has
    /// come to rest again.
    /// </summary>
    /// <param name="place">The place of the row afterwards; -1 if it is gone.</param>
    void CheckChoiceGoesWithItsRow(Action change, int place)
    {
        grid.ChangeItem(["a", "b", "c"]);
        grid.SetPosition(1);
        Wait(1);
        // No frame runs between the change and the checks, so the grid has to correct its choice
        // inside the call.
        change();
        Assert.Equal(place, grid.GetCenterSelect());
        // Cells with a negative index hold no row at present and are left out. Among the others
        // "b" alone may be marked, which also catches a mark left on a cell that now shows another
        // row.
        Assert.All(
            grid.CellListData.Where(static it => it.Index >= 0),
            static it => Assert.Equal(((Slot)it).m_Data == "b", ((Slot)it).IsChosen)
        );
    }

    /// <summary>
    /// "b" stands at 1, and a row put in before it moves it to 2.
    /// </summary>
    [Fact]
    public void The_choice_goes_with_its_row_when_another_one_is_inserted() =>
        CheckChoiceGoesWithItsRow(() => grid.InsertItem(0, "new"), place: 2);

    [Fact]
    public void The_choice_goes_with_a_row_that_is_moved() =>
        CheckChoiceGoesWithItsRow(() => grid.ChangeItemIndex(1, 0), place: 0);

    /// <summary>
    /// "b" stands at 1 and moves up to 0 when "a" goes.
    /// </summary>
    [Fact]
    public void The_choice_goes_with_its_row_when_another_one_is_removed() =>
        CheckChoiceGoesWithItsRow(() => grid.RemoveItem("a"), place: 0);

    [Fact]
    public void The_choice_ends_with_the_last_row() =>
        CheckChoiceGoesWithItsRow(
            () =>
            {
                foreach (string row in new[] { "a", "b", "c" })
                    grid.RemoveItem(row);
            },
            place: -1
        );

    /// <summary>
    /// With three rows the valid places are 0 to 2. Each case has one index just outside, and the
    /// list must stay as it was without an exception.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(3, 0)]
    [InlineData(-1, 0)]
    public void A_row_moves_only_within_the_list(int from, int to)
    {
        grid.ChangeItem(["a", "b", "c"]);
        grid.ChangeItemIndex(from, to);
        Assert.Equal(["a", "b", "c"], Enumerable.Range(0, grid.MaxCellData).Select(grid.GetCellData));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)] // the game pauses
    public void A_finger_lets_go_of_the_choice_and_the_same_row_can_be_chosen_again(float timeScale)
    {
        // At 0 the scaled time stands still, yet the wheel must still come to rest below, so its
        // movement may not depend on that time.
        Time.Scale = timeScale;
        Step();
        int starts = 0;
        // Set before the list is filled, so the count of 1 below also shows that the first coming
        // to rest is not taken for a start.
        grid.m_CenterMoveStart = () => starts++;
        grid.ChangeItem(["a", "b", "c"]);
        Wait(1);
        var start = Canvas.ToScreen(Vector2.Zero);
        Input.Push(new(InputKind.Down, start));
        Input.Push(new(InputKind.Move, start + new Vector2(0, -20)));
        Step();
        // Moving the finger ends the choice at once, though "a" is still the row nearest to the
        // middle.
        Assert.Equal(-1, grid.GetCenterSelect());
        Assert.Equal(1, starts);
        Assert.DoesNotContain(grid.CellListData, static it => ((Slot)it).IsChosen);
        // The list was pulled by 20, less than half of the 60 between rows, so it goes back to
        // "a". As the choice had been given up, "a" is recorded a second time.
        Input.Push(new(InputKind.Up, start + new Vector2(0, -20)));
        Wait(1);
        Assert.Equal(["a", "a"], chosen);
        Assert.True(((Slot)grid.GetScrollViewCell("a")!).IsChosen);
        Assert.Equal("a", InMiddle());
    }

    // The middle of the first and of the last row, seen from the chosen one: a cell and the gap, and a tenth of the cell more.
    [Theory]
    [InlineData(true, -220, 220)]
    [InlineData(false, 65, -65)]
    public void Around_the_chosen_row_there_is_more_room(bool isSideways, float first, float last)
    {
        view.Horizontal = isSideways;
        view.Vertical = !isSideways;
        view.Rect.Size = new Vector2(300, 300);
        grid.m_IsScale = false;
        grid.m_IsPosScale = true;
        // The missing tenth becomes room. Sideways a cell is 200 wide and m_Space has no gap in x:
        // 200 + 0 + 20 = 220. Upright it is 50 high with a gap of 10: 50 + 10 + 5 = 65. The signs
        // differ because x grows to the right but y grows upwards, where the first row is.
        grid.m_PosScaleMin = 0.9f;
        grid.ChangeItem(["a", "b", "c"]);
        grid.SetPosition(1);
        Step();
        Assert.Equal(first, Middle("a"), 0.01f);
        Assert.Equal(0, Middle("b"), 0.01f);
        Assert.Equal(last, Middle("c"), 0.01f);

        float Middle(string row)
        {
            var it = grid.GetScrollViewCell(row)!;
            // Goes through world space to the view's own, where 0 is the middle of the view, so
            // the result does not depend on how the grid has been moved.
            var at = view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Middle, 0)));
            return isSideways ? at.X : at.Y;
        }
    }

    /// <summary>Turns the mouse wheel down over the middle of the list.</summary>
    void Turn(int notches)
    {
        // All notches are pushed before a frame runs, so the grid has to add them up and not take
        // them for one.
        for (int i = 0; i < notches; i++)
            Input.Push(new(InputKind.Wheel, Canvas.ToScreen(Vector2.Zero)) { Amount = -1 });
        Wait(1);
    }

    void MakeRowsPressable()
    {
        grid.ChangeItem(["a", "b", "c", "d"]);
        Wait(1);
        // The pointer is then over something that can be pressed, and the wheel must turn the list
        // all the same. The cell of the grid gets an area too, beside those that are in the list
        // now.
        foreach (var it in grid.CellListData.Append(grid.cell))
            it.Node.Add<PressArea>();
    }

    [Fact]
    public void A_notch_of_the_mouse_wheel_is_a_row()
    {
        MakeRowsPressable();
        Turn(notches: 2);
        // "a" comes from the first rest and "c" is two rows on; "b" is passed without being
        // chosen.
        Assert.Equal(["a", "c"], chosen);
    }

    [Fact]
    public void Notches_count_from_the_row_at_which_the_list_is_coming_to_rest()
    {
        MakeRowsPressable();
        Turn(notches: 2);
        chosen.Clear();
        // The list has been pushed nearly back to its first row.
        grid.Place = 10;
        // At place 10 the list is less than half a row from its start and so heads for "a". The
        // next notch must count from there and lead to "b"; counted from the earlier rest at "c"
        // it would lead to "d".
        Step();
        Turn(notches: 1);
        Assert.Equal(["a", "b"], chosen);
    }

    static void Wait(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            Step();
    }

    /// <summary>
    /// Single throws if no row or more than one fits, so this also asserts that the wheel is at
    /// rest: a row has to be within one unit of the middle and at full scale.
    /// </summary>
    string InMiddle() =>
        grid
            .CellListData.Where(static it => it.Index >= 0)
            .Cast<Slot>()
            .Single(it =>
                MathF.Abs(view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Middle, 0))).Y) < 1
                && it.Node.LocalScale.X == 1
            )
            .m_Data;
}

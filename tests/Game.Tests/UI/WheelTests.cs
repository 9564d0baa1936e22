using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A list that comes to rest with a row in its middle.</summary>
public sealed class WheelTests : ScreenTest
{
    public sealed class Slot : UIReuseScrollViewCell<string>
    {
        public bool IsChosen;

        public override void ResetData() { }

        public override void SetSelect(bool select) => IsChosen = select;
    }

    readonly ScrollView view;
    readonly UIReuseGrid grid;
    readonly List<string> chosen = [];

    public WheelTests()
    {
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
    public void Only_the_row_where_it_comes_to_rest_is_chosen()
    {
        grid.ChangeItem(["a", "b", "c", "d", "e", "f"]);
        grid.SetPosition(3);
        Wait(1);
        Assert.Equal(["d"], chosen);
        Assert.Equal(3, grid.GetCenterSelect());
        Assert.Equal("d", InMiddle());

        view.Velocity = new Vector2(0, -900);
        Step();
        Assert.Single(chosen);
        Wait(3);
        Assert.Equal(["d", InMiddle()], chosen);
        Assert.NotEqual("d", InMiddle());

        grid.SetPosition(5, 0.2f);
        Wait(1);
        Assert.Equal("f", chosen[^1]);
        grid.RemoveItem("f");
        Wait(1);
        Assert.Equal("e", chosen[^1]);
        int told = chosen.Count;
        grid.ChangeItem(["a", "a", "a"]);
        grid.SetPosition(2, 0.2f);
        Wait(1);
        Assert.Equal(told + 1, chosen.Count);
        Assert.Equal(2, grid.GetCenterSelect());
        grid.SetPosition(1, 0.2f);
        Wait(1);
        Assert.Equal(told + 2, chosen.Count);
        Assert.Equal(1, grid.GetCenterSelect());
        grid.ClearItem();
        Wait(1);
        Assert.Equal(-1, grid.GetCenterSelect());
    }

    // The choice changes at once, before the wheel has come to rest again.
    [Theory]
    [InlineData("insert", 2)]
    [InlineData("move", 0)]
    [InlineData("remove another", 0)]
    [InlineData("remove all", -1)]
    public void The_choice_goes_with_its_row(string change, int place)
    {
        grid.ChangeItem(["a", "b", "c"]);
        grid.SetPosition(1);
        Wait(1);
        switch (change)
        {
            case "insert":
                grid.InsertItem(0, "new");
                break;
            case "move":
                grid.ChangeItemIndex(1, 0);
                break;
            case "remove another":
                grid.RemoveItem("a");
                break;
            default:
                foreach (string row in new[] { "a", "b", "c" })
                    grid.RemoveItem(row);
                break;
        }
        Assert.Equal(place, grid.GetCenterSelect());
        Assert.All(
            grid.CellListData.Where(static it => it.Index >= 0),
            static it => Assert.Equal(((Slot)it).m_Data == "b", ((Slot)it).IsChosen)
        );
    }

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
        Time.Scale = timeScale;
        Step();
        int starts = 0;
        grid.m_CenterMoveStart = () => starts++;
        grid.ChangeItem(["a", "b", "c"]);
        Wait(1);
        var start = Canvas.ToScreen(Vector2.Zero);
        Input.Push(new(InputKind.Down, start));
        Input.Push(new(InputKind.Move, start + new Vector2(0, -20)));
        Step();
        Assert.Equal(-1, grid.GetCenterSelect());
        Assert.Equal(1, starts);
        Assert.DoesNotContain(grid.CellListData, static it => ((Slot)it).IsChosen);
        Input.Push(new(InputKind.Up, start + new Vector2(0, -20)));
        Wait(1);
        Assert.Equal(["a", "a"], chosen);
        Assert.True(((Slot)grid.GetScrollViewCell("a")!).IsChosen);
        Assert.Equal("a", InMiddle());
    }

    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 1, 0)]
    public void Around_the_chosen_row_there_is_more_room(bool isSideways, int x, int y)
    {
        view.Horizontal = isSideways;
        view.Vertical = !isSideways;
        grid.m_IsScale = false;
        grid.m_IsPosScale = true;
        view.Rect.Size = new Vector2(300, 300);
        grid.m_PosScaleMin = 0.9f;
        grid.ChangeItem(["a", "b", "c"]);
        Vector2 Middle(string row)
        {
            var it = grid.GetScrollViewCell(row)!;
            var at = view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Middle, 0)));
            return new Vector2(at.X * x, at.Y * y);
        }
        var size = grid.cell.Rect.Size * new Vector2(x, -y);
        var step = size + new Vector2(0, -10 * y);
        grid.SetPosition(1);
        Step();
        foreach (var (row, away) in new[] { ("a", -1), ("b", 0), ("c", 1) })
            Assert.Equal(Vector2.Zero, Middle(row) - away * (step + size * 0.1f));
    }

    [Fact]
    public void A_notch_of_the_mouse_wheel_is_a_row()
    {
        grid.ChangeItem(["a", "b", "c", "d"]);
        Wait(1);
        grid.cell.Node.Add<PressArea>();
        foreach (var it in grid.CellListData)
            it.Node.Add<PressArea>();
        var middle = Canvas.ToScreen(Vector2.Zero);
        Input.Push(new(InputKind.Wheel, middle) { Amount = -1 });
        Input.Push(new(InputKind.Wheel, middle) { Amount = -1 });
        Wait(1);
        Assert.Equal(["a", "c"], chosen);

        // It counts from the row at which the list is coming to rest.
        grid.Place = 10;
        Step();
        Input.Push(new(InputKind.Wheel, middle) { Amount = -1 });
        Wait(1);
        Assert.Equal(["a", "c", "a", "b"], chosen);
    }

    static void Wait(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            Step();
    }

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

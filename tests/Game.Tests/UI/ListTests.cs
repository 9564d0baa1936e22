using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class ListTests : ScreenTest
{
    public sealed class Cell : UIReuseScrollViewCell<object>
    {
        public int Draws;

        public override void ResetData() => Draws++;
    }

    sealed record High(string Name, float CellSize) : ISizedRow;

    static readonly string[] rows = [.. Enumerable.Range(0, 10000).Select(static it => $"{it}")];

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

    string[] Seen =>
        [
            .. grid
                .CellListData.Where(static it => it.Node.IsActive)
                .OrderBy(static it => it.Index)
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
}

public sealed class RewardOrderTests : NetTest
{
    [Fact]
    public void Ships_come_first_with_their_paints_and_their_first_paint_is_no_news()
    {
        Tables["ShipData"] = "id,ShipGroupId\n1,7\n2,3\n3,7";
        Tables["ShipDecalData"] = "itemId,shipGroupId,SlotId\n71,7,1\n72,7,2";
        PLAY_DATA.ins.LoadTables();
        var sorted = UIRewardPopup.RewardListSort([
            Won(RewardType.Item, 50),
            Won(RewardType.Ship, 1),
            Won(RewardType.Item, 71),
            Won(RewardType.Item, 72),
            Won(RewardType.Ship, 2),
            Won(RewardType.Ship, 99),
            Won(RewardType.Ship, 3),
        ]);
        Assert.Equal(["1", "3", "72", "2", "50"], sorted.Select(static it => it.RecordID));
    }

    static P_RewardedData Won(RewardType type, int id) => new() { Type = type, RecordID = $"{id}" };
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A list of many rows, in a view that shows five of them.</summary>
public abstract class ListTest : ScreenTest
{
    public sealed class Cell : UIReuseScrollViewCell<object>
    {
        /// <summary>The number of times that a row has been drawn in this cell.</summary>
        public int Draws;

        public override void ResetData() => Draws += m_Data is Broken ? throw new InvalidDataException() : 1;
    }

    /// <summary>A row with a height of its own.</summary>
    protected sealed record High(string Name, float CellSize) : ISizedRow;

    /// <summary>A row that can't be drawn.</summary>
    protected const string Broken = "broken";

    // The sizes of the list, in canvas units. A row takes its cell and the space behind it.
    protected const float ViewHeight = 300;
    protected const float CellWidth = 95;
    protected const float CellHeight = 50;
    protected const float Space = 10;
    protected const float RowHeight = CellHeight + Space;

    // The room before the first row and behind the last one
    protected const float GapBefore = 5;
    protected const float GapBehind = 20;

    protected static readonly string[] rows = [.. Enumerable.Range(0, 10000).Select(static it => $"{it}")];

    protected readonly ScrollView view;
    protected readonly UIReuseGrid grid;

    protected ListTest()
    {
        Template.AddComponents(typeof(Cell).Assembly);
        view = Make<ScrollView>(
            $"""
            <ScrollView size="200,{ViewHeight}">
              <UIReuseGrid name="grid" m_Space="{Space},{Space}" m_Gap="{GapBefore},{GapBehind}" anchor="topFill" height="10">
                <ListTest.Cell name="cell" at="0,0,{CellWidth},{CellHeight}"/>
              </UIReuseGrid>
            </ScrollView>
            """
        );
        grid = view.GetBelow<UIReuseGrid>()!;
    }

    /// <summary>The rows that can be seen, from back to front: each may lie over the one before it.</summary>
    protected string[] Seen =>
        [
            .. grid
                .CellListData.Where(static it => it.Node.IsActive)
                .OrderBy(static it => it.Node.Order)
                .Select(static it => it.m_CellData.ToString()!),
        ];

    /// <summary>The distance of a cell's lower edge from that of the view.</summary>
    protected float FromFoot(string row)
    {
        var it = grid.GetScrollViewCell(row)!;
        return view.Node.ToLocal(it.Node.ToWorld(new(it.Rect.Area.Min, 0))).Y + ViewHeight / 2;
    }

    /// <param name="up">The distance from the node's middle.</param>
    protected static void Press(Node on, float up = 0) => Input.Push(new(InputKind.Down, PixelOf(on, up)));

    /// <summary>Moves the finger that <see cref="Press"/> has put down.</summary>
    protected static void MoveTo(Node on, float up)
    {
        Input.Push(new(InputKind.Move, PixelOf(on, up)));
        Step();
    }

    protected static void Release(Node on, float up = 0)
    {
        Input.Push(new(InputKind.Up, PixelOf(on, up)));
        Step();
    }
}

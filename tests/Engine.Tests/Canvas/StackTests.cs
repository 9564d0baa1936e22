/*
 * Lays out texts and pictures in stacks and checks their sizes and places. LayOutLine makes a
 * horizontal stack that shares out the width of its parent among texts, and MakeStack a vertical
 * one that grows with its children. Sizes are read after LayOut, which is called again after a
 * child is hidden or the columns change.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Widgets that are laid out one after the other.</summary>
public sealed class StackTests : CanvasTest
{
    /// <summary>Lays out a line of 400 with two texts and a picture between them, and returns the texts.</summary>
    Text[] LayOutLine(int firstLength, int secondLength)
    {
        var line = Widget<Image>(canvas, 0, 0, 400, 40);
        var stack = Widget<Stack>(line, 0, 0, 10, 40);
        stack.Horizontal = true;
        stack.FitsTexts = true;
        // The insets leave 400 - 2 * 20 = 360 for the stack. Two gaps of 10 and the picture of 30
        // then leave 310 for both texts.
        stack.Inset = 20;
        stack.Gap = 10;
        var first = Widget<Text>(stack, 0, 0, 10, 40);
        first.Value = new string('o', firstLength);
        Widget<Image>(stack, 0, 0, 30, 30);
        var second = Widget<Text>(stack, 0, 0, 10, 40);
        second.Value = new string('o', secondLength);
        stack.LayOut();
        return [first, second];
    }

    /// <summary>
    /// The comparison is exact, so a text counts as whole only if it gets its preferred width
    /// itself, not one close to it.
    /// </summary>
    static bool IsWhole(Text text) => text.Rect.Width == text.PreferredWidth;

    [Fact]
    public void Short_texts_of_a_line_have_all_the_room_that_they_need() =>
        Assert.All(LayOutLine(10, 10), static it => Assert.True(IsWhole(it)));

    [Fact]
    public void Only_the_longest_text_of_a_line_gives_way()
    {
        // Ten letters stay whole, and the text of 300 alone bears the lack of room.
        var texts = LayOutLine(10, 300);
        Assert.True(IsWhole(texts[0]));
        Assert.False(IsWhole(texts[1]));
    }

    /// <summary>
    /// One text too long, both equally long, and both too long by different amounts: in each case
    /// the stack may fall short of its 360 by no more than 5.
    /// </summary>
    [Theory]
    [InlineData(10, 300)]
    [InlineData(300, 300)]
    [InlineData(300, 2000)]
    public void A_line_with_long_texts_is_filled_between_its_insets(int first, int second) =>
        Assert.InRange(LayOutLine(first, second)[0].Node.Parent!.Rect.Width, 355, 360);

    /// <summary>Makes a stack with a gap of 5, and pictures of some heights in it.</summary>
    Stack MakeStack(params float[] heights)
    {
        var stack = Widget<Stack>(canvas, 0, 0, 100, 10);
        stack.Gap = 5;
        foreach (float height in heights)
            Widget<Image>(stack, 0, 0, 100, height);
        stack.LayOut();
        return stack;
    }

    /// <summary>How far a child lies below or right of the first one, from corner to corner.</summary>
    static Vector2 FromFirst(Stack stack, int child)
    {
        // Positions are taken as the middle of a child, so half its size leads to the upper left
        // corner. As y grows upwards, the first minus the other is positive for a child further
        // down.
        var (first, other) = (CornerOf(stack.Node.Child(0)), CornerOf(stack.Node.Child(child)));
        return new(other.X - first.X, first.Y - other.Y);

        static Vector2 CornerOf(Node it) => new(it.Position.X - it.Rect.Width / 2, it.Position.Y + it.Rect.Height / 2);
    }

    [Fact]
    public void A_stack_places_its_children_below_each_other_and_grows_with_them()
    {
        var stack = MakeStack(20, 30);
        Assert.Equal(20 + 5 + 30, stack.Rect.Height);
        Assert.Equal(0, Vector2.Distance(new(0, 20 + 5), FromFirst(stack, 1)), 3);
    }

    [Fact]
    public void A_hidden_child_takes_no_room_in_a_stack()
    {
        var stack = MakeStack(20, 30);
        stack.Node.Child(0).SetActive(false);
        stack.LayOut();
        // The gap goes along with the hidden child: 30 is left, not 35.
        Assert.Equal(new Vector2(100, 30), stack.Rect.Size);
    }

    [Fact]
    public void A_stack_with_columns_begins_a_new_line_when_they_are_full()
    {
        var stack = MakeStack(20, 30, 20);
        stack.Columns = 2;
        stack.LayOut();
        // A line is as high as its highest child, here 30 of 20 and 30. The third child therefore
        // begins at 35, though the one right above it is only 20 high.
        Assert.Equal(30 + 5 + 20, stack.Rect.Height);
        Assert.Equal(100 + 5, FromFirst(stack, 1).X, 3);
        Assert.Equal(30 + 5, FromFirst(stack, 2).Y, 3);
    }
}

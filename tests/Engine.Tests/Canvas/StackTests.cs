using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Widgets that are laid out one after the other.</summary>
public class StackTests : CanvasTest
{
    [Theory]
    [InlineData(10, 10, true)]
    [InlineData(10, 300, false)]
    [InlineData(300, 300, false)]
    [InlineData(300, 2000, false)]
    public void The_longest_texts_of_a_line_give_way(int first, int second, bool isWhole)
    {
        var line = Widget<Image>(canvas, 0, 0, 400, 40);
        var stack = Widget<Stack>(line, 0, 0, 10, 40);
        stack.Horizontal = true;
        stack.FitsTexts = true;
        stack.Inset = 20;
        stack.Gap = 10;
        Text[] texts = [Widget<Text>(stack, 0, 0, 10, 40), Widget<Text>(stack, 0, 0, 10, 40)];
        texts[0].Value = new string('o', first);
        Widget<Image>(stack, 0, 0, 30, 30);
        texts[1].Value = new string('o', second);
        stack.LayOut();
        if (isWhole)
            Assert.All(texts, static it => Assert.Equal(it.PreferredWidth, it.Rect.Width));
        else
            Assert.InRange(stack.Rect.Width, 355, 360);
        Assert.Equal(first == 10, texts[0].PreferredWidth == texts[0].Rect.Width);
    }

    [Fact]
    public void A_stack_places_its_children_and_grows_with_them()
    {
        var stack = Widget<Stack>(canvas, 0, 0, 100, 10);
        stack.Gap = 5;
        var first = Widget<Image>(stack, 0, 0, 100, 20);
        var second = Widget<Image>(stack, 0, 0, 100, 30);
        stack.LayOut();
        Assert.Equal(55, stack.Rect.Height);
        Assert.Equal(35, first.Node.Position.Y - second.Node.Position.Y - 5 + 10, 3);
        first.SetActive(false);
        stack.LayOut();
        Assert.Equal(new Vector2(100, 30), stack.Rect.Size);

        stack.Columns = 2;
        first.SetActive(true);
        var third = Widget<Image>(stack, 0, 0, 100, 20);
        stack.LayOut();
        Assert.Equal(55, stack.Rect.Height);
        Assert.Equal(105, second.Node.Position.X - first.Node.Position.X, 3);
        Assert.Equal(35, first.Node.Position.Y - third.Node.Position.Y, 3);
    }
}

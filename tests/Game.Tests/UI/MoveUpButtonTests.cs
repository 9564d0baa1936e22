using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The button that leads back to the top of a long list.</summary>
public sealed class MoveUpButtonTests : ListTest
{
    /// <summary>Makes a list with the button that leads back to its top, and scrolls it to its end.</summary>
    (ScrollView View, UIMoveUpListButton Button) ScrollToEnd(int count)
    {
        var view = Make<ScrollView>(
            """
            <ScrollView size="300,400">
              <UIReuseGrid name="grid" m_Gap="0,100" anchor="topFill" height="10">
                <ListTest.Cell name="cell" at="0,0,300,100"/>
                <UIMoveUpListButton anchor="bottom" pos="0,20" size="100,60"><ButtonObject name="btn" with="Image" click="ClickBtn" anchor="fill"/></UIMoveUpListButton>
              </UIReuseGrid>
            </ScrollView>
            """
        );
        var grid = view.GetBelow<UIReuseGrid>()!;
        grid.ChangeItem(rows.Take(count));
        view.Offset = new Vector2(0, grid.Rect.Height - view.Rect.Height);
        Step(2);
        return (view, view.GetBelow<UIMoveUpListButton>()!);
    }

    [Fact]
    public void A_long_list_has_a_button_that_leads_back_to_its_top()
    {
        var (view, button) = ScrollToEnd(count: 10);
        Tap(button.btn);
        Step(40);
        Assert.Equal(0, view.Offset.Y, 0.1f);
    }

    [Fact]
    public void A_finger_stops_the_way_back_to_the_top()
    {
        var (view, button) = ScrollToEnd(count: 10);
        Tap(button.btn);
        Step(6);
        Press(view);
        MoveTo(view, up: 60);
        float held = view.Offset.Y;
        Assert.True(held > 0);
        Step(40);
        Assert.Equal(held, view.Offset.Y, 0.1f);
    }

    // Three rows fit into the view, but not with the room for the button.
    [Fact]
    public void A_short_list_has_no_button_that_leads_to_its_top() =>
        Assert.False(ScrollToEnd(count: 3).Button.btn.Node.IsActive);
}

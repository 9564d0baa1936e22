/*
 * Tests how PooledWidgets lends widgets from one screen to another. Two lists of the same widget
 * "mark" stand in one canvas, the first active and the second not. SetItems on a closed list only
 * keeps the rows; the widgets come when it opens, taken from those that a closing list gave back.
 * Later tests check that lending leaves no layout behind and passes over destroyed widgets.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Widgets that screens lend each other, because only one of the screens is open at a time.</summary>
public sealed class SharedWidgetTests : ScreenTest
{
    public sealed class Mark : Component
    {
        public string? Shows;
    }

    public sealed class Marks : PooledWidgets<Mark, string>
    {
        protected override void Draw(Mark widget, string row) => widget.Shows = row;
    }

    // Two screens, of which the first is open
    readonly Marks first;
    readonly Marks second;

    public SharedWidgetTests()
    {
        // The templates below name Mark and Marks, which live in the test assembly, so that must
        // be registered before Make.
        Template.AddComponents(typeof(Mark).Assembly);
        Files["ui/mark.xml"] = """<SharedWidgetTests.Mark size="20,20"/>""";
        var screens = Make<Canvas>(
            """
            <Canvas>
              <SharedWidgetTests.Marks widget="mark" horizontal="true"/>
              <SharedWidgetTests.Marks widget="mark" horizontal="true" active="false"/>
            </Canvas>
            """
        )
            .Node.GetAllBelow<Marks>();
        first = screens[0];
        second = screens[1];
    }

    static IEnumerable<string?> Shown(Marks on) => on.Widgets.Select(static it => it.Shows);

    void OpenSecond()
    {
        // Closing comes first so that the widgets are free when the second screen asks for them.
        first.SetActive(false);
        second.SetActive(true);
    }

    [Fact]
    public void A_closed_screen_has_no_widgets()
    {
        second.SetItems(["x", "y"]);
        Assert.Empty(second.Widgets);
    }

    [Fact]
    public void A_screen_that_closes_hands_its_widgets_to_the_next_one()
    {
        first.SetItems(["a", "b", "c"]);
        second.SetItems(["x", "y"]);
        Assert.Equal(["a", "b", "c"], Shown(first));
        // A copy, since closing the first screen changes its Widgets.
        var lent = first.Widgets.ToArray();
        OpenSecond();
        Assert.Equal(["x", "y"], Shown(second));
        Assert.All(second.Widgets, it => Assert.Contains(it, lent));
        Assert.All(second.Widgets, static it => Assert.True(it.IsShown));
    }

    [Fact]
    public void Two_open_screens_have_widgets_of_their_own()
    {
        first.SetItems(["a", "b", "c"]);
        second.SetItems(["x", "y"]);
        OpenSecond();
        // The second screen holds two of the three widgets, so the first needs others to show all
        // its rows again. Emptying it afterwards must not touch those of the second.
        first.SetActive(true);
        Assert.Equal(["a", "b", "c"], Shown(first));
        first.SetItems([]);
        Assert.Empty(first.Widgets);
        Assert.Equal(["x", "y"], Shown(second));
    }

    [Fact]
    public void A_row_holds_its_widgets_level_after_a_column()
    {
        var column = first.Get<Stack>()!;
        column.Horizontal = false;
        column.Gap = 30;
        first.SetItems(["a", "b", "c"]);
        // Makes sure that the column has really moved a widget off the line; otherwise the check
        // at the end would prove nothing.
        Assert.Contains(first.Widgets, static it => it.Rect.Anchored.Y != 0);
        OpenSecond();
        second.SetItems(["x", "y", "z"]);
        Assert.All(second.Widgets, static it => Assert.Equal(0, it.Rect.Anchored.Y));
    }

    [Fact]
    public void Widgets_that_went_with_their_screen_are_not_lent_again()
    {
        first.SetItems(["a"]);
        // The lent widget lies below this node and is destroyed with it. The pool must make a new
        // one for "x" rather than hand out the dead one.
        World.Destroy(first.Node);
        Step();
        second.SetActive(true);
        second.SetItems(["x"]);
        Assert.Equal(["x"], Shown(second));
        Assert.True(second.Widgets[0].IsAlive());
    }
}

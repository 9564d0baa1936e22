using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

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

    readonly Marks[] screens;

    public SharedWidgetTests()
    {
        Template.AddComponents(typeof(Mark).Assembly);
        Files["ui/mark.xml"] = """<SharedWidgetTests.Mark size="20,20"/>""";
        var all = Make<Canvas>(
            """
            <Canvas>
              <SharedWidgetTests.Marks widget="mark" horizontal="true"/>
              <SharedWidgetTests.Marks widget="mark" horizontal="true" active="false"/>
            </Canvas>
            """
        );
        screens = [.. all.Node.GetAllBelow<Marks>()];
    }

    static string[] Shown(Marks on) => [.. on.Widgets.Select(static it => it.Shows!)];

    [Fact]
    public void A_screen_that_closes_hands_its_widgets_to_the_next_one()
    {
        screens[0].SetItems(["a", "b", "c"]);
        screens[1].SetItems(["x", "y"]);
        Assert.Equal(["a", "b", "c"], Shown(screens[0]));
        Assert.Empty(screens[1].Widgets);
        var lent = screens[0].Widgets.ToArray();

        screens[0].SetActive(false);
        screens[1].SetActive(true);
        Assert.Equal(["x", "y"], Shown(screens[1]));
        Assert.All(screens[1].Widgets, it => Assert.Contains(it, lent));
        Assert.All(screens[1].Widgets, static it => Assert.True(it.IsShown));

        screens[0].SetActive(true);
        Assert.Equal(["a", "b", "c"], Shown(screens[0]));
        screens[0].SetItems([]);
        Assert.Empty(screens[0].Widgets);
        Assert.Equal(["x", "y"], Shown(screens[1]));
    }

    [Fact]
    public void A_row_holds_its_widgets_level_after_a_column()
    {
        var column = screens[0].Get<Stack>()!;
        column.Horizontal = false;
        column.Gap = 30;
        screens[0].SetItems(["a", "b", "c"]);
        Assert.Contains(screens[0].Widgets, static it => it.Rect.Anchored.Y != 0);

        screens[0].SetActive(false);
        screens[1].SetActive(true);
        screens[1].SetItems(["x", "y", "z"]);
        Assert.All(screens[1].Widgets, static it => Assert.Equal(0, it.Rect.Anchored.Y));
    }

    [Fact]
    public void Widgets_that_went_with_their_screen_are_not_lent_again()
    {
        screens[0].SetItems(["a"]);
        World.Destroy(screens[0].Node);
        Step();
        screens[1].SetActive(true);
        screens[1].SetItems(["x"]);
        Assert.Equal(["x"], Shown(screens[1]));
        Assert.True(screens[1].Widgets[0].IsAlive());
    }
}

public sealed class InputLockTests : ScreenTest
{
    public sealed class Holder : Component;

    [Fact]
    public void The_input_lock_holds_until_its_last_holder_lets_go_or_is_gone()
    {
        int clicks = 0;
        var button = new Node("button", Canvas).Add<Button>();
        button.Node.Rect.Size = new Vector2(100, 100);
        button.Node.Add<PressArea>();
        button.Click.Add(() => clicks++);
        var plane = new Node("lock", Canvas).Add<InputLock>();
        plane.Node.Rect.Fill();
        Holder[] holders = [.. Enumerable.Range(0, 3).Select(_ => new Node("holder").Add<Holder>())];

        void Check(bool isLocked)
        {
            clicks = 0;
            Tap(button);
            Assert.Equal(isLocked ? 0 : 1, clicks);
            Assert.Equal(isLocked, BackKey.Press());
        }

        Check(false);
        foreach (var it in holders)
            InputLock.Hold(it);
        Check(true);
        InputLock.Release(holders[0]);
        holders[1].SetActive(false);
        Check(true);
        World.Destroy(holders[2].Node);
        Check(false);
        holders[1].SetActive(true);
        Check(false);
    }
}

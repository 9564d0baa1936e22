using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Handles to pull, and things to drag onto others.</summary>
public sealed class DragTests : ScreenTest
{
    readonly List<float> pulling = [];
    int pulled;

    /// <summary>Makes a handle that is to be pulled up by 40.</summary>
    PullHandle MakeHandle()
    {
        var handle = Make<PullHandle>("""<PullHandle with="PressArea" size="200,32" GAP="40"/>""");
        handle.Pulling = pulling.Add;
        handle.Pulled = () => pulled++;
        return handle;
    }

    [Fact]
    public void A_handle_opens_while_it_is_held_once_it_is_pulled_far_enough()
    {
        Drag(MakeHandle(), new Vector2(0, 80));
        Assert.Equal(1, pulled);
        // It doesn't go back when the finger lets go.
        Assert.Equal(1, pulling[^1]);
    }

    [Fact]
    public void A_handle_that_is_not_pulled_far_enough_goes_back()
    {
        Drag(MakeHandle(), new Vector2(0, 20));
        Assert.Equal(0, pulled);
        Assert.Equal(0, pulling[^1]);
        Assert.Equal(0.5f, pulling.Max());
    }

    [Fact]
    public void A_handle_does_not_move_the_other_way()
    {
        Drag(MakeHandle(), new Vector2(0, -80));
        Assert.Equal(0, pulled);
        Assert.Empty(pulling);
    }

    [Fact]
    public void A_press_does_what_pulling_does()
    {
        Tap(MakeHandle());
        Assert.Equal(1, pulled);
    }

    /// <summary>Drags a ship sideways; to the right of it lies a target that takes ships, to the left one that takes none.</summary>
    /// <returns>The names of the targets on which it has landed.</returns>
    List<string> DragShip(float way)
    {
        Make<Image>(
            """
            <Image size="700,700">
              <DropTarget name="taker" at="450,250,200,200"><Node name="objOver"/></DropTarget>
              <DropTarget name="refuser" at="50,250,200,200"/>
              <DragItem name="ship" with="Image" at="300,300,100,100"/>
            </Image>
            """
        );
        var landed = new List<string>();
        foreach (var target in Canvas.Node.GetAllBelow<DropTarget>())
        {
            target.Dropped.Add(thing =>
            {
                Assert.Equal("ship", thing.Name);
                landed.Add(target.Name);
            });
            if (target.Name == "refuser")
                target.Takes = static _ => false;
        }
        Drag(Canvas.Node.GetBelow<DragItem>()!.Node, new Vector2(way, 0));
        return landed;
    }

    [Fact]
    public void A_dragged_item_lands_on_a_target_that_takes_it() => Assert.Equal(["taker"], DragShip(200));

    [Theory]
    [InlineData(-200)]
    [InlineData(60)] // beside both
    public void A_dragged_item_lands_nowhere_else(float way) => Assert.Empty(DragShip(way));

    [Theory]
    [InlineData(200)]
    [InlineData(-200)]
    [InlineData(60)]
    public void Nothing_stays_of_the_carried_item_wherever_it_was_let_go(float way)
    {
        DragShip(way);
        Step(30);
        Assert.False(Assert.Single(Canvas.Node.GetAllBelow<DragItem>()).IsCarried);
    }
}

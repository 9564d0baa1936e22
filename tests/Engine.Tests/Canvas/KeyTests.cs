namespace Vimra.Engine.Tests;

/// <summary>The back key, two fingers, and the button that closes the window.</summary>
public sealed class KeyTests : ButtonTest
{
    [Fact]
    public void The_back_key_counts_on_release_and_asks_the_highest_first()
    {
        bool Low() => Take("low", true);
        bool High() => Take("high", true);
        bool Take(string name, bool taken)
        {
            log.Add(name);
            return taken;
        }
        BackKey.Add(1, Low);
        BackKey.Add(2, High);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Step();
        Assert.Equal("", Read());
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Step();
        Assert.Equal("high", Read());
        BackKey.Remove(High);
        // A screen that was destroyed in this frame leaves the key to the others.
        var gone = new Node("gone").Add<Taker>();
        BackKey.Add(3, gone.Take);
        World.Destroy(gone.Node);
        BackKey.Press();
        Assert.Equal("low", Read());
        BackKey.Remove(gone.Take);
        BackKey.Remove(Low);
    }

    sealed class Taker : Component
    {
        public bool Take() => true;
    }

    [Fact]
    public void Only_two_fingers_that_move_are_a_pinch()
    {
        var fingers = new Fingers();
        float Move(ulong finger, float x) => MathF.Round(fingers.Move(finger, new(x, 0)), 3);
        // The second finger comes down, moves away and back, and a hand is laid beside them.
        Assert.Equal([0, 0, 4, -4], [Move(1, 100), Move(2, 200), Move(2, 300), Move(2, 200)]);
        Assert.Equal([0, 0], [Move(3, 900), Move(1, 150)]);
        fingers.Lift(3);
        fingers.Lift(1);
        Assert.Equal([0, 0, -4], [Move(2, 400), Move(4, 800), Move(4, 600)]);
    }

    [Fact]
    public void A_window_stays_open_while_a_question_comes_first()
    {
        int asked = 0;
        App.MayClose = () => ++asked == 0;
        Input.Push(new(InputKind.Quit));
        Step();
        Assert.Equal((1, false), (asked, App.IsQuitting));
    }
}

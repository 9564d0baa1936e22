namespace Vimra.Engine.Tests;

/// <summary>The back key, two fingers, and the button that closes the window.</summary>
public sealed class KeyTests : ButtonTest
{
    [Fact]
    public void The_back_key_counts_on_release_and_asks_the_highest_first()
    {
        var high = MakeTaker("high");
        BackKey.Add(1, MakeTaker("low").Take);
        BackKey.Add(2, high.Take);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Step();
        Assert.Equal("", Read());
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Step();
        Assert.Equal("high", Read());
        BackKey.Remove(high.Take);
        BackKey.Press();
        Assert.Equal("low", Read());
    }

    [Fact]
    public void A_screen_that_was_destroyed_in_this_frame_leaves_the_back_key_to_the_others()
    {
        var gone = MakeTaker("gone");
        BackKey.Add(1, MakeTaker("low").Take);
        BackKey.Add(2, gone.Take);
        World.Destroy(gone.Node);
        BackKey.Press();
        Assert.Equal("low", Read());
    }

    Taker MakeTaker(string name)
    {
        var taker = new Node(name).Add<Taker>();
        taker.Log = log;
        return taker;
    }

    /// <summary>Takes the back key, and notes it. It ends with the world, so that no other test meets it.</summary>
    sealed class Taker : Component
    {
        public List<string> Log = [];

        public bool Take()
        {
            Log.Add(Name);
            return true;
        }
    }

    // Twice the distance between two fingers counts as so many notches of the wheel.
    const float NotchesToDouble = 4;

    readonly Fingers fingers = new();

    /// <summary>Moves a finger along a line, or lays it there, and returns the notches of the pinch.</summary>
    float Move(ulong finger, float x) => MathF.Round(fingers.Move(finger, new(x, 0)), 3);

    [Fact]
    public void Two_fingers_that_part_and_close_are_a_pinch()
    {
        Assert.Equal(0, Move(1, 100));
        Assert.Equal(0, Move(2, 200));
        Assert.Equal(NotchesToDouble, Move(2, 300));
        Assert.Equal(-NotchesToDouble, Move(2, 200));
    }

    [Fact]
    public void Three_fingers_are_no_pinch()
    {
        Move(1, 100);
        Move(2, 200);
        Assert.Equal(0, Move(3, 900));
        Assert.Equal(0, Move(1, 150));
    }

    [Fact]
    public void Fingers_that_were_lifted_do_not_count()
    {
        Move(1, 100);
        Move(2, 200);
        Move(3, 900);
        fingers.Lift(3);
        fingers.Lift(1);
        Assert.Equal(0, Move(2, 400));
        Assert.Equal(0, Move(4, 800));
        Assert.Equal(-NotchesToDouble, Move(4, 600));
    }

    [Fact]
    public void A_window_stays_open_while_a_question_comes_first()
    {
        int asked = 0;
        App.MayClose = () =>
        {
            asked++;
            return false;
        };
        Input.Push(new(InputKind.Quit));
        Step();
        Assert.Equal(1, asked);
        Assert.False(App.IsQuitting);
    }
}

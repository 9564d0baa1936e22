/*
 * Checks tweens by starting one on the waiter, moving time on with Step and comparing the node's
 * position or angle at known moments. The waiter comes from the base class, whose constructor
 * makes a new one for each test. Step takes a count of frames and the length of each, so the value
 * at any step can be worked out beforehand.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>The way of tweens from their start to their end.</summary>
public sealed class TweenTests : WaitingTest
{
    [Fact]
    public void Tweens_read_their_start_after_the_delay_and_end_exactly()
    {
        int ended = 0;
        Tween.X(waiter, 10, 0.1f, delay: 0.1f, done: () => ended++);
        waiter.Node.LocalPosition = new(4, 0, 0);
        // Four steps of 0.025 s use up just the delay, so the 4 set after the call still stands
        // and becomes the start.
        Step(4, 0.025f);
        Assert.Equal(4, waiter.Node.LocalPosition.X, 3);
        // Half of the 0.1 s is over: 4 + (10 - 4) / 2 = 7. A start read at the call would give 5.
        Step(2, 0.025f);
        Assert.Equal(7, waiter.Node.LocalPosition.X, 3);
        // Two steps reach the end; the third shows that done isn't called again.
        Step(3, 0.025f);
        Assert.Equal(10f, waiter.Node.LocalPosition.X);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_tween_of_no_time_sets_its_value_inside_the_call_and_completes_with_the_next_step()
    {
        int ended = 0;
        Tween.X(waiter, 10, 0, done: () => ended++);
        Assert.Equal(10, waiter.Node.LocalPosition.X);
        Assert.Equal(0, ended);
        // It doesn't set the value again.
        waiter.Node.LocalPosition = new(3, 0, 0);
        Step();
        Assert.Equal(3, waiter.Node.LocalPosition.X);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_spin_of_no_time_turns_the_node_once()
    {
        Tween.Spin(waiter, Vector3.UnitY, 30, 0);
        Step();
        Assert.Equal(30, waiter.Node.LocalEuler.Y, 3);
    }

    [Fact]
    public void A_cancelled_tween_stops_and_does_not_complete()
    {
        int ended = 0;
        Tween.X(waiter, 20, 0.1f, done: () => ended++);
        Tween.Cancel(waiter);
        Step(9, 0.05f);
        Assert.Equal(0, waiter.Node.LocalPosition.X);
        Assert.Equal(0, ended);
    }

    [Fact]
    public void A_held_tween_stands_still_and_goes_on_from_there()
    {
        var tween = Tween.X(waiter, 10, 0.1f);
        Step(2, 0.025f);
        tween.Hold(true);
        Step(9, 0.025f);
        Assert.Equal(5f, MathF.Round(waiter.Node.LocalPosition.X, 3));
        Assert.True(tween.IsRunning);
        tween.Hold(false);
        Step(2, 0.025f);
        Assert.Equal(10f, waiter.Node.LocalPosition.X);
        Assert.False(tween.IsRunning);
    }

    [Fact]
    public void A_swing_goes_there_and_back()
    {
        var seen = new List<float>();
        // Each way takes two steps of 0.02 s, so four values are seen and the last two of the six
        // steps add none.
        Tween.Value(waiter, 0, 1, 0.04f, v => seen.Add(MathF.Round(v, 2))).Swing(1);
        Step(6, 0.02f);
        Assert.Equal([0.5f, 1, 0.5f, 0], seen);
    }

    [Theory]
    [InlineData(340, 20)]
    [InlineData(20, 340)]
    public void A_tween_turns_the_short_way_round(float from, float to)
    {
        waiter.Node.LocalEuler = new(0, from, 0);
        Tween.Rotate(waiter, new(0, to, 0), 0.2f);
        for (int i = 0; i < 20; i++)
        {
            Step();
            // By the short way, over 0, the angle stays 160 to 180 away from 180. The long way
            // would pass 180 itself and give 0.
            Assert.InRange(MathF.Abs(waiter.Node.LocalEuler.Y - 180), 159, 181);
        }
        Assert.Equal(to, waiter.Node.LocalEuler.Y, 0.01f);
    }
}

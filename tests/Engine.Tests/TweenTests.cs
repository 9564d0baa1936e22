using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>The way of tweens from their start to their end.</summary>
public sealed class TweenTests : WaitingTest
{
    [Fact]
    public void Tweens_read_their_start_after_the_delay_and_end_exactly()
    {
        int ended = 0;
        Tween.X(it, 10, 0.1f, delay: 0.1f, done: () => ended++);
        it.Node.LocalPosition = new(4, 0, 0);
        Step(4, 0.025f);
        Assert.Equal(4, it.Node.LocalPosition.X, 3);
        Step(2, 0.025f);
        Assert.Equal(7, it.Node.LocalPosition.X, 3);
        Step(3, 0.025f);
        Assert.Equal((10f, 1), (it.Node.LocalPosition.X, ended));
    }

    [Fact]
    public void A_tween_of_no_time_sets_its_value_inside_the_call_and_completes_with_the_next_step()
    {
        int ended = 0;
        Tween.X(it, 10, 0, done: () => ended++);
        Assert.Equal((10f, 0), (it.Node.LocalPosition.X, ended));
        it.Node.LocalPosition = new(3, 0, 0);
        Tween.Spin(it, Vector3.UnitY, 30, 0);
        Step();
        Assert.Equal((3f, 1), (it.Node.LocalPosition.X, ended));
        Assert.Equal(30, it.Node.LocalEuler.Y, 3);
        Tween.X(it, 20, 0.1f, done: () => ended++);
        Tween.Cancel(it);
        Step(9, 0.05f);
        Assert.Equal((3f, 1), (it.Node.LocalPosition.X, ended));
    }

    [Fact]
    public void A_held_tween_stands_still_and_goes_on_from_there()
    {
        var tween = Tween.X(it, 10, 0.1f);
        Step(2, 0.025f);
        tween.Hold(true);
        Step(9, 0.025f);
        Assert.Equal((5f, true), (MathF.Round(it.Node.LocalPosition.X, 3), tween.IsRunning));
        tween.Hold(false);
        Step(2, 0.025f);
        Assert.Equal((10f, false), (it.Node.LocalPosition.X, tween.IsRunning));
    }

    [Fact]
    public void A_swing_goes_there_and_back()
    {
        var seen = new List<float>();
        Tween.Value(it, 0, 1, 0.04f, v => seen.Add(MathF.Round(v, 2))).Swing(1);
        Step(6, 0.02f);
        Assert.Equal([0.5f, 1, 0.5f, 0], seen);
    }

    [Theory]
    [InlineData(340, 20)]
    [InlineData(20, 340)]
    public void A_tween_turns_the_short_way_round(float from, float to)
    {
        it.Node.LocalEuler = new(0, from, 0);
        Tween.Rotate(it, new(0, to, 0), 0.2f);
        for (int i = 0; i < 20; i++)
        {
            Step();
            Assert.InRange(MathF.Abs(it.Node.LocalEuler.Y - 180), 159, 181);
        }
        Assert.Equal(to, it.Node.LocalEuler.Y, 0.01f);
    }
}

using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The battle's clocks never jump, whatever happens to their speed.</summary>
public sealed class ClockTests : GameTest
{
    readonly TimeManager clocks;

    public ClockTests()
    {
        clocks = new Node("time").Add<TimeManager>();
        clocks.Init();
    }

    // Frames of a 64th of a second add up exactly.
    const int Second = 64;

    [Fact]
    public void A_held_clock_goes_on_from_where_it_stood()
    {
        Step(Second);
        clocks.StopTimeScale();
        Step(Second);
        clocks.StopTimeScale();
        Step(Second);
        Assert.Equal((1, 3, 0), (clocks.GetTime(), clocks.m_BaseTime.GetTime(), clocks.GetScale()));
        clocks.EndTimeScale();
        Step(Second);
        Assert.Equal((2, 1), (clocks.GetTime(), clocks.GetScale()));
    }

    [Fact]
    public void The_base_clock_holds_all_others_and_the_main_clock_not_those_of_ships()
    {
        var ship = clocks.GetCustomTime();
        clocks.StopTimeScale();
        Step(Second);
        Assert.Equal((0, 0, 1), (clocks.GetTime(), clocks.m_CustomDest.GetTime(), ship.GetTime()));
        clocks.m_BaseTime.StopTimeScale(0);
        Step(Second);
        Assert.Equal(1, ship.GetTime());
    }

    [Fact]
    public void Slow_motion_comes_and_goes_gently_also_after_a_long_frame()
    {
        clocks.StartSkillTimeScale(0.5f);
        Step(seconds: 1 / 60f);
        Assert.Equal(0.9667f, clocks.GetScale(), 3);
        double last = clocks.GetTime();
        for (int i = 0; i < 400; i++)
        {
            if (i == 200)
                clocks.EndSkillTimeScale();
            Step(seconds: i % 50 == 0 ? 10 : 1 / 60f);
            Assert.InRange(clocks.GetTime() - last, 0.5 / 60 - 1e-6, Time.LongestFrame + 1e-6);
            last = clocks.GetTime();
        }
        Assert.Equal(1, clocks.GetScale(), 3);
    }

    [Fact]
    public void A_clock_that_is_lent_again_starts_at_the_time_of_the_others()
    {
        var first = clocks.GetCustomTime();
        first.StopTimeScale(0);
        Step(Second);
        Assert.Equal(0, first.GetTime());
        Assert.NotSame(first, clocks.GetCustomTime());
        first.init();
        Assert.Same(first, clocks.GetCustomTime());
        Assert.Equal((1, 1), (first.GetTime(), first.m_Scale));
    }

    [Fact]
    public void Shaders_flow_as_fast_as_the_flight()
    {
        clocks.m_CustomDest.UpdateRealTimeSclae(1250 * 0.0008f);
        Step(Second);
        clocks.m_CustomDest.UpdateRealTimeSclae(625 * 0.0008f);
        Step(Second);
        Assert.Equal(1.5, clocks.m_CustomDest.GetTime(), 6);
    }
}

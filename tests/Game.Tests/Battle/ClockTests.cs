/*
 * Checks that the clocks of a battle stop, slow down and go on without losing or gaining time.
 * Every test works on a TimeManager of its own, made and initialised in the constructor, and moves
 * it by steps of known length. The manager's clock, its base clock, the one for the flight and
 * those lent to ships can be held separately, so the tests compare them with each other.
 */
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
        // Stopping twice doesn't count twice: the single EndTimeScale below sets the clock going
        // again. It stands at 1 while the base clock reaches 3, and then goes on to 2 without
        // making up for the pause.
        clocks.StopTimeScale();
        Step(Second);
        Assert.Equal(1, clocks.GetTime());
        Assert.Equal(3, clocks.m_BaseTime.GetTime());
        Assert.Equal(0, clocks.GetScale());
        clocks.EndTimeScale();
        Step(Second);
        Assert.Equal(2, clocks.GetTime());
        Assert.Equal(1, clocks.GetScale());
    }

    [Fact]
    public void The_base_clock_holds_all_others_and_the_main_clock_not_those_of_ships()
    {
        var ship = clocks.GetCustomTime();
        clocks.StopTimeScale();
        Step(Second);
        Assert.Equal(0, clocks.GetTime());
        Assert.Equal(0, clocks.m_CustomDest.GetTime());
        Assert.Equal(1, ship.GetTime());
        // Only now does the ship's clock stand still, so it stays at 1 for another second.
        clocks.m_BaseTime.StopTimeScale(0);
        Step(Second);
        Assert.Equal(1, ship.GetTime());
    }

    [Fact]
    public void Slow_motion_begins_gently()
    {
        clocks.StartSkillTimeScale(0.5f);
        Step(seconds: 1 / 60f);
        // The first frame takes only a thirtieth off the scale instead of dropping it to 0.5.
        Assert.Equal(0.9667f, clocks.GetScale(), 3);
    }

    [Fact]
    public void In_slow_motion_no_frame_is_shorter_than_its_share_or_longer_than_the_engine_allows()
    {
        const double Slowest = 0.5;
        clocks.StartSkillTimeScale((float)Slowest);
        FlyWithHitches();
        clocks.EndSkillTimeScale();
        FlyWithHitches();
        Assert.Equal(1, clocks.GetScale(), 3);

        void FlyWithHitches()
        {
            for (int frame = 0; frame < 200; frame++)
            {
                double before = clocks.GetTime();
                // Now and then the device stands still for ten seconds.
                Step(seconds: frame % 50 == 0 ? 10 : 1 / 60f);
                // At half speed a frame of a sixtieth still brings at least a 120th of a second. A
                // frame of ten seconds is cut to the longest one allowed.
                Assert.InRange(clocks.GetTime() - before, Slowest / 60 - 1e-6, Time.LongestFrame + 1e-6);
            }
        }
    }

    [Fact]
    public void A_clock_that_is_lent_again_starts_at_the_time_of_the_others()
    {
        var first = clocks.GetCustomTime();
        first.StopTimeScale(0);
        Step(Second);
        Assert.Equal(0, first.GetTime());
        // A clock that is still lent out isn't handed to anyone else. Only init gives it back.
        Assert.NotSame(first, clocks.GetCustomTime());
        first.init();
        Assert.Same(first, clocks.GetCustomTime());
        // It was held at 0, but now takes over the time of the others, which is 1, and runs at
        // full speed.
        Assert.Equal(1, first.GetTime());
        Assert.Equal(1, first.m_Scale);
    }

    [Fact]
    public void Shaders_flow_as_fast_as_the_flight()
    {
        clocks.m_CustomDest.UpdateRealTimeSclae(1);
        Step(Second);
        clocks.m_CustomDest.UpdateRealTimeSclae(0.5f);
        Step(Second);
        // One second at full speed and one at half make 1.5. The new speed applies only from its
        // change on, not to the time already passed.
        Assert.Equal(1.5, clocks.m_CustomDest.GetTime(), 6);
    }
}

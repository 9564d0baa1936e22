/*
 * Checks in which frame a routine takes its steps and how it ends. Count, on the waiter, raises
 * Steps once at the start and once after each wait it is given, so Steps tells how far a routine
 * has come; CleanedUp tells that its clean-up ran. Step moves the world on by frames, of a given
 * length where time matters.
 */
namespace Vimra.Engine.Tests;

/// <summary>When routines begin, wait, go on and end.</summary>
public sealed class RoutineTests : WaitingTest
{
    [Fact]
    public void A_routine_begins_inside_its_start()
    {
        var routine = waiter.StartRoutine(waiter.Count(Wait.Frame));
        Assert.Equal(1, waiter.Steps);
        Assert.True(routine.IsRunning);
    }

    [Fact]
    public void A_wait_of_no_time_takes_a_frame()
    {
        waiter.StartRoutine(waiter.Count(Wait.Seconds(0)));
        Assert.Equal(1, waiter.Steps);
        Step();
        Assert.Equal(2, waiter.Steps);
    }

    [Fact]
    public void A_routine_waits_for_the_given_seconds()
    {
        waiter.StartRoutine(waiter.Count(Wait.Seconds(0.1f)));
        // Three frames make 0.09 s, still short of 0.1; the fourth makes 0.12.
        Step(3, 0.03f);
        Assert.Equal(1, waiter.Steps);
        Step(1, 0.03f);
        Assert.Equal(2, waiter.Steps);
    }

    [Fact]
    public void A_wait_for_the_end_of_a_frame_ends_in_the_same_frame()
    {
        // One step comes at the start, one in the next frame and one at the end of that same
        // frame, hence three after a single Step.
        var routine = waiter.StartRoutine(waiter.Count(Wait.Frame, Wait.EndOfFrame));
        Step();
        Assert.Equal(3, waiter.Steps);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void Waiting_for_a_routine_that_has_ended_costs_no_frame()
    {
        var other = waiter.StartRoutine(waiter.Count());
        // Both routines count on the same waiter, so the step of the first is taken away.
        waiter.Steps = 0;
        waiter.StartRoutine(waiter.Count(Wait.For(other), Wait.Until(() => true)));
        Assert.Equal(3, waiter.Steps);
    }

    [Fact]
    public void A_routine_goes_on_when_the_one_that_it_waits_for_is_stopped()
    {
        // It needs a node of its own, because hiding the node ends its routines and the waiting
        // one must live on.
        var other = new Node("other").Add<Waiter>();
        var first = other.StartRoutine(other.Count(Wait.Seconds(100)));
        waiter.StartRoutine(waiter.Count(Wait.For(first)));
        other.SetActive(false);
        Step();
        Assert.Equal(2, waiter.Steps);
        Assert.True(other.CleanedUp);
    }

    [Fact]
    public void A_handle_reaches_only_its_own_routine()
    {
        var first = waiter.StartRoutine(waiter.Count());
        Step();
        // Started after the first has ended, so a handle to something that is used again would now
        // stop the wrong routine.
        var second = waiter.StartRoutine(waiter.Count(Wait.Frame));
        first.Stop();
        Assert.False(first.IsRunning);
        Assert.True(second.IsRunning);
    }

    [Fact]
    public void A_routine_may_stop_itself_and_still_finishes_its_step()
    {
        waiter.StartRoutine(waiter.StopSelf());
        Assert.Equal(1, waiter.Steps);
        Assert.True(waiter.CleanedUp);
        Step(2);
        Assert.Equal(1, waiter.Steps);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_routine_that_its_own_condition_ends_takes_no_further_step(int frames)
    {
        int asked = 0;
        waiter.StartRoutine(
            waiter.Count(
                Wait.Until(() =>
                {
                    // With 0 the condition holds when first asked, inside the start; with 1 it
                    // holds a frame later. Either way it hides its own waiter and then says true,
                    // which must not let the routine go on.
                    if (asked++ < frames)
                        return false;
                    waiter.SetActive(false);
                    return true;
                })
            )
        );
        Step(3);
        Assert.Equal(frames + 1, asked);
        Assert.Equal(1, waiter.Steps);
        Assert.True(waiter.CleanedUp);
    }

    /// <summary>Frames of 0.04 s never meet the beat of a tenth of a second.</summary>
    [Fact]
    public void A_beat_is_as_quick_on_slow_screens()
    {
        waiter.StartRoutine(waiter.Repeat(0.1f));
        // 100 frames make 4 s, or 40 beats. If each wait began anew at the frame that ended the
        // last, a beat would take three frames, and only about 33 would fit.
        Step(100, 0.04f);
        Assert.InRange(waiter.Steps, 39, 41);
    }

    [Fact]
    public void Kept_steps_leave_no_garbage()
    {
        // Room for 16 keeps the list from growing while memory is measured. The first run fills
        // the pool, and only the second is measured.
        List<int> told = new(16);
        RoutinePool<int> steps = new(its => Tell(its, told));
        Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(5);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal([-3, 1, 2, 4, -7, 5, 6, 8], told);

        void Run(int given)
        {
            waiter.StartRoutine(steps.With(given));
            // Two routines run at once.
            waiter.StartRoutine(steps.With(given + 1));
            // Stopped in its first wait, so its finally block notes the negative number at once,
            // before the others go on: -3, then 1 and 2, then 4.
            waiter.StartRoutine(steps.With(given + 2)).Stop();
            Step(2);
            waiter.StartRoutine(steps.With(given + 3));
            Step(2);
        }

        static IEnumerable<Wait> Tell(RoutinePool<int> its, List<int> told)
        {
            int given = its.Argument;
            bool isTold = false;
            try
            {
                yield return Wait.Frame;
                told.Add(given);
                isTold = true;
            }
            finally
            {
                if (!isTold)
                    told.Add(-given);
            }
        }
    }

    [Fact]
    public void Background_jobs_are_finished_before_their_world_ends()
    {
        bool isDone = false;
        BackgroundJobs.Run(() =>
        {
            // Keeps the job busy long enough that Reset has to wait for it.
            Thread.Sleep(50);
            isDone = true;
        });
        World.Reset();
        Assert.True(isDone);
    }
}

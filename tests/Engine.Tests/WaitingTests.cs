/*
 * Checks how routines, delayed calls and tweens behave as time passes and as their owner is
 * hidden, destroyed, pooled or put under another clock. Each test starts work on a Waiter, moves
 * time on with Step, and then compares the counts that the Waiter kept or the place of its node.
 * StartRoutine already runs a routine up to its first unfinished wait, so Steps is 1 before any
 * frame has passed. Two tests also measure allocated memory, and for that they run the same work
 * once beforehand.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

public class WaitingTests : EngineTest
{
    readonly Waiter it;

    /// <summary>
    /// The test framework makes a new object of this class for each test, so counts start at zero
    /// every time.
    /// </summary>
    public WaitingTests() => it = new Node("waiter").Add<Waiter>();

    [Fact]
    public void A_routine_begins_inside_its_start_and_waits_at_least_a_frame()
    {
        var routine = it.StartRoutine(it.Count(Wait.Frame, Wait.Seconds(0), Wait.Seconds(0.1f), Wait.EndOfFrame));
        Assert.Equal((1, true), (it.Steps, routine.IsRunning));
        Step();
        Assert.Equal(2, it.Steps);
        // A wait of zero seconds still costs a frame.
        Step();
        Assert.Equal(3, it.Steps);
        Step(6);
        Assert.Equal(3, it.Steps);
        // The seventh step since the wait of 0.1 s began ends it, and the wait for the end of the
        // frame is over within that same step. So Steps goes from 3 to 5 at once and the routine
        // ends.
        Step();
        Assert.Equal((5, false), (it.Steps, routine.IsRunning));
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
            // Between 340 and 20 the short way leads over 0, where the distance from 180 is 160 to
            // 180. The long way would come down to 0.
            Assert.InRange(MathF.Abs(it.Node.LocalEuler.Y - 180), 159, 181);
        }
        Assert.Equal(to, it.Node.LocalEuler.Y, 0.01f);
    }

    [Fact]
    public void Waiting_for_a_routine_that_has_ended_costs_no_frame()
    {
        var other = it.StartRoutine(it.Count());
        // The routine without waits has ended inside its start and counted one step, which is
        // taken back here.
        it.Steps = 0;
        it.StartRoutine(it.Count(Wait.For(other), Wait.Until(() => true)));
        // One step at the start and one after each of two waits, all without a call of Step.
        Assert.Equal(3, it.Steps);
    }

    [Fact]
    public void A_routine_goes_on_when_the_one_that_it_waits_for_is_stopped()
    {
        var other = new Node("other").Add<Waiter>();
        var first = other.StartRoutine(other.Count(Wait.Seconds(100)));
        it.StartRoutine(it.Count(Wait.For(first)));
        // Hiding the owner stops its routine long before the 100 s are over. The finally block
        // runs, and the routine that waits for it is released rather than left hanging.
        other.SetActive(false);
        Step();
        Assert.Equal((2, true), (it.Steps, other.CleanedUp));
    }

    [Fact]
    public void A_handle_reaches_only_its_own_routine()
    {
        var first = it.StartRoutine(it.Count());
        Step();
        var second = it.StartRoutine(it.Count(Wait.Frame));
        // The first routine has ended, so its old handle must do nothing, least of all to the
        // newer routine of the same owner.
        first.Stop();
        Assert.Equal((false, true), (first.IsRunning, second.IsRunning));
    }

    [Fact]
    public void Kept_steps_leave_no_garbage()
    {
        // Room for 16 numbers keeps the list from growing, which would count as garbage. Both runs
        // together add eight.
        List<int> told = new(16);
        RoutinePool<int> steps = new(its => Tell(its, told));
        // The first run makes the objects that the second one takes up again, so only the second
        // is measured.
        Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(5);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // In each run the third routine is stopped before it tells its number, so its negative
        // comes first. For Run(1) that is -3, then 1 and 2 after the wait, and 4 from the routine
        // started last.
        Assert.Equal([-3, 1, 2, 4, -7, 5, 6, 8], told);

        void Run(int given)
        {
            it.StartRoutine(steps.With(given));
            // Two routines run at once.
            it.StartRoutine(steps.With(given + 1));
            it.StartRoutine(steps.With(given + 2)).Stop();
            Step(2);
            it.StartRoutine(steps.With(given + 3));
            Step(2);
        }

        static IEnumerable<Wait> Tell(RoutinePool<int> its, List<int> told)
        {
            // Read before the first wait, because With is called again with other numbers while
            // this routine is still waiting.
            int given = its.Given;
            bool isTold = false;
            try
            {
                yield return Wait.Frame;
                told.Add(given);
                isTold = true;
            }
            finally
            {
                // Runs both at the normal end and when the routine is stopped. The flag tells them
                // apart, so a number is told either as it is or negated.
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
            // The pause makes it likely that the job is still running when the world is reset, so
            // the test fails if Reset doesn't wait for it.
            Thread.Sleep(50);
            isDone = true;
        });
        World.Reset();
        Assert.True(isDone);
    }

    [Fact]
    public void Hidden_owners_end_routines_and_keep_calls_and_tweens()
    {
        var routine = it.StartRoutine(it.Count(Wait.Frame, Wait.Frame));
        it.After(0.01f, it.Call);
        Tween.X(it, 5, 0.01f);
        it.SetActive(false);
        Assert.False(routine.IsRunning);
        // A routine started on a hidden owner doesn't even take its first step, which is why Steps
        // is still 1 at the end.
        Assert.False(it.StartRoutine(it.Count()).IsRunning);
        Step(2);
        Assert.Equal((1, 1, 5f), (it.Steps, it.Calls, it.Node.LocalPosition.X));
    }

    [Fact]
    public void Destroyed_owners_drop_everything()
    {
        it.After(0.01f, it.Call);
        // The tween also counts through Call, so a single zero shows that neither the delayed call
        // nor the tween came through.
        Tween.Value(it, 0, 1, 0.01f, _ => it.Call());
        it.StartRoutine(it.Count(Wait.Frame));
        World.Destroy(it.Node);
        Step(3);
        Assert.Equal((1, 0), (it.Steps, it.Calls));
        // A call that is asked for after the end of its owner is dropped as well.
        it.After(0.01f, it.Call);
        Step(3);
        Assert.Equal(0, it.Calls);
    }

    [Fact]
    public void A_routine_may_stop_itself_and_still_finishes_its_step()
    {
        it.StartRoutine(it.StopSelf());
        // The finally block has run by the time StartRoutine returns, without waiting for a frame.
        Assert.Equal((1, true), (it.Steps, it.CleanedUp));
        Step(2);
        Assert.Equal(1, it.Steps);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_routine_that_its_own_condition_ends_takes_no_further_step(int frames)
    {
        int asked = 0;
        it.StartRoutine(
            it.Count(
                Wait.Until(() =>
                {
                    // With 0 the condition holds when first asked, inside the start; with 1 it
                    // holds in the first step after that. Either way it is asked frames + 1 times,
                    // and no more once it has hidden its owner.
                    if (asked++ < frames)
                        return false;
                    it.SetActive(false);
                    return true;
                })
            )
        );
        Step(3);
        // Steps stays at 1: the wait was fulfilled, but its routine had been stopped by then.
        Assert.Equal((frames + 1, 1, true), (asked, it.Steps, it.CleanedUp));
    }

    [Fact]
    public void Calls_come_in_the_order_of_their_times_once_each()
    {
        var order = new List<string>();
        void Late() => order.Add("late");
        void Soon() => order.Add("soon");
        void Never() => order.Add("never");
        it.After(0.03f, Late);
        it.After(0.02f, Soon);
        it.After(0.02f, Never);
        Assert.True(it.IsPending(Never));
        // Each mention of Never makes a new delegate, so the call is found by equal target and
        // method, not by the same object.
        it.CancelCall(Never);
        Assert.False(it.IsPending(Never));
        Step(1, 0.01f);
        Assert.Empty(order);
        // One long step makes both calls due. They come by their times, 0.02 before 0.03, though
        // the later one was asked for first.
        Step(1, 0.05f);
        Assert.Equal(["soon", "late"], order);
    }

    [Fact]
    public void Static_methods_get_what_they_were_given_and_leave_no_garbage()
    {
        var said = new List<string>(16);
        // Static lambdas capture nothing, so they need no new object per round. What they work on
        // is passed along as an argument instead.
        Action<List<string>> never = static it => it.Add("never");
        long garbage = 0;
        // The first round makes objects that the second one uses again.
        for (int round = 0; round < 2; round++)
        {
            said.Clear();
            long before = GC.GetAllocatedBytesForCurrentThread();
            it.After(0.02f, said, static it => it.Add("called"));
            it.After(0.02f, said, never);
            it.CancelCall(never);
            Tween
                .Value(it, 0, 1, 0.03f, said, static (it, value) => it.Add(value < 1 ? "on its way" : "there"))
                .Then(said, static it => it.Add("then"));
            // The first step makes the call and brings the tween to 0.02 of 0.03 s, which is on
            // its way. The second goes past the end, so the value is exactly 1 and Then follows.
            Step(2, 0.02f);
            // Overwritten in each round, so the value that is checked is that of the second.
            garbage = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(["called", "on its way", "there", "then"], said);
        Assert.Equal(0, garbage);
    }

    [Fact]
    public void A_repeating_call_can_cancel_itself_and_overrides_are_honoured()
    {
        Waiter derived = new Node("derived").Add<StubbornWaiter>();
        // The variable has the type of the base class, but the override must be called, as only
        // that one cancels the repetition.
        derived.Every(0.02f, derived.Call);
        Step(4, 0.02f);
        Assert.Equal(2, derived.Calls);
    }

    [Fact]
    public void An_unscaled_node_goes_on_while_time_stands_still()
    {
        var pause = new Node("pause") { IsUnscaled = true };
        // The waiter's node isn't unscaled itself but takes this from its parent, while the node
        // that has no such parent stands still.
        it.Node.SetParent(pause);
        var still = new Node("still");
        Time.Scale = 0;
        it.StartRoutine(it.Count(Wait.Seconds(0.02f)));
        it.After(0.02f, it.Call);
        Tween.X(it, 1, 0.02f);
        Tween.X(still, 1, 0.02f);
        Step(4, 0.02f);
        Assert.Equal((2, 1, 1f, 0f), (it.Steps, it.Calls, it.Node.LocalPosition.X, still.LocalPosition.X));
    }

    [Fact]
    public void All_below_a_node_goes_by_its_clock()
    {
        var clock = new Node("battle").Add<BattleClock>();
        // The speed is zero at first, so everything that goes by this clock stands still for the
        // first nine steps.
        clock.Node.Clock = clock;
        it.Node.SetParent(clock.Node);
        it.StartRoutine(it.Count(Wait.Seconds(0.02f)));
        it.After(0.02f, it.Call);
        Tween.X(it, 1, 0.02f);
        // An unscaled node breaks away from the clock above it, so its tween ends while the others
        // wait.
        var pause = new Node("pause", clock.Node) { IsUnscaled = true };
        Tween.X(pause, 1, 0.02f);
        Step(9, 0.02f);
        Assert.Equal((1, 0, 0f, 1f), (it.Steps, it.Calls, it.Node.LocalPosition.X, pause.LocalPosition.X));
        clock.Speed = 0.5f;
        // At half speed three steps bring 3 * 0.02 * 0.5 = 0.03 s, enough for waits of 0.02 s.
        Step(3, 0.02f);
        Assert.Equal((2, 1, 1f), (it.Steps, it.Calls, it.Node.LocalPosition.X));
    }

    [Fact]
    public void A_pooled_component_drops_what_would_come_late()
    {
        var pooled = new Node("pooled").Add<PooledWaiter>();
        pooled.After(0.02f, pooled.Call);
        Tween.X(pooled, 1, 0.02f);
        // Hiding a pooled component drops its calls and tweens, which other components keep.
        // Showing it again before any step makes sure that they were dropped and not just held
        // back.
        pooled.SetActive(false);
        pooled.SetActive(true);
        Step(4, 0.02f);
        Assert.Equal((0, 0f), (pooled.Calls, pooled.Node.LocalPosition.X));
    }

    [Fact]
    public void Tweens_read_their_start_after_the_delay_and_end_exactly()
    {
        int ended = 0;
        Tween.X(it, 10, 0.1f, delay: 0.1f, done: () => ended++);
        it.Node.LocalPosition = new(4, 0, 0);
        Step(4, 0.025f);
        Assert.Equal(4, it.Node.LocalPosition.X, 3);
        // Halfway from the 4 that was read after the delay to 10.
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
        // Moved by hand, so that a second write by the finished tween would show.
        it.Node.LocalPosition = new(3, 0, 0);
        Tween.Spin(it, Vector3.UnitY, 30, 0);
        Step();
        Assert.Equal((3f, 1), (it.Node.LocalPosition.X, ended));
        Assert.Equal(30, it.Node.LocalEuler.Y, 3);
        Tween.X(it, 20, 0.1f, done: () => ended++);
        // Cancelled before any step: the place stays at 3, and ended stays at the 1 of the first
        // tween.
        Tween.Cancel(it);
        Step(9, 0.05f);
        Assert.Equal((3f, 1), (it.Node.LocalPosition.X, ended));
    }

    [Fact]
    public void A_held_tween_stands_still_and_goes_on_from_there()
    {
        var tween = Tween.X(it, 10, 0.1f);
        Step(2, 0.025f);
        // Held at half its time. The nine steps that follow would otherwise be more than enough to
        // end it.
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

    sealed class BattleClock : Component, IClock
    {
        public float Speed;

        public double Now { get; private set; }
        public float Delta { get; private set; }

        /// <summary>
        /// Sets Delta first and then adds it to Now, so both always tell of the same frame.
        /// </summary>
        protected internal override void OnUpdate() => Now += Delta = Time.Delta * Speed;
    }

    /// <summary>Frames of 0.04 s never meet the beat of a tenth of a second.</summary>
    [Fact]
    public void A_beat_is_as_quick_on_slow_screens()
    {
        it.StartRoutine(it.Repeat(0.1f));
        // The 100 steps make 4 s, which is 40 beats. If each pause began anew at the frame that
        // ended the last, a beat would take three frames, or 0.12 s, and only 33 would fit.
        Step(100, 0.04f);
        Assert.InRange(it.Steps, 39, 41);
    }

    public class Waiter : Component
    {
        public int Steps;
        public int Calls;
        public bool CleanedUp;

        public virtual void Call() => Calls++;

        public IEnumerator<Wait> Count(params Wait[] waits)
        {
            try
            {
                Steps++;
                foreach (var wait in waits)
                {
                    yield return wait;
                    Steps++;
                }
            }
            finally
            {
                CleanedUp = true;
            }
        }

        public IEnumerator<Wait> Repeat(float pause)
        {
            // The timer is made once, outside the rounds, so that it can make up for frames that
            // end a pause late.
            for (var timer = new IntervalTimer(Time.Scaled); ; Steps++)
                yield return timer.After(pause);
        }

        public IEnumerator<Wait> StopSelf()
        {
            try
            {
                StopRoutines();
                Steps++;
                yield return Wait.Frame;
                Steps++;
            }
            finally
            {
                CleanedUp = true;
            }
        }
    }

    sealed class StubbornWaiter : Waiter
    {
        public override void Call()
        {
            base.Call();
            // The base method has already counted this call, so the repetition ends with the
            // second one.
            if (Calls == 2)
                CancelCall(Call);
        }
    }

    [Pooled]
    sealed class PooledWaiter : Waiter;
}

/*
 * Checks calls that come after a delay, repeat, restart or get cancelled, by moving the inherited
 * waiter's time on with hand-sized frames. Calls are known by their method, so the same method or
 * delegate that began a call also cancels or restarts it. Each test registers its calls, steps
 * some frames and then compares a list or the count in Calls.
 */
namespace Vimra.Engine.Tests;

/// <summary>The order and the end of delayed calls.</summary>
public sealed class DelayedCallTests : WaitingTest
{
    [Fact]
    public void Calls_come_in_the_order_of_their_times_once_each()
    {
        var order = new List<string>();
        void Late() => order.Add("late");
        void Soon() => order.Add("soon");
        void Never() => order.Add("never");
        // The later call is registered first, so that only the times can put "soon" before "late".
        waiter.After(0.03f, Late);
        waiter.After(0.02f, Soon);
        waiter.After(0.02f, Never);
        Assert.True(waiter.IsPending(Never));
        waiter.CancelCall(Never);
        Assert.False(waiter.IsPending(Never));
        Step(1, 0.01f);
        Assert.Empty(order);
        // This one frame takes the time from 0.01 to 0.06 and passes both 0.02 and 0.03, so the
        // order must also hold within a frame.
        Step(1, 0.05f);
        Assert.Equal(["soon", "late"], order);
    }

    [Fact]
    public void A_call_that_is_restarted_comes_only_at_its_new_time()
    {
        Action<Waiter> call = static it => it.Call();
        waiter.Every(0.02f, waiter.Call);
        waiter.RestartCall(0.05f, waiter.Call);
        waiter.After(0.02f, waiter, call);
        waiter.RestartCall(0.05f, waiter, call);
        // After 0.04 seconds the old time of 0.02 is past and the new one of 0.05 is not. At 0.08
        // each of the two calls has come once.
        Step(4, 0.01f);
        Assert.Equal(0, waiter.Calls);
        Step(4, 0.01f);
        Assert.Equal(2, waiter.Calls);
        // Two timers of the same method would call it twice as often.
        waiter.Every(0.02f, waiter.Call);
        waiter.Every(0.02f, waiter.Call);
        // One call is added to the two. If both timers ran, the count would be 4.
        Step(1, 0.03f);
        Assert.Equal(3, waiter.Calls);
    }

    [Fact]
    public void A_repeating_call_can_cancel_itself_and_overrides_are_honoured()
    {
        Waiter derived = new Node("derived").Add<StubbornWaiter>();
        derived.Every(0.02f, derived.Call);
        // Four frames have room for more than two calls. The count stays at 2 only if the override
        // runs and its cancellation, made from within the call, holds.
        Step(4, 0.02f);
        Assert.Equal(2, derived.Calls);
    }

    sealed class StubbornWaiter : Waiter
    {
        public override void Call()
        {
            base.Call();
            if (Calls == 2)
                CancelCall(Call);
        }
    }

    [Fact]
    public void Static_methods_get_what_they_were_given_and_leave_no_garbage()
    {
        // The room for 16 entries keeps the list from growing, which would count as garbage.
        var said = new List<string>(16);
        Action<List<string>> never = static it => it.Add("never");
        long garbage = 0;
        // The first round makes objects that the second one uses again.
        for (int round = 0; round < 2; round++)
        {
            said.Clear();
            long before = GC.GetAllocatedBytesForCurrentThread();
            waiter.After(0.02f, said, static it => it.Add("called"));
            waiter.After(0.02f, said, never);
            waiter.CancelCall(never);
            Tween
                .Value(waiter, 0, 1, 0.03f, said, static (it, value) => it.Add(value < 1 ? "on its way" : "there"))
                .Then(said, static it => it.Add("then"));
            // The tween of 0.03 seconds is under way at 0.02 and done at 0.04, so it reports once
            // below 1 and once at 1, and then its follower runs.
            Step(2, 0.02f);
            garbage = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(["called", "on its way", "there", "then"], said);
        Assert.Equal(0, garbage);
    }
}

/*
 * Checks what becomes of routines, delayed calls and tweens when their owner is hidden, destroyed,
 * pooled or put under another clock. Each test starts some of them on a waiter, changes the owner
 * or the time, steps some frames, and then reads Steps, Calls and the position. Steps counts how
 * far a routine came, and Calls how often a delayed call ran.
 */
namespace Vimra.Engine.Tests;

/// <summary>Routines, delayed calls and tweens follow their owner: whether it is shown, and its clock.</summary>
public sealed class OwnerTests : WaitingTest
{
    [Fact]
    public void Hidden_owners_end_routines_and_keep_calls_and_tweens()
    {
        // The routine takes its first step inside StartRoutine, which is why Steps is 1 though the
        // owner is hidden before any frame.
        var routine = waiter.StartRoutine(waiter.Count(Wait.Frame, Wait.Frame));
        waiter.After(0.01f, waiter.Call);
        Tween.X(waiter, 5, 0.01f);
        waiter.SetActive(false);
        Assert.False(routine.IsRunning);
        // A hidden owner starts no routine, so this one adds nothing to Steps.
        Assert.False(waiter.StartRoutine(waiter.Count()).IsRunning);
        Step(2);
        Assert.Equal(1, waiter.Steps);
        Assert.Equal(1, waiter.Calls);
        Assert.Equal(5f, waiter.Node.LocalPosition.X);
    }

    [Fact]
    public void Destroyed_owners_drop_everything()
    {
        waiter.After(0.01f, waiter.Call);
        Tween.Value(waiter, 0, 1, 0.01f, _ => waiter.Call());
        waiter.StartRoutine(waiter.Count(Wait.Frame));
        World.Destroy(waiter.Node);
        Step(3);
        Assert.Equal(1, waiter.Steps);
        Assert.Equal(0, waiter.Calls);
        // A call asked for after the destruction is dropped as well.
        waiter.After(0.01f, waiter.Call);
        Step(3);
        Assert.Equal(0, waiter.Calls);
    }

    [Fact]
    public void An_unscaled_node_goes_on_while_time_stands_still()
    {
        // The waiter gets its unscaled time from the parent, while the node "still" has none and
        // stays at 0.
        var pause = new Node("pause") { IsUnscaled = true };
        waiter.Node.SetParent(pause);
        var still = new Node("still");
        Time.Scale = 0;
        waiter.StartRoutine(waiter.Count(Wait.Seconds(0.02f)));
        waiter.After(0.02f, waiter.Call);
        Tween.X(waiter, 1, 0.02f);
        Tween.X(still, 1, 0.02f);
        Step(4, 0.02f);
        Assert.Equal(2, waiter.Steps);
        Assert.Equal(1, waiter.Calls);
        Assert.Equal(1f, waiter.Node.LocalPosition.X);
        Assert.Equal(0f, still.LocalPosition.X);
    }

    [Fact]
    public void All_below_a_node_goes_by_its_clock()
    {
        // Speed starts at 0, so this clock stands still and nine frames bring nothing due. The
        // unscaled node below it moves all the same.
        var clock = new Node("battle").Add<BattleClock>();
        clock.Node.Clock = clock;
        waiter.Node.SetParent(clock.Node);
        waiter.StartRoutine(waiter.Count(Wait.Seconds(0.02f)));
        waiter.After(0.02f, waiter.Call);
        Tween.X(waiter, 1, 0.02f);
        var pause = new Node("pause", clock.Node) { IsUnscaled = true };
        Tween.X(pause, 1, 0.02f);
        Step(9, 0.02f);
        Assert.Equal(1, waiter.Steps);
        Assert.Equal(0, waiter.Calls);
        Assert.Equal(0f, waiter.Node.LocalPosition.X);
        Assert.Equal(1f, pause.LocalPosition.X);
        // Each frame now adds 0.02 * 0.5 = 0.01 to the clock, so three make 0.03, past the 0.02
        // that all wait for.
        clock.Speed = 0.5f;
        Step(3, 0.02f);
        Assert.Equal(2, waiter.Steps);
        Assert.Equal(1, waiter.Calls);
        Assert.Equal(1f, waiter.Node.LocalPosition.X);
    }

    sealed class BattleClock : Component, IClock
    {
        public float Speed;

        public double Now { get; private set; }
        public float Delta { get; private set; }

        /// <summary>
        /// Delta is set first and then added to Now, so the two agree within a frame.
        /// </summary>
        protected internal override void OnUpdate() => Now += Delta = Time.Delta * Speed;
    }

    [Fact]
    public void A_pooled_component_drops_what_would_come_late()
    {
        var pooled = new Node("pooled").Add<PooledWaiter>();
        pooled.After(0.02f, pooled.Call);
        Tween.X(pooled, 1, 0.02f);
        // Hiding and showing again drops the call and the tween for good, where a plain waiter
        // would keep them.
        pooled.SetActive(false);
        pooled.SetActive(true);
        Step(4, 0.02f);
        Assert.Equal(0, pooled.Calls);
        Assert.Equal(0f, pooled.Node.LocalPosition.X);
    }

    [Pooled]
    sealed class PooledWaiter : Waiter;
}

namespace Vimra.Engine.Tests;

/// <summary>Routines, delayed calls and tweens follow their owner: whether it is shown, and its clock.</summary>
public sealed class OwnerTests : WaitingTest
{
    [Fact]
    public void Hidden_owners_end_routines_and_keep_calls_and_tweens()
    {
        var routine = it.StartRoutine(it.Count(Wait.Frame, Wait.Frame));
        it.After(0.01f, it.Call);
        Tween.X(it, 5, 0.01f);
        it.SetActive(false);
        Assert.False(routine.IsRunning);
        Assert.False(it.StartRoutine(it.Count()).IsRunning);
        Step(2);
        Assert.Equal((1, 1, 5f), (it.Steps, it.Calls, it.Node.LocalPosition.X));
    }

    [Fact]
    public void Destroyed_owners_drop_everything()
    {
        it.After(0.01f, it.Call);
        Tween.Value(it, 0, 1, 0.01f, _ => it.Call());
        it.StartRoutine(it.Count(Wait.Frame));
        World.Destroy(it.Node);
        Step(3);
        Assert.Equal((1, 0), (it.Steps, it.Calls));
        it.After(0.01f, it.Call);
        Step(3);
        Assert.Equal(0, it.Calls);
    }

    [Fact]
    public void An_unscaled_node_goes_on_while_time_stands_still()
    {
        var pause = new Node("pause") { IsUnscaled = true };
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
        clock.Node.Clock = clock;
        it.Node.SetParent(clock.Node);
        it.StartRoutine(it.Count(Wait.Seconds(0.02f)));
        it.After(0.02f, it.Call);
        Tween.X(it, 1, 0.02f);
        var pause = new Node("pause", clock.Node) { IsUnscaled = true };
        Tween.X(pause, 1, 0.02f);
        Step(9, 0.02f);
        Assert.Equal((1, 0, 0f, 1f), (it.Steps, it.Calls, it.Node.LocalPosition.X, pause.LocalPosition.X));
        clock.Speed = 0.5f;
        Step(3, 0.02f);
        Assert.Equal((2, 1, 1f), (it.Steps, it.Calls, it.Node.LocalPosition.X));
    }

    sealed class BattleClock : Component, IClock
    {
        public float Speed;

        public double Now { get; private set; }
        public float Delta { get; private set; }

        protected internal override void OnUpdate() => Now += Delta = Time.Delta * Speed;
    }

    [Fact]
    public void A_pooled_component_drops_what_would_come_late()
    {
        var pooled = new Node("pooled").Add<PooledWaiter>();
        pooled.After(0.02f, pooled.Call);
        Tween.X(pooled, 1, 0.02f);
        pooled.SetActive(false);
        pooled.SetActive(true);
        Step(4, 0.02f);
        Assert.Equal((0, 0f), (pooled.Calls, pooled.Node.LocalPosition.X));
    }

    [Pooled]
    sealed class PooledWaiter : Waiter;
}

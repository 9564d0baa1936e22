namespace Vimra.Game;

/// <summary>
/// Events of one kind that the server has announced. Each runs from its begin to its end on the server's clock; the lobby looks
/// once a second whether one has begun or ended, and then tells the screens.
/// </summary>
public abstract class EventDateTimeBase<T>
    where T : P_EventBase
{
    /// <summary>The running events, in the order in which they are shown.</summary>
    public IReadOnlyList<T> Running { get; private set; } = [];

    /// <summary>Takes a new announcement, which replaces the last one.</summary>
    public void SetData(T[] packet)
    {
        announced = [.. packet];
        Look();
    }

    /// <summary>Updates <see cref="Running"/> if an event has begun or ended, or if the player is done with one.</summary>
    public void UpdateData()
    {
        if (changes <= NetworkManager.ins.GetCurrentTime() || done != Done)
            Look();
    }

    /// <summary>Leaves out the events that the player is done with.</summary>
    protected virtual IEnumerable<T> Keep(IEnumerable<T> announced) => announced;

    /// <summary>Orders the running events, and leaves out those that another one stands for.</summary>
    protected virtual IEnumerable<T> Choose(IEnumerable<T> running) => running;

    protected virtual DateTime EndOf(T it) => it.EndDate;

    /// <summary>The number of events that the player is done with, for kinds that then leave them out.</summary>
    protected virtual int Done => 0;

    protected virtual void OnChanged() { }

    List<T> announced = [];

    // The time at which the next event begins or ends.
    DateTime changes = DateTime.MaxValue;
    int done;

    void Look()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        done = Done;
        announced.RemoveAll(it => EndOf(it) < now);
        changes = announced
            .Select(it => it.BeginDate > now ? it.BeginDate : EndOf(it))
            .DefaultIfEmpty(DateTime.MaxValue)
            .Min();
        T[] running = [.. Choose(Keep(announced).Where(it => it.BeginDate <= now))];
        if (running.SequenceEqual(Running))
            return;
        Running = running;
        OnChanged();
        NetworkManager.Screens.Publish(ScreenEvent.Events);
    }
}

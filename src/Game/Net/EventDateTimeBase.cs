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
        UpdateRunning();
    }

    /// <summary>Updates <see cref="Running"/> if an event has begun or ended, or if the player is done with one.</summary>
    public void UpdateData()
    {
        if (nextChange <= NetworkManager.ins.GetCurrentTime() || lastDoneCount != DoneCount)
            UpdateRunning();
    }

    /// <summary>Leaves out the events that the player is done with.</summary>
    protected virtual IEnumerable<T> LeaveOutDone(IEnumerable<T> announced) => announced;

    /// <summary>Orders the running events, and leaves out those that another one stands for.</summary>
    protected virtual IEnumerable<T> Arrange(IEnumerable<T> running) => running;

    /// <summary>The time until which an event counts as running.</summary>
    protected virtual DateTime EndOf(T it) => it.EndDate;

    /// <summary>The number of events that the player is done with, for kinds that then leave them out.</summary>
    protected virtual int DoneCount => 0;

    /// <summary>Runs when <see cref="Running"/> has changed, before the screens are told.</summary>
    protected virtual void OnChanged() { }

    List<T> announced = [];

    // The time at which the next event begins or ends.
    DateTime nextChange = DateTime.MaxValue;

    // DoneCount when Running was last updated.
    int lastDoneCount;

    void UpdateRunning()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        lastDoneCount = DoneCount;
        announced.RemoveAll(it => EndOf(it) < now);
        nextChange = announced
            .Select(it => it.BeginDate > now ? it.BeginDate : EndOf(it))
            .DefaultIfEmpty(DateTime.MaxValue)
            .Min();
        T[] running = [.. Arrange(LeaveOutDone(announced).Where(it => it.BeginDate <= now))];
        if (running.SequenceEqual(Running))
            return;
        Running = running;
        OnChanged();
        NetworkManager.Screens.Publish(ScreenEvent.Events);
    }
}

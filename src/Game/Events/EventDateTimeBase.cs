namespace Vimra.Game;

/// <summary>
/// Events of one kind that the server has announced. Each runs from its begin to its end on the server's clock; the lobby looks once a
/// second whether one has begun or ended, and then tells the screens.
/// </summary>
public abstract class EventDateTimeBase<T>
    where T : P_EventBase
{
    /// <summary>Those that run, in the order in which they are shown.</summary>
    public IReadOnlyList<T> Running { get; private set; } = [];

    /// <summary>Takes a new announcement, which replaces the last one.</summary>
    public void SetData(T[] packet)
    {
        announced = [.. packet];
        UpdateData();
    }

    public void UpdateData()
    {
        if (announced.Count == 0 && Running.Count == 0)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        announced.RemoveAll(it => EndOf(it) < now);
        T[] running = [.. Choose(announced.Where(it => it.BeginDate <= now))];
        if (running.SequenceEqual(Running))
            return;
        Running = running;
        OnChanged();
        NetworkManager.Screens.Tell(ScreenCall.Events);
    }

    /// <summary>Orders those that run, and leaves out what another one stands for.</summary>
    protected virtual IEnumerable<T> Choose(IEnumerable<T> running) => running;

    protected virtual DateTime EndOf(T it) => it.EndDate;

    protected virtual void OnChanged() { }

    List<T> announced = [];
}

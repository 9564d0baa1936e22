using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Events for screens, each under a key. A screen subscribes once, when it is created, and is called until it is destroyed, in
/// the order of subscribing.
/// </summary>
public sealed class ScreenEvents<TKey>
    where TKey : notnull
{
    // Otherwise the screens of a closed scene would keep it in memory.
    public ScreenEvents() => Scenes.Emptied += Forget;

    /// <param name="alsoHidden">Also calls the screen while it is hidden or closed, for marks that others show. Lists don't need
    /// this: they are redrawn when they are shown.</param>
    public void Subscribe(TKey key, Component screen, Action call, bool alsoHidden = false)
    {
        if (!subscribers.TryGetValue(key, out var calls))
            subscribers[key] = calls = [];
        calls.RemoveAll(static it => it.Screen.IsDestroyed);
        calls.Add(new Entry(screen, call, alsoHidden));
    }

    /// <summary>Calls all screens that have subscribed. False if none was called.</summary>
    public bool Publish(TKey key)
    {
        if (!subscribers.TryGetValue(key, out var calls))
            return false;
        bool isReceived = false;
        foreach (var it in calls.ToArray())
        {
            if (it.Screen.IsDestroyed || !it.AlsoHidden && !IsSeen(it.Screen))
                continue;
            isReceived = true;
            try
            {
                it.Call();
            }
            catch (Exception error)
            {
                Log.Error(error, $"{it.Screen}, {key}");
            }
        }
        return isReceived;
    }

    readonly record struct Entry(Component Screen, Action Call, bool AlsoHidden);

    readonly Dictionary<TKey, List<Entry>> subscribers = [];

    static bool IsSeen(Component screen) => screen.IsShown && screen is not IClosable { IsOpen: false };

    void Forget()
    {
        foreach (var calls in subscribers.Values)
            calls.RemoveAll(static it => it.Screen.IsDestroyed);
    }
}

/// <summary>A screen or popup whose own node stays active while it is closed: only what it shows is hidden.</summary>
public interface IClosable
{
    bool IsOpen { get; }
}

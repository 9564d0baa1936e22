using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Calls that screens want to get, each under a key. A screen joins once, when it is created, and is called for as long as it lives,
/// in the order of joining.
/// </summary>
public sealed class ScreenCalls<TKey>
    where TKey : notnull
{
    // A scene that has gone isn't kept by its screens.
    public ScreenCalls() => Scenes.Emptied += Forget;

    /// <param name="alsoHidden">Call it while it is hidden too, for a mark that others show. A list redraws when it is shown.</param>
    public void Join(TKey key, Component screen, Action call, bool alsoHidden = false)
    {
        if (!joined.TryGetValue(key, out var calls))
            joined[key] = calls = [];
        calls.RemoveAll(static it => it.Screen.IsDestroyed);
        calls.Add(new Entry(screen, call, alsoHidden));
    }

    /// <summary>Calls all who have joined. False when there was nobody to call.</summary>
    public bool Tell(TKey key)
    {
        if (!joined.TryGetValue(key, out var calls))
            return false;
        bool told = false;
        foreach (var it in calls.ToArray())
        {
            if (it.Screen.IsDestroyed || !it.AlsoHidden && !it.Screen.IsShown)
                continue;
            told = true;
            try
            {
                it.Call();
            }
            catch (Exception error)
            {
                Log.Error(error, $"{it.Screen}, {key}");
            }
        }
        return told;
    }

    readonly record struct Entry(Component Screen, Action Call, bool AlsoHidden);

    readonly Dictionary<TKey, List<Entry>> joined = [];

    void Forget()
    {
        foreach (var calls in joined.Values)
            calls.RemoveAll(static it => it.Screen.IsDestroyed);
    }
}

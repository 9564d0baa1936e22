using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Finds who can do something, wherever it lives, and remembers it for as long as it does.</summary>
public static class Partner<T>
    where T : class
{
    public static T? Found =>
        found is null or EngineObject { IsDestroyed: true } ? found = Scenes.FindAnywhere<T>() : found;

    static T? found;

    // One that has gone would keep its whole scene in memory.
    static Partner() =>
        Scenes.Emptied += static () => found = found is EngineObject { IsDestroyed: true } ? null : found;
}

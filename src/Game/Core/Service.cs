using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Finds the component that implements T, in whatever scene it is, and keeps it until it is destroyed.</summary>
public static class Service<T>
    where T : class
{
    public static T? Found =>
        found is null or EngineObject { IsDestroyed: true } ? found = Scenes.FindAnywhere<T>() : found;

    static T? found;

    // A destroyed component would keep its whole scene in memory.
    static Service() =>
        Scenes.Emptied += static () => found = found is EngineObject { IsDestroyed: true } ? null : found;
}

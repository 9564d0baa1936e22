using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Holds one instance of each subclass of T, by play mode. A new subclass is found without being registered.</summary>
public sealed class ByMode<T>
    where T : class
{
    /// <param name="usual">The instance for modes without a subclass of their own.</param>
    public ByMode(Func<T, PLAYMODE> modeOf, T usual)
    {
        Array.Fill(places, usual);
        foreach (var type in typeof(T).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(T)) && !type.IsAbstract)
            {
                var it = (T)Activator.CreateInstance(type)!;
                places[(int)modeOf(it)] = it;
            }
    }

    /// <summary>Called many times a frame during a battle, so it only reads an array.</summary>
    public T Of(PLAYMODE mode) => places[Math.Clamp((int)mode, 0, places.Length - 1)];

    public IEnumerable<T> Known => places.Distinct();

    readonly T[] places = new T[(int)PLAYMODE.MAX + 1];
}

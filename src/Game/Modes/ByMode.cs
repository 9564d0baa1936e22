using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>One of each class of a kind, by the play mode that it is for: a new class is found without being entered anywhere.</summary>
public sealed class ByMode<T>
    where T : class
{
    /// <param name="usual">Answers for modes that have none of their own.</param>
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

    /// <summary>Battles ask it many times a frame.</summary>
    public T Of(PLAYMODE mode) => places[Math.Clamp((int)mode, 0, places.Length - 1)];

    public IEnumerable<T> Known => places.Distinct();

    readonly T[] places = new T[(int)PLAYMODE.MAX + 1];
}

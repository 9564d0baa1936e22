namespace Vimra.Packer;

/// <summary>Every sound that has a recipe.</summary>
public static class SoundLibrary
{
    public static readonly IReadOnlyList<SoundEffect> Effects = [.. All<EffectFamily>().SelectMany(it => it.Effects)];

    public static readonly IReadOnlyList<Piece> Music = [.. All<Piece>()];

    static IEnumerable<T> All<T>() =>
        typeof(T)
            .Assembly.GetTypes()
            .Where(it => it.IsSubclassOf(typeof(T)))
            .OrderBy(it => it.Name, StringComparer.Ordinal)
            .Select(it => (T)Activator.CreateInstance(it)!);
}

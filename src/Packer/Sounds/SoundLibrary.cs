/*
 * Finds the recipes by reflection when the class is first used, so a new subclass joins without
 * being listed anywhere.
 */
namespace Vimra.Packer;

/// <summary>Every sound that has a recipe.</summary>
public static class SoundLibrary
{
    public static readonly IReadOnlyList<SoundEffect> Effects = [.. All<EffectFamily>().SelectMany(it => it.Effects)];

    public static readonly IReadOnlyList<Piece> Music = [.. All<Piece>()];

    /// <summary>Whether one of the names isn't known, which is told then.</summary>
    public static bool HasOther(IEnumerable<string> names, IEnumerable<string> known)
    {
        // Only the first unknown name is told. No names at all give null here, and so false.
        if (names.Except(known).FirstOrDefault() is not { } other)
            return false;
        Console.Error.WriteLine($"There is no sound {other}. These are: {string.Join(", ", known)}");
        return true;
    }

    /// <summary>
    /// Subclasses at any depth count, and each must be concrete with a public constructor without
    /// parameters, or creating it throws.
    /// </summary>
    static IEnumerable<T> All<T>() =>
        typeof(T)
            .Assembly.GetTypes()
            .Where(it => it.IsSubclassOf(typeof(T)))
            .OrderBy(it => it.Name, StringComparer.Ordinal)
            .Select(it => (T)Activator.CreateInstance(it)!);
}

namespace Vimra.Engine;

/// <summary>
/// Caches the types of components that were searched for and don't exist, until one is created. Searching a whole lobby takes
/// milliseconds, and many callers ask again and again.
/// </summary>
internal static class NotFoundCache
{
    public static bool Has(Type kind) => missing.Contains(kind);

    public static void Add(Type kind)
    {
        missing.Add(kind);
        fits.Clear();
    }

    /// <summary>Forgets the types that a new component fits.</summary>
    public static void Forget(Component it)
    {
        if (missing.Count == 0)
            return;
        var type = it.GetType();
        if (!fits.TryGetValue(type, out bool isWanted))
            fits[type] = isWanted = missing.Any(kind => kind.IsAssignableFrom(type));
        if (!isWanted)
            return;
        missing.RemoveWhere(kind => kind.IsAssignableFrom(type));
        fits.Clear();
    }

    static readonly HashSet<Type> missing = [];

    // Whether a type of component fits one of the missing ones.
    static readonly Dictionary<Type, bool> fits = [];
}

namespace Vimra.Engine;

/// <summary>
/// Caches the types of components that were searched for and don't exist, until one is created. Searching a whole lobby takes
/// milliseconds, and many callers ask again and again.
/// </summary>
internal static class NotFoundCache
{
    public static bool Has(Type kind) => kinds.Contains(kind);

    public static void Add(Type kind)
    {
        kinds.Add(kind);
        known.Clear();
    }

    /// <summary>Forgets the types that a new component fits.</summary>
    public static void Forget(Component it)
    {
        if (kinds.Count == 0)
            return;
        var type = it.GetType();
        if (!known.TryGetValue(type, out bool isWanted))
            known[type] = isWanted = kinds.Any(kind => kind.IsAssignableFrom(type));
        if (!isWanted)
            return;
        kinds.RemoveWhere(kind => kind.IsAssignableFrom(type));
        known.Clear();
    }

    static readonly HashSet<Type> kinds = [];

    // Whether a type of component fits one of these kinds.
    static readonly Dictionary<Type, bool> known = [];
}

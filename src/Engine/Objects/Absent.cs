namespace Vimra.Engine;

/// <summary>
/// Kinds of components that were looked for and are nowhere, until one of them is created: looking through a whole lobby takes
/// milliseconds, and many ask again and again.
/// </summary>
internal static class Absent
{
    public static bool Has(Type kind) => kinds.Contains(kind);

    public static void Add(Type kind)
    {
        kinds.Add(kind);
        known.Clear();
    }

    /// <summary>A component has come into the world.</summary>
    public static void Take(Component it)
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

    // Whether a type of component is one of these kinds.
    static readonly Dictionary<Type, bool> known = [];
}

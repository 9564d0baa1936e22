namespace Vimra.Game;

/// <summary>Puts rows that belong together into one list, in their order.</summary>
public static class TableGroups
{
    public static OrderedDictionary<TKey, List<T>> InGroups<TKey, T>(this IEnumerable<T> rows, Func<T, TKey> key)
        where TKey : notnull => rows.InGroups(key, static row => row);

    /// <summary>Puts one value of each row into the list of its group, such as the ids of the rows.</summary>
    public static OrderedDictionary<TKey, List<TValue>> InGroups<TKey, T, TValue>(
        this IEnumerable<T> rows,
        Func<T, TKey> key,
        Func<T, TValue> value
    )
        where TKey : notnull
    {
        var groups = new OrderedDictionary<TKey, List<TValue>>();
        foreach (var row in rows)
            groups.GetOrAdd(key(row)).Add(value(row));
        return groups;
    }

    /// <summary>The entry of a key, which is added if there is none.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> all, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (!all.TryGetValue(key, out var value))
            all.Add(key, value = new TValue());
        return value;
    }
}

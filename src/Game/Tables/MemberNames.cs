using System.Collections.Concurrent;
using System.Globalization;

namespace Vimra.Game;

/// <summary>The members of an enum by name, without the last one, "Max", which only counts the others.</summary>
sealed class MemberNames
{
    public static MemberNames Of(Type type) => known.GetOrAdd(type, static t => new MemberNames(t));

    /// <summary>Finds a member by its name alone; null for anything else, such as a number.</summary>
    public static T? Named<T>(string name)
        where T : struct, Enum => Of(typeof(T)).byName.TryGetValue(name, out object? member) ? (T)member : null;

    static readonly ConcurrentDictionary<Type, MemberNames> known = new();

    readonly Dictionary<string, object>.AlternateLookup<ReadOnlySpan<char>> byName;
    readonly Dictionary<int, object> byNumber = [];

    MemberNames(Type type)
    {
        var names = new Dictionary<string, object>(StringComparer.Ordinal);
        var members = Enum.GetValues(type);
        int i = 0;
        foreach (string name in Enum.GetNames(type))
        {
            object member = members.GetValue(i++)!;
            if (name.Equals("max", StringComparison.OrdinalIgnoreCase))
                continue;
            names.Add(name, member);
            byNumber.TryAdd(Convert.ToInt32(member, CultureInfo.InvariantCulture), member);
        }
        byName = names.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    /// <summary>Finds a member by its name or its number; null if there is none.</summary>
    public object? Find(ReadOnlySpan<char> cell)
    {
        if (cell.Contains(' '))
            cell = cell.ToString().Replace(" ", "");
        return byName.TryGetValue(cell, out object? member) ? member
            : int.TryParse(cell, CultureInfo.InvariantCulture, out int number) ? byNumber.GetValueOrDefault(number)
            : null;
    }
}

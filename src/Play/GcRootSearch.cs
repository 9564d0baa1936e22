using System.Reflection;

namespace Vimra.Play;

/// <summary>Finds out by which static field, and on which way from there, something is kept in memory.</summary>
static class GcRootSearch
{
    /// <summary>
    /// The shortest way, such as "Service.found > UIShop.lobby"; an empty text when only a running method knows it.
    /// </summary>
    public static string WayTo(object wanted)
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var open = new Queue<(object At, Step Way)>();
        foreach (var field in Roots())
            if (field.GetValue(null) is { } value)
                Add(value, new(null, $"{field.DeclaringType!.Name}.{field.Name}"));
        while (open.TryDequeue(out var it))
        {
            if (ReferenceEquals(it.At, wanted))
                return it.Way.ToString();
            if (it.At is Array all)
            {
                if (!all.GetType().GetElementType()!.IsPrimitive)
                    foreach (object? entry in all)
                        Add(entry, it.Way);
                continue;
            }
            for (var type = it.At.GetType(); type is not null; type = type.BaseType)
                foreach (var field in type.GetFields(Own | BindingFlags.Instance))
                    if (!field.FieldType.IsPrimitive && !field.FieldType.IsPointer && !field.FieldType.IsByRefLike)
                        Add(field.GetValue(it.At), new(it.Way, $"{it.At.GetType().Name}.{field.Name}"));
        }
        return "";

        void Add(object? value, Step way)
        {
            if (value is not (null or string or Type or Pointer or WeakReference) && seen.Add(value))
                open.Enqueue((value, way));
        }
    }

    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    // Generic classes have their fields once for each use, which nobody lists: those in use are found by their name.
    static IEnumerable<FieldInfo> Roots() =>
        from assembly in AppDomain.CurrentDomain.GetAssemblies()
        where assembly.GetName().Name!.StartsWith("Vimra")
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters
        from used in (Type[])[type, .. Bases(type)]
        from field in used.GetFields(Own | BindingFlags.Static)
        where !field.IsLiteral && !field.FieldType.IsByRefLike
        select field;

    static IEnumerable<Type> Bases(Type type)
    {
        for (var above = type.BaseType; above is { IsGenericType: true }; above = above.BaseType)
            yield return above;
    }

    sealed record Step(Step? Before, string Name)
    {
        public override string ToString() => Before is null ? Name : $"{Before} > {Name}";
    }
}

using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// Creates components of one class and copies their fields. The code for this is compiled when the first one is copied.
/// </summary>
internal sealed class CopyPlan(Type type)
{
    public static CopyPlan Of(Type type) => plans.GetOrAdd(type, static t => new CopyPlan(t));

    public Component Make() => (Component)Activator.CreateInstance(type, nonPublic: true)!;

    public void Fill(Component from, Component to, Copy copy) => (fill ??= Compile())(from, to, copy);

    static readonly ConcurrentDictionary<Type, CopyPlan> plans = new();

    Action<Component, Component, Copy>? fill;

    Action<Component, Component, Copy> Compile()
    {
        var from = Expression.Parameter(typeof(Component));
        var to = Expression.Parameter(typeof(Component));
        var copy = Expression.Parameter(typeof(Copy));
        var source = Expression.Variable(type);
        var target = Expression.Variable(type);
        var steps = new List<Expression>
        {
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        };
        foreach (var field in CopiedFields(type))
            steps.Add(CopyField(field, source, target, copy));
        steps.Add(Expression.Empty());
        return Expression
            .Lambda<Action<Component, Component, Copy>>(Expression.Block([source, target], steps), from, to, copy)
            .Compile();
    }

    static IEnumerable<FieldInfo> CopiedFields(Type type)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (var field in at.GetFields(own))
                if (IsCopied(field))
                    yield return field;
    }

    static bool IsCopied(FieldInfo field)
    {
        if (field.IsDefined(typeof(NotCopiedAttribute)))
            return false;
        if (!field.IsPublic && !field.IsDefined(typeof(CopiedAttribute)))
            return false;
        if (typeof(ITakesCopy).IsAssignableFrom(field.FieldType))
            return true;
        return !field.IsInitOnly
            && !typeof(Delegate).IsAssignableFrom(field.FieldType)
            && (Nullable.GetUnderlyingType(field.FieldType) ?? field.FieldType) != typeof(Routine)
            && field.FieldType != typeof(Tween);
    }

    /// <summary>The code that copies one field.</summary>
    static Expression CopyField(FieldInfo field, Expression source, Expression target, Expression copy)
    {
        var value = Expression.Field(source, field);
        var place = Expression.Field(target, field);
        var type = field.FieldType;
        if (typeof(ITakesCopy).IsAssignableFrom(type))
            return Call(nameof(Take), [], value, place, copy);
        if (type.IsValueType || type == typeof(string))
            return Expression.Assign(place, value);
        if (type.IsArray && type.GetArrayRank() == 1)
            return Expression.Assign(place, Call(nameof(Array), [type.GetElementType()!], value, copy));
        if (type.IsGenericType && type.GetGenericTypeDefinition() is { } open)
        {
            var of = type.GetGenericArguments();
            if (open == typeof(List<>))
                return Expression.Assign(place, Call(nameof(List), of, value, copy));
            if (open == typeof(HashSet<>))
                return Expression.Assign(place, Call(nameof(Set), of, value, copy));
            if (open == typeof(Dictionary<,>))
                return Expression.Assign(place, Call(nameof(Map), of, value, copy));
        }
        // A field of another sealed class never holds an engine object, so there is nothing to look for in the copy.
        if (type.IsSealed && !typeof(EngineObject).IsAssignableFrom(type))
            return Expression.Assign(place, value);
        return Expression.Assign(place, Expression.Call(copy, nameof(Copy.Of), [type], value));
    }

    static MethodCallExpression Call(string method, Type[] of, params Expression[] values) =>
        Expression.Call(typeof(CopyPlan), method, of.Length == 0 ? null : of, values);

    static void Take(ITakesCopy? from, ITakesCopy? to, Copy copy)
    {
        if (from is not null)
            to?.TakeFrom(from, copy);
    }

    /// <summary>An entry of a copied list: an engine object inside the tree gives way to its copy.</summary>
    static T Entry<T>(T value, Copy copy) => value is EngineObject it ? (T)(object)copy.Of(it) : value;

    static T[]? Array<T>(T[]? from, Copy copy)
    {
        // An empty array can't change, so it is shared.
        if (from is null or [])
            return from;
        var to = (T[])from.Clone();
        if (!typeof(T).IsValueType)
            for (int i = 0; i < to.Length; i++)
                to[i] = Entry(to[i], copy);
        return to;
    }

    static List<T>? List<T>(List<T>? from, Copy copy)
    {
        if (from is null)
            return null;
        var to = new List<T>(from.Count);
        foreach (var it in from)
            to.Add(Entry(it, copy));
        return to;
    }

    static HashSet<T>? Set<T>(HashSet<T>? from, Copy copy) =>
        from is null ? null : new HashSet<T>(from.Select(it => Entry(it, copy)), from.Comparer);

    static Dictionary<TKey, TValue>? Map<TKey, TValue>(Dictionary<TKey, TValue>? from, Copy copy)
        where TKey : notnull
    {
        if (from is null)
            return null;
        var to = new Dictionary<TKey, TValue>(from.Count, from.Comparer);
        foreach (var (key, value) in from)
            to.Add(Entry(key, copy), Entry(value, copy));
        return to;
    }
}

/// <summary>
/// Marks a public field that isn't copied and starts anew in a copy. Without it, arrays, lists, sets and dictionaries are copied
/// with their entries. Mark collections of other classes, and those inside another one: they would be shared with the original.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>
/// Marks a private field that is copied like a public one. On an auto property it is written <c>[field: Copied]</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CopiedAttribute : Attribute;

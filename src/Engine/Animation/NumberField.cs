using System.Linq.Expressions;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>A number field or property of a component, reached without reflection each time.</summary>
internal sealed class NumberField
{
    readonly Component on;
    readonly Access access;

    NumberField(Component on, Access access)
    {
        this.on = on;
        this.access = access;
    }

    public float Read() => access.Get(on);

    public void Write(float value) => access.Set(on, value);

    /// <summary>Finds "Class.Field", or a field of this name on any component of the node.</summary>
    public static NumberField? Find(Node node, string name)
    {
        int dot = name.IndexOf('.');
        foreach (var it in node.Components)
        {
            if (dot >= 0 && it.GetType().Name != name[..dot])
                continue;
            if (Access.Of(it.GetType(), name[(dot + 1)..]) is { } access)
                return new NumberField(it, access);
        }
        Log.Once(LogKind.Warning, $"A clip moves the field \"{name}\", which \"{node.Path}\" does not have.");
        return null;
    }

    /// <summary>Reads and writes one field of a type. Made once for all its components, because compiling takes long.</summary>
    sealed record Access(Func<Component, float> Get, Action<Component, float> Set)
    {
        static readonly Dictionary<(Type, string), Access?> known = [];

        /// <summary>Null if the type has no such field, or it is no number.</summary>
        public static Access? Of(Type type, string name)
        {
            if (!known.TryGetValue((type, name), out var access))
                known[(type, name)] = access = Make(type, name);
            return access;
        }

        static Access? Make(Type type, string name)
        {
            const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
            var on = Expression.Parameter(typeof(Component));
            var value = Expression.Parameter(typeof(float));
            var typed = Expression.Convert(on, type);
            MemberExpression? place =
                type.GetField(name, any) is { } field ? Expression.Field(typed, field)
                : type.GetProperty(name, any) is { CanWrite: true } property ? Expression.Property(typed, property)
                : null;
            if (place is null || !(place.Type.IsPrimitive || place.Type.IsEnum) || place.Type == typeof(bool))
                return null;
            return new Access(
                Expression.Lambda<Func<Component, float>>(Expression.Convert(place, typeof(float)), on).Compile(),
                Expression
                    .Lambda<Action<Component, float>>(
                        Expression.Assign(place, Expression.Convert(value, place.Type)),
                        on,
                        value
                    )
                    .Compile()
            );
        }
    }
}

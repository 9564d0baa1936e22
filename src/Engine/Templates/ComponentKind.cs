using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>The members that files can set on a class of components, and the fields that nodes fill.</summary>
internal sealed class ComponentKind
{
    public static ComponentKind Of(Type type) => known.GetOrAdd(type, static t => new ComponentKind(t));

    /// <summary>The component class that a tag names; null when there is none.</summary>
    public static Type? Named(string tag)
    {
        lock (assemblies)
        {
            if (assemblies.Count == 0)
                AddAssembly(typeof(Component).Assembly);
            return types.GetValueOrDefault(tag);
        }
    }

    /// <summary>Makes the components of an assembly known to files.</summary>
    public static void AddAssembly(Assembly assembly)
    {
        lock (assemblies)
        {
            if (assembly != typeof(Component).Assembly && assemblies.Count == 0)
                AddAssembly(typeof(Component).Assembly);
            if (!assemblies.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
                if (type.IsSubclassOf(typeof(Component)) && !type.IsGenericTypeDefinition)
                    types[TagOf(type)] = type;
        }
    }

    /// <summary>The tag of a class: its name, or "Owner.Name" if it belongs to another class.</summary>
    public static string TagOf(Type type) =>
        type.DeclaringType is { } owner ? TagOf(owner) + "." + type.Name : type.Name;

    public Type Type { get; }

    /// <summary>The fields that nodes fill, by name.</summary>
    public IReadOnlyDictionary<string, BoundField> Fields => fields;

    public bool IsHolder { get; }
    public bool IsSceneSingleton { get; }
    public Type[] Needs { get; }

    /// <summary>The field or property that an attribute writes, whatever its capitals.</summary>
    public MemberInfo? Member(string name) => members.GetValueOrDefault(name);

    /// <summary>Members are set in this order, however a file writes them: first those that others build on.</summary>
    public int OrderOf(MemberInfo member) => order.IndexOf(member);

    /// <summary>
    /// The method that files can call by this name; null if there is none. The class itself comes before its bases. In the
    /// engine's classes only public methods count.
    /// </summary>
    /// <param name="hasArgument">Whether the method must have a parameter. Otherwise one without is preferred.</param>
    public MethodInfo? Method(string name, bool hasArgument)
    {
        const BindingFlags any =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = Type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            bool isEngine = at.Assembly == typeof(Component).Assembly;
            var found = at.GetMethods(any)
                .Where(it => it.Name == name && (it.IsPublic || !isEngine))
                .Where(it => it.GetParameters().Length is var count && (count == 1 || count == 0 && !hasArgument))
                .MinBy(it => it.GetParameters().Length);
            if (found is not null)
                return found;
        }
        return null;
    }

    static readonly ConcurrentDictionary<Type, ComponentKind> known = new();
    static readonly HashSet<Assembly> assemblies = [];
    static readonly Dictionary<string, Type> types = new(StringComparer.Ordinal);

    readonly Dictionary<string, BoundField> fields = new(StringComparer.Ordinal);
    readonly Dictionary<string, MemberInfo> members = new(StringComparer.OrdinalIgnoreCase);
    readonly List<MemberInfo> order = [];

    ComponentKind(Type type)
    {
        Type = type;
        IsHolder = type.IsDefined(typeof(HolderAttribute), true);
        IsSceneSingleton = type.IsDefined(typeof(SceneSingletonAttribute), true);
        Needs = [.. type.GetCustomAttributes<NeedsAttribute>(true).SelectMany(it => it.Components)];
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public;
        var nullability = new NullabilityInfoContext();
        foreach (var field in type.GetFields(any))
        {
            Add(field);
            if (BoundField.Of(field, nullability) is { } bound)
                fields[field.Name] = bound;
        }
        foreach (var property in type.GetProperties(any))
            if (property.CanWrite || typeof(ITakesCopy).IsAssignableFrom(property.PropertyType))
                Add(property);
    }

    void Add(MemberInfo member)
    {
        order.Add(member);
        members[member.Name] = member;
        if (member.GetCustomAttribute<XmlNameAttribute>() is { } written)
            members[written.Name] = member;
    }
}

/// <summary>A field that takes a node, a component of one, or several.</summary>
/// <param name="Wants">The type of what fills the field; in an array or a list that of each entry.</param>
/// <param name="MayBeOpen">Whether the field may stay empty, because it is nullable or filled by code.</param>
internal sealed record BoundField(FieldInfo Field, Type Wants, bool IsMany, bool MayBeOpen)
{
    public string Name => Field.Name;

    public static BoundField? Of(FieldInfo field, NullabilityInfoContext nullability)
    {
        var type = field.FieldType;
        var wants =
            type.IsArray ? type.GetElementType()!
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
            : type;
        if (field.IsInitOnly || wants != typeof(Node) && !typeof(Component).IsAssignableFrom(wants))
            return null;
        bool open =
            field.IsDefined(typeof(NotCopiedAttribute))
            || nullability.Create(field).WriteState == NullabilityState.Nullable;
        return new BoundField(field, wants, wants != type, open);
    }

    /// <summary>"obj", "rect", "txt" and the like mean the component's own node where no node below has the name.</summary>
    public bool MeansItself =>
        !IsMany
        && Name.Replace("m_", "").ToLowerInvariant() is "obj" or "tran" or "rect" or "txt" or "img" or "btn" or "group";

    public void Fill(Component on, IReadOnlyList<EngineObject> with)
    {
        if (!IsMany)
        {
            Field.SetValue(on, with.Count > 0 ? with[0] : null);
            return;
        }
        // An empty list is left as it is, with the room that its class has given it.
        if (with.Count == 0 && Field.GetValue(on) is ICollection { Count: 0 })
            return;
        var all = Array.CreateInstance(Wants, with.Count);
        for (int i = 0; i < with.Count; i++)
            all.SetValue(with[i], i);
        Field.SetValue(on, Field.FieldType.IsArray ? all : Activator.CreateInstance(Field.FieldType, all));
    }
}

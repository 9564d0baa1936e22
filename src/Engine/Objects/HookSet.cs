using System.Collections.Concurrent;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>The hooks of a component. Each name with "On" before it is that of the method.</summary>
[Flags]
internal enum Hook
{
    None = 0,
    Created = 1,
    FirstActive = 2,
    Enabled = 4,
    Started = 8,
    Update = 16,
    LateUpdate = 32,
    Disabled = 64,
    Destroyed = 128,
}

/// <summary>The hooks that a class of components overrides. The others are never called and cost nothing.</summary>
internal sealed class HookSet
{
    public readonly bool IsPooled;

    public static HookSet Of(Type type) => known.GetOrAdd(type, static t => new HookSet(t));

    public bool Has(Hook hook) => (hooks & hook) != 0;

    static readonly ConcurrentDictionary<Type, HookSet> known = new();

    readonly Hook hooks;

    HookSet(Type type)
    {
        IsPooled = type.IsDefined(typeof(PooledAttribute), true);
        foreach (var hook in Enum.GetValues<Hook>())
            if (hook != Hook.None && Overrides(type, "On" + hook))
                hooks |= hook;
    }

    static bool Overrides(Type type, string method)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return type.GetMethod(method, any, Type.EmptyTypes)!.DeclaringType != typeof(Component);
    }
}

/// <summary>
/// Marks components that are reused. They lose their delayed calls and tweens when they are hidden, so that none hits the next
/// user.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PooledAttribute : Attribute;

using System.Diagnostics.CodeAnalysis;

namespace Vimra.Engine;

/// <summary>What nodes and components have in common: once destroyed, they equal <c>null</c> at once.</summary>
public abstract class EngineObject
{
    /// <summary>Running number of creation: hooks and updates go in this order.</summary>
    internal readonly long Serial = ++created;

    static long created;

    // Set while it is being copied: its counterpart in the new tree.
    internal EngineObject? Twin;

    public bool IsDestroyed { get; internal set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Serial.GetHashCode();
}

public static class EngineObjects
{
    /// <summary>The object, or a real <c>null</c> once it is destroyed: after it <c>?.</c> and <c>??</c> are safe.</summary>
    public static T? OrNull<T>(this T? it)
        where T : EngineObject => it is null || it.IsDestroyed ? null : it;

    public static bool IsAlive([NotNullWhen(true)] this EngineObject? it) => it is not null && !it.IsDestroyed;
}

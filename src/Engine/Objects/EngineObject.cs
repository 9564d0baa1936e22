using System.Diagnostics.CodeAnalysis;

namespace Vimra.Engine;

/// <summary>The base of nodes and components. A destroyed object equals <c>null</c> at once.</summary>
public abstract class EngineObject
{
    /// <summary>The number of the object in the order of creation. Hooks and updates are called in this order.</summary>
    internal readonly long Serial = ++created;

    static long created;

    // The copy of this object, set only while its tree is being copied.
    internal EngineObject? Twin;

    public bool IsDestroyed { get; internal set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null || a.IsDestroyed) && (b is null || b.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    // Unlike ==, this doesn't change when an object is destroyed: collections still have to find it, to remove it.
    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Serial.GetHashCode();
}

public static class EngineObjects
{
    /// <summary>
    /// The object, or a real <c>null</c> if it is destroyed, so that <c>?.</c> and <c>??</c> work on the result.
    /// </summary>
    public static T? OrNull<T>(this T? it)
        where T : EngineObject => it is null || it.IsDestroyed ? null : it;

    public static bool IsAlive([NotNullWhen(true)] this EngineObject? it) => it is not null && !it.IsDestroyed;
}

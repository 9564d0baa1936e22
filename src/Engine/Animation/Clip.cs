using System.Numerics;

namespace Vimra.Engine;

/// <summary>The properties of a node that a clip can move.</summary>
public enum Channel : byte
{
    Position,
    X,
    Y,
    Z,
    Euler,
    Scale,
    Anchored,
    Size,
    Alpha,
    Color,

    /// <summary>Whether the node is shown: for values above 0.5 it is. It changes at a key, not on the way there.</summary>
    Active,

    /// <summary>A number field or property of a component, named by the track.</summary>
    Field,
}

/// <summary>A value at a time in seconds; the ease leads to it from the key before.</summary>
/// <param name="Value">As many of its numbers count as the channel has, from x on.</param>
public readonly record struct ClipKey(float Time, Vector4 Value, Ease Ease = Ease.Linear);

/// <summary>One moved property of one node below the animator.</summary>
public sealed class Track
{
    /// <summary>The node's path below the animator; empty for its own.</summary>
    public string Path { get; init; } = "";

    public Channel Channel { get; init; }

    /// <summary>For <see cref="Channel.Field"/>: "Image.Fill", or a field of any component there.</summary>
    public string Field { get; init; } = "";

    public required ClipKey[] Keys { get; init; }

    /// <summary>The value at a time; before the first key and behind the last one it stays as there.</summary>
    public Vector4 At(float time)
    {
        var keys = Keys;
        // Most tracks have two or three keys, so a search from the start is the quickest.
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys[0].Value;
        if (next == keys.Length)
            return keys[^1].Value;
        ref readonly var a = ref keys[next - 1];
        if (Channel == Channel.Active)
            return a.Value;
        ref readonly var b = ref keys[next];
        return a.Value + (b.Value - a.Value) * b.Ease.At((time - a.Time) / (b.Time - a.Time));
    }
}

/// <summary>Calls a method that is marked <see cref="ClipEventAttribute"/> on the animator's node.</summary>
/// <param name="Argument">The text from which the method's argument is read.</param>
public readonly record struct ClipEvent(float Time, string Method, string? Argument = null);

/// <summary>Marks a method that events of clips may call by its name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventAttribute : Attribute;

/// <summary>A movement with a name, which is also the name of its state.</summary>
public sealed class Clip
{
    public required string Name { get; init; }

    /// <summary>Seconds at full speed.</summary>
    public float Length { get; init; }

    /// <summary>Whether the clip begins anew at its end, until something else is played.</summary>
    public bool Loops { get; init; }

    /// <summary>The state that follows when this one has ended; null if the last pose stays.</summary>
    public string? Next { get; init; }

    /// <summary>
    /// The value of a parameter that begins the clip, such as "Step=2", "Pause" for any but 0, or "Pause=false" for 0; null if
    /// only its name plays it.
    /// </summary>
    public string? When { get; init; }

    public Track[] Tracks { get; init; } = [];

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; init; } = [];
}

/// <summary>The clips of an animator; shared by all copies of a template.</summary>
public sealed class ClipSet
{
    public static readonly ClipSet Empty = new([]);

    /// <summary>In the order of the file.</summary>
    public Clip[] Clips { get; }

    public ClipSet(IEnumerable<Clip> clips)
    {
        Clips = [.. clips];
        foreach (var clip in Clips)
            if (!byName.TryAdd(clip.Name, clip))
                Log.Error($"There are two clips \"{clip.Name}\".");
    }

    /// <summary>These clips and others, which replace those of the same name.</summary>
    public ClipSet With(ClipSet others) =>
        Clips.Length == 0 ? others : new ClipSet(Clips.Where(it => others.Find(it.Name) is null).Concat(others.Clips));

    public Clip? Find(string name) => byName.GetValueOrDefault(name);

    readonly Dictionary<string, Clip> byName = new(StringComparer.Ordinal);
}

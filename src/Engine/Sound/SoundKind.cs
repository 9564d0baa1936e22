using System.Collections.Concurrent;

namespace Vimra.Engine;

/// <summary>Sounds that are counted together, such as explosions: of too many only the loudest are heard.</summary>
internal sealed class SoundKind
{
    public int Most = int.MaxValue;

    /// <summary>The number of its voices that the mixer has ranked so far.</summary>
    public int Ranked;

    /// <summary>The kind of this name; null for an empty one.</summary>
    public static SoundKind? Of(string name) =>
        name.Length == 0 ? null : all.GetOrAdd(name, static _ => new SoundKind());

    static readonly ConcurrentDictionary<string, SoundKind> all = new();
}

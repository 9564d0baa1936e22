namespace Vimra.Packer;

/// <summary>Sounds that share a material.</summary>
public abstract class EffectFamily
{
    public abstract IEnumerable<SoundEffect> Effects { get; }

    /// <summary>
    /// Several forms of a sound that is heard too often to be always the same: the plain one, which is number 0, and those whose
    /// names end on 01, 02 …
    /// </summary>
    protected static IEnumerable<SoundEffect> Variants(string name, double loudness, int count, Func<int, Wave> make) =>
        Enumerable
            .Range(0, count + 1)
            .Select(i => new SoundEffect(i == 0 ? name : $"{name}{i:00}", loudness, () => make(i)));
}

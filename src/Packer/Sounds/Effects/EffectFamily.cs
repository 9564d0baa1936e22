namespace Vimra.Packer;

/// <summary>Sounds that share a material.</summary>
public abstract class EffectFamily
{
    public abstract IEnumerable<SoundEffect> Effects { get; }
}

namespace Vimra.Packer.Sounds;

/// <summary>Sounds that share a material.</summary>
public abstract class Family
{
    public abstract IEnumerable<Effect> Effects { get; }
}

namespace Vimra.Packer;

/// <summary>The low waves of the glass tide, where it ran out before it stopped.</summary>
public sealed class Shallows : Swell
{
    public override int Seed => 162;
    protected override double[] Waves => [1, 1.6, 0.8, 1.4, 1];
}

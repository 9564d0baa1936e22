namespace Vimra.Packer;

/// <summary>The same where the tide ran out before it stopped.</summary>
public sealed class Shallows : Swell
{
    public override int Seed => 162;
    protected override double[] Waves => [1, 1.6, 0.8, 1.4, 1];
}

namespace Vimra.Packer;

/// <summary>Solace without its melody, for the rounds in between: a tune heard every minute grows tiring.</summary>
public sealed class SolaceRestMusic : SolaceMusic
{
    public override double Loudness => base.Loudness - 2;

    public override Song Write() => base.Write().Without(Instruments.Singer, Instruments.Keys, Instruments.Bell);
}

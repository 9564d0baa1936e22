namespace Vimra.Packer;

/// <summary>Vigil without its melody, for the rounds in between: a tune heard every minute grows tiring.</summary>
public sealed class VigilRestMusic : VigilMusic
{
    public override double Loudness => base.Loudness - 2;

    public override Song Write() => base.Write().Without(Instruments.Singer, Instruments.Bell);
}

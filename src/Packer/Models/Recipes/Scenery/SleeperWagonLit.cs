namespace Vimra.Packer;

/// <summary>A <see cref="SleeperWagon"/> with its lamps on: somebody is at home.</summary>
public sealed class SleeperWagonLit : SleeperWagon
{
    public override Palette Palette =>
        base.Palette with
        {
            Glow = new(0.85f, 0.5f, 0.2f),
            Lamp = new(0.85f, 0.5f, 0.2f),
        };
}

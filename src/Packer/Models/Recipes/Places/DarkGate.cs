namespace Vimra.Packer;

/// <summary>The same gate on the dark side.</summary>
public sealed class DarkGate : Gate
{
    public override Palette Palette => Bronze;
}

namespace Vimra.Packer;

/// <summary>The same bay on the dark side: only the palette differs.</summary>
public sealed class DarkHangar : Hangar
{
    public override Palette Palette => Bronze;
}

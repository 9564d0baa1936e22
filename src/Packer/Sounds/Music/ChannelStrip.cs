namespace Vimra.Packer;

/// <summary>
/// Where a part stands in the mix: its gain, left (-1) to right (1), its share of the room and of the echo. With a
/// width, two takes stand on both sides.
/// </summary>
public sealed record ChannelStrip(double Gain, double Pan = 0, double Room = 0.3, double Echo = 0, double Width = 0);

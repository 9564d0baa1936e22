namespace Vimra.Packer;

/// <summary>How a part is mixed.</summary>
/// <param name="Gain">The loudness, as a factor of what the instrument gives.</param>
/// <param name="Pan">The place, from -1 on the left to 1 on the right.</param>
/// <param name="Room">The share that goes into the room, from 0 to 1.</param>
/// <param name="Echo">The share that goes into the echo, from 0 to 1.</param>
/// <param name="Width">
/// With a width, two takes of the part are played, this far to the left and to the right of <paramref name="Pan"/>; 0 for one
/// take.
/// </param>
public sealed record ChannelStrip(double Gain, double Pan = 0, double Room = 0.3, double Echo = 0, double Width = 0);

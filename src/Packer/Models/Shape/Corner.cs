namespace Vimra.Packer;

/// <summary>
/// A corner of an outline. Round 0 is a crisp edge with a fine bevel, 1 a full curve, <see cref="Soft"/>
/// a single smoothly shaded point. <paramref name="Face"/> coats the face that follows the corner.
/// </summary>
public readonly record struct Corner(float X, float Y, float Round = 0, Coat Face = Coat.Same)
{
    public const float Soft = -1;
}

using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// Where an outline stands in space: its point (x, y) lies at Origin + x * AxisX + y * AxisY.
/// The surface passes smoothly through a station unless it has an edge: there the form breaks and goes on
/// in the given coat.
/// </summary>
public readonly record struct Station(Vector3 Origin, Vector3 AxisX, Vector3 AxisY, Coat? Edge = null)
{
    public Vector3 At(Corner corner) => Origin + corner.X * AxisX + corner.Y * AxisY;

    /// <summary>The station drawn together towards a point of the outline, to close an end.</summary>
    public Station Shrunk(float scale, Vector2 around) =>
        new(Origin + (1 - scale) * (around.X * AxisX + around.Y * AxisY), AxisX * scale, AxisY * scale, Coat.Same);
}

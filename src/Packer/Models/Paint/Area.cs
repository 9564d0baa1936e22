using System.Numerics;

namespace Vimra.Packer;

/// <summary>Signed distance in metres from the edge of a painted area: negative inside.</summary>
public delegate float Area(Vector3 point);

/// <summary>Shapes for paint. The ship is symmetrical, so x counts from the middle outwards.</summary>
public static class Areas
{
    /// <summary>A band across the ship that leans backwards (or forwards) towards the wing tips.</summary>
    public static Area Band(double front, double back, double lean = 0) =>
        p =>
        {
            float z = p.Z + (float)lean * MathF.Abs(p.X),
                middle = (float)(front + back) / 2,
                half = (float)(front - back) / 2;
            return (MathF.Abs(z - middle) - half) / MathF.Sqrt(1 + (float)(lean * lean));
        };

    public static Area Below(double y) => p => p.Y - (float)y;

    public static Area Or(this Area a, Area b) => p => MathF.Min(a(p), b(p));
}

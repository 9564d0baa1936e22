using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Moves, turns and stretches points of a plane. The first row gives the new x, the second one the new y; the last column moves.
/// </summary>
public readonly record struct Matrix2x3(float m00, float m01, float m02, float m10, float m11, float m12)
{
    /// <summary>Maps a rectangle to the square from 0 to 1, turned about its middle.</summary>
    /// <param name="angle">Radians.</param>
    public static Matrix2x3 Turned(Area area, float angle)
    {
        var (s, c) = MathF.SinCos(angle);
        float x = -0.5f - area.X / area.Width,
            y = -0.5f - area.Y / area.Height;
        return new(
            c / area.Width,
            -s / area.Height,
            x * c - y * s + 0.5f,
            s / area.Width,
            c / area.Height,
            x * s + y * c + 0.5f
        );
    }

    /// <summary>
    /// Maps a rectangle to the square from 0 to 1 without a turn. With a scale above 1 it fills only a part of the square.
    /// </summary>
    public static Matrix2x3 Scaled(Area area, float scale = 1) =>
        new(1 / (area.Width * scale), 0, -area.X / area.Width, 0, 1 / (area.Height * scale), -area.Y / area.Height);

    public static Vector2 operator *(Matrix2x3 m, Vector2 p) =>
        new(m.m00 * p.X + m.m01 * p.Y + m.m02, m.m10 * p.X + m.m11 * p.Y + m.m12);

    /// <summary>Applies the matrix without its turn.</summary>
    public static Vector2 ScaleMul(Matrix2x3 m, Vector2 v) => new(m.m00 * v.X + m.m02, m.m11 * v.Y + m.m12);
}

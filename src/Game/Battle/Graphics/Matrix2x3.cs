/*
 * Applies a 2D linear map and a shift in one step, with the shift in m02 and m12.
 */
using System.Numerics;

namespace Vimra.Game;

/// <summary>Moves, turns and stretches points of a plane.</summary>
public readonly record struct Matrix2x3(float m00, float m01, float m02, float m10, float m11, float m12)
{
    /// <summary>
    /// The shift is added unscaled, so (0, 0) lands on (m02, m12).
    /// </summary>
    public static Vector2 operator *(Matrix2x3 m, Vector2 p) =>
        new(m.m00 * p.X + m.m01 * p.Y + m.m02, m.m10 * p.X + m.m11 * p.Y + m.m12);

    /// <summary>Without the turn.</summary>
    public static Vector2 ScaleMul(Matrix2x3 m, Vector2 v) => new(m.m00 * v.X + m.m02, m.m11 * v.Y + m.m12);

    /// <summary>
    /// Z is ignored.
    /// </summary>
    public static Vector2 ScaleMul(Matrix2x3 m, Vector3 v) => ScaleMul(m, new Vector2(v.X, v.Y));
}

using System.Numerics;

namespace Vimra.Game;

// Points on Bézier curves, for bullets and cameras. The curves go on for t below 0 and above 1.
public static partial class Utility
{
    public static Vector3 BezierCurve(float t, Vector3 p0, Vector3 p1) => (1 - t) * p0 + t * p1;

    public static Vector3 BezierCurvePointOne(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        BezierCurvePointOne(t, p0, p1, p2, out _);

    /// <param name="forward">The direction of the curve at that point, of any length.</param>
    public static Vector3 BezierCurvePointOne(float t, Vector3 p0, Vector3 p1, Vector3 p2, out Vector3 forward)
    {
        var a = BezierCurve(t, p0, p1);
        var b = BezierCurve(t, p1, p2);
        forward = b - a;
        return BezierCurve(t, a, b);
    }

    public static Vector3 BezierCurvePointTwo(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        BezierCurve(t, BezierCurvePointOne(t, p0, p1, p2), BezierCurvePointOne(t, p1, p2, p3));
}

using System.Numerics;

namespace Vimra.Game;

/// <summary>
/// Draws the way to a point as a curve from the point before, to show where further points belong. Enemies fly straight from
/// point to point, and the curve isn't saved.
/// </summary>
public sealed class BeizerPoint
{
    /// <summary>Pieces of the curve; below 2 it is a straight line.</summary>
    public int Count;

    // The curve's handles in the world: that of the point, and that of the point before.
    public Vector3 vecRot0;
    public Vector3 vecRot1;

    public bool IsCurved => Count > 1;

    /// <summary>Puts the handles beside both ends.</summary>
    public void Reset(Vector3 point, Vector3 before) => (vecRot0, vecRot1) = (point + Beside, before + Beside);

    /// <summary>All places of the way, from the point back to the one before.</summary>
    public IEnumerable<Vector3> Way(Vector3 point, Vector3 before)
    {
        int pieces = IsCurved ? Count : 1;
        for (int i = 0; i <= pieces; i++)
        {
            float t = (float)i / pieces;
            yield return IsCurved
                ? Utility.BezierCurvePointTwo(t, point, vecRot0, vecRot1, before)
                : Vector3.Lerp(point, before, t);
        }
    }

    static readonly Vector3 Beside = new(50, 0, 0);
}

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

    /// <summary>The handle of the point, a place in the world.</summary>
    public Vector3 vecRot0;

    /// <summary>The handle of the point before, a place in the world.</summary>
    public Vector3 vecRot1;

    public bool IsCurved => Count > 1;

    /// <summary>Puts the handles beside both ends.</summary>
    public void Reset(Vector3 point, Vector3 before) => (vecRot0, vecRot1) = (point + Beside, before + Beside);

    /// <summary>All places of the way, from the point back to the one before.</summary>
    public IEnumerable<Vector3> Way(Vector3 point, Vector3 before)
    {
        for (int i = 0; i <= Pieces; i++)
            yield return At(i, point, before);
    }

    /// <summary>Both ends of the piece in the middle of the way.</summary>
    public (Vector3 Later, Vector3 Earlier) MiddlePiece(Vector3 point, Vector3 before)
    {
        int middle = (Pieces + 1) / 2;
        return (At(middle - 1, point, before), At(middle, point, before));
    }

    static readonly Vector3 Beside = new(50, 0, 0);

    int Pieces => IsCurved ? Count : 1;

    Vector3 At(int step, Vector3 point, Vector3 before)
    {
        float t = (float)step / Pieces;
        return IsCurved
            ? Utility.BezierCurvePointTwo(t, point, vecRot0, vecRot1, before)
            : Vector3.Lerp(point, before, t);
    }
}

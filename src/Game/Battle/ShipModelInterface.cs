using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The points of a model that battles work with: where shots leave, and the ball that is hit.</summary>
public class ShipModelInterface : FieldObject
{
    /// <summary>The battle is seen from above, where another ball counts. The camera's manager sets it.</summary>
    public static bool IsTopView { get; set; }

    public Node[] tranBullet = [];
    public Node[] tranMissile = [];
    public Node[] tranTurrets = [];

    /// <summary>The middle of the ball in its own space.</summary>
    public Vector3 vec_col_center;
    public Node tranColSphere;
    public Node? tranTopViewColSphere;

    /// <summary>The ball that counts now; the other one is hidden.</summary>
    public Node GetColTran()
    {
        bool isTop = IsTopView && tranTopViewColSphere != null;
        if (isTop)
            tranColSphere.SetActive(false);
        else if (tranTopViewColSphere != null)
            tranTopViewColSphere.SetActive(false);
        return isTop ? tranTopViewColSphere! : tranColSphere;
    }

    /// <summary>Where that ball stood in its model at first.</summary>
    public Vector3 GetColOrgPosition()
    {
        var ball = GetColTran();
        ref var place = ref ball == tranColSphere ? ref org_col_localpos : ref org_coltop_localpos;
        return place ??= ball.LocalPosition;
    }

    /// <summary>Makes that ball so much larger than it was at first.</summary>
    public void SetColSize(float value)
    {
        var ball = GetColTran();
        org_col_scale ??= ball.LocalScale;
        ball.LocalScale = org_col_scale.Value * value;
    }

    Vector3? org_col_scale;
    Vector3? org_col_localpos;
    Vector3? org_coltop_localpos;
}

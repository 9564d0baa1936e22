using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The named places of a model that battles work with.</summary>
public class ShipModelInterface : FieldObject
{
    /// <summary>The battle is seen from above, where another ball can be hit. Its cameras set it.</summary>
    public static bool IsTopView { get; set; }

    // Where shots leave: muzzles, launchers, turrets.
    public Node[] tranBullet = [];
    public Node[] tranMissile = [];
    public Node[] tranTurrets = [];

    /// <summary>The ball that can be hit, and the one for the view from above. Their scale is their radius.</summary>
    public Node? tranColSphere;
    public Node? tranTopViewColSphere;

    /// <summary>The middle of that ball in its own space.</summary>
    public Vector3 vec_col_center;

    /// <summary>The ball that counts now. When the view changes it takes the place of the other one, which is hidden.</summary>
    public Node GetColTran()
    {
        bool isTop = IsTopView && tranTopViewColSphere != null;
        (Node? used, Node? other) = isTop
            ? (tranTopViewColSphere, tranColSphere)
            : (tranColSphere, tranTopViewColSphere);
        if (other != null && other.IsActive)
        {
            other.SetActive(false);
            used.OrNull()?.SetActive(true);
        }
        return used.OrNull() ?? tran;
    }

    /// <summary>Where that ball stood in its model at first.</summary>
    public Vector3 GetColOrgPosition() => FirstOf(GetColTran()).Place;

    /// <summary>Makes that ball so much larger than it was at first.</summary>
    public void SetColSize(float value)
    {
        var ball = GetColTran();
        ball.LocalScale = FirstOf(ball).Size * value;
    }

    (Vector3 Place, Vector3 Size)? firstBall;
    (Vector3 Place, Vector3 Size)? firstTopViewBall;

    (Vector3 Place, Vector3 Size) FirstOf(Node ball)
    {
        ref var first = ref ball == tranTopViewColSphere ? ref firstTopViewBall : ref firstBall;
        return first ??= (ball.LocalPosition, ball.LocalScale);
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The named places of a model that a battle uses.</summary>
public class ShipModelInterface : FieldObject
{
    /// <summary>
    /// Whether the battle is seen from above, where ships have another collision sphere. The cameras of the battle set it.
    /// </summary>
    public static bool IsTopView { get; set; }

    /// <summary>The muzzles of the guns.</summary>
    public Node[] tranBullet = [];

    /// <summary>The launchers of missiles.</summary>
    public Node[] tranMissile = [];

    /// <summary>The turrets.</summary>
    public Node[] tranTurrets = [];

    /// <summary>The collision sphere. Its scale is its radius.</summary>
    public Node? tranColSphere;

    /// <summary>The collision sphere in the view from above; null if that has none of its own.</summary>
    public Node? tranTopViewColSphere;

    /// <summary>The middle of the collision sphere in its own space.</summary>
    public Vector3 vec_col_center;

    /// <summary>The collision sphere for the current view. The other one is hidden.</summary>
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

    /// <summary>The original position of the current collision sphere.</summary>
    public Vector3 GetColOrgPosition() => FirstOf(GetColTran()).Place;

    /// <summary>Scales the current collision sphere by a factor of its original size.</summary>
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

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The shape of an enemy that shots and ships meet.
public partial class Enemy
{
    /// <summary>Half of the width that players see.</summary>
    public float HalfWidth => hull == null ? widthCol : hull.Size.X * hull.Node.Scale.X / 2;

    /// <summary>The enemy that a collision sphere belongs to; null for none.</summary>
    internal static Enemy? Of(Collider ball) =>
        ball.Node.Get<EnemyCollider>()?.shipModel.OrNull()?.enemy.OrNull()
        ?? ball.Node.Parent.OrNull()?.Get<Enemy>()
        ?? ball.Node.Parent.OrNull()?.Parent.OrNull()?.Get<Enemy>();

    /// <summary>Whether something that is drawn of the enemy lies in the box around a ship's model.</summary>
    internal bool ReachesInto(ShipModel ship)
    {
        var box = ship.Look.Model;
        Matrix4x4.Invert(ship.tranModel.Matrix, out var toShip);
        foreach (var part in shipModel!.renderers)
            if (part.IsShown && part.Mesh?.ReachesInto(box.Min, box.Max, part.Node.Matrix * toShip) == true)
                return true;
        return false;
    }

    /// <summary>The box around the model; null for a place to aim at.</summary>
    BoxCollider? hull;

    /// <summary>The same while the battle is seen from above.</summary>
    BoxCollider? hullFromAbove;

    // What is met: the boxes, or balls for a round model.
    Collider? shape;
    Collider? shapeFromAbove;

    /// <summary>The box of a round model is at most this many times as long on one side as on another.</summary>
    const float Round = 1.2f;

    // The corners of the model, and the depth of its hindmost place to aim at, in the space of the collision sphere.
    Vector3 lowest;
    Vector3 highest;
    float hindmost;

    void BuildHull(ShipModel ship)
    {
        if (ship.tranColSphere.OrNull() is not { } ball || ship.Look.OrNull()?.Model is not { } model)
            return;
        hull = ball.Add<BoxCollider>();
        lowest = InBall(model.Min);
        highest = InBall(model.Max);
        foreach (var place in ship.tranMultiTarget)
            hindmost = MathF.Min(hindmost, ball.ToLocal(place.Position).Z);
        hull.Center = (lowest + highest) / 2;
        hull.Size = highest - lowest;
        bool isRound = IsRound(hull.Size);
        shape = isRound ? BallIn(hull) : hull;
        if (ship.tranTopViewColSphere.OrNull() is { } above)
        {
            hullFromAbove = above.Add<BoxCollider>();
            float rate = ball.LocalScale.X / above.LocalScale.X;
            var size = (highest - lowest) * rate;
            // Nobody sees there how high a shot flies, so a flat hull is met as high as its sphere.
            hullFromAbove.Size = size with
            {
                Y = MathF.Max(size.Y, 2),
            };
            hullFromAbove.Center = (lowest + highest) / 2 * rate;
            shapeFromAbove = isRound ? BallIn(hullFromAbove) : hullFromAbove;
        }

        Vector3 InBall(Vector3 point) => ball.ToLocal(ship.tranModel.ToWorld(point));
    }

    static bool IsRound(Vector3 size) => Longest(size) <= Round * MathF.Min(size.X, MathF.Min(size.Y, size.Z));

    static float Longest(Vector3 size) => MathF.Max(size.X, MathF.Max(size.Y, size.Z));

    /// <summary>Replaces the box of a round model by a ball: when the model turns, ships would meet the corners beside it.</summary>
    static SphereCollider BallIn(BoxCollider box)
    {
        box.Enabled = false;
        var ball = box.Node.Add<SphereCollider>();
        ball.Center = box.Center;
        ball.Radius = Longest(box.Size) / 2;
        return ball;
    }

    /// <summary>
    /// Fits the box to the row. Items are met in their collision sphere instead, which is easier to fly into. A boss has both:
    /// its box is flat and lies behind its places to aim at, so that shots strike these first.
    /// </summary>
    void ChooseShape()
    {
        if (hull == null)
            return;
        var row = data_enemy!;
        var low = lowest;
        var high = highest;
        if (row.IsGreat)
            low.Z = high.Z = hindmost;
        hull.Center = (low + high) / 2;
        hull.Size = high - low;
        shape!.Enabled = !row.IsItem;
        shipModel!.col_sphere!.Enabled = row.IsItem || row.IsGreat;
        if (shapeFromAbove == null)
            return;
        shapeFromAbove.Enabled = !row.IsItem;
        shipModel.col_TopView_sphere!.Enabled = row.IsItem;
    }
}

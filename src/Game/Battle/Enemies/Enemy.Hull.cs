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

    /// <summary>The box around the model; null for a place to aim at.</summary>
    BoxCollider? hull;

    /// <summary>The same while the battle is seen from above.</summary>
    BoxCollider? hullFromAbove;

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
        }

        Vector3 InBall(Vector3 point) => ball.ToLocal(ship.tranModel.ToWorld(point));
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
        hull.Enabled = !row.IsItem;
        shipModel!.col_sphere!.Enabled = !hull.Enabled || row.IsGreat;
        if (hullFromAbove == null)
            return;
        hullFromAbove.Enabled = hull.Enabled;
        shipModel.col_TopView_sphere!.Enabled = !hull.Enabled;
    }
}

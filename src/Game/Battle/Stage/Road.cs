using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The flight of a ship that keeps its place: the world comes towards it, and turns about it until the next point of a road lies
/// straight ahead.
/// </summary>
/// <param name="rig">The parent of everything.</param>
/// <param name="pivot">Turns the world about the ship.</param>
/// <param name="world">Carries the points, below the pivot.</param>
sealed class Road(Node rig, Node pivot, Node world)
{
    /// <summary>Where the ship is.</summary>
    public static readonly Vector3 vecCenter = new(0, 0, StageManager.ShipZ);

    /// <summary>A factor of the speed. On the way to a point it nears that of the point.</summary>
    public float speed_rate = 1;

    /// <summary>How far the world came in this frame.</summary>
    public float moveSpeed;

    /// <summary>The whole way to the next point.</summary>
    public float point_distance;

    /// <summary>The share of that way that is done.</summary>
    public float rotSpeed;

    float cur_point_distance;

    /// <summary>Takes back all turns.</summary>
    public void Straighten()
    {
        pivot.LocalRotation = Quaternion.Identity;
        pivot.LocalPosition = vecCenter;
        world.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Turns at once until a place lies straight ahead.</summary>
    public void Face(Vector3 place) => pivot.Rotation = TurnTo(place);

    /// <summary>Begins the way to the next point.</summary>
    public void SetOff(float distance)
    {
        point_distance = MathF.Max(1, distance);
        rotSpeed = 0;
    }

    /// <summary>Comes nearer to a point. The caller decides how much of the turn to it is made.</summary>
    /// <param name="within">The node in whose coordinates the point is given.</param>
    /// <param name="way">The distance that is flown in this frame.</param>
    /// <param name="speed">The factor of the speed that the point wants.</param>
    /// <returns>The turn of the pivot as it is, and as it has to be.</returns>
    public (Quaternion Now, Quaternion Goal) Fly(Node within, Vector3 point, float way, float speed)
    {
        // The world keeps the turns that were made so far, and the pivot starts straight again.
        world.SetParent(rig);
        pivot.LocalRotation = Quaternion.Identity;
        world.SetParent(pivot);
        world.LocalScale = Vector3.One;
        var turns = (pivot.Rotation, TurnTo(within.ToWorld(point)));
        moveSpeed = way;
        world.Position -= Vector3.UnitZ * way;
        cur_point_distance = Vector3.Distance(vecCenter, within.ToWorld(point));
        speed_rate += rotSpeed * (speed - speed_rate);
        rotSpeed = Math.Clamp(1 - cur_point_distance / point_distance, 0, 1);
        return turns;
    }

    /// <summary>Whether the ship is at a place, or has just left it behind at no more than this distance.</summary>
    public bool IsReached(Vector3 place, float near) =>
        cur_point_distance < moveSpeed * 0.5f || cur_point_distance <= near && place.Z <= vecCenter.Z;

    Quaternion TurnTo(Vector3 place) => Quaternion.Inverse(Rotations.Look(place - pivot.Position));
}

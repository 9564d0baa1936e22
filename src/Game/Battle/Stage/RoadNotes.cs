using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Helps developers who make the clips that fly from point to point: logs where camera and ship are at a point, and where a clip
/// from the point before has to leave them.
/// </summary>
/// <param name="pivot">The node that turns the road about the ship.</param>
/// <param name="world">The node that carries the road.</param>
/// <param name="rig">The node in whose coordinates the clips move ship and camera.</param>
sealed class RoadNotes(Node pivot, Node world, Node rig)
{
    /// <summary>How the road lay at each point that was passed.</summary>
    readonly Dictionary<int, (Pose Pivot, Pose World)> dicBeforePoint = [];

    public void LogPoint(int point, Node eye, Node ship)
    {
        dicBeforePoint[point] = (Pose.Of(pivot), Pose.Of(world));
        LogPoses($"{point}", Pose.Of(eye).RelativeTo(rig), Pose.Of(ship).RelativeTo(rig));
    }

    /// <summary>
    /// Logs where a clip to this point has to end, and lays the road as it lay at the point before. False if that one hasn't been
    /// passed yet.
    /// </summary>
    public bool LogManoeuvre(int point, Node eye, Node ship)
    {
        if (!dicBeforePoint.TryGetValue(point - 1, out var before))
        {
            Log.Warning("Fly past the point before this one first, while points are written down.");
            return false;
        }
        var eyeGoal = Pose.Of(eye).RelativeTo(world);
        var shipGoal = Pose.Of(ship).RelativeTo(world);
        before.Pivot.ApplyTo(pivot);
        before.World.ApplyTo(world);
        LogPoses($"B{point - 1}", eyeGoal.ToWorld(world).RelativeTo(rig), shipGoal.ToWorld(world).RelativeTo(rig));
        return true;
    }

    static void LogPoses(string point, Pose eye, Pose ship) =>
        Log.Info($"{point}.CAMERA : {eye}\n{point}.SHIP : {ship}");

    readonly record struct Pose(Vector3 Place, Quaternion Rotation)
    {
        public static Pose Of(Node it) => new(it.Position, it.Rotation);

        public void ApplyTo(Node it)
        {
            it.Rotation = Rotation;
            it.Position = Place;
        }

        public Pose RelativeTo(Node it) => new(it.ToLocal(Place), Quaternion.Inverse(it.Rotation) * Rotation);

        public Pose ToWorld(Node it) => new(it.ToWorld(Place), it.Rotation * Rotation);

        public override string ToString() => $"P{Place}, R{Rotations.ToEuler(Rotation)}";
    }
}

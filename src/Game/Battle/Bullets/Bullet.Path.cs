using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The path that a skill may give a bullet: points relative to the bullet's start.
public partial class Bullet
{
    /// <summary>The index of the point that the bullet flies to; -1 for no path, -2 after the last point.</summary>
    [NotCopied]
    public int index_point = -1;

    /// <summary>Where the bullet turns at the end of its path: one of <see cref="Aims"/>.</summary>
    [NotCopied]
    public int aim_type;

    /// <summary>The point where the path crosses the depth of the lead.</summary>
    public Vector3 GetLastPointPosition()
    {
        var before = vecStart;
        float depth = mgr.Lead.tran.Position.Z;
        foreach (var it in path)
        {
            var point = vecStart + it.vec;
            if (point.Z < depth && before.Z > point.Z)
                return Vector3.Lerp(before, point, (before.Z - depth) / (before.Z - point.Z)) with { Z = depth };
            before = point;
        }
        return before with { Z = depth };
    }

    /// <summary>The distance at which a point counts as reached. Fast bullets turn from farther away.</summary>
    const float NearPoint = 10;

    /// <summary>The index_point of a bullet that has flown its path.</summary>
    const int PathIsOver = -2;

    // The second delay, in thousandths of a second, that marks a path which lies in the field wherever the skill is fired.
    const float FieldPath = 2;

    /// <summary>The path of bullets that have none. It is shared, so it must not be changed.</summary>
    static readonly List<POINT> noPath = [];

    List<POINT> path = noPath;

    /// <summary>The place in the world from which the points of the path count.</summary>
    Vector3 pathOrigin;

    /// <summary>The rotation of the path in the world.</summary>
    Quaternion pathTurn = Quaternion.Identity;

    /// <summary>Takes the path of a skill, if it has one, and turns the bullet to its first point.</summary>
    void SetPath(SKILL_DATA row)
    {
        index_point = -1;
        path = noPath;
        if (!PLAY_DATA.ins.dataMovePoint.dic.TryGetValue(Math.Abs(row.point), out var found) || found.data.Count == 0)
            return;
        path = found.data;
        pathOrigin = MathF.Round(row.delay2 * 1000) == FieldPath ? Vector3.Zero : vecStart;
        var nose = Rotations.ToEuler(startRot);
        // With a negative number the path turns with the ship that fires.
        pathTurn = row.point < 0 ? Rotations.FromEuler(nose with { Z = 0 }) * Back : Quaternion.Identity;
        index_point = 0;
        tran.LookAt(vecDir);
        rot_cur = tran.LocalRotation;
    }

    /// <summary>The next point of the path, in the world.</summary>
    Vector3 vecDir => pathOrigin + Vector3.Transform(path[index_point].vec, pathTurn);

    /// <summary>Flies towards the next point of the path, and turns to the one after it when the bullet is near.</summary>
    void FollowPath(SKILL_DATA row, float delta)
    {
        // The bullet comes down to the height of the squad.
        bool comesDown = row.delay2 == 0 && vecStart.Z != 0 && vec_before.Z > 0;
        var to = comesDown ? vecDir with { Y = vec_before.Y } : vecDir;
        float rate = path[index_point].speed * delta;
        float distance = Vector3.Distance(vec_before, to);
        tran.LookAt(to);
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = rot_cur = Rotations.Blend(rot_cur, rot_dir, speed * rate);
        Advance(rot_speed * rate);
        if (distance < MathF.Max(2 * speed * delta, NearPoint))
        {
            index_point++;
            if (index_point >= path.Count)
                LeavePath(row);
        }
        if (comesDown)
            tran.Position = tran.Position with { Y = (tran.Position.Z - StageManager.ShipZ) / vecStart.Z * vecStart.Y };
    }

    /// <summary>Aims the bullet once more at the end of its path. From there it flies on by itself.</summary>
    void LeavePath(SKILL_DATA row)
    {
        var lead = mgr.Lead;
        if (fieldAgent is Enemy)
            aim_type = Aims.Ahead;
        if (row.dis_follow >= 1 || row.model.StartsWith(BulletManager.MISSILE) && vec_before.Z > lead.tran.Position.Z)
            aim_type = Aims.AtLead;
        var target = fieldTartget.OrNull() ?? lead;
        var place = tran.Position;
        index_point = PathIsOver;
        switch (aim_type)
        {
            case Aims.WithPilot:
                tran.LocalRotation = Quaternion.Identity;
                break;
            case Aims.AtTarget:
                tran.LookAt(place with { Z = target.GetTargetPos().Z });
                break;
            case Aims.AtHeight:
                tran.LookAt(target.GetTargetPos() with { X = place.X });
                break;
            case Aims.AtLead:
                tran.LookAt(lead.GetColTarget());
                break;
            default:
                // In a flight around a boss, the bullet would turn back to the lead that it has passed.
                index_point = -1;
                player_vec = null;
                return;
        }
        // The bullet turns there in flight.
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = rot_cur;
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The path that its skill may give it: points as seen from where it starts.
public partial class Bullet
{
    /// <summary>The point that it flies to; -1 for none, -2 when it has passed the last.</summary>
    [Fresh]
    public int index_point = -1;

    /// <summary>
    /// Where it turns to at the end of its path: -1 straight ahead, 0 nowhere, 1 to the depth of its target, 2 also to its height, 3 to
    /// the leader.
    /// </summary>
    [Fresh]
    public int aim_type;

    /// <summary>Where its path crosses the depth of the leading ship.</summary>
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

    const int PathIsOver = -2;

    // What a skill writes as its second delay when its path lies in the field, wherever it is fired.
    const float FieldPath = 2;

    static readonly List<POINT> noPath = [];

    List<POINT> path = noPath;

    // From the path into the world.
    Vector3 pathOrigin;
    Quaternion pathTurn = Quaternion.Identity;

    void SetPath(SKILL_DATA row)
    {
        (index_point, path) = (-1, noPath);
        if (!PLAY_DATA.ins.dataMovePoint.dic.TryGetValue(Math.Abs(row.point), out var found) || found.data.Count == 0)
            return;
        path = found.data;
        pathOrigin = MathF.Round(row.delay2 * 1000) == FieldPath ? Vector3.Zero : vecStart;
        var nose = Turn.ToEuler(startRot);
        // A negative number: the path turns with who fires.
        pathTurn = row.point < 0 ? Turn.FromEuler(nose with { Z = 0 }) * Back : Quaternion.Identity;
        index_point = 0;
        tran.LookAt(vecDir);
        rot_cur = tran.LocalRotation;
    }

    Vector3 vecDir => pathOrigin + Vector3.Transform(path[index_point].vec, pathTurn);

    void FollowPath(SKILL_DATA row, float delta)
    {
        // It comes down to the height of the squad.
        bool comesDown = row.delay2 == 0 && vecStart.Z != 0 && vec_before.Z > 0;
        var to = comesDown ? vecDir with { Y = vec_before.Y } : vecDir;
        float rate = path[index_point].speed * delta,
            distance = Vector3.Distance(vec_before, to);
        tran.LookAt(to);
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = rot_cur = Turn.Blend(rot_cur, rot_dir, speed * rate);
        Advance(rot_speed * rate);
        if (distance < MathF.Max(2 * speed * delta, 10) && ++index_point >= path.Count)
            LeavePath(row);
        if (comesDown)
            tran.Position = tran.Position with { Y = (tran.Position.Z - StageManager.ShipZ) / vecStart.Z * vecStart.Y };
    }

    void LeavePath(SKILL_DATA row)
    {
        var lead = mgr.Lead;
        if (fieldAgent is Enemy)
            aim_type = 0;
        if (row.dis_follow >= 1 || row.model.StartsWith(BulletManager.MISSILE) && vec_before.Z > lead.tran.Position.Z)
            aim_type = 3;
        var target = fieldTartget.OrNull() ?? lead;
        var place = tran.Position;
        index_point = PathIsOver;
        switch (aim_type)
        {
            case -1:
                tran.LocalRotation = Quaternion.Identity;
                break;
            case 1:
                tran.LookAt(place with { Z = target.GetTargetPos().Z });
                break;
            case 2:
                tran.LookAt(target.GetTargetPos() with { X = place.X });
                break;
            case 3:
                tran.LookAt(lead.GetColTarget());
                break;
            default:
                // On a road it would turn back to whom it has passed.
                (index_point, player_vec) = (-1, null);
                return;
        }
        // It turns there in flight.
        rot_dir = tran.LocalRotation;
        tran.LocalRotation = rot_cur;
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The flight along the paths of the acts. In INTRO and RETURN the enemy flies from the last point to the first, then to its
// place.
public partial class Enemy
{
    /// <summary>The index of the next point on the path of the present act.</summary>
    public int act_index;

    /// <summary>The path of each act. An act without one has an empty path.</summary>
    [NotCopied]
    public Dictionary<ACT, List<POINT>> actMove = new((int)ACT.MAX);

    /// <summary>The id of the path of each act; -1 for none.</summary>
    [NotCopied]
    public int[] point_index = new int[(int)ACT.MAX];

    /// <summary>The point to which the enemy flies now, in the world; default for none.</summary>
    public Vector3 point_dir;

    /// <summary>Where the enemy was before it moved in this frame.</summary>
    public Vector3 vec_before;

    /// <summary>The factor on the speed that the path gives this leg; 0 while the enemy stops.</summary>
    public float speed_rate = 1;

    /// <summary>The length of this leg of the path; -1 if it isn't known.</summary>
    public float min_point_distance = -1;

    /// <summary>The distance to the next point in the last frame; -1 if there was none.</summary>
    public float dis_before_point = -1;

    /// <summary>The distance to the next point when this leg began; -1 before that.</summary>
    public float point_distance = -1;

    /// <summary>
    /// The seconds for which the enemy stops at the next point. Below 0 it waits there for a later wave instead: see
    /// IsHeldByWave.
    /// </summary>
    public float time_stop;

    /// <summary>The index of the last point at which the enemy has stopped; -1 for none.</summary>
    public int stop_index = -1;

    /// <summary>The time at which the enemy flies on after a stop; -1 for none.</summary>
    public double time_stop_next = -1;

    /// <summary>Whether the enemy waits at a point for a later wave.</summary>
    public bool stop_wave;

    /// <summary>Takes the paths of all acts from the row of the wave.</summary>
    public void SetPoint()
    {
        ResetRotType();
        is_rot_type = false;
        for (var act = ACT.BATTLE; act <= ACT.RETURN; act++)
            SetPoint(act, show_data!.GetActIndex(act));
    }

    /// <summary>Takes the path of one act: -1 for none, and for an unknown one that of the enemy's own row.</summary>
    public void SetPoint(ACT actType, int value)
    {
        point_index[(int)actType] = value;
        // If the enemy is bound to another one, its points stand around that one.
        pathOrigin = IsBound ? default : Anchor;
        var paths = PLAY_DATA.ins.dataMovePoint.dic;
        POINT_DATA? path = null;
        if (value != -1 && !paths.TryGetValue(value, out path))
        {
            if (value > 0)
                Log.Once(LogKind.Warning, $"There is no path {value}.");
            paths.TryGetValue(data_enemy!.GetActIndex(actType), out path);
        }
        actMove[actType] = path?.data ?? noPath;
        foreach (var point in actMove[actType])
            is_rot_type |= ValueOf(point, MOVE_POINT_DATA.ROT_TYPE) != 0;
    }

    /// <summary>Flies on along the path. Returns false when there is none, or none left.</summary>
    public bool MovePoint()
    {
        var path = Path;
        if (stop_wave && IsHeldByWave)
        {
            speed_rate = 0;
            return true;
        }
        point_rot = 0;
        stop_wave = false;
        speed_rate = 1;
        time_stop = 0;
        // Rounding must not add a step.
        if (stop_index == act_index && time_stop_next - stepTime > GetSmoothDeltaTime() / 2)
        {
            speed_rate = 0;
            return true;
        }
        if (act_index >= path.Count)
            return path.Count > 0 && EndPath();
        rot_cur = tran.LocalRotation;
        int attack = (int)MathF.Round(ValueOf(path[act_index], MOVE_POINT_DATA.MOVE_ATK));
        if (attack is MOVE_POINT_DATA.BeginAttack or MOVE_POINT_DATA.StopAttack)
            is_attack_doing = attack == MOVE_POINT_DATA.BeginAttack;
        FlyLeg(path);
        return true;
    }

    /// <summary>Goes on with another point of the path. Returns true when it stops for a while first.</summary>
    public override bool ChangePoint(int value)
    {
        if (vec_point_look == default)
            rot_body_point = tranBody.Rotation;
        act_index = value;
        dis_before_point = -1;
        point_distance = -1;
        // If the path loops past a single stop, the enemy has stopped there the first time.
        if (!IsBackward && time_stop != 0 && value != stop_index)
        {
            StopHere(value);
            return true;
        }
        var path = Path;
        if (value > 0 && value < path.Count)
            min_point_distance = Vector3.Distance(path[value].vec, path[value - 1].vec);
        // Nobody shoots into the last pictures of a battle.
        if (value > 0 && value <= path.Count && !PlayManager.ins.mgrIntro.IsOutro)
        {
            int skill = (int)MathF.Round(ValueOf(path[value - 1], MOVE_POINT_DATA.MOVE_SK));
            if (PLAY_DATA.ins.dataSkill.dic.ContainsKey(skill))
                SetSkill(skill, null, data_enemy!.aim_type);
            else if (skill != 0)
                Log.Once(LogKind.Warning, $"There is no skill {skill}, which a path fires.");
        }
        return false;
    }

    /// <summary>Turns a place around enemy_mother into one in the world, if the enemy is bound to that ship.</summary>
    /// <param name="isStart">Whether the enemy's own place is asked for, instead of that in vec.</param>
    public void SetMotherPoint(ref Vector3 vec, bool isStart)
    {
        if (IsBound)
            vec = (isStart ? default : vec) + enemy_mother!.tran.Position + enemy_dir;
    }

    /// <summary>Whether the enemy is out of the picture, even when the camera moves to its side.</summary>
    public bool CheckPositionX()
    {
        if (listMultiTarget.Count > 0)
            return false;
        if (IsWeapon && enemy_mother != null && !enemy_mother.IsOnField)
            return true;
        var battle = PlayManager.ins;
        if (battle.mgrBoss.HasPath || IsInLevel)
            return false;
        var controls = battle.mgrCon;
        var place = GetTargetPos();
        return controls.XFromSide(place, isRight: true) > controls.MOVE_MAX_2D
            || controls.XFromSide(place, isRight: false) < -controls.MOVE_MAX_2D;
    }

    static readonly List<POINT> noPath = [];

    /// <summary>The origin of the points of the paths.</summary>
    Vector3 pathOrigin;

    List<POINT> Path => PathOf(actType);

    bool IsBackward => actType is ACT.INTRO or ACT.RETURN;

    /// <summary>
    /// Whether the enemy waits at a point for a later wave: a time_stop below 0 holds it until the wave's number is above -1000 *
    /// time_stop.
    /// </summary>
    bool IsHeldByWave => time_stop < 0 && (int)(-time_stop * 1000) >= PlayManager.ins.mgrWave.GetCurIndex();

    List<POINT> PathOf(ACT act) => actMove.GetValueOrDefault(act, noPath);

    static float ValueOf(POINT point, int key) => point.dicData.GetValueOrDefault(key);

    /// <summary>The place of a path's point in the world.</summary>
    Vector3 PlaceOf(List<POINT> path, int index)
    {
        var place = path[index].vec + pathOrigin;
        SetMotherPoint(ref place, isStart: false);
        return ToWorld(place);
    }

    Vector3 AnchorPlace()
    {
        var place = Anchor;
        SetMotherPoint(ref place, isStart: true);
        return ToWorld(place);
    }

    /// <summary>Flies towards the next point, or stops for a while first.</summary>
    void FlyLeg(List<POINT> path)
    {
        var leg = path[IsBackward ? path.Count - 1 - act_index : act_index];
        var target = EndOfLeg(path);
        speed_rate = leg.speed;
        time_stop = ValueOf(leg, MOVE_POINT_DATA.TIME_STOP);
        LookAsAsked(leg);
        if (IsBackward && time_stop > 0 && stop_index != act_index)
        {
            StopHere(act_index);
            return;
        }
        point_rot = RollOf(leg);
        if (Is_Move)
            target.Z = tran.LocalPosition.Z;
        if (FlyTo(target))
            Arrive(path);
    }

    /// <summary>The place in the world to which the enemy flies now. Backward paths end at the enemy's own place.</summary>
    Vector3 EndOfLeg(List<POINT> path)
    {
        if (!IsBackward)
            return PlaceOf(path, act_index);
        int left = path.Count - 1 - act_index;
        return left > 0 ? PlaceOf(path, left - 1) : AnchorPlace();
    }

    void StopHere(int index)
    {
        stop_index = index;
        time_stop_next = stepTime + time_stop;
    }

    /// <summary>Turns the body to something on the way, if the point asks for it.</summary>
    void LookAsAsked(POINT leg)
    {
        var look = new Vector3(
            ValueOf(leg, MOVE_POINT_DATA.VEC_LOOK_X),
            ValueOf(leg, MOVE_POINT_DATA.VEC_LOOK_Y),
            ValueOf(leg, MOVE_POINT_DATA.VEC_LOOK_Z)
        );
        float time = ValueOf(leg, MOVE_POINT_DATA.TIME_LOOK) * 0.001f;
        if ((look != default || time != 0) && look != vec_point_look)
        {
            vec_point_look = look;
            vec_point_look_type = (int)MathF.Round(ValueOf(leg, MOVE_POINT_DATA.VEC_LOOK_TYPE));
            rot_body_point = tranBody.Rotation;
            time_look = time;
            time_next_look = GetTime() + time;
        }
        if (vec_point_look == default)
        {
            time_look = 0;
            time_next_look = 0;
        }
    }

    /// <summary>Turns the enemy towards a place. Returns true when the place is reached.</summary>
    bool FlyTo(Vector3 target)
    {
        float step = data.move_speed * GetSmoothDeltaTime();
        var body = tranBody.Rotation;
        tran.LookAt(target);
        rot_dir = tran.LocalRotation;
        point_dir = target;
        if (look_type != FliesTailFirst)
            tran.LocalRotation = Rotations.Blend(rot_cur, rot_dir, step * TurnRate);
        tranBody.Rotation = body;
        rot_body_cur = tranBody.LocalRotation;

        float distance = Vector3.Distance(tran.Position, target);
        if (dis_before_point != -1 && IsCircling(distance))
            distance = 0;
        dis_before_point = distance;
        if (point_distance == -1)
        {
            point_distance = distance;
            if (vec_point_look == default)
                rot_body_point = tranBody.Rotation;
        }
        return distance < Near || (min_point_distance == -1 || distance < min_point_distance) && distance < step * 1.5f;
    }

    /// <summary>
    /// Whether the enemy only circles about a point, and can't come nearer. The way flown counts, and not the speed: as the enemy
    /// sets off after a stop, the distance changes by rounding alone.
    /// </summary>
    bool IsCircling(float distance) =>
        distance != dis_before_point && MathF.Abs(distance - dis_before_point) <= flown.Length() * 0.0001f;

    /// <summary>Goes on to the next point, to the start of a loop, or to the next act.</summary>
    void Arrive(List<POINT> path)
    {
        point_rot = 0;
        if (IsHeldByWave)
        {
            speed_rate = 0;
            stop_wave = true;
            return;
        }
        SetRotType();
        bool isLoop = actType == ACT.BATTLE && act_index == loop_point_end;
        bool stopsFirst = ChangePoint(isLoop ? loop_point_start + 1 : act_index + 1);
        if (!stopsFirst && act_index >= path.Count)
            EndPath();
    }

    /// <summary>Begins the next act. Returns false for an act without a speed, which doesn't end with its path.</summary>
    bool EndPath()
    {
        if (GetDirSpeed() == 0)
            return false;
        min_point_distance = -1;
        if (actType == ACT.OUTTRO && is_out_hide)
        {
            Hide(valueCheck: true);
            return true;
        }
        ChangeAction(
            actType switch
            {
                ACT.BATTLE => ACT.OUTTRO,
                ACT.OUTTRO => ACT.RETURN,
                _ => ACT.BATTLE,
            }
        );
        return true;
    }
}

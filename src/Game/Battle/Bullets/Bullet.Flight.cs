using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// How it flies, frame by frame.
public partial class Bullet
{
    /// <summary>Units a second; 0 for a beam that stands.</summary>
    [Fresh]
    public float speed;

    /// <summary>How fast it turns.</summary>
    [Fresh]
    public float rot_speed;

    // Where its nose is and where it turns to, as seen from its parent.
    [Fresh]
    public Quaternion rot_dir = Quaternion.Identity;

    [Fresh]
    public Quaternion rot_cur = Quaternion.Identity;

    [Fresh]
    public Vector3 vecStart;

    [Fresh]
    public Node? tranStart;

    /// <summary>Where it was at the begin of this frame; then where it hits.</summary>
    [Fresh]
    public Vector3 vec_before;

    /// <summary>Where it was before it moved in this frame.</summary>
    [Fresh]
    public Vector3 vec_current;

    /// <summary>How far it may fly; 0 for no limit.</summary>
    [Fresh]
    public float shot_degree;

    // When it ends; -1 for never.
    [Fresh]
    public double hide_time = -1;

    [Fresh]
    public double view_time = -1;

    // Held by a skill, at this depth.
    [Fresh]
    public bool m_IsStop;

    [Fresh]
    public float m_StopPosZ;

    public void UpdateBullet()
    {
        double now = GetTime();
        float delta = GetSmoothDeltaTime();
        vec_before = tran.Position;
        if (isFading)
            Fade(now, delta);
        else if (m_IsStop && speed != 0)
            Tremble();
        else if (hide_time != -1 && hide_time < now)
            ActiveFalse();
        else if (view_time != -1 && view_time < now)
            Hide(false);
        else if (shotData.data is not { } row)
            ActiveFalse();
        else if (m_Destination)
            FlyCurve(now);
        else if (speed == 0)
            UpdateNotMove(row, delta);
        else
            Fly(row, now, delta);
    }

    /// <summary>Begins with a curve through one point to another. It looks for a target a moment later.</summary>
    public void SetDestination(Vector3 bezier, Vector3 dest, float speed)
    {
        (m_Destination, m_FirstPoint, m_BezierPoint, m_DestinationPoint) = (true, tran.Position, bezier, dest);
        m_DestStartTime = GetTime();
        m_GuidedSearchTime = m_DestStartTime + CurveSeconds + 0.4f;
    }

    /// <summary>Holds it where it is. Whoever calls this sets <see cref="m_StopPosZ"/>.</summary>
    public void SetStop()
    {
        m_IsStop = true;
        m_OriginPos = tran.Position;
        TrailsPosStop();
    }

    /// <summary>Its tails stay as they are until it is fired again.</summary>
    public void TrailsPosStop()
    {
        foreach (var it in trails)
            it.Stays = true;
    }

    const float CurveSeconds = 0.3f;

    // Behind this it has passed everything.
    const float FarthestBack = -500;

    // In the first frames of a curve, between the muzzle and the open field.
    bool m_Destination;
    Vector3 m_FirstPoint;
    Vector3 m_BezierPoint;
    Vector3 m_DestinationPoint;
    double m_DestStartTime;

    Vector3 m_OriginPos;
    bool m_MovePosHold;

    // It has ended, and its light runs out.
    bool isFading;

    // How far it came in this frame.
    float flown;

    SoundHandle m_EngineSound;

    void Fly(SKILL_DATA row, double now, float delta)
    {
        if (!m_MovePosHold && row.IsAttackPoint_Xaxis)
            CheckMovePosHold(row);
        if (!is_player && m_BulletType != BulletType.Other)
            EngineSoundCheck();
        vec_current = vec_before;
        if (index_point >= 0)
            FollowPath(row, delta);
        else
        {
            TurnNose(row, delta);
            Seek(row, now);
            Move(row, delta);
        }
        if (EndsHere(row) || mgr.HasWalls && CheckLevelBackground())
            return;
        if (!is_player)
        {
            CoverFlight();
            if (row.id == mgr.EvadedSkill)
                mgr.TellLesson(this);
        }
        if (m_EvadeMissionCheck && mgr.Lead.tran.Position.Z > vec_before.Z + 50)
        {
            m_EvadeMissionCheck = false;
            PlayManager.ins.mgrStage.ClearMissionCheck(ClearType.EVADE_PROJECTILE);
        }
        if (linkSkill != 0 && FiresLink())
            return;
        if (m_SuicideTime > 0 && m_SuicideTime < now)
            SuicideBomb();
        else if (is_player && index_point < 0)
            mgr.CheckBeforeMoveSpace(this, tran.Forward, flown);
    }

    /// <summary>It flies at a fixed place of the field, whatever it was aimed at.</summary>
    void CheckMovePosHold(SKILL_DATA row)
    {
        m_MovePosHold = true;
        float column = row.AttackPoint_Xaxis == SKILL_DATA.FollowsLead ? row.target_x : row.AttackPoint_Xaxis;
        tran.LookAt(new Vector3(column, 0, StageManager.ShipZ));
        rot_dir = rot_cur = tran.LocalRotation;
        (index_point, value_target, fieldTartget) = (-1, 0, null);
    }

    void TurnNose(SKILL_DATA row, float delta)
    {
        float share =
            index_point == PathIsOver ? rot_speed * 0.05f * delta
            : IsGuided && fieldTartget == null ? speed * 0.01f * delta
            : 0;
        if (share > 0 && rot_cur != rot_dir)
            tran.LocalRotation = rot_cur = Turn.Blend(rot_cur, rot_dir, share);
        if (is_boss_follow)
        {
            is_boss_follow = false;
            player_vec = mgr.Lead.tran.Position;
            tran.LookAt(player_vec.Value);
        }
        else if (!is_player && player_vec is { } place && mgr.IsBossFlight && !mgr.IsControlLocked)
            FollowLead(place, delta);
    }

    /// <summary>While the stage turns around the leader, shots go on towards it until they are near.</summary>
    void FollowLead(Vector3 place, float delta)
    {
        var lead = mgr.Lead.tran.Position;
        place = new Vector3(place.X, lead.Y, lead.Z);
        tran.LookAt(place);
        player_vec = Vector3.Distance(place, vec_before) < 5 * speed * delta ? null : place;
    }

    void Move(SKILL_DATA row, float delta)
    {
        if (m_IsBoom)
            return;
        float share = delta;
        float wanted = row.speed;
        if (fieldTartget.OrNull() is { } target)
        {
            share *= 10;
            rot_cur = tran.LocalRotation;
            tran.LookAt(target.GetTargetPos());
            rot_dir = rot_cur = Turn.Blend(rot_cur, tran.LocalRotation, delta * 40 * m_GuidedRotSpeedRatio);
            tran.LocalRotation = rot_cur;
        }
        else if (IsSlowAtFirst)
            wanted *= SlowRate;
        if (speed != wanted)
            speed += (wanted - speed) * MathF.Min(share, 1);
        Advance(speed * delta);
    }

    void Advance(float distance)
    {
        flown = distance;
        tran.LocalPosition += Vector3.Transform(Vector3.UnitZ, tran.LocalRotation) * distance;
    }

    /// <summary>Whether it has come to the end of its way; then it is gone.</summary>
    bool EndsHere(SKILL_DATA row)
    {
        // One that ends itself without a target may leave the field, but flies no farther than its skill reaches.
        bool isFree = IsGuided && row.Retargeting_SuicideTime > 0,
            isOut = !isFree && IsOutside();
        if (!isOut && !HasFlownOut())
            return false;
        if (isOut && !HasTail && !mgr.IsBossFlight)
            ActiveFalse();
        else
            Hide(false);
        return true;
    }

    bool IsOutside() =>
        mgr.IsBossFlight
            ? is_player && IsFartherFrom(mgr.Lead.tran.Position, mgr.max_posZ)
            : tran.LocalPosition.Z is var depth && (depth > mgr.max_posZ || depth < FarthestBack);

    /// <summary>Its reach is a depth of the field. While the stage turns it counts from where it was fired.</summary>
    bool HasFlownOut() =>
        shot_degree != 0
        && (
            mgr.IsBossFlight ? IsFartherFrom(vecStart, shot_degree)
            : tran.Forward.Z > 0 ? tran.LocalPosition.Z > shot_degree
            : tran.LocalPosition.Z < shot_degree
        );

    bool IsFartherFrom(Vector3 place, float distance) =>
        Vector3.DistanceSquared(place, tran.Position) > distance * distance;

    bool CheckLevelBackground()
    {
        if (
            !Physics.Ray(
                vec_before,
                tran.Forward,
                flown,
                mgr.layerColMapWall,
                out var hit,
                thickness: 1,
                touching: true
            )
        )
            return false;
        vec_before = hit.Point;
        Bomb(null);
        return true;
    }

    /// <summary>What can be met of it reaches from where it was to where it is now, or to the end of its beam.</summary>
    void CoverFlight()
    {
        float ahead = IsBeam() && line_length.Length > 0 ? line_length[0].Z : 0;
        cap_col.Height = flown + ahead + 2 * thickness;
        cap_col.Center = new Vector3(0, 0, (ahead - flown) / 2);
    }

    void FlyCurve(double now)
    {
        float share = (float)(now - m_DestStartTime) / CurveSeconds;
        tran.Position = Utility.BezierCurvePointOne(
            share,
            m_FirstPoint,
            m_BezierPoint,
            m_DestinationPoint,
            out var way
        );
        if (share < 1)
        {
            tran.LookAt(tran.Position + way);
            return;
        }
        m_Destination = false;
        if (fieldTartget.OrNull() is { } target)
            tran.LookAt(target.tran.Position);
        rot_cur = tran.LocalRotation;
        rot_dir =
            fieldTartget != null ? rot_cur
            : is_player ? Quaternion.Identity
            : Back;
    }

    void Tremble()
    {
        ref var dice = ref PlayManager.Dice;
        tran.Position = m_OriginPos + new Vector3(dice.Between(-0.6f, 0.6f), 0, dice.Between(-0.3f, 0.3f));
    }

    /// <summary>A beam is drawn after its end, a tail after its head. What smokes only waits.</summary>
    void Fade(double now, float delta)
    {
        bool isOut = hide_time < now;
        if (lines.Length > 0 && lines[0].Points is { Count: > 1 } points)
        {
            float from = points[0].Z + speed * delta;
            isOut |= from > points[1].Z;
            foreach (var line in lines)
                line.Points[0] = new Vector3(0, 0, from);
        }
        if (modelKey == BulletManager.TAIL && trails.Length > 0)
            isOut |= (trails[0].Seconds *= 0.9f) <= 0.01f;
        if (isOut)
            ActiveFalse();
    }

    void EngineSoundCheck()
    {
        if (m_EngineSound.OrNull() is not null)
            return;
        int sound = m_BulletType == BulletType.Tail ? 69 : 70;
        m_EngineSound = SoundManager.PlayAt(sound, vec_before, tran);
        m_EngineSound.OrNull()?.StartTargetMove(tran);
    }

    void StopEngine()
    {
        m_EngineSound.OrNull()?.Hide();
        m_EngineSound = default;
    }
}

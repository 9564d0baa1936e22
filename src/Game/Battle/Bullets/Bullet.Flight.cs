using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// The flight of a bullet, frame by frame.
public partial class Bullet
{
    /// <summary>Units a second; 0 for a beam that stands.</summary>
    [NotCopied]
    public float speed;

    /// <summary>How fast the bullet turns.</summary>
    [NotCopied]
    public float rot_speed;

    /// <summary>Where the bullet turns to, in the space of its parent.</summary>
    [NotCopied]
    public Quaternion rot_dir = Quaternion.Identity;

    /// <summary>Where the nose of the bullet points now, in the space of its parent.</summary>
    [NotCopied]
    public Quaternion rot_cur = Quaternion.Identity;

    /// <summary>The place in the world at which the bullet was fired.</summary>
    [NotCopied]
    public Vector3 vecStart;

    /// <summary>The muzzle; null for shots that no ship has fired.</summary>
    [NotCopied]
    public Node? tranStart;

    /// <summary>The place at the start of this frame, or after a hit the place of the hit.</summary>
    [NotCopied]
    public Vector3 vec_before;

    /// <summary>The place before the bullet moved in this frame.</summary>
    [NotCopied]
    public Vector3 vec_current;

    /// <summary>How far the bullet may fly; 0 for no limit.</summary>
    [NotCopied]
    public float shot_degree;

    /// <summary>The time at which the bullet is gone without a burst; -1 for never.</summary>
    [NotCopied]
    public double hide_time = -1;

    /// <summary>The time at which the bullet bursts; -1 for never.</summary>
    [NotCopied]
    public double view_time = -1;

    /// <summary>Whether a skill holds the bullet: one that flies trembles in its place, a beam does no damage.</summary>
    [NotCopied]
    public bool m_IsStop;

    /// <summary>The depth at which the bullet is held. A held beam is drawn at least as long.</summary>
    [NotCopied]
    public float m_StopPosZ;

    /// <summary>Moves the bullet, and ends it when its time is over. Called each frame.</summary>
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
            Hide(isCancel: false);
        else if (shotData.data is not { } row)
            ActiveFalse();
        else if (m_Destination)
            FlyCurve(now);
        else if (speed == 0)
            UpdateNotMove(row, delta);
        else
            Fly(row, now, delta);
    }

    /// <summary>Holds the bullet where it is. The caller sets <see cref="m_StopPosZ"/>.</summary>
    public void SetStop()
    {
        m_IsStop = true;
        m_OriginPos = tran.Position;
        TrailsPosStop();
    }

    /// <summary>Keeps the tails as they are until the bullet is fired again.</summary>
    public void TrailsPosStop()
    {
        foreach (var it in trails)
            it.Stays = true;
    }

    /// <summary>The frames before it reaches the lead in which a bullet no longer turns.</summary>
    const int FramesBeforeLead = 5;

    /// <summary>How far behind the lead a bullet counts as evaded.</summary>
    const float PassedBy = 50;

    // The depth behind which a bullet has passed everything.
    const float FarthestBack = -500;

    // How fast bullets turn, times the seconds of a frame and their speed: after the end of their path, and while a guided one
    // looks for a target.
    const float TurnsAfterPath = 0.05f;
    const float TurnsInSearch = 0.01f;

    /// <summary>How fast a bullet turns to its target, times the seconds of a frame.</summary>
    const float TurnsToTarget = 40;

    /// <summary>How much faster a bullet with a target reaches its full speed.</summary>
    const float SpeedsUpToTarget = 10;

    // A tail that fades keeps this share of its seconds in each 1/60 s, until it is too short to be seen.
    const float TailLeft = 0.9f;
    const float ShortestTail = 0.01f;

    /// <summary>The place at which the bullet is held.</summary>
    Vector3 m_OriginPos;

    /// <summary>Whether the bullet has turned to the fixed place of the field that its skill names.</summary>
    bool m_MovePosHold;

    /// <summary>Whether the bullet has ended and only fades out.</summary>
    bool isFading;

    /// <summary>The distance flown in this frame.</summary>
    float flown;

    /// <summary>
    /// Moves a bullet that flies freely or along its path, then lets it meet what lies between vec_before and its new place: first
    /// the end of its way, then a wall, last an enemy. Ships of the player look for bullets that touch them by themselves.
    /// </summary>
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
        if (TryEnd(row) || mgr.HasWalls && CheckLevelBackground())
            return;
        if (!is_player)
        {
            CoverFlight();
            if (row.id == mgr.EvadedSkill)
                mgr.TellLesson(this);
        }
        if (m_EvadeMissionCheck && mgr.Lead.tran.Position.Z > vec_before.Z + PassedBy)
        {
            m_EvadeMissionCheck = false;
            PlayManager.ins.mgrStage.ClearMissionCheck(ClearType.EVADE_PROJECTILE);
        }
        if (linkSkill != 0 && TryFireLink())
            return;
        if (m_SuicideTime > 0 && m_SuicideTime < now)
            SuicideBomb();
        else if (is_player && index_point < 0)
            mgr.CheckBeforeMoveSpace(this, tran.Forward, flown);
    }

    /// <summary>Turns the shot to a fixed place of the field, whatever it was aimed at.</summary>
    void CheckMovePosHold(SKILL_DATA row)
    {
        m_MovePosHold = true;
        float column = row.AttackPoint_Xaxis == SKILL_DATA.FollowsLead ? row.target_x : row.AttackPoint_Xaxis;
        tran.LookAt(new Vector3(column, 0, StageManager.ShipZ));
        rot_dir = rot_cur = tran.LocalRotation;
        index_point = -1;
        value_target = 0;
        fieldTartget = null;
    }

    /// <summary>Turns a bullet that has no target: as its path has left it, ahead, or after the lead.</summary>
    void TurnNose(SKILL_DATA row, float delta)
    {
        float share =
            index_point == PathIsOver ? rot_speed * TurnsAfterPath * delta
            : IsGuided && fieldTartget == null ? speed * TurnsInSearch * delta
            : 0;
        if (share > 0 && rot_cur != rot_dir)
            tran.LocalRotation = rot_cur = Rotations.Blend(rot_cur, rot_dir, share);
        if (is_boss_follow)
        {
            is_boss_follow = false;
            player_vec = mgr.Lead.tran.Position;
            tran.LookAt(player_vec.Value);
        }
        else if (!is_player && player_vec is { } place && mgr.IsBossFlight && !mgr.IsControlLocked)
            FollowLead(place, delta);
    }

    /// <summary>Turns the shot after the lead until it is near, because the stage turns around the lead.</summary>
    void FollowLead(Vector3 place, float delta)
    {
        var lead = mgr.Lead.tran.Position;
        place = new Vector3(place.X, lead.Y, lead.Z);
        tran.LookAt(place);
        player_vec = Vector3.Distance(place, vec_before) < FramesBeforeLead * speed * delta ? null : place;
    }

    /// <summary>Turns the bullet to its target, if it has one, and flies on.</summary>
    void Move(SKILL_DATA row, float delta)
    {
        if (m_IsBoom)
            return;
        float share = delta;
        float wanted = row.speed;
        if (fieldTartget.OrNull() is { } target)
        {
            share *= SpeedsUpToTarget;
            rot_cur = tran.LocalRotation;
            tran.LookAt(target.GetTargetPos());
            rot_dir = rot_cur = Rotations.Blend(
                rot_cur,
                tran.LocalRotation,
                Time.CorrectShare(delta * TurnsToTarget * m_GuidedRotSpeedRatio)
            );
            tran.LocalRotation = rot_cur;
        }
        else if (IsSlowAtFirst)
            wanted *= SlowRate;
        if (speed != wanted)
            speed += (wanted - speed) * MathF.Min(share, 1);
        Advance(speed * delta);
    }

    /// <summary>Flies a distance where the nose points.</summary>
    void Advance(float distance)
    {
        flown = distance;
        tran.LocalPosition += Vector3.Transform(Vector3.UnitZ, tran.LocalRotation) * distance;
    }

    /// <summary>Ends the bullet if it has come to the end of its way. Returns whether it has.</summary>
    bool TryEnd(SKILL_DATA row)
    {
        // A guided shot that ends itself without a target may leave the field, but flies no farther than its skill reaches.
        bool isFree = IsGuided && row.Retargeting_SuicideTime > 0;
        bool isOut = !isFree && IsOutside();
        if (!isOut && !HasFlownOut())
            return false;
        if (isOut && !HasTail && !mgr.IsBossFlight)
            ActiveFalse();
        else
            Hide(isCancel: false);
        return true;
    }

    /// <summary>Whether the bullet has left the field.</summary>
    bool IsOutside() =>
        mgr.IsBossFlight
            ? is_player && IsFartherFrom(mgr.Lead.tran.Position, mgr.max_posZ)
            : tran.LocalPosition.Z is var depth && (depth > mgr.max_posZ || depth < FarthestBack);

    /// <summary>
    /// Whether the bullet has flown its reach. That is a depth of the field; while the stage turns, it is the distance from where
    /// the bullet was fired.
    /// </summary>
    bool HasFlownOut()
    {
        if (shot_degree == 0)
            return false;
        if (mgr.IsBossFlight)
            return IsFartherFrom(vecStart, shot_degree);
        float depth = tran.LocalPosition.Z;
        return tran.Forward.Z > 0 ? depth > shot_degree : depth < shot_degree;
    }

    bool IsFartherFrom(Vector3 place, float distance) =>
        Vector3.DistanceSquared(place, tran.Position) > distance * distance;

    /// <summary>Lets the bullet burst at a wall that it has met in this frame. Returns whether it has met one.</summary>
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
        Bomb(ship: null);
        return true;
    }

    /// <summary>Stretches the shape that can be hit from the last place to the new one, or to the end of a beam.</summary>
    void CoverFlight()
    {
        // A bar flies less far in a frame than a ship is long.
        if (bar != null)
            return;
        float ahead = IsBeam() && line_length.Length > 0 ? line_length[0].Z : 0;
        cap_col.Height = flown + ahead + 2 * thickness;
        cap_col.Center = new Vector3(0, 0, (ahead - flown) / 2);
    }

    /// <summary>Lets a held bullet tremble where it is.</summary>
    void Tremble() => tran.Position = m_OriginPos + ShipSkill.DrawTremble();

    /// <summary>
    /// Fades the bullet out. A beam vanishes from its start, a tail gets shorter, and smoke only needs its time.
    /// </summary>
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
        {
            trails[0].Seconds *= MathF.Pow(TailLeft, delta * 60);
            isOut |= trails[0].Seconds <= ShortestTail;
        }
        if (isOut)
            ActiveFalse();
    }
}

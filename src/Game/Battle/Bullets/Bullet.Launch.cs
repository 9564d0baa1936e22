using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The launch of a bullet.
public partial class Bullet
{
    /// <summary>Whether the bullet is of the player's side. Only the other side can be hit by it.</summary>
    public bool is_player
    {
        get;
        set
        {
            field = value;
            tran.Layer = value ? mgr.intColPlayer : mgr.intColEnemy;
        }
    }

    /// <summary>
    /// Whether the launch was refused. While the stage turns around a boss, some moments allow no shots with tails.
    /// </summary>
    // A launch switches the collider on, and ActiveFalse, which ends a refused one, switches it off again.
    public bool IsRefused => !cap_col.Enabled;

    /// <summary>Launches a shot of the player's side at a muzzle. The caller aims it.</summary>
    public void ShowPlayer(AIR_DATA air, SHOT_DATA shot, Node valueTran)
    {
        Show(valueTran);
        is_player = true;
        aim_type = Aims.WithPilot;
        SetBullet(air, shot);
    }

    /// <summary>Launches a shot of an enemy at a muzzle. The caller aims it.</summary>
    /// <param name="value_aim">One of <see cref="Aims"/>.</param>
    public void ShowEnemy(FieldShip ship, AIR_DATA air, SHOT_DATA shot, Node valueTran, int value_aim)
    {
        Show(valueTran);
        is_player = false;
        aim_type = value_aim;
        startRot = ship.tranBody.Rotation;
        player_vec = shot.is_miss ? null : mgr.Lead.tran.Position;
        SetBullet(air, shot);
        if (mgr.IsBossFlight && view_time == -1 && shot_degree == 0)
            shot_degree = Vector3.Distance(mgr.Lead.tran.Position, vecStart) + BeyondLead;
    }

    /// <summary>Launches a shot that no ship has fired.</summary>
    /// <param name="angle">Euler angles.</param>
    public void ShowNone(SHOT_DATA shot, Vector3 startpos, Vector3 angle, float power)
    {
        tranStart = null;
        Begin(startpos);
        tran.Euler = angle;
        is_player = false;
        aim_type = Aims.AtTarget;
        SetBullet(air: null, shot);
        if (shot.data is not { } row)
            return;
        float rate = row.rate_power + shot.add_skill_rate_power;
        m_Damage.SetPower(
            row.add_power + power,
            rate,
            shipaddratepower: 0,
            grobaladdratepower: 0,
            shot.is_miss,
            row.rate_power_count_miss
        );
    }

    /// <summary>Starts the bullet at a muzzle.</summary>
    /// <param name="value">The muzzle.</param>
    public void Show(Node value)
    {
        tranStart = value;
        Begin(mgr.OnTopView(value.Position));
    }

    /// <summary>Launches a beam that stands before a muzzle, turns after its target and strikes again and again.</summary>
    /// <param name="place">The start of the beam, in the world.</param>
    /// <param name="until">The time at which the beam ends.</param>
    /// <param name="interval">Seconds between two hits on the same ship.</param>
    /// <param name="isBlocked">Whether the beam ends at its target.</param>
    public void ShowBeam(
        FieldShip ship,
        Node muzzle,
        Vector3 place,
        Vector3 way,
        SHOT_DATA shot,
        double until,
        float interval,
        bool isBlocked
    )
    {
        Show(muzzle);
        is_player = ship.data.is_player;
        airData = ship.data;
        shotData = shot;
        fieldAgentobj = ship;
        SetPower(ship.data, shot);
        tran.SetParent(muzzle);
        tran.Position = place;
        tran.LookAt(place + way);
        rot_cur = tran.LocalRotation;
        rot_speed = (shot.data?.speed ?? 0) * 0.01f;
        hide_time = until;
        delay_col_check = interval;
        block_col_check = isBlocked;
        SetLength(BeamLength);
        SetActive(true);
    }

    /// <summary>Takes over the values of the skill.</summary>
    public void SetBullet(AIR_DATA? air, SHOT_DATA shot)
    {
        shotData = shot;
        airData = air;
        if (shot.data is not { } row)
            return;
        if (air is not null)
            SetPower(air, shot);
        value_target = row.dis_follow;
        speed = rot_speed = row.speed;
        SetPath(row);
        ShapeLook();
        if (IsCannonBeam && !is_player)
        {
            target_follow_speed = row.dis_follow * 0.001f;
            aimTime = GetTime() + row.delay;
        }
        SetLifetime(row);
        if (mgr.IsBossFlight && mgr.IsControlLocked && HasTail)
            ActiveFalse();
        if (IsSlowAtFirst)
            speed *= SlowRate;
        if (is_player && PlayManager.ins.mgrCam.m_ShipAdditional is { } view)
            speed *= SpeedRate(view, row.model);
        CheckMissionEvadeProjectTile(isInit: true);
    }

    /// <summary>Turns the bullet to a target, and lets it follow.</summary>
    /// <param name="value">The distance below which the bullet lets the target go. With 0 it is only aimed, and doesn't
    /// follow.</param>
    /// <param name="value_follow_time">Seconds for which the bullet follows the target in any case.</param>
    public void SetTarget(FieldShip valueTarget, int value, int value_follow_time)
    {
        var target = !is_player && !valueTarget.obj.IsActive ? mgr.Lead : valueTarget;
        if (target.data.m_IsFollowCancel)
        {
            fieldTartget = null;
            if (!is_player)
                tran.LocalRotation = Back;
            return;
        }
        value_target = value;
        if (value > 0)
            fieldTartget = target;
        follow_time = value_follow_time == 0 ? 0 : GetTime() + value_follow_time;
        tran.LookAt(target.GetColTarget());
        rot_cur = tran.LocalRotation;
    }

    // The direction in which enemies shoot.
    static readonly Quaternion Back = Rotations.About(Vector3.UnitY, 180);

    // In a flight around a boss: how far beyond the lead shots of enemies fly.
    const float BeyondLead = 500;

    // The factor on the speed of the player's guided shots while they look for a target.
    const float SlowRate = 0.3f;

    /// <summary>The view_time of shots that end after 1 to 7 seconds. Larger ones are times in milliseconds.</summary>
    const int EndsBySpeed = 1;

    // Such shots end sooner the more they fly in a frame: only those that make more than 123 units in it end before 7 seconds.
    const float LongestWay = 130;

    // Seconds between two hits of a beam, if its skill names none.
    const float UsualInterval = 0.3f;

    /// <summary>The rotation of the enemy's body when it fired.</summary>
    Quaternion startRot = Quaternion.Identity;

    /// <summary>Whether the bullet looks for another target when it has lost its own.</summary>
    bool IsGuided => value_target > 0 && is_player;

    /// <summary>Whether the bullet flies slowly until it has a target. Quick stages have no time for that.</summary>
    bool IsSlowAtFirst => IsGuided && PlayManager.ins.mgrStage.m_MapType != MAP_DATA.QuickShots;

    /// <summary>Whether the bullet leaves something behind that fades after its end.</summary>
    bool HasTail => modelKey is BulletManager.TAIL or BulletManager.MISSILE;

    /// <summary>Puts the bullet to its start, and resets all that its last flight has left.</summary>
    void Begin(Vector3 place)
    {
        ResetTarget();
        ResetFlight();
        ResetHits();
        vecStart = vec_before = vec_current = place;
        tran.Position = place;
        objHead.OrNull()?.SetActive(true);
        cap_col.Enabled = true;
        cap_col.Center = Vector3.Zero;
        cap_col.Radius = thickness;
        cap_col.Height = bar == null ? 2 * thickness : LengthOf(bar);
    }

    void ResetTarget()
    {
        fieldTartget = null;
        aimedAt = null;
        value_target = 0;
        follow_time = 0;
        player_vec = null;
        retarget_count = 0;
        m_GuidedSearchTime = 0;
        m_GuidedRotSpeedRatio = 1;
        m_SuicideTime = 0;
        is_boss_follow = false;
        target_follow_speed = 0;
        vecAttackPoint_Xaxis = null;
    }

    void ResetFlight()
    {
        rot_cur = rot_dir = startRot = Quaternion.Identity;
        speed = rot_speed = 0;
        flown = 0;
        shot_degree = 0;
        hide_time = view_time = -1;
        m_MovePosHold = m_Destination = isFading = false;
        HideMoveLinkSkill();
    }

    void ResetHits()
    {
        delay_col_check = -1;
        time_col_check = -1;
        block_col_check = false;
        bomb_radius = 0;
        m_RatePower = 1;
        m_PiercingCnt = 0;
        m_IsOnlyHitBombRadius = m_IsNoHit = m_IsTargetBoss = m_IsBoom = false;
        m_EvadeMissionCheck = false;
        m_HitShip = null;
        listShip.Clear();
        m_DeBuffList = null;
        m_Func = SKILLFUNCTION_DATA_LIST.FUNCTION.None;
        m_Explosion = null;
    }

    /// <summary>The length of a bar from end to end.</summary>
    static float LengthOf(Lines bar) => Vector3.Distance(bar.Points[0], bar.Points[^1]);

    /// <summary>Gives the lines and the tail their form in the template again.</summary>
    void ShapeLook()
    {
        for (int i = 0; i < lines.Length; i++)
            if (lines[i].Points is { Count: > 1 } points)
            {
                points[0] = Vector3.Zero;
                points[1] = line_length[i];
            }
        if (trails.Length > 0)
            trails[0].Seconds = tailTime;
        foreach (var trail in trails)
        {
            trail.Stays = false;
            trail.Clear();
        }
        ParticlePlay();
    }

    /// <summary>Sets the time at which the bullet ends, if its skill has one, and how often a beam hits.</summary>
    void SetLifetime(SKILL_DATA row)
    {
        if (row.view_time <= 0)
            return;
        if (row.view_time == EndsBySpeed)
        {
            view_time = GetTime() + Math.Clamp(LongestWay - row.speed * GetSmoothDeltaTime(), 1, 7);
            return;
        }
        view_time = GetTime() + row.view_time * 0.001f;
        bool isStanding = row.speed == 0;
        if (isStanding)
            delay_col_check = row.delay2 == 0 ? UsualInterval : row.delay2;
    }

    /// <summary>The factor that the lead's view has for a kind of shots.</summary>
    static float SpeedRate(SHIP_ADDITONAL_DATA view, string model) =>
        model.Contains(BulletManager.MISSILE) ? view.PC_missileSpeed
        : model.Contains(BulletManager.TAIL) ? view.PC_tailSpeed
        : model.Contains(BulletManager.BEAM) ? view.PC_beamSpeed
        : 1;
}

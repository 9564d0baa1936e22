using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Where an enemy looks: its body, its head and first turret, and its choice of a target.
public partial class Enemy
{
    /// <summary>The local rotation of the root, and that to which it turns: <see cref="rot_dir"/>.</summary>
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;

    /// <summary>The local rotation of the body, and that to which it turns: <see cref="rot_body_dir"/>.</summary>
    public Quaternion rot_body_cur = Quaternion.Identity;
    public Quaternion rot_body_dir = Quaternion.Identity;

    /// <summary>The share of a turn that is made on each unit of the way.</summary>
    public float rot_speed;

    /// <summary>How the body turns: one of the values below, such as <see cref="LooksToSquad"/>.</summary>
    public int look_type;

    /// <summary>The rotation of the body that <see cref="KeepsStill"/> holds.</summary>
    public Quaternion rot_lock_body = Quaternion.Identity;

    /// <summary>Whether a rule has kept the body still. The enemy then flies on to where the body looks.</summary>
    public bool m_IsRotHold;

    /// <summary>Where a point of the path makes the body look; default for nowhere.</summary>
    public Vector3 vec_point_look;

    /// <summary>1 if vec_point_look is a direction from the body, else it is a place.</summary>
    public int vec_point_look_type;

    /// <summary>The seconds in which the body turns there.</summary>
    public float time_look;

    /// <summary>The time at which the body looks there.</summary>
    public double time_next_look;

    /// <summary>The rotation of the body before it turns there.</summary>
    public Quaternion rot_body_point = Quaternion.Identity;

    /// <summary>Turns the body for this frame.</summary>
    /// <param name="isCheckZ">Whether the body rolls as it turns.</param>
    public void SetLookType(bool isCheckZ)
    {
        if (TryHoldFacing())
            return;
        var byAct = data_enemy!.look_types;
        bool hasOwnOfAct = actType >= ACT.BATTLE && byAct.Length > (int)actType - 1;
        look_type = hasOwnOfAct ? byAct[(int)actType - 1] : data_enemy.look_type;
        if (vec_point_look != default)
        {
            look_type = LooksToSquad;
            LookAtPoint(isCheckZ);
            return;
        }
        if (look_type == LooksAtLead && actType == ACT.BATTLE && !is_possible_shot)
            look_type = LooksAlongPath;
        TurnBody(isCheckZ);
    }

    /// <summary>Turns the head and the turret to the target.</summary>
    public void SetHeadTarget()
    {
        var model = shipModel!;
        if (model.tranHead == null || model.tranTurrets.Length == 0 || !is_damage_doing && !is_attack_doing)
            return;
        var battle = PlayManager.ins;
        float share = TurnShare;
        var head = model.tranHead;
        var turret = model.tranTurrets[0];
        if (battle.mgrEpic.IS_EPIC || !battle.mgrBoss.HasPath)
        {
            TurnTo(head, vecTarget, share);
            head.LocalEuler = new Vector3(0, head.LocalEuler.Y, 0);
            TurnTo(turret, vecTarget, share);
            return;
        }
        // The stage moves, and its parts with it.
        if (IsWeapon && battle.player != null)
            vecTarget = battle.player.tran.Position;
        tran.LocalRotation = Quaternion.Identity;
        tran.LocalPosition = default;
        TurnTo(head, vecTarget with { Y = head.Position.Y }, share);
        head.LocalEuler = new Vector3(0, head.LocalEuler.Y, 0);
        TurnTo(turret, vecTarget, share, isUpright: true);
        int mount = show_data!.weapon_index - FirstTurretPart;
        if (enemy_mother.OrNull()?.shipModel.OrNull() is { } hull && mount >= 0 && mount < hull.tranTurrets.Length)
        {
            tran.LocalPosition = hull.tranTurrets[mount].LocalPosition;
            tran.LocalRotation = hull.tranTurrets[mount].LocalRotation;
        }
    }

    /// <summary>Chooses the target: a ship that draws the enemy's fire, else any of the player's side.</summary>
    public void SetTargetPlayer()
    {
        var battle = PlayManager.ins;
        var wanted = battle.m_TopMainTargetPlayer;
        foreach (var it in wanted)
            if (it != null && Vector3.Dot(it.tran.Position - tran.Position, tran.Forward) > 0)
            {
                m_Target = wanted[PlayManager.Dice.Whole(0, wanted.Count)];
                return;
            }
        m_Target = battle.player;
        if (battle.playerFriend.OrNull() is { } friend)
        {
            if (CanTarget(friend) && !Toss())
                m_Target = friend;
            if (CanTarget(friend.m_SummonShip) && Toss())
                m_Target = friend.m_SummonShip;
        }
        if (battle.mgrObject.m_PlayerSetupObject.Count > 0 && Toss())
            m_Target = battle.mgrObject.GetTargetPlayerSetupObject();
        if (CanTarget(battle.playerSummon) && Toss())
            m_Target = battle.playerSummon;
        m_TargetPlayer = m_Target.OrNull() as Player;

        static bool CanTarget(Player? ship) => ship.OrNull() is { IsShown: true, is_intro: false, data.hp: > 0 };
        static bool Toss() => PlayManager.Dice.Next() < 0.5f;
    }

    /// <summary>Turns the enemy to face the player.</summary>
    public void InitRotation()
    {
        tran.LocalRotation = backwards;
        tranBody.LocalRotation = rot_body_cur = Quaternion.Identity;
    }

    /// <summary>Tilts the model, if the enemy's row asks for it.</summary>
    public void SetAllRotation()
    {
        if (show_data!.enemy_show_delay != -1 && show_data.act_type != ACT_TYPE.Vorlance)
            shipModel!.tranModel.LocalEuler = new Vector3(data_enemy!.incline_Angle_x, 0, 0);
    }

    /// <summary>Puts the boss back in its place in the moving stage. Returns false for all other enemies.</summary>
    public bool SetRotationBoss()
    {
        if (PlayManager.ins.mgrBoss.emgBoss != this)
            return false;
        tran.LocalEuler = tran.LocalEuler with { Z = 0 };
        tranBody.LocalRotation = Quaternion.Identity;
        tran.LocalPosition = enemy_dir;
        return true;
    }

    // Values of look_type. With one that isn't named here, the body turns to where the path leads.
    const int LooksAlongPath = 0;
    const int LooksToSquad = 1;
    const int LooksAtLead = 2;
    const int LooksAway = 3;
    const int KeepsStill = 4;
    const int Spins = 5;
    const int FliesTailFirst = 6;
    internal const int LooksForward = 7;
    const int TurnsQuickly = 8;

    // From this value on, the body tumbles, by as many degrees a second as it is above this.
    const int Tumbles = 100;

    // Away from the squad. For a direction, any length does.
    static readonly Vector3 away = new(0, 0, 100);

    // Degrees a second.
    const float SpinSpeed = 300;

    // How fast the body follows the path, and with TurnsQuickly.
    const float BodyTurns = 0.6f;
    const float BodyTurnsQuickly = 2;

    /// <summary>The weapon_index of the part on the first turret of a boss.</summary>
    const int FirstTurretPart = 3;

    /// <summary>
    /// Keeps the body still while a rule holds it. Afterwards the enemy flies where the body looks. Returns false if no rule
    /// holds the body.
    /// </summary>
    bool TryHoldFacing()
    {
        if (m_AILookTypeState != 0)
        {
            m_IsRotHold = true;
            tranBody.LocalRotation = rot_body_dir = rot_body_cur;
            return true;
        }
        if (!m_IsRotHold)
            return false;
        m_IsRotHold = false;
        tran.Rotation = rot_cur = rot_dir = tranBody.LocalRotation;
        tranBody.LookAt(tran.Position + tran.Forward * 100);
        rot_body_cur = rot_body_dir = tranBody.LocalRotation;
        return true;
    }

    /// <summary>Turns the body as look_type says.</summary>
    void TurnBody(bool isRolling)
    {
        float dt = GetSmoothDeltaTime();
        var place = tran.Position;
        switch (look_type)
        {
            case LooksToSquad:
                LookAt(place - away, isRolling);
                break;
            case LooksAtLead:
                var lead = PlayManager.ins.player.OrNull()?.tran.Position ?? default;
                LookAt(lead with { Z = StageManager.ShipZ }, isRolling);
                break;
            case LooksAway:
                LookAt(place + away, isRolling);
                break;
            case KeepsStill:
                if (!rot_lock_body.IsIdentity)
                    tranBody.Rotation = rot_lock_body;
                break;
            case Spins:
                tranBody.TurnBy(new Vector3(0, SpinSpeed * dt, 0));
                rot_body_cur = tranBody.LocalRotation;
                break;
            case LooksForward:
                LookAt(place + tran.Forward * 100, isRolling);
                break;
            case >= Tumbles:
                tranBody.TurnBy(new Vector3((look_type - Tumbles) * dt, 0, 0));
                rot_body_cur = tranBody.LocalRotation;
                break;
            default:
                LookAhead();
                break;
        }
    }

    void LookAt(Vector3 target, bool isRolling)
    {
        tranBody.LookAt(target);
        if (isRolling)
            SetRotZ();
        rot_body_dir = tranBody.LocalRotation;
        Follow(BodyTurns);
    }

    /// <summary>Turns the body some of the way that is still left.</summary>
    void Follow(float rate) =>
        tranBody.LocalRotation = rot_body_cur = Rotations.Blend(
            rot_body_cur,
            rot_body_dir,
            rot_speed * data.move_speed * rate * GetSmoothDeltaTime()
        );

    /// <summary>Turns the body to where the enemy flies.</summary>
    void LookAhead()
    {
        tranBody.LocalRotation = Quaternion.Identity;
        SetRotZ();
        rot_body_dir = tranBody.LocalRotation;
        if (look_type == FliesTailFirst)
            tranBody.LocalRotation = rot_body_cur = Rotations.Blend(rot_body_cur, rot_body_dir, LegShare);
        else if (data.move_speed > 0 && rot_speed > 0)
            Follow(look_type == TurnsQuickly ? BodyTurnsQuickly : BodyTurns);
        else
            rot_body_cur = rot_body_dir;
    }

    /// <summary>Turns the body to where a point of the path makes it look.</summary>
    void LookAtPoint(bool isRolling)
    {
        bool isLocal = vec_point_look_type == 1;
        tranBody.LookAt(isLocal ? tranBody.Position + vec_point_look : ToWorld(vec_point_look));
        if (isRolling)
            SetRotZ();
        if (isLocal)
        {
            double left = time_next_look - GetTime();
            float share = left > 0 && time_look > 0 ? 1 - (float)left / time_look : 1;
            rot_body_dir = tranBody.Rotation;
            tranBody.Rotation = Quaternion.Slerp(rot_body_point, rot_body_dir, Math.Clamp(share, 0, 1));
        }
        else
        {
            rot_body_dir = tranBody.LocalRotation;
            float share = LegShare * GetSmoothDeltaTime();
            tranBody.LocalRotation = Quaternion.Slerp(rot_body_cur, rot_body_dir, Math.Clamp(share, 0, 1));
        }
        rot_body_cur = tranBody.LocalRotation;
    }

    /// <summary>The share of the way to the next point that is done, 0 to 1.</summary>
    float LegShare => point_distance > 0 ? Math.Clamp(1 - dis_before_point / point_distance, 0, 1) : 0;

    /// <param name="isUpright">Whether the turret stays upright on its carrier.</param>
    static void TurnTo(Node it, Vector3 target, float share, bool isUpright = false)
    {
        var from = it.Rotation;
        it.LookAt(target);
        if (isUpright)
            it.LocalEuler = it.LocalEuler with { Z = 0 };
        it.Rotation = Rotations.Blend(from, it.Rotation, share);
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Beams that stand and turn after their target.
public partial class Bullet
{
    /// <summary>The length of a beam that nothing stops.</summary>
    const float BeamLength = 3000;

    /// <summary>How far before its muzzle the beam of a large cannon begins.</summary>
    const float BeamStart = 50;

    // Degrees that a beam may still lack when it counts as turned to its target.
    const float Caught = 5;

    /// <summary>
    /// The time at which a cannon's beam at a fixed place takes aim. Until then it points to the middle of the field.
    /// </summary>
    double aimTime;

    /// <summary>The fixed place: where the lead was at that time; null before.</summary>
    Vector3? vecAttackPoint_Xaxis;

    /// <summary>How fast a cannon's beam turns after its target; 0 to turn as other beams do.</summary>
    float target_follow_speed;

    /// <summary>Turns the beam, and lets it strike what it reaches. Called each frame.</summary>
    /// <param name="row">The row of the skill that fired the beam.</param>
    void UpdateNotMove(SKILL_DATA row, float delta)
    {
        var agent = fieldAgent;
        if (agent?.data.hp <= 0)
        {
            Hide(isCancel: false);
            return;
        }
        if (IsCannonBeam && tranStart.OrNull() is { } muzzle)
            tran.Position = muzzle.Position + tran.Forward * BeamStart;
        fieldTartget = BeamTarget(agent);
        var target = fieldTartget.OrNull();
        TurnBeam(row, target, delta);
        // A shot that should fly, but has no speed now, only turns to its target.
        bool isBeam = BulletManager.IsChargeBeam(strKey) || row.speed == 0 || row.view_time > EndsBySpeed;
        if (!isBeam)
            return;
        float length = BeamLength;
        if (target != null && target.obj.IsActive && target is not Player { is_intro: true } && Reaches(target))
        {
            vec_before = SurfaceOf(target);
            if (block_col_check)
                length = Vector3.Distance(tran.Position, vec_before);
            if (!m_IsStop && BombNotMove(target) != null)
            {
                if (!is_player)
                {
                    (target as Player)?.PlayHitSound(row);
                    (target as SetupObject)?.PlayHitSound(row.model);
                }
                Hurt(target, rate: 1);
            }
        }
        ShowEnd(length);
        SetLength(m_IsStop ? MathF.Max(length, m_StopPosZ) : length);
    }

    /// <summary>Turns the beam to its target at once, as if it had aimed while it was charged.</summary>
    public void LookAtTarget()
    {
        CheckEnemyTarget();
        if (fieldTartget.OrNull() is not { } target)
            return;
        tran.LookAt(target.GetTargetPos());
        rot_cur = tran.LocalRotation;
    }

    /// <summary>The target that the beam turns after: for the player's side, that of the ship which fired it.</summary>
    FieldShip? BeamTarget(FieldShip? agent)
    {
        if (!is_player)
        {
            if (fieldTartget == null || !fieldTartget.obj.IsActive || fieldTartget is Player { is_intro: true })
                CheckEnemyTarget();
            return fieldTartget;
        }
        if (agent == null)
            return fieldTartget;
        var battle = PlayManager.ins;
        if (agent is SetupObject thing)
            return thing.m_Target;
        if (agent == battle.player)
            return battle.mgrUI.aim.targetEnemy;
        if (agent == battle.playerFriend)
            return battle.playerFriend!.m_Target;
        return fieldTartget;
    }

    /// <summary>Turns the beam a little towards its target, or that of a cannon at once to its fixed place.</summary>
    void TurnBeam(SKILL_DATA row, FieldShip? target, float delta)
    {
        if (IsCannonBeam && (row.IsAttackPoint_Xaxis || row.dis_follow == 0))
        {
            if (GetTime() >= aimTime)
                vecAttackPoint_Xaxis ??= mgr.Lead.GetTargetPos();
            tran.LookAt(vecAttackPoint_Xaxis ?? Vector3.Zero);
            rot_dir = rot_cur = tran.LocalRotation;
            return;
        }
        if (target == null)
            tran.LocalRotation = Quaternion.Identity;
        else
            tran.LookAt(target.GetTargetPos());
        rot_dir = tran.LocalRotation;
        float rate =
            target_follow_speed > 0 ? target_follow_speed
            : rot_speed != 0 ? rot_speed
            : 1;
        tran.LocalRotation = rot_cur = Rotations.Blend(rot_cur, rot_dir, rate * delta);
    }

    /// <summary>
    /// Whether the beam hits its target. Beams of the player must have turned to it, those of enemies must touch it.
    /// </summary>
    bool Reaches(FieldShip target)
    {
        if (is_player)
            return MathF.Abs(Quaternion.Dot(rot_dir, rot_cur)) > MathF.Cos(float.DegreesToRadians(Caught / 2));
        var way = target.GetTargetPos() - tran.Position;
        float along = Vector3.Dot(way, tran.Forward);
        float radius = WidthOf(target);
        return along > 0 && way.LengthSquared() - along * along <= radius * radius;
    }

    /// <summary>
    /// The place where the beam meets its target, for the flash: in the middle of a large hull it would be hidden.
    /// </summary>
    Vector3 SurfaceOf(FieldShip target)
    {
        var from = tran.Position;
        var way = target.GetTargetPos() - from;
        float length = way.Length();
        way /= length;
        if (
            Physics.Ray(from, way, length, mgr.LAYER_COL_ENEMY_CRASH, out var hit)
            && WholeOf(hit.Collider.GetAbove<FieldShip>()) == WholeOf(target)
        )
            return hit.Point;
        return from + way * MathF.Max(length - BattleSides.RadiusOf(target), 0);
    }

    /// <summary>The large ship that a part belongs to; any other ship itself.</summary>
    static FieldShip? WholeOf(FieldShip? ship) => ship is Enemy enemy ? enemy.Whole : ship;

    /// <summary>Shows a light where the target stops the beam.</summary>
    void ShowEnd(float length)
    {
        if (objDot.OrNull() is not { } dot)
            return;
        dot.SetActive(length < BeamLength);
        dot.LocalPosition = new Vector3(0, 0, length);
    }

    /// <summary>Draws the beam this long.</summary>
    void SetLength(float length)
    {
        foreach (var line in lines)
            if (line.Points.Count > 1)
                line.Points[1] = new Vector3(0, 0, length);
    }
}

using System.Numerics;
using Vimra.Engine;
using OP_KEY = Vimra.Game.PLAY_DATA.OP_KEY;

namespace Vimra.Game;

// Guns, and when they fire.
public partial class ShipSkill
{
    /// <summary>The time, by the ship's clock, at which guns that a skill holds back fire again; -1 if none is held.</summary>
    [NotCopied]
    public double normal_time_add = -1;

    /// <summary>The muzzles that shots leave from, in place of those of the skill; -1 for the skill's own.</summary>
    [NotCopied]
    public int normal_type_edit = -1;

    /// <summary>Whether the last gun may fire: its target is in reach, if it needs one.</summary>
    [NotCopied]
    public bool is_possible_shot;

    /// <summary>Fires the guns whose time has come. Called each frame.</summary>
    /// <param name="aim_type">One of <see cref="Aims"/>.</param>
    /// <param name="valueData">The ship's values.</param>
    /// <param name="valueTargetSub">
    /// The target without which the player's ships hold their fire, if the options say so. Other ships don't need it.
    /// </param>
    public void UpdateBulletShot(AIR_DATA valueData, FieldShip? valueTarget, int aim_type, FieldShip? valueTargetSub)
    {
        shipAni?.UpdateAni();
        double now = GetTime();
        EndSkills(now);
        if (m_IsLastSkillMode == LastSkillRuns && m_DoingFuncTimes.Count == 0 && listSkillNext.Count == 0)
        {
            HideFrontShield();
            // The loss must not be handled again, even if no other ship can take over.
            m_IsLastSkillMode = NoLastSkill;
            EndLastSkill();
            return;
        }
        EndBulletDebuffs(now);
        if (normal_time_add != -1 && normal_time_add <= now)
            ResetSkillData();
        for (int gun = 0; gun < shotData.Count; gun++)
        {
            is_possible_shot = MayFire(gun, valueData, valueTarget, aim_type, valueTargetSub);
            if (!is_possible_shot)
                continue;
            var target = Aim(gun, valueData, valueTarget, aim_type);
            DoShotData(valueData, shotData[gun], aim_type, target, m_BulletDeBuffList, gun);
        }
    }

    /// <summary>Makes the guns that a skill holds stay so for at least some seconds from now.</summary>
    public void SetNormalTime(float time) => normal_time_add = Math.Max(normal_time_add, GetTime() + time);

    /// <summary>Whether a skill holds guns back.</summary>
    public bool IsAdd() => normal_time_add != -1 && normal_time_add > GetTime();

    /// <summary>Sets the first shot of each gun to one delay from now.</summary>
    public void SetShotTimeFirst()
    {
        for (int gun = 0; gun < shotData.Count; gun++)
            SetShotTime(shotData[gun], gun);
    }

    /// <summary>Turns the turret to a target.</summary>
    public void UpdateShotTurret(FieldShip? valueTarget)
    {
        if (
            valueTarget == null
            || modelinterface.OrNull()?.tranTurrets is not [var first, ..]
            || first.Parent is not { } turret
        )
            return;
        var ahead = valueTarget.tran.Position - turret.Position;
        if (ahead == Vector3.Zero)
            return;
        var from = turret.Rotation;
        var to = Rotations.Look(ahead);
        Tween.Cancel(turret);
        Tween.Value(turret, 0, 1, TurretTurns, share => turret.Rotation = Quaternion.Slerp(from, to, share));
    }

    /// <summary>Called when the ship has fallen and its last skill has ended. Only ships of the player have one.</summary>
    protected virtual void EndLastSkill() { }

    /// <summary>The number that stands for no gun, for shots that a skill fires itself.</summary>
    const int NoGun = -1;

    /// <summary>Seconds in which a turret turns to its target.</summary>
    const float TurretTurns = 0.5f;

    /// <summary>Whether a gun may fire now.</summary>
    bool MayFire(int gun, AIR_DATA figures, FieldShip? target, int aim_type, FieldShip? targetSub)
    {
        var battle = PlayManager.ins;
        if (figures.is_player && battle.m_ShipNoramlSkillsStop)
            return false;
        if (IsOfSquad(figures))
            return FiresFreely(gun) ? battle.mgrEnemy.is_enemy_in_screen : targetSub != null && targetSub.obj.IsShown;
        if (Aims.IsAtPlace(aim_type))
            return true;
        if (target == null)
            return false;
        // While there is a boss, ships aim at any distance. One that helps would follow its target without a shot.
        if (figures.is_player && battle.mgrBoss.emgBoss != null)
            return true;
        float distance = Vector3.Distance(PlaceOf(this), PlaceOf(target));
        return distance >= figures.TargetDistanceMin && distance <= figures.TargetDistanceMax;
    }

    /// <summary>Aims a gun that fires now. Returns its target; null if it needs none.</summary>
    static FieldShip? Aim(int gun, AIR_DATA figures, FieldShip? target, int aim_type)
    {
        if (!IsOfSquad(figures))
            return Aims.IsAtPlace(aim_type) ? null : target;
        var battle = PlayManager.ins;
        // Seen from above, the squad fires straight up the picture and aims at nothing.
        if (battle.mgrCam.m_NowCamera is { Camera_ModeCheck: CAMERA_DATA.Mode.TopView } && FiresFreely(gun))
            battle.mgrUI.aim.targetEnemy = target = null;
        return target;
    }

    /// <summary>Whether a gun of the player's ships fires at any enemy in the picture. Otherwise it waits for a target.</summary>
    static bool FiresFreely(int gun)
    {
        var camera = PlayManager.ins.mgrCam;
        return !PLAY_DATA.ins.IsOn(OP_KEY.IS_AIM_SHOT) || gun == 0 && (!camera.IsTopView || camera.IsTopViewShot);
    }

    static bool IsOfSquad(AIR_DATA figures) => figures is { is_player: true, type: AIR_DATA.PLAYER_TYPE.Player };

    /// <summary>The middle of a ship's collision sphere.</summary>
    static Vector3 PlaceOf(FieldShip ship) =>
        (ship.modelinterface.OrNull()?.GetColTran().OrNull() ?? ship.tran).Position;

    /// <summary>Updates one gun for this frame. Returns false while it is held, and in the pause after a burst.</summary>
    bool DoShotData(AIR_DATA figures, SHOT_DATA shot, int aim_type, FieldShip? target, List<int> debuffs, int gun)
    {
        double now = GetTime();
        if (!shot.UpdateBurst(now))
            return false;
        if (now < shot.shot_time)
            return true;
        ShotBullet(figures, shot, aim_type, target, debuffs);
        float delay = DelayOf(shot.GetSkillDelay(), gun, isPause: false);
        float pause = DelayOf(shot.GetSkillDelay2(), gun, isPause: true);
        shot.CountShot(now, delay, pause);
        return true;
    }

    /// <summary>Fires one shot, and warns of it if it is dangerous.</summary>
    void ShotBullet(AIR_DATA figures, SHOT_DATA shot, int aim_type, FieldShip? target, List<int> debuffs)
    {
        if (uiHP != null && shot.data is { IsDangerous: true, dis_follow: 0 } skill)
        {
            uiHP.ShowDangerAlarm();
            PlayManager.ins.mgrUI.uiDangerAlarm.Set_WarningUI(skill, bullet: null);
        }
        PlayManager.ins.mgrBullet.Shot(this, figures, shot, target, debuffs, aim_type);
    }

    /// <summary>Lets all guns fire again that a skill has held back.</summary>
    void ReleaseGuns()
    {
        foreach (var gun in shotData)
            gun.is_do = true;
    }

    /// <summary>Sets the next shot of a gun to one delay from now.</summary>
    void SetShotTime(SHOT_DATA shot, int gun)
    {
        shot.shot_delay = DelayOf(shot.GetSkillDelay(), gun, isPause: false);
        shot.shot_time = GetTime() + shot.shot_delay;
    }

    /// <summary>
    /// The delay of a gun after all that changes it on this ship. Shots of a skill have no gun, and keep theirs.
    /// </summary>
    float DelayOf(float delay, int gun, bool isPause)
    {
        switch (gun)
        {
            case 0:
                delay += isPause ? data.add_normal_delay2 : data.add_normal_delay;
                delay = GetEnemyDegreeRate(delay);
                break;
            case 1:
                delay += isPause ? data.add_skill1_delay2 : data.add_skill1_delay;
                break;
            case 2:
                delay += isPause ? data.add_skill2_delay2 : data.add_skill2_delay;
                break;
        }
        return MathF.Max(delay, 0);
    }

    /// <summary>Shortens the delay for enemies that are far away or near.</summary>
    float GetEnemyDegreeRate(float delay)
    {
        if (this is not Enemy { actType: Enemy.ACT.BATTLE, data_enemy: { } row })
            return delay;
        float[] bounds = PlayManager.ins.mgrEnemy.SpeedDegree;
        float far = bounds[0];
        float middle = bounds[1];
        float near = bounds[2];
        float z = tran.Position.Z;
        if (far != 0 && z > far && row.normal_skillDelay_Far != 0)
            return delay * (1 - row.normal_skillDelay_Far);
        if (middle != 0 && z > middle)
            return delay;
        return near != 0 && z > near ? delay * (1 - row.normal_skillDelay_Near) : delay;
    }
}

using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game;

// The guns of the object, and their target.
public partial class SetupObject
{
    /// <summary>The ship or object that the guns fire at; null for none.</summary>
    [NotCopied]
    public FieldShip? m_Target;

    /// <summary>The muzzles that the object fires from; -1 for those that its skill asks for.</summary>
    public int normal_type_edit = -1;

    /// <summary>The gun that does the work of a turret.</summary>
    readonly SHOT_DATA work = new();

    /// <summary>Whether the object works with its guns alone. All other kinds have routines.</summary>
    bool IsTurret => Kind is FUNCTION.BeamTarget or FUNCTION.IonBeamTarget;

    // The aim type of the object's bullets, by its side.
    int AimType => data.is_player ? Aims.WithPilot : Aims.AtTarget;

    /// <summary>Gives each gun the skill that it fires.</summary>
    void LoadGuns(SETUP_OBJECT_DATA row)
    {
        Load(shotData[0], row.normal_skill);
        Load(shotData[1], row.skill1);
        Load(shotData[2], row.skill2);
        Load(work, IsTurret ? row.setup_skill : 0);
    }

    void Load(SHOT_DATA gun, int skill)
    {
        gun.data = PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(skill);
        gun.Init(GetTime());
    }

    /// <summary>Aims and fires the guns of a turret. Called each frame.</summary>
    void UpdateShot()
    {
        if (!IsTurret)
            return;
        SetTarget();
        if (m_Target == null)
            return;
        if (Shoot(work) && Kind == FUNCTION.IonBeamTarget)
            m_Target.uiHP.OrNull()?.ShowAimTurret();
        if (!IsInReach(m_Target))
            return;
        foreach (var gun in shotData)
            Shoot(gun);
    }

    /// <summary>Whether a target is in reach of the guns in shotData. Only the guns of enemies have a reach.</summary>
    bool IsInReach(FieldShip target)
    {
        float distance = Vector3.Distance(tran.Position, target.tran.Position);
        return data.is_player || distance >= data.TargetDistanceMin && distance <= data.TargetDistanceMax;
    }

    /// <summary>Updates one gun for this frame. Returns false while it rests.</summary>
    bool Shoot(SHOT_DATA gun)
    {
        double now = GetTime();
        if (!gun.UpdateBurst(now))
            return false;
        if (now >= gun.shot_time)
        {
            PlayManager.ins.mgrBullet.SetupObjectShot(this, data, gun, m_Target, AimType);
            gun.CountShot(now, gun.GetSkillDelay(), gun.GetSkillDelay2());
        }
        return true;
    }

    /// <summary>Keeps the target as long as it can be aimed at, then takes another.</summary>
    void SetTarget()
    {
        if (m_Target != null && !CanAimAt(m_Target))
            m_Target = null;
        if (m_Target == null)
            m_Target = data.is_player
                ? PlayManager.ins.mgrUI.aim.GetSetupObjectTargetEnemy(this, UIAim.Normal)
                : BattleSides.DrawTarget();
    }

    bool CanAimAt(FieldShip target) =>
        target.obj.IsActive && target.data.hp > 0 && target is not Player { is_intro: true } && IsAhead(target);

    bool IsAhead(FieldShip target) => Vector3.Dot(m_Movement, target.tran.Position - tran.Position) > 0;
}

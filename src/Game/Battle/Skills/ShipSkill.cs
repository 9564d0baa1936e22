using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The armed side of every ship in battle: guns that fire in bursts, skills, buffs, and a clock of its own.</summary>
public partial class ShipSkill : FieldShip
{
    // Where the muzzles of the skill stand that is being started.
    [Fresh]
    public Node[] bullet_trans = [];

    /// <summary>The gun that is being served: 0 the normal shot, 1 and 2 the skills.</summary>
    [Fresh]
    public int shot_num;

    /// <summary>When guns that a skill holds back fire again; -1 while none is held.</summary>
    [Fresh]
    public double normal_time_add = -1;

    /// <summary>From which muzzles shots leave, in place of what the skill says; -1 for the skill's own.</summary>
    [Fresh]
    public int normal_type_edit = -1;

    /// <summary>Receives the events of the ship's movements.</summary>
    public SkillSoundAnimatorEvent? AniEvent;

    /// <summary>Where the ship was across the field, a frame ago.</summary>
    [Fresh]
    public float beforeX;

    [Fresh]
    public FieldShip? m_Target;

    /// <summary>Skills that count tags, of player ships.</summary>
    [Fresh]
    public int m_StackSkill;

    // A skill holds the ship where it is, draws it to the middle, or keeps it from doing anything.
    [Fresh]
    public bool m_MoveStop;

    [Fresh]
    public bool m_CenterMove;

    [Fresh]
    public bool m_AllStop;

    [Fresh]
    public ShipAnimation? shipAni;

    /// <summary>The last look found a target in reach.</summary>
    [Fresh]
    public bool is_possible_shot;

    /// <summary>Nothing hurts the ship while a skill begins.</summary>
    [Fresh]
    public bool m_IsInvincible;

    /// <summary>0 as usual; 1 the falling ship may use its special skill once more; 2 it does, and leaves afterwards.</summary>
    [Fresh]
    public int m_IsLastSkillMode;

    [Fresh]
    public bool m_IsPlaySkillAni;

    /// <summary>What happens once, as soon as the next skill has begun.</summary>
    [Fresh]
    public Action? m_SkillAction;

    public bool IsPlaySkillAni => m_IsPlaySkillAni;

    [ToBuild]
    public override void Init() { }

    /// <summary>Gives all guns free again.</summary>
    [ToBuild]
    public void ResetSkillData() { }

    /// <summary>The ship's clock: its own, else the one of the battle.</summary>
    [ToBuild]
    public double GetTime() => default;

    [ToBuild]
    public float GetDeltaTime() => default;

    /// <summary>Slows down this ship alone.</summary>
    [ToBuild]
    public void StartTimeScale(float scale) { }

    [ToBuild]
    public void EndTimeScale() { }

    [ToBuild]
    public CustomTime? GetCustomtime() => default;

    /// <summary>Gives the ship's own clock back.</summary>
    [ToBuild]
    public void HideTIme() { }

    /// <summary>What happens once, as soon as the next skill has begun.</summary>
    [ToBuild]
    public void SetSkillAction(Action? action) { }

    /// <summary>Damage that comes again and again while a buff lasts.</summary>
    public virtual void DotDamage(float damage, DAMAGE_ARMOR_TYPE type) { }
}

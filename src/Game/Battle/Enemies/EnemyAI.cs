using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The row of an enemy, what it may do, and the state of its rules.</summary>
public partial class EnemyAI : ShipSkill, IBossWeaponOwner
{
    [NotCopied]
    public ENEMY_DATA? data_enemy;

    /// <summary>The row of the wave that brought the enemy.</summary>
    [NotCopied]
    public SHOW_ENEMY_DATA? show_data;

    /// <summary>
    /// What the rules have chosen to aim at: 0 for the lead, <see cref="AtCompanion"/>, or one of <see cref="Aims"/> that is a
    /// place.
    /// </summary>
    public int targetType;
    internal const int AtCompanion = 1;

    /// <summary>Whether the enemy may fire.</summary>
    public bool is_attack_doing;

    /// <summary>Whether the enemy can be aimed at.</summary>
    public bool is_target_doing;

    /// <summary>Whether the enemy can be damaged.</summary>
    public bool is_damage_doing;

    /// <summary>If this is a place to aim at, the large ship that it belongs to; else null.</summary>
    [NotCopied]
    public Enemy? target_mother;

    /// <summary>The places to aim at on a large ship.</summary>
    [NotCopied]
    public List<Enemy> listMultiTarget = new(8);

    /// <summary>The ship that this one is attached to or flies with; null for none.</summary>
    [NotCopied]
    public Enemy? enemy_mother;

    /// <summary>The enemies that are attached to this one or fly with it: weapons and fighters.</summary>
    [NotCopied]
    public List<Enemy?> listWeapon = new(8);

    /// <summary>Whether the enemy has sent out fighters, whose paths follow it.</summary>
    public bool is_mother_fighter;

    /// <summary>The variables of the enemy's rules.</summary>
    [NotCopied]
    public int[] check_Var = new int[Variables];

    /// <summary>The speed while the enemy comes. It changes bit by bit.</summary>
    public float intro_speed;

    /// <summary>The speed while the enemy fights. It changes bit by bit.</summary>
    public float battle_speed;

    /// <summary>The speed while the enemy leaves.</summary>
    public float outro_speed;

    /// <summary>The speed while the enemy turns back.</summary>
    public float return_speed;

    /// <summary>The speed to which battle_speed changes, unless the enemy is far or near.</summary>
    public float battle_org_speed;

    /// <summary>The speed to which intro_speed changes, unless the enemy is far or near.</summary>
    public float intro_org_speed;

    /// <summary>The speed to which that of the act changes now.</summary>
    public float dir_speed;

    /// <summary>The speed of enemies that are far away; 0 for the usual one.</summary>
    public float far_speed;

    /// <summary>
    /// The speed of enemies that are near; 0 for the usual one. An item that flies to the player has <see cref="Enemy.Follows"/>.
    /// </summary>
    public float near_speed;

    /// <summary>The time of the next check of the rules, by the enemy's own clock; -1 for none.</summary>
    public double ai_next_time = -1;

    /// <summary>Seconds between two checks of the rules; 0 if there is only one.</summary>
    public float m_AICallTime;

    /// <summary>For each rule, the index of the condition that failed at the last check; -1 for none.</summary>
    [NotCopied]
    public int[] ai_condition_value = new int[10];

    /// <summary>The index of the rule that acted at the last check; -1 for none.</summary>
    public int ai_action_value = -1;

    /// <summary>The mark of a mission's target; null for none.</summary>
    [NotCopied]
    public MissionTarget? m_MissionTarget;

    /// <summary>Whether the model's wings or shells are open.</summary>
    public bool m_isWingOpen;

    /// <summary>Not 0 while a rule holds the rotation of the body.</summary>
    public int m_AILookTypeState;

    /// <summary>Whether the enemy leaves when its animation ends.</summary>
    public bool m_IsAniHIde;

    /// <summary>How the enemy aims its shots: one of <see cref="Aims"/>.</summary>
    internal int AimType => data_enemy!.IsVolunteer ? Aims.AtNearest : data_enemy.aim_type;

    /// <summary>The number of variables that the rules of an enemy have, and all enemies together.</summary>
    internal const int Variables = 10;

    /// <summary>The point from which the path is flown again and again; -1 for none.</summary>
    public int loop_point_start { get; set; } = -1;

    /// <summary>The point from which the enemy returns to loop_point_start; -1 for none.</summary>
    public int loop_point_end { get; set; } = -1;

    // What the rules let the enemy do. Enemy tells how.
    public virtual void DropBeingTransportedEnemy(int slot) { }

    public virtual void Bomb(FieldShip? killer, bool isAI) { }

    public virtual void Bomb(bool isAI) { }

    public virtual void SetOutro() { }

    public virtual void DirectOut() { }

    public virtual int GetLoopCnt() => 0;

    public virtual bool ChangePoint(int value) => true;

    public virtual void DamageBomb(FieldShip? agent) { }
}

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

    // Whether the enemy may fire, be aimed at, be damaged.
    public bool is_attack_doing;
    public bool is_target_doing;
    public bool is_damage_doing;

    /// <summary>For a place to aim at the ship that it belongs to, and for a large ship its places to aim at.</summary>
    [NotCopied]
    public Enemy? target_mother;

    [NotCopied]
    public List<Enemy> listMultiTarget = new(8);

    /// <summary>The ship that this one belongs to, and those that belong to this one: weapons, carried fighters.</summary>
    [NotCopied]
    public Enemy? enemy_mother;

    [NotCopied]
    public List<Enemy?> listWeapon = new(8);

    /// <summary>Whether the enemy has sent out fighters, whose paths follow it.</summary>
    public bool is_mother_fighter;

    /// <summary>The variables of the enemy's rules.</summary>
    [NotCopied]
    public int[] check_Var = new int[Variables];

    // Speeds of the acts.
    public float intro_speed;
    public float battle_speed;
    public float outro_speed;
    public float return_speed;
    public float battle_org_speed;
    public float intro_org_speed;
    public float dir_speed;
    public float far_speed;
    public float near_speed;

    /// <summary>The time of the next check of the rules, by the enemy's own clock; -1 for none.</summary>
    public double ai_next_time = -1;
    public float m_AICallTime;

    /// <summary>For each rule the condition that failed last, -1 for none; and the rule that acted, -1 for none.</summary>
    [NotCopied]
    public int[] ai_condition_value = new int[10];
    public int ai_action_value = -1;

    [NotCopied]
    public MissionTarget? m_MissionTarget;
    public bool m_isWingOpen;

    /// <summary>Not 0 while a rule holds the rotation of the body.</summary>
    public int m_AILookTypeState;

    /// <summary>Whether the enemy leaves when its animation ends.</summary>
    public bool m_IsAniHIde;

    /// <summary>How the enemy aims its shots: one of <see cref="Aims"/>.</summary>
    internal int AimType => data_enemy!.Type_enemy == Enemy.Volunteer ? Aims.AtNearest : data_enemy.aim_type;

    /// <summary>The number of variables that the rules of an enemy have, and all enemies together.</summary>
    internal const int Variables = 10;

    // A loop in the path, from the end point back to the start point; -1 for none.
    public int loop_point_start { get; set; } = -1;
    public int loop_point_end { get; set; } = -1;

    public virtual void DropBeingTransportedEnemy(int slot) { }

    public virtual void Bomb(FieldShip? killer, bool isAI) { }

    public virtual void Bomb(bool isAI) { }

    public virtual void SetOutro() { }

    public virtual void DirectOut() { }

    public virtual int GetLoopCnt() => 0;

    public virtual bool ChangePoint(int value) => true;

    public virtual void DamageBomb(FieldShip? agent) { }
}

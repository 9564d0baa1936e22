namespace Vimra.Game;

/// <summary>The values of everything that flies and fights. Rows are shared, so a battle works on a copy.</summary>
public class AIR_DATA
{
    public enum PLAYER_TYPE
    {
        Null,
        Player,
        SummonPlayer,
        Friend,
        FriednSummonPlayer,
        Enemy,
        SetupObject,
        Item,
    }

    [NoColumn]
    public bool is_player;

    /// <summary>0 for the ship itself, 1 and 2 for its left and right escort.</summary>
    [NoColumn]
    public int idx_tekko;

    public int id;
    public string name = "";
    public string model = "";
    public float hp;
    public float hpmax;
    public SideType type_side;

    [Column("Era_Type|EraType")]
    public int Era_Type;

    public float shield;
    public float shieldmax;

    [NoColumn]
    public float vimra;

    public float vimramax;

    /// <summary>1 is the model's own size.</summary>
    public float size;

    public int normal_skill;
    public int skill1;
    public int skill2;
    public float power;
    public float crash_power;
    public float move_speed;
    public float vimra_need;
    public float auto_speed_rate;
    public float aim_length;

    [NoColumn]
    public float add_aim_length;

    public float aim_length_skill1;

    [NoColumn]
    public float add_aim_length_skill1;

    public int TargetDistanceMin;
    public int TargetDistanceMax;

    [NoColumn]
    public float add_power;

    [NoColumn]
    public float add_rate_power;

    [NoColumn]
    public PLAYER_TYPE type;

    public DAMAGE_ARMOR_TYPE Armor_type;

    public float GetAimLength() => aim_length + add_aim_length;

    public float GetAimLengthSkill1() => aim_length_skill1 + add_aim_length_skill1;
}

public enum DAMAGE_ARMOR_TYPE
{
    Light_Armor,
    Medium_Armor,
    Heavy_Armor,
    Shield,
    None,
}

/// <summary>The values of one ship in battle, with all that skills and buffs change.</summary>
public class FIELD_SHIP_AIR_DATA : AIR_DATA
{
    // Seconds that are added to the delays between shots. The fields with a 2 are for the pauses between groups of shots.
    public float add_normal_delay;
    public float add_skill1_delay;
    public float add_skill2_delay;
    public float add_normal_delay2;
    public float add_skill1_delay2;
    public float add_skill2_delay2;

    public float add_move_speed;

    // Skills that need several hits, kills or changes: how many there have been, and how many it takes.
    public int m_ChangeSkillStack;
    public int m_ChangeSkillCount;
    public bool m_ChangeSkillCountInit;
    public int m_VimraSkillStack;
    public int m_VimraSkillCount;
    public bool m_VimraSkillCountInit;
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_ChangeSkill;
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_VimraSkill;
    public int m_ChangeSkillId;
    public int m_VimraSkillId;
    public int m_ChangeSkillMax;
    public int m_VimraSkillMax;

    // Fractions that are added to all that the gauge of the special skill gains.
    public float m_HitGainPer;
    public float m_KillGainPer;
    public float m_AllyGainPer;

    /// <summary>Whether beams at this ship miss it, by one of the two angles below.</summary>
    public bool m_IsTargetMiss;
    public float m_TargetMissPer1;
    public float m_TargetMissPer2;

    public int m_LaserMaxPiercingCount;

    // Fractions that are added to the damage that the ship takes.
    public float HitDamagePer;
    public float m_CrashDamagePer;

    /// <summary>Whether homing shots lose this ship.</summary>
    public bool m_IsFollowCancel;
    public float m_InShieldDamageDownPer;
    public float m_LaserDamageDownPer;

    /// <summary>
    /// Takes the values of a row and resets the changes of the last battle. The ids and maxima of counted skills stay, because
    /// the stage sets them.
    /// </summary>
    public void CopyToAirData(AIR_DATA data)
    {
        // A test fails if a field of the row is missing here.
        is_player = data.is_player;
        idx_tekko = data.idx_tekko;
        id = data.id;
        name = data.name;
        model = data.model;
        hp = data.hp;
        hpmax = data.hpmax;
        type_side = data.type_side;
        Era_Type = data.Era_Type;
        shield = data.shield;
        shieldmax = data.shieldmax;
        vimra = data.vimra;
        vimramax = data.vimramax;
        size = data.size;
        normal_skill = data.normal_skill;
        skill1 = data.skill1;
        skill2 = data.skill2;
        power = data.power;
        crash_power = data.crash_power;
        move_speed = data.move_speed;
        vimra_need = data.vimra_need;
        auto_speed_rate = data.auto_speed_rate;
        aim_length = data.aim_length;
        aim_length_skill1 = data.aim_length_skill1;
        TargetDistanceMin = data.TargetDistanceMin;
        TargetDistanceMax = data.TargetDistanceMax;
        add_power = data.add_power;
        add_rate_power = data.add_rate_power;
        type = data.type;
        Armor_type = data.Armor_type;

        add_normal_delay = add_skill1_delay = add_skill2_delay = 0;
        add_normal_delay2 = add_skill1_delay2 = add_skill2_delay2 = 0;
        add_move_speed = 0;
        m_ChangeSkillStack = m_ChangeSkillCount = m_VimraSkillStack = m_VimraSkillCount = 0;
        m_ChangeSkillCountInit = m_VimraSkillCountInit = false;
        m_ChangeSkill = m_VimraSkill = SKILLFUNCTION_DATA_LIST.FUNCTION.None;
        m_HitGainPer = m_KillGainPer = m_AllyGainPer = 0;
        m_IsTargetMiss = m_IsFollowCancel = false;
        m_TargetMissPer1 = m_TargetMissPer2 = 0;
        m_LaserMaxPiercingCount = 0;
        HitDamagePer = m_CrashDamagePer = m_InShieldDamageDownPer = m_LaserDamageDownPer = 0;
    }
}

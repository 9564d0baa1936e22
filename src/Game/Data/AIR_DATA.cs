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

    /// <summary>Whether the ship fights on the player's side.</summary>
    [NoColumn]
    public bool is_player;

    /// <summary>0 for the ship itself, 1 and 2 for its left and right escort.</summary>
    [NoColumn]
    public int idx_tekko;

    /// <summary>Whether this is a robot that flies beside a lead.</summary>
    public bool IsRobot => idx_tekko != 0;

    public int id;

    /// <summary>A name for the writers of the table. Players read other texts.</summary>
    public string name = "";

    /// <summary>The name of the ship's model.</summary>
    public string model = "";

    /// <summary>The hull's points that are left.</summary>
    public float hp;

    /// <summary>The points of the whole hull.</summary>
    public float hpmax;
    public SideType type_side;

    /// <summary>One of <see cref="Eras"/>; 0 for none.</summary>
    [Column("Era_Type|EraType")]
    public int Era_Type;

    /// <summary>The shield's points that are left.</summary>
    public float shield;

    /// <summary>The points of the full shield; 0 for a ship without one.</summary>
    public float shieldmax;

    /// <summary>The points in the gauge of the special skill.</summary>
    [NoColumn]
    public float vimra;

    /// <summary>The points of a full gauge.</summary>
    public float vimramax;

    /// <summary>1 is the model's own size.</summary>
    public float size;

    /// <summary>The guns, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int normal_skill;

    /// <summary>The second weapon, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int skill1;

    /// <summary>The third weapon, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int skill2;

    /// <summary>The power of the ship's shots, before the rate of each skill.</summary>
    public float power;

    /// <summary>The damage to a ship that is rammed.</summary>
    public float crash_power;

    /// <summary>The speed at which the ship follows its aim; for enemies, in units a second.</summary>
    public float move_speed;

    /// <summary>The points that the special skill takes, for the details of a ship. Battles don't read this.</summary>
    public float vimra_need;

    /// <summary>The factor for the speed at which the ship steers sideways.</summary>
    public float auto_speed_rate;

    /// <summary>The width of the area in which the guns find a target by themselves.</summary>
    public float aim_length;

    /// <summary>The width that buffs add to <see cref="aim_length"/>.</summary>
    [NoColumn]
    public float add_aim_length;

    /// <summary>The width of the area in which the second weapon finds a target by itself.</summary>
    public float aim_length_skill1;

    /// <summary>The width that buffs add to <see cref="aim_length_skill1"/>.</summary>
    [NoColumn]
    public float add_aim_length_skill1;

    /// <summary>The distance from which on a target is shot at.</summary>
    public int TargetDistanceMin;

    /// <summary>The distance up to which a target is shot at.</summary>
    public int TargetDistanceMax;

    /// <summary>The amount that buffs add to the power of each shot.</summary>
    [NoColumn]
    public float add_power;

    /// <summary>The fraction that buffs add to the power rate of each shot.</summary>
    [NoColumn]
    public float add_rate_power;

    /// <summary>The part that the ship plays in the battle.</summary>
    [NoColumn]
    public PLAYER_TYPE type;

    /// <summary>The armour of the hull. Hits that are made for it are stronger.</summary>
    public DAMAGE_ARMOR_TYPE Armor_type;

    public float GetAimLength() => aim_length + add_aim_length;

    public float GetAimLengthSkill1() => aim_length_skill1 + add_aim_length_skill1;
}

/// <summary>The kinds of armour, and of the hits that are made for them.</summary>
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
    /// <summary>The seconds that are added to the delay between shots of the guns; negative to fire sooner.</summary>
    public float add_normal_delay;

    /// <summary>The seconds that are added to the delay between shots of the second weapon.</summary>
    public float add_skill1_delay;

    /// <summary>The seconds that are added to the delay between shots of the third weapon.</summary>
    public float add_skill2_delay;

    /// <summary>The seconds that are added to the pause between bursts of the guns.</summary>
    public float add_normal_delay2;

    /// <summary>The seconds that are added to the pause between bursts of the second weapon.</summary>
    public float add_skill1_delay2;

    /// <summary>The seconds that are added to the pause between bursts of the third weapon.</summary>
    public float add_skill2_delay2;

    /// <summary>The speed that buffs add.</summary>
    public float add_move_speed;

    /// <summary>
    /// The changes of ships or pieces of debris that the change skill has counted. They are kept when the skill starts.
    /// </summary>
    public int m_ChangeSkillStack;

    /// <summary>The hits, kills or pieces of debris that the change skill has counted since it last started.</summary>
    public int m_ChangeSkillCount;

    /// <summary>Whether buffs have used up <see cref="m_ChangeSkillCount"/>, so that it begins anew.</summary>
    public bool m_ChangeSkillCountInit;

    /// <summary><see cref="m_ChangeSkillStack"/> of the special skill.</summary>
    public int m_VimraSkillStack;

    /// <summary><see cref="m_ChangeSkillCount"/> of the special skill.</summary>
    public int m_VimraSkillCount;

    /// <summary><see cref="m_ChangeSkillCountInit"/> of the special skill.</summary>
    public bool m_VimraSkillCountInit;

    /// <summary>The event that the change skill counts; None if it counts nothing.</summary>
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_ChangeSkill;

    /// <summary>The event that the special skill counts; None if it counts nothing.</summary>
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_VimraSkill;

    /// <summary>The row that counts: the change skill or one that is linked to it.</summary>
    public int m_ChangeSkillId;

    /// <summary>The row that counts: the special skill or one that is linked to it.</summary>
    public int m_VimraSkillId;

    /// <summary>The highest count of the change skill.</summary>
    public int m_ChangeSkillMax;

    /// <summary>The highest count of the special skill.</summary>
    public int m_VimraSkillMax;

    /// <summary>The fraction by which the gauge of the special skill gains more from the ship's hits.</summary>
    public float m_HitGainPer;

    /// <summary>The fraction by which the gauge of the special skill gains more from the ship's kills.</summary>
    public float m_KillGainPer;

    /// <summary>The share of a companion's gains that goes to the player's gauge; 0 for none.</summary>
    public float m_AllyGainPer;

    /// <summary>
    /// Whether beams, tailed shots and missiles of enemies fly past this ship, by one of the two heights below.
    /// </summary>
    public bool m_IsTargetMiss;

    /// <summary>One of the two heights over the ship to which such shots fly, at random; no percentage.</summary>
    public float m_TargetMissPer1;

    /// <summary>The other height.</summary>
    public float m_TargetMissPer2;

    /// <summary>The number of ships that the ship's beams pass through.</summary>
    public int m_LaserMaxPiercingCount;

    /// <summary>The fraction that is added to the damage of hits on the ship.</summary>
    public float HitDamagePer;

    /// <summary>The fraction that is added to the damage when the ship is rammed.</summary>
    public float m_CrashDamagePer;

    /// <summary>Whether homing shots lose this ship.</summary>
    public bool m_IsFollowCancel;

    /// <summary>The fraction of damage that is taken off while the shield holds.</summary>
    public float m_InShieldDamageDownPer;

    /// <summary>The fraction of damage from beams that is taken off.</summary>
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

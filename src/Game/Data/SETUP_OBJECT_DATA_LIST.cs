namespace Vimra.Game;

/// <summary>Something that a skill puts into the field.</summary>
public class SETUP_OBJECT_DATA
{
    /// <summary>The work of the thing.</summary>
    [Column("Function")]
    public SETUP_OBJECT_DATA_LIST.FUNCTION Func;

    public int id;

    /// <summary>The model of the shot that brings the thing to its place.</summary>
    public string model_bullet = "";
    public string model = "";

    /// <summary>The share of its owner's power that the thing has.</summary>
    [Scale(0.001)]
    public float Rate_power_apply;

    /// <summary>The share of its owner's hull that the thing has.</summary>
    [Scale(0.001)]
    public float Rate_HP_apply;

    /// <summary>The share of its owner's shield that the thing has.</summary>
    [Scale(0.001)]
    public float Rate_shield_apply;

    /// <summary>The seconds for which the thing stays; -1 for no end.</summary>
    [Scale(0.001, KeepsMinusOne = true)]
    public float Active_time;

    /// <summary>Whether others can aim at the thing.</summary>
    [NotZero]
    public bool Is_target;

    /// <summary>Whether ships can run into the thing.</summary>
    [NotZero]
    public bool Is_Crash;

    /// <summary>The width of the area in which the guns find a target.</summary>
    public float aim_length;

    /// <summary>The width of the area in which the second weapon finds a target.</summary>
    public float aim_length_skill1;

    /// <summary>The distance from which on a target is shot at.</summary>
    public int TargetDistanceMin;

    /// <summary>The distance up to which a target is shot at.</summary>
    public int TargetDistanceMax;

    /// <summary>The guns, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int normal_skill;

    /// <summary>The second weapon, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int skill1;

    /// <summary>The third weapon, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int skill2;

    /// <summary>Not read by the game.</summary>
    public int Sound_Setup;

    /// <summary>The sound while the thing is there, a row of <see cref="PLAY_DATA.dataSound"/>; 0 for none.</summary>
    public int Sound_Engine;

    /// <summary>The sound of the thing's end, a row of <see cref="PLAY_DATA.dataSound"/>; 0 for none.</summary>
    public int Sound_Destroy;

    /// <summary>An enemy's thing disappears when it is farther than this behind the player.</summary>
    public int Enemy_Delete_Distance;

    /// <summary>Seconds between two uses of <see cref="setup_skill"/>.</summary>
    [Scale(0.001)]
    public float setup_skill_CallTime;

    /// <summary>A skill that the thing uses again and again, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int setup_skill;

    /// <summary>1 if the thing ends with an effect.</summary>
    public int End_type;

    /// <summary>The name of that effect.</summary>
    [ZeroIsNone]
    public string End_type_value = "";

    /// <summary>The buff whose name floats up from ships that the thing strengthens. Its values have no effect.</summary>
    [Column("SkillBuffID")]
    public int skill_buff_id;
}

/// <summary>All things that skills put into the field, by id.</summary>
public class SETUP_OBJECT_DATA_LIST : DataClassParent
{
    /// <summary>
    /// The work that things can do. <c>SetupObject</c> has a routine for most; the others only use their weapons.
    /// </summary>
    public enum FUNCTION
    {
        None,
        ShieldGenerator,
        ChargeBeamTarget,
        BeamTarget,
        IonBeamTarget,
        HPRepairObject,
        ShieldRecoveryObject,
        SPGainObject,
        MineObject,
        IonMaceObject,
        AllBulletEraseAreaObject,
        PowerUpObject,
        HitAbsorbBombObject,
        HitAbsorbEMPObject,
        HitAbsorbIonType3Object,
        HitAbsorbGFieldObject,
        NormalSpeedUpObject,
        MissileTarget,
        Max,
    }

    public OrderedDictionary<int, SETUP_OBJECT_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("SetupObjectData", (SETUP_OBJECT_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(112)]
    public SETUP_OBJECT_DATA_LIST dataSetupObject = new();
}

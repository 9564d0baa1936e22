namespace Vimra.Game;

/// <summary>Something that a skill puts into the field.</summary>
public class SETUP_OBJECT_DATA
{
    [Column("Function")]
    public SETUP_OBJECT_DATA_LIST.FUNCTION Func;

    public int id;
    public string model_bullet = "";
    public string model = "";

    [Scale(0.001)]
    public float Rate_power_apply;

    [Scale(0.001)]
    public float Rate_HP_apply;

    [Scale(0.001)]
    public float Rate_shield_apply;

    /// <summary>Seconds; -1 for no end.</summary>
    [Scale(0.001, KeepsMinusOne = true)]
    public float Active_time;

    [NotZero]
    public bool Is_target;

    [NotZero]
    public bool Is_Crash;

    public float aim_length;
    public float aim_length_skill1;
    public int TargetDistanceMin;
    public int TargetDistanceMax;
    public int normal_skill;
    public int skill1;
    public int skill2;
    public int Sound_Setup;
    public int Sound_Engine;
    public int Sound_Destroy;

    /// <summary>An enemy's thing disappears when it is farther than this behind the player.</summary>
    public int Enemy_Delete_Distance;

    /// <summary>Seconds between two uses of <see cref="setup_skill"/>.</summary>
    [Scale(0.001)]
    public float setup_skill_CallTime;

    public int setup_skill;

    /// <summary>1 ends with an effect.</summary>
    public int End_type;

    [ZeroIsNone]
    public string End_type_value = "";

    /// <summary>The buff whose name floats up from ships that the thing strengthens. Its values have no effect.</summary>
    [Column("SkillBuffID")]
    public int skill_buff_id;
}

/// <summary>All things that skills put into the field, by id.</summary>
public class SETUP_OBJECT_DATA_LIST : DataClassParent
{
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

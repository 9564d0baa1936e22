using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The work of the object: a skill of its own.
public partial class SetupObject
{
    /// <summary>A value of the skill. The levels of the owner raise some of them.</summary>
    public int GetSkillFncValue(SKILLFNC_VALUE_TYPE type, SKILLFUNCTION_DATA fnc) =>
        type
            is SKILLFNC_VALUE_TYPE.Area
                or SKILLFNC_VALUE_TYPE.ShieldRecoveryPer
                or SKILLFNC_VALUE_TYPE.SPGainPer
                or SKILLFNC_VALUE_TYPE.HPRepairPer
                or SKILLFNC_VALUE_TYPE.MineCount
        && m_ShipSkill.OrNull() is { } owner
            ? owner.GetSkillFncValue(type, fnc, m_OrgSkill)
            : fnc.GetValue(type);

    // Seconds from one look around to the next.
    const float LookSeconds = 0.1f;

    /// <summary>The row of the skill, while the object works.</summary>
    SKILL_DATA m_Skill = new();

    /// <summary>The function of the skill, while the object works.</summary>
    SKILLFUNCTION_DATA function = new();

    /// <summary>The steps of the work for each kind that needs some.</summary>
    readonly Dictionary<FUNCTION, IEnumerable<Wait>> works;

    /// <summary>Starts the work of the object. Without a skill it only stands there.</summary>
    void Begin()
    {
        var tables = PLAY_DATA.ins;
        var row = m_SeupObjectData!;
        if (row.skill_buff_id != 0)
            StartRoutine(strengthening);
        if (
            !tables.dataSkill.dic.TryGetValue(row.setup_skill, out var found)
            || !tables.dataSkillFnc.dic.TryGetValue(found.function_id, out var work)
        )
            return;
        m_Skill = found;
        function = work;
        if (works.TryGetValue(Kind, out var steps))
            StartRoutine(steps);
    }

    /// <summary>Makes the steps of all kinds. Turrets with guns and shields have none.</summary>
    Dictionary<FUNCTION, IEnumerable<Wait>> Works() =>
        new()
        {
            [FUNCTION.ChargeBeamTarget] = ChargeBeam(),
            [FUNCTION.MissileTarget] = MissileTarget(),
            [FUNCTION.HPRepairObject] = HPRepairObject(),
            [FUNCTION.ShieldRecoveryObject] = ShieldRecoveryObject(),
            [FUNCTION.SPGainObject] = SPGainObject(),
            [FUNCTION.MineObject] = SetMineObject(),
            [FUNCTION.IonMaceObject] = StartIonMaceObject(),
            [FUNCTION.AllBulletEraseAreaObject] = AllBulletEraseAreaObject(),
            [FUNCTION.PowerUpObject] = PowerUpObject(),
            [FUNCTION.NormalSpeedUpObject] = NormalSpeedUpObject(),
            [FUNCTION.HitAbsorbBombObject] = HitAbsorbBombObject(),
            [FUNCTION.HitAbsorbEMPObject] = HitAbsorbBombObject(),
            [FUNCTION.HitAbsorbIonType3Object] = HitAbsorbBombObject(),
            [FUNCTION.HitAbsorbGFieldObject] = HitAbsorbBombObject(),
        };

    int Value(SKILLFNC_VALUE_TYPE type) => GetSkillFncValue(type, function);

    /// <summary>A value of the skill that is a time, in seconds.</summary>
    float Seconds(SKILLFNC_VALUE_TYPE type) => Value(type) * 0.001f;

    /// <summary>The radius of the skill's area.</summary>
    float Area => ShipSkill.AreaInView(function, Value(SKILLFNC_VALUE_TYPE.Area));

    /// <summary>Shows an effect on the object until its work is over.</summary>
    ShownEffect Shine(int id) => ShownEffect.RequestLasting(this, id, tran);
}

using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

/// <summary>The amounts that the levels of a skill add to its values.</summary>
public sealed class SkillLevelData
{
    // Thousandths of the skill's power.
    public int Add_Rate_Power;

    // Seconds.
    public float Add_Time;
    public float Add_Buff_Time;
    public float Add_SetupObject_Time;
    public float Add_AreaTime;

    // Added to the two values of the skill's buff.
    public int Add_Buff_Value1;
    public int Add_Buff_Value2;

    // Added to the shares of its owner's power, hull and shield that a placed object has: 1 is as much as the owner's.
    public int Add_SetupObject_Power;
    public int Add_SetupObject_HP;
    public int Add_SetupObject_Shield;

    // Added to the values of the skill's function, in their units: the time is in milliseconds.
    public int Add_AreaRatePower;
    public int Add_FireGroupCount;
    public int Add_Area;
    public int Add_ShieldRecoveryPer;
    public int Add_ApplyTime;
    public int Add_MineCount;
    public int Add_MaxVimraCount;
    public int Add_SPGainPer;
    public int Add_HPRepairPer;

    /// <summary>The amount that the levels add to a value of a skill's function.</summary>
    public int Of(SKILLFNC_VALUE_TYPE type) =>
        type switch
        {
            SKILLFNC_VALUE_TYPE.Area => Add_Area,
            SKILLFNC_VALUE_TYPE.FireGroupCount => Add_FireGroupCount,
            SKILLFNC_VALUE_TYPE.DamageAreaRatePower => Add_AreaRatePower,
            SKILLFNC_VALUE_TYPE.ShieldRecoveryPer => Add_ShieldRecoveryPer,
            SKILLFNC_VALUE_TYPE.SPGainPer => Add_SPGainPer,
            SKILLFNC_VALUE_TYPE.HPRepairPer => Add_HPRepairPer,
            SKILLFNC_VALUE_TYPE.ApplyTime => Add_ApplyTime,
            SKILLFNC_VALUE_TYPE.MineCount => Add_MineCount,
            SKILLFNC_VALUE_TYPE.MaxVimraCount => Add_MaxVimraCount,
            _ => 0,
        };
}

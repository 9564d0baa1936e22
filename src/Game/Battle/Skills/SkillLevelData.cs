using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

/// <summary>The amounts that the levels of a skill add to its values.</summary>
public sealed class SkillLevelData
{
    /// <summary>Thousandths of the ship's power.</summary>
    public int Add_Rate_Power;

    /// <summary>Seconds that the skill lasts longer.</summary>
    public float Add_Time;

    /// <summary>Seconds that the skill's buff lasts longer.</summary>
    public float Add_Buff_Time;

    /// <summary>Seconds that a placed object works longer.</summary>
    public float Add_SetupObject_Time;

    /// <summary>Seconds that an area in the field lasts longer.</summary>
    public float Add_AreaTime;

    /// <summary>Added to the first value of the skill's buff, in its unit.</summary>
    public int Add_Buff_Value1;

    /// <summary>Added to the second value of the skill's buff, in its unit.</summary>
    public int Add_Buff_Value2;

    /// <summary>Added to the share of its owner's power that a placed object has: 1 is as much as the owner's.</summary>
    public int Add_SetupObject_Power;

    /// <summary>Added to the share of its owner's hull that a placed object has: 1 is as much as the owner's.</summary>
    public int Add_SetupObject_HP;

    /// <summary>Added to the share of its owner's shield that a placed object has: 1 is as much as the owner's.</summary>
    public int Add_SetupObject_Shield;

    // The fields from here on are added to values of the skill's function: Of tells which.

    /// <summary>Percent of the power, added to that of the blast.</summary>
    public int Add_AreaRatePower;

    /// <summary>Groups of missiles that are fired besides.</summary>
    public int Add_FireGroupCount;

    /// <summary>Metres added to the radius of the area.</summary>
    public int Add_Area;

    /// <summary>Percent; thousandths of a percent for placed objects.</summary>
    public int Add_ShieldRecoveryPer;

    /// <summary>Milliseconds for which opponents stay stunned longer.</summary>
    public int Add_ApplyTime;

    /// <summary>Mines that are laid besides.</summary>
    public int Add_MineCount;

    /// <summary>Enemies that the skill can hold at once besides.</summary>
    public int Add_MaxVimraCount;

    /// <summary>Percent; thousandths of a percent for placed objects.</summary>
    public int Add_SPGainPer;

    /// <summary>Percent; thousandths of a percent for placed objects.</summary>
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

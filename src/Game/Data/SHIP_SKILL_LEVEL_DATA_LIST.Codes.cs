namespace Vimra.Game;

public partial class SHIP_SKILL_LEVEL_DATA_LIST
{
    /// <summary>The values of a skill that its levels and boost cards can raise.</summary>
    public enum STATCODE
    {
        None,

        /// <summary>The power of the skill, in thousandths of the ship's.</summary>
        Add_Rate_Power,

        /// <summary>The milliseconds that the skill lasts.</summary>
        Add_Time,

        /// <summary>The number of groups in a volley of missiles.</summary>
        Add_FireGroupCount,

        /// <summary>The milliseconds that the skill's buff lasts.</summary>
        Add_Buff_Time,

        /// <summary>The first value of the skill's buff.</summary>
        Add_Buff_Value1,

        /// <summary>The second value of the skill's buff.</summary>
        Add_Buff_Value2,

        /// <summary>The power of the thing that the skill puts into the field, in thousandths of the ship's.</summary>
        Add_SetupObject_Power,

        /// <summary>The hull of that thing, in thousandths of the ship's.</summary>
        Add_SetupObject_HP,

        /// <summary>The shield of that thing, in thousandths of the ship's.</summary>
        Add_SetupObject_Shield,

        /// <summary>The milliseconds for which that thing stays.</summary>
        Add_SetupObject_Time,
        Add_ShieldRecoveryPer,

        /// <summary>The milliseconds for which the area of the skill stays.</summary>
        Add_AreaTime,
        Add_SPGainPer,
        Add_HPRepairPer,

        /// <summary>The power of the skill's blast, in percent of the beam's.</summary>
        Add_AreaRatePower,

        /// <summary>The radius of the skill.</summary>
        Add_Area,

        /// <summary>The milliseconds for which the skill stuns.</summary>
        Add_ApplyTime,
        Add_MineCount,

        /// <summary>The number of enemies that the skill catches.</summary>
        Add_MaxVimraCount,

        /// <summary>The milliseconds that the skill and its buff last.</summary>
        Add_Skill_Buff_Time,

        /// <summary>The radius of what the skill's thing does.</summary>
        Add_Setup_Area,

        /// <summary>The power of what the skill's thing does, in thousandths of the ship's.</summary>
        Add_Setup_Rate_Power,
        Max,
    }
}

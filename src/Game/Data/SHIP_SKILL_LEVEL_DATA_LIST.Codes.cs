namespace Vimra.Game;

public partial class SHIP_SKILL_LEVEL_DATA_LIST
{
    /// <summary>The stats that a level of a ship skill can raise.</summary>
    public enum STATCODE
    {
        None,
        Add_Rate_Power,
        Add_Time,
        Add_FireGroupCount,
        Add_Buff_Time,
        Add_Buff_Value1,
        Add_Buff_Value2,
        Add_SetupObject_Power,
        Add_SetupObject_HP,
        Add_SetupObject_Shield,
        Add_SetupObject_Time,
        Add_ShieldRecoveryPer,
        Add_AreaTime,
        Add_SPGainPer,
        Add_HPRepairPer,
        Add_AreaRatePower,
        Add_Area,
        Add_ApplyTime,
        Add_MineCount,
        Add_MaxVimraCount,
        Add_Skill_Buff_Time,
        Add_Setup_Area,
        Add_Setup_Rate_Power,
        Max,
    }
}

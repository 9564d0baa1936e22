using Vimra.Engine;

namespace Vimra.Game;

public partial class ShipSkill
{
    /// <summary>Starts a skill. False if it can't start now, or has no function of its own.</summary>
    /// <param name="org_skill">The skill whose levels count; -1 for itself.</param>
    /// <param name="is_check">Only asks whether it could start.</param>
    [ToBuild]
    public bool SetSkill(
        int skill_id,
        FieldShip? valueTarget,
        int aim_type,
        int org_skill,
        bool is_check,
        int shot_index
    ) => default;

    [ToBuild]
    public bool SetSkill(
        SKILL_DATA value_data,
        FieldShip? valueTarget,
        int aim_type,
        int org_skill,
        bool is_check,
        int shot_index
    ) => default;

    /// <summary>Once a frame, before the guns: starts the linked skills whose time has come.</summary>
    [ToBuild]
    public void UpdateSkillStep() { }

    /// <summary>A figure of a skill, with what the ship's levels add; 0 if it has none.</summary>
    [ToBuild]
    public int GetSkillFncValue(
        SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE type,
        SKILLFUNCTION_DATA fnc,
        int org_skill
    ) => default;

    /// <summary>Ends all that the ship's skills are doing.</summary>
    /// <param name="isListReset">Also forgets linked skills that are to come.</param>
    [ToBuild]
    public void HideSkillFunction(bool isListReset) { }
}

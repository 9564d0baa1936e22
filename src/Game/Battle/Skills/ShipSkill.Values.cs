using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The values of skills, with what the levels of the ship add, and as the present view changes them.
public partial class ShipSkill
{
    /// <summary>A value of a skill, with what the ship's levels add; 0 if the skill has none.</summary>
    public int GetSkillFncValue(SKILLFNC_VALUE_TYPE type, SKILLFUNCTION_DATA fnc, int org_skill)
    {
        int at = Array.IndexOf(fnc.Types, type);
        return at < 0 ? 0 : fnc.Values[at] + (GetSkillLevel(org_skill)?.Of(type) ?? 0);
    }

    // The tables know nothing of ships, so they are told here how to find what the levels add to the time of a skill.
    static ShipSkill() => SKILLFUNCTION_DATA.AddedTime = (air, skill) => LevelOf(air, skill)?.Add_Time ?? 0;

    /// <summary>The levels of one of the ship's skills; null for enemies.</summary>
    internal SkillLevelData? GetSkillLevel(int org_skill) =>
        (this as Player)?.skillLevel?.dic.GetValueOrDefault(org_skill);

    /// <summary>The levels of a skill of the ship with these values; null if there are none.</summary>
    internal static SkillLevelData? LevelOf(AIR_DATA air, int org_skill)
    {
        var battle = PlayManager.ins;
        var ship = air.type switch
        {
            PLAYER_TYPE.Player => battle?.GetPlayer(air.id),
            PLAYER_TYPE.Friend => battle?.playerFriend,
            _ => null,
        };
        return ship.OrNull()?.GetSkillLevel(org_skill);
    }

    /// <summary>A value of a skill that is a percentage, as a factor.</summary>
    float GetPercent(SKILLFNC_VALUE_TYPE type, SKILLFUNCTION_DATA fnc, int org_skill) =>
        GetSkillFncValue(type, fnc, org_skill) * 0.01f;

    /// <summary>A value of a skill that is a time, in seconds.</summary>
    float GetSeconds(SKILLFNC_VALUE_TYPE type, SKILLFUNCTION_DATA fnc, int org_skill) =>
        GetSkillFncValue(type, fnc, org_skill) * 0.001f;

    /// <summary>The radius of a skill's area.</summary>
    float GetArea(SKILLFUNCTION_DATA fnc, int org_skill) =>
        AreaInView(fnc, GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area, fnc, org_skill));

    /// <summary>How far ahead a skill goes.</summary>
    float GetReach(SKILLFUNCTION_DATA fnc, int org_skill) =>
        ReachInView(fnc, GetSkillFncValue(SKILLFNC_VALUE_TYPE.Distance, fnc, org_skill));

    /// <summary>The radius of an area in the present view: that from above has a ratio of its own.</summary>
    internal static float AreaInView(SKILLFUNCTION_DATA fnc, float radius) =>
        ShipModelInterface.IsTopView ? radius * fnc.AreaRatio : radius;

    /// <summary>A distance in the present view: in that from above, nothing goes farther than the picture.</summary>
    internal static float ReachInView(SKILLFUNCTION_DATA fnc, float reach)
    {
        if (!ShipModelInterface.IsTopView)
            return reach;
        reach *= fnc.DistanceRatio;
        PlayManager.ins.mgrCon.CheckFrontMoveBullet(ref reach);
        return reach;
    }
}

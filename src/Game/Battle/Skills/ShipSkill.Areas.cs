using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Skills that leave something in the field.
public partial class ShipSkill
{
    [SkillKind(
        FUNCTION.EnemySlowMotion,
        FUNCTION.AllBulletEraseArea,
        FUNCTION.LaserEraseArea,
        FUNCTION.MissileEraseArea,
        FUNCTION.VimraStasis,
        FUNCTION.Telekinetic,
        FUNCTION.DamageWave
    )]
    void LeaveArea(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        PlayManager.ins.mgrObject.GetSkillObject().Set(fnc, skill, this, org_skill);

    /// <summary>
    /// Starts a bombing. The bombs need a moment to arrive, so this skill and bombings that already run last longer.
    /// </summary>
    [SkillKind(FUNCTION.SupportBombing)]
    void SupportBombing(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        foreach (int id in m_DoingFuncTimes.Keys)
            if (PLAY_DATA.ins.dataSkillFnc.dic.GetValueOrDefault(id)?.Func == FUNCTION.SupportBombing)
                m_DoingFuncTimes[id] += SkillObject.BombsArrive;
        LeaveArea(fnc, skill, org_skill);
    }

    /// <summary>Puts an object into the field.</summary>
    [SkillKind(FUNCTION.SetupObject)]
    void PlaceSetupObject(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        int id = GetSkillFncValue(SKILLFNC_VALUE_TYPE.SetupObjectID, fnc, org_skill);
        if (!PLAY_DATA.ins.dataSetupObject.m_Dic.TryGetValue(id, out var row))
        {
            Log.Warning($"Skill {skill.id} sets up {id}, which isn't there");
            return;
        }
        var thing = PlayManager.ins.mgrObject.GetSetupObject();
        thing.tran.Position = tran.Position;
        thing.SetData(row, this, GetReach(fnc, org_skill), org_skill);
    }
}

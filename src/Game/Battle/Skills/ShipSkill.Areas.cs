using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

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
}

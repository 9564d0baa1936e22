using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// A volley with burning engines, after which the guns fire in another pattern.
public partial class ShipSkill
{
    // A row of the table of sounds.
    const int BoosterSound = 2046;

    // Seconds in which the engines are heard running down.
    const float BoosterFades = 0.8f;

    // While the booster burns, the particles of the engines are larger, and their usual flames weaker.
    const float BoosterParticles = 2.2f;
    const float BoosterFlames = 0.5f;

    bool isBoosting;

    /// <summary>The sound of the booster.</summary>
    SoundHandle m_SkillAudioObjectLoop;

    /// <summary>Starts the booster, and fires a volley over the whole time of the skill.</summary>
    [SkillKind(FUNCTION.EngineBooster_Part1)]
    IEnumerable<Wait> EngineBooster_Part1(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        int shots =
            GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireCount1st, fnc, org_skill)
            + GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireCount2nd, fnc, org_skill);
        float time = fnc.GetTime(data, org_skill);
        double end = GetTime() + time;
        StartEngineBooster();
        HoldStill(skill);
        try
        {
            var volley = new Volley(this, fnc, skill, org_skill);
            var timer = new IntervalTimer(this);
            for (int i = 0; i < shots; i++)
            {
                volley.Aim();
                volley.Fire();
                yield return timer.After(time / shots);
            }
            while (GetTime() < end)
                yield return Wait.Frame;
        }
        finally
        {
            m_MoveStop = false;
        }
    }

    /// <summary>Lets the guns fire in another pattern. The booster ends with this.</summary>
    [SkillKind(FUNCTION.EngineBooster_Part2)]
    IEnumerable<Wait> EngineBooster_Part2(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        normal_type_edit = GetSkillFncValue(SKILLFNC_VALUE_TYPE.FireType, fnc, org_skill);
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            normal_type_edit = -1;
            EndEngineBooster();
        }
    }

    /// <summary>Starts the booster of the engines, which burns until the second part ends.</summary>
    void StartEngineBooster()
    {
        isBoosting = true;
        m_SkillAudioObjectLoop.OrNull()?.Hide();
        m_SkillAudioObjectLoop = PlaySound(BoosterSound);
        m_SkillAudioObjectLoop.OrNull()?.StartTargetMove(tran);
        shipModel.OrNull()?.SetParticleSize(BoosterParticles);
        shipModel.OrNull()?.SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER * BoosterFlames);
    }

    /// <summary>Ends the booster, if it burns.</summary>
    void EndEngineBooster()
    {
        if (!isBoosting)
            return;
        isBoosting = false;
        m_SkillAudioObjectLoop.OrNull()?.FadeOut(BoosterFades);
        shipModel.OrNull()?.EndBoost();
    }
}

using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using VALUE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Skills by their kind, for tests that need any skill of it.</summary>
static class TestSkills
{
    /// <summary>The first skill of this kind in the game's own tables.</summary>
    public static SKILL_DATA FromTables(FUNCTION kind)
    {
        var functions = PLAY_DATA.ins.dataSkillFnc.dic;
        return PLAY_DATA.ins.dataSkill.dic.Values.First(it =>
            functions.GetValueOrDefault(it.function_id)?.Func == kind
        );
    }

    /// <summary>The row that tells what is special about a skill.</summary>
    public static SKILLFUNCTION_DATA FunctionOf(SKILL_DATA skill) => PLAY_DATA.ins.dataSkillFnc.dic[skill.function_id];

    /// <summary>Draws a wall of shots with a gate in the middle.</summary>
    public const int GateInTheMiddle = 8811;

    /// <summary>A quick shot that flies straight ahead.</summary>
    /// <param name="power">The factor on the power of the ship that fires.</param>
    public static SHOT_DATA Bolt(float power = 1) =>
        new()
        {
            data = new()
            {
                model = "beam",
                speed = 1000,
                rate_power = power,
            },
        };

    /// <summary>
    /// Adds a skill of this kind to the tables. It is short, and has a value for everything that a kind may ask for.
    /// </summary>
    public static SKILL_DATA Make(FUNCTION kind)
    {
        int id = 900000 + (int)kind;
        PLAY_DATA.ins.dataSkillFnc.dic[id] = new()
        {
            Id = id,
            Func = kind,
            Time = 0.8f,
            LastSPTime = -1,
            is_Skill = [true, false, true],
            DistanceRatio = 1,
            AreaRatio = 1,
            Types = [.. figures.Keys],
            Values = [.. figures.Values],
        };
        return PLAY_DATA.ins.dataSkill.dic[id] = new()
        {
            id = id,
            model = "missile",
            type = 4,
            speed = 600,
            rate_power = 1,
            dis_follow = 300,
            delay = 0.2f,
            function_id = id,
        };
    }

    static readonly Dictionary<VALUE, int> figures = new()
    {
        [VALUE.Area] = 100,
        [VALUE.Distance] = 200,
        [VALUE.DotTime] = 300,
        [VALUE.CastingTime] = 300,
        [VALUE.FireCount] = 3,
        [VALUE.FireCount1st] = 3,
        [VALUE.FireGroupCount] = 2,
        [VALUE.FireGroupIntervalTime] = 300,
        [VALUE.FireType] = 1,
        [VALUE.AimArea] = 100,
        [VALUE.TargetDistance] = 800,
        [VALUE.MaxVimraCount] = 2,
        [VALUE.MaxPiercingCount] = 2,
        [VALUE.BombEffect] = 157,
        [VALUE.BombEffectGroup] = 1,
        [VALUE.AreaTime] = 1000,
        [VALUE.ApplyTime] = 500,
        [VALUE.EnemyTimeScale] = 50,
        [VALUE.PCTimeScale] = 100,
        [VALUE.WeightlessnessTime] = 800,
        [VALUE.Speed] = 1000,
        [VALUE.RateSpeed] = 100,
        [VALUE.RateDistance] = 100,
        [VALUE.IsFollowCancel] = 1,
        [VALUE.HitGainPer] = 50,
        [VALUE.AimTime] = 300,
        [VALUE.ConcentratedArea] = 1000,
        [VALUE.StopLine] = 100,
        [VALUE.SetupObjectID] = 16,
    };
}

using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game;

// The texts of ship skills and boost cards tell what they do in figures: what the skill has by itself, and what a level or a card adds.
public static partial class Utility
{
    /// <summary>Puts the values of a ship's skill into its text.</summary>
    /// <param name="lv">0 for a skill that the ship doesn't have yet.</param>
    public static string GetDefualtSkillStr(string strbase, SHIP_SKILL_DATA skill, int lv)
    {
        var levels = PLAY_DATA
            .ins.dataShipSkillLevel.m_Dic.GetValueOrDefault(skill.ShipGroupId)
            ?.GetValueOrDefault(skill.SkillType);
        int[] added = levels?.ElementAtOrDefault(lv - 1)?.Values ?? [];
        return FillValues(
            strbase,
            skill.StatCodes,
            (code, i) => GetDefualtSkillValue(code, skill, added.ElementAtOrDefault(i))
        );
    }

    /// <summary>Puts the values of an active boost card into its text.</summary>
    public static string GetDefualtBoostStr(string strbase, BOOSTCARD_CONDITION_DATA boost) =>
        FillValues(strbase, boost.StatCodes, (code, i) => GetDefualtBoostValue(code, boost, boost.StatValues[i]));

    /// <summary>What a skill does by a value, as players read it; nothing where the tables have no such value.</summary>
    /// <param name="added">What its level adds.</param>
    public static float? GetDefualtSkillValue(STATCODE code, SHIP_SKILL_DATA skill, int added)
    {
        var data = PLAY_DATA.ins;
        int id = data.dataShip.GetShipDataToGroupID(skill.ShipGroupId)?.GetSkillId(skill.SkillKind) ?? 0;
        // A passive skill is a buff.
        var source =
            skill.SkillKind > 5
                ? new SkillSource(data.dataBuff.m_Dic.GetValueOrDefault(id))
                : new SkillSource(data.dataSkill.dic.GetValueOrDefault(id));
        return (source.ValueOf(code) + added) / source.DivisorOf(code);
    }

    /// <summary>The same for a boost card.</summary>
    public static float? GetDefualtBoostValue(STATCODE code, BOOSTCARD_CONDITION_DATA boost, int added)
    {
        if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(boost.SkillId, out var skill))
            return null;
        var source = new SkillSource(skill);
        // What a card adds to a buff is written as players read it.
        return code is STATCODE.Add_Buff_Value1 or STATCODE.Add_Buff_Value2
            ? added + source.ValueOf(code) / source.DivisorOf(code)
            : (added + source.ValueOf(code)) / source.DivisorOf(code);
    }

    /// <summary>Each code that has a value takes the next place in the text.</summary>
    static string FillValues(string text, STATCODE[] codes, Func<STATCODE, int, float?> valueOf)
    {
        int place = 0;
        for (int i = 0; i < codes.Length; i++)
            if (valueOf(codes[i], i) is { } value)
                text = text.Replace($"{{{place++}}}", Shown(value));
        return text;
    }

    /// <summary>The rows behind a skill: what it does, what it gives, and what it puts into the field.</summary>
    sealed class SkillSource
    {
        public SkillSource(SKILL_DATA? skill)
        {
            (this.skill, function) = (skill, FunctionOf(skill));
            buff = Data.dataBuff.m_Dic.GetValueOrDefault(Value(SKILLFNC_VALUE_TYPE.SkillBuffDataID) ?? 0);
            thing = Data.dataSetupObject.m_Dic.GetValueOrDefault(Value(SKILLFNC_VALUE_TYPE.SetupObjectID) ?? 0);
            shot = thing is null ? null : Data.dataSkill.dic.GetValueOrDefault(thing.setup_skill);
            shotFunction = FunctionOf(shot);
        }

        public SkillSource(BUFF_DATA? passive) => buff = passive;

        /// <summary>In the units of the tables, to which levels and cards add theirs.</summary>
        public float? ValueOf(STATCODE code) =>
            code switch
            {
                STATCODE.Add_Rate_Power => skill?.rate_power * 1000,
                STATCODE.Add_Time or STATCODE.Add_Skill_Buff_Time => function?.Time * 1000,
                STATCODE.Add_FireGroupCount => Value(SKILLFNC_VALUE_TYPE.FireGroupCount),
                STATCODE.Add_Buff_Time => buff?.Time * 1000,
                STATCODE.Add_Buff_Value1 => buff?.Value1,
                STATCODE.Add_Buff_Value2 => buff?.Value2,
                STATCODE.Add_SetupObject_Power => thing?.Rate_power_apply * 1000,
                STATCODE.Add_SetupObject_HP => thing?.Rate_HP_apply * 1000,
                STATCODE.Add_SetupObject_Shield => thing?.Rate_shield_apply * 1000,
                // One without an end has no time to tell.
                STATCODE.Add_SetupObject_Time => thing?.Active_time == -1 ? null : thing?.Active_time * 1000,
                STATCODE.Add_ShieldRecoveryPer => Value(SKILLFNC_VALUE_TYPE.ShieldRecoveryPer),
                STATCODE.Add_AreaTime => Value(SKILLFNC_VALUE_TYPE.AreaTime),
                STATCODE.Add_SPGainPer => Value(SKILLFNC_VALUE_TYPE.SPGainPer),
                STATCODE.Add_HPRepairPer => Value(SKILLFNC_VALUE_TYPE.HPRepairPer),
                STATCODE.Add_AreaRatePower => Value(SKILLFNC_VALUE_TYPE.DamageAreaRatePower),
                STATCODE.Add_Area => Value(SKILLFNC_VALUE_TYPE.Area),
                STATCODE.Add_ApplyTime => Value(SKILLFNC_VALUE_TYPE.ApplyTime),
                STATCODE.Add_MineCount => shotFunction?.GetValue(SKILLFNC_VALUE_TYPE.MineCount),
                STATCODE.Add_MaxVimraCount => Value(SKILLFNC_VALUE_TYPE.MaxVimraCount),
                STATCODE.Add_Setup_Area => shotFunction?.GetValue(SKILLFNC_VALUE_TYPE.Area),
                STATCODE.Add_Setup_Rate_Power => shot?.rate_power * 1000,
                _ => null,
            };

        /// <summary>By what a value is divided before players read it. Only those of buffs differ from buff to buff.</summary>
        public float? DivisorOf(STATCODE code)
        {
            if (!Data.dataSkillUpgradeCode.dic.TryGetValue(code, out var divisors))
                return null;
            var ofBuff = code is STATCODE.Add_Buff_Time or STATCODE.Add_Buff_Value1 or STATCODE.Add_Buff_Value2
                ? buff?.BuffCode ?? BUFF_CODE.None
                : BUFF_CODE.None;
            var row = divisors.GetValueOrDefault(ofBuff) ?? divisors.GetValueOrDefault(BUFF_CODE.None);
            return row is { Dividing_value: not 0 } ? row.Dividing_value : null;
        }

        static PLAY_DATA Data => PLAY_DATA.ins;

        readonly SKILL_DATA? skill;
        readonly SKILLFUNCTION_DATA? function;
        readonly BUFF_DATA? buff;
        readonly SETUP_OBJECT_DATA? thing;
        readonly SKILL_DATA? shot;
        readonly SKILLFUNCTION_DATA? shotFunction;

        int? Value(SKILLFNC_VALUE_TYPE type) => function?.GetValue(type);

        static SKILLFUNCTION_DATA? FunctionOf(SKILL_DATA? skill) =>
            skill is null ? null : Data.dataSkillFnc.dic.GetValueOrDefault(skill.function_id);
    }
}

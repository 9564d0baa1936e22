using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game;

// Fills the texts of ship skills and boost cards with their values: that of the skill itself, and what a level or a card adds.
public static partial class Utility
{
    /// <summary>Puts the values of a ship's skill into its text.</summary>
    /// <param name="lv">0 for a skill that the ship doesn't have yet.</param>
    public static string GetDefualtSkillStr(string strbase, SHIP_SKILL_DATA skill, int lv)
    {
        int[] added = PLAY_DATA.ins.dataShipSkillLevel.ValuesAt(skill, lv);
        return FillValues(
            strbase,
            skill.StatCodes,
            (code, i) => GetDefualtSkillValue(code, skill, added.ElementAtOrDefault(i))
        );
    }

    /// <summary>Puts the values of an active boost card into its text.</summary>
    public static string GetDefualtBoostStr(string strbase, BOOSTCARD_CONDITION_DATA boost) =>
        FillValues(strbase, boost.StatCodes, (code, i) => GetDefualtBoostValue(code, boost, boost.StatValues[i]));

    /// <summary>One value of a skill, as players read it; null if the tables have no such value.</summary>
    /// <param name="added">The amount that the skill's level adds.</param>
    public static float? GetDefualtSkillValue(STATCODE code, SHIP_SKILL_DATA skill, int added)
    {
        var data = PLAY_DATA.ins;
        int id = data.dataShip.GetShipDataToGroupID(skill.ShipGroupId)?.GetSkillId(skill.SkillKind) ?? 0;
        var source = skill.IsPassive
            ? new SkillSource(data.dataBuff.m_Dic.GetValueOrDefault(id))
            : new SkillSource(data.dataSkill.dic.GetValueOrDefault(id));
        return (source.ValueOf(code) + added) / source.DivisorOf(code);
    }

    /// <summary>One value of a boost card, as players read it; null if the tables have no such value.</summary>
    public static float? GetDefualtBoostValue(STATCODE code, BOOSTCARD_CONDITION_DATA boost, int added)
    {
        if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(boost.SkillId, out var skill))
            return null;
        var source = new SkillSource(skill);
        // Cards have the amount for a buff in the units that players read.
        return code is STATCODE.Add_Buff_Value1 or STATCODE.Add_Buff_Value2
            ? added + source.ValueOf(code) / source.DivisorOf(code)
            : (added + source.ValueOf(code)) / source.DivisorOf(code);
    }

    /// <summary>Fills the places of a text one after the other. Codes without a value take no place.</summary>
    static string FillValues(string text, STATCODE[] codes, Func<STATCODE, int, float?> valueOf)
    {
        int place = 0;
        for (int i = 0; i < codes.Length; i++)
            if (valueOf(codes[i], i) is { } value)
                text = text.Replace($"{{{place++}}}", Shown(value));
        return text;
    }

    /// <summary>The table rows of a skill: its function, its buff, and the object that it sets up.</summary>
    sealed class SkillSource
    {
        public SkillSource(SKILL_DATA? skill)
        {
            this.skill = skill;
            function = FunctionOf(skill);
            buff = Data.dataBuff.m_Dic.GetValueOrDefault(Value(SKILLFNC_VALUE_TYPE.SkillBuffDataID) ?? 0);
            thing = Data.dataSetupObject.m_Dic.GetValueOrDefault(Value(SKILLFNC_VALUE_TYPE.SetupObjectID) ?? 0);
            shot = thing is null ? null : Data.dataSkill.dic.GetValueOrDefault(thing.setup_skill);
            shotFunction = FunctionOf(shot);
        }

        public SkillSource(BUFF_DATA? passive) => buff = passive;

        /// <summary>A value in the units of the tables, which are also those of levels and cards.</summary>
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
                // An object that stays for ever has no time to show.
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

        /// <summary>
        /// The number by which a value is divided for players. Only buffs have different ones for the same code.
        /// </summary>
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

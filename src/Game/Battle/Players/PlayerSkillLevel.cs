using Vimra.Engine;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using PassiveTable = System.Collections.Generic.List<System.Collections.Generic.Dictionary<
    Vimra.Game.BUFF_DATA_LIST.BUFF_CODE,
    int[]
>>;
using STATCODE = Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST.STATCODE;

namespace Vimra.Game;

/// <summary>
/// The skill levels of a ship, and the passive effects that it gives to itself, its squad or the fleet. A PassiveTable collects
/// these effects, with a place for each ship: the leads, the friend, then the wingmen.
/// </summary>
public sealed class PlayerSkillLevel
{
    /// <summary>By skill id.</summary>
    public readonly Dictionary<int, SkillLevelData> dic = [];
    public Player player = null!;

    /// <summary>Whether the leader's buff reaches this ship.</summary>
    public bool m_IsLeaderBuff;

    /// <summary>Prepares this for a summoned ship, which has no levels.</summary>
    public void SetDataSummon(Player vPlayer) => player = vPlayer;

    /// <summary>Takes the levels of the ship's skills from its record, and collects its passive effects in dicPassive.</summary>
    /// <param name="idx">The ship's place in dicPassive.</param>
    public void SetData(Player vPlayer, SHIP_DATA data, P_ShipData pData, PassiveTable dicPassive, int idx)
    {
        player = vPlayer;
        var tables = PLAY_DATA.ins;
        if (
            !tables.dataShipSkill.m_DicGroup.TryGetValue(data.ShipGroupId, out var skills)
            || !tables.dataShipSkillLevel.m_Dic.TryGetValue(data.ShipGroupId, out var levels)
        )
            return;
        foreach (var skill in skills)
        {
            if (
                !levels.TryGetValue(skill.SkillType, out var ofSkill)
                || !pData.SkillList.TryGetValue($"{skill.SkillId}", out int level)
                || level < 1
                || level > ofSkill.Count
            )
                continue;
            // The first row without a kind ends the list.
            if (skill.SkillKind is < SHIP_SKILL_DATA.Special or > SHIP_SKILL_DATA.LastPassive)
                return;
            int id = data.GetSkillId(skill.SkillKind);
            if (id == 0)
                continue;
            int[] values = ofSkill[level - 1].Values;
            if (!skill.IsPassive)
                for (int i = 0; i < Math.Min(skill.StatCodes.Length, values.Length); i++)
                    SetSkillStats(id, skill.StatCodes[i], values[i]);
            else if (tables.dataBuff.m_Dic.TryGetValue(id, out var buff))
                AddPassive(buff, skill.StatCodes, values, dicPassive, idx);
        }
    }

    /// <summary>Adds one bonus of a skill level. Times are given in milliseconds.</summary>
    public void SetSkillStats(int skillid, STATCODE code, int value)
    {
        var it = dic.GetOrAdd(skillid);
        float seconds = value * 0.001f;
        switch (code)
        {
            case STATCODE.Add_Rate_Power or STATCODE.Add_Setup_Rate_Power:
                it.Add_Rate_Power += value;
                break;
            case STATCODE.Add_Time:
                it.Add_Time += seconds;
                break;
            case STATCODE.Add_FireGroupCount:
                it.Add_FireGroupCount += value;
                break;
            case STATCODE.Add_Buff_Time:
                it.Add_Buff_Time += seconds;
                break;
            case STATCODE.Add_Buff_Value1:
                it.Add_Buff_Value1 += value;
                break;
            case STATCODE.Add_Buff_Value2:
                it.Add_Buff_Value2 += value;
                break;
            case STATCODE.Add_SetupObject_Power:
                it.Add_SetupObject_Power += value;
                break;
            case STATCODE.Add_SetupObject_HP:
                it.Add_SetupObject_HP += value;
                break;
            case STATCODE.Add_SetupObject_Shield:
                it.Add_SetupObject_Shield += value;
                break;
            case STATCODE.Add_SetupObject_Time:
                it.Add_SetupObject_Time += seconds;
                break;
            case STATCODE.Add_ShieldRecoveryPer:
                it.Add_ShieldRecoveryPer += value;
                break;
            case STATCODE.Add_AreaTime:
                it.Add_AreaTime += seconds;
                break;
            case STATCODE.Add_SPGainPer:
                it.Add_SPGainPer += value;
                break;
            case STATCODE.Add_HPRepairPer:
                it.Add_HPRepairPer += value;
                break;
            case STATCODE.Add_AreaRatePower:
                it.Add_AreaRatePower += value;
                break;
            case STATCODE.Add_Area or STATCODE.Add_Setup_Area:
                it.Add_Area += value;
                break;
            case STATCODE.Add_ApplyTime:
                it.Add_ApplyTime += value;
                break;
            case STATCODE.Add_MineCount:
                it.Add_MineCount += value;
                break;
            case STATCODE.Add_MaxVimraCount:
                it.Add_MaxVimraCount += value;
                break;
            case STATCODE.Add_Skill_Buff_Time:
                it.Add_Time += seconds;
                it.Add_Buff_Time += seconds;
                break;
        }
    }

    /// <summary>Adds a passive effect to all places of the table that it reaches.</summary>
    /// <param name="idx">The place of the ship that gives the effect. Effects of the friend are ignored.</param>
    /// <param name="pos">Which of the buff's two values is given: 0 or 1.</param>
    /// <param name="applyTo">The <see cref="BUFF_DATA.ApplyTo"/> of the buff.</param>
    /// <param name="count">The factor on the value.</param>
    public static void SetPassiveBuff(
        BUFF_DATA buff,
        PassiveTable dicPassive,
        int value,
        int idx,
        int pos,
        int applyTo,
        int count
    )
    {
        if (idx == FriendPlace || idx >= dicPassive.Count)
            return;
        for (int i = 0; i < dicPassive.Count; i++)
            if (
                i == idx
                || applyTo == BUFF_DATA_LIST.ApplyToFleet
                || applyTo == BUFF_DATA_LIST.ApplyToSquad && i != FriendPlace && LeadOf(i) == LeadOf(idx)
            )
                Add(dicPassive[i]);

        void Add(Dictionary<BUFF_CODE, int[]> place)
        {
            // A new effect begins with the other value of its row.
            if (!place.TryGetValue(buff.BuffCode, out int[]? values))
                place[buff.BuffCode] = values = pos == 0 ? [0, buff.Value2] : [buff.Value1 * count, 0];
            values[pos] += value * count;
        }
    }

    /// <summary>Adds the effect of the leader's buff.</summary>
    public static void SetPassiveBuff(
        PlayerLeaderData leaderdata,
        PassiveTable dicPassive,
        int value,
        int idx,
        int pos,
        int applyTo
    )
    {
        if (leaderdata.m_LeaderBuffData is { } buff)
            SetPassiveBuff(buff, dicPassive, value, idx, pos, applyTo, leaderdata.m_Count);
    }

    /// <summary>Copies all effects of a lead to a wingman.</summary>
    public static void AddSquadLeaderData(PassiveTable dicLeaderPassive, int leaderidx, int squardidx)
    {
        if (
            dicLeaderPassive.ElementAtOrDefault(leaderidx) is not { } leader
            || dicLeaderPassive.ElementAtOrDefault(squardidx) is not { } wingman
        )
            return;
        foreach (var (code, values) in leader)
            wingman[code] = [.. values];
    }

    /// <summary>Applies the ship's boost cards.</summary>
    /// <param name="dicBoostPassivePrint">The effects of boost cards alone, for the display.</param>
    public void BoostCardSet(P_ShipData pData, int idx, PassiveTable dicPassive, PassiveTable dicBoostPassivePrint)
    {
        foreach (var (card, skill) in Utility.GetBoostSkills(pData))
        {
            if (skill.skillType == BoostCardSkillType.Active)
                player.AddBoostcard(skill, card.Id);
            if (
                skill.skillType != BoostCardSkillType.Passive
                || !PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(skill.skillId, out var buff)
            )
                continue;
            int value = buff.Value1 + skill.skillValue;
            SetPassiveBuff(buff, dicPassive, value, idx, pos: 0, buff.ApplyTo, count: 1);
            SetPassiveBuff(buff, dicBoostPassivePrint, value, idx, pos: 0, buff.ApplyTo, count: 1);
        }
    }

    /// <summary>Adds an effect that repeats.</summary>
    /// <param name="value1">The amount each time, in thousandths of a percent of the ship's maximum.</param>
    /// <param name="value2">Milliseconds between two effects.</param>
    public void AddPassiveBuff(BUFF_CODE code, int value1, int value2)
    {
        foreach (var it in repeating)
            if (it.Code == code)
            {
                it.Amount += value1 * BUFF_DATA_LIST.OfThousandthPercent;
                return;
            }
        float pause = value2 * 0.001f;
        repeating.Add(
            new(code, pause) { Amount = value1 * BUFF_DATA_LIST.OfThousandthPercent, Next = player.GetTime() + pause }
        );
    }

    /// <summary>Applies the repeating effects that are due. Called each frame.</summary>
    public void UpdatePassiveDot()
    {
        foreach (var it in repeating)
        {
            double now = player.GetTime();
            if (it.Next > now)
                continue;
            if (it.Code == BUFF_CODE.PS_HPRepairTimePer)
                player.HPRecovery(player.data.hpmax * it.Amount);
            else if (it.Code == BUFF_CODE.PS_ShieldRecoveryTimePer)
                player.ShieldRecovery(player.data.shieldmax * it.Amount);
            else if (it.Code == BUFF_CODE.PS_SPGainPer)
                player.VimraRecoveryAni(PlayManager.ins.m_PlayerSpecialSkill.m_VimraMax * it.Amount);
            it.Next = Time.IntervalStart(it.Next, now) + it.Pause;
        }
    }

    // Places in a PassiveTable: three leads, the friend, then six wingmen.
    const int FriendPlace = StageManager.FriendPosition;
    const int FirstWingman = SquadPassives.FirstWingmanPassive;

    readonly List<Repeating> repeating = [];

    /// <summary>An effect that repeats.</summary>
    /// <param name="Pause">Seconds between two effects.</param>
    sealed record Repeating(BUFF_CODE Code, float Pause)
    {
        /// <summary>The share of the ship's maximum that comes each time.</summary>
        public float Amount;

        /// <summary>The time of the next effect, by the ship's clock.</summary>
        public double Next;
    }

    static int LeadOf(int place) => place < FirstWingman ? place : (place - FirstWingman) / 2;

    /// <summary>
    /// Adds a passive skill with the values of its level; those that the level doesn't name stay as in the buff's row.
    /// </summary>
    static void AddPassive(BUFF_DATA buff, STATCODE[] codes, int[] values, PassiveTable table, int idx)
    {
        bool isRaised = false;
        for (int i = 0; i < Math.Min(codes.Length, values.Length); i++)
            if (codes[i] is STATCODE.Add_Buff_Value1 or STATCODE.Add_Buff_Value2)
            {
                int pos = codes[i] - STATCODE.Add_Buff_Value1;
                int first = pos == 0 ? buff.Value1 : buff.Value2;
                SetPassiveBuff(buff, table, values[i] + first, idx, pos, buff.ApplyTo, count: 1);
                isRaised = true;
            }
        if (!isRaised)
            SetPassiveBuff(buff, table, buff.Value1, idx, pos: 0, buff.ApplyTo, count: 1);
    }
}

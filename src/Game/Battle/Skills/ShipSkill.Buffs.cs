using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// The buffs and debuffs of a ship.
public partial class ShipSkill
{
    /// <summary>The effect that lasts as long as a skill; null for none.</summary>
    [NotCopied]
    public EffectObject? m_EffectObjLoop;

    /// <summary>The effect of the last buff that has one; null for none.</summary>
    [NotCopied]
    public EffectObject? m_EffectObjLoopBuff;

    /// <summary>The effect of the last debuff that has one; null for none.</summary>
    [NotCopied]
    public EffectObject? m_EffectObjLoopDebuff;

    /// <summary>The sound of the last buff or debuff whose sound lasts.</summary>
    [NotCopied]
    public SoundHandle m_AudioObjectLoop;

    /// <summary>The buffs that act now, one of each group.</summary>
    public List<ShipBuff> m_BuffList => buffs.Acting;

    /// <summary>The debuffs that act now, one of each group.</summary>
    public List<ShipBuff> m_DeBuffList => debuffs.Acting;

    /// <summary>Gives the ship a buff from another ship or from itself.</summary>
    /// <param name="airdata">The values of the giver.</param>
    /// <param name="org_skill">The skill whose levels count.</param>
    /// <param name="damagepower">The power of the hit that brings the buff.</param>
    /// <param name="power2">
    /// The power against a ship without a shield, if the hit is made for shields; -1 if it does no damage then.
    /// </param>
    /// <param name="isApplyTo">Whether a partner in the squad passes the buff on. Then it goes no further.</param>
    public void AddBuffListCheck(
        BUFF_DATA buff,
        AIR_DATA airdata,
        SKILL_DATA? skill,
        int org_skill,
        float damagepower,
        float power2,
        bool isApplyTo
    )
    {
        if (buff.ApplyTo == BUFF_DATA_LIST.ApplyToSquad && !isApplyTo && data.type == PLAYER_TYPE.Player)
            foreach (var partner in GetPartners())
                partner.AddBuffListCheck(buff, airdata, skill, org_skill, damagepower, power2, isApplyTo: true);
        SetBuffData(buff);
        var side = SideOf(buff);
        var level = LevelOf(airdata, org_skill);
        double now = GetTime();
        double end = now + buff.Time + (level?.Add_Buff_Time ?? 0);
        if (side.Find(buff.id) is { } known)
        {
            known.m_StartTime = now;
            known.m_EndTime = end;
            side.Settle();
            return;
        }
        if (IsAnyLead)
            PlaySound(BuffSound);
        var added = side.Make(buff);
        SetShipBuff(added, airdata as FIELD_SHIP_AIR_DATA, skill, level, damagepower, power2);
        added.m_StartTime = now;
        added.m_EndTime = end;
        side.Add(added);
        hasBuffs = true;
    }

    /// <summary>Gives the ship the debuffs of a hit.</summary>
    /// <param name="list">Rows of the table of buffs; null for none.</param>
    /// <param name="airdata">The values of the ship that has hit.</param>
    public void AddBuffList(List<int>? list, AIR_DATA airdata, SKILL_DATA skill, float power, float power2)
    {
        for (int i = 0; i < list?.Count; i++)
            if (PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(list[i], out var buff))
                AddBuffListCheck(buff, airdata, skill, skill.id, power, power2, isApplyTo: false);
    }

    /// <summary>Gives the ship a buff that comes without a skill.</summary>
    public void AddBuff(int buffid, AIR_DATA airdata)
    {
        if (PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(buffid, out var buff))
            AddBuffListCheck(buff, airdata, skill: null, org_skill: 0, damagepower: 0, power2: 0, isApplyTo: false);
    }

    /// <summary>Lets buffs tick and end. Called each frame.</summary>
    public void BuffCheck()
    {
        EndBuffs();
        if (!hasBuffs)
            return;
        double now = GetTime();
        Tick(debuffs.Acting, BUFF_DATA_LIST.TYPE_DEBUFF_DOT, now);
        Tick(buffs.Acting, BUFF_DATA_LIST.TYPE_BUFF_DOT, now);
    }

    /// <summary>Removes the buffs whose time is over, also from ships that wait for their turn, where nothing ticks.</summary>
    internal void EndBuffs()
    {
        if (!hasBuffs)
            return;
        double now = GetTime();
        buffs.End(now);
        debuffs.End(now);
        hasBuffs = buffs.HasAny || debuffs.HasAny;
    }

    /// <summary>Whether this buff acts on the ship.</summary>
    public bool BuffCheck(int buffid) => buffs.Find(buffid) is { IsActing: true };

    /// <summary>Ends a buff that acts on the ship.</summary>
    public void RemoveBuff(int buffid)
    {
        if (buffs.Find(buffid) is { IsActing: true } buff)
            buffs.Remove(buff);
    }

    /// <summary>Ends all buffs and debuffs.</summary>
    public void ClearBuff()
    {
        buffs.Clear();
        debuffs.Clear();
    }

    // The effectType of buffs that also light the ship's rim.
    const int LightsRim = 1;

    // Rows of the table of sounds.
    const int BuffSound = 2022;
    const int BuffEndSound = 2023;

    // Whether the ship may have buffs or debuffs. Most ships have none, and the lists of many enemies lie far away in memory.
    bool hasBuffs;

    readonly BuffSide buffs;
    readonly BuffSide debuffs;

    /// <summary>Whether this is one of the three leads, also while another one flies.</summary>
    bool IsAnyLead => this is Player { data.type: PLAYER_TYPE.Player, pos_index: >= 0 and < 3 };

    /// <summary>Whether this is a buff, not a debuff.</summary>
    static bool IsGood(BUFF_DATA buff) => buff.Type < BUFF_DATA_LIST.TYPE_DEBUFF;

    BuffSide SideOf(BUFF_DATA buff) => IsGood(buff) ? buffs : debuffs;

    /// <summary>Works out the amounts of a buff for this ship.</summary>
    void SetShipBuff(
        ShipBuff added,
        FIELD_SHIP_AIR_DATA? giver,
        SKILL_DATA? skill,
        SkillLevelData? level,
        float power,
        float power2
    )
    {
        var buff = added.m_BuffData;
        added.m_Skill = skill?.id ?? 0;
        added.m_Damage_Armor_Type = skill?.Damage_Armor_Type ?? default;
        if (BuffKind.Of(buff.BuffCode) is { } kind)
            kind.Measure(
                new(this, added)
                {
                    Value1 = buff.Value1 + (level?.Add_Buff_Value1 ?? 0),
                    Value2 = buff.Value2 + (level?.Add_Buff_Value2 ?? 0),
                    Power = power,
                    Power2 = power2,
                    Growth = skill is null ? 1 : GetGrowth(buff, giver, skill.id, kind.GrowsBy),
                }
            );
    }

    /// <summary>Does what the buffs of a type repeat, for those that are due.</summary>
    void Tick(List<ShipBuff> acting, int type, double now)
    {
        // A tick can destroy the ship, which ends all its buffs.
        for (int i = 0; i < acting.Count; i++)
        {
            var it = acting[i];
            if (it.m_BuffData.Type != type || it.m_DotNextTime > now)
                continue;
            it.m_DotNextTime = Time.IntervalStart(it.m_DotNextTime, now) + it.m_BuffData.Value2 * 0.001f;
            BuffKind.Of(it.m_BuffData.BuffCode)?.Tick(this, it);
        }
    }

    /// <summary>
    /// The factor by which a buff grows with what its giver has counted. The count begins anew when the skill has started.
    /// </summary>
    static float GetGrowth(BUFF_DATA buff, FIELD_SHIP_AIR_DATA? giver, int skill, BuffKind.Growth by)
    {
        float growth = 1;
        if (giver is null || by == BuffKind.Growth.None || buff.CountType == BUFF_DATA_LIST.COUNT_TYPE.None)
            return growth;
        bool isStack = buff.CountType == BUFF_DATA_LIST.COUNT_TYPE.Stack;
        if (skill == giver.m_ChangeSkillId)
        {
            // For amounts, the change of ships itself counts once more.
            int more = by == BuffKind.Growth.Value ? 2 : 1;
            growth *= isStack ? giver.m_ChangeSkillStack + 1 : giver.m_ChangeSkillCount + more;
            giver.m_ChangeSkillCountInit |= !isStack;
        }
        if (skill == giver.m_VimraSkillId)
        {
            growth *= 1 + (isStack ? giver.m_VimraSkillStack : giver.m_VimraSkillCount);
            giver.m_VimraSkillCountInit |= !isStack;
        }
        return growth;
    }

    /// <summary>Lets a buff begin to act: its change, its effect and its sound.</summary>
    internal void AddBuffEffect(ShipBuff buff)
    {
        var row = buff.m_BuffData;
        // The buff may have waited for a stronger one, so its ticks are counted from now.
        buff.m_DotNextTime = GetTime() + row.Value2 * 0.001f;
        BuffKind.Of(row.BuffCode)?.Change(this, buff, sign: 1);
        if (row.effectID <= 0)
            return;
        ShownEffect.Request(
            this,
            row.effectID,
            tran.Position,
            (Ship: this, Buff: buff, Row: row),
            static (on, it) => on.Ship.Shine(on.Buff, on.Row, it)
        );
        if (row.effectSoundID > 0 && IsShown)
        {
            var sound = PlaySound(row.effectSoundID);
            if (sound.OrNull() is { m_AudioSource.Loops: true } loop)
            {
                m_AudioObjectLoop.OrNull()?.Hide();
                buff.Sound = m_AudioObjectLoop = sound;
                loop.StartTargetMove(tran);
            }
        }
        if (row.effectType == LightsRim)
            SetRimLight(true);
    }

    /// <summary>Shows the effect of a buff once it is loaded, unless the buff no longer acts.</summary>
    void Shine(ShipBuff buff, BUFF_DATA row, EffectObject light)
    {
        if (!buff.IsActing || buff.m_BuffData != row)
        {
            light.Hide(isShowEndEffect: false);
            return;
        }
        ref var shown = ref IsGood(row) ? ref m_EffectObjLoopBuff : ref m_EffectObjLoopDebuff;
        shown.OrNull()?.Hide(isShowEndEffect: true);
        buff.Effect = shown = light;
        light.CoverHull(this);
    }

    /// <summary>Lets a buff no longer act, and takes back what it has changed.</summary>
    internal void ClearBuffEffect(ShipBuff buff)
    {
        var row = buff.m_BuffData;
        BuffKind.Of(row.BuffCode)?.Change(this, buff, sign: -1);
        // The effect of another buff may have taken the place of this one. Once hidden, an effect is free for other ships.
        ref var shown = ref IsGood(row) ? ref m_EffectObjLoopBuff : ref m_EffectObjLoopDebuff;
        if (buff.Effect != null && buff.Effect == shown)
        {
            shown.LoopCancelHide();
            shown = null;
        }
        buff.Effect = null;
        buff.Sound.OrNull()?.Hide();
        buff.Sound = default;
        if (row is { effectID: > 0, effectType: LightsRim })
            SetRimLight(false);
        if (IsAnyLead && IsShown)
            PlaySound(BuffEndSound);
    }
}

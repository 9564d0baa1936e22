using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The buffs and debuffs of a ship.
public partial class ShipSkill
{
    /// <summary>Texts that are to float up from the ship, one after the other.</summary>
    public readonly Queue<UIBuffFontData> m_UIBuffFontList = new(4);

    /// <summary>Whether one of these texts floats up now.</summary>
    [NotCopied]
    public bool m_isStartBuffFont;

    // The effects and the sound that last as long as a skill, a buff or a debuff.
    [NotCopied]
    public EffectObject? m_EffectObjLoop;

    [NotCopied]
    public EffectObject? m_EffectObjLoopBuff;

    [NotCopied]
    public EffectObject? m_EffectObjLoopDebuff;

    [NotCopied]
    public SoundHandle m_AudioObjectLoop;

    // The buffs and debuffs that act now, one of each group.
    public List<ShipBuff> m_BuffList => buffs.Acting;
    public List<ShipBuff> m_DeBuffList => debuffs.Acting;

    /// <summary>Gives the ship a buff from another ship or from itself.</summary>
    /// <param name="airdata">The values of the giver.</param>
    /// <param name="damagepower">The power of the hit that brings the buff; power2 is for a ship without a shield.</param>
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
                partner.AddBuffListCheck(buff, airdata, skill, org_skill, damagepower, power2, true);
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
        if (IsLead)
            PlaySound(BuffSound);
        var added = side.Make(buff);
        SetShipBuff(added, airdata as FIELD_SHIP_AIR_DATA, skill, level, damagepower, power2);
        added.m_StartTime = now;
        added.m_EndTime = end;
        side.Add(added);
        hasBuffs = true;
    }

    public void AddBuffList(List<int>? list, AIR_DATA airdata, SKILL_DATA skill, float power, float power2)
    {
        for (int i = 0; i < list?.Count; i++)
            if (PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(list[i], out var buff))
                AddBuffListCheck(buff, airdata, skill, skill.id, power, power2, false);
    }

    /// <summary>Gives the ship a buff that comes without a skill.</summary>
    public void AddBuff(int buffid, AIR_DATA airdata)
    {
        if (PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(buffid, out var buff))
            AddBuffListCheck(buff, airdata, null, 0, 0, 0, false);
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

    public void RemoveBuff(int buffid)
    {
        if (buffs.Find(buffid) is { IsActing: true } buff)
            buffs.Remove(buff);
    }

    public void ClearBuff()
    {
        buffs.Clear();
        debuffs.Clear();
    }

    /// <summary>Shows the buff's text over the ship, unless the same text is still waiting.</summary>
    public void SetBuffData(BUFF_DATA buff)
    {
        var text = new UIBuffFontData(buff.stringID, IsGood(buff) ? DAMAGE_FONT_TYPE.Buff : DAMAGE_FONT_TYPE.DeBuff);
        // Shots can bring a buff ten times while its text is read once.
        if (buff.stringID != 0 && !m_UIBuffFontList.Contains(text))
            m_UIBuffFontList.Enqueue(text);
    }

    /// <summary>
    /// Shows over a ship that a skill reaches the texts of what the skill does to it. Buffs for the caster are named over the
    /// caster.
    /// </summary>
    public static void SetHitSipBuff(ShipSkill? hitSip, SKILLFUNCTION_DATA? func)
    {
        if (hitSip == null || func is null)
            return;
        for (int i = 0; i < func.Types.Length; i++)
            if (
                func.Types[i] == SKILLFNC_VALUE_TYPE.SkillBuffDataID
                && PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(func.Values[i], out var buff)
                && buff.ApplyTo == BUFF_DATA_LIST.ApplyToEnemies
            )
                hitSip.SetBuffData(buff);
    }

    public void ResetBuffFontData()
    {
        m_UIBuffFontList.Clear();
        m_isStartBuffFont = false;
    }

    /// <summary>The debuffs that a skill gives to enemies it hits. The list is shared and must not be changed.</summary>
    public static List<int> GetEnemyBuffList(SKILLFUNCTION_DATA fnc)
    {
        if (debuffsOf.TryGetValue(fnc, out var found))
            return found;
        found = [];
        for (int i = 0; i < fnc.Types.Length; i++)
            if (
                fnc.Types[i] == SKILLFNC_VALUE_TYPE.SkillBuffDataID
                && PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(fnc.Values[i], out var buff)
                && buff.ApplyTo == BUFF_DATA_LIST.ApplyToEnemies
            )
                found.Add(buff.id);
        debuffsOf.Add(fnc, found);
        return found;
    }

    // Objects that strengthen the ships around them. Each counts once.

    public void SetObjectPowerUp(SetupObject setupobj, float ratepower)
    {
        if (AddOnce(ref m_PowerUpObjects, setupobj))
            data.add_rate_power += ratepower;
    }

    public void RemoveObjectPowerUp(SetupObject setupobj, float ratepower)
    {
        if (m_PowerUpObjects?.Remove(setupobj) == true)
            data.add_rate_power -= ratepower;
    }

    public void SetObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2)
    {
        if (AddOnce(ref m_NormalSpeedUpObjects, setupobj))
            SpeedGunsUp(speed, speed2);
    }

    public void RemoveObjectNormalSpeedUp(SetupObject setupobj, float speed, float speed2)
    {
        if (m_NormalSpeedUpObjects?.Remove(setupobj) == true)
            SpeedGunsUp(-speed, -speed2);
    }

    public void SetObjectBuff(SetupObject? setupobj)
    {
        if (
            setupobj != null
            && AddOnce(ref m_BuffObjects, setupobj)
            && setupobj.m_SeupObjectData is { } row
            && PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(row.skill_buff_id, out var buff)
        )
            SetBuffData(buff);
    }

    public void RemoveObjectBuff(SetupObject setupobj) => m_BuffObjects?.Remove(setupobj);

    // The effectType of buffs that also light the ship's rim.
    const int LightsRim = 1;

    // Rows of the table of sounds.
    const int BuffSound = 2022;
    const int BuffEndSound = 2023;

    // The results of GetEnemyBuffList, which never change.
    static readonly Dictionary<SKILLFUNCTION_DATA, List<int>> debuffsOf = [];

    static readonly List<int> noDebuffs = [];

    // Whether the ship may have buffs or debuffs. Most ships have none, and the lists of many enemies lie far away in memory.
    bool hasBuffs;

    readonly BuffSide buffs;
    readonly BuffSide debuffs;

    // Debuffs that the ship's guns give while a skill lasts, and the times of their end. Bullets in flight keep the list that
    // they were fired with. The room for 3 avoids garbage in the middle of a fight.
    readonly Dictionary<int, double> m_BulletDeBuffListCoolTimes = new(3);
    internal List<int> m_BulletDeBuffList = noDebuffs;

    bool IsLead => this is Player { data.type: PLAYER_TYPE.Player, pos_index: >= 0 and < 3 };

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

    internal void AddBuffEffect(ShipBuff buff)
    {
        var row = buff.m_BuffData;
        // The buff may have waited for a stronger one, so its ticks are counted from now.
        buff.m_DotNextTime = GetTime() + row.Value2 * 0.001f;
        BuffKind.Of(row.BuffCode)?.Change(this, buff, 1);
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
            light.Hide(false);
            return;
        }
        ref var shown = ref IsGood(row) ? ref m_EffectObjLoopBuff : ref m_EffectObjLoopDebuff;
        shown.OrNull()?.Hide(true);
        buff.Effect = shown = light;
        light.CoverHull(this);
    }

    internal void ClearBuffEffect(ShipBuff buff)
    {
        var row = buff.m_BuffData;
        BuffKind.Of(row.BuffCode)?.Change(this, buff, -1);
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
        if (IsLead && IsShown)
            PlaySound(BuffEndSound);
    }

    [SkillKind(
        FUNCTION.NormalSkillSpeedUp,
        FUNCTION.PowerUp,
        FUNCTION.AllSkillMoveSpeedUp,
        FUNCTION.TagStack,
        FUNCTION.KillCount,
        FUNCTION.IsHitCount,
        FUNCTION.DebrisCount,
        FUNCTION.DebrisStack
    )]
    void CarryDebuffs(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) => SetBulletDeBufList(fnc, org_skill);

    /// <summary>Lets the ship's guns give the debuffs of a skill to enemies they hit, as long as the skill lasts.</summary>
    void SetBulletDeBufList(SKILLFUNCTION_DATA fnc, int org_skill)
    {
        float time = fnc.GetTime(data, org_skill);
        var added = GetEnemyBuffList(fnc);
        if (time <= 0 || added.Count == 0)
            return;
        SoundStronger();
        foreach (int id in added)
            m_BulletDeBuffListCoolTimes[id] = GetTime() + time;
        // Mostly no other skill has added debuffs, and the shared list will do.
        m_BulletDeBuffList =
            m_BulletDeBuffListCoolTimes.Count == added.Count ? added : [.. m_BulletDeBuffListCoolTimes.Keys];
    }

    /// <summary>Lets the player hear that the lead can do more, where no buff tells it.</summary>
    void SoundStronger()
    {
        if (IsLead)
            PlaySound(BuffSound);
    }

    void EndBulletDebuffs(double now)
    {
        int before = m_BulletDeBuffListCoolTimes.Count;
        foreach (var (id, end) in m_BulletDeBuffListCoolTimes)
            if (end <= now)
                m_BulletDeBuffListCoolTimes.Remove(id);
        if (m_BulletDeBuffListCoolTimes.Count != before)
            m_BulletDeBuffList =
                m_BulletDeBuffListCoolTimes.Count == 0 ? noDebuffs : [.. m_BulletDeBuffListCoolTimes.Keys];
    }

    void ClearBulletDebuffs()
    {
        m_BulletDeBuffListCoolTimes.Clear();
        m_BulletDeBuffList = noDebuffs;
    }

    static bool AddOnce(ref List<SetupObject>? list, SetupObject it)
    {
        list ??= [];
        if (list.Contains(it))
            return false;
        list.Add(it);
        return true;
    }

    void SpeedGunsUp(float shots, float pauses)
    {
        if (shotData is not [var gun, ..])
            return;
        data.add_normal_delay -= gun.GetSkillDelay() * shots;
        data.add_normal_delay2 -= gun.GetSkillDelay2() * pauses;
    }
}

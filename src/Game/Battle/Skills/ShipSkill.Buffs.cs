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
        if (IsLead)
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

    /// <summary>Forgets the texts that are still to float up.</summary>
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

    // Objects that strengthen the ships around them tell them so again and again. Each counts once.

    /// <summary>Makes the ship's shots stronger by a share, as long as an object stands.</summary>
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

    /// <summary>Lets the ship's first gun fire faster, as long as an object stands.</summary>
    /// <param name="speed">The share by which the delay between shots is shorter.</param>
    /// <param name="speed2">The share by which the delay between bursts is shorter.</param>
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

    /// <summary>Shows the text of what an object does for the ship.</summary>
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

    /// <summary>Shared by all ships, so it must not be changed.</summary>
    static readonly List<int> noDebuffs = [];

    // Whether the ship may have buffs or debuffs. Most ships have none, and the lists of many enemies lie far away in memory.
    bool hasBuffs;

    readonly BuffSide buffs;
    readonly BuffSide debuffs;

    /// <summary>
    /// The debuffs that the ship's guns give while a skill lasts, and the times of their end. The room for 3 avoids garbage in the
    /// middle of a fight.
    /// </summary>
    readonly Dictionary<int, double> m_BulletDeBuffListCoolTimes = new(3);

    /// <summary>
    /// The same debuffs for the next bullets. The list is replaced, never changed, because bullets in flight keep the one that they
    /// were fired with.
    /// </summary>
    internal List<int> m_BulletDeBuffList = noDebuffs;

    /// <summary>Whether this is one of the three ships that the player leads.</summary>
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

    /// <summary>Lets a buff no longer act, and takes back what it has changed.</summary>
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

    /// <summary>
    /// Does all that these kinds need beyond their buffs, which every skill gives: the guns may give debuffs meanwhile.
    /// </summary>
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

    /// <summary>Takes from the guns the debuffs whose time is over. Called each frame.</summary>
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

    /// <summary>Adds an object to a list, which may still have to be made. Returns false if the object is in it already.</summary>
    static bool AddOnce(ref List<SetupObject>? list, SetupObject it)
    {
        list ??= [];
        if (list.Contains(it))
            return false;
        list.Add(it);
        return true;
    }

    /// <summary>Shortens the delays of the first gun by a share; with values below 0 they get longer again.</summary>
    void SpeedGunsUp(float shots, float pauses)
    {
        if (shotData is not [var gun, ..])
            return;
        data.add_normal_delay -= gun.GetSkillDelay() * shots;
        data.add_normal_delay2 -= gun.GetSkillDelay2() * pauses;
    }
}

using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The debuffs that a ship gives to the enemies that it hits.
public partial class ShipSkill
{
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

    // The results of GetEnemyBuffList, which never change.
    static readonly Dictionary<SKILLFUNCTION_DATA, List<int>> debuffsOf = [];

    /// <summary>Shared by all ships, so it must not be changed.</summary>
    static readonly List<int> noDebuffs = [];

    /// <summary>
    /// The debuffs that the ship's guns give while a skill lasts, and the times of their end. The room for 3 avoids garbage in
    /// the middle of a fight.
    /// </summary>
    readonly Dictionary<int, double> m_BulletDeBuffListCoolTimes = new(3);

    /// <summary>
    /// The same debuffs for the next bullets. The list is replaced, never changed, because bullets in flight keep the one that
    /// they were fired with.
    /// </summary>
    internal List<int> m_BulletDeBuffList = noDebuffs;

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
        if (IsAnyLead)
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

    /// <summary>Takes all debuffs from the guns.</summary>
    void ClearBulletDebuffs()
    {
        m_BulletDeBuffListCoolTimes.Clear();
        m_BulletDeBuffList = noDebuffs;
    }
}

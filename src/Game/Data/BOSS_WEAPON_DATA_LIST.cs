using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One shot of a boss in one of its phases, or a change of its path.</summary>
public class BOSS_WEAPON_DATA
{
    public int Id;

    /// <summary>The phase of the fight. The rule <c>BossWeapon</c> of an enemy arms all rows of a phase.</summary>
    public int PhaseIndex;

    /// <summary>The weapon's number within its phase.</summary>
    public int SubIndex;

    /// <summary>The shot, a row of <see cref="PLAY_DATA.dataSkill"/>.</summary>
    public int Skill;

    /// <summary>The way in which the row starts.</summary>
    public BOSS_WEAPON_DATA_LIST.FIRE_CONDITION FireCondition;

    /// <summary>Not read by the game.</summary>
    public BOSS_WEAPON_DATA_LIST.SUB_CONDITION SubCondition;

    /// <summary>The kind of each value.</summary>
    public BOSS_WEAPON_DATA_LIST.TYPE[] Type = [];

    /// <summary>The values, each of the kind at the same place of <see cref="Type"/>.</summary>
    public int[] Value = [];

    /// <summary>Seconds from the start of the phase, or from the weapon that it waits for.</summary>
    [Scale(0.001)]
    public float Delay;

    /// <summary>Finds the first value of a kind.</summary>
    public bool TryGetValue(BOSS_WEAPON_DATA_LIST.TYPE type, out int value)
    {
        int at = Array.IndexOf(Type, type);
        value = at >= 0 && at < Value.Length ? Value[at] : 0;
        return at >= 0;
    }
}

/// <summary>The weapons of bosses, by phase.</summary>
public class BOSS_WEAPON_DATA_LIST : DataClassParent
{
    public enum FIRE_CONDITION
    {
        /// <summary>Fires after its delay.</summary>
        None,

        /// <summary>Fires after a weapon of another enemy.</summary>
        FireCheck,

        /// <summary>Fires nothing: from now on, the boss flies to and fro between two points of its path.</summary>
        LoopPointSet,

        /// <summary>Fires nothing: the boss flies on behind the points between which it flew to and fro.</summary>
        LoopPointDelete,
        max,
    }

    public enum SUB_CONDITION
    {
        None,
        OutPhase,
        InPhase,
        max,
    }

    public enum TYPE
    {
        None,
        EnemyID,
        PhaseIndex,
        SubIndex,
        PointStart,
        PointEnd,
        max,
    }

    public OrderedDictionary<int, List<BOSS_WEAPON_DATA>> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader.Read<BOSS_WEAPON_DATA>("BossWeaponData").InGroups(it => it.PhaseIndex);

    /// <summary>Arms a phase of a boss, unless it is armed already.</summary>
    public void AddBossWeapon(IBossWeaponOwner ai, int value)
    {
        if (!m_Dic.TryGetValue(value, out var rows))
        {
            Log.Once(LogKind.Warning, $"There is no phase {value} of a boss.");
            return;
        }
        if (ai.dicBossWeapon.ContainsKey(value))
            return;
        var queue = free.TryPop(out var ended) ? ended : [];
        ai.dicBossWeapon.Add(value, queue);
        foreach (var row in rows)
            switch (row.FireCondition)
            {
                case FIRE_CONDITION.None:
                    queue.Add(new(row.SubIndex, row.Skill, ai.GetTime() + row.Delay));
                    break;
                case FIRE_CONDITION.FireCheck when FindLinked(ai, row) is { } linked:
                    queue.Add(new(row.SubIndex, row.Skill, linked.time + row.Delay));
                    break;
                case FIRE_CONDITION.LoopPointSet
                    when row.TryGetValue(TYPE.PointStart, out int start) && row.TryGetValue(TYPE.PointEnd, out int end):
                    // The table counts points from 1.
                    ai.loop_point_start = start - 1;
                    ai.loop_point_end = end - 1;
                    break;
                case FIRE_CONDITION.LoopPointDelete:
                    if (ai.loop_point_end != -1)
                        ai.ChangePoint(ai.loop_point_end + 1);
                    ai.loop_point_start = -1;
                    ai.loop_point_end = -1;
                    break;
            }
        if (queue.Count == 0)
            EndPhase(ai, value);
    }

    /// <summary>Forgets what is left of a phase.</summary>
    public void EndPhase(IBossWeaponOwner ai, int value)
    {
        if (!ai.dicBossWeapon.Remove(value, out var queue))
            return;
        queue.Clear();
        free.Push(queue);
    }

    readonly Stack<List<EnemyAIBossWeapon>> free = [];

    /// <summary>The armed weapon of another enemy that a row waits for.</summary>
    static EnemyAIBossWeapon? FindLinked(IBossWeaponOwner ai, BOSS_WEAPON_DATA row)
    {
        if (
            row.TryGetValue(TYPE.EnemyID, out int enemy)
            && row.TryGetValue(TYPE.PhaseIndex, out int phase)
            && row.TryGetValue(TYPE.SubIndex, out int sub)
            && ai.FindInBattle(enemy) is { } other
            && other.dicBossWeapon.TryGetValue(phase, out var queue)
        )
            foreach (var it in queue)
                if (it.SubIndex == sub)
                    return it;
        return null;
    }
}

/// <summary>An armed weapon. It fires its skill at its time, which is -1 afterwards.</summary>
/// <param name="time">On the clock of its enemy.</param>
public readonly record struct EnemyAIBossWeapon(int SubIndex, int skill, double time);

/// <summary>An enemy whose weapons go by phases.</summary>
public interface IBossWeaponOwner
{
    Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; }

    /// <summary>The points of its path between which it flies to and fro; -1 for none.</summary>
    int loop_point_start { get; set; }
    int loop_point_end { get; set; }

    double GetTime();
    bool ChangePoint(int value);

    /// <summary>The first enemy in battle of this id.</summary>
    IBossWeaponOwner? FindInBattle(int id);
}

public partial class PLAY_DATA
{
    [Table(116)]
    public BOSS_WEAPON_DATA_LIST dataBossWeapon = new();
}

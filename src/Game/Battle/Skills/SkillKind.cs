using System.Reflection;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

/// <summary>All kinds of skills that ships have, found by <see cref="SkillKindAttribute"/>.</summary>
sealed class SkillKind
{
    /// <summary>The kind with this name; null if no method is marked with it.</summary>
    public static SkillKind? Of(FUNCTION kind) => all.GetValueOrDefault(kind);

    /// <summary>
    /// Starts the skill. If it takes time, a new start ends the one before, unless the kind runs only once: then nothing happens.
    /// </summary>
    public Routine Start(ShipSkill ship, SkillUse use)
    {
        if (act is not null)
        {
            act(ship, use.Function, use.Skill, use.OrgSkill);
            return default;
        }
        var run = ship.RunningKinds[place];
        if (runsOnce && run.Now.IsRunning)
            return default;
        run.Now.Stop();
        return run.Now = ship.StartRoutine(run.Steps.With(use));
    }

    /// <summary>The steps of one ship for a kind that takes time. They run once at a time.</summary>
    public sealed class Run(RoutinePool<SkillUse> steps)
    {
        public readonly RoutinePool<SkillUse> Steps = steps;

        /// <summary>The last start, which may have ended.</summary>
        public Routine Now;
    }

    /// <summary>
    /// The steps of a ship for all kinds that take time. They are made with the ship, so that no skill leaves garbage when it
    /// begins.
    /// </summary>
    public static List<Run> RunsOf(ShipSkill ship) => timed.ConvertAll(it => new Run(new(its => it.steps!(ship, its))));

    /// <summary>The kinds that take time. This must stand before <see cref="all"/>, which fills it.</summary>
    static readonly List<SkillKind> timed = [];

    static readonly Dictionary<FUNCTION, SkillKind> all = Find(
        typeof(ShipSkill),
        static (method, mark) => new SkillKind(method, mark)
    );

    // One of the two: the method of a kind that is over at once, or the steps of one that takes time.
    readonly Action<ShipSkill, SKILLFUNCTION_DATA, SKILL_DATA, int>? act;
    readonly Func<ShipSkill, RoutinePool<SkillUse>, IEnumerable<Wait>>? steps;
    readonly bool runsOnce;

    /// <summary>The index among the kinds that take time, and so in <see cref="ShipSkill.RunningKinds"/>.</summary>
    readonly int place;

    SkillKind(MethodInfo method, SkillKindAttribute mark)
    {
        if (method.ReturnType == typeof(void))
            act = method.CreateDelegate<Action<ShipSkill, SKILLFUNCTION_DATA, SKILL_DATA, int>>();
        else
        {
            steps = method.CreateDelegate<Func<ShipSkill, RoutinePool<SkillUse>, IEnumerable<Wait>>>();
            place = timed.Count;
            timed.Add(this);
        }
        runsOnce = mark.RunsOnce;
    }

    /// <summary>The marked methods of a class, by the kinds that they are for.</summary>
    public static Dictionary<FUNCTION, T> Find<T>(Type type, Func<MethodInfo, SkillKindAttribute, T> make)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        Dictionary<FUNCTION, T> found = [];
        foreach (var method in type.GetMethods(any))
            if (method.GetCustomAttribute<SkillKindAttribute>() is { } mark)
            {
                var kind = make(method, mark);
                foreach (var function in mark.Kinds)
                    found.Add(function, kind);
            }
        return found;
    }
}

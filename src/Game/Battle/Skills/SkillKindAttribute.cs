using System.Reflection;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

/// <summary>
/// Marks what a ship does for some kinds of skills. The method takes the skill's function, its row, and the skill whose levels count.
/// If it takes time, it is steps for a <see cref="SkillUse"/>. They give back in a <c>finally</c> what they took: a new start of the
/// same ends the old one, and so does whatever ends the ship's skills. On a <see cref="SkillObject"/> it marks what goes on in such an
/// area, which is over with the routine.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillKindAttribute(params FUNCTION[] kinds) : Attribute
{
    public FUNCTION[] Kinds => kinds;

    /// <summary>It can't be started again while it runs.</summary>
    public bool RunsOnce { get; init; }
}

/// <summary>A skill that a ship uses.</summary>
/// <param name="OrgSkill">The one whose levels count.</param>
public readonly record struct SkillUse(SKILLFUNCTION_DATA Function, SKILL_DATA Skill, int OrgSkill);

/// <summary>All that ships can do by skills, found by these marks.</summary>
sealed class SkillKind
{
    public static SkillKind? Of(FUNCTION kind) => all.GetValueOrDefault(kind);

    /// <summary>Begins it, as one of the ship's running skills if it takes time.</summary>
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

    /// <summary>What a ship does in a kind that takes time, once at a time.</summary>
    public sealed class Run(Steps<SkillUse> steps)
    {
        public readonly Steps<SkillUse> Steps = steps;
        public Routine Now;
    }

    /// <summary>Made with the ship, so that no skill leaves garbage when it begins.</summary>
    public static List<Run> RunsOf(ShipSkill ship) => timed.ConvertAll(it => new Run(new(its => it.steps!(ship, its))));

    static readonly List<SkillKind> timed = [];

    static readonly Dictionary<FUNCTION, SkillKind> all = Find(
        typeof(ShipSkill),
        static (method, mark) => new SkillKind(method, mark)
    );

    readonly Action<ShipSkill, SKILLFUNCTION_DATA, SKILL_DATA, int>? act;
    readonly Func<ShipSkill, Steps<SkillUse>, IEnumerable<Wait>>? steps;
    readonly bool runsOnce;

    /// <summary>Among those that take time, and so in <see cref="ShipSkill.RunningKinds"/>.</summary>
    readonly int place;

    SkillKind(MethodInfo method, SkillKindAttribute mark)
    {
        if (method.ReturnType == typeof(void))
            act = method.CreateDelegate<Action<ShipSkill, SKILLFUNCTION_DATA, SKILL_DATA, int>>();
        else
        {
            steps = method.CreateDelegate<Func<ShipSkill, Steps<SkillUse>, IEnumerable<Wait>>>();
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

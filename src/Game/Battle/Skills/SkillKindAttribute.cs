using System.Reflection;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

/// <summary>
/// Marks what a ship does for some kinds of skills. The method takes the skill's function, its row, and the skill whose levels count.
/// As a routine it gives back in a <c>finally</c> what it took: a new start of the same ends the old one, and so does whatever ends
/// the ship's skills. On a <see cref="SkillObject"/> it marks what goes on in such an area, which is over with the routine.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillKindAttribute(params FUNCTION[] kinds) : Attribute
{
    public FUNCTION[] Kinds => kinds;

    /// <summary>It can't be started again while it runs.</summary>
    public bool RunsOnce { get; init; }
}

/// <summary>All that ships can do by skills, found by these marks.</summary>
sealed class SkillKind
{
    public static SkillKind? Of(FUNCTION kind) => all.GetValueOrDefault(kind);

    /// <summary>Begins it, as one of the ship's running skills if it takes time.</summary>
    public Routine? Start(ShipSkill ship, SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (steps is null)
        {
            act!(ship, fnc, skill, org_skill);
            return null;
        }
        var running = ship.RunningKinds.GetValueOrDefault(this);
        if (runsOnce && running.IsRunning)
            return null;
        running.Stop();
        return ship.RunningKinds[this] = ship.StartRoutine(steps(ship, fnc, skill, org_skill));
    }

    delegate void Act(ShipSkill ship, SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill);

    delegate IEnumerator<Wait> Steps(ShipSkill ship, SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill);

    static readonly Dictionary<FUNCTION, SkillKind> all = Find(
        typeof(ShipSkill),
        static (method, mark) => new SkillKind(method, mark)
    );

    readonly Act? act;
    readonly Steps? steps;
    readonly bool runsOnce;

    SkillKind(MethodInfo method, SkillKindAttribute mark)
    {
        if (method.ReturnType == typeof(void))
            act = method.CreateDelegate<Act>();
        else
            steps = method.CreateDelegate<Steps>();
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

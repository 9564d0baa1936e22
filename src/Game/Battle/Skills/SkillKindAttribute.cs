using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

/// <summary>
/// Marks the method for some kinds of skills. The method takes the skill's function, its row, and the skill whose levels count.
/// If it takes time, it is steps for a <see cref="SkillUse"/>. Such steps give back in a <c>finally</c> what they took, because a
/// new start of the same kind ends the old one, and so does the end of all skills of the ship. On a <see cref="SkillObject"/> the
/// mark is for what goes on in such an area, which ends with the steps.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillKindAttribute(params FUNCTION[] kinds) : Attribute
{
    public FUNCTION[] Kinds => kinds;

    /// <summary>Whether the skill can't be started again while it runs.</summary>
    public bool RunsOnce { get; init; }
}

/// <summary>A skill that a ship uses.</summary>
/// <param name="OrgSkill">The skill whose levels count.</param>
public readonly record struct SkillUse(SKILLFUNCTION_DATA Function, SKILL_DATA Skill, int OrgSkill);

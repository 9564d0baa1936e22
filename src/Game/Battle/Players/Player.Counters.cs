using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The tag skill and the special skill can grow with events of the battle, such as kills. These are the counters of such events.
public partial class Player
{
    /// <summary>Looks up which events the tag skill and the special skill count, and up to how many.</summary>
    public void CheckStackSkill(SHIP_DATA shipdata)
    {
        if (FindCounter(shipdata.change_skill) is { } tag)
        {
            data.m_ChangeSkillId = tag.Skill;
            data.m_ChangeSkill = tag.Kind;
            data.m_ChangeSkillMax = tag.Most;
        }
        if (FindCounter(shipdata.vimra_skill) is { } special)
        {
            data.m_VimraSkillId = special.Skill;
            data.m_VimraSkill = special.Kind;
            data.m_VimraSkillMax = special.Most;
        }
    }

    // Hits and kills are counted up to the maximum, all other events to one above it.
    public void CheckHitCount() => Count(FUNCTION.IsHitCount, beyond: 0);

    public void CheckKillCount() => Count(FUNCTION.KillCount, beyond: 0);

    public void CheckDebrisCount() => Count(FUNCTION.DebrisCount, beyond: 1);

    public void CheckDebrisStack() => Stack(FUNCTION.DebrisStack);

    public void CheckTagSkack() => Stack(FUNCTION.TagStack);

    /// <param name="Skill">The id of the skill that counts.</param>
    /// <param name="Kind">The kind of event.</param>
    /// <param name="Most">The maximum.</param>
    readonly record struct Counter(int Skill, FUNCTION Kind, int Most);

    /// <summary>
    /// Looks for a skill that counts events: the given one, or one linked to it. Of several the last is taken; null if there is
    /// none.
    /// </summary>
    Counter? FindCounter(int first)
    {
        var tables = PLAY_DATA.ins;
        Counter? found = null;
        var skill = tables.dataSkill.dic.GetValueOrDefault(first);
        int links = skill?.LinkCount ?? 0;
        while (skill is not null)
        {
            if (tables.dataSkillFnc.dic.TryGetValue(skill.function_id, out var acts) && IsCounter(acts.Func))
                found = new(skill.id, acts.Func, GetSkillFncValue(VALUE_TYPE.MaxStackCount, acts, skill.id));
            skill = links-- > 0 ? tables.dataSkill.dic.GetValueOrDefault(skill.LinkSkill_Id) : null;
        }
        return found;
    }

    static bool IsCounter(FUNCTION kind) =>
        kind
            is FUNCTION.TagStack
                or FUNCTION.KillCount
                or FUNCTION.IsHitCount
                or FUNCTION.DebrisCount
                or FUNCTION.DebrisStack;

    /// <summary>Counts an event since the last use of the skill: the use sets the count back to 0.</summary>
    void Count(FUNCTION kind, int beyond)
    {
        if (data.m_ChangeSkill == kind)
            Raise(ref data.m_ChangeSkillCount, data.m_ChangeSkillMax + beyond);
        if (data.m_VimraSkill == kind)
            Raise(ref data.m_VimraSkillCount, data.m_VimraSkillMax + beyond);
    }

    /// <summary>Counts an event for the whole battle.</summary>
    void Stack(FUNCTION kind)
    {
        if (data.m_ChangeSkill == kind)
            Raise(ref data.m_ChangeSkillStack, data.m_ChangeSkillMax + 1);
        if (data.m_VimraSkill == kind)
            Raise(ref data.m_VimraSkillStack, data.m_VimraSkillMax + 1);
    }

    static void Raise(ref int count, int most)
    {
        if (count < most)
            count++;
    }
}

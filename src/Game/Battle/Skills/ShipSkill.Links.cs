using Vimra.Engine;

namespace Vimra.Game;

// Skills that come by themselves after another.
public partial class ShipSkill
{
    /// <summary>Starts the linked skills whose time has come. Called each frame, before the guns.</summary>
    public void UpdateSkillStep()
    {
        // A skill that starts in the loop below can call this again. Its own links are left to that loop.
        if (isLinking)
            return;
        isLinking = true;
        try
        {
            StartLinks();
        }
        finally
        {
            isLinking = false;
        }
    }

    // The most links that start in a frame. A chain that leads back to itself goes on in the next.
    const int MostLinks = 50;

    /// <summary>The linked skills that are still to come.</summary>
    readonly List<LinkedSkill> listSkillNext = new(MostLinks);

    /// <summary>Whether the linked skills are being started now.</summary>
    bool isLinking;

    /// <summary>A skill that comes by itself after another.</summary>
    /// <param name="Due">The time by the ship's clock.</param>
    /// <param name="OrgSkill">The skill whose levels count.</param>
    /// <param name="Muzzle">The index of the muzzle, for skills that only shoot.</param>
    readonly record struct LinkedSkill(double Due, int Skill, int OrgSkill, int Muzzle);

    /// <summary>How linked skills are aimed: one of <see cref="Aims"/>.</summary>
    int AimOfLinks => this is EnemyAI { data_enemy: not null } enemy ? enemy.AimType : Aims.WithPilot;

    /// <summary>Starts the linked skills that are due, at most MostLinks of them.</summary>
    void StartLinks()
    {
        int aim = AimOfLinks;
        for (int i = 0, started = 0; i < listSkillNext.Count && started < MostLinks; )
        {
            var next = listSkillNext[i];
            if (next.Due > GetTime())
            {
                i++;
                continue;
            }
            listSkillNext.RemoveAt(i);
            started++;
            SetSkill(next.Skill, valueTarget: null, aim, next.OrgSkill, shot_index: next.Muzzle);
        }
    }

    /// <summary>Adds the skills that follow this one. LinkCount tells how many; each names the next.</summary>
    void SetLinkSkill(SKILL_DATA skill)
    {
        double due = GetTime();
        var current = skill;
        for (int i = 0; i < skill.LinkCount; i++)
        {
            if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(current.LinkSkill_Id, out var next))
            {
                Log.Warning($"Skill {current.id} is followed by {current.LinkSkill_Id}, which isn't there");
                break;
            }
            due += current.LinkDelay;
            listSkillNext.Add(new(due, next.id, current.id, i + 1));
            current = next;
        }
        UpdateSkillStep();
    }
}

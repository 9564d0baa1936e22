using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A blinking line that shows where an attack will go.</summary>
public sealed class WarringLine : Component
{
    public Lines m_Line;
    public Node m_Obj;
    public Node m_Tran;

    /// <param name="clock">The clock of the attacker, so that the line stays until the attack comes.</param>
    /// <param name="start">The node from which the attack will start.</param>
    /// <param name="endx">The X at which the attack aims, or <see cref="SKILL_DATA.FollowsLead"/>.</param>
    /// <param name="skill">
    /// The attack. While the line follows the lead, it writes the attack's <c>target_x</c>. All ships share this row, so the last
    /// line that is shown decides for all attacks of this skill.
    /// </param>
    public void Show(float showtime, IClock clock, Node start, float endx, SKILL_DATA skill)
    {
        m_Obj.SetActive(true);
        shown.Stop();
        shown = StartRoutine(warnings.With(new(showtime, clock, start, endx, skill)));
    }

    const float Length = 30000;

    /// <summary>Seconds from bright to dark.</summary>
    const float Blink = 0.2f;

    // The share of its light that the line keeps at its darkest.
    const float Darkest = 0.3f;

    readonly record struct Warning(float Seconds, IClock Clock, Node Start, float EndX, SKILL_DATA Skill);

    readonly RoutinePool<Warning> warnings;
    Routine shown;
    Vector3 fullLight;

    public WarringLine() => warnings = new(UpdateLinePos);

    protected override void OnCreated()
    {
        fullLight = m_Line.Light;
        m_Line.InWorld = true;
        m_Line.Points = [default, default];
    }

    IEnumerable<Wait> UpdateLinePos(RoutinePool<Warning> its)
    {
        var (seconds, clock, start, endx, skill) = its.Argument;
        bool followsLead = endx == SKILL_DATA.FollowsLead;
        double began = clock.Now;
        while (clock.Now < began + seconds && start != null)
        {
            // The attack aims at the place that the line has shown last.
            if (followsLead && PlayManager.ins.player.OrNull() is { } lead)
                skill.target_x = lead.shipModel!.GetColTran().Position.X;
            var aim = new Vector3(followsLead ? skill.target_x : endx, 0, StageManager.ShipZ);
            var from = start.Position;
            m_Tran.Position = from;
            m_Line.Points[0] = from;
            m_Line.Points[1] = aim + Vector3.Normalize(aim - from) * Length;
            float phase = (float)((clock.Now - began) / Blink % 2);
            m_Line.Light = fullLight * float.Lerp(1, Darkest, phase < 1 ? phase : 2 - phase);
            yield return Wait.EndOfFrame;
        }
        m_Obj.SetActive(false);
    }
}

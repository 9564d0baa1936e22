using Vimra.Engine;

namespace Vimra.Game;

// Gauges that fill up. The battle runs these steps, so that they go on while the display is hidden.
public partial class UIStatus
{
    /// <param name="Data">The values of the ship, with the repair.</param>
    /// <param name="Mended">The points that were repaired.</param>
    public readonly record struct Repair(AIR_DATA Data, float Mended);

    /// <summary>The steps that let the hull rise by what has just been repaired.</summary>
    public IEnumerable<Wait> UpdateHPAni(RoutinePool<Repair> its) =>
        Rise(
            its,
            static it => (it.hp, it.hpmax),
            shown: () => sliderHP.Value,
            show: it => UpdatePrintHP(it, is_set: false)
        );

    /// <summary>The steps that let the shield rise. Ships without one have nothing to show.</summary>
    public IEnumerable<Wait> UpdateShildAni(RoutinePool<Repair> its) =>
        Rise(
            its,
            static it => (it.shield, it.shieldmax),
            shown: () => sliderShild.Value,
            show: it => UpdatePrintShild(it, is_set: false)
        );

    /// <summary>The steps that let the special gauge rise to what it has, as long as the battle lasts.</summary>
    public IEnumerable<Wait> UpdateVimraBtn()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        while (true)
        {
            PrintVimra();
            do yield return Wait.EndOfFrame;
            while (gauge.m_PrintVimra >= gauge.m_Vimra);
            gauge.m_PrintVimra = Math.Min(gauge.m_Vimra, gauge.m_PrintVimra + m_AddVimraGage * Time.Delta);
        }
    }

    /// <summary>Lets a gauge rise from where it was before a repair. Hits meanwhile lower the goal.</summary>
    /// <param name="points">The points that the ship has now, and its maximum.</param>
    /// <param name="shown">The share that the gauge shows.</param>
    static IEnumerable<Wait> Rise(
        RoutinePool<Repair> its,
        Func<AIR_DATA, (float Now, float Most)> points,
        Func<float> shown,
        Action<float> show
    )
    {
        var (data, mended) = its.Argument;
        float from = points(data).Now - mended;
        for (float time = Time.Delta; points(data) is { Most: > 0 } ship; time += Time.Delta)
        {
            float share = Math.Min(1, time / RiseTime);
            show((from + share * (ship.Now - from)) / ship.Most);
            if (share >= 1 || shown() >= ship.Now / ship.Most)
            {
                show(ship.Now / ship.Most);
                yield break;
            }
            yield return Wait.EndOfFrame;
        }
    }

    static void PrintVimra()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.SetCount(update: true);
        Battle.mgrUI.change.btnSpecial.setSkillFill(gauge.GetVimraPercent());
    }
}

using Vimra.Engine;

namespace Vimra.Game;

// Gauges that fill up. The battle runs these steps, so that they go on while the display is hidden.
public partial class UIStatus
{
    /// <param name="Data">The values of the ship, with the repair.</param>
    /// <param name="Mended">The points that were repaired.</param>
    public readonly record struct Repair(AIR_DATA Data, float Mended);

    /// <summary>The steps that let the hull rise by what has just been repaired.</summary>
    public IEnumerable<Wait> UpdateHPAni(RoutinePool<Repair> its)
    {
        var (data, mended) = its.Argument;
        float from = data.hp - mended;
        for (float time = Time.Delta; ; time += Time.Delta)
        {
            float share = Math.Min(1, time / RiseTime);
            UpdatePrintHP((from + share * (data.hp - from)) / data.hpmax, is_set: false);
            if (share >= 1 || sliderHP.Value >= data.hp / data.hpmax)
                break;
            yield return Wait.EndOfFrame;
        }
        UpdatePrintHP(data.hp / data.hpmax, is_set: false);
    }

    /// <summary>The steps that let the shield rise. Ships without one have nothing to show.</summary>
    public IEnumerable<Wait> UpdateShildAni(RoutinePool<Repair> its)
    {
        var (data, mended) = its.Argument;
        float from = data.shield - mended;
        for (float time = Time.Delta; data.shieldmax > 0; time += Time.Delta)
        {
            float share = Math.Min(1, time / RiseTime);
            UpdatePrintShild((from + share * (data.shield - from)) / data.shieldmax, is_set: false);
            if (share >= 1 || sliderShild.Value >= data.shield / data.shieldmax)
                break;
            yield return Wait.EndOfFrame;
        }
        if (data.shieldmax > 0)
            UpdatePrintShild(data.shield / data.shieldmax, is_set: false);
    }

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

    static void PrintVimra()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.SetCount(true);
        Battle.mgrUI.change.btnSpecial.setSkillFill(gauge.GetVimraPercent());
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Gauges that fill up. These go on while the display is hidden: the battle runs them.</summary>
public partial class UIStatus
{
    /// <param name="val">How much of the hull has just been mended.</param>
    public IEnumerator<Wait> UpdateHPAni(AIR_DATA data, float delay, float duration, float val)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        float from = data.hp - val;
        for (float time = Time.Delta; ; time += Time.Delta)
        {
            float share = duration > 0 ? Math.Min(1, time / duration) : 1;
            UpdatePrintHP((from + share * (data.hp - from)) / data.hpmax, false);
            if (share >= 1 || sliderHP.Value >= data.hp / data.hpmax)
                break;
            yield return Wait.EndOfFrame;
        }
        UpdatePrintHP(data.hp / data.hpmax, false);
    }

    public IEnumerator<Wait> UpdateShildAni(AIR_DATA data, float delay, float duration, float val)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        float from = data.shield - val;
        for (float time = Time.Delta; data.shieldmax > 0; time += Time.Delta)
        {
            float share = duration > 0 ? Math.Min(1, time / duration) : 1;
            UpdatePrintShild((from + share * (data.shield - from)) / data.shieldmax, false);
            if (share >= 1 || sliderShild.Value >= data.shield / data.shieldmax)
                break;
            yield return Wait.EndOfFrame;
        }
        if (data.shieldmax > 0)
            UpdatePrintShild(data.shield / data.shieldmax, false);
    }

    /// <summary>Lets the special gauge rise to what it has, as long as the battle lasts.</summary>
    public IEnumerator<Wait> UpdateVimraBtn()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        while (true)
        {
            PrintVimra();
            do yield return Wait.EndOfFrame;
            while (gauge.m_PrintVimra >= gauge.m_Vimra);
            gauge.m_PrintVimra = Math.Min(gauge.m_Vimra, gauge.m_PrintVimra + m_AddVimraGage);
        }
    }

    static void PrintVimra()
    {
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.SetCount(true);
        Battle.mgrUI.change.btnSpecial.setSkillFill(gauge.GetVimraPercent());
    }
}

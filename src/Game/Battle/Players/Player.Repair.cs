using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// Repairs of hull and shield, and points for the special skill.
public partial class Player
{
    /// <summary>Repairs the hull without showing a number.</summary>
    public void HPRecovery(float value)
    {
        if (data.hp <= 0)
            return;
        data.hp = MathF.Min(data.hp + value, data.hpmax);
        EndWarningIfRepaired();
        DamagePrint();
    }

    /// <summary>Fills the shield without showing a number.</summary>
    public void ShieldRecovery(float value)
    {
        if (data.hp <= 0)
            return;
        data.shield = MathF.Min(data.shield + value, data.shieldmax);
        DamagePrint();
    }

    /// <summary>
    /// Fills the shield over some seconds. Damage in the meantime still counts. No skill of the game does so yet: all fill it at once.
    /// </summary>
    public IEnumerator<Wait> UpdateShildRecoveryAni(float delay, float from, float to, float duration)
    {
        yield return Wait.Seconds(delay);
        float given = 0;
        for (float time = Time.Delta; time < duration; time += Time.Delta)
        {
            Give(float.Lerp(from, to, time / duration));
            yield return Wait.Frame;
        }
        Give(to);
        data.shield = MathF.Min(data.shield, data.shieldmax);

        void Give(float value)
        {
            data.shield += value - given;
            given = value;
        }
    }

    /// <summary>Repairs the hull, and shows the number and the gauge. A negative value takes something off.</summary>
    /// <param name="revive">Whether a hull at 0 is repaired, too.</param>
    public void HpRecoveryAni(float value, bool revive)
    {
        if (value == 0 || !revive && (data.hp <= 0 || value > 0 && data.hp == data.hpmax))
            return;
        value = MathF.Min(value, data.hpmax - data.hp);
        data.hp += value;
        ShowNumber(value, DAMAGE_ARMOR_TYPE.None, bullet: null, isShield: false, DAMAGE_FONT_TYPE.RecoveryHP);
        if (data.type != PLAYER_TYPE.Player)
            return;
        EndWarningIfRepaired();
        ShowOnGauge(value, isShield: false);
    }

    /// <summary>Fills the shield, and shows the number and the gauge. A negative value takes something off.</summary>
    public void ShieldRecoveryAni(float value, bool isSound)
    {
        if (value == 0 || data.hp <= 0 || data.shieldmax <= 0 || value > 0 && data.shield == data.shieldmax)
            return;
        if (isSound)
            PlayInView(ShieldSound);
        value = MathF.Min(value, data.shieldmax - data.shield);
        data.shield += value;
        ShowNumber(value, DAMAGE_ARMOR_TYPE.None, bullet: null, isShield: false, DAMAGE_FONT_TYPE.RecoveryShield);
        if (obj.IsShown)
            shipModel!.EffectBody.Enabled = true;
        if (data.type == PLAYER_TYPE.Player)
            ShowOnGauge(value, isShield: true);
    }

    /// <summary>Adds points to the gauge of the special skill, and shows that.</summary>
    public void VimraRecoveryAni(float value)
    {
        if (data.type != PLAYER_TYPE.Player)
            return;
        Battle.m_PlayerSpecialSkill.AddVimra(value);
        Battle.mgrUI.status.UpdateVP(data);
        Battle.mgrUI.status.ShowVPGainEffect();
    }

    /// <summary>Repairs the hull, and the shield with what is left over.</summary>
    public void AddAllyRecoveryPer(float val)
    {
        if (data.hp <= 0)
            return;
        float hull = MathF.Min(val, data.hpmax - data.hp);
        HpRecoveryAni(hull, revive: false);
        if (val > hull && data.shieldmax > 0)
            ShieldRecoveryAni(val - hull, isSound: false);
    }

    const int ShieldSound = 36;

    /// <summary>
    /// Shows a repair where the ship has its gauge: the lead on the large one, a wingman beside it, and a lead in reserve on its
    /// button.
    /// </summary>
    void ShowOnGauge(float repaired, bool isShield)
    {
        var display = Battle.mgrUI;
        if (IsLead && isShield)
            display.status.UpdateShildAni(data, repaired);
        else if (IsLead)
            display.status.UpdateHPAni(data, repaired);
        else if (IsWingman)
            display.status.user.UpdateSquardHP(this);
        else if (isShield)
            display.change.UpdateBtnShildAni(data, repaired, pos_index);
        else
            display.change.UpdateBtnHpAni(data, repaired, pos_index);
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Hull, shield and special gauge of the lead ship.
public partial class UIStatus
{
    /// <summary>The alpha of the gauges while nobody steers.</summary>
    public const float Resting = 0.5f;

    public Slider sliderHP;
    public Slider sliderShild;
    public UILabel lblHP;
    public UILabel lblShield;
    public Image imgHp;

    /// <summary>Whether the shield was last shown as broken.</summary>
    [NotCopied]
    public bool isShieldBroken;

    /// <summary>The sign of a broken shield, beside its gauge.</summary>
    public Node objShieldBroken;
    public Group m_HpShildGroup;
    public Group m_VimraGroup;

    /// <summary>Light about the special gauge.</summary>
    public Node objVimraUseEff;

    /// <summary>The gauges that lean with the ship.</summary>
    public UIObject uiGage;

    /// <summary>The share of the ship's roll by which the gauges lean.</summary>
    public float m_RoataionScale = 0.5555556f;

    /// <summary>Times the seconds of a frame, the share of the way that the gauges lean in it.</summary>
    public float m_Speed = 2.5f;

    // The gauges that rise now.
    [NotCopied]
    public Routine? m_HpAniCoroutine;

    [NotCopied]
    public Routine? m_ShildAniCoroutine;

    [NotCopied]
    public Routine? m_VimraCorutine;

    /// <summary>Points a second by which the special gauge rises.</summary>
    [NotCopied]
    public float m_AddVimraGage;

    /// <summary>Shows a share of the hull.</summary>
    /// <param name="is_set">Whether the gauge changes at once.</param>
    public void UpdatePrintHP(float value, bool is_set)
    {
        var lead = Lead;
        if (value != sliderHP.Value || is_set)
            user.UpdateBackHp(value, is_set);
        lead.printHP = sliderHP.Value = value;
        user.userHP[lead.pos_index].UpdatePrintHP(value);
        Write(lblHP.txt, value);
    }

    public void UpdatePrintShild(float value, bool is_set)
    {
        var lead = Lead;
        if (value != sliderShild.Value || is_set)
            user.UpdateBackShield(value, is_set);
        lead.printShild = sliderShild.Value = value;
        user.userHP[lead.pos_index].UpdatePrintShild(value, lead.data.shieldmax);
        Write(lblShield.txt, value);
        lblShield.SetActive(lead.data.shieldmax > 0);
    }

    /// <summary>Shows hull and shield of the lead as they are now.</summary>
    /// <param name="is_set">Whether the gauges change at once, because another ship has become the lead.</param>
    public void UpdateHP(AIR_DATA value, bool is_set)
    {
        var lead = Lead;
        lead.dirShild = value.shield > 0 ? value.shield / value.shieldmax : 0;
        lead.dirHp = MathF.Max(value.hp / value.hpmax, 0);
        ShowState(value);
        // A gauge that rises goes on, unless a hit has taken the value below what is shown.
        if (Ends(ref m_ShildAniCoroutine, is_set || sliderShild.Value > lead.dirShild))
            UpdatePrintShild(lead.dirShild, is_set);
        if (Ends(ref m_HpAniCoroutine, is_set || sliderHP.Value > lead.dirHp))
            UpdatePrintHP(lead.dirHp, is_set);
    }

    /// <summary>Lets the hull rise by what was repaired.</summary>
    /// <param name="value">The values of the lead, with the repair.</param>
    /// <param name="val">The points that were repaired.</param>
    public void UpdateHPAni(AIR_DATA value, float val)
    {
        m_HpAniCoroutine?.Stop();
        ShowState(value);
        ShowRise(sliderHP, HullEffect);
        m_HpAniCoroutine = PlayManager.ins.StartRoutine(raisingHull.With(new(value, val)));
    }

    public void UpdateShildAni(AIR_DATA value, float val)
    {
        m_ShildAniCoroutine?.Stop();
        ShowState(value);
        ShowRise(sliderShild, ShieldEffect);
        m_ShildAniCoroutine = PlayManager.ins.StartRoutine(raisingShield.With(new(value, val)));
    }

    /// <summary>Ends gauges that rise, because another ship becomes the lead.</summary>
    public void AllStopCoroutine()
    {
        m_ShildAniCoroutine?.Stop();
        m_HpAniCoroutine?.Stop();
        m_ShildAniCoroutine = m_HpAniCoroutine = null;
    }

    /// <summary>Lets the special gauge follow its value.</summary>
    public void UpdateVP(AIR_DATA value)
    {
        if (PlayManager.ins.m_PlayerSpecialSkill.IsFullCount())
            PlayManager.ins.mgrUI.change.btnSpecial.setSkillFill(0);
        else
            UpdateVP();
    }

    /// <summary>Lets the special gauge rise to its value, or shows at once that it has fallen.</summary>
    public void UpdateVP()
    {
        var gauge = PlayManager.ins.m_PlayerSpecialSkill;
        if (gauge.m_PrintVimra < gauge.m_Vimra)
            m_AddVimraGage = (gauge.m_Vimra - gauge.m_PrintVimra) / SecondsToFill;
        else
            PrintVimra();
        if (m_VimraCorutine is not { IsRunning: true })
            m_VimraCorutine = PlayManager.ins.StartRoutine(charging);
    }

    /// <summary>Lets the gauge flash while the special skill begins.</summary>
    public void ShotVimra()
    {
        HideShotVimra();
        objVimraUseEff.SetActive(true);
        After(VimraFlash, this, hideFlash);
    }

    public void HideShotVimra()
    {
        CancelCall(hideFlash);
        objVimraUseEff.SetActive(false);
    }

    /// <summary>Shows light on the special button, because the gauge has gained much at once.</summary>
    public void ShowVPGainEffect()
    {
        var button = PlayManager.ins.mgrUI.change.btnSpecial.btn.tran;
        PlayManager.ins.mgrEffect.ShowOnCanvas(GaugeEffect, button, button.Position);
    }

    public void SetHpShildVimraGageAlpha(float alpha)
    {
        foreach (var it in (ReadOnlySpan<Group>)[m_HpShildGroup, m_VimraGroup])
        {
            Tween.Cancel(it);
            Tween.Alpha(it, alpha, 0.5f, Ease.OutQuart);
        }
    }

    /// <summary>Lets the gauges move and lean with the lead. Called each frame, even when the fight is over.</summary>
    public void SetGageRotation()
    {
        if (!uiGage.obj.IsShown || PlayManager.ins.player.OrNull() is not { } lead)
            return;
        MoveGauges(lead.tran.Position);
        var to = Quaternion.Identity;
        if (!lead.is_intro)
        {
            float lean = Rotations.Short(0, lead.tranBody.LocalEuler.Z);
            to = Rotations.FromEuler(0, 0, lean * m_RoataionScale);
        }
        uiGage.obj.LocalRotation = Rotations.Blend(
            uiGage.obj.LocalRotation,
            to,
            lead.is_intro ? Time.SmoothDelta * 10 : Time.Delta * m_Speed
        );
    }

    // Rows of the effect table.
    const int HullEffect = 203;
    const int ShieldEffect = 204;
    const int GaugeEffect = 205;

    /// <summary>Seconds in which hull and shield rise by what was repaired.</summary>
    const float RiseTime = 0.5f;

    /// <summary>Seconds in which the special gauge rises to its value.</summary>
    const float SecondsToFill = 1;

    // Limits for the middle of both curved gauges: as far aside as ships fly, and between the groups at the top and at the foot.
    // Beyond FarthestGauge the outer gauge stays at the edge of the picture, over the wing.
    const float FarthestShip = 240;
    const float FarthestGauge = 128;
    const float LowestGauge = -292;
    const float HighestGauge = 316;

    // How far the gauges are above the ship's middle, and how fast they follow it, in shares a second.
    const float GaugeLift = 30;
    const float GaugeSpeed = 16;

    // From this distance on there is no room for a large number beside its gauge. It ends above the gauge.
    const float FarthestNumber = 24;
    static readonly Vector2 aboveBow = new(70, 128);

    // The hull's number is larger when little is left.
    const int Number = 20;
    const int LowNumber = 32;

    /// <summary>Seconds for which the special gauge flashes.</summary>
    const float VimraFlash = 2;

    static readonly Color hull = Color.Named("paper");
    static readonly Color lowHull = Color.Named("danger");

    static readonly Action<UIStatus> hideFlash = static it => it.HideShotVimra();

    // The places of both gauges beside the ship.
    Vector2? hullBow;
    Vector2? shieldBow;

    static Player Lead => PlayManager.ins.player!;

    /// <summary>Writes a share in percent, rounded up: 0 % is shown only if nothing is left.</summary>
    // Each hit writes these, and an interpolated text makes garbage until the runtime has optimised its code.
    static void Write(Text label, float share) => label.Write((int)MathF.Ceiling(share * 100 - 0.0001f), "0'%'");

    /// <summary>Shows whether the shield is broken and the hull is low, with the warning at the edge of the picture.</summary>
    void ShowState(AIR_DATA value)
    {
        var edge = PlayManager.ins.mgrUI.panelEffect;
        isShieldBroken = value.shield <= 0;
        objShieldBroken.SetActive(isShieldBroken);
        bool isLow = value.hp < edge.warning_degree[0] * value.hpmax;
        imgHp.Color = isLow ? lowHull : hull;
        lblHP.txt.FontSize = isLow ? LowNumber : Number;
        edge.CheckWarning();
    }

    /// <summary>Ends the rise of a gauge that is over. False if the gauge still rises.</summary>
    static bool Ends(ref Routine? rising, bool isOver)
    {
        if (rising is { IsRunning: true } && !isOver)
            return false;
        rising?.Stop();
        rising = null;
        return true;
    }

    void MoveGauges(Vector3 ship)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref ship);
        var to = new Vector2(
            Math.Clamp(ship.X, -FarthestShip, FarthestShip),
            Math.Clamp(ship.Y + GaugeLift, LowestGauge, HighestGauge) - m_HpShildGroup.Node.LocalPosition.Y
        );
        var at = Vector2.Lerp(uiGage.rect.Anchored, to, MathF.Min(1, Time.Delta * GaugeSpeed));
        uiGage.rect.Anchored = at;
        PlaceBow(user.rectHP, lblHP.Rect, hullBow ??= user.rectHP.Anchored, -at.X, 1);
        PlaceBow(user.rectShield, lblShield.Rect, shieldBow ??= user.rectShield.Anchored, at.X, -1);
    }

    /// <summary>Places a gauge and its number beside the ship. Where they would leave the picture, they stay behind.</summary>
    /// <param name="home">The place of the gauge beside the ship.</param>
    /// <param name="aside">How far both gauges are on this side of the picture.</param>
    /// <param name="inwards">The direction from the gauge to the ship: 1 for right, -1 for left.</param>
    static void PlaceBow(Rect bow, Rect number, Vector2 home, float aside, int inwards)
    {
        var back = new Vector2(inwards * MathF.Max(0, aside - FarthestGauge), 0);
        bow.Anchored = home + back;
        number.Anchored = NumberFrom(aside) * new Vector2(inwards, 1) + back;
    }

    /// <summary>How far a number leaves its place, if the gauges are this far on its side.</summary>
    static Vector2 NumberFrom(float aside)
    {
        float share = Math.Clamp((aside - FarthestNumber) / (FarthestGauge - FarthestNumber), 0, 1);
        return aboveBow * new Vector2(share * share, share);
    }

    /// <summary>Shows a light at the upper end of what is full.</summary>
    void ShowRise(Slider gauge, int effect)
    {
        var bar = gauge.Fill.OrNull() ?? gauge.Node;
        var area = bar.Rect.Area;
        PlayManager.ins.mgrEffect.ShowOnCanvas(
            effect,
            m_HpShildGroup,
            bar.ToWorld(
                new Vector3(new Vector2(area.Middle.X, area.Y + area.Height * gauge.Share) + uiGage.rect.Anchored, 0)
            )
        );
    }
}

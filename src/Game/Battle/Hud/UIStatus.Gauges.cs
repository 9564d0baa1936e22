using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Hull, shield and special gauge of the lead ship.</summary>
public partial class UIStatus
{
    public Slider sliderHP;
    public Slider sliderShild;
    public UILabel lblHP;
    public UILabel lblShield;
    public Image imgHp;

    /// <summary>As it was last shown.</summary>
    [Fresh]
    public bool isShieldBroken;
    public Group m_HpShildGroup;
    public Group m_VimraGroup;

    /// <summary>Light about the special gauge.</summary>
    public Node objVimraUseEff;

    /// <summary>Leans with the ship: so far, and so fast.</summary>
    public UIObject uiGage;
    public float m_RoataionScale = 0.5555556f;
    public float m_Speed = 2.5f;

    // What rises just now.
    [Fresh]
    public Routine? m_HpAniCoroutine;

    [Fresh]
    public Routine? m_ShildAniCoroutine;

    [Fresh]
    public Routine? m_VimraCorutine;

    /// <summary>Points that the special gauge rises by in a frame.</summary>
    [Fresh]
    public float m_AddVimraGage;

    /// <summary>Shows a fraction of the hull.</summary>
    /// <param name="is_set">At once.</param>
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

    public void UpdateHP(AIR_DATA value, bool is_set)
    {
        var lead = Lead;
        bool hasShield = value.shield > 0;
        lead.dirShild = hasShield ? value.shield / value.shieldmax : 0;
        lead.dirHp = value.hp / value.hpmax;
        isShieldBroken = !hasShield;
        bool isLow = lead.dirHp < PlayManager.ins.mgrUI.panelEffect.warning_degree[0];
        imgHp.Color = isLow ? lowHull : hull;
        lblHP.txt.FontSize = isLow ? LowNumber : Number;
        lead.dirHp = MathF.Max(lead.dirHp, 0);
        // What rises goes on, unless a blow has taken it below what is shown.
        if (Ends(ref m_ShildAniCoroutine, is_set || sliderShild.Value > lead.dirShild))
            UpdatePrintShild(lead.dirShild, is_set);
        if (Ends(ref m_HpAniCoroutine, is_set || sliderHP.Value > lead.dirHp))
            UpdatePrintHP(lead.dirHp, is_set);
        PlayManager.ins.mgrUI.panelEffect.CheckWarning();
    }

    /// <summary>Lets the hull rise by what was mended.</summary>
    public void UpdateHPAni(AIR_DATA value, float val)
    {
        m_HpAniCoroutine?.Stop();
        ShowRise(sliderHP, HullEffect);
        m_HpAniCoroutine = PlayManager.ins.StartRoutine(mending.With((value, val)));
    }

    public void UpdateShildAni(AIR_DATA value, float val)
    {
        m_ShildAniCoroutine?.Stop();
        ShowRise(sliderShild, ShieldEffect);
        m_ShildAniCoroutine = PlayManager.ins.StartRoutine(shielding.With((value, val)));
    }

    public void AllStopCoroutine()
    {
        m_ShildAniCoroutine?.Stop();
        m_HpAniCoroutine?.Stop();
        m_ShildAniCoroutine = m_HpAniCoroutine = null;
    }

    /// <summary>Lets the special gauge follow.</summary>
    public void UpdateVP(AIR_DATA value)
    {
        if (PlayManager.ins.m_PlayerSpecialSkill.IsFullCount())
            PlayManager.ins.mgrUI.change.btnSpecial.setSkillFill(0);
        else
            UpdateVP();
    }

    public void UpdateVP()
    {
        var gauge = PlayManager.ins.m_PlayerSpecialSkill;
        if (gauge.m_PrintVimra < gauge.m_Vimra)
            m_AddVimraGage = (gauge.m_Vimra - gauge.m_PrintVimra) / FramesToFill;
        else
            PrintVimra();
        if (m_VimraCorutine is not { IsRunning: true })
            m_VimraCorutine = PlayManager.ins.StartRoutine(charging);
    }

    /// <summary>The gauge flashes while its special skill begins.</summary>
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

    const float VimraFlash = 2;

    static readonly Action<UIStatus> hideFlash = static it => it.HideShotVimra();

    public void ShowVPGainEffect()
    {
        var button = PlayManager.ins.mgrUI.change.btnSpecial.btn.tran;
        PlayManager.ins.mgrEffect.ShowOnCanvas(GaugeEffect, button, button.Position);
    }

    /// <summary>How clearly the gauges are seen while nobody steers: their numbers stay easy to read.</summary>
    public const float Resting = 0.8f;

    public void SetHpShildVimraGageAlpha(float alpha)
    {
        foreach (var it in (ReadOnlySpan<Group>)[m_HpShildGroup, m_VimraGroup])
        {
            Tween.Cancel(it);
            Tween.Alpha(it, alpha, 0.5f, Ease.OutQuart);
        }
    }

    /// <summary>Each frame, also when the fight is over: the gauges go and lean with the lead ship.</summary>
    public void SetGageRotation()
    {
        if (!uiGage.obj.IsShown || PlayManager.ins.player.OrNull() is not { } lead)
            return;
        MoveGauges(lead.tran.Position);
        var to = Quaternion.Identity;
        if (!lead.is_intro)
        {
            float lean = Turn.Short(0, lead.tranBody.LocalEuler.Z);
            to = Turn.FromEuler(0, 0, lean * m_RoataionScale);
        }
        uiGage.obj.LocalRotation = Turn.Blend(
            uiGage.obj.LocalRotation,
            to,
            lead.is_intro ? Time.SmoothDelta * 10 : Time.Delta * m_Speed
        );
    }

    // Rows of the effect table.
    const int HullEffect = 203;
    const int ShieldEffect = 204;
    const int GaugeEffect = 205;

    const float RiseTime = 0.5f;
    const float FramesToFill = 60;

    // Where the middle of the bows may be: between the groups at the top and at the foot, and as far aside as ships fly. From a point on
    // the outer bow stays at the edge of the picture, over the wing.
    const float FarthestShip = 240;
    const float FarthestGauge = 128;
    const float LowestGauge = -292;
    const float HighestGauge = 316;

    // Above the ship's middle, and how fast they come after it, in shares a second.
    const float GaugeLift = 30;
    const float GaugeSpeed = 16;

    // From here on there is no room for a number beside its bow. It ends above it.
    const float FarthestNumber = 56;
    static readonly Vector2 aboveBow = new(70, 128);

    // The hull's number is larger when little is left.
    const int Number = 20;
    const int LowNumber = 32;

    // Their places beside the ship.
    Vector2? hullBow;
    Vector2? shieldBow;

    static readonly Color hull = Color.Named("paper");
    static readonly Color lowHull = Color.Named("danger");

    static Player Lead => PlayManager.ins.player!;

    /// <summary>Nothing is left only when it reads so.</summary>
    static void Write(Text label, float share) => label.Write($"{(int)MathF.Ceiling(share * 100 - 0.0001f)}%");

    /// <summary>Whether nothing rises any more.</summary>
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

    /// <summary>A bow and its number beside the ship. Where they would leave the picture they stay behind.</summary>
    /// <param name="home">The bow's place beside the ship.</param>
    /// <param name="aside">How far both bows are on its side.</param>
    /// <param name="inwards">Where the ship lies: 1 for the right.</param>
    static void PlaceBow(Rect bow, Rect number, Vector2 home, float aside, int inwards)
    {
        var back = new Vector2(inwards * MathF.Max(0, aside - FarthestGauge), 0);
        bow.Anchored = home + back;
        number.Anchored = NumberFrom(aside) * new Vector2(inwards, 1) + back;
    }

    /// <summary>How far a number leaves its place, for bows that are so far on its side.</summary>
    static Vector2 NumberFrom(float aside)
    {
        float share = Math.Clamp((aside - FarthestNumber) / (FarthestGauge - FarthestNumber), 0, 1);
        return aboveBow * new Vector2(share * share, share);
    }

    /// <summary>A light at the upper end of what is full.</summary>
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

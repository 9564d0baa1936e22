using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game;

// The hits of a bullet, and its end.
public partial class Bullet
{
    /// <summary>Seconds between two hits on the same ship; -1 if the bullet ends with the first hit.</summary>
    [NotCopied]
    public float delay_col_check = -1;

    /// <summary>Whether a beam ends at its target.</summary>
    [NotCopied]
    public bool block_col_check;

    /// <summary>The number of ships that the bullet may still fly through.</summary>
    [NotCopied]
    public int m_PiercingCnt;

    /// <summary>Whether the bullet flies through all ships without a hit, and only bursts at its end.</summary>
    [NotCopied]
    public bool m_IsNoHit;

    /// <summary>Whether a bullet that hits nothing else (m_IsNoHit) ends at a boss.</summary>
    [NotCopied]
    public bool m_IsTargetBoss;

    /// <summary>Whether the bullet has struck for the last time. It neither flies nor hits any more.</summary>
    [NotCopied]
    public bool m_IsBoom;

    /// <summary>The ship that the bullet has struck last; null for something else.</summary>
    [NotCopied]
    public FieldShip? m_HitShip;

    /// <summary>The ships that the bullet has struck since it was fired, or in the current period of delay_col_check.</summary>
    public readonly List<FieldShip> listShip = new(8);

    /// <summary>Ends the bullet: it bursts, and its light, tail or smoke fades.</summary>
    /// <param name="isCancel">Whether the bullet ends at once and without a burst.</param>
    public void Hide(bool isCancel)
    {
        if (!tran.IsActive || isFading && !isCancel)
            return;
        StopEngine();
        cap_col.Enabled = false;
        objHead.OrNull()?.SetActive(false);
        objDot.OrNull()?.SetActive(false);
        index_point = -1;
        if (!isCancel && (m_IsBoom || !m_IsOnlyHitBombRadius))
        {
            Burst();
            if (lines.Length + trails.Length + pars.Length > 0 && (IsBeam() || HasTail))
            {
                FadeOut();
                return;
            }
        }
        ActiveFalse();
    }

    /// <summary>Ends the bullet at once, without any effect.</summary>
    public void ActiveFalse()
    {
        StopEngine();
        HideMoveLinkSkill();
        cap_col.Enabled = false;
        fieldTartget = null;
        index_point = -1;
        isFading = false;
        if (tran.Parent != mgr.tranObjects)
            tran.SetParent(mgr.tranObjects);
        SetActive(false);
    }

    /// <summary>Lets the bullet strike a ship, or something else if that is null.</summary>
    /// <returns>Null if the bullet has struck this ship a moment ago.</returns>
    public Bullet? Bomb(FieldShip? ship)
    {
        Meet(ship);
        if (ship != null && speed > 0)
            MoveToSurface(ship);
        return Strike(ship);
    }

    /// <summary>Lets the bullet strike a ship without moving it to the ship's surface.</summary>
    public Bullet? BombNotMove(FieldShip? ship)
    {
        Meet(ship);
        if (ship != null && speed > 0)
            vec_before = tran.Position;
        return Strike(ship);
    }

    /// <summary>Damages a ship with a part of the shot's power, and gives it the shot's buffs.</summary>
    public void Hurt(FieldShip ship, float rate)
    {
        if (shotData.data is not { } row)
            return;
        if (ship is SetupObject)
        {
            ship.Damage(m_Damage.orgPower * rate, DAMAGE_ARMOR_TYPE.None, this, DAMAGE_FONT_TYPE.DamageType);
            return;
        }
        var type = row.Damage_Armor_Type;
        float power = m_Damage.GetPower(ship.data.Armor_type, type, ship.data);
        ship.Damage(power * rate, fieldAgent, type, this, DAMAGE_FONT_TYPE.DamageType);
        GiveBuffs(ship, power);
    }

    /// <summary>Gives a ship the buffs that the shot brings.</summary>
    /// <param name="power">The power of the hit.</param>
    public void GiveBuffs(FieldShip ship, float power)
    {
        if (m_DeBuffList is { Count: > 0 } && airData is not null && ship is ShipSkill { IsShown: true } target)
            target.AddBuffList(m_DeBuffList, airData, shotData.data!, power, m_Damage.orgPower);
    }

    /// <summary>Ends a bullet that something wipes out, with a flash.</summary>
    public void SuicideBomb()
    {
        SetHitEffect(ship: null);
        Hide(isCancel: true);
    }

    // The share of its power with which a piece of a wall strikes beside its heart.
    const float ShareOfBar = 0.15f;

    // Seconds.
    const float BeamFades = 1;
    const float SmokeFades = 2;

    /// <summary>The time from which on the bullet can strike the same ships again.</summary>
    double time_col_check;

    /// <summary>
    /// Whether the bar of a wall's piece has touched the ship, but isn't level with it yet. Until then the heart may strike.
    /// </summary>
    internal bool StillComes(FieldShip ship) =>
        bar != null && !MeetsHeart(ship) && tran.ToLocal(ship.GetTargetPos()).Z > 0;

    /// <summary>Notes the ship. Beside its heart, a piece of a wall has less power from here on.</summary>
    void Meet(FieldShip? ship)
    {
        m_HitShip = ship;
        if (bar != null && ship != null && !MeetsHeart(ship))
            m_Damage.Lessen(ShareOfBar);
    }

    /// <summary>Whether the ship meets the heart of a wall's piece, not only its bar.</summary>
    bool MeetsHeart(FieldShip ship) =>
        tran.ToLocal(ship.GetTargetPos()).AsVector2().Length() <= WidthOf(ship) + thickness;

    /// <summary>The radius in which shots hit. Ships of the player are drawn larger than they are for shots.</summary>
    static float WidthOf(FieldShip ship) => ship is Player ? ship.widthCol : BattleSides.RadiusOf(ship);

    /// <summary>Counts the hit, and ends the bullet unless it strikes again and again.</summary>
    /// <returns>Null if the bullet has struck this ship a moment ago.</returns>
    Bullet? Strike(FieldShip? ship)
    {
        if (ship == null || delay_col_check == -1)
        {
            m_IsBoom = true;
            if (m_Func != FUNCTION.MissileShotGun)
                SetHitEffect(ship);
            Hide(isCancel: false);
            return this;
        }
        double now = GetTime();
        if (time_col_check < now)
        {
            time_col_check = Time.IntervalStart(time_col_check, now) + delay_col_check;
            listShip.Clear();
        }
        if (listShip.Contains(ship))
            return null;
        listShip.Add(ship);
        if (m_Func != FUNCTION.MissileShotGun)
            SetHitEffect(ship);
        return this;
    }

    /// <summary>Moves the bullet to the surface of the ship, so that it doesn't end inside or behind.</summary>
    void MoveToSurface(FieldShip ship)
    {
        if (!is_player)
            vec_before = PlayManager.ins.mgrCam.IsTopView
                ? tran.Position
                : ship.GetTargetPos() - tran.Forward * BattleSides.RadiusOf(ship);
        tran.Position = vec_before;
        if (
            ship is Player { data.shieldmax: > 0 }
            && ship.shipModel.OrNull()?.EffectShield.OrNull() is { Enabled: true, IsShown: true } shield
        )
        {
            shield.hitPos = vec_before;
            shield.hit = true;
        }
    }

    /// <summary>Lets the light, the tail or the smoke be seen for a while.</summary>
    void FadeOut()
    {
        isFading = true;
        fieldTartget = null;
        hide_time = GetTime() + (IsBeam() ? BeamFades : SmokeFades);
        foreach (var it in pars)
            it.RunOut();
    }
}

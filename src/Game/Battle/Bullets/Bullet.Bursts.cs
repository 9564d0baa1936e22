using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game;

// The burst of a bullet, and its hits on the ships around.
public partial class Bullet
{
    /// <summary>The radius of the burst; 0 for bullets that only strike what they meet.</summary>
    [NotCopied]
    public float bomb_radius;

    /// <summary>Whether the bullet bursts only where it strikes, and damages directly what it strikes there.</summary>
    [NotCopied]
    public bool m_IsOnlyHitBombRadius;

    /// <summary>A factor on the power of the burst.</summary>
    [NotCopied]
    public float m_RatePower = 1;

    /// <summary>The effect of the burst; empty for the usual one.</summary>
    [NotCopied]
    public string? m_Explosion;

    // Rows of the table of effects.
    const int Explosion = 33;
    const int LightMissile = 101;
    const int HeavyMissile = 157;
    const int Scatter = 195;

    // Rows of the table of sounds.
    const int HeavyMissileSound = 2005;
    const int MissSound = 2006;
    const int ScatterSound = 2007;
    const int IonSound = 2008;
    const int BuzzBombSound = 2016;
    const int LoneBurstSound = 2017;

    // Degrees. With more, the grains of a cone would fly off to the sides.
    const float WidestCone = 80;

    // The ships in a burst. One list is enough, because no burst begins within another.
    static readonly List<FieldShip> struck = Scenes.ListOf<FieldShip>();

    /// <summary>Lets the bullet burst where it is, as its skill wants it: at once, or into an area that stays.</summary>
    void Burst()
    {
        switch (m_Func)
        {
            case FUNCTION.None
            or FUNCTION.MissileBomb
            or FUNCTION.MissileBombIon
            or FUNCTION.MissileGuidedBomb when bomb_radius != 0:
                BurstAround();
                break;
            case FUNCTION.MissileShotGun:
                BurstAhead();
                break;
            case FUNCTION.MissileBombNet or FUNCTION.MissileGField or FUNCTION.QuakeburstCharge or FUNCTION.MissileEMP:
                var field = PlayManager.ins.mgrObject.GetSkillObject();
                field.tran.Position = tran.Position;
                field.Set(this);
                break;
        }
    }

    /// <summary>Hits all opponents within the radius.</summary>
    void BurstAround()
    {
        string model = shotData.data?.model ?? "";
        string flash = model == BulletManager.BUZZBOMB ? "" : FlashOn(ship: null);
        BattleSides.FindOpponents(is_player, tran.Position, bomb_radius, struck);
        // The middle of a large ship may be far from where its hull is struck.
        if (
            is_player
            && m_IsBoom
            && (m_HitShip.OrNull() as Enemy)?.Whole is { } met
            && !struck.Contains(met)
            && PlayManager.ins.mgrEnemy.CheckEnemyDamage(met)
        )
            struck.Add(met);
        foreach (var ship in struck)
            SetHitBombRadius(ship, flash);
        SoundManager.PlayAt(SoundOfBurst(model, struck.Count > 0), tran.Position);
        ShowBurst(EffectOfBurst(model), bomb_radius, EffectBombRadius);
    }

    /// <summary>The effect of a burst around the bullet.</summary>
    string EffectOfBurst(string model) =>
        model switch
        {
            BulletManager.MFMISSILE => Utility.GetEffectName(LightMissile),
            BulletManager.BUZZBOMB => Utility.GetEffectName(HeavyMissile),
            _ when string.IsNullOrEmpty(m_Explosion) => Utility.GetEffectName(Explosion),
            _ => m_Explosion,
        };

    /// <summary>Bursts into a cone of grains.</summary>
    void BurstAhead()
    {
        var place = tran.Position;
        var way = tran.Forward;
        string flash = FlashOn(ship: null);
        BattleSides.FindOpponents(is_player, place, bomb_radius, struck);
        foreach (var ship in struck)
            if (Vector3.Dot(way, Vector3.Normalize(ship.GetTargetPos() - place)) > m_CheckRotation)
                SetHitBombRadius(ship, flash);
        SoundManager.PlayAt(ScatterSound, place);
        ShowBurst(
            string.IsNullOrEmpty(m_Explosion) ? Utility.GetEffectName(Scatter) : m_Explosion,
            m_Angle,
            EffectShotGunRadius
        );
    }

    /// <summary>The sound of the burst; 0 for none.</summary>
    int SoundOfBurst(string model, bool hasStruck)
    {
        if (m_IsOnlyHitBombRadius)
            return LoneBurstSound;
        if (m_Func == FUNCTION.MissileGuidedBomb && !hasStruck)
            return MissSound;
        if (m_Func != FUNCTION.MissileBomb)
            return 0;
        return model switch
        {
            BulletManager.BUZZBOMB => BuzzBombSound,
            BulletManager.IONMISSILE => IonSound,
            _ => HeavyMissileSound,
        };
    }

    /// <summary>Shows the effect of a burst, unless the ship that was struck has shown it in this frame.</summary>
    /// <param name="size">A radius, or for a cone the angle. It is handed to the next parameter.</param>
    /// <param name="fit">Gives the effect this size.</param>
    void ShowBurst(string key, float size, Action<float, EffectObject?> fit)
    {
        var effects = PlayManager.ins.mgrEffect;
        if (!effects.IsEffectPlay(key, m_HitShip))
            return;
        effects.ShowEffectBundle(key, tran.Position, size, fit, tranparent: null, tran);
    }

    /// <summary>Gives the effect the radius of the burst.</summary>
    static void EffectBombRadius(float radius, EffectObject? effect) => effect.OrNull()?.SetScale(radius);

    /// <summary>Spreads the grains as wide as they hit.</summary>
    static void EffectShotGunRadius(float angle, EffectObject? effect)
    {
        float spread = MathF.Tan(float.DegreesToRadians(Math.Clamp(angle, 0, WidestCone)));
        foreach (var it in effect.OrNull()?.pars ?? [])
            if (it.Shape == EmitterShape.Cone)
                it.Area = new Vector3(spread, 0, 0);
    }

    /// <summary>Hits one of the ships in the burst.</summary>
    void SetHitBombRadius(FieldShip ship, string flash)
    {
        var place = ship.GetTargetPos();
        if (PlayManager.ins.mgrEffect.IsEffectPlay(flash, ship))
            PlayManager.ins.mgrEffect.ShowEffectBundle(flash, place);
        int sound = shotData.data?.GetDamageSound(ship.data.shield > 0) ?? 0;
        if (SoundManager.Instance.IsSoundPlay(sound, ship))
            SoundManager.PlayAt(sound, place);
        Hurt(ship, m_RatePower);
    }
}

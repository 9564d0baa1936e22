namespace Vimra.Game;

public partial class Bullet
{
    /// <summary>
    /// The effects where a shot leaves, and where it hits. <see cref="Utility.GetEffectTypeToString"/> tells their rows.
    /// </summary>
    public enum EFFECT_TYPE
    {
        None,
        EffectHitPlayer,
        EffectHitPlayer01,
        EffectHitPlayer02,
        EffectHitGreen,
        EffectHitGreenShield,
        EffectHitRed,
        EffectHitRedShield,
        EffectHitWhite,
        EffectHitWhiteShield,
        EffectShot,
        EffectShotWhite,
        EffectShotGreen,
        EffectHitTail,
        EffectHitTailShield,
        EffectHitPlayer_Ion,
        EffectHit_MissileRed,
        EffectHit_MissileBlue,
        EffectExplosion,
    }
}

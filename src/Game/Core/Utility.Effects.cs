using EFFECT_TYPE = Vimra.Game.Bullet.EFFECT_TYPE;

namespace Vimra.Game;

// The names of battle effects, by their rows in "Res_Effect". The name of an unknown effect is empty.
public static partial class Utility
{
    public static string GetEffectName(int id) => PLAY_DATA.ins.resEffects.NameOf(id);

    public static string GetEffectTypeToString(EFFECT_TYPE type) =>
        GetEffectName(
            type switch
            {
                EFFECT_TYPE.EffectExplosion => 33,
                EFFECT_TYPE.EffectHitGreen => 139,
                EFFECT_TYPE.EffectHitGreenShield => 140,
                EFFECT_TYPE.EffectHitPlayer => 141,
                EFFECT_TYPE.EffectHitPlayer01 => 142,
                EFFECT_TYPE.EffectHitPlayer02 => 143,
                EFFECT_TYPE.EffectHitPlayer_Ion => 144,
                EFFECT_TYPE.EffectHitRed => 145,
                EFFECT_TYPE.EffectHitRedShield => 146,
                EFFECT_TYPE.EffectHitTail => 147,
                EFFECT_TYPE.EffectHitTailShield => 148,
                EFFECT_TYPE.EffectHitWhite => 149,
                EFFECT_TYPE.EffectHitWhiteShield => 150,
                EFFECT_TYPE.EffectShot => 152,
                EFFECT_TYPE.EffectShotGreen => 153,
                EFFECT_TYPE.EffectShotWhite => 154,
                EFFECT_TYPE.EffectHit_MissileBlue => 241,
                EFFECT_TYPE.EffectHit_MissileRed => 243,
                _ => 0,
            }
        );

    /// <summary>The effect of a hit. Ion weapons have their own, whoever fires them.</summary>
    public static EFFECT_TYPE GetHitEffect(EFFECT_TYPE type, string model) =>
        model is "IonBeam" or "IonMissile" ? EFFECT_TYPE.EffectHitPlayer_Ion : type;

    /// <summary>The name of the effect of a hit by a shot of this model.</summary>
    public static string GetHitEffectName(EFFECT_TYPE type, string model) =>
        GetEffectTypeToString(GetHitEffect(type, model));

    /// <summary>The effect at the muzzle of a gun.</summary>
    public static string GetShotEffect(AIR_DATA air) =>
        GetEffectTypeToString(
            air.type_side == SideType.DarkSide ? EFFECT_TYPE.EffectShotGreen : EFFECT_TYPE.EffectShot
        );

    /// <summary>The effect of the shield that a skill raises in front of a ship.</summary>
    /// <param name="id">2 for the heavy shield; any other for the usual one.</param>
    public static string GetFrontShield(int id) => GetEffectName(id == 2 ? HeavyFrontShield : FrontShield);

    /// <summary>The beginning of a long explosion: 1 is the small one, 2 the large one.</summary>
    public static string GetExplosionGroup(int id) => GetEffectName(ExplosionOf(id).Begin);

    /// <summary>The middle of the same explosion, which goes on until it is ended.</summary>
    public static string GetExplosionGroupLoop(int id) => GetEffectName(ExplosionOf(id).Loop);

    /// <summary>The end of the same explosion.</summary>
    public static string GetExplosionGroupEnd(int id) => GetEffectName(ExplosionOf(id).End);

    const int FrontShield = 135;
    const int HeavyFrontShield = 138;

    /// <summary>The rows of a long explosion; 0 for none.</summary>
    static (int Begin, int Loop, int End) ExplosionOf(int id) =>
        id switch
        {
            1 => (Begin: 169, Loop: 171, End: 170),
            2 => (Begin: 176, Loop: 178, End: 177),
            _ => default,
        };
}

using EFFECT_TYPE = Vimra.Game.Bullet.EFFECT_TYPE;

namespace Vimra.Game;

/// <summary>The names of battle effects, by their rows in "Res_Effect". The name of an unknown effect is empty.</summary>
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

    /// <summary>The effect at the muzzle of a gun.</summary>
    public static string GetShotEffect(AIR_DATA air) =>
        GetEffectTypeToString(
            air.type_side == SideType.DarkSide ? EFFECT_TYPE.EffectShotGreen : EFFECT_TYPE.EffectShot
        );

    /// <summary>The effect of the shield that a skill raises in front of a ship: 2 is the heavy one.</summary>
    public static string GetFrontShield(int id) => GetEffectName(id == 2 ? 138 : 135);

    // The beginning, middle and end of a long explosion: 1 is the small one, 2 the large one.
    public static string GetExplosionGroup(int id) => OfGroup(id, 169, 176);

    public static string GetExplosionGroupLoop(int id) => OfGroup(id, 171, 178);

    public static string GetExplosionGroupEnd(int id) => OfGroup(id, 170, 177);

    static string OfGroup(int id, int small, int large) =>
        id switch
        {
            1 => GetEffectName(small),
            2 => GetEffectName(large),
            _ => "",
        };
}

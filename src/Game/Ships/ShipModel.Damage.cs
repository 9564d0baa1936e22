using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How a ship looks the less is left of its hull: soot and cracks, smoke, and in the end fire.</summary>
public partial class ShipModel
{
    /// <summary>From 1 to 4; -1 for a ship that is well.</summary>
    [Fresh]
    public int effectValue = -1;

    /// <summary>After each hit. A ship that is mended smokes on until it is next hit, or taken away.</summary>
    public void CheckDamageEffect(AIR_DATA data)
    {
        int level = 0;
        while (level < warnings.Length && IsBelow(warnings[level]))
            level++;
        if (level > 0)
            SetDamageEffect(level);
        else
            effectValue = -1;
        bool IsBelow(string warning) => data.hp * 100 <= data.hpmax * PLAY_DATA.ins.dataSystem.GetValue(warning, 0);
    }

    /// <summary>Chooses the place from which it will smoke, before it is needed.</summary>
    public void PrepareWound()
    {
        if (wound == null && tranDamageEffect.Length > 0)
            wound = tranDamageEffect[Dice.Loose.Next(tranDamageEffect.Length)].Add<Wound>();
    }

    /// <summary>The ship leaves the battle: the next one of this shape is well.</summary>
    public void ReturnDamageEffect()
    {
        effectValue = -1;
        // A place to aim at on a large ship has no shape.
        look.OrNull()?.Damage = 0;
        if (wound != null)
            wound.Level = 0;
    }

    const int SmokeSound = 32;

    // Percents of the hull at which each level begins.
    static readonly string[] warnings =
    [
        "ShipHpWarning_01",
        "ShipHpWarning_02",
        "ShipHpWarning_03",
        "ShipHpWarning_04",
    ];

    Wound? wound;

    void SetDamageEffect(int value)
    {
        if (value == effectValue || tranDamageEffect.Length == 0)
            return;
        if (effectValue < 1)
            SoundManager
                .Instance.OrNull()
                ?.PlayShotSound(tran.Position, 1, SmokeSound, obj, true, false)
                .OrNull()
                ?.StartTargetMove(tran);
        effectValue = value;
        look.Damage = value * 0.25f;
        PrepareWound();
        wound!.Level = value;
    }
}

using Vimra.Engine;

namespace Vimra.Game;

// The part of a ship's model that shows its damage: soot and cracks, smoke, and in the end fire.
public partial class ShipModel
{
    /// <summary>The level of the damage, from 1 to the number of <see cref="warnings"/>; -1 for an undamaged ship.</summary>
    [NotCopied]
    public int effectValue = -1;

    /// <summary>
    /// Updates the damage after each hit. A repaired ship goes on smoking as before, until a hit leaves its hull below the first
    /// of the <see cref="warnings"/> again or the ship leaves the battle.
    /// </summary>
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

    /// <summary>Chooses the place where the smoke will come out, before it is needed.</summary>
    public void PrepareWound()
    {
        if (wound == null && tranDamageEffect.Length > 0)
            wound = tranDamageEffect[Dice.Cosmetic.Next(tranDamageEffect.Length)].Add<Wound>();
    }

    /// <summary>Removes the damage when the ship leaves the battle, because the model is used again.</summary>
    public void ReturnDamageEffect()
    {
        effectValue = -1;
        // The targets on a large ship have no model of their own.
        look.OrNull()?.Damage = 0;
        if (wound != null)
            wound.Level = 0;
    }

    const int SmokeSound = 32;

    // The settings with the percentages of the hull at which the levels begin.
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
            SoundManager.PlayAt(SmokeSound, tran.Position, obj).OrNull()?.StartTargetMove(tran);
        effectValue = value;
        look.Damage = (float)value / warnings.Length;
        PrepareWound();
        wound!.Level = value;
    }
}

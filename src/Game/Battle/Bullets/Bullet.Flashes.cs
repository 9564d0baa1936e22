using Vimra.Engine;

namespace Vimra.Game;

// The flashes where a bullet hits.
public partial class Bullet
{
    /// <summary>Shows the flash of a hit on a ship, or on nothing.</summary>
    public Bullet SetHitEffect(FieldShip? ship)
    {
        bool isCounted =
            modelKey == BulletManager.BEAM && mgr.hit_effect_count > 0 && ship != null && !ship.data.is_player;
        if (isCounted && !MakeRoom(ship!.listHitObject))
            return this;
        string flash = FlashOn(ship);
        var effects = PlayManager.ins.mgrEffect;
        if (!effects.IsEffectPlay(flash, ship))
            return this;
        flashed = isCounted ? ship : null;
        effects.ShowEffectBundle(flash, vec_before, this, static (it, effect) => it.CountFlash(effect));
        return this;
    }

    /// <summary>The enemy whose flashes are counted; null if this one isn't.</summary>
    FieldShip? flashed;

    /// <summary>The name of the flash on a ship: that for shields, if the ship's is up.</summary>
    string FlashOn(FieldShip? ship) =>
        Utility.GetEffectTypeToString(
            ship.OrNull()?.data.shield > 0 ? EFFECT_SHIELD : Utility.GetHitEffect(EFFECT, shotData.data?.model ?? "")
        );

    /// <summary>
    /// Forgets flashes that are over. Returns false if the enemy shows enough already, because beams hit very often.
    /// </summary>
    bool MakeRoom(List<double> flashes)
    {
        double now = GetTime();
        for (int i = flashes.Count - 1; i >= 0; i--)
            if (flashes[i] < now)
                flashes.RemoveAt(i);
        return flashes.Count <= mgr.hit_effect_count;
    }

    void CountFlash(EffectObject? effect)
    {
        if (effect != null)
            flashed.OrNull()?.listHitObject.Add(effect.time_hide);
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The model of a large ship: it has several places to aim at, and loses parts as its hull gives way.</summary>
public sealed class ShipModelMother : Component
{
    [NotCopied]
    public ShipModel shipmodel;

    /// <summary>Further places to aim at.</summary>
    public Node[] tranMultiTarget = [];

    /// <summary>
    /// The animation of each step of damage, in which a part breaks off. <see cref="EnemyManager.MotherHPrate"/> has the share of
    /// the hull at which each step comes.
    /// </summary>
    public string[] AnimationDamage = ["Damage1", "Damage2", "Damage3"];

    /// <summary>The effect of each step of damage.</summary>
    public string[] EffectDamage = ["EffectExplosionLarge", "EffectExplosionLarge", "EffectExplosionLarge"];

    /// <summary>The time, by the ship's clock, until which the ship stands still while a part breaks.</summary>
    [NotCopied]
    public double nextTime;

    public void Init()
    {
        nextTime = 0;
        showStep = 0;
    }

    /// <summary>Takes over a ship as it was built, with its places to aim at.</summary>
    public void Take(ShipModel ship)
    {
        shipmodel = ship;
        tranMultiTarget = ship.tranMultiTarget;
        carriers = [.. tranMultiTarget.Select(PartAround)];
    }

    /// <summary>Whether a place to aim at is still there. It goes with the part that carries it.</summary>
    public bool Has(Node place) =>
        carriers.ElementAtOrDefault(Array.IndexOf(tranMultiTarget, place)).OrNull() is not { } part
        || !ShipModel.IsLost(part);

    /// <summary>
    /// Shows the next step of damage, if the hull has come to that. Called after each hit, it shows one step at most: if the hull
    /// has come to two at once, the second follows with the next hit.
    /// </summary>
    public void CheckHP()
    {
        float[] steps = PlayManager.ins.mgrEnemy.MotherHPrate;
        var ship = shipmodel.enemy!;
        if (showStep < steps.Length && ship.data.hp <= ship.data.hpmax * steps[showStep])
            ShowAnimationEffect(showStep++);
    }

    /// <summary>Shows a step of damage: a part breaks off, and an effect.</summary>
    public void ShowAnimationEffect(int value)
    {
        var ship = shipmodel.enemy!;
        if (value < AnimationDamage.Length && shipmodel.CheckAniBody(AnimationDamage[value]))
        {
            shipmodel.PlayDamage(AnimationDamage[value]);
            nextTime = ship.GetTime() + shipmodel.aniBody!.LengthOf(AnimationDamage[value]);
        }
        if (value < EffectDamage.Length)
            PlayManager.ins.mgrEffect.ShowEffectEnemyBundle(EffectDamage[value], ship, Sound);

        static void Sound(Enemy ship, EffectObject? shown)
        {
            if (shown != null)
                SoundManager.Instance.PlayShotSound(
                    PlayManager.ins.mgrCam.tranCamStage.Position,
                    1,
                    BreakSound,
                    null,
                    isDistanceCheck: true,
                    isAmbient: false
                );
        }
    }

    /// <summary>The sound of a part that breaks off.</summary>
    const int BreakSound = 82;

    /// <summary>The number of steps of damage that have been shown.</summary>
    int showStep;

    /// <summary>The parts with the places to aim at.</summary>
    Node?[] carriers = [];

    /// <summary>The smallest part around a place, or right behind it; null if the place is outside of all parts.</summary>
    Node? PartAround(Node place) =>
        shipmodel
            .tranModel.GetAllBelow<MeshRenderer>()
            .Where(it => !it.IsFar && it.Mesh is { } mesh && IsWithin(mesh, it.Node.ToLocal(place.Position)))
            .MinBy(static it => (it.Mesh!.Max - it.Mesh.Min).Length())
            .OrNull()
            ?.Node;

    static bool IsWithin(Mesh mesh, Vector3 point) =>
        Vector3.Distance(Vector3.Clamp(point, mesh.Min, mesh.Max), point) < 0.5f;
}

using Vimra.Game;

namespace Vimra.Packer;

public sealed partial class ShipBuilder
{
    /// <summary>A gun whose muzzle is at the given place.</summary>
    public void Gun(double x, double y, double z, double length, double calibre = 0.07)
    {
        double r = calibre;
        Turned(
            Coat.Metal,
            at: (x, y, z),
            sides: 8,
            (Ahead: -0.1 * length, Radius: 0.01),
            (-0.1 * length, 0.5 * r, Coat.Metal),
            (0, 0.55 * r, Coat.Metal),
            (0, r, Coat.Metal),
            (-0.14 * length, r, Coat.Metal),
            (-0.14 * length, 0.7 * r, Coat.Metal),
            (-0.5 * length, 0.8 * r, Coat.Second),
            (-0.52 * length, 1.6 * r, Coat.Second),
            (-length, 1.9 * r)
        );
        Point("tranBullet", x, y, z);
    }

    /// <summary>A bomb or missile in its cradle, with its nose at the given place.</summary>
    public void Missile(double x, double y, double z, double length, double radius, Coat coat = Coat.Accent)
    {
        Turned(
            Coat.Second,
            (x, y, z),
            10,
            (0, 0.02),
            (-0.14 * length, 0.8 * radius),
            (-0.25 * length, radius, coat),
            (-0.32 * length, radius, Coat.Second),
            (-0.86 * length, radius, Coat.Metal),
            (-0.88 * length, 0.7 * radius, Coat.Metal),
            (-length, 0.6 * radius)
        );
        Point("tranMissile", x, y, z);
    }

    /// <summary>Landing gear: one leg under the nose and two behind it, from the hull down to the height `ground`.</summary>
    /// <param name="front">The place of the front leg along the ship.</param>
    /// <param name="back">The place of the two others.</param>
    /// <param name="apart">Their distance from the middle.</param>
    public void Legs(double front, double back, double apart, double ground, double size = 1)
    {
        Leg(0, ground, front, 0.85 * size);
        Leg(apart, ground, back, size);
        Point("ground", 0, ground, 0);
    }

    // A thigh, a thinner shin, a brace behind them, and a foot.
    void Leg(double x, double ground, double z, double size)
    {
        using var _ = Gear();
        const double top = TopOfLegs;
        double s = size,
            knee = 0.45 * top + 0.55 * ground;
        Limb(Coat.Second, (x, top, z + 0.5 * s, 0.18 * s, 0.32 * s), (x, knee, z + 0.14 * s, 0.2 * s, 0.26 * s));
        Limb(
            Coat.Metal,
            (x, knee + 0.1 * s, z + 0.16 * s, 0.11 * s, 0.13 * s),
            (x, ground + 0.1 * s, z, 0.11 * s, 0.13 * s)
        );
        Limb(Coat.Metal, (x, top, z - 0.5 * s, 0.07 * s, 0.08 * s), (x, ground + 0.25 * s, z, 0.07 * s, 0.08 * s));
        Limb(Coat.Second, (x, ground + 0.13 * s, z, 0.3 * s, 0.5 * s), (x, ground, z, 0.42 * s, 0.7 * s));

        void Limb(Coat coat, Joint from, Joint to) => Arm(Outline.Beam, coat, up: (0, 0, 1), from, to);
    }

    // All legs belong to one part.
    PartScope Gear() => Enter(parts.Find(static it => it.Name == LandingGear) ?? Telescopic(new(LandingGear)));

    // The height at which legs leave the hull. They slide back up to it.
    const double TopOfLegs = -0.2;

    /// <summary>The part with the legs. The game hides it in battles.</summary>
    internal const string LandingGear = nameof(ShipModel.objLanding);
}

namespace Vimra.Packer;

/// <summary>The machine that opens cases: a long lever, a spark, and a lift that brings something up from far below.</summary>
public sealed class VaultSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("vault-start", -24, () => Gear(0.9, 98, 147, 5).InRoom(1.4, 0.3)),
            new("vault-handle", -33, Handle, Loops: true),
            new("vault-pull", -21, () => Gear(0.7, 196, 98, 7).With(Blow(0.6), 0.55).InRoom(1.4, 0.25)),
            new("vault-spark", -24, Spark),
            new("vault-lift", -24, () => Gear(2.2, 73, 196, 12).InRoom(1.8, 0.3)),
            new("vault-turn", -26, () => Gear(1.4, 147, 147, 9).InRoom(1.4, 0.3)),
            new("vault-last", -20, () => Blow(0.9).With(Glass.Shine(2, "D4", "A4", "D5"), 0.05, 0.25).InRoom(2, 0.35)),
            new("place-vault", -40, Room, Loops: true),
        ];

    /// <summary>A motor under load, and the teeth of its wheel.</summary>
    static Wave Gear(double seconds, double from, double to, int teeth)
    {
        var gear = Tone.Saw(seconds, Curve.Slide(from, to, seconds))
            .LowPass(700)
            .With(Tone.Wind(seconds, Curve.Slide(from * 4, to * 4, seconds), 51), 0, 0.5)
            .Times(Curve.Breath(seconds * 0.2, seconds * 0.5, seconds * 0.3));
        for (int i = 0; i < teeth; i++)
            gear = gear.With(
                Tone.Struck(0.08, 330 + 12 * i, (1, 1, 1), (2.76, 0.5, 0.5)),
                (i + 0.5) * seconds / teeth,
                0.5
            );
        return gear.LowPass(3000);
    }

    /// <summary>The lever is free and trembles.</summary>
    static Wave Handle() =>
        Tone.Sine(2, 98)
            .With(Tone.Sine(2, 147), 0, 0.5)
            .Times(Curve.Sway(0.7, 0.3, 4))
            .With(Tone.Noise(2, 52).Looped(it => it.BandPass(900, 2)).Times(Curve.Sway(0.5, 0.5, 8)), 0, 0.5);

    static Wave Spark() =>
        Tone.Noise(0.5, 53)
            .BandPass(2600, 1.5)
            .Times(
                new Curve(t => Math.Pow(0.5 + 0.5 * Math.Sin(t * 190 + 4 * Math.Sin(t * 47)), 4))
                    * Curve.Hit(0.002, 0.5)
            )
            .With(Glass.Touch("A5", 0.5), 0.02, 0.5)
            .InRoom(0.8, 0.2);

    static Wave Room() =>
        Tone.Sine(8, 49)
            .With(Tone.Sine(8, 73.5).Times(Curve.Sway(0.6, 0.4, 0.25)), 0, 0.6)
            .With(Tone.Noise(8, 54).Looped(it => it.BandPass(300, 0.9)).Times(Curve.Sway(1, 0.3, 0.375)), 0, 0.8);

    static Wave Blow(double seconds) =>
        Tone.Sine(seconds, Curve.Drop(160, 55, 0.2))
            .Times(Curve.Hit(0.004, seconds))
            .With(Tone.Struck(0.3, 196, (1, 1, 1), (2.4, 0.5, 0.5)), 0, 0.5);
}

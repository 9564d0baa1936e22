namespace Vimra.Packer;

/// <summary>Touches of the interface. Going in rises, going out falls; what happens often is short and quiet.</summary>
public sealed class InterfaceSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("ui-press", Loudness: -31, () => Glass.Touch("A4", fall: 0.16)),
            new("ui-back", -32, () => Glass.Run(step: 0.045, fall: 0.16, "A4", "D4")),
            new("ui-open", -30, Open),
            new("ui-tab", -33, () => Glass.Touch("E5", 0.14, 0.7)),
            new("ui-tick", -33, Tick, Loops: true),
            new("ui-count", -30, () => Glass.Run(0.05, 0.09, "D4", "E4", "G4", "A4", "B4", "D5", "E5")),
            new("ui-error", -28, Error),
            new("ui-locked", -29, Locked),
            new("ui-notice", -27, () => Glass.Run(0.16, 0.7, "D5", "A5").InRoom(seconds: 1.2, amount: 0.25)),
            new("ui-purchase", -25, Purchase),
            new("ui-level-up", -22, LevelUp),
            new("ui-claim", -28, () => Glass.Run(0.055, 0.3, "G4", "B4", "D5").InRoom(0.7, 0.15)),
            new("ui-equip", -28, Equip),
            new("ui-unequip", -30, Unequip),
        ];

    /// <summary>Grain after grain, for as long as a gauge fills.</summary>
    static Wave Tick()
    {
        // The last grain has the same time as the others before the loop closes.
        const double Step = 0.09;
        string[] grains = ["A4", "B4", "A4", "D5"];
        return Wave.Silence(Step * grains.Length).With(Glass.Run(Step, 0.06, grains));
    }

    /// <summary>A panel rises: two notes on a breath of air, as long as the movement.</summary>
    static Wave Open() => Glass.Run(0.07, 0.35, "A4", "E5").With(Air(seconds: 0.35, from: 500, to: 1800), gain: 0.5);

    /// <summary>Two dull low notes: no, but nothing is broken.</summary>
    static Wave Error() =>
        Glass
            .Run(0.11, 0.3, "G3", "D3")
            .With(Tone.Triangle(seconds: 0.3, pitch: 147).Times(Curve.Hit(rise: 0.01, fall: 0.3)), at: 0.11, gain: 0.3)
            .LowPass(1500);

    /// <summary>A latch that does not give: two short knocks on one note.</summary>
    static Wave Locked()
    {
        var knock = Glass.Touch("D4", 0.07).LowPass(1200);
        return knock.With(knock, at: 0.07, gain: 0.6);
    }

    /// <summary>Three notes put down like coins, and the last one rings.</summary>
    static Wave Purchase() => Glass.Run(0.075, 0.3, "D5", "G5").With(Glass.Touch("B5", 0.9), at: 0.15).InRoom(1.2, 0.3);

    /// <summary>A part slides into its seat, and the latch holds.</summary>
    static Wave Equip() =>
        Air(0.16, 500, 1500).With(Latch(), at: 0.13, gain: 1.4).With(Glass.Touch("E5", 0.4), at: 0.15, gain: 0.6);

    static Wave Unequip() =>
        Latch().Times(1.2).With(Air(0.18, 1400, 500), at: 0.03).With(Glass.Touch("A4", 0.2), at: 0.03, gain: 0.4);

    static Wave Latch() =>
        Tone.Struck(fall: 0.09, pitch: 392, (Ratio: 1, Gain: 1, Fall: 1), (2.76, 0.6, 0.6), (5.4, 0.25, 0.3))
            .With(Tone.Noise(seconds: 0.03, seed: 6).BandPass(1600).Times(Curve.Hit(0.001, 0.025)), gain: 0.8)
            .LowPass(3500);

    static Wave LevelUp() =>
        Glass
            .Run(0.09, 1.2, "D4", "A4", "D5", "E5", "A5")
            .With(Glass.Shine(seconds: 1.6, "D4", "A4", "E5"), at: 0.1, gain: 0.16)
            .InRoom(2, 0.4);

    static Wave Air(double seconds, double from, double to) =>
        Tone.Wind(seconds, middle: Curve.Slide(from, to, seconds), seed: 5)
            .Times(Curve.Breath(rise: seconds * 0.4, hold: 0, fall: seconds * 0.6));
}

namespace Vimra.Packer.Sounds;

/// <summary>Touches of the interface. Going in rises, going out falls; what happens often is short and quiet.</summary>
public sealed class InterfaceSounds : Family
{
    public override IEnumerable<Effect> Effects =>
        [
            new("ui-press", -31, () => Glass.Touch("A4", 0.16)),
            new("ui-back", -32, () => Glass.Run(0.045, 0.16, "A4", "D4")),
            new("ui-open", -30, Open),
            new("ui-close", -33, Close),
            new("ui-tab", -33, () => Glass.Touch("E5", 0.14, 0.7)),
            new("ui-tick", -36, () => Glass.Touch("B4", 0.06, 0.6)),
            new("ui-count", -30, () => Glass.Run(0.05, 0.09, "D4", "E4", "G4", "A4", "B4", "D5", "E5")),
            new("ui-error", -28, Error),
            new("ui-locked", -29, Locked),
            new("ui-notice", -27, () => Glass.Run(0.16, 0.7, "D5", "A5").InRoom(1.2, 0.25)),
            new("ui-purchase", -25, Purchase),
            new("ui-level-up", -22, LevelUp),
        ];

    /// <summary>A panel rises: two notes on a breath of air, as long as the movement.</summary>
    static Wave Open() => Glass.Run(0.07, 0.35, "A4", "E5").With(Air(0.35, 500, 1800), 0, 0.5);

    static Wave Close() => Glass.Run(0.05, 0.2, "E5", "A4").With(Air(0.2, 1500, 400), 0, 0.4);

    /// <summary>Two dull low notes: no, but nothing is broken.</summary>
    static Wave Error() =>
        Glass
            .Run(0.11, 0.3, "G3", "D3")
            .With(Tone.Triangle(0.3, 147).Times(Curve.Hit(0.01, 0.3)), 0.11, 0.3)
            .LowPass(1500);

    /// <summary>A latch that does not give: two short knocks on one note.</summary>
    static Wave Locked()
    {
        var knock = Glass.Touch("D4", 0.07).LowPass(1200);
        return knock.With(knock, 0.07, 0.6);
    }

    /// <summary>Three notes put down like coins, and the last one rings.</summary>
    static Wave Purchase() => Glass.Run(0.075, 0.3, "D5", "G5").With(Glass.Touch("B5", 0.9), 0.15).InRoom(1.2, 0.3);

    static Wave LevelUp() =>
        Glass
            .Run(0.09, 1.2, "D4", "A4", "D5", "E5", "A5")
            .With(Glass.Shine(1.6, "D4", "A4", "E5"), 0.1, 0.16)
            .InRoom(2, 0.4);

    static Wave Air(double seconds, double from, double to) =>
        Tone.Wind(seconds, Curve.Slide(from, to, seconds), 5).Times(Curve.Breath(seconds * 0.4, 0, seconds * 0.6));
}

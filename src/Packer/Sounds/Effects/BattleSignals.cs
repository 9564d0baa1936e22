namespace Vimra.Packer;

/// <summary>
/// The battle's signals to the player, on the notes D and A, which fit all battle music. Good news is glass and rises; warnings
/// are reeds on one or two notes, told by rhythm rather than by loudness.
/// </summary>
public sealed class BattleSignals : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("pick-up", Loudness: -29, () => Glass.Run(step: 0.05, fall: 0.25, "A4", "D5")),
            new("combo-step", -29, () => Glass.Touch("D5", fall: 0.18)),
            new("time-fills", -27, () => Glass.Run(0.11, 0.2, "D4", "D4", "A4", "A4", "D5")),
            new("warning-boss", -20, WarningBoss),
            new("warning-loop", -25, WarningLoop, Loops: true),
            new("warning-time", -25, WarningTime, Loops: true),
            new("last-second", -27, () => Reed("A4", seconds: 0.1)),
            new("aimed-at", -30, AimedAt),
            new("lock-on", -35, () => Glass.Run(0.06, 0.12, "A5", "A5", "D6")),
            new("aim-hum", -33, AimHum, Loops: true),
            new("radio", -31, Radio),
            new(
                "search",
                -29,
                () =>
                    Glass
                        .Touch("D5", 0.4)
                        .With(Glass.Touch("D5", 0.4, 0.4), at: 0.45, gain: 0.35)
                        .InRoom(seconds: 1, amount: 0.3)
            ),
            new("search-done", -26, () => Glass.Run(0.09, 0.4, "D5", "A5", "D6").InRoom(0.8, 0.2)),
            new("search-lost", -26, () => Glass.Run(0.12, 0.3, "A4", "D4", "A3").LowPass(1500)),
            new("guard-struck", -23, GuardStruck),
            new("skill-ready", -23, SkillReady),
            new("skill-fire", -18.5, SkillFire),
            new("ship-ready", -27, () => Glass.Run(0.16, 0.5, "D4", "A4").InRoom(0.8, 0.15)),
            new("ship-change", -23, ShipChange),
            new("quick-move", -26, QuickMove),
            new("stage-failed", -21, StageFailed),
        ];

    static Wave Reed(string note, double seconds) =>
        Tone.Saw(seconds, pitch: Note.Pitch(note))
            .With(Tone.Saw(seconds, Note.Pitch(note) * 2.006), gain: 0.8)
            .LowPass(Curve.Breath(rise: seconds * 0.2, hold: seconds * 0.3, fall: seconds * 0.5) * 2200)
            .Times(Curve.Breath(0.02, seconds - 0.12, 0.1));

    /// <summary>
    /// The first step of the theme, bent down by half a tone, over a deep swell. Then the music is alone with the boss.
    /// </summary>
    static Wave WarningBoss() =>
        Reed("A2", 0.45)
            .With(Reed("Bb2", 0.8), at: 0.45)
            .With(
                Tone.Sine(seconds: 1.4, pitch: 55)
                    .With(Tone.Sine(1.4, 110), gain: 0.5)
                    .Times(Curve.Breath(0.5, 0.3, 0.6)),
                gain: 0.7
            )
            .InRoom(0.8, 0.2);

    /// <summary>Two beats that repeat for as long as the danger lasts. The loop closes in silence.</summary>
    static Wave WarningLoop() => Wave.Silence(1.2).With(Reed("A4", 0.2)).With(Reed("A4", 0.3), at: 0.3);

    /// <summary>Three steps down, as of something that runs out. They repeat like the other warning.</summary>
    static Wave WarningTime() =>
        Wave.Silence(1.2).With(Reed("D5", 0.14)).With(Reed("A4", 0.14), at: 0.18).With(Reed("D4", 0.3), at: 0.36);

    /// <summary>Somebody takes aim: quick, high and small.</summary>
    static Wave AimedAt() => Reed("D5", 0.09).With(Reed("D5", 0.09), at: 0.2, gain: 0.7);

    /// <summary>An enemy's aim is drawn together on the lead.</summary>
    static Wave AimHum() =>
        Tone.Sine(2, 440)
            .Times(Curve.Sway(middle: 0.6, depth: 0.4, rate: 6))
            .With(Tone.Sine(2, 294).Times(Curve.Sway(0.6, 0.4, 3)), gain: 0.6);

    /// <summary>A voice is about to come in.</summary>
    static Wave Radio() =>
        Tone.Noise(seconds: 0.16, seed: 36)
            .BandPass(middle: 1700, resonance: 1.5)
            .Times(Curve.Breath(0.01, 0.08, 0.06))
            .With(Glass.Touch("D5", 0.15, 0.5), at: 0.1, gain: 0.6);

    /// <summary>A blow far behind the squad, on what it guards, and one low reed.</summary>
    static Wave GuardStruck() =>
        Tone.Sine(0.7, Curve.Drop(from: 150, to: 45, seconds: 0.25))
            .Times(Curve.Hit(rise: 0.004, fall: 0.7))
            .With(
                Tone.Struck(fall: 0.5, pitch: 147, (Ratio: 1, Gain: 1, Fall: 1), (2.76, 0.6, 0.6), (5.4, 0.3, 0.3)),
                at: 0.02,
                gain: 0.4
            )
            .LowPass(1600)
            .With(Reed("D4", 0.3), at: 0.08, gain: 0.5)
            .InRoom(1.2, 0.3);

    /// <summary>Light rises inside the mark.</summary>
    static Wave SkillReady() =>
        Glass
            .Shine(seconds: 1.1, "D5", "A5")
            .Times(0.2)
            .With(Glass.Run(0.08, 0.9, "D5", "A5"), at: 0.2, gain: 0.8)
            .InRoom(1.4, 0.35);

    /// <summary>The line opens: air drawn in, then an open fifth through all octaves over a deep blow.</summary>
    static Wave SkillFire()
    {
        var chord = Wave.Silence(2.2);
        foreach (string note in (string[])["D3", "A3", "D4", "A4", "D5", "A5"])
            chord = chord.With(
                Tone.Fm(seconds: 2.2, pitch: Note.Pitch(note), ratio: 1, depth: Curve.Hit(0.01, 2.5) * 1.5)
                    .Times(Curve.Hit(0.01, 2.2)),
                gain: 0.3
            );
        return Tone.Wind(seconds: 0.4, middle: Curve.Slide(from: 300, to: 1800, seconds: 0.4), seed: 31)
            .Times(Curve.Breath(0.36, 0, 0.04))
            .With(chord, at: 0.38)
            .With(Tone.Sine(1.2, Curve.Drop(170, 49, 0.5)).Times(Curve.Hit(0.004, 1.2)), at: 0.38, gain: 1.2)
            .With(
                Tone.Noise(1.8, 32).LowPass(Curve.Drop(3000, 300, 1.6)).Times(Curve.Hit(0.006, 1.8)),
                at: 0.38,
                gain: 0.5
            )
            .Warm(1.2)
            .InRoom(2.4, 0.35);
    }

    /// <summary>One ship leaves and the next arrives: air that falls and rises, then a fifth.</summary>
    static Wave ShipChange() =>
        Tone.Wind(0.6, new Curve(t => 500 + 5500 * (t - 0.25) * (t - 0.25) * 2), 33)
            .Times(Curve.Breath(0.2, 0.1, 0.3))
            .With(Glass.Run(0.07, 0.4, "D4", "A4"), at: 0.22, gain: 0.8);

    static Wave QuickMove() =>
        Tone.Wind(0.32, Curve.Slide(1500, 380, 0.28), 34)
            .Times(Curve.Breath(0.05, 0.02, 0.24))
            .With(Tone.Sine(0.28, Curve.Slide(260, 120, 0.25)).Times(Curve.Breath(0.03, 0, 0.24)), gain: 0.4);

    /// <summary>A light goes out, and is no punishment: the music that has begun tells the rest.</summary>
    static Wave StageFailed() =>
        Glass.Touch("A3", 2.6).With(Glass.Shine(3.6, "A2", "E3", "A3"), gain: 0.12).LowPass(1800).InRoom(2.6, 0.45);
}

/*
 * Builds the sounds of the vault machine and the quiet loop of its room. Gear makes the start,
 * pull, lift and turn from one motor with different lengths, pitches and teeth, and Blow adds the
 * weight to the pull and the last sound. Handle and Room loop, so their tones and sways fit whole
 * cycles into their length.
 */
namespace Vimra.Packer;

/// <summary>The machine that opens cases: a long lever, a spark, and a lift that brings something up from far below.</summary>
public sealed class VaultSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new(
                "vault-start",
                Loudness: -24,
                () => Gear(seconds: 0.9, from: 98, to: 147, teeth: 5).InRoom(seconds: 1.4, amount: 0.3)
            ),
            new("vault-handle", -33, Handle, Loops: true),
            new("vault-pull", -21, () => Gear(0.7, 196, 98, 7).With(Blow(seconds: 0.6), at: 0.55).InRoom(1.4, 0.25)),
            new("vault-spark", -24, Spark),
            new("vault-lift", -24, () => Gear(2.2, 73, 196, 12).InRoom(1.8, 0.3)),
            new("vault-turn", -26, () => Gear(1.4, 147, 147, 9).InRoom(1.4, 0.3)),
            new(
                "vault-last",
                -20,
                () => Blow(0.9).With(Glass.Shine(seconds: 2, "D4", "A4", "D5"), at: 0.05, gain: 0.25).InRoom(2, 0.35)
            ),
            new("place-vault", -40, Room, Loops: true),
        ];

    /// <summary>A motor under load, and the teeth of its wheel.</summary>
    static Wave Gear(double seconds, double from, double to, int teeth)
    {
        // The envelope takes 0.2, 0.5 and 0.3 of the length, so it always fills it. It shapes only
        // motor and wind, because the teeth are added afterwards and keep their full strength.
        var gear = Tone.Saw(seconds, pitch: Curve.Slide(from, to, seconds))
            .LowPass(700)
            .With(Tone.Wind(seconds, middle: Curve.Slide(from: from * 4, to: to * 4, seconds), seed: 51), gain: 0.5)
            .Times(Curve.Breath(rise: seconds * 0.2, hold: seconds * 0.5, fall: seconds * 0.3));
        // Each tooth sits in the middle of an equal share of the time: five teeth in 0.9 seconds
        // fall at 0.09, 0.27, 0.45, 0.63 and 0.81.
        for (int i = 0; i < teeth; i++)
            gear = gear.With(
                Tone.Struck(fall: 0.08, pitch: 330 + 12 * i, (Ratio: 1, Gain: 1, Fall: 1), (2.76, 0.5, 0.5)),
                at: (i + 0.5) * seconds / teeth,
                gain: 0.5
            );
        return gear.LowPass(3000);
    }

    /// <summary>The lever is free and trembles.</summary>
    static Wave Handle() =>
        Tone.Sine(seconds: 2, pitch: 98)
            .With(Tone.Sine(2, 147), gain: 0.5)
            .Times(Curve.Sway(middle: 0.7, depth: 0.3, rate: 4))
            .With(
                Tone.Noise(seconds: 2, seed: 52)
                    .Looped(it => it.BandPass(middle: 900, resonance: 2))
                    .Times(Curve.Sway(0.5, 0.5, 8)),
                gain: 0.5
            );

    /// <summary>
    /// The inner sine makes the flicker uneven, from nearly still to about 60 flashes a second. The
    /// fourth power keeps it dark between flashes: a half becomes 0.0625.
    /// </summary>
    static Wave Spark() =>
        Tone.Noise(0.5, 53)
            .BandPass(2600, 1.5)
            .Times(
                new Curve(t => Math.Pow(0.5 + 0.5 * Math.Sin(t * 190 + 4 * Math.Sin(t * 47)), 4))
                    * Curve.Hit(rise: 0.002, fall: 0.5)
            )
            .With(Glass.Touch("A5", fall: 0.5), at: 0.02, gain: 0.5)
            .InRoom(0.8, 0.2);

    /// <summary>
    /// Eight seconds hold 392 and 588 cycles of the tones, and 2 and 3 of the sways.
    /// </summary>
    static Wave Room() =>
        Tone.Sine(8, 49)
            .With(Tone.Sine(8, 73.5).Times(Curve.Sway(0.6, 0.4, 0.25)), gain: 0.6)
            .With(Tone.Noise(8, 54).Looped(it => it.BandPass(300, 0.9)).Times(Curve.Sway(1, 0.3, 0.375)), gain: 0.8);

    /// <summary>
    /// Only the low tone follows the given length; the struck metal keeps its fall of 0.3.
    /// </summary>
    static Wave Blow(double seconds) =>
        Tone.Sine(seconds, Curve.Drop(from: 160, to: 55, seconds: 0.2))
            .Times(Curve.Hit(0.004, seconds))
            .With(Tone.Struck(0.3, 196, (1, 1, 1), (2.4, 0.5, 0.5)), gain: 0.5);
}

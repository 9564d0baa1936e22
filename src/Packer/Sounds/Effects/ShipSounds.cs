/*
 * Builds the engine loops and the boost, take-off, landing and wing sounds of both sides. Effects
 * lists them with delegates, so a wave is made only when its Make is called. Moves gives each side
 * the same three engine movements, swept from the engine of its first loop, and takes the wing
 * sound separately because that one owes nothing to the engine.
 */
namespace Vimra.Packer;

/// <summary>Engines and movements of the ships, for both sides from the same few movements.</summary>
public sealed class ShipSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("engine-solace-first", -32, EngineHum.Seabird.Loop, Loops: true),
            new("engine-solace-late", -32, EngineHum.LateSeabird.Loop, Loops: true),
            new("engine-vigil-first", -32, EngineHum.Tool.Loop, Loops: true),
            new("engine-vigil-late", -32, EngineHum.LateTool.Loop, Loops: true),
            new("engine-thistle", -33, EngineHum.Thistle.Loop, Loops: true),
            new("engine-moth", -33, EngineHum.Moth.Loop, Loops: true),
            new("engine-bell", -33, EngineHum.Bell.Loop, Loops: true),
            new("engine-glass", -34, EngineHum.Glass.Loop, Loops: true),
            new("engine-missile", -33, EngineHum.Missile.Loop, Loops: true),
            .. Moves("solace", EngineHum.Seabird, Feather),
            .. Moves("vigil", EngineHum.Tool, Ratchet),
        ];

    static IEnumerable<SoundEffect> Moves(string side, EngineHum engine, Func<Wave> wing) =>
        [
            new($"boost-{side}", Loudness: -25, () => Boost(engine)),
            new($"take-off-{side}", -25, () => TakeOff(engine)),
            new($"landing-{side}", -27, () => Landing(engine)),
            new($"wings-{side}", -28, wing),
        ];

    /// <summary>
    /// The envelope lasts 0.12 + 0.15 + 1 = 1.27 seconds and so closes within the sweep's 1.3.
    /// Change the two together, or the end is cut.
    /// </summary>
    static Wave Boost(EngineHum engine) =>
        engine
            .Sweep(1.3, Curve.Slide(from: 1, to: 2.2, seconds: 0.5), Curve.Breath(rise: 0.12, hold: 0.15, fall: 1))
            .With(Thump(from: 90, to: 45), gain: 0.8)
            .InRoom(seconds: 1, amount: 0.15);

    static Wave TakeOff(EngineHum engine) =>
        engine.Sweep(3.2, Curve.Slide(0.6, 2.4, 2.8), Curve.Breath(1.4, 0.3, 1.5)).InRoom(2, 0.25);

    /// <summary>
    /// The thump comes at 2 seconds and lasts 0.35, so it ends at 2.35, while the engine still
    /// fades.
    /// </summary>
    static Wave Landing(EngineHum engine) =>
        engine
            .Sweep(2.6, Curve.Slide(1.6, 0.5, 2.2), Curve.Breath(0.5, 0.4, 1.7))
            .With(Thump(80, 50), at: 2, gain: 0.7)
            .InRoom(1.4, 0.2);

    /// <summary>Solace opens its wings like a bird: one soft stroke of air and a small click at its end.</summary>
    static Wave Feather() =>
        Tone.Wind(seconds: 0.5, middle: Curve.Slide(350, 1100, 0.4), seed: 4)
            .Times(Curve.Breath(0.25, 0, 0.25))
            .With(
                Tone.Struck(fall: 0.12, pitch: 330, (Ratio: 1, Gain: 1, Fall: 1), (2.7, 0.3, 0.4)),
                at: 0.38,
                gain: 0.3
            );

    /// <summary>Vigil opens them like a tool: four teeth of a ratchet that come to rest.</summary>
    static Wave Ratchet()
    {
        var wing = Wave.Silence(0.55);
        // The square term widens the gaps: teeth fall at 0, 0.102, 0.228 and 0.378 seconds, while
        // pitch climbs from 262 to 328 and gain from 0.5 to 0.95.
        for (int i = 0; i < 4; i++)
            wing = wing.With(
                Tone.Struck(0.14, 262 + 22 * i, (1, 1, 1), (2.76, 0.7, 0.6), (5.4, 0.35, 0.3)),
                at: 0.09 * i + 0.012 * i * i,
                gain: 0.5 + 0.15 * i
            );
        return wing.LowPass(3000);
    }

    /// <summary>
    /// The fall equals the length, so the tone has died away where the wave ends.
    /// </summary>
    static Wave Thump(double from, double to) =>
        Tone.Sine(seconds: 0.35, pitch: Curve.Drop(from, to, seconds: 0.2)).Times(Curve.Hit(rise: 0.004, fall: 0.35));
}

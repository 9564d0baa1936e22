namespace Vimra.Packer;

/// <summary>
/// The voice of a side's ships: a few steady tones in a stream of air. The other sounds of their engines are made from it.
/// Pitches and swings are whole numbers of hertz, or quarters, so that four seconds loop without a seam.
/// </summary>
public sealed record EngineHum(
    double Pitch,
    (double Ratio, double Gain)[] Tones,
    double Air,
    double AirGain,
    double Sway
)
{
    const double Seconds = 4;

    /// <summary>Solace, First Light: round and warm, a fifth like two people humming.</summary>
    public static readonly EngineHum Seabird = new(
        Pitch: 72,
        Tones: [(Ratio: 1, Gain: 0.6), (1.5, 0.5), (2, 0.5), (3, 0.35), (4, 0.2), (6, 0.1)],
        Air: 420,
        AirGain: 2.2,
        Sway: 0.5
    );

    /// <summary>Solace, Afterglow: the same hum a fourth up, thinner and brighter.</summary>
    public static readonly EngineHum LateSeabird = new(
        96,
        [(1, 0.55), (1.5, 0.5), (3, 0.4), (4, 0.25), (6, 0.14)],
        700,
        2,
        0.75
    );

    /// <summary>Vigil, First Light: hollow odd tones and a slow beat, like a workshop heard through a wall.</summary>
    public static readonly EngineHum Tool = new(60, [(1, 0.45), (3, 0.6), (5, 0.35), (7, 0.2), (9, 0.1)], 320, 2.2, 1);

    /// <summary>Vigil, Afterglow: the same hollow tones with a fine metal edge.</summary>
    public static readonly EngineHum LateTool = new(
        68,
        [(1, 0.45), (3, 0.55), (5, 0.3), (8.25, 0.16), (11.5, 0.08)],
        520,
        2,
        1.25
    );

    /// <summary>Thistles, and machines: a dry rattle, fast and uneven.</summary>
    public static readonly EngineHum Thistle = new(52, [(1, 0.3), (2.25, 0.5), (3.5, 0.45), (6.25, 0.3)], 800, 1.8, 11);

    /// <summary>Moths: little but air, in quick wing-beats.</summary>
    public static readonly EngineHum Moth = new(44, [(1, 0.4), (2, 0.45), (3, 0.2)], 560, 2.6, 14);

    /// <summary>Bells: the tones of a struck bell, which don't fade.</summary>
    public static readonly EngineHum Bell = new(60, [(1, 0.5), (1.2, 0.4), (2, 0.5), (3, 0.3), (4, 0.3)], 300, 1, 0.5);

    /// <summary>Glass: a wet finger on a rim.</summary>
    public static readonly EngineHum Glass = new(160, [(1, 0.3), (2.75, 0.4), (4.25, 0.2)], 1500, 1.1, 1.75);

    /// <summary>Missiles of enemies: a stream of air that flutters, brighter than any ship.</summary>
    public static readonly EngineHum Missile = new(88, [(1, 0.25), (2.5, 0.3), (4, 0.2)], 1200, 2.8, 7);

    public Wave Loop()
    {
        var hum = Wave.Silence(Seconds);
        for (int i = 0; i < Tones.Length; i++)
        {
            double hertz = Pitch * Tones[i].Ratio;
            var swell = Curve.Sway(middle: 1, depth: 0.25, rate: Sway, phase: i * 0.31);
            // Two tones a quarter of a hertz apart breathe slowly against each other
            hum = hum.With(Tone.Sine(Seconds, pitch: hertz).Times(swell), gain: Tones[i].Gain)
                .With(Tone.Sine(Seconds, hertz + 0.25), gain: Tones[i].Gain * 0.5);
        }
        var stream = Tone.Noise(Seconds, seed: 7)
            .Looped(air => air.BandPass(middle: Curve.Sway(Air, Air * 0.12, 0.5), resonance: 0.7).LowPass(Air * 4))
            .Times(Curve.Sway(1, 0.15, Sway));
        return hum.With(stream, gain: AirGain).Warm(0.6).Looped(loop => loop.HighPass(45));
    }

    /// <summary>The engine while its pitch and its air move by these factors.</summary>
    public Wave Sweep(double seconds, Curve speed, Curve loudness)
    {
        var hum = Wave.Silence(seconds);
        foreach (var (ratio, gain) in Tones)
            hum = hum.With(Tone.Sine(seconds, new(t => Pitch * 1.5 * ratio * speed.At(t))), gain: gain);
        var air = Tone.Wind(seconds, middle: new(t => Air * 1.6 * speed.At(t)), seed: 9);
        return hum.With(air, gain: AirGain * 1.1).Times(loudness).Warm(0.8).HighPass(50);
    }
}

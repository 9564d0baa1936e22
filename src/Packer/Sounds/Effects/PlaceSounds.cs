namespace Vimra.Packer;

/// <summary>
/// The background of places. It is so quiet that players would miss it rather than hear it. In battles it is just loud enough to
/// be heard through the music.
/// </summary>
public sealed class PlaceSounds : EffectFamily
{
    const double Seconds = 12;

    public override IEnumerable<SoundEffect> Effects =>
        [
            new("place-hangar-solace", -34, HangarOfDay, Loops: true),
            new("place-hangar-vigil", -34, HangarOfNight, Loops: true),
            new("place-space", -33, Space, Loops: true),
            new("place-station", -31, Station, Loops: true),
            new("place-water", -35, Water, Loops: true),
            new("place-town", -31, Town, Loops: true),
            new("place-embers", -31, Embers, Loops: true),
            new("place-hammers", -31, Hammers, Loops: true),
            new("place-glass", -35, StandingGlass, Loops: true),
            new("place-clock", -32, Clock, Loops: true),
            new("place-wagon", -37, Wagon, Loops: true),
        ];

    /// <summary>A high hall with open gates: wind that comes and goes, and now and then a rope against a mast.</summary>
    static Wave HangarOfDay() =>
        Air(pitch: 420, swell: 0.35, seed: 31)
            .With(Air(1100, 0.6, 32), gain: 0.35)
            .With(
                Far(Tone.Struck(fall: 1.2, pitch: 784, (Ratio: 1, Gain: 1, Fall: 1), (2.7, 0.3, 0.5))),
                at: 2.3,
                gain: 0.05
            )
            .With(Far(Tone.Struck(1.2, 659, (1, 1, 1), (2.7, 0.3, 0.5))), at: 2.7, gain: 0.03)
            .With(Far(Tone.Struck(1.2, 784, (1, 1, 1), (2.7, 0.3, 0.5))), at: 8.1, gain: 0.04);

    /// <summary>Machines behind a wall, and somebody who still works.</summary>
    static Wave HangarOfNight() =>
        Air(240, 0.2, 33)
            .With(Hum(49, 98, 147), gain: 0.1)
            .With(Far(Tone.Struck(0.9, 330, (1, 1, 1), (2.76, 0.7, 0.6), (5.4, 0.3, 0.3))), at: 1.2, gain: 0.06)
            .With(Far(Tone.Struck(0.9, 330, (1, 1, 1), (2.76, 0.7, 0.6), (5.4, 0.3, 0.3))), at: 1.9, gain: 0.05)
            .With(Far(Tone.Struck(0.9, 262, (1, 1, 1), (2.76, 0.7, 0.6))), at: 7.4, gain: 0.05);

    static Wave Space() => Air(150, 0.45, 34).With(Hum(73.5, 110), gain: 0.12).With(Air(600, 0.8, 35), gain: 0.12);

    /// <summary>A large thing that runs by itself, for those who fly past.</summary>
    static Wave Station() => Hum(49, 73.5, 98, 196).Times(0.5).With(Air(320, 0.25, 36), gain: 1.2);

    /// <summary>Water between walls: it laps, and somewhere it drips.</summary>
    static Wave Water() =>
        Ring(
            Air(380, 0.5, 41).With(Air(950, 0.8, 42), gain: 0.4),
            Far(Tone.Struck(0.4, 880, (1, 1, 1))),
            gain: 0.03,
            1.4,
            6.9,
            7.6
        );

    /// <summary>A draught between houses, a machine in a cellar, and a shutter that nobody closes.</summary>
    static Wave Town()
    {
        var shutter = Far(Tone.Struck(0.3, 196, (1, 1, 1), (1.6, 0.6, 0.5)));
        return Ring(Air(280, 0.6, 43).With(Hum(55, 110), gain: 0.12), shutter, 0.06, 2.1, 2.5, 9.2);
    }

    /// <summary>Heat that rises, and ash that cracks.</summary>
    static Wave Embers()
    {
        var crack = Tone.Struck(0.05, 1480, (1, 1, 1), (1.7, 0.8, 0.5)).LowPass(3000);
        return Ring(Air(170, 0.4, 44), crack, 0.03, 0.7, 1.9, 2, 4.6, 5.8, 7.1, 7.3, 9.9, 11.2);
    }

    /// <summary>Hammers that still fall, far away: one, two, three, and none.</summary>
    static Wave Hammers()
    {
        var blow = Far(Tone.Struck(1.2, 147, (1, 1, 1), (2.76, 0.6, 0.6), (5.4, 0.3, 0.3)));
        return Ring(Air(200, 0.3, 45).With(Hum(49, 98), gain: 0.08), blow, 0.08, 0, 1, 2, 4, 5, 6, 8, 9, 10);
    }

    /// <summary>Glass under strain: it sings, and doesn't break.</summary>
    static Wave StandingGlass()
    {
        var touch = Far(Tone.Struck(1.6, 1174, (1, 1, 1), (2.3, 0.3, 0.6)));
        return Ring(Air(700, 0.7, 46).With(Hum(294, 440), gain: 0.08), touch, 0.02, 0.9, 5.2, 8.4);
    }

    /// <summary>A clock as large as a town, from inside: a second each way.</summary>
    static Wave Clock()
    {
        var tooth = Tone.Noise(seconds: 0.05, seed: 47).BandPass(900).Times(Curve.Hit(rise: 0.001, fall: 0.04));
        var tick = Far(Tone.Struck(0.5, 220, (1, 1, 1), (2.76, 0.5, 0.5)).With(tooth, gain: 1));
        var tock = Far(Tone.Struck(0.5, 165, (1, 1, 1), (2.76, 0.5, 0.5)).With(tooth, gain: 1));
        var wheels = Ring(Air(210, 0.2, 48).With(Hum(55, 110), gain: 0.1), tick, 0.16, 0, 2, 4, 6, 8, 10);
        return Ring(wheels, tock, 0.16, 1, 3, 5, 7, 9, 11);
    }

    /// <summary>An empty wagon: snow against its ribs, and a coupling that still swings.</summary>
    static Wave Wagon()
    {
        var coupling = Far(Tone.Struck(0.8, 110, (1, 1, 1), (1.72, 0.5, 0.6), (2.9, 0.3, 0.4)));
        return Ring(Air(520, 0.7, 49).With(Air(1600, 0.9, 50), gain: 0.25), coupling, 0.06, 1.2, 1.7, 6.4, 9.8);
    }

    /// <summary>
    /// Adds a sound to a loop at these seconds. If the sound rings on at the end, the rest is heard at the start.
    /// </summary>
    static Wave Ring(Wave loop, Wave sound, double gain, params double[] times)
    {
        var all = times.Aggregate(loop, (it, at) => it.With(sound, at, gain));
        return new Wave(all.Samples[..loop.Length]).With(new(all.Samples[loop.Length..]));
    }

    /// <summary>Moving air that swells twice while the sound goes round.</summary>
    static Wave Air(double pitch, double swell, int seed) =>
        Tone.Noise(Seconds, seed)
            .Looped(air =>
                air.BandPass(
                        middle: Curve.Sway(middle: pitch, depth: pitch * swell * 0.5, rate: 1 / Seconds),
                        resonance: 0.9
                    )
                    .LowPass(pitch * 2.5)
            )
            .Times(Curve.Sway(1, swell, 2 / Seconds, 0.1 * seed));

    /// <summary>Tones of whole or half hertz, so that they go round without a seam.</summary>
    static Wave Hum(params double[] pitches)
    {
        var hum = Wave.Silence(Seconds);
        for (int i = 0; i < pitches.Length; i++)
            hum = hum.With(
                Tone.Sine(Seconds, pitch: pitches[i]).Times(Curve.Sway(0.7, 0.3, (i + 1) / Seconds)),
                gain: 1.0 / (i + 1)
            );
        return hum;
    }

    static Wave Far(Wave sound) => sound.LowPass(1500).InRoom(seconds: 2.5, amount: 0.8);
}

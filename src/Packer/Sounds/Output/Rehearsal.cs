namespace Vimra.Packer;

/// <summary>
/// Twenty seconds of a busy battle, mixed as the game does: every sound at its own loudness, distance and side, and the music
/// lowered under the great moments. Listen to it first.
/// </summary>
public static class Rehearsal
{
    const double Seconds = 20;

    // The second at which the special skill is used.
    const double SpecialSkill = 13;

    /// <summary>Sounds with a pitch that must fit the music; all others change a little each time.</summary>
    static readonly string[] Tuned = ["pick-up", "combo-step", "warning-loop", "skill-fire", "engine-solace-first"];

    public static Stereo Play(IEnumerable<SoundEffect> effects, Stereo music)
    {
        var sounds = effects.AsParallel().ToDictionary(e => e.Name, Mastering.Master);
        var chance = new Random(3);
        var scene = Stereo.Silence(Wave.Count(Seconds));

        void Add(string name, double at, double gain = 1, double pan = 0)
        {
            double speed = Tuned.Contains(name) ? 1 : 0.97 + 0.06 * chance.NextDouble();
            scene.Add(Bend(sounds[name], speed), Wave.Count(at), gain, pan, loops: false);
        }

        void Repeat(string name, double from, double to, double step, double gain, double width)
        {
            for (double at = from; at < to; at += step * (0.9 + 0.2 * chance.NextDouble()))
                Add(name, at, gain, width * (2 * chance.NextDouble() - 1));
        }

        for (int i = 0; i < 5; i++)
            scene.Add(sounds["engine-solace-first"], Wave.Count(4 * i), 1, 0, loops: false);
        Repeat("shot-light-solace", from: 1, to: 18, step: 0.14, gain: 1, width: 0.1);
        Repeat("shot-enemy", 1.5, 18, 0.45, 0.7, 0.7);
        Repeat("hit-enemy", 1.2, 18, 0.3, 0.8, 0.5);
        Repeat("explosion-small", 3, 18, 1.6, 0.8, 0.7);
        Repeat("hit-shield", 4, 10, 1.1, 1, 0.3);
        Repeat("combo-step", 3.2, 18, 1.6, 1, 0);
        Repeat("pick-up", 5, 18, 3, 1, 0);
        Add("explosion-medium", at: 7, gain: 1, pan: -0.4);
        Add("shield-break", 10);
        Repeat("hit-hull", 10.5, 12.5, 0.7, 1, 0.3);
        Add("warning-loop", 11.5);
        Add("skill-fire", SpecialSkill);
        Add("explosion-large", 14, gain: 1, pan: 0.3);

        // The music steps back by 4 dB for the special skill, and returns slowly
        var duck = new Curve(t => 1 - 0.37 * Curve.Breath(0.1, 1.5, 1.2).At(t - SpecialSkill));
        var under = music.Each(side => new Wave(side.Samples[Wave.Count(16)..Wave.Count(16 + Seconds)]).Times(duck));
        return Limiter.Hold(scene.With(under, gain: 1), Mastering.Ceiling);
    }

    /// <summary>Plays a sound a little higher or lower, so that no two shots are the same.</summary>
    static Wave Bend(Wave wave, double speed) =>
        Wave.Silence((wave.Length - 2) / speed / Wave.Rate)
            .Map(
                (_, t) =>
                {
                    double place = t * Wave.Rate * speed;
                    int i = (int)place;
                    return float.Lerp(wave.Samples[i], wave.Samples[i + 1], (float)(place - i));
                }
            );
}

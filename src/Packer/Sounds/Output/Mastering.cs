namespace Vimra.Packer;

/// <summary>Brings finished sounds to their loudness, under a ceiling that leaves room for the peaks between samples.</summary>
public static class Mastering
{
    /// <summary>The highest peak of a sample.</summary>
    public const double Ceiling = 0.84;

    public static Wave Master(SoundEffect effect)
    {
        var wave = effect.Make();
        wave = effect.Loops ? wave.Looped(loop => loop.HighPass(30)) : Trim(wave.HighPass(30));
        return Level(new(wave, wave), effect.Loudness, effect.Loops, sound => Loudness.Moment(sound.Left)).Left;
    }

    public static Stereo Master(Piece piece, Song song)
    {
        var mix = MixingDesk.Mix(song).Each(side => side.Looped(s => s.HighPass(32)));
        return Level(mix, piece.Loudness, piece.Loops, sound => Loudness.Whole(sound.Left, sound.Right));
    }

    /// <summary>Sets the loudness twice, as the limiter takes some of it away.</summary>
    static Stereo Level(Stereo sound, double target, bool loops, Func<Stereo, double> measure)
    {
        for (int round = 0; round < 2; round++)
        {
            double gain = Math.Pow(10, (target - measure(sound)) / 20);
            sound = sound.Each(side => side.Times(gain));
            sound = loops ? sound.Looped(s => Limiter.Hold(s, Ceiling)) : Limiter.Hold(sound, Ceiling);
        }
        return sound;
    }

    /// <summary>Cuts the silence after the last sound and closes both ends softly.</summary>
    static Wave Trim(Wave wave)
    {
        double quiet = wave.Samples.Max(Math.Abs) * 0.001;
        int end = Array.FindLastIndex(wave.Samples, x => Math.Abs(x) > quiet) + 1;
        double seconds = (double)end / Wave.Rate;
        double fade = Math.Min(0.05, seconds * 0.2);
        return new Wave(wave.Samples[..end]).Times(Curve.Breath(0.001, seconds - fade - 0.001, fade));
    }
}

namespace Vimra.Packer;

/// <summary>
/// The material of the interface: small dark glass, touched with a fingertip. It only knows the notes D E G A B,
/// which the music of both sides contains, so it never sounds wrong over either.
/// </summary>
public static class Glass
{
    /// <summary>The theme of Vimra: a line, and an arc above it.</summary>
    public static readonly string[] Theme = ["A4", "B4", "E5", "D5", "A5"];

    public static Wave Touch(string note, double fall = 0.35, double bright = 1)
    {
        double pitch = Note.Pitch(note);
        var ring = Tone.Struck(
            fall,
            pitch,
            (Ratio: 1, Gain: 1, Fall: 1),
            (2, 0.32 * bright, 0.7),
            (3.01, 0.2 * bright, 0.45),
            (5.38, 0.1 * bright, 0.2)
        );
        return ring.With(Fingertip(), gain: 0.9 * bright);
    }

    /// <summary>Notes one after the other, each left to ring.</summary>
    public static Wave Run(double step, double fall, params string[] notes)
    {
        var run = Wave.Silence(0);
        for (int i = 0; i < notes.Length; i++)
            run = run.With(Touch(notes[i], fall), at: i * step, gain: 0.8 + 0.2 * i / notes.Length);
        return run;
    }

    /// <summary>Light that rises behind a moment: soft high tones that swell and go.</summary>
    public static Wave Shine(double seconds, params string[] notes)
    {
        var shine = Wave.Silence(seconds);
        foreach (string note in notes)
            for (int side = -1; side <= 1; side += 2)
                shine = shine.With(Tone.Sine(seconds, pitch: Note.Pitch(note) * (1 + side * 0.0015)));
        return shine.Times(Curve.Breath(rise: seconds * 0.3, hold: 0, fall: seconds * 0.7));
    }

    static Wave Fingertip() =>
        Tone.Noise(seconds: 0.02, seed: 3)
            .BandPass(middle: 2300, resonance: 0.8)
            .Times(Curve.Hit(rise: 0.001, fall: 0.018));
}

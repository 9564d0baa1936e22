using System.Globalization;

namespace Vimra.Packer;

/// <summary>A sheet of music. Bars count from 1 and have four beats.</summary>
public sealed class Song(int tempo, int bars, bool loops = true)
{
    readonly List<ScoredNote> events = [];

    public IReadOnlyList<ScoredNote> Events => events;
    public bool Loops => loops;

    /// <summary>Tempos are chosen so that a beat is a whole number of samples.</summary>
    public double BeatSeconds => 60.0 / tempo;
    public double Seconds => bars * 4 * BeatSeconds;

    /// <summary>Seconds until the room is silent.</summary>
    public double Room { get; init; } = 2.5;

    public double RoomGain { get; init; } = 1;

    /// <summary>Above this pitch the room swallows sound.</summary>
    public double RoomDark { get; init; } = 4500;

    /// <summary>How much is taken from the middle, around 1300 Hz, to leave it to the effects.</summary>
    public double MiddleCut { get; init; }

    /// <summary>Reads "A4 1.5 B4 .5 E5 2 |": notes and their beats, "-" for a rest. Bars must add up.</summary>
    public void Play(Instrument instrument, int bar, string tune, ChannelStrip strip, int move = 0)
    {
        double beat = 0;
        foreach (string measure in tune.Split('|', StringSplitOptions.TrimEntries))
        {
            string[] words = measure.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
            for (int i = 0; i < words.Length; i += 2)
            {
                double beats = double.Parse(words[i + 1], CultureInfo.InvariantCulture);
                if (words[i] != "-")
                    Add(instrument, Note.Key(words[i]) + move, Start(bar) + beat, beats, beats < 1 ? 0.8 : 1, strip);
                beat += beats;
            }
            if (beat % 4 != 0)
                throw new FormatException($"This bar does not have four beats: {measure}");
        }
    }

    /// <summary>Holds all upper voices of the chords.</summary>
    public void Hold(Instrument instrument, int bar, Chord[] chords, ChannelStrip strip, int move = 0)
    {
        double beat = Start(bar);
        foreach (var chord in chords)
        {
            foreach (int key in chord.Voices)
                Add(instrument, key + move, beat, chord.Beats, 1, strip);
            beat += chord.Beats;
        }
    }

    /// <summary>
    /// Breaks the chords into a pattern such as "0 2 1 3": voices from below, 4 and up an octave higher, "-" rests.
    /// </summary>
    public void Break(
        Instrument instrument,
        int bar,
        Chord[] chords,
        string pattern,
        double step,
        ChannelStrip strip
    ) => Walk(instrument, bar, chords, pattern, step, strip, (chord, i) => chord.Voices[i % 4] + 12 * (i / 4));

    /// <summary>Walks on the bass of the chords; the pattern tells semitones above it, "-" rests.</summary>
    public void Bass(Instrument instrument, int bar, Chord[] chords, string pattern, double step, ChannelStrip strip) =>
        Walk(instrument, bar, chords, pattern, step, strip, (chord, i) => chord.Bass + i);

    /// <summary>Beats a drum: "x" strong, "o" soft, "." not. The pattern fills one bar and is repeated.</summary>
    /// <param name="until">The bar behind the last one that the drum plays.</param>
    public void Beat(Instrument drum, int bar, int until, string pattern, ChannelStrip strip)
    {
        double step = 4.0 / pattern.Length;
        for (int i = 0; i < (until - bar) * pattern.Length; i++)
            if (pattern[i % pattern.Length] != '.')
                Add(
                    drum,
                    Note.Key("A4"),
                    Start(bar) + i * step,
                    step,
                    pattern[i % pattern.Length] == 'x' ? 1 : 0.5,
                    strip
                );
    }

    /// <summary>Lets some players rest.</summary>
    public Song Without(params Instrument[] players)
    {
        events.RemoveAll(e => players.Contains(e.Instrument));
        return this;
    }

    static double Start(int bar) => (bar - 1) * 4;

    /// <summary>Goes through the chords with a pattern that is repeated.</summary>
    /// <param name="step">The beats from one word of the pattern to the next.</param>
    /// <param name="key">The key of a note, by its chord and the number in the pattern.</param>
    void Walk(
        Instrument instrument,
        int bar,
        Chord[] chords,
        string pattern,
        double step,
        ChannelStrip strip,
        Func<Chord, int, int> key
    )
    {
        string[] words = pattern.Split(' ');
        double beat = Start(bar);
        foreach (var chord in chords)
        {
            for (int i = 0; i < Math.Round(chord.Beats / step); i++)
                if (words[i % words.Length] != "-")
                    Add(
                        instrument,
                        key(chord, int.Parse(words[i % words.Length])),
                        beat + i * step,
                        step,
                        i * step % 1 == 0 ? 1 : 0.8,
                        strip
                    );
            beat += chord.Beats;
        }
    }

    /// <summary>Adds a note. With a width it is played twice, more softly, on both sides.</summary>
    void Add(Instrument instrument, int key, double beat, double beats, double strength, ChannelStrip strip)
    {
        if (strip.Width == 0)
            events.Add(new(instrument, key, beat, beats, strength, Take: 0, strip));
        else
            for (int take = 1; take <= 2; take++)
                events.Add(new(instrument, key, beat, beats, strength * 0.7, take, strip));
    }
}

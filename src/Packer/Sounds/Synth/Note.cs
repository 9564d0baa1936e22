namespace Vimra.Packer;

/// <summary>Names of notes, as in "A4", "F#3" or "Eb5".</summary>
public static class Note
{
    /// <summary>Semitones above C of the letters A to G.</summary>
    static readonly int[] Letters = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>Semitones above C for a name without octave.</summary>
    public static int Class(string name) => (Semitones(name) + 12) % 12;

    /// <summary>The key number: A4 is 69.</summary>
    public static int Key(string name) => Semitones(name) + 12 * (name[^1] - '0' + 1);

    public static double Pitch(int key) => 440 * Math.Pow(2, (key - 69) / 12.0);

    public static double Pitch(string name) => Pitch(Key(name));

    public static string Name(int key) => "C C# D Eb E F F# G Ab A Bb B".Split(' ')[key % 12] + (key / 12 - 1);

    /// <summary>Semitones above C, without the octave; -1 for Cb.</summary>
    static int Semitones(string name) =>
        Letters[name[0] - 'A'] + name.Count(static it => it == '#') - name.Count(static it => it == 'b');
}

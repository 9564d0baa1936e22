using SkiaSharp;

namespace Vimra.Engine;

/// <summary>A character's form: the face that has it, its number there, and how far it leads, as a share of the size.</summary>
internal readonly record struct FontGlyph(int Face, ushort Id, float Advance, float Shrink);

/// <summary>Which font has a character: the game's own first, then the system's. Needs no window.</summary>
internal static class Fonts
{
    /// <summary>Letters of other scripts look larger than ours at the same size.</summary>
    const float SystemShrink = 0.94f;

    /// <summary>Two small letters. Decides between the Korean, Japanese and Chinese forms of a character.</summary>
    public static string Language { get; set; } = "ko";

    public static FontGlyph Find(int codepoint, FontWeight weight)
    {
        long key = (long)codepoint << 8 | (long)weight;
        return known.TryGetValue(key, out var glyph) ? glyph : known[key] = Search(codepoint, weight);
    }

    public static SKTypeface Face(int number) => faces[number].Typeface;

    // At this size the advances are read; they then grow with the text and do not depend on the screen.
    const float ReadAt = 64;

    static readonly Dictionary<long, FontGlyph> known = [];
    static readonly List<SKFont> faces = [];
    static readonly int[] own = [-1, -1, -1, -1, -1];
    static readonly Dictionary<(string, int), int> system = [];

    static FontGlyph Search(int codepoint, FontWeight weight)
    {
        int face = Own(weight);
        if (faces[face].ContainsGlyph(codepoint))
            return Read(face, codepoint, 1);
        // One language only: with several, or with a country, the system gives the wrong one.
        var style = weight >= FontWeight.SemiBold ? SKFontStyle.Bold : SKFontStyle.Normal;
        var match = SKFontManager.Default.MatchCharacter(null, style, [LanguageOf(codepoint)], codepoint);
        if (match is null)
            return Read(face, codepoint, 1);
        var key = (match.FamilyName, match.FontWeight);
        if (!system.TryGetValue(key, out int number))
            system[key] = number = Add(match);
        return Read(number, codepoint, SystemShrink);
    }

    static string LanguageOf(int codepoint) =>
        codepoint is >= 0x3040 and < 0x3100 ? "ja"
        : codepoint is >= 0xAC00 and < 0xD7B0 or >= 0x1100 and < 0x1200 ? "ko"
        : Language;

    static int Own(FontWeight weight) =>
        own[(int)weight] >= 0 ? own[(int)weight] : own[(int)weight] = Add(FontFiles.Load(weight));

    static int Add(SKTypeface face)
    {
        faces.Add(new SKFont(face, ReadAt) { Hinting = SKFontHinting.None, LinearMetrics = true });
        return faces.Count - 1;
    }

    static FontGlyph Read(int face, int codepoint, float shrink)
    {
        ushort id = faces[face].GetGlyph(codepoint);
        return new FontGlyph(face, id, faces[face].MeasureText([id]) / ReadAt * shrink, shrink);
    }
}

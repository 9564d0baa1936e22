using SkiaSharp;

namespace Vimra.Engine;

/// <summary>
/// A character's form: the face that has it, its number there, the way to the next character as a share of the size, and the
/// factor by which it is drawn smaller.
/// </summary>
internal readonly record struct FontGlyph(int Face, ushort Id, float Advance, float Shrink);

/// <summary>Finds the font that has a character: the game's own first, then the system's. Needs no window.</summary>
internal static class Fonts
{
    /// <summary>Letters of other scripts look larger than ours at the same size.</summary>
    const float SystemShrink = 0.94f;

    /// <summary>Two small letters. Decides between the Korean, Japanese and Chinese forms of a character.</summary>
    public static string Language
    {
        get => language;
        set
        {
            if (value == language)
                return;
            language = value;
            Array.Clear(tables);
        }
    }

    static string language = "ko";

    public static FontGlyph Find(int codepoint, FontWeight weight)
    {
        if (codepoint > 0xFFFF)
            return Search(codepoint, weight);
        // The first 65,536 characters stand in small tables that are made when they are needed.
        ref var table = ref tables[(int)weight, codepoint >> 8];
        table ??= new FontGlyph[256];
        ref var glyph = ref table[codepoint & 0xFF];
        if (glyph.Shrink == 0)
            glyph = Search(codepoint, weight);
        return glyph;
    }

    public static SKTypeface Face(int number) => faces[number].Typeface;

    /// <summary>How much two letters that follow each other change their distance, as a share of the size.</summary>
    public static float Between(in FontGlyph left, in FontGlyph right) =>
        left.Face == right.Face && kernings[left.Face] is { } kerning ? kerning.Between(left.Id, right.Id) : 0;

    // The size at which advances are read. They then grow with the text and don't depend on the screen.
    const float ReadAt = 64;

    static readonly FontGlyph[]?[,] tables = new FontGlyph[]?[5, 256];
    static readonly List<SKFont> faces = [];

    /// <summary>The kerning of each face; null for those of the system.</summary>
    static readonly List<Kerning?> kernings = [];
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
            system[key] = number = Add(match, null);
        return Read(number, codepoint, SystemShrink);
    }

    static string LanguageOf(int codepoint) =>
        codepoint is >= 0x3040 and < 0x3100 ? "ja"
        : codepoint is >= 0xAC00 and < 0xD7B0 or >= 0x1100 and < 0x1200 ? "ko"
        : Language;

    static int Own(FontWeight weight)
    {
        if (own[(int)weight] >= 0)
            return own[(int)weight];
        var face = FontFiles.Load(weight);
        return own[(int)weight] = Add(face, new Kerning(face));
    }

    static int Add(SKTypeface face, Kerning? kerning)
    {
        kernings.Add(kerning);
        faces.Add(new SKFont(face, ReadAt) { Hinting = SKFontHinting.None, LinearMetrics = true });
        return faces.Count - 1;
    }

    static FontGlyph Read(int face, int codepoint, float shrink)
    {
        ushort id = faces[face].GetGlyph(codepoint);
        return new FontGlyph(face, id, faces[face].MeasureText([id]) / ReadAt * shrink, shrink);
    }
}

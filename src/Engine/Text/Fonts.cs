using SkiaSharp;

namespace Vimra.Engine;

/// <summary>A character's form.</summary>
/// <param name="Face">The number of the face that has the character, see <see cref="Fonts.Face"/>.</param>
/// <param name="Id">The number of the form in its face.</param>
/// <param name="Advance">The way to the next character, as a share of the text's size.</param>
/// <param name="Shrink">The factor by which the form is drawn smaller; 0 only for a form that hasn't been looked for yet.</param>
internal readonly record struct FontGlyph(int Face, ushort Id, float Advance, float Shrink);

/// <summary>Finds the font that has a character: the game's own first, then the system's. Needs no window.</summary>
internal static class Fonts
{
    // Letters of other scripts look larger than ours at the same size.
    const float SystemShrink = 0.94f;

    /// <summary>
    /// The player's language in two small letters. It decides between the Korean, Japanese and Chinese forms of a character.
    /// </summary>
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

    public static SKTypeface Face(int number) => faces[number].Font.Typeface;

    /// <summary>How much two letters that follow each other change their distance, as a share of the size.</summary>
    public static float Between(in FontGlyph left, in FontGlyph right) =>
        left.Face == right.Face && faces[left.Face].Kerning is { } kerning ? kerning.Between(left.Id, right.Id) : 0;

    // The size at which advances are read. They then grow with the text and don't depend on the screen.
    const float ReadAt = 64;

    static readonly int weights = Enum.GetValues<FontWeight>().Length;
    static readonly FontGlyph[]?[,] tables = new FontGlyph[]?[weights, 256];

    // Faces of the system have no kerning.
    static readonly List<(SKFont Font, Kerning? Kerning)> faces = [];

    // The numbers of the faces: the game's own by their weight, those of the system by name and weight.
    static readonly int?[] own = new int?[weights];
    static readonly Dictionary<(string, int), int> system = [];

    static FontGlyph Search(int codepoint, FontWeight weight)
    {
        int face = Own(weight);
        if (faces[face].Font.ContainsGlyph(codepoint))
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

    /// <summary>The language of a script that only one has, such as kana; else that of the player.</summary>
    static string LanguageOf(int codepoint) =>
        codepoint is >= 0x3040 and < 0x3100 ? "ja"
        : codepoint is >= 0xAC00 and < 0xD7B0 or >= 0x1100 and < 0x1200 ? "ko"
        : Language;

    static int Own(FontWeight weight) => own[(int)weight] ??= Add(FontFiles.Load(weight), hasKerning: true);

    static int Add(SKTypeface face, bool hasKerning = false)
    {
        var font = new SKFont(face, ReadAt) { Hinting = SKFontHinting.None, LinearMetrics = true };
        faces.Add((font, hasKerning ? new Kerning(face) : null));
        return faces.Count - 1;
    }

    static FontGlyph Read(int face, int codepoint, float shrink)
    {
        var font = faces[face].Font;
        ushort id = font.GetGlyph(codepoint);
        return new FontGlyph(face, id, font.MeasureText([id]) / ReadAt * shrink, shrink);
    }
}

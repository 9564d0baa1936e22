using System.Globalization;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>A colour as a designer writes it: red, green, blue and opacity from 0 to 1, not multiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        text = text.Trim().TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, null, out uint all))
            return false;
        if (text.Length == 6)
            all = all << 8 | 255;
        color = new Color((all >> 24) / 255f, (all >> 16 & 255) / 255f, (all >> 8 & 255) / 255f, (all & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    public static Color Between(Color a, Color b, float share) =>
        new(a.R + (b.R - a.R) * share, a.G + (b.G - a.G) * share, a.B + (b.B - a.B) * share, a.A + (b.A - a.A) * share);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    /// <summary>"RRGGBB", and the opacity where it isn't full: as mark-up in texts wants it.</summary>
    public string ToHex()
    {
        string text = $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}";
        return A >= 1 ? text : text + $"{Byte(A):X2}";
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    static int Byte(float share) => (int)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}

/// <summary>Anything that can fade.</summary>
public interface IFades
{
    float Alpha { get; set; }
}

/// <summary>Anything with one colour.</summary>
public interface IColored
{
    Color Color { get; set; }
}

using System.Globalization;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>A colour as a designer writes it: red, green, blue and opacity from 0 to 1, not multiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>
    /// The accent of the moment, whatever colour that is: things of this colour follow <see cref="AccentNow"/>. It can be
    /// made darker and less opaque like any other.
    /// </summary>
    /// <remarks>Channels below 0 mark it: they are shares of the accent. Ask <see cref="Real"/> before reading them.</remarks>
    public static readonly Color Accent = new(-1, -1, -1);

    public static Color AccentNow
    {
        get => accentNow;
        set
        {
            accentNow = value;
            AccentChanged?.Invoke();
        }
    }

    internal static event Action? AccentChanged;

    static Color accentNow = White;

    /// <summary>The colour that is seen: for <see cref="Accent"/> that of <see cref="AccentNow"/>.</summary>
    public Color Real => IsAccent ? new Color(accentNow.R * -R, accentNow.G * -R, accentNow.B * -R, A) : this;

    bool IsAccent => R < 0;

    /// <summary>A colour of the style, such as "danger"; white when it has none of that name.</summary>
    public static Color Named(string name) => ValueParser.FindColor(name) ?? White;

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

    /// <summary>A colour between two others. An accent is taken as it is now, and isn't followed later.</summary>
    public static Color Between(Color from, Color to, float share)
    {
        Color a = from.Real,
            b = to.Real;
        return new Color(
            a.R + (b.R - a.R) * share,
            a.G + (b.G - a.G) * share,
            a.B + (b.B - a.B) * share,
            a.A + (b.A - a.A) * share
        );
    }

    /// <summary>The colour darkened to this share of its light.</summary>
    public Color Shade(float share) => new(R * share, G * share, B * share, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector()
    {
        var (r, g, b, a) = Real;
        return new Vector4(r, g, b, a);
    }

    /// <summary>"RRGGBB", or "RRGGBBAA" if the opacity isn't full: the form of colours in the marks of texts.</summary>
    public string ToHex()
    {
        var (r, g, b, _) = Real;
        string text = $"{ToByte(r):X2}{ToByte(g):X2}{ToByte(b):X2}";
        return A >= 1 ? text : text + $"{ToByte(A):X2}";
    }

    public override string ToString() => "#" + ToHex();

    /// <summary>Multiplies each channel, opacity included. An accent is taken as it is now, and isn't followed later.</summary>
    public static Color operator *(Color one, Color other)
    {
        Color a = one.Real,
            b = other.Real;
        return new Color(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    }

    /// <summary>Turns a channel from 0 to 1 into one from 0 to 255.</summary>
    internal static byte ToByte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * 255);
}

/// <summary>Anything that can fade.</summary>
public interface IFades
{
    /// <summary>The opacity, 0 to 1.</summary>
    float Alpha { get; set; }
}

/// <summary>Anything with one colour.</summary>
public interface IColored
{
    Color Color { get; set; }
}

using System.Globalization;

namespace Vimra.Engine;

/// <summary>A colour at a share of the way, 0 to 1.</summary>
public readonly record struct GradientKey(float At, Color Color);

/// <summary>Colours that flow into one another from 0 to 1. Files write "0:#ff8030 0.4:ember/0.5 1:black/0".</summary>
public sealed class Gradient(params GradientKey[] keys)
{
    /// <summary>The colour at a share of the way. Before the first key it is that key's, behind the last one the last.</summary>
    public Color At(float share)
    {
        int next = 0;
        while (next < keys.Length && keys[next].At <= share)
            next++;
        if (next == 0 || next == keys.Length)
            return keys.Length == 0 ? Color.White : keys[Math.Max(0, next - 1)].Color.Real;
        GradientKey a = keys[next - 1],
            b = keys[next];
        return Color.Between(a.Color, b.Color, (share - a.At) / (b.At - a.At));
    }

    /// <summary>All its colours in one row, for shaders.</summary>
    public Texture ToTexture(int width = 256)
    {
        var pixels = new PixelBuffer(width * 4);
        var bytes = pixels.Bytes;
        for (int i = 0; i < width; i++)
        {
            var color = At(i / (width - 1f));
            bytes[i * 4] = Color.ToByte(color.R);
            bytes[i * 4 + 1] = Color.ToByte(color.G);
            bytes[i * 4 + 2] = Color.ToByte(color.B);
            bytes[i * 4 + 3] = Color.ToByte(color.A);
        }
        return new Texture(width, 1, pixels, hasCopies: false);
    }

    public static Gradient Parse(string text) =>
        new([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParseKey)]);

    // In the order of their places.
    readonly GradientKey[] keys = keys;

    static GradientKey ParseKey(string text)
    {
        int colon = text.IndexOf(':');
        return colon > 0 && float.TryParse(text.AsSpan(0, colon), CultureInfo.InvariantCulture, out float at)
            ? new GradientKey(at, (Color)ValueParser.Read(text[(colon + 1)..], typeof(Color))!)
            : throw new FormatException($"\"{text}\" is no point of a gradient, such as 0.4:#ff8030.");
    }
}

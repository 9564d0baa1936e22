using System.Globalization;

namespace Vimra.Engine;

/// <summary>A point of a drawn roll-off: the loudness at a share of the way from near to far.</summary>
public readonly record struct RollOffKey(float Way, float Loudness);

/// <summary>
/// How a sound grows quieter with its distance. Files write "natural", "linear", or a drawn one: "0:1 0.4:0.3 1:0".
/// </summary>
public sealed class RollOff
{
    /// <summary>Half as loud at twice the distance, as in air. Near must not be 0.</summary>
    public static readonly RollOff Natural = new([]);

    public static readonly RollOff Linear = new([new(0, 1), new(1, 0)]);

    /// <summary>In the order of their way; none for the natural one.</summary>
    public IReadOnlyList<RollOffKey> Keys => keys;

    public RollOff(IEnumerable<RollOffKey> keys) => this.keys = [.. keys];

    public static RollOff Parse(string text) =>
        text switch
        {
            "natural" => Natural,
            "linear" => Linear,
            _ => new(ParseKeys(text)),
        };

    /// <summary>The loudness at a distance: all of it up to near, and nothing from far on.</summary>
    public float At(float distance, float near, float far)
    {
        if (distance >= far)
            return 0;
        if (distance <= near)
            return 1;
        float way = (distance - near) / (far - near);
        return keys.Length > 0 ? Drawn(way) : near / distance * MathF.Min(1, (1 - way) / LastPart);
    }

    // The share of the way at whose end the natural roll-off leads down to silence, so that nothing breaks off at the edge.
    const float LastPart = 0.1f;

    readonly RollOffKey[] keys;

    /// <summary>The loudness on straight lines between the keys; that of the nearest key before the first and after the last.</summary>
    float Drawn(float way)
    {
        int next = 0;
        while (next < keys.Length && keys[next].Way <= way)
            next++;
        if (next == 0 || next == keys.Length)
            return keys[Math.Max(0, next - 1)].Loudness;
        RollOffKey a = keys[next - 1],
            b = keys[next];
        return float.Lerp(a.Loudness, b.Loudness, (way - a.Way) / (b.Way - a.Way));
    }

    static RollOffKey[] ParseKeys(string text)
    {
        RollOffKey[] keys = [.. text.Split(' ').Select(ParseKey)];
        for (int i = 1; i < keys.Length; i++)
            if (keys[i].Way < keys[i - 1].Way)
                throw new FormatException($"The points of the roll-off \"{text}\" must go from near to far.");
        return keys;
    }

    static RollOffKey ParseKey(string text) =>
        text.Split(':') is [var way, var loudness]
        && float.TryParse(way, CultureInfo.InvariantCulture, out float x)
        && float.TryParse(loudness, CultureInfo.InvariantCulture, out float y)
            ? new RollOffKey(x, y)
            : throw new FormatException($"\"{text}\" is no point of a roll-off, such as 0.4:0.3.");
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Numbers that count up or down to a new value.</summary>
public static class CountUp
{
    /// <summary>Counts a number up or down in a text. This ends all other tweens of the text, such as an earlier count.</summary>
    /// <param name="write">Formats the number; null for one with its thousands separated.</param>
    public static void CountTo(
        this Text text,
        long from,
        long to,
        float seconds = 0.35f,
        Func<long, string>? write = null,
        Action? done = null
    )
    {
        Tween.Cancel(text.Node);
        write ??= static it => $"{it:#,0}";
        Tween.Value(
            text.Node,
            0,
            1,
            seconds,
            share => text.Value = write(from + (long)Math.Round((to - from) * (double)share)),
            done: done
        );
    }
}

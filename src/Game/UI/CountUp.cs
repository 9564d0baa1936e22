using Vimra.Engine;

namespace Vimra.Game;

public static class CountUp
{
    /// <summary>Counts a number up or down in a text. Another count in the same text takes over, and ends its other tweens.</summary>
    /// <param name="write">How the number is written; with its thousands parted when this is left out.</param>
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

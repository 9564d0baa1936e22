using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The number of a currency, which counts up to its target and shows what was gained.</summary>
/// <param name="gain">Shows the gain below the number until <see cref="Settle"/>.</param>
/// <param name="write">Writes an amount as the player sees it.</param>
public sealed class CurrencyCounter(Text text, Text gain, Func<long, string> write)
{
    const float SecondsForOne = 0.05f;
    const float LongestSeconds = 1;

    /// <summary>Whether the number counts up. If not, it changes at once.</summary>
    public bool Counts { get; init; } = true;

    /// <summary>The amount up to which the number counts.</summary>
    public long Target { get; private set; }

    /// <summary>The amount that the number shows at this moment.</summary>
    public long Shown { get; private set; }

    /// <param name="tellsGain">Whether to show how much more it is than before.</param>
    /// <returns>The seconds that the number takes to count up, or would take.</returns>
    public float CountTo(long target, bool tellsGain)
    {
        long from = Shown;
        long gained = target - Target;
        Target = target;
        if (tellsGain && gained > 0)
        {
            gain.Value = $"+{gained:#,0}";
            gain.SetActive(true);
        }
        float seconds = Math.Min(Math.Abs(target - from) * SecondsForOne, LongestSeconds);
        if (Counts && seconds > 0)
            text.CountTo(from, target, seconds, value => write(Shown = value));
        else
            Show(target);
        return seconds;
    }

    /// <summary>Shows an amount at once and hides the gain.</summary>
    public void Settle(long value)
    {
        Target = value;
        gain.SetActive(false);
        Show(value);
    }

    void Show(long value)
    {
        Tween.Cancel(text.Node);
        Shown = value;
        text.Value = write(value);
    }
}

using System.Diagnostics;
using System.Numerics;
using System.Runtime;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Prints measured figures beside their limits.</summary>
static class Figure
{
    /// <summary>The number of figures that missed their limits.</summary>
    public static int Short { get; private set; }

    public static void Tell(string name, double value, double limit, string unit)
    {
        string verdict =
            !double.IsFinite(value) ? "not measured"
            : value <= limit ? "ok"
            : "short";
        Short += verdict == "ok" ? 0 : 1;
        Console.WriteLine($"{name, -60} {value, 10:0.000} {unit, -3} {limit, 10:0.000} {verdict}");
    }

    /// <summary>Prints a number of draw calls. If there are none, nothing has been measured.</summary>
    public static void TellCalls(string name, int calls, double limit) =>
        Tell($"{name}, draw calls", calls > 0 ? calls : double.NaN, limit, "");

    /// <summary>
    /// Repeats something until the runtime has optimised its code. Before that it is slow, and makes garbage that no player has.
    /// </summary>
    public static void Warm(Action run)
    {
        long translated = -1,
            since = 0;
        do
        {
            run();
            if (translated == JitInfo.GetCompiledMethodCount())
                continue;
            translated = JitInfo.GetCompiledMethodCount();
            since = Stopwatch.GetTimestamp();
        } while (Stopwatch.GetElapsedTime(since) < TimeSpan.FromSeconds(0.5));
    }

    /// <summary>
    /// The garbage that a run leaves behind, in bytes: the average in the cleanest of some rounds, as the game does other
    /// things now and then.
    /// </summary>
    public static double Garbage(int runs, Action run)
    {
        long least = long.MaxValue;
        for (int round = 0; round < 5; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < runs; i++)
                run();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least / (double)runs;
    }

    /// <summary>Measures the garbage of scrolling away from the beginning of a list, and back.</summary>
    /// <param name="step">Canvas units for each frame; below 0 for a list that begins at its end.</param>
    public static void Scrolling(string name, UIReuseGrid grid, float step = 50)
    {
        const int Frames = 400;
        var view = grid.GetAbove<ScrollView>()!;
        // Each cell makes room for the longest words that it gets to show.
        Warm(Scroll);
        Tell(name, Garbage(1, Scroll) / Frames, 0, "B");

        void Scroll()
        {
            for (int i = 0; i < Frames; i++)
            {
                view.Offset += new Vector2(0, i < Frames / 2 ? step : -step);
                GameTime.Step();
                CanvasPainter.Rebuild();
            }
        }
    }

    /// <summary>The median time of many runs, in milliseconds.</summary>
    public static double Median(int runs, Action run)
    {
        var times = new double[runs];
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[runs / 2];
    }

    /// <summary>Measures how long something takes, see <see cref="Calmest"/>.</summary>
    /// <param name="limit">In milliseconds.</param>
    public static void Time(string name, double limit, Action run) => Tell(name, Calmest(run), limit, "ms");

    /// <summary>
    /// The median time at the machine's calmest moment, in milliseconds, as other programs may keep it busy now and then.
    /// </summary>
    /// <param name="enough">See <see cref="Least"/>.</param>
    public static double Calmest(Action run, double enough = 0) => Least(() => Median(50, run), enough);

    /// <summary>
    /// The least value of twenty looks. Their number is fixed, or slow code would be looked at until it passes by luck.
    /// </summary>
    /// <param name="enough">The value below which it no longer matters how low it is: the looks end there.</param>
    public static double Least(Func<double> look, double enough = 0)
    {
        double least = double.PositiveInfinity;
        for (int i = 0; i < 20 && !(least <= enough); i++)
            least = Math.Min(least, look());
        return least;
    }

    /// <summary>
    /// Measures how long something takes to open again, with the first frame after it: the player must not see that frame.
    /// The first openings build it, and don't count.
    /// </summary>
    /// <param name="close">Closes it, and waits until it is gone.</param>
    public static void Opening(string name, Action open, Action close)
    {
        const double Limit = 1000 / 60.0;
        for (int i = 0; i < 2; i++)
            Once();
        Tell($"opening {name} again, without drawing", Least(Longest), Limit, "ms");

        double Longest()
        {
            double[] times = [.. Enumerable.Range(0, 60).Select(_ => Once()).Order()];
            // The third longest time counts, as players also notice a frame that is lost now and then.
            return times[^3];
        }

        double Once()
        {
            double time = Median(
                1,
                () =>
                {
                    open();
                    GameTime.Step();
                }
            );
            close();
            return time;
        }
    }
}

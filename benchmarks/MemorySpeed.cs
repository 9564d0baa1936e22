namespace Vimra.Benchmarks;

/// <summary>
/// How fast this machine's memory answers. Large battles wait for it in each frame, as the processor's caches hold
/// only a part of them. Where several machines share one processor, it can be several times as slow as elsewhere.
/// </summary>
static class MemorySpeed
{
    /// <summary>
    /// How many times as long as usual memory takes to answer, at least 1. Frames that wait for it may take longer by as much.
    /// The calmest moment counts, as it does for times: a limit from a busy one would hide slow code.
    /// </summary>
    public static double Lag() => Math.Max(1, Figure.Least(Wait, enough: Usual) / Usual);

    // Nanoseconds.
    const double Usual = 80;

    const int Lines = 1 << 18,
        // The numbers in a line, which is all that the processor fetches at once.
        Line = 16,
        Steps = 20_000;

    static double Wait()
    {
        int[] order = [.. Enumerable.Range(0, Lines)];
        new Random(1).Shuffle(order);
        // Each line tells which one comes next, so that none can be fetched before the last one is there.
        var next = new int[Lines * Line];
        for (int i = 0; i < Lines; i++)
            next[order[i] * Line] = order[(i + 1) % Lines] * Line;
        int at = 0;
        return Figure.Median(300, Walk) / Steps * 1e6;

        void Walk()
        {
            int here = at;
            for (int i = 0; i < Steps; i++)
                here = next[here];
            at = here;
        }
    }
}

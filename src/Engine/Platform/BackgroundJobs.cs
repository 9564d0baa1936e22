namespace Vimra.Engine;

/// <summary>
/// Work outside the game's thread. Its results arrive at the start of a frame, and a stepped run waits for them between two
/// frames. So loads and replies take no game time there, and the same ones end in the same frame each time.
/// </summary>
public static class BackgroundJobs
{
    /// <summary>The number of jobs that other threads are still at.</summary>
    public static int Pending => pending;

    /// <summary>Does something that nobody waits for, such as writing a file.</summary>
    public static void Run(Action work) => Run(work, static () => { });

    /// <summary>Does something in another thread, and finishes it on the game's own at the start of a frame.</summary>
    /// <param name="finish">Called also if the work has failed. The error is logged.</param>
    internal static void Run(Action work, Action finish) =>
        Run(
            () =>
            {
                work();
                return Task.CompletedTask;
            },
            finish
        );

    internal static void Run(Func<Task> work, Action finish)
    {
        var job = new Job(finish);
        lock (jobs)
            jobs.Add(job);
        Interlocked.Increment(ref pending);
        ThreadPool.QueueUserWorkItem(_ => Do(job, work));
    }

    /// <summary>
    /// Waits until all jobs are done; false if that takes longer than <paramref name="longest"/>. The local server answers
    /// meanwhile, as replies wait for it.
    /// </summary>
    public static bool Wait(TimeSpan longest)
    {
        var since = System.Diagnostics.Stopwatch.StartNew();
        while (pending > 0)
        {
            if (since.Elapsed > longest)
                return false;
            World.TakePosted();
            Thread.Sleep(1);
        }
        return true;
    }

    /// <summary>Finishes the jobs that are done, in the order in which they were begun. False if there was none.</summary>
    internal static bool HandOver()
    {
        // Jobs that begin meanwhile have their turn in the next frame.
        int unseen = jobs.Count,
            at = 0;
        bool isAny = false;
        for (; unseen > 0; unseen--)
        {
            Job job;
            lock (jobs)
            {
                job = jobs[at];
                if (!job.IsDone)
                {
                    at++;
                    continue;
                }
                jobs.RemoveAt(at);
            }
            isAny = true;
            World.Guard(job.Finish, Phase.Handover);
        }
        return isAny;
    }

    // In the order in which they were begun. Locked, as other threads begin jobs too.
    static readonly List<Job> jobs = [];
    static int pending;

    sealed class Job(Action finish)
    {
        public readonly Action Finish = finish;
        public volatile bool IsDone;
    }

    static async void Do(Job job, Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception error)
        {
            Log.Error(error, "Work in the background");
        }
        job.IsDone = true;
        Interlocked.Decrement(ref pending);
    }
}

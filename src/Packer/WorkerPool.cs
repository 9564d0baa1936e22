using System.Collections.Concurrent;
using System.Diagnostics;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Further processes of the packer, up to one a core as far as the memory reaches. A process knows one world at a time, so work
/// that needs a world of its own is shared out among them. Each starts when it is first needed.
/// </summary>
/// <param name="command">The packer's command that serves them.</param>
/// <param name="most">The most processes at a time; 0 for as many as the machine bears.</param>
abstract class WorkerPool(string command, int most = 0) : IDisposable
{
    // The processes may use half of the memory; the rest is for the packer itself and other programs.
    const long MemoryOfOne = 900L << 20;

    readonly SemaphoreSlim slots = new(most > 0 ? most : MostThatFit);
    readonly ConcurrentBag<Process> idle = [];
    readonly ConcurrentBag<Process> started = [];

    static int MostThatFit =>
        (int)
            Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 2 / MemoryOfOne, 1, Environment.ProcessorCount);

    /// <summary>Closes the input of the processes, at which they stop.</summary>
    public void Dispose()
    {
        foreach (var process in started)
            using (process)
                process.StandardInput.Close();
        slots.Dispose();
    }

    protected async Task<TAnswer> Ask<TAnswer>(object order)
    {
        await slots.WaitAsync();
        try
        {
            if (!idle.TryTake(out var process))
                started.Add(process = Start());
            await process.StandardInput.WriteLineAsync(Json.Write(order));
            string answer =
                await process.StandardOutput.ReadLineAsync()
                ?? throw new InvalidOperationException($"\"packer {command}\" broke off at {Json.Write(order)}.");
            idle.Add(process);
            return Json.Read<TAnswer>(answer);
        }
        finally
        {
            slots.Release();
        }
    }

    /// <summary>Takes an order a line, and answers each with a line.</summary>
    protected static int Serve<TOrder, TAnswer>(Func<TOrder, TAnswer> work)
    {
        var answers = Console.Out;
        // The game's own output would stand between the answers.
        Console.SetOut(TextWriter.Null);
        while (Console.ReadLine() is { } line)
        {
            answers.WriteLine(Json.Write(work(Json.Read<TOrder>(line))!));
            answers.Flush();
        }
        return 0;
    }

    Process Start() =>
        Process.Start(
            new ProcessStartInfo("dotnet", [typeof(WorkerPool).Assembly.Location, command])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                Environment =
                {
                    // Without a graphics chip, each process draws on one core.
                    ["LP_NUM_THREADS"] = "0",
                    // Keeps the memory of large pictures, which come and go: the system would have to clean it each time.
                    ["MALLOC_MMAP_MAX_"] = "0",
                    ["MALLOC_TRIM_THRESHOLD_"] = "4000000000",
                    ["MALLOC_TOP_PAD_"] = "67108864",
                },
            }
        )!;
}

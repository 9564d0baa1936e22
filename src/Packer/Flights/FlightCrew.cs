using System.Diagnostics;
using System.Threading.Channels;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Flies on several cores. A process knows one battle at a time, so each core has one of its own.</summary>
sealed class FlightCrew : IDisposable
{
    public FlightCrew(int cores)
    {
        for (int i = 0; i < cores; i++)
        {
            var pilot = Process.Start(
                new ProcessStartInfo("dotnet", [typeof(FlightCrew).Assembly.Location, "pilot"])
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                }
            )!;
            pilots.Add(pilot);
            idle.Writer.TryWrite(pilot);
        }
    }

    public async Task<StageTrial> Fly(StageTrial.Order order)
    {
        var pilot = await idle.Reader.ReadAsync();
        await pilot.StandardInput.WriteLineAsync(Json.Write(order));
        string answer =
            await pilot.StandardOutput.ReadLineAsync()
            ?? throw new InvalidOperationException($"Whoever flew {order.Stage} has not come back.");
        idle.Writer.TryWrite(pilot);
        return Json.Read<StageTrial>(answer);
    }

    /// <summary>Pilots stop when they hear no more.</summary>
    public void Dispose()
    {
        foreach (var pilot in pilots)
            using (pilot)
                pilot.StandardInput.Close();
    }

    /// <summary>`pilot`: takes an order a line, and answers each with a line.</summary>
    public static int Serve()
    {
        var answers = Console.Out;
        // What the game says is in the answer.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        while (Console.ReadLine() is { } line)
        {
            answers.WriteLine(Json.Write(StageTrial.Run(Json.Read<StageTrial.Order>(line))));
            answers.Flush();
        }
        return 0;
    }

    readonly List<Process> pilots = [];
    readonly Channel<Process> idle = Channel.CreateUnbounded<Process>();
}

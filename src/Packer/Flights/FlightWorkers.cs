namespace Vimra.Packer;

/// <summary>Flies on as many cores as it may.</summary>
sealed class FlightWorkers(int cores) : WorkerPool("pilot", cores)
{
    public Task<StageTrial> Fly(StageTrial.Order order) => Ask<StageTrial>(order);

    /// <summary>`pilot`: flies the stages that it is asked for. The game's messages are in the answers.</summary>
    public static int Serve()
    {
        Console.SetError(TextWriter.Null);
        return Serve<StageTrial.Order, StageTrial>(StageTrial.Run);
    }
}

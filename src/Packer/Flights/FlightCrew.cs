namespace Vimra.Packer;

/// <summary>Flies on all cores.</summary>
sealed class FlightCrew() : Crew("pilot")
{
    public Task<StageTrial> Fly(StageTrial.Order order) => Ask<StageTrial>(order);

    /// <summary>`pilot`: what the game says is in the answer.</summary>
    public static int Serve()
    {
        Console.SetError(TextWriter.Null);
        return Serve<StageTrial.Order, StageTrial>(StageTrial.Run);
    }
}

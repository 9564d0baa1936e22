namespace Vimra.Game.Tests;

/// <summary>Requests that change the player's name, which tests tell apart by those names.</summary>
public abstract class RequestTest : NetTest
{
    // Frames of 0.05 seconds, the longest that count, until a request without an answer is sent again, and until the player is
    // asked whether to try once more.
    protected const int SentAgain = 210;
    protected const int Late = 410;

    /// <summary>The names that were told to those who had asked.</summary>
    protected readonly List<string> told = [];

    protected void Ask(string name) => Hub.Send(new C2S_Name { Name = name }, (S2C_Name reply) => told.Add(reply.Name));

    /// <summary>Waits for this number of the longest frames.</summary>
    protected static void WaitLong(int frames) => Step(frames, 1);

    /// <summary>The names in all requests that have gone out, in their order.</summary>
    protected IEnumerable<string> Sent =>
        Server
            .Got.Where(static it => it.Protocol == nameof(C2S_Name))
            .Select(static it => Json.Read<C2S_Name>(it.Body!).Name);
}

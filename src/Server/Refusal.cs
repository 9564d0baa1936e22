using Vimra.Game;

namespace Vimra.Server;

/// <summary>Ends an answer: the player is told why, and whatever it has changed so far is undone.</summary>
sealed class Refusal(Result reason, ResponseException followUp = ResponseException.None) : Exception(reason.ToString())
{
    public Result Reason => reason;
    public ResponseException FollowUp => followUp;

    /// <summary>Refuses unless it holds.</summary>
    public static void Unless(bool holds, Result reason)
    {
        if (!holds)
            throw new Refusal(reason);
    }
}

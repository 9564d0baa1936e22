using System.Diagnostics.CodeAnalysis;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Ends an answer. The player is told why, and all changes of the answer are undone.</summary>
sealed class Refusal(Result reason, ResponseException followUp = ResponseException.None) : Exception(reason.ToString())
{
    public Result Reason => reason;
    public ResponseException FollowUp => followUp;

    /// <summary>Refuses unless the condition holds.</summary>
    public static void Unless([DoesNotReturnIf(false)] bool holds, Result reason)
    {
        if (!holds)
            throw new Refusal(reason);
    }
}

using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class NetworkConnector
{
    /// <summary>The newest connector; it outlives all scenes until the next login.</summary>
    public static NetworkConnector ins => live.OrNull()!;

    /// <summary>
    /// Screens subscribe here by the name of a result to answer it in their own way. All others are shown in the message box.
    /// </summary>
    public static readonly ScreenEvents<string> Answers = new();

    /// <summary>The message box of the scene on screen, which hands it over when it starts.</summary>
    public IMessageBox? popup;

    /// <summary>The number of the last request; -1 before the login.</summary>
    public int reqCnt;

    /// <summary>Whether a request has no answer yet. The player may just be asked whether to try again.</summary>
    public bool IsWaiting(RequestInfo? request) =>
        request is not null && (_requestList.Contains(request) || question?.About == request && IsAsking);

    /// <summary>
    /// Whether the player is being asked what to do about a failed request. No other goes out before the answer, so what is
    /// requested again and again would pile up.
    /// </summary>
    public bool IsAsking => question is not null && Box is { IsOpen: true };

    /// <summary>Whether the report of a battle has no answer yet.</summary>
    public bool IsReporting => _requestList.Exists(static it => it.MustArrive);

    static NetworkConnector? live;

    readonly List<RequestInfo> _requestList = [];

    // The routine that waits for the present reply.
    Routine? cor_net;

    // The request that is sent again if the player agrees.
    RequestInfo? resendReq;

    // The open question to the player. No request is sent before the answer.
    Question? question;

    /// <param name="About">The request that has failed.</param>
    /// <param name="Error">The key of the box's text.</param>
    readonly record struct Question(RequestInfo About, string Error, ResponseException FollowUp);
}

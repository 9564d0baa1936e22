using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class NetworkConnector
{
    /// <summary>The newest connector; it outlives all scenes until the next login.</summary>
    public static NetworkConnector ins => live.OrNull()!;

    /// <summary>Screens that answer a result in their own way, by its name. Others leave it to the message box.</summary>
    public static readonly ScreenCalls<string> Answers = new();

    /// <summary>The message box of the scene on screen, which hands it over when it starts.</summary>
    public IMessageBox? popup;

    /// <summary>The number of the last request.</summary>
    public int reqCnt;

    /// <summary>A request has no answer yet.</summary>
    public bool IsWaiting(RequestInfo? request) => request is not null && _requestList.Contains(request);

    static NetworkConnector? live;

    readonly List<RequestInfo> _requestList = [];

    // The attempt under way.
    Routine? cor_net;

    // The request that goes out again if the player says so.
    RequestInfo? resendReq;

    // What the player has to decide before anything else goes out.
    (RequestInfo About, string Error, ResponseException FollowUp)? question;
}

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

    /// <summary>The request that was started last.</summary>
    public RequestInfo? reqInfo;

    /// <summary>The attempt under way.</summary>
    public Routine? cor_net;

    /// <summary>The request that goes out again if the player says so.</summary>
    public RequestInfo? resendReq;

    /// <summary>The number of the last request.</summary>
    public int reqCnt;

    static NetworkConnector? live;

    readonly List<RequestInfo> _requestList = [];

    // What the player has to decide before anything else goes out.
    (RequestInfo About, string Error, ResponseException FollowUp)? question;
}

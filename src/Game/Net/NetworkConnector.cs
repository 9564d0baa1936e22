using System.Text;
using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Sends all requests to the game server, one at a time. A reply's pushed account parts, its receiver and the follow-up of its
/// result run in this order, before the next request goes out.
/// </summary>
public sealed partial class NetworkConnector : Component
{
    public const string Success = "Success";

    /// <summary>The result of a refused request about which the player isn't told.</summary>
    public const string None = "None";

    /// <summary>The preference of players who are logged in without a question when the game starts. A log-out deletes it.</summary>
    public const string AutoLoginKey = "IS_AUTO_LOGIN";

    /// <summary>Sends a request to the server. Tests put their own server here.</summary>
    public Func<string, byte[], IExchange> Post = static (url, body) => Http.Post(url, body);

    /// <summary>Whether the network leads to an address.</summary>
    public Func<string, bool> IsReachable = Http.IsReachable;

    /// <summary>Queues a record under its type's name.</summary>
    /// <param name="valueLoading">Whether the loading indicator shows until the reply. An equal request isn't sent meanwhile, as
    /// it comes from a second tap. False for requests that the game sends by itself.</param>
    /// <returns>The request, or the equal one that waits already. Its reply goes to whoever has asked last.</returns>
    public RequestInfo Request(string url, string packet, object data, Action<string>? onComplete, bool valueLoading)
    {
        string body = Json.Write(data);
        // The server may have done the held request already, so only the same one can safely be sent again.
        var waiting = _requestList.Append<RequestInfo?>(resendReq);
        if (valueLoading && waiting.FirstOrDefault(it => it is { IsLoading: true } && it.Is(packet, body)) is { } same)
        {
            // The first asker may have gone.
            same.OnComplete = onComplete;
            same.OnLost = null;
            same.IsQuiet = false;
            GoOn();
            return same;
        }
        var hub = NetworkManager.ins;
        var request = new RequestPacket
        {
            Protocol = packet,
            Body = body,
            UserID = hub?.UserID,
            Token = hub?.SessionToken ?? "",
            Seq = ++reqCnt,
        };
        // Set here, as the player may be asked before the caller gets the request.
        var info = new RequestInfo(url, request, onComplete, valueLoading) { MustArrive = data is P_StageEnd };
        _requestList.Add(info);
        GoOn();
        return info;
    }

    /// <summary>Sends the first request of the queue, unless the player has to answer a question first.</summary>
    public void NextRequest()
    {
        if (question is not null || _requestList is not [{ Active: false } head, ..])
            return;
        if (!IsReachable(head.URL))
        {
            TellNoNetwork(head);
            return;
        }
        cor_net = StartRoutine(DoRequest(head));
    }

    protected override void OnCreated()
    {
        World.Destroy(ins?.Node);
        live = this;
        Scenes.Keep(Node);
        Node.IsUnscaled = true;
        Scenes.Emptied += LeaveScene;
    }

    protected override void OnDestroyed() => Scenes.Emptied -= LeaveScene;

    // Keys of the texts for a missing answer. Both ask whether to try again.
    const string Late = "SE_Timeout";
    const string NotSent = "SE_ReportNotSent";

    // Keys of the texts for a missing connection, which offer a new login.
    const string NotConnected = "SE_Connect_Fail";
    const string NoNetwork = nameof(PLAY_DATA.SM_NetworkConnectNot);

    // Time-outs count game seconds, so that a pause doesn't cost a reply. This is the limit in real seconds.
    const double LongestWait = 30;

    /// <summary>
    /// Sends what waits. If the player has closed a message about it without an answer, the message comes again.
    /// </summary>
    void GoOn()
    {
        if (question is not null)
            AskAgain();
        else if (cor_net is not { IsRunning: true })
            NextRequest();
    }

    /// <summary>Sends a request once and waits for its reply, frame by frame.</summary>
    IEnumerator<Wait> DoRequest(RequestInfo info)
    {
        info.Active = true;
        var exchange = Post(info.URL, Encoding.UTF8.GetBytes(Json.Write(info.request)));
        float timer = 0;
        double since = Time.RealNow;
        while (!exchange.IsDone && timer < info.TimeOut && Time.RealNow - since < LongestWait)
        {
            // A message is read first, but the player still has to wait when it has closed.
            if (info.IsLoading && Box is not { IsOpen: true })
                LoadingIndicator?.Show();
            yield return Wait.EndOfFrame;
            timer += Time.Delta;
        }
        _requestList.Remove(info);
        if (info.IsLoading)
            LoadingIndicator?.Hide();
        try
        {
            if (exchange.IsGood)
                TakeReply(info, exchange.Text);
            else if (exchange.IsDone)
                TakeFailure(info, exchange);
            else
                TakeTimeOut(info, exchange);
        }
        finally
        {
            // The queue goes on, whatever went wrong with this request.
            NextRequest();
        }
    }

    void TakeReply(RequestInfo info, string text)
    {
        if (!Json.TryRead(text, out ResponsePacket reply) || reply.Result.Length == 0)
        {
            OfferResend(info);
            return;
        }
        resendReq = null;
        RequestComplete(info, reply);
        // A request that still waits may be the one that needs the way back.
        if (_requestList.Count == 0)
            NetworkManager.ins?.beforWindowInvenMove = null;
    }

    /// <summary>Handles the pushed parts, the receiver, the parts that need the receiver first, then the follow-up.</summary>
    void RequestComplete(RequestInfo info, ResponsePacket reply)
    {
        if (
            reply.Result == Success
            && info.Reply is { } wanted
            && reply.Protocol is { Length: > 0 } came
            && came != wanted
        )
        {
            // The server has perhaps not done what was asked, so the receiver must not run.
            Log.Warning($"{came} is no reply to {info.request.Protocol}.");
            info.OnLost?.Invoke();
            NetworkError(nameof(Result.SE_PacketError), ResponseException.None);
            return;
        }
        if (reply.Result == Success)
        {
            NetworkManager.ins?.UpdateRenewalCheck(reply.RenewalList);
            Receive(info, reply);
            NetworkManager.ins?.UpdateRenewalCheckNext(reply.RenewalList);
        }
        else if (reply.Exception == ResponseException.Resend)
        {
            resendReq = info;
            Ask(info, reply.Result, reply.Exception);
            return;
        }
        else
        {
            info.OnLost?.Invoke();
            if (info.IsQuiet && reply.Exception == ResponseException.None)
                return;
        }
        NetworkError(reply.Result, reply.Exception);
    }

    /// <summary>
    /// Runs the receiver. Its errors don't stop the queue, and the player is told of a reply that can't be read.
    /// </summary>
    void Receive(RequestInfo info, ResponsePacket reply)
    {
        try
        {
            info.OnComplete?.Invoke(reply.Body ?? "");
        }
        catch (JsonException error)
        {
            Log.Warning($"The reply to {info.request.Protocol} can't be read: {error.Message}");
            info.OnLost?.Invoke();
            NetworkError(nameof(Result.SE_PacketError), ResponseException.None);
        }
        catch (Exception error)
        {
            Log.Error(error, $"The receiver of {info.request.Protocol}");
            info.OnLost?.Invoke();
        }
    }

    void TakeFailure(RequestInfo info, IExchange exchange)
    {
        if (exchange.IsBroken)
        {
            Log.Warning($"No connection to the game server: {exchange.Error}");
            // Without the address behind the error, which would make each error a new one.
            Service<IMilestones>.Found?.SendData("SocketError-" + exchange.Error.Split(" (")[0]);
        }
        if (info.MustArrive && !Json.TryRead(exchange.Text, out ResponsePacket _))
            OfferResend(info);
        else if (exchange.IsBroken)
        {
            resendReq = null;
            Ask(info, NotConnected, ResponseException.Relogin);
        }
        // The server may have done it already, so only the same request can safely be sent again.
        else if (!Json.TryRead(exchange.Text, out ResponsePacket reply))
            OfferResend(info);
        else
        {
            resendReq = reply.Exception == ResponseException.Resend ? info : null;
            Ask(info, exchange.Error, reply.Exception);
        }
    }

    /// <summary>Repeats the request once by itself, then asks the player.</summary>
    void TakeTimeOut(RequestInfo info, IExchange exchange)
    {
        exchange.Abort();
        if (info.RetryCount > 0)
            RetryRequest(info);
        else
            OfferResend(info);
    }

    /// <summary>Puts a request back at the head of the queue, with the number it had.</summary>
    void RetryRequest(RequestInfo info)
    {
        info.RetryCount--;
        info.Active = false;
        _requestList.Insert(0, info);
    }

    void OfferResend(RequestInfo info)
    {
        resendReq = info;
        Ask(info, info.MustArrive ? NotSent : Late, ResponseException.Relogin);
    }

    /// <summary>Asks the player what to do, and holds the queue until then. If no box can ask, the request is given up.</summary>
    void Ask(RequestInfo about, string error, ResponseException followUp)
    {
        question = new Question(about, error, followUp);
        if (NetworkError(error, followUp))
            return;
        question = null;
        resendReq = null;
        TellLost(about);
    }

    /// <summary>
    /// Tells the asker that no reply will come. This waits for the next frame: <see cref="Request"/> may not have returned yet, and
    /// the asker sets <see cref="RequestInfo.OnLost"/> after it.
    /// </summary>
    void TellLost(RequestInfo lost) => After(0, lost, static it => it.OnLost?.Invoke());

    /// <summary>
    /// Asks the open question again if its box was closed without an answer, by the back key or with its scene.
    /// </summary>
    void AskAgain()
    {
        if (question is not { } open || Box is { IsOpen: true })
            return;
        // A request that waits for the network may go out by now.
        if (_requestList.Contains(open.About))
            question = null;
        else
            Ask(open.About, open.Error, open.FollowUp);
        NextRequest();
    }

    /// <summary>
    /// Tells the player that the network is missing, behind a message that is open already. While no box can do so, looks for the
    /// network every second.
    /// </summary>
    void TellNoNetwork(RequestInfo head)
    {
        if (IsFlying && !head.MustArrive)
        {
            _requestList.Remove(head);
            NetworkError(NoNetwork, ResponseException.Relogin);
            TellLost(head);
            return;
        }
        string error = head.MustArrive ? NotSent : NoNetwork;
        question = new Question(head, error, ResponseException.Relogin);
        if (NetworkError(error, ResponseException.Relogin))
            return;
        question = null;
        After(1, NextRequest);
    }
}

using System.Text;
using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The only road to the game server: requests queue and go out one at a time. A reply's pushed account parts, its receiver and the
/// follow-up of its result run in this order, before the next request goes out.
/// </summary>
public sealed partial class NetworkConnector : Component
{
    public const string Success = "Success";
    public const string None = "None";

    /// <summary>How requests travel. Tests put their own server here.</summary>
    public Func<string, byte[], IExchange> Post = static (url, body) => Http.Post(url, body);

    public Func<string, bool> IsReachable = Http.IsReachable;

    /// <summary>Queues a record under its type's name.</summary>
    /// <param name="valueLoading">
    /// The waiting sign shows while it is out. A second equal one is dropped until then: it comes from a second tap. What the game asks by
    /// itself goes without the sign.
    /// </param>
    /// <returns>The request; none when it was dropped.</returns>
    public RequestInfo? Request(string url, string packet, object data, Action<string>? onComplete, bool valueLoading)
    {
        string body = Json.Write(data);
        if (valueLoading && _requestList.Exists(it => it.IsLoading && it.Is(packet, body)))
            return null;
        if (question is not null && resendReq?.Is(packet, body) == true)
        {
            // The server may have done it: only the same request again is safe.
            AskAgain();
            return null;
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
        // Without a network the player is asked at once, before the caller could say that this one must arrive.
        var info = new RequestInfo(url, request, onComplete, valueLoading) { MustArrive = data is P_StageEnd };
        _requestList.Add(info);
        if (question is not null)
            AskAgain();
        else if (cor_net is not { IsRunning: true })
            NextRequest();
        return info;
    }

    /// <summary>Starts the head of the queue, unless the player has to decide something first.</summary>
    public void NextRequest()
    {
        if (question is not null || _requestList is not [{ Active: false } head, ..])
            return;
        if (!IsReachable(head.URL))
        {
            TellNoNetwork(head);
            return;
        }
        if (head.IsLoading)
            WaitingSign?.Show();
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

    // What the player is told when no answer has come. Both ask whether to try again.
    const string Late = "SE_Timeout";
    const string NotSent = "SE_ReportNotSent";

    // Time-outs count game seconds, so that a pause costs nobody a reply; but nothing waits for ever.
    const double LongestWait = 30;

    /// <summary>One attempt, looked at at the end of every frame.</summary>
    IEnumerator<Wait> DoRequest(RequestInfo info)
    {
        info.Active = true;
        var exchange = Post(info.URL, Encoding.UTF8.GetBytes(Json.Write(info.request)));
        float timer = 0;
        double since = Time.RealNow;
        while (!exchange.IsDone && timer < info.TimeOut && Time.RealNow - since < LongestWait)
        {
            yield return Wait.EndOfFrame;
            timer += Time.Delta;
        }
        _requestList.Remove(info);
        if (info.IsLoading)
            WaitingSign?.Hide();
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
            // Whatever went wrong with this one.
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
        NetworkManager.ins?.beforWindowInvenMove = null;
    }

    /// <summary>The pushed parts, the receiver, the parts that need the receiver first, then the follow-up.</summary>
    void RequestComplete(RequestInfo info, ResponsePacket reply)
    {
        if (
            reply.Result == Success
            && info.Reply is { } wanted
            && reply.Protocol is { Length: > 0 } came
            && came != wanted
        )
        {
            // What was asked has perhaps not been done, and nobody may take it for done.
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

    /// <summary>Whatever goes wrong in a receiver, the queue goes on; what can't be read is told to the player.</summary>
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
            ReportBroken(exchange.Error);
        }
        if (info.MustArrive && !Json.TryRead(exchange.Text, out ResponsePacket _))
            OfferResend(info);
        else if (exchange.IsBroken)
        {
            resendReq = null;
            Ask(info, "SE_Connect_Fail", ResponseException.Relogin);
        }
        // The server may have done it all the same: only the same request again is safe.
        else if (!Json.TryRead(exchange.Text, out ResponsePacket reply))
            OfferResend(info);
        else
        {
            resendReq = reply.Exception == ResponseException.Resend ? info : null;
            Ask(info, TextOf(exchange), reply.Exception);
        }
    }

    /// <summary>The first time it goes out again by itself.</summary>
    void TakeTimeOut(RequestInfo info, IExchange exchange)
    {
        exchange.Abort();
        if (info.RetryCount >= 1)
            RetryRequest(info);
        else
            OfferResend(info);
    }

    /// <summary>Puts a request back at the head, with the number it had.</summary>
    void RetryRequest(RequestInfo info)
    {
        info.RetryCount--;
        info.Active = false;
        _requestList.Insert(0, info);
    }

    /// <summary>Tells those who count such things that the connection broke.</summary>
    partial void ReportBroken(string error);

    void OfferResend(RequestInfo info)
    {
        resendReq = info;
        Ask(info, info.MustArrive ? NotSent : Late, ResponseException.Relogin);
    }

    /// <summary>Holds the queue until the player has decided. Where nobody can be asked, it goes on without the request.</summary>
    void Ask(RequestInfo about, string error, ResponseException followUp)
    {
        question = (about, error, followUp);
        if (NetworkError(error, followUp))
            return;
        (question, resendReq) = (null, null);
        about.OnLost?.Invoke();
    }

    /// <summary>A box can close without an answer: by the back key, or with its scene. The next request brings it up again.</summary>
    void AskAgain()
    {
        if (question is not var (about, error, followUp) || Box is { IsOpen: true })
            return;
        Ask(about, error, followUp);
        NextRequest();
    }

    /// <summary>The head waits for the network, and for as long as nobody can be told, looks again every second.</summary>
    void TellNoNetwork(RequestInfo head)
    {
        if (Box is { IsOpen: true })
            return;
        if (IsFlying && !head.MustArrive)
        {
            _requestList.Remove(head);
            Ask(head, nameof(PLAY_DATA.SM_NetworkConnectNot), ResponseException.Relogin);
            return;
        }
        string error = head.MustArrive ? NotSent : nameof(PLAY_DATA.SM_NetworkConnectNot);
        if (!NetworkError(error, ResponseException.Relogin))
            After(1, NextRequest);
    }
}

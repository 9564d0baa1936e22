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
    /// The waiting sign shows while it is out, and a second equal one is dropped until then: it comes from a second tap.
    /// </param>
    public void Request(string url, string packet, object data, Action<string>? onComplete, bool valueLoading)
    {
        var hub = NetworkManager.ins.OrNull();
        var request = new RequestPacket
        {
            Protocol = packet,
            Body = Json.Write(data),
            UserID = hub?.UserID,
            Token = hub?.SessionToken ?? "",
        };
        if (valueLoading && _requestList.Exists(it => it.request.Protocol == packet && it.request.Body == request.Body))
            return;
        request.Seq = ++reqCnt;
        _requestList.Add(new RequestInfo(url, request, onComplete, valueLoading));
        if (question is not null)
            AskAgain();
        else if (cor_net is not { IsRunning: true })
            NextRequest();
    }

    /// <summary>Starts the head of the queue, unless the player has to decide first.</summary>
    public void NextRequest()
    {
        cor_net = null;
        if (question is not null || _requestList is not [var head, ..] || head.Active)
            return;
        if (!IsReachable(head.URL))
        {
            if (!NetworkError("", Utility.GetSystemString("SM_NetworkConnectNot"), ResponseException.Relogin))
                After(1, NextRequest);
            return;
        }
        reqInfo = head;
        if (head.IsLoading)
            WaitingSign?.Show();
        cor_net = StartRoutine(DoRequest(head));
    }

    protected override void OnCreated()
    {
        World.Destroy(ins?.Node);
        ins = this;
        Scenes.Keep(Node);
    }

    // Time-outs count game seconds, so that a pause costs nobody a reply; but nothing waits longer than this for ever.
    const double LongestWait = 30;

    static IWaitingSign? WaitingSign => PLAY_DATA.ins.OrNull()?.loading;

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
        WaitingSign?.Hide();
        if (exchange.IsGood)
        {
            resendReq = null;
            RequestComplete(info, exchange.Text);
            GoOn();
        }
        else if (exchange.IsDone)
            TakeFailure(info, exchange);
        else
        {
            exchange.Abort();
            if (info.RetryCount >= 1)
                RetryRequest(info);
            else
                OfferResend(info);
        }
    }
}

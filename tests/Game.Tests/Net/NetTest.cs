using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A hub and its queue, with a server that answers when the test says so.</summary>
public abstract class NetTest : GameTest
{
    internal readonly ScriptedServer Server = new();
    internal readonly TestBox Box = new();

    protected NetTest()
    {
        new Node("Registry").Add<PLAY_DATA>();
        Connector = new Node("Connector").Add<NetworkConnector>();
        Connector.Post = Server.Post;
        Connector.IsReachable = _ => Server.IsReachable;
        Connector.popup = Box;
        Hub = new Node("Hub").Add<NetworkManager>();
    }

    protected NetworkConnector Connector { get; }
    protected NetworkManager Hub { get; }

    /// <summary>A component of a screen, shown or hidden.</summary>
    protected static Component Screen(bool isShown = true)
    {
        var screen = new Node("Screen").Add<TestScreen>();
        screen.SetActive(isShown);
        return screen;
    }

    sealed class TestScreen : Component;
}

/// <summary>Keeps what it was sent, and answers the last of it.</summary>
sealed class ScriptedServer
{
    public readonly List<RequestPacket> Got = [];
    public bool IsReachable = true;

    public IExchange Post(string url, byte[] body)
    {
        Got.Add(Json.Read<RequestPacket>(System.Text.Encoding.UTF8.GetString(body)));
        return exchange = new Exchange();
    }

    public RequestPacket Last => Got[^1];

    /// <summary>The last request, if there is one and it is of this kind.</summary>
    public T? Asked<T>()
        where T : class => Got.Count > 0 && Last.Protocol == typeof(T).Name ? Json.Read<T>(Last.Body!) : null;

    public IEnumerable<string> Names => Got.Select(it => it.Protocol![4..]);

    /// <summary>Agrees, with a record and pushed parts.</summary>
    public void Agree(object record, params (RenewalType Part, object Value)[] pushed) =>
        Answer(
            new ResponsePacket
            {
                Result = "Success",
                Body = Json.Write(record),
                RenewalList = new(
                    pushed.Select(it => KeyValuePair.Create(it.Part.ToString(), (string?)Json.Write(it.Value)))
                ),
            }
        );

    public void Refuse(string result, ResponseException what = ResponseException.None) =>
        Answer(new ResponsePacket { Result = result, Exception = what });

    public void Answer(ResponsePacket reply, string error = "") => Answer(Json.Write(reply), error);

    public void Answer(string text, string error = "") =>
        (exchange.Text, exchange.Error, exchange.IsDone) = (text, error, true);

    public void Break(string error = "refused") =>
        (exchange.IsBroken, exchange.Error, exchange.IsDone) = (true, error, true);

    Exchange exchange = new();

    sealed class Exchange : IExchange
    {
        public bool IsDone { get; set; }
        public bool IsBroken { get; set; }
        public bool IsGood => IsDone && !IsBroken && Error.Length == 0;
        public string Error { get; set; } = "";
        public string Text { get; set; } = "";

        public void Abort() => IsDone = IsBroken = true;
    }
}

/// <summary>A message box whose buttons the test presses.</summary>
sealed class TestBox : IMessageBox
{
    public string Text = "";
    public bool IsOpen { get; private set; }

    public void Show(string str, Action? valueOK) => (Text, ok, cancel, IsOpen) = (str, valueOK, null, true);

    public void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes) =>
        (Text, ok, cancel, IsOpen) = (str, valueOK, valueCancel, true);

    public void PressOk() => Close(ok);

    public void PressCancel() => Close(cancel);

    /// <summary>Closes the box. Without an answer, this is what the back key does.</summary>
    public void Close(Action? answer = null)
    {
        IsOpen = false;
        Text = "";
        answer?.Invoke();
    }

    Action? ok;
    Action? cancel;
}

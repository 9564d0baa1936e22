namespace Vimra.Game;

/// <summary>What every request travels in.</summary>
public sealed class RequestPacket
{
    /// <summary>The name of the record that is carried; the server goes by it.</summary>
    public string? Protocol;

    /// <summary>The record as JSON text.</summary>
    public string? Body;
    public string? UserID;
    public string? Token;

    /// <summary>0 for the login, then one more each time. A repeated request keeps its number, so that the server does it once.</summary>
    public int Seq;
}

/// <summary>What every reply travels in.</summary>
public sealed class ResponsePacket
{
    /// <summary>"Success", or the key of the error's text.</summary>
    public string Result = "";
    public string? Protocol;
    public string? Body;

    /// <summary>Parts of the account that have changed: their <see cref="RenewalType"/> and their JSON text.</summary>
    public OrderedDictionary<string, string?>? RenewalList;
    public ResponseException Exception;
}

/// <summary>A request in the queue.</summary>
public sealed class RequestInfo(string url, RequestPacket request, Action<string>? onComplete, bool valueLoading)
{
    /// <summary>Seconds of game time that an attempt may take.</summary>
    public const float SERVER_TIMEOUT = 10;

    public readonly RequestPacket request = request;
    public readonly string URL = url;

    /// <summary>Gets the reply's body.</summary>
    public readonly Action<string>? OnComplete = onComplete;
    public float TimeOut = SERVER_TIMEOUT;

    /// <summary>How often it is still sent again without asking the player.</summary>
    public int RetryCount = 1;

    /// <summary>It is on its way.</summary>
    public bool Active;

    /// <summary>The waiting sign shows while it is on its way.</summary>
    public readonly bool IsLoading = valueLoading;

    /// <summary>Runs when it has come to nothing: the server has refused it, or it is given up.</summary>
    public Action? OnLost;

    /// <summary>What it tells happens only once, such as the end of a battle: without an answer the player may always try again.</summary>
    public bool MustArrive;

    /// <summary>The player hears nothing of a refusal.</summary>
    public bool IsQuiet;

    /// <summary>The record that the server answers with; none where anything will do.</summary>
    public string? Reply;

    /// <summary>Whether it asks for just this.</summary>
    public bool Is(string packet, string body) => request.Protocol == packet && request.Body == body;
}

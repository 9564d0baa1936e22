namespace Vimra.Game;

/// <summary>The envelope of every request.</summary>
public sealed class RequestPacket
{
    /// <summary>The type name of the record in <see cref="Body"/>, by which the server chooses the answer.</summary>
    public string? Protocol;

    /// <summary>The record as JSON text.</summary>
    public string? Body;

    /// <summary>The account; null for the login.</summary>
    public string? UserID;

    /// <summary>The token that the login has brought; empty for the login itself.</summary>
    public string? Token;

    /// <summary>
    /// 0 for the login, then one more each time. A repeated request keeps its number, so that the server does it once.
    /// </summary>
    public int Seq;
}

/// <summary>The envelope of every reply.</summary>
public sealed class ResponsePacket
{
    /// <summary>"Success", or the key of the error's text.</summary>
    public string Result = "";

    /// <summary>The type name of the record in <see cref="Body"/>.</summary>
    public string? Protocol;

    /// <summary>The record as JSON text; null after a refusal.</summary>
    public string? Body;

    /// <summary>Parts of the account that have changed: their <see cref="RenewalType"/> and their JSON text.</summary>
    public OrderedDictionary<string, string?>? RenewalList;

    /// <summary>The follow-up that the client offers.</summary>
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
    public Action<string>? OnComplete = onComplete;

    /// <summary>Seconds of game time until the request counts as lost.</summary>
    public float TimeOut = SERVER_TIMEOUT;

    /// <summary>How often the request may still be repeated without asking the player.</summary>
    public int RetryCount = 1;

    /// <summary>Whether the request is on its way.</summary>
    public bool Active;

    /// <summary>Whether the loading indicator shows while the request is on its way.</summary>
    public readonly bool IsLoading = valueLoading;

    /// <summary>Runs if the request fails: the server refuses it, its reply can't be used, or it is given up.</summary>
    public Action? OnLost;

    /// <summary>
    /// Whether the request must not be lost, such as the report of a battle. Without an answer the player can always try again.
    /// </summary>
    public bool MustArrive;

    /// <summary>Whether the player isn't told of a refusal.</summary>
    public bool IsQuiet;

    /// <summary>The type name of the expected reply; null if any reply will do.</summary>
    public string? Reply;

    /// <summary>Whether the request carries just this record.</summary>
    public bool Is(string packet, string body) => request.Protocol == packet && request.Body == body;
}

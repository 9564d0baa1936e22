using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The game's requests to the server, and the client's only copy of the account. Each feature has its requests in a file of its
/// own, named after it.
/// </summary>
public sealed partial class NetworkManager : Component
{
    /// <summary>
    /// Sends a record to the server. The receiver gets the record of the reply, and only runs if the server agreed.
    /// </summary>
    public RequestInfo? Send<TReply>(object record, Action<TReply>? receiver, bool valueLoading = true)
    {
        string packet = record.GetType().Name;
        var info = NetworkConnector.ins?.Request(AuthUrl, packet, record, Reader(receiver), valueLoading);
        info?.Reply = receiver is null ? null : typeof(TReply).Name;
        return info;
    }

    /// <summary>Sends a record whose reply is not needed, or only brings parts of the account.</summary>
    public void Send(object record, bool valueLoading = true) => Send<object>(record, null, valueLoading);

    protected override void OnCreated()
    {
        World.Destroy(ins?.Node);
        live = this;
        Scenes.Keep(Node);
    }

    static Action<string>? Reader<TReply>(Action<TReply>? receiver) =>
        receiver is null ? null : body => receiver(Json.Read<TReply>(body));
}

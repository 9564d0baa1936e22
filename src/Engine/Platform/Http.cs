using System.Net;
using System.Net.Http.Headers;
using System.Net.NetworkInformation;

namespace Vimra.Engine;

/// <summary>Requests over HTTP. Each gives an exchange at once, which is asked once a frame or waited for.</summary>
public static class Http
{
    public static HttpExchange Get(string address, IReadOnlyDictionary<string, string>? headers = null) =>
        Start(new HttpRequestMessage(HttpMethod.Get, ToUri(address)), headers);

    public static HttpExchange Post(string address, byte[] body, string type = "application/json")
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        return Start(new HttpRequestMessage(HttpMethod.Post, ToUri(address)) { Content = content });
    }

    /// <summary>Fetches a file of a known size to the disk, or what is still missing of it.</summary>
    public static FileDownload Download(string address, string path, long size) =>
        FileDownload.Start(ClientFor(ToUri(address)), ToUri(address), path, size);

    /// <summary>Whether a request makes sense. A server on this machine is always within reach.</summary>
    public static bool IsReachable(string address) =>
        !IsCut
        && (
            Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback
            || NetworkInterface.GetIsNetworkAvailable()
        );

    /// <summary>Whether all requests fail as if the cable were pulled out, for runs that show what players see then.</summary>
    public static bool IsCut { get; set; }

    /// <summary>Why an exchange has failed, in a few words.</summary>
    internal static string FaultOf(Exception error) =>
        error switch
        {
            // A connection that isn't made in time ends like one that is given up, but for this.
            OperationCanceledException { InnerException: TimeoutException late } => late.Message,
            OperationCanceledException => "Aborted",
            _ => error.Message,
        };

    // Invalid addresses become one that can't be reached, so that the exchange fails like any other.
    static Uri ToUri(string address) =>
        !IsCut && Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : new Uri("none:");

    static HttpExchange Start(HttpRequestMessage request, IReadOnlyDictionary<string, string>? headers = null) =>
        HttpExchange.Start(ClientFor(request.RequestUri!), request, headers);

    // A system's proxy would look for the local server on the proxy's machine.
    static HttpClient ClientFor(Uri address) => address.IsLoopback ? near : far;

    static readonly HttpClient near = Client(usesProxy: false),
        far = Client(usesProxy: true);

    static HttpClient Client(bool usesProxy) =>
        new(
            new SocketsHttpHandler
            {
                AllowAutoRedirect = false,
                AutomaticDecompression = DecompressionMethods.All,
                ConnectTimeout = TimeSpan.FromSeconds(30),
                UseProxy = usesProxy,
            }
        )
        {
            // The caller decides how long it waits.
            Timeout = Timeout.InfiniteTimeSpan,
        };
}

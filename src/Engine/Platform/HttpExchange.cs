using System.Text;

namespace Vimra.Engine;

/// <summary>
/// A request and its reply. It is done when the reply is whole, or when the exchange has failed or was aborted.
/// </summary>
public interface IExchange : ILoad
{
    /// <summary>Whether no reply came, because there was no connection or it broke.</summary>
    bool IsBroken { get; }

    /// <summary>Whether a reply has come that reports no fault.</summary>
    bool IsGood { get; }

    /// <summary>The fault, in a few words; empty if there was none.</summary>
    string Error { get; }

    string Text { get; }

    /// <summary>Gives the exchange up, which is then done and broken.</summary>
    void Abort();
}

/// <summary>A request over HTTP and its reply.</summary>
public sealed class HttpExchange : IExchange
{
    /// <summary>Longer replies are given up. Compressed ones count at their full length.</summary>
    public const int MostBytes = 32 << 20;

    public bool IsDone { get; private set; }

    public bool IsBroken { get; private set; }

    /// <summary>The reply's status; 0 while there is none.</summary>
    public int Status { get; private set; }

    public bool IsGood => IsDone && !IsBroken && Status is >= 200 and < 300;

    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Bytes that have come so far.</summary>
    public long Received => Interlocked.Read(ref received);

    public void Abort() => stop.Cancel();

    readonly CancellationTokenSource stop = new();
    long received;

    internal static HttpExchange Start(
        HttpClient client,
        HttpRequestMessage request,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
            request.Headers.TryAddWithoutValidation(name, value);
        var it = new HttpExchange();
        BackgroundJobs.Run(() => it.Run(client, request), () => it.IsDone = true);
        return it;
    }

    async Task Run(HttpClient client, HttpRequestMessage request)
    {
        try
        {
            using var reply = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
            using var body = new MemoryStream();
            using (var stream = await reply.Content.ReadAsStreamAsync(stop.Token))
            {
                byte[] part = new byte[64 << 10];
                int count;
                while ((count = await stream.ReadAsync(part, stop.Token)) > 0)
                {
                    if (body.Length + count > MostBytes)
                        throw new InvalidDataException("The reply is too long.");
                    body.Write(part, 0, count);
                    Interlocked.Add(ref received, count);
                }
            }
            Bytes = body.ToArray();
            Status = (int)reply.StatusCode;
            if (!reply.IsSuccessStatusCode)
                Error = $"{Status} {reply.ReasonPhrase}";
        }
        catch (Exception error)
        {
            IsBroken = true;
            Error = Http.FaultOf(error);
        }
        finally
        {
            request.Dispose();
        }
    }
}

using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vimra.Game.Tests;

/// <summary>Answers questions by the last part of their path; others don't exist.</summary>
internal sealed class PlatformServer : IDisposable
{
    public readonly Dictionary<string, string> Texts = [];

    public string Home => $"http://{listener.LocalEndpoint}";

    public PlatformServer()
    {
        listener.Start();
        Task.Run(async () =>
        {
            while (true)
            {
                using var client = await listener.AcceptTcpClientAsync();
                try
                {
                    await Answer(client.GetStream());
                }
                catch (IOException)
                {
                    // The game has given up this question.
                }
                catch (Exception error)
                {
                    faults.Enqueue(error);
                }
            }
        });
    }

    /// <summary>Stops the server. Fails if it could not answer a question because of a fault of its own.</summary>
    public void Dispose()
    {
        listener.Dispose();
        Assert.Empty(faults);
    }

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<Exception> faults = [];

    async Task Answer(NetworkStream stream)
    {
        using var reader = new StreamReader(stream, leaveOpen: true);
        // A connection can also be closed without a question.
        if (await reader.ReadLineAsync() is not { } asked)
            return;
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }
        bool isKnown = Texts.TryGetValue(asked.Split(' ')[1].Split('/')[^1], out string? text);
        byte[] body = Encoding.UTF8.GetBytes(text ?? "");
        string head =
            $"HTTP/1.1 {(isKnown ? "200 OK" : "404 Not Found")}\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
        await stream.WriteAsync(body);
    }
}

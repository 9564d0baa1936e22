using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vimra.Game.Tests;

/// <summary>Hands out one file, also in parts, and hangs up in the middle where a test wants it.</summary>
internal sealed class FileServer : IDisposable
{
    /// <summary>The bytes after which the server hangs up in the midst of an answer.</summary>
    public int BreakAfter { get; set; } = int.MaxValue;

    /// <summary>The first byte that each request has asked for.</summary>
    public List<int> Starts { get; } = [];

    public string Address => $"http://{listener.LocalEndpoint}/file";

    public FileServer(byte[] content)
    {
        listener.Start();
        Task.Run(async () =>
        {
            while (true)
            {
                using var client = await listener.AcceptTcpClientAsync();
                try
                {
                    await Answer(client.GetStream(), content);
                }
                catch (IOException)
                {
                    // The game has given up this request.
                }
                catch (Exception error)
                {
                    faults.Enqueue(error);
                }
            }
        });
    }

    /// <summary>Stops the server. Fails if it could not answer a request because of a fault of its own.</summary>
    public void Dispose()
    {
        listener.Dispose();
        Assert.Empty(faults);
    }

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<Exception> faults = [];

    async Task Answer(NetworkStream stream, byte[] content)
    {
        using var reader = new StreamReader(stream, leaveOpen: true);
        int start = 0;
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            if (line.StartsWith("Range: bytes="))
                start = int.Parse(line["Range: bytes=".Length..^1]);
        Starts.Add(start);
        string head =
            start == 0
                ? "HTTP/1.1 200 OK\r\n"
                : $"HTTP/1.1 206 Partial Content\r\nContent-Range: bytes {start}-{content.Length - 1}/{content.Length}\r\n";
        await stream.WriteAsync(
            Encoding.ASCII.GetBytes($"{head}Connection: close\r\nContent-Length: {content.Length - start}\r\n\r\n")
        );
        await stream.WriteAsync(content.AsMemory(start, Math.Min(BreakAfter, content.Length - start)));
    }
}

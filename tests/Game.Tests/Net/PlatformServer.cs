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
                await Answer(client.GetStream());
            }
        });
    }

    public void Dispose() => listener.Dispose();

    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    async Task Answer(NetworkStream stream)
    {
        using var reader = new StreamReader(stream, leaveOpen: true);
        string asked = await reader.ReadLineAsync() ?? "";
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }
        bool isKnown = Texts.TryGetValue(asked.Split(' ')[1].Split('/')[^1], out string? text);
        byte[] body = Encoding.UTF8.GetBytes(text ?? "");
        string head =
            $"HTTP/1.1 {(isKnown ? "200 OK" : "404 Not Found")}\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
        await stream.WriteAsync(body);
    }
}

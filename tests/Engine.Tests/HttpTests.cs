/*
 * Checks how an exchange ends: with a reply, an error code, an abort, no connection or too long a
 * reply. Most tests start a small server on a free port of this machine, send a request and pass
 * the exchange to Finish. The work happens in the background, so Finish waits for it and steps a
 * frame before anything is read.
 */
using System.IO.Compression;
using System.Net;
using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>Exchanges with web servers.</summary>
public sealed class HttpTests : EngineTest
{
    // The system has a proxy, which must not be asked for this machine's own server.
    static HttpTests() => HttpClient.DefaultProxy = new WebProxy("127.0.0.1", FreePort());

    /// <summary>Starts a server on this machine that answers with its own method, until it is disposed of.</summary>
    static HttpListener StartServer(out string address, Func<HttpListenerContext, Task> answer)
    {
        var server = new HttpListener();
        address = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        // Requests are answered one after another. When the server is disposed of, the waiting
        // call throws, which ends the loop. The task is discarded, so that error doesn't reach the
        // test.
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
                await answer(await server.GetContextAsync());
        });
        return server;
    }

    /// <summary>Waits for the end of an exchange.</summary>
    static HttpExchange Finish(HttpExchange exchange)
    {
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Step();
        return exchange;
    }

    /// <summary>Sends "Hello" to a server that repeats what it hears, with a status.</summary>
    static HttpExchange SayHello(int status)
    {
        // The server lives until this method returns, and Finish has by then waited for the reply.
        using var server = StartServer(
            out string address,
            async context =>
            {
                string body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
                context.Response.StatusCode = status;
                context.Response.Close(Encoding.UTF8.GetBytes("re: " + body), false);
            }
        );
        Assert.True(Http.IsReachable(address));
        return Finish(Http.Post(address, "Hello"u8.ToArray()));
    }

    [Fact]
    public void A_reply_is_good_and_has_its_text()
    {
        var exchange = SayHello(status: 200);
        Assert.True(exchange.IsGood);
        Assert.Equal("re: Hello", exchange.Text);
    }

    [Fact]
    public void An_error_code_is_neither_good_nor_a_broken_connection()
    {
        var exchange = SayHello(status: 500);
        Assert.False(exchange.IsGood);
        // A reply did arrive, so only its status speaks against it.
        Assert.False(exchange.IsBroken);
        Assert.Equal(500, exchange.Status);
    }

    [Fact]
    public void An_exchange_that_is_aborted_is_broken()
    {
        // The server takes the request but never answers, so the exchange can't end before it is
        // aborted.
        using var server = StartServer(out string address, static _ => Task.CompletedTask);
        var exchange = Http.Get(address);
        exchange.Abort();
        Assert.True(Finish(exchange).IsBroken);
        Assert.Equal("Aborted", exchange.Error);
    }

    [Fact]
    public void An_exchange_with_a_server_that_is_out_of_reach_was_not_aborted()
    {
        // The connection never comes about, so the timeout of 1 millisecond ends it. HttpClient
        // reports that as a cancellation, much like an abort, and the error must still tell the
        // two apart.
        using var client = new HttpClient(
            new SocketsHttpHandler
            {
                UseProxy = false,
                ConnectTimeout = TimeSpan.FromMilliseconds(1),
                ConnectCallback = static async (_, stop) =>
                {
                    await Task.Delay(Timeout.Infinite, stop);
                    // Never reached, as the endless delay ends only by cancellation, but the
                    // callback has to return a stream.
                    return Stream.Null;
                },
            }
        );
        var exchange = Finish(HttpExchange.Start(client, new HttpRequestMessage(HttpMethod.Get, "http://127.0.0.1/")));
        Assert.True(exchange.IsBroken);
        Assert.Contains("connection", exchange.Error);
    }

    [Fact]
    public void An_exchange_with_nobody_is_broken_and_tells_why()
    {
        // The port was free a moment ago, so nobody listens there and the connection is refused.
        var exchange = Finish(Http.Get($"http://127.0.0.1:{FreePort()}/"));
        Assert.True(exchange.IsBroken);
        // The words come from the system and may differ, so only their presence is checked.
        Assert.NotEmpty(exchange.Error);
    }

    [Fact]
    public void A_small_reply_that_unpacks_to_a_vast_one_is_given_up()
    {
        const int Part = 1 << 20;
        using var server = StartServer(
            out string address,
            static context =>
            {
                context.Response.AddHeader("Content-Encoding", "gzip");
                using var packed = new MemoryStream();
                // The packer must be closed before the bytes are taken, because it writes the end
                // of the gzip data only then. The loop writes one part more than fits: for a limit
                // of 8 parts it would write 9. Being all zeros, they pack into very little, so
                // only a count of the unpacked bytes can find the excess.
                using (var packer = new GZipStream(packed, CompressionLevel.Fastest))
                    for (int i = 0; i <= HttpExchange.MostBytes / Part; i++)
                        packer.Write(new byte[Part]);
                context.Response.Close(packed.ToArray(), false);
                return Task.CompletedTask;
            }
        );
        var exchange = Finish(Http.Get(address));
        Assert.True(exchange.IsBroken);
        Assert.Equal("The reply is too long.", exchange.Error);
    }

    static int FreePort()
    {
        // Port 0 lets the system choose one that is free. The probe closes on return, so that a
        // server can take the port.
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

using System.IO.Compression;
using System.Net;
using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>Exchanges with web servers.</summary>
public sealed class HttpTests : EngineTest
{
    // The system has a proxy, which must not be asked for this machine's own server.
    static HttpTests() => HttpClient.DefaultProxy = new WebProxy("127.0.0.1", FreePort());

    [Fact]
    public void An_exchange_tells_replies_error_codes_and_broken_connections_apart()
    {
        using var server = new HttpListener();
        string address = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var context = await server.GetContextAsync();
                string body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
                context.Response.StatusCode = body == "bad" ? 500 : 200;
                if (body != "never")
                    context.Response.Close(Encoding.UTF8.GetBytes("re: " + body), false);
            }
        });
        HttpExchange Send(string body) => Http.Post(address, Encoding.UTF8.GetBytes(body));

        HttpExchange good = Send("good"),
            bad = Send("bad"),
            never = Send("never"),
            nobody = Http.Get($"http://127.0.0.1:{FreePort()}/");
        never.Abort();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Step();
        server.Stop();
        Assert.Equal((true, 200, "re: good"), (good.IsGood, good.Status, good.Text));
        Assert.Equal((false, false, 500), (bad.IsGood, bad.IsBroken, bad.Status));
        Assert.True(never.IsBroken && nobody.IsBroken && nobody.Error.Length > 0);
        Assert.True(Http.IsReachable(address));
    }

    [Fact]
    public void A_small_reply_that_unpacks_to_a_vast_one_is_given_up()
    {
        using var server = new HttpListener();
        string address = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        _ = Task.Run(async () =>
        {
            var context = await server.GetContextAsync();
            context.Response.AddHeader("Content-Encoding", "gzip");
            using var packed = new MemoryStream();
            using (var packer = new GZipStream(packed, CompressionLevel.Fastest))
                for (int i = 0; i <= HttpExchange.MostBytes >> 20; i++)
                    packer.Write(new byte[1 << 20]);
            context.Response.Close(packed.ToArray(), false);
        });
        var exchange = Http.Get(address);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Step();
        Assert.Equal((true, "The reply is too long."), (exchange.IsBroken, exchange.Error));
    }

    static int FreePort()
    {
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

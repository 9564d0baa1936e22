using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The game's own small server, which starts with the game. It answers requests, and hands out packages and the configuration
/// that clients need before the login. Only this machine can reach it.
/// </summary>
public sealed class LocalServer : IDisposable
{
    /// <summary>The address of the server, such as "http://127.0.0.1:40123".</summary>
    public string Home { get; }

    /// <summary>The address for requests.</summary>
    public string Address => Home + Launching.GamePath;

    /// <summary>The address of the pictures.</summary>
    public string Images => $"{Home}{Launching.PackagePath}/images/";

    /// <param name="data">The folder of the accounts.</param>
    /// <param name="packages">The folder of the packages that clients download.</param>
    /// <exception cref="PlatformNotSupportedException">This machine can't reach itself; the message can be shown to a player.
    /// </exception>
    public static LocalServer Start(string data, string packages) =>
        Start(data, packages, IPAddress.Loopback, IPAddress.IPv6Loopback);

    /// <param name="addresses">Where the server may listen. The first that this machine has is taken.</param>
    internal static LocalServer Start(string data, string packages, params IPAddress[] addresses) =>
        new(data, packages, FirstHere(addresses));

    /// <summary>Creates the sample player, and returns the id to log in with. The tables must be loaded.</summary>
    /// <param name="flagship">The record id of the ship that the lobby shows.</param>
    public string AddSamplePlayer(string flagship, bool isGuildMember = true)
    {
        SamplePlayer.Make(accounts, flagship, isGuildMember, handler.Clock());
        return SamplePlayer.Name;
    }

    /// <summary>
    /// Lets a player's account progress: clears the first stage, raises ships to their second grade, and sets the level.
    /// </summary>
    public void Advance(string player, int level)
    {
        var context = new RequestContext(accounts, accounts.Find(player), handler.Clock());
        context.Data.Level = level;
        foreach (var ship in context.Data.ShipList.Values.ToList())
            ShipAnswers.RaiseTo(context, ship, grade: 2);
        var first = Tables.dataStageGroup.m_GroupDic.Values.First();
        CampaignAnswers.ClearStage(context, Tables.dataStage.dicGroup[first.StageGroupID][0], stars: 1);
        accounts.Keep(context.Account);
        accounts.Store();
    }

    /// <summary>The file beside the folder of accounts with the ids of the locked ones, one in each line.</summary>
    public const string LockedFile = "locked.txt";

    /// <summary>Moves the server's clock on, for test runs that don't wait.</summary>
    public void MoveOn(TimeSpan time)
    {
        var before = handler.Clock;
        handler.Clock = () => before() + time;
    }

    /// <summary>Whether the server refuses all requests of players, for test runs.</summary>
    public bool IsRefusing
    {
        set => handler.IsRefusing = value;
    }

    /// <summary>Whether new players have opened their first case already, for test runs that begin behind the guides.</summary>
    public bool IsFirstCaseOpen
    {
        set => accounts.IsFirstCaseOpen = value;
    }

    /// <summary>Whether the game's own pilots take part.</summary>
    public bool HasBots
    {
        set => handler.HasBots = value;
    }

    /// <summary>Tests set their own clock.</summary>
    internal Func<DateTime> Clock
    {
        set => handler.Clock = value;
    }

    public void Dispose()
    {
        // Requests that the game will no longer answer aren't waited for.
        app.StopAsync(new CancellationToken(canceled: true)).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
        accounts.Dispose();
    }

    // In bytes. The longest requests, the reports of battles, are far smaller.
    const int LargestRequest = 1 << 20;

    readonly WebApplication app;
    readonly string events;
    readonly AccountStore accounts;
    readonly RequestHandler handler;

    LocalServer(string data, string packages, IPAddress address)
    {
        events = Path.Combine(data, "events.log");
        Task.Run(AccountStore.Prepare);
        accounts = new AccountStore(Path.Combine(data, "accounts"));
        handler = new RequestHandler(accounts, new LockedAccounts(Path.Combine(data, LockedFile)));
        // It would take the folder that the player stands in, which may be gone.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => Listen(options, address));
        app = builder.Build();
        app.Use(RefuseStrangers);
        app.UseStaticFiles(PackagesIn(packages));
        app.Run(Answer);
        app.StartAsync().GetAwaiter().GetResult();
        Home = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.Single();
    }

    static IPAddress FirstHere(IPAddress[] addresses) =>
        Array.Find(addresses, IsHere)
        ?? throw new PlatformNotSupportedException(
            "The game can't reach its own server, because this machine has no loopback network. "
                + "Please switch it on: neither 127.0.0.1 nor ::1 is there."
        );

    static bool IsHere(IPAddress address)
    {
        try
        {
            // With UDP this sends nothing. While the loopback network is off, its address can be taken but not reached.
            using var probe = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            probe.Bind(new IPEndPoint(address, 0));
            probe.Connect(probe.LocalEndPoint!);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    static void Listen(KestrelServerOptions options, IPAddress address)
    {
        options.Listen(address, 0);
        options.AddServerHeader = false;
        options.Limits.MaxRequestBodySize = LargestRequest;
    }

    /// <summary>Hands out the files of a folder, also in parts, and nothing outside it.</summary>
    static StaticFileOptions PackagesIn(string folder) =>
        new()
        {
            FileProvider = new PhysicalFileProvider(Directory.CreateDirectory(Path.GetFullPath(folder)).FullName),
            RequestPath = Launching.PackagePath,
            ServeUnknownFileTypes = true,
        };

    /// <summary>
    /// Refuses requests of pages in a browser, which could reach this server even under another host's name. Pages name an
    /// origin, the game doesn't.
    /// </summary>
    static Task RefuseStrangers(HttpContext context, RequestDelegate next)
    {
        string host = context.Request.Host.Host;
        bool isHere = host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);
        if (isHere && context.Request.Headers.Origin.Count == 0)
            return next(context);
        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    async Task Answer(HttpContext context)
    {
        string path = context.Request.Path.Value ?? "";
        if (HttpMethods.IsGet(context.Request.Method) && Launching.Answer(path, Home) is { } text)
            await Send(context, text);
        else if (
            !HttpMethods.IsPost(context.Request.Method)
            || path is not (Launching.GamePath or Launching.PingPath or Launching.HeartbeatPath or Launching.EventPath)
        )
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (path == Launching.PingPath)
            await Send(context, "{}");
        else if (!context.Request.HasJsonContentType())
            context.Response.StatusCode = StatusCodes.Status415UnsupportedMediaType;
        else if (path == Launching.EventPath)
            await Note(context);
        else if (path == Launching.HeartbeatPath)
            await Send(context, Json.Write(await handler.HandleHeartbeat(await ReadBody(context))));
        else
            await Send(context, Json.Write(await handler.Handle(await ReadBody(context))));
    }

    sealed class Milestone
    {
        public string name = "";
        public Dictionary<string, string> values = [];
    }

    /// <summary>Writes a milestone that a player has reached to a file, one in each line.</summary>
    async Task Note(HttpContext context)
    {
        if (Json.TryRead(await ReadBody(context), out Milestone it))
            lock (events)
                File.AppendAllText(events, Json.Write(it) + "\n");
        await Send(context, "{}");
    }

    static async Task<string> ReadBody(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        return await reader.ReadToEndAsync(context.RequestAborted);
    }

    static Task Send(HttpContext context, string text)
    {
        context.Response.ContentType = "application/json; charset=utf-8";
        return context.Response.WriteAsync(text);
    }
}

/*
 * Sends hand-made packets and plain web requests to the server, and checks that bad ones are
 * refused without harm to the account or to later requests. Packet wraps a record with the user
 * and token of the current login, so LogIn has to come before it, and the caller chooses the
 * number. Post sends the packet and returns the text of the reply, while StatusOf is for tests
 * that look at the status. Both rely on Wait, which lets the background jobs finish before a reply
 * is read.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Reflection;
using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Requests that no honest client sends, and honest ones that come twice.</summary>
public sealed class RequestTests : ServerTest
{
    // The number of a request that comes after all that the login has sent.
    const int Next = 10;

    [Fact]
    public void A_request_that_comes_twice_is_done_once_and_has_the_same_reply()
    {
        LogIn();
        var request = Packet(new C2S_ChargeMoney(), Next);
        string first = Post(request);
        Assert.Contains("\"Success\"", first);
        Assert.Equal(first, Post(request));
        // Brings the client's own count up to the number used by hand, since the server refuses
        // numbers that lie behind.
        Connector.reqCnt = Next;
        Assert.Equal(1, AccountOnServer().DailyData.MoneyCharge);
    }

    [Fact]
    public void A_request_with_the_number_of_another_one_is_refused()
    {
        LogIn();
        Post(Packet(new C2S_ChargeMoney(), Next));
        // A number that was used stands for one request only: another protocol under it is refused
        // instead of getting the stored reply. The number before it is refused too.
        Assert.Contains(nameof(Result.SE_PacketError), Post(Packet(new C2S_ServerTime(), Next)));
        Assert.Contains(nameof(Result.SE_PacketError), Post(Packet(new C2S_ChargeMoney(), Next - 1)));
    }

    [Fact]
    public void A_request_that_the_disk_has_stopped_can_be_sent_again()
    {
        LogIn();
        var request = Packet(new C2S_ChargeMoney(), Next);
        // The clock is read while a request is handled, so throwing here breaks it off with the
        // kind of error that a disk gives.
        Server.Clock = static () => throw new IOException("on purpose");
        Assert.Contains(nameof(ResponseException.Resend), Post(request));
        SetClock(Now);
        // The same packet with the same number succeeds now, so the failed attempt has neither
        // used up the number nor left an error as its stored reply.
        Assert.Contains("\"Success\"", Post(request));
    }

    [Fact]
    public void A_request_with_a_wrong_token_is_refused()
    {
        LogIn();
        var request = Packet(new C2S_ServerTime(), Next);
        request.Token = "x" + request.Token![1..];
        Assert.Contains(nameof(Result.SE_TokenError), Post(request));
        // A request without a user gets the same refusal and does not end in an internal error.
        request.UserID = null;
        Assert.Contains(nameof(Result.SE_TokenError), Post(request));
    }

    [Fact]
    public void A_request_that_the_server_does_not_know_is_refused()
    {
        LogIn();
        var request = Packet(new C2S_ServerTime(), Next);
        // Only the name is changed; user, token and number stay valid, so the refusal can only
        // come from the unknown protocol.
        request.Protocol = "C2S_Nonsense";
        Assert.Contains(nameof(Result.SE_InvalidProtocol), Post(request));
    }

    [Fact]
    public void A_request_that_a_form_of_a_web_page_could_send_is_refused()
    {
        // Browsers let a page send text/plain to another site without asking that site first,
        // which is why the type alone must lead to a refusal.
        Assert.Equal(
            HttpStatusCode.UnsupportedMediaType,
            StatusOf(Http.Post(Server.Address, "{}"u8.ToArray(), "text/plain"))
        );
    }

    [Theory]
    [InlineData("Host", "example.com")]
    [InlineData("Origin", "http://example.com")]
    public void A_request_from_a_web_page_is_refused(string header, string value)
    {
        var headers = new Dictionary<string, string> { [header] = value };
        // The same path answers OK without these headers, as the test of loopback addresses shows,
        // so it is the header that causes the refusal.
        Assert.Equal(HttpStatusCode.Forbidden, StatusOf(Http.Get(Server.Home + "/launching", headers)));
    }

    [Fact]
    public void Changes_by_a_request_are_undone_when_it_is_refused()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.MaterialBox, 1));
        LogIn();
        // The whole account is compared as text, so a leftover of the opened box would show
        // wherever it is kept.
        var before = Json.Write(Ask<S2C_UserData>(new C2S_UserData()).UserData);
        // The first box has been opened when the second one turns out to be none.
        var use = new C2S_UseItem
        {
            UseItemList = new()
            {
                [$"{Ids.MaterialBox}"] = new() { Stack = 1 },
                ["?"] = new() { Stack = 1 },
            },
        };
        AssertRefused(use, Result.SE_DataMismatchItem);
        Assert.Equal(before, Json.Write(Ask<S2C_UserData>(new C2S_UserData()).UserData));
    }

    /// <summary>All requests of the game, with the same claim in each of their fields.</summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("1", 1)]
    [InlineData("9999", -1)]
    [InlineData("?", int.MaxValue)]
    public void Each_request_is_answered_or_refused_whatever_it_claims(string text, int number)
    {
        // Gives the player a guild, so that requests about guilds have one to work on.
        Prepare(static context => GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Accept));
        LogInFarOn();
        // Each request needs a fresh number. With a repeated one the server would refuse the
        // packet itself, and the test would pass without reaching the code that answers it.
        int seq = 10;
        // Types are found by reflection, so a new request is covered as soon as its class exists.
        foreach (var type in typeof(C2S_Auth).Assembly.GetTypes())
        {
            // The last two are only parts of others.
            if (!type.Name.StartsWith("C2S_") || type == typeof(C2S_ShipData) || type == typeof(C2S_StageEndBase))
                continue;
            object record = Activator.CreateInstance(type)!;
            // Fields of a type that Claim does not cover keep the value from the constructor.
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
                field.SetValue(record, Claim(field.FieldType) ?? field.GetValue(record));
            string told = Post(Packet(record, ++seq));
            // The step of a guide carries another request, which is unknown here.
            bool isKnown = type == typeof(C2S_Tutorial) || !told.Contains(nameof(Result.SE_InvalidProtocol));
            // Any ordinary refusal is fine here; only an internal error or an unknown protocol
            // fails, and the message names the type.
            Assert.True(isKnown && !told.Contains(nameof(Result.SE_SystemError)), type.Name);
        }

        // Returns null for types that it does not cover. For the row with -1, an int is -1, a bool
        // is false, and an enum gets the value -1 even if it has no such name.
        object? Claim(Type type) =>
            type == typeof(string) ? text
            : type == typeof(int) ? number
            : type == typeof(bool) ? number > 0
            : type.IsEnum ? Enum.ToObject(type, number)
            : type == typeof(List<string>) ? new List<string> { text }
            : type == typeof(List<int>) ? new List<int> { number }
            : null;
    }

    /// <summary>A report decides what a battle pays, and parts of it stay in the account.</summary>
    [Theory]
    [InlineData("""{"RecordID":"111001","ShipList":null}""")]
    [InlineData("""{"RecordID":"111001","ShipList":{"11":null}}""")]
    [InlineData(
        """{"RecordID":"111001","Clear":true,"DestroyList":{"1":2000000000},"DropItemList":{"1_1":2000000000}}"""
    )]
    [InlineData("""{"RecordID":"111001","Clear":true,"DestroyList":{"1":2000000000,"2":2000000000}}""")]
    [InlineData("""{"RecordID":"111001","AttackedList":[-1]}""")]
    [InlineData("""{"RecordID":"111001","playTime":"NaN"}""")]
    [InlineData("""{"RecordID":"111001","playTime":1e99}""")]
    public void Impossible_reports_of_a_battle_are_refused(string report)
    {
        LogIn();
        StartFirstStage();
        var request = Packet(new C2S_StageEnd(), Next);
        // The text replaces the body as it stands, because some reports could not be written from
        // a record. Two counts of 2,000,000,000 each fit an int, but their sum of 4,000,000,000
        // does not.
        request.Body = report;
        Assert.Contains(nameof(Result.SE_PacketError), Post(request));
        // The account must still load after the refusal.
        LogIn();
    }

    [Theory]
    [InlineData("""{"name":"first_win","values":{"level":"2"}}""", 1)]
    [InlineData("""{"name":"\ud800"}""", 0)]
    [InlineData("[", 0)]
    public void Only_milestones_are_kept(string sent, int kept)
    {
        // The sender is told OK even when nothing is kept. The second row holds half of a
        // surrogate pair, and the third is unfinished JSON.
        Assert.Equal(HttpStatusCode.OK, StatusOf(Http.Post(Server.Home + "/events", Encoding.UTF8.GetBytes(sent))));
        string file = Path.Combine(Folder, "events.log");
        // A missing file counts as no lines, since the log need not exist before something is
        // kept.
        Assert.Equal(kept, File.Exists(file) ? File.ReadAllLines(file).Length : 0);
    }

    [Fact]
    public void An_endless_request_is_cut_off()
    {
        LogIn();
        // 2 << 20 makes 2,097,152 characters, so the body is a little over 2 MiB.
        var request = Packet(new C2S_Message { Message = new string('x', 2 << 20) }, Next);
        var exchange = Wait(Http.Post(Server.Address, Encoding.UTF8.GetBytes(Json.Write(request))));
        // The connection may break before the client has read the reply.
        Assert.True(
            exchange.IsBroken || exchange.Status == (int)HttpStatusCode.RequestEntityTooLarge,
            $"The status is {exchange.Status}."
        );
        LogIn();
    }

    /// <summary>Writes a package, and returns the address of its folder on the server.</summary>
    string WritePackage(string name, string text)
    {
        string folder = Path.Combine(Folder, "packages", "csv");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, name), text);
        return Server.Home + "/packages/csv/";
    }

    [Fact]
    public void Packages_can_be_fetched_in_parts()
    {
        string home = WritePackage("a.pack", "0123456789");
        // Both ends of a range are included, so 2-4 means three bytes.
        var part = Wait(Http.Get(home + "a.pack", new Dictionary<string, string> { ["Range"] = "bytes=2-4" }));
        Assert.Equal((int)HttpStatusCode.PartialContent, part.Status);
        Assert.Equal("234", part.Text);
    }

    [Theory]
    [InlineData("../../secret.json")]
    [InlineData("%2e%2e/%2e%2e/secret.json")]
    [InlineData("..%2f..%2fsecret.json")]
    public void No_file_outside_the_packages_can_be_fetched(string path)
    {
        string home = WritePackage("a.pack", "");
        // The file lies two folders above the csv folder, just where the paths point. A reply of
        // NotFound therefore does not come from a missing file.
        File.WriteAllText(Path.Combine(Folder, "secret.json"), "{}");
        Assert.Equal(HttpStatusCode.NotFound, StatusOf(Http.Get(home + path)));
    }

    [Fact]
    public void A_machine_with_one_loopback_address_reaches_the_server_there()
    {
        // This address is reserved for documentation, so no machine is expected to have it, and a
        // server cannot listen there.
        var nowhere = IPAddress.Parse("192.0.2.1");
        string packages = Path.Combine(Folder, "packages");
        Assert.Throws<PlatformNotSupportedException>(() => LocalServer.Start(Folder, packages, nowhere));
        // Some machines have switched IPv6 off.
        var here = NetworkInterface
            .GetAllNetworkInterfaces()
            .SelectMany(static it => it.GetIPProperties().UnicastAddresses)
            .Select(static it => it.Address)
            .Where(IPAddress.IsLoopback);
        foreach (var address in here)
        {
            // The unusable address comes first, so the server has to go on to the next one. Each
            // server is disposed before the next address is tried.
            using var server = LocalServer.Start(Folder, packages, nowhere, address);
            // Addresses are compared after parsing, because a host with IPv6 is written in
            // brackets.
            Assert.Equal(address, IPAddress.Parse(new Uri(server.Home).Host));
            Assert.Equal(HttpStatusCode.OK, StatusOf(Http.Get(server.Home + "/launching")));
        }
    }

    RequestPacket Packet(object record, int seq) =>
        new()
        {
            Protocol = record.GetType().Name,
            Body = Json.Write(record),
            UserID = Hub.UserID,
            Token = Hub.SessionToken,
            Seq = seq,
        };

    string Post(RequestPacket request) =>
        Wait(Http.Post(Server.Address, Encoding.UTF8.GetBytes(Json.Write(request)))).Text;

    static HttpStatusCode StatusOf(HttpExchange exchange) => (HttpStatusCode)Wait(exchange).Status;

    /// <summary>
    /// Runs the background jobs until they are done, and fails the test if that takes more than 20
    /// seconds. It returns the same exchange, now filled in.
    /// </summary>
    static HttpExchange Wait(HttpExchange exchange)
    {
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        return exchange;
    }
}

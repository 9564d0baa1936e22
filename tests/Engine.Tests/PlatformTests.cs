/*
 * Checks what joins the engine to the system: settings, window events, reminders, the log, file
 * writes, web requests, assets and opened addresses. Most tests work on real files in a folder of
 * their own, or on a small web server on this machine. Work that runs in the background is waited
 * for with BackgroundJobs.Wait, and then Step runs the frame in which its results are handed over.
 * Much of the state belongs to the whole process, so tests that change it put it back.
 */
using System.IO.Compression;
using System.Net;
using System.Text;

namespace Vimra.Engine.Tests;

public sealed class PlatformTests : EngineTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has an empty folder.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("vimra-test").FullName;

    // The system has a proxy, which must not be asked for this machine's own server.
    static PlatformTests() => HttpClient.DefaultProxy = new WebProxy("127.0.0.1", FreePort());

    public override void Dispose()
    {
        base.Dispose();
        // The shared settings are taken off their file before the folder that holds it is deleted.
        Preferences.Open(null);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Preferences_survive_a_restart_and_a_damaged_file_costs_only_itself()
    {
        string file = Path.Combine(folder, "settings.json");
        Preferences.Open(file);
        Preferences.Set("volume", 0.3f);
        Preferences.Set("count", 7);
        Preferences.Set("name", "Zoë \"한\"");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Preferences.Set("seen gone", 1);
        // DeleteAll goes by a part of the key, so "gone" also removes "seen gone".
        Preferences.DeleteAll("gone");
        Assert.False(Preferences.Has("seen gone"));
        // The frame writes the settings to disk; opening the file again then stands for a restart.
        Step();
        Preferences.Open(file);
        Assert.Equal(
            (0.3f, 7, "Zoë \"한\"", false),
            (
                Preferences.GetFloat("volume"),
                Preferences.GetInt("count"),
                Preferences.GetString("name"),
                Preferences.Has("gone")
            )
        );
        // The text breaks off inside a value, so the file can't be read. The defaults then apply,
        // WereLost tells it, and the damaged file is kept under another name.
        File.WriteAllText(file, "{\"volume\": \"0.");
        Preferences.Open(file);
        Assert.Equal((5, true), (Preferences.GetInt("count", 5), Preferences.WereLost));
        Assert.True(File.Exists(file + ".damaged"));
        // After the damage, settings are kept under the old name again.
        Preferences.Set("count", 6);
        Step();
        Preferences.Open(file);
        Assert.Equal(6, Preferences.GetInt("count"));
        // This file is sound but holds values of other kinds. The bare number is read as 8, while
        // the null and the object count as missing, so the default "Ann" comes back and nothing is
        // reported as lost.
        File.WriteAllText(file, """{"count":8,"name":null,"volume":{},"last":"x"}""");
        Preferences.Open(file);
        Assert.Equal(
            (8, "Ann", "x", false),
            (
                Preferences.GetInt("count"),
                Preferences.GetString("name", "Ann"),
                Preferences.GetString("last"),
                Preferences.WereLost
            )
        );
    }

    [Fact]
    public void What_is_set_as_the_game_ends_is_kept()
    {
        string file = Path.Combine(folder, "last.json");
        Preferences.Open(file);
        // Sets a value while the game is quitting. No step follows, so TellQuitting itself must
        // write the file, and only after its listeners have run.
        static void Note() => Preferences.Set("seen", 7);
        App.Quitting += Note;
        App.TellQuitting();
        App.Quitting -= Note;
        Assert.Contains("seen", File.ReadAllText(file));
    }

    [Fact]
    public void A_window_that_is_put_away_and_comes_back_tells_each_once()
    {
        var told = new List<string>();
        void Leave() => told.Add("away");
        void Return() => told.Add("back");
        App.Paused += Leave;
        App.Resumed += Return;
        // Restored while the window is already there tells nothing, and neither does a second
        // Minimised or Restored. Only the two real changes come through.
        foreach (
            var it in (InputKind[])
                [InputKind.Restored, InputKind.Minimised, InputKind.Minimised, InputKind.Restored, InputKind.Restored]
        )
        {
            Input.Push(new(it));
            Step();
        }
        App.Paused -= Leave;
        App.Resumed -= Return;
        Assert.Equal(["away", "back"], told);
    }

    [Fact]
    public void A_reminder_comes_at_its_time_of_day_and_names_in_it_are_no_marks()
    {
        // Elsewhere there are no reminders.
        if (!OperatingSystem.IsLinux())
            return;
        // Stands in for the system's own program, and notes what it is told.
        string note = Path.Combine(folder, "note"),
            program = Path.Combine(folder, "systemd-run"),
            places = Environment.GetEnvironmentVariable("PATH")!;
        // The script writes its arguments one to a line into another file and then renames it, so
        // the wait below never sees a note half written.
        File.WriteAllText(program, $"#!/bin/sh\nprintf '%s\\n' \"$@\" > {note}.new && mv {note}.new {note}\n");
        File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        // The folder goes first, so the script is found before any real program of that name.
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{places}");
        Reminders.IsOn = true;
        try
        {
            // Taken before the reminder is made, so the time told can't be earlier; up to 30
            // seconds of delay are allowed.
            long due = DateTimeOffset.UtcNow.AddHours(2).ToUnixTimeSeconds();
            var reminder = new Reminder(TimeSpan.FromHours(2), "Your guild", "<b>Wren</b> & Ann wait.");
            Reminders.Add(reminder);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(note), TimeSpan.FromSeconds(30)));
            string[] told = File.ReadAllLines(note);
            const string at = "--on-calendar=@";
            Assert.InRange(long.Parse(told.Single(static it => it.StartsWith(at))[at.Length..]) - due, 0, 30);
            // Title and text are the last two arguments. In the text "<" and "&" are escaped,
            // which is enough to keep a name from being read as a mark.
            Assert.Equal(["Your guild", "&lt;b>Wren&lt;/b> &amp; Ann wait."], told[^2..]);
            // A system without such a program has no reminders, and the game goes on.
            Environment.SetEnvironmentVariable("PATH", "");
            // With no program to be found, Add must not throw but switch the reminders off.
            Reminders.Add(reminder);
            Assert.False(Reminders.IsOn);
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", places);
            Reminders.IsOn = false;
        }
    }

    [Fact]
    public void A_log_that_finds_no_room_does_not_stop_the_game()
    {
        // On Linux this file is always full.
        const string full = "/dev/full";
        File.CreateSymbolicLink(Path.Combine(folder, "log.txt"), full);
        var terminal = Console.Error;
        using var closed = new StreamWriter(
            new FileStream(full, FileMode.Open, FileAccess.Write, FileShare.ReadWrite, 0)
        );
        closed.AutoFlush = true;
        Console.SetError(closed);
        try
        {
            // Nothing is asserted here: the test fails if opening, writing or closing the log
            // throws.
            using var log = new LogFile(folder);
            Log.Warning("The disk is full.");
        }
        finally
        {
            Console.SetError(terminal);
        }
    }

    [Fact]
    public void An_error_that_comes_in_every_frame_does_not_fill_the_disk()
    {
        using (new LogFile(folder))
            for (int i = 0; i < 24; i++)
                Log.Info(new string('x', LogFile.Longest / 8));
        string log = File.ReadAllText(Path.Combine(folder, "log.txt"));
        // Three times Longest was written, so the upper bound shows that old text was dropped, and
        // the lower one that not all of it was.
        Assert.InRange(log.Length, LogFile.Longest / 2, LogFile.Longest * 3 / 2);
    }

    [Fact]
    public void A_game_that_is_open_twice_keeps_the_settings_of_both()
    {
        string file = Path.Combine(folder, "twice.json");
        Preferences.Open(file);
        Preferences.Set("sound", 1);
        Preferences.Set("gone", 1);
        Step();
        // Plays a second running game that has written the same file since this one last saved.
        File.WriteAllText(file, """{"sound":"2","gone":"1","light":"3"}""");
        Preferences.Set("words", 4);
        Preferences.Delete("gone");
        // Saving merges by key. Only "words" and "gone" changed here since the last save, so those
        // two go by this game, while "sound" and "light" keep what the other one wrote.
        Step();
        Preferences.Open(file);
        Assert.Equal(
            (2, 3, 4, false),
            (
                Preferences.GetInt("sound"),
                Preferences.GetInt("light"),
                Preferences.GetInt("words"),
                Preferences.Has("gone")
            )
        );
    }

    [Fact]
    public void Settings_that_had_no_room_are_kept_once_there_is_some()
    {
        string file = Path.Combine(folder, "full.json");
        Preferences.Open(file);
        // A folder under the name of the file that is written first makes the save fail.
        var inTheWay = Directory.CreateDirectory(file + ".new");
        Preferences.Set("count", 7);
        Step();
        Assert.False(File.Exists(file));
        inTheWay.Delete();
        // Nothing was set since the failed save, so the value must still have been waiting to be
        // written.
        Preferences.Save();
        Preferences.Open(file);
        Assert.Equal(7, Preferences.GetInt("count"));
    }

    [Fact]
    public void A_file_for_which_the_disk_has_no_room_takes_none_from_others()
    {
        string file = Path.Combine(folder, "map.csv");
        File.WriteAllText(file, "old");
        // The new content goes to this name first, and here it leads to a full disk. The write
        // must fail, leave the old file whole and remove the half-made one.
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        Assert.False(Files.TryWrite(file, new byte[9000]));
        Assert.Equal("old", File.ReadAllText(file));
        Assert.False(Path.Exists(file + ".new"));
    }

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
                // The body chooses the case: "bad" gets an error code and "never" no reply at all,
                // so its request stays open until it is aborted.
                context.Response.StatusCode = body == "bad" ? 500 : 200;
                if (body != "never")
                    context.Response.Close(Encoding.UTF8.GetBytes("re: " + body), false);
            }
        });
        HttpExchange Send(string body) => Http.Post(address, Encoding.UTF8.GetBytes(body));

        // The last address has a port on which nobody listens, so the connection itself fails.
        HttpExchange good = Send("good"),
            bad = Send("bad"),
            never = Send("never"),
            nobody = Http.Get($"http://127.0.0.1:{FreePort()}/");
        never.Abort();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Step();
        server.Stop();
        Assert.Equal((true, 200, "re: good"), (good.IsGood, good.Status, good.Text));
        // A reply with code 500 is not good, but not broken either: the server did answer.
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
            // The packer must be closed before the bytes are taken, as it writes its last ones
            // then. The loop packs one MiB more than the whole MiB in MostBytes, so the unpacked
            // reply is just over the limit.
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

    [Fact]
    public void Assets_are_found_in_any_case_and_always_answer()
    {
        File.WriteAllText(Path.Combine(folder, "Hello.txt"), "hello");
        var store = new FolderStore(folder);
        Assets.Mount(store);
        Assets.SetReader(new TextReader());
        // Two errors are expected: the missing file, and the path that climbs out of the folder.
        ExpectedErrors = 2;
        var answers = new List<string?>();
        Assets.Load<string>("hello.TXT", answers.Add);
        Assets.Load<string>("missing.txt", answers.Add);
        // Leads out of the folder and back to a file that exists, and is still answered with null.
        Assets.Load<string>("../" + Path.GetFileName(folder) + "/hello.txt", answers.Add);
        // A dropped question gets no answer, so four questions give three.
        Assets.Load<string>("hello.txt", answers.Add).Drop();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        // Answers come at the start of a frame, in the order of the questions, whichever file was read first.
        Assert.Empty(answers);
        Step();
        Assert.Equal(["hello", null, null], answers);
        // Already loaded, so the result is there without a step, under another spelling too.
        Assert.Equal("hello", Assets.Load<string>("Hello.txt").Result);
        Assets.Forget<string>("hello.txt");
        // After Forget the file is read anew. LoadNow comes while this load is under way, and both
        // must end with the same object.
        var ticket = Assets.Load<string>("hello.txt");
        string? now = Assets.LoadNow<string>("hello.txt");
        while (!ticket.IsDone)
            Step();
        Assert.Same(now, ticket.Result);
        Assets.Unmount(store);
    }

    /// <summary>
    /// The address must arrive just as it was given, so the space in the first row stays unescaped.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a?b=c d", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("example.org", false)]
    [InlineData("javascript:alert(1)", false)]
    public void Only_web_addresses_are_opened(string address, bool opened)
    {
        string? seen = null;
        void Take(string it) => seen = it;
        Device.Opened += Take;
        Assert.Equal(opened, Device.OpenAddress(address));
        Device.Opened -= Take;
        Assert.Equal(opened ? address : null, seen);
    }

    static int FreePort()
    {
        // Port 0 lets the system choose a free one, which is released again on return.
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    /// <summary>
    /// Decode makes the string from the bytes and Finish only casts it. Inside this class the name
    /// hides System.IO.TextReader.
    /// </summary>
    sealed class TextReader : IAssetReader<string>
    {
        public object Decode(string path, byte[] content) => Encoding.UTF8.GetString(content);

        public string Finish(string path, object decoded) => (string)decoded;
    }
}

/*
 * Starts the local server in a temporary folder and plays the client against it in the same
 * process. Run supplies the table texts, times the start and cleans up; Ask logs in and then sends
 * two kinds of request, one that is answered and one that is refused. Answers arrive while the
 * game is stepped, so each wait is a loop of frames that ends when a callback sets a flag.
 */
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Benchmarks;

/// <summary>Measures how long the player waits for the built-in server.</summary>
static class ServerBench
{
    public static void Run()
    {
        World.Reset();
        var texts = TableBench.ReadAll();
        TableText.Package = name => texts.GetValueOrDefault(name);
        string folder = Directory.CreateTempSubdirectory("vimra").FullName;
        try
        {
            LocalServer server = null!;
            // A single run, as the measured action also creates the server that is used
            // afterwards.
            Figure.Tell(
                "the local server started",
                Figure.Median(1, () => server = LocalServer.Start(folder, folder)),
                500,
                "ms"
            );
            // The server is disposed at the end of this block, before the finally block deletes
            // the folder it was started with.
            using (server)
                Ask(server);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
            TableText.Package = null;
            World.Reset();
        }
    }

    static void Ask(LocalServer server)
    {
        new Node("registry").Add<PLAY_DATA>().LoadTables();
        new Node("connector").Add<NetworkConnector>();
        var hub = new Node("hub").Add<NetworkManager>();
        server.HasBots = true;
        var login = new Login();
        hub.SendAuth(login, "bench", server.Address);
        while (!login.IsDone)
            Frame();
        // Play time changes each time, so that each request is also stored.
        int playTime = 0;
        // The requests go out one after another with play times 1 to 41; after sorting, index 20
        // is the median.
        double[] frames = [.. Enumerable.Range(0, 41).Select(_ => Frames(hub, ++playTime))];
        Array.Sort(frames);
        Figure.Tell("a request to the local server and back", frames[frames.Length / 2], 2, "frames");
        // The median counts: a fault of the game comes each time, other disturbances don't.
        Figure.Tell(
            "the longest frame while the server refuses something",
            Enumerable.Range(1, 5).Select(it => LongestRefusal(hub, it)).Order().ElementAt(2),
            20,
            "ms"
        );
    }

    static double Frames(NetworkManager hub, int playTime)
    {
        bool isBack = false;
        hub.Send<S2C_Lobby>(new C2S_Lobby { PlayTime = playTime }, _ => isBack = true);
        int frames = 0;
        for (; !isBack; frames++)
            Frame();
        // The game asks for the running event after each of these.
        for (int i = 0; i < 5; i++)
            Frame();
        // The five extra frames above let the follow-up request pass before the next measurement,
        // and aren't part of the count.
        return frames;
    }

    static double LongestRefusal(NetworkManager hub, int number)
    {
        bool isBack = false;
        double longest = 0;
        // Nothing but OnLost ends the loop below, so the request has to be one that the server
        // refuses, hence a user ID that belongs to nobody.
        var request = hub.Send<S2C_DeleteFriend>(new C2S_DeleteFriend { UserID = $"nobody {number}" }, null);
        request!.IsQuiet = true;
        request.OnLost = () => isBack = true;
        while (!isBack)
        {
            // The pause gives the server time to answer and stays outside the measured step, so
            // the result holds the game's work alone.
            Thread.Sleep(16);
            longest = Math.Max(longest, Figure.Median(1, static () => GameTime.Step()));
        }
        return longest;
    }

    static void Frame()
    {
        Thread.Sleep(16);
        GameTime.Step();
    }

    sealed class Login : ILoginScene
    {
        public bool IsDone;

        public void GoLobby() => IsDone = true;
    }
}

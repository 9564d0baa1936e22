using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

// A player with a bad line: presses at random, and has to be able to go on once the line is good.
sealed partial class DriveFile
{
    // The most that the player does before the line is good again.
    const int MostDeeds = 12;

    // Seconds by which replies are late.
    static readonly float[] delays = [0, 0.5f, 1, 2, 4];

    // Seconds from one deed to the next.
    static readonly float[] rests = [0, 0, 0.1f, 0.4f, 1];

    Random luck = new();

    // When the last reply comes, or is given up, in seconds of the game. Other requests wait for it.
    double due;

    // What the player has done in this round, for whoever reads of a fault.
    readonly List<string> deeds = [];

    /// <summary>
    /// Opens one page of the lobby in each round and goes on from there at random, while replies are late, refused or lost. Then
    /// all is calm: nothing may stay empty or covered, and the main menu has to answer.
    /// </summary>
    /// <param name="words">The seed, the number of rounds, and the names of buttons that aren't pressed, because they leave the
    /// lobby.</param>
    IEnumerator<bool> Roam(string[] words)
    {
        luck = new((int)Number(words[0]));
        var pages = Enum.GetValues<WindowsName>()
            .Where(static it => LobbyManager.ins.Find(it).OrNull() is not null)
            .ToArray();
        luck.Shuffle(pages);
        for (int round = 0; round < Number(words[1]); round++)
        {
            deeds.Clear();
            deeds.Add($"Round {round + 1}:");
            foreach (bool step in Stray(pages[round % pages.Length], words[2..]).Concat(ComeToRest()))
                yield return step;
        }
        deeds.Clear();
        Console.WriteLine($"After each of {words[1]} rounds with the seed {words[0]} the player could go on.");
    }

    IEnumerable<bool> Stray(WindowsName page, string[] without)
    {
        ForgetPages();
        PLAY_DATA.ins.m_PlanetSupportSystemData = null;
        var line = NetworkConnector.ins;
        var post = line.Post;
        line.Post = (url, body) =>
        {
            int fate = luck.Next(50);
            due = Time.RealNow + (fate == 0 ? RequestInfo.SERVER_TIMEOUT : Pick(delays));
            return new LateReply(fate is 1 or 2 or 3 ? null : post(url, body), due);
        };
        // Whoever leaves a page and comes back at once meets replies to the first visit.
        for (int visits = luck.Next(1, 4); visits > 0; visits--)
        {
            deeds.Add($"{now:0.00} {page}");
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find(page)!.Restore(new BeforWindow(page)));
            foreach (bool step in Pause(Pick(rests)))
                yield return step;
        }
        for (int left = luck.Next(luck.Next(1, MostDeeds)); left > 0 && LobbyManager.ins.OrNull() is not null; left--)
        {
            var (deed, steps) = Choose(without);
            deeds.Add($"{now:0.00} {deed}");
            foreach (bool step in steps.Concat(Pause(Pick(rests))))
                yield return step;
        }
        (line.Post, Http.IsCut) = (post, false);
    }

    (string Deed, IEnumerable<bool> Steps) Choose(string[] without)
    {
        switch (luck.Next(40))
        {
            // In the main menu the key asks whether to quit.
            case < 4 when !LobbyManager.ins.uiLobby.obj.IsActive:
                return ("back", Back().AsSteps());
            case 4 or 5:
                float[] way = [luck.Next(720), luck.Next(200, 1200), luck.Next(720), luck.Next(200, 1200)];
                return ($"drag {string.Join(' ', way)}", Drag(way).AsSteps());
            case 6 or 7:
                Input.Push(new(InputKind.Wheel, finger, Amount: luck.Next(2) * 2 - 1));
                return ("wheel", [true]);
            case 8:
                Http.IsCut = !Http.IsCut;
                return (Http.IsCut ? "network off" : "network on", [true]);
        }
        // Whoever mostly presses the bar on top sees little else.
        var kinds = ButtonsInSight()
            .Where(it => !it.Contains("UILobbyTop") || luck.Next(4) == 0)
            .GroupBy(static it => it[(it.LastIndexOf('/') + 1)..])
            .Where(it => !without.Contains(it.Key))
            .ToArray();
        if (kinds.Length == 0)
            return ("nothing", [true]);
        string button = Pick([.. Pick(kinds)]);
        finger = MiddleOf(Find(button)!);
        Put(InputKind.Move);
        return luck.Next(6) == 0 ? ($"double {button}", TapThere().Concat(TapThere())) : ($"tap {button}", TapThere());
    }

    T Pick<T>(T[] among) => among[luck.Next(among.Length)];

    IEnumerable<bool> ComeToRest()
    {
        foreach (bool step in Pause(1 + (float)Math.Max(0, due - Time.RealNow)))
            yield return step;
        // Lost replies are asked for again. The back key says yes to messages, and some of them log the player out.
        double until = now + 3 * Patience;
        while (LobbyManager.ins.OrNull() is { } lobby && (lobby.loading.IsLoading() || lobby.popup.IsOpen))
            foreach (bool step in (lobby.popup.IsOpen ? Back().AsSteps() : []).Concat(Pause(0.5f)))
                yield return now < until ? step : throw new TimeoutException("A message or the waiting sign stays.");
        foreach (bool step in LobbyManager.ins.OrNull() is null ? LogInAgain() : LeaveAndReturn())
            yield return step;
        foreach (var part in (IEnumerator<bool>[])[Do(("home", "")), Tap("btnHangar"), WaitFor(["UILobbyShipsInfo"])])
            while (part.MoveNext())
                yield return true;
        foreach (bool step in GoHome("the hangar"))
            yield return step;
    }

    IEnumerable<bool> LogInAgain()
    {
        for (double until = now + 3 * Patience; Find("UILoginScene") is null; )
            foreach (bool step in Back().AsSteps().Concat(Pause(0.5f)))
                yield return now < until ? step : throw new TimeoutException("The login does not come.");
        foreach (bool step in CutOff().AsSteps().Concat(Appear("btnHangar")))
            yield return step;
    }

    /// <summary>Goes to the options and back. A page that only then has most of its things was empty or covered before.</summary>
    IEnumerable<bool> LeaveAndReturn()
    {
        var lobby = LobbyManager.ins;
        var window = lobby.uiTop.CURRENT_POPUP;
        if (lobby.Find(window).OrNull() is null || UIPopupBase.All.Count > 0)
            yield break;
        // A film may be running, with nothing else to press.
        for (int looks = 0; looks < 20 && ButtonsInSight().All(static it => it.Contains("UILobbyTop")); looks++)
            foreach (bool step in Pause(0.5f))
                yield return step;
        var before = InSight();
        lobby.uiTop.GoOn(lobby.Find(WindowsName.Lobby_Option)!.Show);
        foreach (bool step in Pause(Watched).Concat(Back().AsSteps()).Concat(Pause(2)))
            yield return step;
        var after = InSight();
        if (window == lobby.uiTop.CURRENT_POPUP && before.Count < Enough * after.Count && before.IsSubsetOf(after))
            throw new InvalidOperationException($"{window} stays empty.");
    }

    static HashSet<string> InSight() => [.. ShownTexts(), .. ButtonsInSight()];

    /// <param name="reply">Null if the server refuses.</param>
    /// <param name="due">When it comes, in seconds of the game.</param>
    sealed class LateReply(IExchange? reply, double due) : IExchange
    {
        // Never in the frame of the request, whose sender isn't ready yet.
        public bool IsDone => IsBroken || reply?.IsDone != false && Time.RealNow > due;
        public bool IsBroken => reply?.IsBroken == true;
        public bool IsGood => reply?.IsGood != false;
        public string Error => reply?.Error ?? "";
        public string Text => reply?.Text ?? Json.Write(new ResponsePacket { Result = nameof(Result.SE_SystemError) });

        public void Abort() => reply?.Abort();
    }
}

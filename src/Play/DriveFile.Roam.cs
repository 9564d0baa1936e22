using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

// A player with a bad line: presses at random, and has to be able to go on once the line is good.
sealed partial class DriveFile
{
    // Seconds by which replies are late.
    static readonly float[] delays = [0, 0.5f, 1, 2, 4];

    // Seconds from one deed to the next.
    static readonly float[] rests = [0, 0, 0.1f, 0.4f, 1];

    Random luck = new();

    // When each kind of button was last pressed.
    readonly Dictionary<string, double> presses = [];

    // Whether the player has gone back since his last press, and whether that press led the same way again.
    bool isBack;
    bool isAgain;

    // What the player has done in this round, for whoever reads of a fault.
    readonly List<string> deeds = [];

    /// <summary>
    /// Opens one page of the lobby in each round and goes on from there at random, while replies are late, refused or lost. Then
    /// all is calm: nothing may stay empty, covered or grey, and the main menu has to answer.
    /// </summary>
    /// <param name="words">The seed, the number of rounds, and the names of buttons that aren't pressed, because they leave the
    /// lobby.</param>
    IEnumerator<bool> Roam(string[] words)
    {
        luck = new((int)Number(words[0]));
        presses.Clear();
        var pages = Enum.GetValues<WindowsName>()
            .Where(static it => LobbyManager.ins.Find(it).OrNull() is not null)
            .ToArray();
        luck.Shuffle(pages);
        for (int round = 0; round < Number(words[1]); round++)
        {
            deeds.Clear();
            deeds.Add($"Round {round + 1}:");
            int errors = Log.ErrorCount;
            isBack = isAgain = false;
            foreach (bool step in Stray(pages[round % pages.Length], words[2..]).Concat(ComeToRest()))
                yield return step;
            if (Log.ErrorCount > errors)
                throw new InvalidOperationException("An error was logged.");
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
            float delay = fate == 0 ? RequestInfo.SERVER_TIMEOUT : Pick(delays);
            return new LateReply(fate is 1 or 2 or 3 ? null : post(url, body), Time.RealNow + delay);
        };
        // Whoever leaves a page and comes back at once meets replies to the first visit.
        for (int visits = luck.Next(1, 4); visits > 0; visits--)
        {
            deeds.Add($"{now:0.00} {page}");
            AskQuietly();
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find(page)!.Restore(new BeforWindow(page)));
            foreach (bool step in Pause(Pick(rests)))
                yield return step;
        }
        while (LobbyManager.ins.OrNull() is not null && Choose(without) is var (deed, steps))
        {
            deeds.Add($"{now:0.00} {deed}");
            // Pages renew what they show after a minute or more.
            Time.Utc += TimeSpan.FromMinutes(1);
            foreach (bool step in steps.Concat(Pause(Pick(rests))))
                yield return step;
        }
        (line.Post, Http.IsCut) = (post, false);
    }

    /// <summary>
    /// Keeps the line busy with what no screen waits for. Until then the next request has no waiting sign, which would keep the
    /// player from pressing anything.
    /// </summary>
    static void AskQuietly()
    {
        for (int i = 0; i < 3; i++)
            NetworkManager.ins.Send(new C2S_ServerTime(), valueLoading: false);
    }

    /// <summary>
    /// What the player does next. Null if he waits, as on a second visit: the less there is to press, the sooner he does.
    /// </summary>
    (string Deed, IEnumerable<bool> Steps)? Choose(string[] without)
    {
        // Whoever mostly presses the bar on top sees little else.
        bool isOnTop = luck.Next(10) == 0;
        var buttons = Reachable().Where(it => IsOnTop(it) == isOnTop && !without.Contains(it.Node.Name)).ToArray();
        if (luck.Next(isAgain ? 2 : 8 + 4 * buttons.Length) == 0)
            return null;
        switch (luck.Next(40))
        {
            // In the main menu the key asks whether to quit.
            case < 7 when !LobbyManager.ins.uiLobby.obj.IsActive:
                isBack = true;
                return ("back", Back().AsSteps());
            case 7 or 8:
                float[] way = [luck.Next(720), luck.Next(200, 1200), luck.Next(720), luck.Next(200, 1200)];
                return ($"drag {string.Join(' ', way)}", Drag(way).AsSteps());
            case 9 or 10:
                Input.Push(new(InputKind.Wheel, finger, Amount: luck.Next(2) * 2 - 1));
                return ("wheel", [true]);
            case 11:
                Http.IsCut = !Http.IsCut;
                return (Http.IsCut ? "network off" : "network on", [true]);
            case < 17:
                AskQuietly();
                return ("quiet requests", [true]);
        }
        if (buttons.Length == 0)
            return ("nothing", Pause(0.5f));
        luck.Shuffle(buttons);
        // Whoever has gone back goes the same way again. Else what was never pressed comes first, which leads deeper.
        var button =
            isBack ? buttons.MaxBy(LastPress)!
            : luck.Next(4) == 0 ? buttons[0]
            : buttons.MinBy(LastPress)!;
        (isAgain, isBack, presses[KindOf(button)]) = (isBack, false, now);
        finger = MiddleOf(button.Node);
        Put(InputKind.Move);
        return luck.Next(6) == 0
            ? ($"double {button.Node}", TapThere().Concat(TapThere()))
            : ($"tap {button.Node}", TapThere());
    }

    /// <summary>The buttons that take a press themselves, and not a cover beside them in the same page.</summary>
    static IEnumerable<ButtonObject> Reachable() =>
        ButtonsInFront().Where(static it => IsWithin(Presses.Find(MiddleOf(it.Node))!.Node, it.Node));

    double LastPress(ButtonObject button) => presses.GetValueOrDefault(KindOf(button));

    static bool IsOnTop(ButtonObject button) => button.Node.Path.Contains("UILobbyTop");

    /// <summary>The place in the tree, which is the same for all rows of a list.</summary>
    static string KindOf(ButtonObject button) => Digits().Replace(button.Node.Path, "");

    T Pick<T>(T[] among) => among[luck.Next(among.Length)];

    IEnumerable<bool> ComeToRest()
    {
        // Requests are answered one after another, so the line is free once this one is.
        bool isFree = false;
        NetworkManager.ins.Send<S2C_ServerTime>(new C2S_ServerTime(), _ => isFree = true, valueLoading: false);
        // Lost replies are asked for again. The back key says yes to messages, and some of them log the player out.
        double until = now + 6 * Patience;
        while (LobbyManager.ins.OrNull() is not null && (!isFree || UIPopupBase.All.Count > 0))
            foreach (bool step in (UIPopupBase.All.Count > 0 ? Back().AsSteps() : []).Concat(Pause(0.5f)))
                yield return now < until
                    ? step
                    : throw new TimeoutException("A popup stays, or a request gets no reply.");
        foreach (bool step in Pause(1))
            yield return step;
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

    /// <summary>Goes to the options and back. What a page has only then was missing before.</summary>
    IEnumerable<bool> LeaveAndReturn()
    {
        var lobby = LobbyManager.ins;
        var window = lobby.uiTop.CURRENT_POPUP;
        if (lobby.Find(window).OrNull() is null)
            yield break;
        // A film may be running, with nothing else to press.
        for (int looks = 0; looks < 20 && OwnButtons().Count == 0; looks++)
            foreach (bool step in Pause(0.5f))
                yield return step;
        var (texts, buttons) = (Texts(), OwnButtons());
        lobby.uiTop.GoOn(lobby.Find(WindowsName.Lobby_Option)!.Show);
        foreach (bool step in Pause(Watched).Concat(Back().AsSteps()).Concat(Pause(2)))
            yield return step;
        var (textsThen, buttonsThen) = (Texts(), OwnButtons());
        // The page may have shown something that has closed with it.
        bool isSame = texts.IsSubsetOf(textsThen) && buttons.Keys.All(buttonsThen.ContainsKey);
        if (!isSame || window != lobby.uiTop.CURRENT_POPUP)
            yield break;
        if (texts.Count < Enough * textsThen.Count)
            throw new InvalidOperationException($"{window} stays empty.");
        if (buttons.Count == 0 && buttonsThen.Count > 0)
            throw new InvalidOperationException($"{window} stays covered.");
        if (texts.Count == textsThen.Count)
            foreach (var (button, isOn) in buttonsThen)
                if (isOn && buttons.TryGetValue(button, out bool wasOn) && !wasOn)
                    throw new InvalidOperationException($"{button} stays grey.");
    }

    static HashSet<string> Texts() => [.. ShownTexts().Select(static it => Digits().Replace(it, ""))];

    /// <summary>The kinds of buttons that the page has itself, and whether any of them isn't grey.</summary>
    static Dictionary<string, bool> OwnButtons() =>
        Reachable()
            .Where(static it => !IsOnTop(it))
            .GroupBy(KindOf)
            .ToDictionary(
                static it => it.Key,
                static it => it.Any(static one => one is not { btn.IsInteractable: false })
            );

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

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

using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

// A player with a bad line: presses at random, and has to be able to go on once the line is good.
sealed partial class DriveFile
{
    // Each round takes its numbers from here in the same order, so that a seed always leads the same way.
    Random luck = new();

    // The kind of button that was pressed last, see KindOf.
    string lastPressed = "";

    // What the player has done in this round. It is told with a fault.
    readonly List<string> deeds = [];

    /// <summary>
    /// Opens one page of the lobby in each round, for one side and then for the other, and goes on from there at random. Replies
    /// are refused, get lost, or come just when the player has done something else. Then all is calm: the page has to be as full
    /// as when it is opened anew, and the back key has to lead to the main menu.
    /// </summary>
    /// <param name="words">The seed and the number of rounds.</param>
    IEnumerator<bool> Roam(string[] words)
    {
        luck = new((int)Number(words[0]));
        var pages = Enum.GetValues<WindowsName>()
            // That menu lies over another page.
            .Where(static it => LobbyManager.ins.Find(it).OrNull() is not (null or UILobbyEtcMenu))
            .ToArray();
        luck.Shuffle(pages);
        for (int round = 0; round < Number(words[1]); round++)
        {
            deeds.Clear();
            deeds.Add($"Round {round + 1}:");
            int errors = Log.ErrorCount;
            // Pages that have no sides pass over them.
            foreach (var side in (SideType[])[SideType.LightSide, SideType.DarkSide])
            foreach (bool step in WanderAbout(new(pages[round % pages.Length], side)).Concat(ComeToRest()))
                yield return step;
            if (Log.ErrorCount > errors)
                throw new InvalidOperationException("An error was logged.");
        }
        deeds.Clear();
        Console.WriteLine($"After each of {words[1]} rounds with the seed {words[0]} the player could go on.");
    }

    /// <summary>Ends the game from outside and comes back. Whoever has been logged out logs in as a guest.</summary>
    IEnumerable<bool> StartAnew()
    {
        foreach (bool step in Appear("UILoginScene", 3 * Patience).Concat(CutOff().AsSteps()).Concat(Pause(1)))
            yield return step;
        for (double until = now + 6 * Patience; LobbyManager.ins.OrNull() is not { m_IsInint: true }; )
        {
            string? button = Array.Find(["btnYes", "btnGuest"], static it => IsInFront(Find(it)));
            foreach (bool step in (button is null ? [] : Tap(button).AsSteps()).Concat(Pause(0.5f)))
                yield return now < until ? step : throw new TimeoutException("The lobby does not come back.");
        }
        foreach (bool step in Pause(1).Concat(GoHome("the login")))
            yield return step;
    }

    /// <summary>
    /// First the line is good, so that the player gets far. Then no reply comes any more, and he takes back what he does, and does
    /// it again.
    /// </summary>
    IEnumerable<bool> WanderAbout(BeforWindow page)
    {
        ForgetPages();
        PLAY_DATA.ins.m_PlanetSupportSystemData = null;
        var line = new BadLine(luck);
        NetworkConnector.ins.Post = line.Post;
        int deedsOnDeadLine = luck.Next(1, 7);
        // In about half of the rounds the line is dead from the start.
        int deedsOnGoodLine = luck.Next(2) * luck.Next(8);
        for (int done = 0; done < deedsOnGoodLine && LobbyManager.ins.OrNull() is not null; done++)
            foreach (bool step in DoSomething(page, isLineDead: false))
                yield return step;
        if (LobbyManager.ins.OrNull() is not null)
        {
            line.IsDead = true;
            // While the line is busy with what no screen waits for, the next request has no waiting sign to keep the player from
            // pressing anything.
            NetworkManager.ins.Send(new C2S_ServerTime(), valueLoading: false);
        }
        for (int done = 0; done < deedsOnDeadLine && LobbyManager.ins.OrNull() is not null; done++)
            foreach (bool step in DoSomething(page, isLineDead: true))
                yield return step;
        // A player who has landed in the main menu tries to open the page again.
        for (int tries = 0; tries < 2 && LobbyManager.ins.OrNull() is { uiLobby.obj.IsActive: true }; tries++)
            foreach (bool step in DoSomething(page, isLineDead: true))
                yield return step;
        line.IsDead = false;
        line.IsRepaired = true;
    }

    /// <summary>One deed of the player, after some time has passed.</summary>
    IEnumerable<bool> DoSomething(BeforWindow page, bool isLineDead)
    {
        // Pages renew what they show after a while, and a new day or season changes more.
        Time.Utc += luck.Next(40) == 0 ? TimeSpan.FromDays(luck.Next(1, 9)) : TimeSpan.FromMinutes(luck.Next(10));
        var (deed, steps) = Choose(page, isHasty: isLineDead);
        deeds.Add($"{now:0.00} {deed}{(isLineDead ? " (late)" : "")}");
        return steps.Concat(Pause(luck.Next(3) * luck.Next(2) * 0.2f));
    }

    /// <summary>What the player does next.</summary>
    /// <param name="isHasty">Whether he often takes back what he has just done, by the key or the wheel.</param>
    (string Deed, IEnumerable<bool> Steps) Choose(BeforWindow page, bool isHasty)
    {
        // The key and the wheel each have their turn once in so many deeds.
        int deedsToTurn = isHasty ? 3 : 8;
        if (LobbyManager.ins.uiLobby.obj.IsActive)
        {
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find(page.m_Window)!.Restore(page));
            return ($"{page.m_Window} {page.args[0]}", []);
        }
        if (luck.Next(deedsToTurn) == 0)
            return ("back", Back().AsSteps());
        var lists = Lists();
        if (lists.Length > 0 && luck.Next(deedsToTurn) == 0)
        {
            int notches = luck.Next(2) == 0 ? -1 : 1;
            Turn(lists[luck.Next(lists.Length)], notches);
            return ($"wheel {notches}", [true]);
        }
        var buttons = Reachable();
        if (buttons.Length == 0)
            return ("nothing", Pause(0.5f));
        // Players often press the same button again.
        var same = Array.Find(buttons, it => KindOf(it) == lastPressed).OrNull();
        var button = same is not null && luck.Next(2) == 0 ? same : buttons[luck.Next(buttons.Length)];
        lastPressed = KindOf(button);
        finger = MiddleOf(button.Node);
        Put(InputKind.Move);
        return ($"tap {button.Node}", TapThere());
    }

    static ScrollView[] Lists() => [.. Shown<ScrollView>().Where(static it => IsInFront(it.Node))];

    void Turn(ScrollView list, int notches)
    {
        finger = MiddleOf(list.Node);
        Put(InputKind.Move);
        Input.Push(new(InputKind.Wheel, finger, Amount: notches));
    }

    /// <summary>
    /// The buttons that take a press themselves, and not a cover beside them in the same page. The bar on top is the same on all
    /// pages, and isn't pressed.
    /// </summary>
    static ButtonObject[] Reachable() =>
        [
            .. ButtonsInFront()
                .Where(static it => IsWithin(Presses.Find(MiddleOf(it.Node))!.Node, it.Node))
                .Where(static it => !it.Node.Path.Contains("UILobbyTop")),
        ];

    /// <summary>The place in the tree, which is the same for all rows of a list.</summary>
    static string KindOf(Component thing) => Digits().Replace(thing.Node.Path, "");

    /// <summary>
    /// Waits on a good line until all is calm, and checks that the player can go on: the page is full, the back key leads to the
    /// main menu, and its buttons can be pressed.
    /// </summary>
    IEnumerable<bool> ComeToRest()
    {
        // The back key says yes to messages, and some of them log the player out. Lost replies are asked for again.
        bool isFree = false;
        if (LobbyManager.ins.OrNull() is not null)
            NetworkManager.ins.Send<S2C_ServerTime>(new C2S_ServerTime(), _ => isFree = true, valueLoading: false);
        double until = now + 6 * Patience;
        while (LobbyManager.ins.OrNull() is not null && (!isFree || UIPopupBase.All.Count > 0))
            foreach (bool step in (UIPopupBase.All.Count > 0 ? Back().AsSteps() : []).Concat(Pause(0.3f)))
                yield return now < until
                    ? step
                    : throw new TimeoutException("A popup stays, or a request gets no reply.");
        foreach (bool step in Pause(1))
            yield return step;
        foreach (bool step in LobbyManager.ins.OrNull() is null ? StartAnew() : LeaveAndReturn())
            yield return step;
        foreach (bool step in GoHome("that").Concat(Aim("btnHangar")))
            yield return step;
    }

    /// <summary>Goes to the options and back. What a page has only then was missing before.</summary>
    IEnumerable<bool> LeaveAndReturn()
    {
        var lobby = LobbyManager.ins;
        var window = lobby.uiTop.CURRENT_POPUP;
        if (lobby.Find(window).OrNull() is null)
            yield break;
        // The mail box asks for new letters, and the guild's shop for goods that were refused, only after three seconds.
        if (window is WindowsName.Lobby_Post or WindowsName.Lobby_Guild)
            foreach (bool step in Pause(3))
                yield return step;
        // A film may be running, with nothing else to press, or all buttons lie further up.
        const int mostLooks = 20,
            farUp = 9;
        for (int looks = 0; looks < mostLooks && OwnButtons().Count == 0; looks++)
        {
            Array.ForEach(Lists(), it => Turn(it, farUp));
            foreach (bool step in Pause(0.5f))
                yield return step;
        }
        var (texts, buttons) = (KindsOfTexts(), OwnButtons());
        lobby.uiTop.GoOn(lobby.Find(WindowsName.Lobby_Option)!.Show);
        foreach (bool step in Pause(0.2f).Concat(Back().AsSteps()).Concat(Pause(1.5f)))
            yield return step;
        var (textsThen, buttonsThen) = (KindsOfTexts(), OwnButtons());
        // The page may have shown something that has closed with it.
        bool isSame = texts.IsSubsetOf(textsThen) && buttons.Keys.All(buttonsThen.ContainsKey);
        if (!isSame || window != lobby.uiTop.CURRENT_POPUP)
            yield break;
        if (texts.Count < Enough * textsThen.Count)
            throw new InvalidOperationException($"{window} stays empty.");
        if (buttons.Count == 0 && buttonsThen.Count > 0)
            throw new InvalidOperationException($"{window} stays covered.");
        if (buttons.Keys.FirstOrDefault(it => buttonsThen[it] && !buttons[it]) is { } grey)
            throw new InvalidOperationException($"{grey} stays grey.");
    }

    /// <summary>The places of all texts on the screen, which are the same for all rows of a list.</summary>
    static HashSet<string> KindsOfTexts() => [.. ShownTexts().Select(static it => Digits().Replace(it, ""))];

    /// <summary>The kinds of buttons that the page has itself, and whether any of them isn't grey.</summary>
    static Dictionary<string, bool> OwnButtons() =>
        Reachable()
            .GroupBy(KindOf)
            .ToDictionary(
                static it => it.Key,
                static it => it.Any(static one => one is not { btn.IsInteractable: false })
            );

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}

using System.Text;
using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

// A player with a bad line: presses at random, and has to be able to go on once the line is good.
sealed partial class DriveFile
{
    Random luck = new();

    // When each kind of thing was last used.
    readonly Dictionary<string, double> uses = [];

    // What the player has done in this round. It is told with a fault.
    readonly List<string> deeds = [];

    /// <summary>
    /// Opens one page of the lobby in each round and goes on from there at random. Replies are refused, get lost, or come just
    /// when the player has done something else. Then all is calm: the page has to be as full as when it is opened anew, and the
    /// back key has to lead to the main menu.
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
            int errors = Log.ErrorCount,
                told = faults.Count;
            using var steps = Stray(pages[round % pages.Length]).Concat(ComeToRest()).GetEnumerator();
            while (faults.Count == told && IsGoingOn(steps))
                yield return true;
            if (Log.ErrorCount > errors)
                faults.Add("An error was logged.");
            if (faults.Count == told)
                continue;
            faults[^1] = $"Round {round + 1}: {faults[^1]}\n{string.Join('\n', deeds)}";
            foreach (bool step in StartAnew())
                yield return step;
        }
        TellFaults();
        Console.WriteLine($"After each of {words[1]} rounds with the seed {words[0]} the player could go on.");
    }

    /// <summary>Does the next step. A fault is noted, and ends them.</summary>
    bool IsGoingOn(IEnumerator<bool> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception fault)
        {
            faults.Add(fault.Message);
            return false;
        }
    }

    /// <summary>Ends the game from outside and comes back. Whoever has been logged out logs in as a guest.</summary>
    IEnumerable<bool> StartAnew()
    {
        if (LobbyManager.ins.OrNull() is null)
            foreach (bool step in Appear("UILoginScene", 3 * Patience))
                yield return step;
        foreach (bool step in CutOff().AsSteps().Concat(Pause(1)))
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
    /// First the line is good, so that the player gets far. Then no reply comes any more, and he stops soon after he has asked for
    /// something.
    /// </summary>
    IEnumerable<bool> Stray(WindowsName page)
    {
        ForgetPages();
        PLAY_DATA.ins.m_PlanetSupportSystemData = null;
        bool isStill = false,
            isCalm = false;
        NetworkConnector.ins.Post = (url, request) =>
        {
            int fate = isCalm ? -1 : luck.Next(100);
            // Battles would leave the lobby.
            bool isRefused = fate is 1 or 2 or 3 || Battle().IsMatch(Encoding.UTF8.GetString(request));
            return new LateReply(isRefused ? null : Http.Post(url, request), isLost: fate == 0, () => !isStill);
        };
        int good = luck.Next(8),
            asked = int.MaxValue;
        for (int i = 0; i < 16 && LobbyManager.ins.OrNull() is not null; i++)
        {
            if (i == good)
            {
                isStill = true;
                // While the line is busy with what no screen waits for, the next request has no waiting sign to keep the player
                // from pressing anything.
                NetworkManager.ins.Send(new C2S_ServerTime(), valueLoading: false);
                asked = NetworkConnector.ins.reqCnt;
            }
            // Pages renew what they show after a while, and a new day or season changes more.
            Time.Utc += luck.Next(40) == 0 ? TimeSpan.FromDays(luck.Next(1, 9)) : TimeSpan.FromMinutes(luck.Next(10));
            var (deed, steps) = Choose(page);
            deeds.Add($"{now:0.00} {deed}{(isStill ? " (late)" : "")}");
            foreach (bool step in steps.Concat(Pause(luck.Next(4) * 0.1f)))
                yield return step;
            if (NetworkConnector.ins.reqCnt > asked && luck.Next(3) == 0)
                break;
        }
        (isStill, isCalm) = (false, true);
    }

    /// <summary>What the player does next.</summary>
    (string Deed, IEnumerable<bool> Steps) Choose(WindowsName page)
    {
        // Whoever comes back at once meets replies to his first visit.
        if (deeds.Count == 0 || LobbyManager.ins.uiLobby.obj.IsActive || luck.Next(12) == 0)
        {
            // Pages that have no sides pass over it.
            var side = luck.Next(2) == 0 ? SideType.LightSide : SideType.DarkSide;
            LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find(page)!.Restore(new BeforWindow(page, side)));
            return ($"{page} {side}", []);
        }
        var things = Reachable();
        if (luck.Next(things.Length == 0 ? 2 : 5) == 0)
            return ("back", Back().AsSteps());
        if (things.Length == 0)
            return ("nothing", Pause(0.3f));
        luck.Shuffle(things);
        // What was never used leads deeper. What was used last is pressed again, also by whoever has gone back from it.
        var thing = luck.Next(4) switch
        {
            0 => things.MaxBy(it => uses.GetValueOrDefault(KindOf(it)))!,
            1 => things[0],
            _ => things.MinBy(it => uses.GetValueOrDefault(KindOf(it)))!,
        };
        uses[KindOf(thing)] = now;
        finger = MiddleOf(thing.Node);
        Put(InputKind.Move);
        if (thing is ButtonObject)
            return ($"tap {thing.Node}", TapThere());
        int way = luck.Next(2) * 2 - 1;
        Input.Push(new(InputKind.Wheel, finger, Amount: way));
        return ($"wheel {way} {thing.Node}", [true]);
    }

    /// <summary>
    /// The lists, and the buttons that take a press themselves, and not a cover beside them in the same page. The bar on top is
    /// the same on all pages, and isn't pressed.
    /// </summary>
    static Component[] Reachable() =>
        [
            .. ButtonsInFront()
                .Where(static it => IsWithin(Presses.Find(MiddleOf(it.Node))!.Node, it.Node))
                .Concat<Component>(Shown<UIReuseGrid>().Where(static it => IsInFront(it.Node)))
                .Where(static it => !it.Node.Path.Contains("UILobbyTop")),
        ];

    /// <summary>The place in the tree, which is the same for all rows of a list.</summary>
    static string KindOf(Component thing) => Digits().Replace(thing.Node.Path, "");

    IEnumerable<bool> ComeToRest()
    {
        // The back key says yes to messages, and some of them log the player out. Lost replies are asked for again.
        bool isFree = false;
        if (LobbyManager.ins.OrNull() is not null)
            NetworkManager.ins.Send<S2C_ServerTime>(new C2S_ServerTime(), _ => isFree = true, valueLoading: false);
        for (
            double until = now + 6 * Patience;
            LobbyManager.ins.OrNull() is not null && (!isFree || UIPopupBase.All.Count > 0);

        )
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
        // The mail box asks for new letters only after three seconds.
        if (window == WindowsName.Lobby_Post)
            foreach (bool step in Pause(3))
                yield return step;
        // A film may be running, with nothing else to press.
        for (int looks = 0; looks < 20 && OwnButtons().Count == 0; looks++)
            foreach (bool step in Pause(0.5f))
                yield return step;
        var (texts, buttons) = (Texts(), OwnButtons());
        lobby.uiTop.GoOn(lobby.Find(WindowsName.Lobby_Option)!.Show);
        foreach (bool step in Pause(0.2f).Concat(Back().AsSteps()).Concat(Pause(1.5f)))
            yield return step;
        var (textsThen, buttonsThen) = (Texts(), OwnButtons());
        // The page may have shown something that has closed with it.
        bool isSame = texts.IsSubsetOf(textsThen) && buttons.IsSubsetOf(buttonsThen);
        if (!isSame || window != lobby.uiTop.CURRENT_POPUP)
            yield break;
        if (texts.Count < Enough * textsThen.Count)
            throw new InvalidOperationException($"{window} stays empty.");
        if (buttons.Count == 0 && buttonsThen.Count > 0)
            throw new InvalidOperationException($"{window} stays covered.");
    }

    static HashSet<string> Texts() => [.. ShownTexts().Select(static it => Digits().Replace(it, ""))];

    static HashSet<string> OwnButtons() => [.. Reachable().OfType<ButtonObject>().Select(KindOf)];

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    [GeneratedRegex("StageStart|DailyBattleStart|ChallengeStart")]
    private static partial Regex Battle();

    /// <param name="reply">Null if the server refuses.</param>
    sealed class LateReply(IExchange? reply, bool isLost, Func<bool> isDue) : IExchange
    {
        // Never in the frame of the request, whose sender isn't ready yet.
        readonly long asked = Time.Frame;
        public bool IsDone => Time.Frame > asked && isDue() && reply?.IsDone != false;
        public bool IsBroken => false;
        public bool IsGood => !isLost;
        public string Error => "";
        public string Text =>
            isLost ? "" : reply?.Text ?? Json.Write(new ResponsePacket { Result = nameof(Result.SE_SystemError) });

        public void Abort() { }
    }
}

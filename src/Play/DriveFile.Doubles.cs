using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.BeforWindow;

namespace Vimra.Play;

// An impatient player: presses everything in the lobby twice, quickly.
sealed partial class DriveFile
{
    // The most presses that lead to a button.
    const int Deepest = 3;

    // Seconds in which a second press may do harm.
    const float Watched = 0.8f;

    // Frames from one look at the screen to the next.
    const int LookEvery = 4;

    // Seconds in which things that move by themselves can be told from others.
    const float Still = 0.2f;

    // The names of buttons that need not answer.
    string[] silent = [];

    // What was wrong. The run goes on after a fault, and fails at its end.
    readonly List<string> faults = [];

    // The buttons that were pressed, and how many of them have opened something.
    int pressed;
    int opening;

    /// <summary>A button, and the buttons on the way to it from a window.</summary>
    sealed record Way(WindowsName From, string[] Buttons)
    {
        public override string ToString() => string.Join(", then ", Buttons.Prepend($"{From}"));
    }

    /// <summary>
    /// Goes to every button that the lobby has and presses it twice. The second press may neither open another thing nor answer a
    /// question that nobody has read, and the back key must lead home from everywhere.
    /// </summary>
    /// <param name="without">The names of buttons that aren't pressed, because they leave the lobby. Those with a "?" in front
    /// are pressed, but need not answer.</param>
    /// <param name="isFromMenu">Whether to go only the ways that the player can go: from the main menu.</param>
    IEnumerator<bool> DoubleAll(string[] without, bool isFromMenu = false)
    {
        silent = [.. without.Where(static it => it[0] == '?').Select(static it => it[1..])];
        foreach (bool step in PressAll(without, isFromMenu, DoubleTapWatched))
            yield return step;
        Console.WriteLine($"{pressed} buttons were pressed twice, {opening} of them opened something.");
        TellFaults();
    }

    void TellFaults()
    {
        if (faults.Count > 0)
            throw new InvalidOperationException(string.Join('\n', faults));
    }

    /// <summary>Goes to every button that the lobby has, presses it, and goes on from what has opened.</summary>
    /// <param name="press">Presses a button at the end of its way. What it opens has to be open afterwards.</param>
    IEnumerable<bool> PressAll(string[] without, bool isFromMenu, Func<string, Way, IEnumerable<bool>> press)
    {
        HashSet<string> seen = [];
        string after = "";
        var ways = new Stack<Way>();
        foreach (
            var window in Enum.GetValues<WindowsName>()
                .Where(it => !isFromMenu && LobbyManager.ins.Find(it).OrNull() is not null)
        )
            ways.Push(new(window, []));
        ways.Push(new(WindowsName.Lobby_Main, []));
        while (ways.TryPop(out var way))
        {
            foreach (bool step in GoHome(after).Concat(GoAlong(way)))
                yield return step;
            after = $"{way}";
            if (way.Buttons is [.., var last])
            {
                if (Find(last) is null)
                    continue;
                foreach (bool step in press(last, way))
                    yield return step;
            }
            if (way.Buttons.Length == Deepest)
                continue;
            foreach (string button in ButtonsInSight())
                if (!without.Contains(button[(button.LastIndexOf('/') + 1)..]) && seen.Add(button))
                    ways.Push(way with { Buttons = [.. way.Buttons, button] });
        }
        foreach (bool step in GoHome(after))
            yield return step;
    }

    /// <summary>Opens the window at which a way begins, and presses all buttons of the way but the last.</summary>
    IEnumerable<bool> GoAlong(Way way)
    {
        if (LobbyManager.ins.Find(way.From).OrNull() is { } screen && way.From != WindowsName.Lobby_Main)
        {
            LobbyManager.ins.uiTop.Arrive(() => screen.Restore(new BeforWindow(way.From)));
            foreach (bool step in Pause(Watched))
                yield return step;
        }
        foreach (string button in way.Buttons.SkipLast(1))
        {
            if (Find(button) is not { } node || !IsInFront(node))
                yield break;
            foreach (bool step in Tap(button).AsSteps().Concat(Pause(Watched)))
                yield return step;
        }
    }

    /// <summary>Presses a button twice, watches what happens, and notes what is wrong about it.</summary>
    IEnumerable<bool> DoubleTapWatched(string button, Way way)
    {
        if (Find(button) is not { } pressedNode || !IsInFront(pressedNode))
            yield break;
        var toClose = IsCross(pressedNode) ? pressedNode.GetAbove<UIPopupBase>() : null;
        var lobby = LobbyManager.ins;
        var opened = new Opened();
        // What changes before the press does so by itself, and is no answer to it.
        var first = ScreenSnapshot.Now();
        foreach (bool step in Pause(Still))
            yield return step;
        var snapshot = ScreenSnapshot.Now();
        var restless = snapshot.ChangedSince(first).ToHashSet();
        bool isAnswered = false;
        int frame = 0;
        foreach (bool step in DoubleTap(button).AsSteps().Concat(Pause(Watched)))
        {
            yield return step;
            if (lobby == null)
                throw new InvalidOperationException($"{button} leaves the lobby.");
            opened.Look();
            if (opened.ClosedUnread.OrNull() is { } closed)
            {
                faults.Add($"{button} opens {closed.Name} and closes it unread.");
                yield break;
            }
            if (!isAnswered && frame++ % LookEvery == 0)
                isAnswered = ScreenSnapshot.Now().ChangedSince(snapshot).Any(it => !restless.Contains(it));
        }
        if (!isAnswered && HasToAnswer(pressedNode))
            faults.Add($"{button} does nothing ({way}).");
        pressed++;
        if (toClose.OrNull() is { IsOpen: true } open)
            faults.Add($"{button} does not close {open.Name}.");
        if (opened.IsAny)
            opening++;
        if (opened.IsTooMuch)
            faults.Add($"{button} opens {opened}.");
    }

    /// <summary>The popups and windows that open while a button is pressed.</summary>
    sealed class Opened
    {
        public bool IsAny => popups.Count > 0 || windows.Count > 1;

        /// <summary>Whether there are several popups or several windows, where one press should open one thing.</summary>
        public bool IsTooMuch => popups.Count > 1 || windows.Count > 2;

        /// <summary>A popup that has closed again, though nobody can have read it yet; null if there is none.</summary>
        public UIPopupBase? ClosedUnread => popups.FirstOrDefault(static it => !it.IsOpen);

        /// <summary>Notes what has opened since the last look.</summary>
        public void Look()
        {
            popups.UnionWith(UIPopupBase.All.Except(before));
            if (windows[^1] != Current)
                windows.Add(Current);
        }

        public override string ToString() =>
            $"{string.Join(", ", popups.Select(static it => it.Name))} {string.Join(", ", windows)}";

        readonly HashSet<UIPopupBase> before = [.. UIPopupBase.All];
        readonly HashSet<UIPopupBase> popups = [];

        // The window before the press, and each one that comes after it.
        readonly List<WindowsName> windows = [Current];

        static WindowsName Current => LobbyManager.ins.uiTop.CURRENT_POPUP;
    }

    /// <summary>
    /// Whether a press on a button has to change something. It hasn't if the button is plainly off, or one of several to choose
    /// from, which may be chosen already.
    /// </summary>
    bool HasToAnswer(Node button) =>
        button != null
        && button.Get<ButtonObject>() is { btn.IsInteractable: true }
        && !silent.Contains(button.Name)
        && !IsOneOfSeveral(button);

    /// <summary>Whether a button is all or most of a row in a list, or stands beside others of its name.</summary>
    static bool IsOneOfSeveral(Node button)
    {
        for (Node at = button; at.Parent is { } parent && IsMostOf(at); at = parent)
        {
            if (Row().IsMatch(at.Name))
                return true;
            foreach (var it in parent.Children)
                if (it != at && it.Name == at.Name)
                    return true;
        }
        return false;

        bool IsMostOf(Node node) =>
            SizeOf(node) < 2 * SizeOf(button) || node.GetAllBelow<ButtonObject>().Count(static it => it.IsShown) == 1;

        static float SizeOf(Node node) => node.HasRect ? node.Rect.Width * node.Rect.Height : float.MaxValue;
    }

    /// <summary>Whether a button shows the cross that closes things.</summary>
    static bool IsCross(Node button) => button.GetAllBelow<Image>().Any(static it => it.SpriteName == "icon/close");

    /// <summary>Goes back to the main menu by the back key. Only the question whether to save wants another answer.</summary>
    /// <param name="after">Where the player comes from, for the fault.</param>
    IEnumerable<bool> GoHome(string after)
    {
        // Each page may also have popups and questions to close.
        const int MostSteps = 4 * MostPages;
        var lobby = LobbyManager.ins;
        for (int steps = 0; lobby.IsAnyOpen || UIPopupBase.All.Count > 0 || !lobby.uiLobby.obj.IsShown; steps++)
        {
            if (steps > MostSteps)
                throw new TimeoutException(string.Join('\n', faults.Append($"There is no way back after {after}.")));
            bool isAsked = steps > 0 && lobby.popup.IsOpen && lobby.popup.btnCancel.Node.IsShown;
            var back = isAsked ? Tap(lobby.popup.btnCancel.Node.Path) : Back();
            foreach (bool step in back.AsSteps().Concat(Pause(0.5f)))
                yield return step;
        }
    }

    IEnumerable<bool> Pause(float seconds) => Wait(seconds).AsSteps();

    /// <summary>The buttons that take a press now, by their places in the tree. Of a list the first row stands for all.</summary>
    static IEnumerable<string> ButtonsInSight() =>
        ButtonsInFront().Select(static it => it.Node.Path).Where(static it => !FurtherRow().IsMatch(it));

    static ButtonObject[] ButtonsInFront() =>
        [.. Shown<ButtonObject>().Where(static it => it.Node.HasRect && IsInFront(it.Node))];

    /// <summary>All components of a kind that are shown. Most of the lobby is hidden, and isn't looked at.</summary>
    static List<T> Shown<T>()
        where T : Component
    {
        var found = new List<T>();
        foreach (var scene in Scenes.All)
        foreach (var root in scene.Nodes)
            Add(root);
        return found;

        void Add(Node node)
        {
            if (!node.IsShown)
                return;
            foreach (var it in node.Components)
                if (it is T { IsShown: true } wanted)
                    found.Add(wanted);
            foreach (var child in node.Children)
                Add(child);
        }
    }

    [GeneratedRegex(@"^(cell|entry)\d+$")]
    private static partial Regex Row();

    [GeneratedRegex(@"/cell([1-9]|\d\d+)(/|$)")]
    private static partial Regex FurtherRow();
}

using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

// A player whose requests are refused: opens everything in the lobby, and must not be left on an empty page.
sealed partial class DriveFile
{
    // The most messages that one press may bring: some pages ask for several things at once.
    const int MostMessages = 6;

    // Seconds in which the next message comes, if a page asks each second.
    const float NextMessage = 1.1f;

    // Seconds in which a page asks again by itself, if it does.
    const float AskingAgain = 11;

    // The share of a page's texts that have to be there again.
    const float Enough = 0.6f;

    /// <summary>
    /// Presses every button that the lobby has while the server refuses all requests. Once the message is closed and the server
    /// answers again, the player has to be on a page with something on it.
    /// </summary>
    /// <param name="without">The names of buttons that aren't pressed, because they leave the lobby.</param>
    IEnumerator<bool> RefuseAll(string[] without)
    {
        foreach (bool step in PressAll(without, isFromMenu: false, PressRefused))
            yield return step;
        Console.WriteLine($"{pressed} buttons asked the server, which refused.");
        TellFaults();
    }

    IEnumerable<bool> PressRefused(string button, Way way)
    {
        if (Find(button) is not { } node || !IsInFront(node))
            yield break;
        var (lobby, asked) = (LobbyManager.ins, NetworkConnector.ins.reqCnt);
        var textsBefore = ShownTexts();
        ForgetPages();
        BuiltIn.IsRefusing = true;
        foreach (bool step in Tap(button).AsSteps().Concat(Pause(Watched)))
            yield return step;
        int messages = 0;
        for (; lobby.popup.IsOpen && messages <= MostMessages; messages++)
            foreach (bool step in Back().AsSteps().Concat(Pause(NextMessage)))
                yield return step;
        BuiltIn.IsRefusing = false;
        if (NetworkConnector.ins.reqCnt == asked)
            yield break;
        pressed++;
        if (messages > MostMessages)
            faults.Add($"{button} brings one message after another if the server refuses ({way}).");
        if (!HasMostOf(textsBefore))
            foreach (bool step in Pause(AskingAgain))
                yield return step;
        foreach (bool step in CompareWithAnswered(button, way, isBack: HasMostOf(textsBefore)))
            yield return step;
    }

    /// <summary>Presses a button again now that the server answers, and finds fault if the refusal has left a far emptier page.</summary>
    /// <param name="isBack">Whether the player was back on the page with the button after the refusal.</param>
    IEnumerable<bool> CompareWithAnswered(string button, Way way, bool isBack)
    {
        var top = LobbyManager.ins.uiTop;
        var (textsAfterRefusal, windowAfterRefusal) = (ShownTexts(), top.CURRENT_POPUP);
        foreach (bool step in GoHome($"{way}").Concat(GoAlong(way)))
            yield return step;
        if (Find(button) is not { } node || !IsInFront(node))
            yield break;
        foreach (bool step in Tap(button).AsSteps().Concat(Pause(Watched)))
            yield return step;
        var textsWhenAnswered = ShownTexts();
        bool isEmptier = textsWhenAnswered.Count(textsAfterRefusal.Contains) < Enough * textsWhenAnswered.Count;
        if (!isBack && isEmptier && windowAfterRefusal == top.CURRENT_POPUP)
            faults.Add($"{button} leads to an empty page if the server refuses ({way}).");
    }

    /// <summary>Pages ask only for what earlier visits haven't brought.</summary>
    static void ForgetPages()
    {
        PLAY_DATA.ins.m_StageGroupData.Clear();
        PLAY_DATA.ins.m_BattleRecordData.Clear();
        if (LobbyManager.ins.Find<UILobbySupplies>().OrNull() is { IsOpen: false })
            NetworkManager.ins.SupplliesGroupList.Clear();
    }

    static bool HasMostOf(HashSet<string> texts) => ShownTexts().Count(texts.Contains) >= Enough * texts.Count;

    /// <summary>The places of all texts on the screen.</summary>
    static HashSet<string> ShownTexts() =>
        [.. Shown<Text>().Where(static it => it.Value.Length > 0).Select(static it => it.Node.Path)];
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The part of the main menu that handles its buttons and their rows.</summary>
public sealed partial class UILobby
{
    /// <summary>The row of small buttons, and the arrow that folds it.</summary>
    public Rect rectEtc;
    public Node objEtcArrow;

    /// <summary>The buttons that the arrow folds away, and the mark shown if one of the folded buttons has news.</summary>
    public Group objEtcFolds;
    public Node objEtcNew;

    /// <summary>The buttons of running events; hidden if there are none.</summary>
    public Node objEvents;
    public UIEventBanner eventBanner;

    /// <summary>The button for running bonuses, with the time left until the first of them ends.</summary>
    public UILobbyButton btnHotTimeEvent;

    /// <summary>Opens the screen of a button, or tells why it is locked.</summary>
    public void Open(UILobbyButton button)
    {
        var lobby = LobbyManager.ins;
        if (button.sound > 0)
            SoundManager.Instance.OrNull()?.PlayPress(button.sound);
        if (button.IsOpen)
            lobby.uiTop.Arrive(() => (lobby.Find(button.first) ?? lobby.Find(button.window)!).ShowFrom(button));
        else
            lobby.uiTooltip.Refuse(WhyClosed(button));
    }

    /// <summary>Opens a feature as if its button were pressed.</summary>
    public void Open(UNLOCK_CONTENTS contents)
    {
        if (buttons.Find(it => it.contents == contents).OrNull() is { } button)
            Open(button);
    }

    /// <summary>Folds the row of small buttons away, or opens it.</summary>
    public void ClickEtc() => FoldEtc(!isEtcUpDown, 0.3f);

    /// <summary>Opens the list of the running bonuses.</summary>
    public void ClickHotTimeEvent() => LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData();

    const int ETC_MAX = 522;
    const int ETC_MIN = 134;

    List<UILobbyButton> buttons = [];
    bool isEtcUpDown;

    // The moment at which the time shown for the bonuses changes.
    DateTime bonusUntil;

    /// <summary>Updates the buttons whose state has changed because time has passed.</summary>
    void RefreshTimes()
    {
        if (!obj.IsActive)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        bool isDue = bonusUntil <= now;
        foreach (var button in buttons)
            if (button.Sign.Until <= now)
            {
                Refresh(button);
                isDue = true;
            }
            else
                button.ShowClock(now);
        if (isDue)
            ShowRows(now);
    }

    void RefreshButtons()
    {
        foreach (var button in buttons)
            Refresh(button);
        ShowRows(NetworkManager.ins.GetCurrentTime());
    }

    static void Refresh(UILobbyButton button)
    {
        try
        {
            button.Refresh();
        }
        catch (Exception error)
        {
            // An error in one feature must not stop the other buttons.
            Log.Error(error, button.Name);
        }
    }

    void ShowRows(DateTime now)
    {
        ShowBonus(now);
        ShowEvents();
        ShowFoldedNews();
    }

    void ShowBonus(DateTime now)
    {
        var running = PLAY_DATA.ins.hotTimeEvent.GetEventData().FindAll(static it => it.isStartEvent);
        btnHotTimeEvent.obj.SetActive(running.Count > 0);
        bonusUntil = DateTime.MaxValue;
        if (running.Count == 0)
            return;
        var left = running.Min(static it => it.endTime) - now;
        btnHotTimeEvent.txtState!.Value = Utility.RemainShortString(left);
        bonusUntil = now + Utility.RemainShortSame(left);
    }

    void ShowEvents()
    {
        bool isAny = false;
        foreach (var button in objEvents.Children)
            isAny |= button.IsActive;
        objEvents.SetActive(isAny);
    }

    void FoldEtc(bool isFolded, float seconds)
    {
        isEtcUpDown = isFolded;
        Tween.Cancel(rectEtc);
        Tween.Cancel(objEtcArrow);
        Tween.Cancel(objEtcFolds.Node);
        Tween.Size(rectEtc, rectEtc.Size with { Y = isFolded ? ETC_MIN : ETC_MAX }, seconds, Ease.OutQuart);
        Tween.Rotate(objEtcArrow, new Vector3(0, 0, isFolded ? 180 : 0), seconds, Ease.OutQuart);
        Tween.Alpha(objEtcFolds, isFolded ? 0 : 1, seconds / 2);
        ShowFoldedNews();
    }

    void ShowFoldedNews() =>
        objEtcNew.SetActive(
            isEtcUpDown
                && buttons.Exists(it =>
                    it.Node.Parent == objEtcFolds.Node && it.objBubble.OrNull() is { IsActive: true }
                )
        );

    static string WhyClosed(UILobbyButton button)
    {
        string why = button.IsUnlocked ? "" : Utility.WhyClosed(button.contents);
        return why.Length > 0 ? why : Text.Strings(PLAY_DATA.SM_RaderMoveNot);
    }
}

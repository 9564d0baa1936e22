using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The part of the main menu that handles its buttons and their rows.
public sealed partial class UILobby
{
    /// <summary>The row of small buttons.</summary>
    public Rect rectEtc;

    /// <summary>The arrow that folds the row.</summary>
    public Node objEtcArrow;

    /// <summary>The buttons that the arrow folds away.</summary>
    public Group objEtcFolds;

    /// <summary>Shown if one of the folded buttons has news.</summary>
    public Node objEtcNew;

    /// <summary>The buttons of running events; hidden if there are none.</summary>
    public Node objEvents;
    public UIEventBanner eventBanner;

    /// <summary>The button for running bonuses; hidden if there are none.</summary>
    public UILobbyButton btnHotTimeEvent;

    /// <summary>Opens the screen of a button, or tells why it is locked.</summary>
    public void Open(UILobbyButton button)
    {
        var lobby = LobbyManager.ins;
        // A locked button that has a sound of its own stays silent, except for that of the errands.
        if (button.sound > 0 && (button.IsOpen || button.contents == UNLOCK_CONTENTS.Scout))
            SoundManager.Instance.PlayPress(button.sound);
        if (button.IsOpen)
            lobby.uiTop.Arrive(() => (lobby.Find(button.first) ?? lobby.Find(button.window)!).ShowFrom(button));
        else if (button.sound > 0)
            lobby.uiTooltip.ShowTooltip(WhyClosed(button));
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
    public void ClickEtc() => FoldEtc(!isEtcUpDown, FoldSeconds);

    /// <summary>Opens the list of the running bonuses.</summary>
    public void ClickHotTimeEvent() => LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData();

    // The height of the row of small buttons while it is open, in canvas units.
    const int ETC_MAX = 522;

    // The height of the folded row, in which the first button and the arrow are left.
    const int ETC_MIN = 134;
    const float FoldSeconds = 0.3f;

    List<UILobbyButton> buttons = [];

    // Whether the row of small buttons is folded.
    bool isEtcUpDown;

    /// <summary>Updates the buttons whose state has changed because time has passed.</summary>
    void RefreshTimes()
    {
        if (!obj.IsActive)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        bool hasChanged = false;
        foreach (var button in buttons)
            if (button.Sign.Until <= now)
            {
                Refresh(button);
                hasChanged = true;
            }
            else
                button.ShowClock(now);
        if (hasChanged)
            ShowRows();
    }

    void RefreshButtons()
    {
        foreach (var button in buttons)
            Refresh(button);
        ShowRows();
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

    /// <summary>Updates what depends on several buttons: the events' frame and the mark on the folded row.</summary>
    void ShowRows()
    {
        btnHotTimeEvent.obj.SetActive(PLAY_DATA.ins.hotTimeEvent.IsLobbyEventLabel());
        ShowEvents();
        ShowFoldedNews();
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

    // An unlocked feature whose screen doesn't exist has no text of its own.
    static string WhyClosed(UILobbyButton button) =>
        PLAY_DATA.WhyClosed(button.IsUnlocked ? "" : Utility.WhyClosed(button.contents));
}

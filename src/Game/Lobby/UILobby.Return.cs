using Vimra.Engine;

namespace Vimra.Game;

// The part of the main menu that returns to the player's last screen, and shows popups one after the other.
public sealed partial class UILobby
{
    // The popups that the menu shows by itself, in their order.
    ILobbyNews[] news = [];

    /// <summary>
    /// After a battle, follows the shortcut taken at its end or opens the screen from which it was started. Returns false if the
    /// menu opens instead.
    /// </summary>
    bool ReturnToStart()
    {
        var data = PLAY_DATA.ins;
        var shortcut = data.RaderMovePrm;
        data.RaderMovePrm = null;
        bool isElsewhere = false;
        try
        {
            isElsewhere = shortcut is { } to
                ? data.RaderMove(to) && LobbyManager.ins.IsAnyOpen
                : !data.Flight.IsSample && LobbyManager.ins.ReturnFromBattle();
        }
        catch (Exception error)
        {
            Log.Error(error, "The way back from a battle");
            LobbyManager.ins.CloseAll();
        }
        // The battle is over.
        data.Begin(new Flight());
        return isElsewhere;
    }

    /// <summary>Shows the popups that were held back during a guide.</summary>
    public void ShowNews()
    {
        if (obj.IsActive)
            CheckAttend(isConsumePopup: true);
    }

    /// <summary>Shows the daily gifts first, then the other popups.</summary>
    void CheckAttend(bool isConsumePopup)
    {
        if (Service<IAttendance>.Found is { } attendance)
            attendance.CheckAttend(() => ShowPopup(isConsumePopup));
        else
            ShowPopup(isConsumePopup);
    }

    void ShowPopup(bool isConsumePopup)
    {
        if (!obj.IsActive)
            return;
        if (Service<ILobbyTutorials>.Found is { IsTutorial: true } guides)
        {
            if (!guides.IsUnderWay && Array.Exists(news, it => it.ShowFirst(() => ShowPopup(isConsumePopup: false))))
                return;
            // The guide starts after the daily gifts. The other popups follow when the menu opens next.
            guides.StartTutorial(BeforWindow.WindowsName.Lobby_Main);
            return;
        }
        foreach (var it in news)
            if ((isConsumePopup || !it.IsEvent) && it.ShowNext(() => ShowPopup(isConsumePopup: false)))
                return;
    }
}

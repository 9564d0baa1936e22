using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Where the lobby opens, and what the menu brings up by itself, one thing after the other.</summary>
public sealed partial class UILobby
{
    // What the menu brings up by itself, in its order.
    ILobbyNews[] news = [];

    /// <summary>After a battle: the shortcut taken at its end, or the screen that it was started from. False for the menu.</summary>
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
        // It is over.
        data.Begin(new Flight());
        return isElsewhere;
    }

    /// <summary>Brings up what was kept back while a guide played.</summary>
    public void ShowNews()
    {
        if (obj.IsActive)
            CheckAttend(isConsumePopup: true);
    }

    /// <summary>First what is due each day, then the rest.</summary>
    void CheckAttend(bool isConsumePopup)
    {
        if (Partner<IAttendance>.Found is { } attendance)
            attendance.CheckAttend(() => ShowPopup(isConsumePopup));
        else
            ShowPopup(isConsumePopup);
    }

    void ShowPopup(bool isConsumePopup)
    {
        if (this == null || !obj.IsActive)
            return;
        if (Partner<ILobbyTutorials>.Found is { IsTutorial: true } guides)
        {
            if (!guides.IsPlaying && Array.Exists(news, it => it.ShowFirst(() => ShowPopup(false))))
                return;
            // It has waited for the day's gifts. The rest comes when it is over.
            guides.StartTutorial(BeforWindow.WindowsName.Lobby_Main);
            return;
        }
        foreach (var it in news)
            if ((isConsumePopup || !it.IsEvent) && it.ShowNext(() => ShowPopup(false)))
                return;
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>After a while without a press the menu leaves the picture to the ship; the next press brings it back.</summary>
public sealed partial class UILobby
{
    /// <summary>Holding the hangar lets the ship rise.</summary>
    public void PressBtnBack(bool value)
    {
        // The lobby was left while it was held.
        if (this == null)
            return;
        isHeld = value;
        ResetLoopWait();
        if (value)
            LobbyManager.ins.lobbyShips.SetLobbyShipBooster();
        else
            LobbyManager.ins.lobbyShips.HideLobbyShipBooster();
    }

    public void ResetLoopWait()
    {
        StopLoopWait();
        // Without a time for it there is no show.
        float patience = PLAY_DATA.ins.dataSystem.GetValue("LobbyWaitingTime", 0);
        if (obj.IsActive && !isHeld && !isCovered && patience > 0)
            After(patience, ShowLoopMotion);
    }

    public void StopLoopWait() => CancelCall(ShowLoopMotion);

    public void ShowLoopMotion()
    {
        if (!obj.IsActive || isLoop || Partner<ILobbyTutorials>.Found?.IsTutorial == true)
            return;
        if (Partner<IAttendance>.Found?.IsOpen == true || LobbyManager.ins.IsAnyOpen)
        {
            ResetLoopWait();
            return;
        }
        isLoop = true;
        group.TakesPresses = false;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 0, 0.6f);
        // Its messages wait until somebody sees them.
        ticker.SetActive(false);
        LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.uiTooltip.Hide();
        LobbyManager.ins.lobbyShips.SetLobbyShipBooster();
        LobbyManager.ins.shipIntro.Wander();
    }

    /// <summary>Brings the menu back. False when it was there.</summary>
    public bool ClickLoopMotion()
    {
        if (!isLoop)
            return false;
        EndLoop();
        LobbyManager.ins.shipIntro.GoHome();
        ResetLoopWait();
        UpdateData();
        return true;
    }

    protected override void OnUpdate()
    {
        RefreshTimes();
        if (Input.TouchBegan && obj.IsActive && !ClickLoopMotion())
            ResetLoopWait();
    }

    // The menu is away and the ship shows itself.
    bool isLoop;

    // A finger lies on the hangar, or a popup over the menu.
    bool isHeld;
    bool isCovered;

    void EndLoop()
    {
        isLoop = false;
        group.TakesPresses = true;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 1, 0.3f);
        ticker.SetActive(true);
        LobbyManager.ins.uiTop.ShowTop();
        LobbyManager.ins.lobbyShips.HideLobbyShipBooster();
    }

    void HoldLoop(bool isOpen)
    {
        isCovered = isOpen;
        ResetLoopWait();
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>After a while without a press the menu leaves the picture to the ship; the next press brings it back.</summary>
public sealed partial class UILobby
{
    /// <summary>Holding the hangar lets the ship rise.</summary>
    public void PressBtnBack(bool value)
    {
        var ships = LobbyManager.ins.lobbyShips;
        if (value)
        {
            StopLoopWait();
            ships.SetLobbyShipBooster();
        }
        else
        {
            ships.HideLobbyShipBooster();
            ResetLoopWait();
        }
    }

    public void ResetLoopWait()
    {
        StopLoopWait();
        // Without a time for it there is no show.
        float patience = PLAY_DATA.ins.dataSystem.GetValue("LobbyWaitingTime", 0);
        if (obj.IsActive && patience > 0)
            After(patience, ShowLoopMotion);
    }

    public void StopLoopWait() => CancelCall(ShowLoopMotion);

    public void ShowLoopMotion()
    {
        if (!obj.IsActive || isLoop || Partner<ILobbyTutorials>.Found?.IsTutorial == true)
            return;
        if (Partner<IAttendance>.Found?.IsOpen == true || LobbyManager.ins.popup.IsOpen)
        {
            ResetLoopWait();
            return;
        }
        isLoop = true;
        group.TakesPresses = false;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 0, 0.6f);
        LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.lobbyShips.SetLobbyShipBooster();
        LobbyManager.ins.shipIntro.Wander();
    }

    public void ClickLoopMotion()
    {
        if (!isLoop)
            return;
        EndLoop();
        LobbyManager.ins.lobbyShips.HideLobbyShipBooster();
        LobbyManager.ins.shipIntro.GoHome();
        ResetLoopWait();
        UpdateData();
    }

    protected override void OnUpdate()
    {
        if (!Input.TouchBegan || !obj.IsActive)
            return;
        if (isLoop)
            ClickLoopMotion();
        else
            ResetLoopWait();
    }

    // The menu is away and the ship shows itself.
    bool isLoop;

    void EndLoop()
    {
        if (!isLoop)
            return;
        isLoop = false;
        group.TakesPresses = true;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 1, 0.3f);
        LobbyManager.ins.uiTop.ShowTop();
    }

    void HoldLoop(bool isOpen)
    {
        if (isOpen)
            StopLoopWait();
        else
            ResetLoopWait();
    }
}

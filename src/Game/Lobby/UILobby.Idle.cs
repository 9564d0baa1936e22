using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The part of the main menu that hides it after a while without input, so that only the ship is seen. The next press shows it
/// again.
/// </summary>
public sealed partial class UILobby
{
    /// <summary>Whether the menu is hidden.</summary>
    public bool isLoop { get; private set; }

    /// <summary>Lets the ship rise while the player holds a finger on the hangar.</summary>
    public void PressBtnBack(bool value)
    {
        // The lobby can close while the finger is still down.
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
        // If the table has no time for it, the menu never hides.
        float patience = PLAY_DATA.ins.dataSystem.GetValue("LobbyWaitingTime", 0);
        if (obj.IsActive && !isHeld && !isCovered && patience > 0)
            After(patience, ShowLoopMotion);
    }

    public void StopLoopWait() => CancelCall(ShowLoopMotion);

    public void ShowLoopMotion()
    {
        if (!obj.IsActive || isLoop || Service<ILobbyTutorials>.Found?.IsTutorial == true)
            return;
        if (Service<IAttendance>.Found?.IsOpen == true || LobbyManager.ins.IsAnyOpen)
        {
            ResetLoopWait();
            return;
        }
        isLoop = true;
        group.TakesPresses = false;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 0, 0.6f);
        // The messages wait until the menu is shown again.
        ticker.SetActive(false);
        LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.uiTooltip.Hide();
        LobbyManager.ins.lobbyShips.SetLobbyShipBooster();
        LobbyManager.ins.shipIntro.Wander();
    }

    /// <summary>Shows the menu again.</summary>
    public void ClickLoopMotion()
    {
        EndLoop();
        LobbyManager.ins.shipIntro.GoHome();
        ResetLoopWait();
        UpdateData();
    }

    protected override void OnUpdate()
    {
        RefreshTimes();
        bool isMoved = Input.Pointer != pointer;
        pointer = Input.Pointer;
        if (!obj.IsActive || !isMoved && !Input.TouchBegan)
            return;
        if (!isLoop)
            ResetLoopWait();
        else if (Input.TouchBegan)
            ClickLoopMotion();
    }

    Vector2 pointer;

    // Whether a finger is on the hangar, and whether a popup covers the menu.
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

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The part of the main menu that hides it after a while without input, so that only the ship is seen. The next press shows it
// again. In names, this state is the loop.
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

    /// <summary>Begins to wait for input anew. The menu never hides while a finger is on the hangar or a popup covers it.</summary>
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
        Tween.Alpha(obj, 0, HideSeconds);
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

    const float HideSeconds = 0.6f;
    const float ShowSeconds = 0.3f;

    // The place of the pointer in the last frame.
    Vector2 pointer;

    // Whether a finger is on the hangar.
    bool isHeld;

    // Whether a popup covers the menu.
    bool isCovered;

    void EndLoop()
    {
        isLoop = false;
        group.TakesPresses = true;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 1, ShowSeconds);
        ticker.SetActive(true);
        LobbyManager.ins.uiTop.ShowTop();
        LobbyManager.ins.lobbyShips.HideLobbyShipBooster();
    }

    /// <summary>Called with true when the first popup opens, and with false when the last one has closed.</summary>
    void HoldLoop(bool isOpen)
    {
        isCovered = isOpen;
        ResetLoopWait();
    }
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A menu of features that have no button on the main menu. It slides in from the right over the open screen, and closes with a
/// press beside it or a swipe.
/// </summary>
public sealed class UILobbyEtcMenu : UILobbyPopupBase
{
    public Rect rectLayout;

    /// <summary>Darkens the screen behind the menu as it slides in.</summary>
    public Group shade;

    /// <summary>The buttons of the menu that lead to other screens.</summary>
    public UILobbyButton[] ways = [];

    public override void Show()
    {
        foreach (var way in ways)
        {
            way.Refresh();
            foreach (var part in (Graphic?[])[way.txt, way.icon])
                part.OrNull()?.Alpha = IsEmpty(way) ? Faint : 1;
        }
        isPress = isLeaving = false;
        UpdateLayout(offPos);
        obj.SetActive(true);
        MoveLayout(onPos);
    }

    public void ClickClose() => Leave();

    /// <summary>Closes the menu and opens the screen of a button. If that is locked, the menu stays and tells why.</summary>
    public void ClickWay(UILobbyButton way)
    {
        if (IsEmpty(way))
            return;
        if (way.IsOpen)
            Leave(() => LobbyManager.ins.uiLobby.Open(way));
        else if (!isLeaving)
            LobbyManager.ins.uiLobby.Open(way);
    }

    public void ClickLogout() => NetworkConnector.ins.ReLogin();

    /// <summary>Moves the menu to the right with the finger. A press without a move closes it.</summary>
    public void ClickSlide(bool value)
    {
        if (value && !isLeaving)
        {
            Tween.Cancel(rectLayout.Node);
            firstClick_x = PointerX;
            isPress = true;
        }
        else if (isPress)
        {
            isPress = false;
            float moved = PointerX - firstClick_x;
            if (moved == 0 || moved > center * rectLayout.Width)
                Leave();
            else
                MoveLayout(onPos);
        }
    }

    protected override void OnCreated() => BackKey.Add(1, TakeBackKey);

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    protected override void OnUpdate()
    {
        if (isPress)
            UpdateLayout(Math.Max(onPos, PointerX - firstClick_x));
    }

    // The menu's x while it is closed, beside the screen, in canvas units.
    const float offPos = 375;

    // The menu's x while it is open.
    const float onPos = 0;

    // The seconds in which the menu slides in or out.
    const float time = 0.2f;

    // The alpha of a button that leads to nothing.
    const float Faint = 0.1f;

    // The share of its width by which the menu must be pulled to close.
    const float center = 0.3f;

    // Whether the menu follows the finger.
    bool isPress;

    // Whether the menu is closing. Presses are then ignored, so that they can't stop it or replace the screen that opens next.
    bool isLeaving;

    // The pointer's x when the finger came down.
    float firstClick_x;

    /// <summary>Whether a button leads to the calendars, and the player has none.</summary>
    static bool IsEmpty(UILobbyButton way) =>
        way.window == BeforWindow.WindowsName.Lobby_Attend && NetworkManager.ins.userData.AttendList.Count == 0;

    static float PointerX => Canvas.FromScreen(Input.Pointer).X;

    void UpdateLayout(float value)
    {
        rectLayout.Anchored = rectLayout.Anchored with { X = value };
        shade.Alpha = 1 - value / offPos;
    }

    void Leave(Action? act = null)
    {
        if (isLeaving)
            return;
        isLeaving = true;
        isPress = false;
        MoveLayout(
            offPos,
            () =>
            {
                obj.SetActive(false);
                act?.Invoke();
            }
        );
    }

    void MoveLayout(float x, Action? done = null)
    {
        Tween.Cancel(rectLayout.Node);
        Tween.Value(rectLayout.Node, rectLayout.Anchored.X, x, time, UpdateLayout, Ease.OutQuad, done: done);
    }

    bool TakeBackKey()
    {
        if (!IsShown || !IsOpen)
            return false;
        ClickClose();
        return true;
    }
}

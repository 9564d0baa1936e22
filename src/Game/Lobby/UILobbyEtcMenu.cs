using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Ways that need no place of their own on the main menu. It slides in from the right over whatever is open, and out again with a
/// press beside it or a swipe.
/// </summary>
public sealed class UILobbyEtcMenu : UILobbyPopupBase
{
    public Rect rectLayout;

    /// <summary>Dims what lies behind, as far as the menu has come in.</summary>
    public Group shade;
    public UILobbyButton[] ways = [];

    public override void Show()
    {
        foreach (var way in ways)
            way.Refresh();
        isPress = isLeaving = false;
        UpdateLayout(offPos);
        obj.SetActive(true);
        MoveLayout(onPos);
    }

    public void ClickClose() => Leave();

    /// <summary>Closes on its way to a screen, or stays and tells why that is closed.</summary>
    public void ClickWay(UILobbyButton way)
    {
        if (way.IsOpen)
            Leave(() => LobbyManager.ins.uiLobby.Open(way));
        else if (!isLeaving)
            LobbyManager.ins.uiLobby.Open(way);
    }

    public void ClickLogout() =>
        LobbyManager.ins.popup.ShowSelect(
            Text.Strings("SM_LogOut_Popup"),
            NetworkConnector.ins.ReLogin,
            "SM_Btn_LogOut"
        );

    /// <summary>A finger on the menu takes it along to the right; a mere press closes it.</summary>
    public void ClickSlide(bool value)
    {
        bool wasPress = isPress;
        isPress = value && !isLeaving;
        float moved = PointerX - firstClick_x;
        if (isPress)
        {
            Tween.Cancel(rectLayout.Node);
            firstClick_x = PointerX;
        }
        else if (wasPress && (moved == 0 || moved > center * rectLayout.Width))
            Leave();
        else if (wasPress)
            MoveLayout(onPos);
    }

    protected override void OnCreated() => BackKey.Add(1, TakeBackKey);

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    protected override void OnUpdate()
    {
        if (isPress)
            UpdateLayout(Math.Max(onPos, PointerX - firstClick_x));
    }

    const float offPos = 375;
    const float onPos = 0;
    const float time = 0.2f;

    // The share of its width after which it goes on by itself.
    const float center = 0.3f;

    bool isPress;

    // It slides out. Whatever is pressed meanwhile must not keep it, or lose the way that it was left for.
    bool isLeaving;
    float firstClick_x;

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

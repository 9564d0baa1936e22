using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows the hangar's ship alone. A finger turns the camera around it; a pinch or the wheel moves the camera closer or away.
/// </summary>
public sealed class UILobbyShipViewControl : Component
{
    /// <summary>Covers the screen and receives the presses.</summary>
    public ButtonObject btnControl;
    public ButtonObject btnClose;

    // The diagram of the ship's stats and the picture of its pilot, below the ship.
    public UIDiagram viewGraph;
    public SpriteImageLoader imgLoaderViewPilot;
    public ButtonObject btnShipDetailView;

    /// <summary>The row of paints to try on.</summary>
    public UILobbyShipDecal decals;

    public void Init()
    {
        decals.Init();
        btnControl.fncPress = Press;
        btnClose.btn.Click.Add(LobbyManager.ins.uiTop.ClickBack);
        btnShipDetailView.btn.Click.Add(Hangar.ClickView);
        viewGraph.SetButtonFun(Hangar.ClickView);
    }

    /// <summary>Shows the ship alone. Works only on the ship itself, not on one of its pages.</summary>
    public void Show()
    {
        if (
            Node.IsActive
            || Hangar.m_Mode != UILobbyShipsInfo.ShipsCenterViewMode.Info
            || !PLAY_DATA.ins.dataShip.dic.TryGetValue(Hangar.m_ShipSelect, out var ship)
        )
            return;
        var lobby = LobbyManager.ins;
        lobby.uiTop.AddBack(ClickClose);
        lobby.uiTop.HideTop();
        lobby.uiTop.ChangeBottom(false);
        Hangar.ShowView(true);
        Node.SetActive(true);
        if (!Hangar.is_friend)
            decals.SetShipData(ship);
        decals.SetActive(!Hangar.is_friend);
        viewGraph.SetShipGraph(ship, isSet: true);
        imgLoaderViewPilot.ShowPilot(ship);
        lobby.lobbyShips.MoveHangarView();
        depth = lobby.lobbyShips.Depth;
        music = SoundManager.m_BGMVal;
        if (SoundManager.Instance.OrNull() is not { } sounds)
            return;
        sounds.SetBGMVolume(music.Value * QuietMusic);
        sounds.PlayPlace(PLAY_DATA.GetHangerAmgientSound(ship.type_side, ship.Era_Type), Node, HumFade);
    }

    public void ClickClose()
    {
        if (!Node.IsActive)
            return;
        var lobby = LobbyManager.ins;
        lobby.uiTop.FncBackList_LastestRemove(ClickClose);
        Node.SetActive(false);
        if (!Hangar.is_friend)
            lobby.uiTop.ShowTop();
        lobby.uiTop.ChangeBottom(true);
        Hangar.ShowView(false);
        // The camera must move back, even if the finger has turned it to the view that it came from.
        lobby.lobbyShips.ResetCurrent();
        lobby.lobbyShips.ReturnToHangar();
    }

    protected override void OnUpdate()
    {
        var ships = LobbyManager.ins.lobbyShips;
        if (Input.Wheel != 0)
        {
            var (farthest, closest) = ships.Reach;
            depth = Math.Clamp(depth + Input.Wheel * MetresPerNotch, farthest, closest);
        }
        if (!isPressed && Input.Wheel == 0)
            return;
        float share = isPressed ? Math.Min(1, Follow * Time.Delta) : 1;
        turn = isPressed
            ? float.Lerp(turn, startTurn + (Finger - start) * DegreesPerUnit, share)
            : ships.hangar.objCamPivot.LocalEuler.Y;
        ships.LookFrom(turn, depth, share);
    }

    // The music gets its volume back here, because the player may leave the lobby without ClickClose.
    protected override void OnDisabled()
    {
        isPressed = false;
        if (music is { } before)
            SoundManager.Instance.OrNull()?.SetBGMVolume(before);
        music = null;
    }

    const float QuietMusic = 0.5f;
    const float HumFade = 2;
    const float DegreesPerUnit = 0.5f;
    const float MetresPerNotch = 1.5f;

    // How fast the camera follows the finger: the share of the way per second.
    const float Follow = 10;

    bool isPressed;
    float start;
    float startTurn;
    float turn;

    // The camera's distance that the player has chosen.
    float depth;
    float? music;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;

    static float Finger => Canvas.FromScreen(Input.Pointer).X;

    void Press(bool isDown)
    {
        isPressed = isDown;
        start = Finger;
        startTurn = turn = LobbyManager.ins.lobbyShips.hangar.objCamPivot.LocalEuler.Y;
    }
}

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

    /// <summary>The diagram of the ship's stats, below the ship.</summary>
    public UIDiagram viewGraph;

    /// <summary>The pilot beside the diagram.</summary>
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
        Hangar.ShowView(isAlone: true);
        Node.SetActive(true);
        if (!Hangar.is_friend)
            decals.SetShipData(ship);
        decals.SetActive(!Hangar.is_friend);
        viewGraph.SetShipGraph(ship, isSet: true);
        imgLoaderViewPilot.ShowPilot(ship);
        lobby.lobbyShips.MoveHangarView();
        depth = lobby.lobbyShips.Depth;
        musicVolume = SoundManager.m_BGMVal;
        var sounds = SoundManager.Instance;
        sounds.SetBGMVolume(musicVolume.Value * QuietMusic);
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
        Hangar.ShowView(isAlone: false);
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
        if (isPressed)
        {
            // The camera follows the finger softly.
            float share = Math.Min(1, Follow * Time.Delta);
            turn = float.Lerp(turn, turnAtPress + (Finger - fingerAtPress) * DegreesPerUnit, share);
            ships.LookFrom(turn, depth, share);
        }
        else if (Input.Wheel != 0)
            ships.LookFrom(ships.hangar.objCamPivot.LocalEuler.Y, depth, share: 1);
    }

    // The music gets its volume back here, because the player may leave the lobby without ClickClose.
    protected override void OnDisabled()
    {
        isPressed = false;
        if (musicVolume is { } before)
            SoundManager.Instance.SetBGMVolume(before);
        musicVolume = null;
    }

    // The share of the music's volume that is left beside the hum of the hall.
    const float QuietMusic = 0.5f;

    // Seconds.
    const float HumFade = 2;
    const float DegreesPerUnit = 0.5f;
    const float MetresPerNotch = 1.5f;

    // How fast the camera follows the finger: the share of the way per second.
    const float Follow = 10;

    bool isPressed;

    /// <summary>The finger's place across the canvas when it came down.</summary>
    float fingerAtPress;

    /// <summary>The camera's angle around the ship at that moment, in degrees.</summary>
    float turnAtPress;

    /// <summary>The camera's angle while the finger turns it.</summary>
    float turn;

    /// <summary>The camera's distance that the player has chosen, as its Z behind the pivot.</summary>
    float depth;

    /// <summary>The volume that the music had before; null while the ship isn't looked at alone.</summary>
    float? musicVolume;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;

    /// <summary>The finger's place across the canvas.</summary>
    static float Finger => Canvas.FromScreen(Input.Pointer).X;

    void Press(bool isDown)
    {
        isPressed = isDown;
        fingerAtPress = Finger;
        turnAtPress = turn = LobbyManager.ins.lobbyShips.hangar.objCamPivot.LocalEuler.Y;
    }
}

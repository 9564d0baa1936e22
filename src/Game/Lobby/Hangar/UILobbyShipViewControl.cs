using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Leaves the hangar's ship alone in the picture: a finger leads the eye around it, a pinch or the wheel brings it closer.</summary>
public sealed class UILobbyShipViewControl : Component
{
    /// <summary>Takes the finger.</summary>
    public ButtonObject btnControl;
    public ButtonObject btnClose;

    public void Init()
    {
        btnControl.fncPress = Press;
        btnClose.btn.Click.Add(LobbyManager.ins.uiTop.ClickBack);
    }

    /// <summary>Only from the ship itself, not from one of its pages.</summary>
    public void Show()
    {
        if (Node.IsActive || Hangar.HasStepInside)
            return;
        var lobby = LobbyManager.ins;
        lobby.uiTop.AddBack(ClickClose);
        lobby.uiTop.HideTop();
        lobby.uiTop.ChangeBottom(false);
        Hangar.ShowView(true);
        Node.SetActive(true);
        lobby.lobbyShips.MoveHangarView();
        music = SoundManager.m_BGMVal;
        SoundManager.Instance.OrNull()?.SetBGMVolume(music.Value * QuietMusic);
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
        // Also when the finger has led it back to where it began.
        lobby.lobbyShips.ResetCurrent();
        lobby.lobbyShips.ReturnToHangar();
    }

    protected override void OnUpdate()
    {
        var rig = LobbyManager.ins.lobbyShips.hangar;
        if (Input.Wheel != 0)
            Zoom(rig, Input.Wheel * MetresPerNotch);
        if (!isPressed)
            return;
        float goal = startTurn + (Finger - start) * DegreesPerUnit;
        turn = float.Lerp(turn, goal, Math.Min(1, Follow * Time.Delta));
        var at = rig.objCamPivot.LocalEuler;
        rig.objCamPivot.LocalEuler = at with { Y = turn };
    }

    // Whoever leaves the hangar from here takes the music along.
    protected override void OnDisabled()
    {
        isPressed = false;
        if (music is { } before)
            SoundManager.Instance.OrNull()?.SetBGMVolume(before);
        music = null;
    }

    const float QuietMusic = 0.5f;
    const float DegreesPerUnit = 0.5f;
    const float MetresPerNotch = 1.5f;

    // How fast the eye follows the finger.
    const float Follow = 10;

    bool isPressed;
    float start;
    float startTurn;
    float turn;
    float? music;

    UILobbyShipsInfo Hangar => GetAbove<UILobbyShipsInfo>()!;

    static float Finger => Canvas.FromScreen(Input.Pointer).X;

    void Press(bool isDown)
    {
        isPressed = isDown;
        var rig = LobbyManager.ins.lobbyShips.hangar;
        Tween.Cancel(rig.objCamPivot);
        start = Finger;
        startTurn = turn = rig.objCamPivot.LocalEuler.Y;
    }

    static void Zoom(ClassicLobbyHangar rig, float closer)
    {
        var eye = rig.cam.Node;
        Tween.Cancel(eye);
        var (farthest, closest) = LobbyManager.ins.lobbyShips.Reach;
        var at = eye.LocalPosition;
        eye.LocalPosition = at with { Z = Math.Clamp(at.Z + closer, farthest, closest) };
    }
}

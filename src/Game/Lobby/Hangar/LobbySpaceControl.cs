using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The place in space that a screen can show behind itself instead of the hangar. There is one at a time, and it belongs to the
/// window that asked last. The camera flies from one place to the next.
/// </summary>
[SceneSingleton]
public sealed class LobbySpaceControl : Component
{
    /// <summary>The name of the place that is shown or about to be; empty for none.</summary>
    public string strCurSpace { get; private set; } = "";

    /// <summary>The camera of the place; null while there is no place.</summary>
    public Camera? Eye => curSpace.OrNull()?.GetBelow<Camera>();

    /// <param name="value">The place's file below "lobbyspaces". If there is no such file, the background stays dark.</param>
    /// <param name="createObj">Adds the screen's own objects to the place, if that has a node for them.</param>
    /// <param name="actAniIntro">Called with the seconds that the camera takes to arrive, when it starts.</param>
    /// <param name="actAniHide">Called with the seconds that the camera takes to leave the previous place.</param>
    public void ShowSpace(
        WindowsName callwindow,
        string value,
        Action<Node>? createObj = null,
        Action<float>? actAniIntro = null,
        Action<float>? actAniHide = null
    )
    {
        m_ShowWindow = callwindow;
        fncCreateObject = createObj;
        fncAniIntro = actAniIntro;
        if (strCurSpace == value)
        {
            if (travel.IsRunning)
                return;
            SetObjectSpace(createObj);
            fncAniIntro?.Invoke(HideSeconds);
            return;
        }
        strCurSpace = value;
        // The running flight ends at the place that was asked for last.
        if (travel.IsRunning)
            return;
        if (Eye is not { } eye)
        {
            travel = StartRoutine(Travel(leaving: 0));
            return;
        }
        Tween.Cancel(eye.Node);
        Tween.Move(eye.Node, eye.Node.LocalPosition + Ahead(eye, LeaveBy), HideSeconds, Ease.InQuad);
        travel = StartRoutine(Travel(HideSeconds));
        actAniHide?.Invoke(HideSeconds);
    }

    /// <summary>Adds other objects to the place that is shown.</summary>
    public void SetObjectSpace(Action<Node>? createObj)
    {
        if (curSpace.OrNull()?.Find("tranObject") is { } room)
            createObj?.Invoke(room);
    }

    /// <summary>Removes the place, unless it belongs to another window by now.</summary>
    public void Hide(WindowsName hidewindow)
    {
        if (strCurSpace.Length == 0 || m_ShowWindow != hidewindow)
            return;
        Crossfade.Begin();
        StopRoutine(travel);
        World.Destroy(curSpace);
        curSpace = null;
        strCurSpace = "";
        LobbyManager.ins.lobbyShips.cam.Enabled = true;
    }

    const float HideSeconds = 0.3f;
    const float IntroSeconds = 1.4f;

    // How far the camera flies ahead as it leaves, and how far behind its place it arrives, in metres.
    const float LeaveBy = 9;
    const float ComeFrom = -7;

    /// <summary>The place that is shown; null for none, also if its file is missing.</summary>
    Node? curSpace;
    Routine travel;
    WindowsName m_ShowWindow;
    Action<Node>? fncCreateObject;
    Action<float>? fncAniIntro;

    static Vector3 Ahead(Camera eye, float metres) =>
        Vector3.Transform(new Vector3(0, 0, metres), eye.Node.LocalRotation);

    /// <summary>Loads the next place while the camera leaves the old one, then unloads the old one's packages.</summary>
    /// <param name="leaving">The seconds that the camera takes to leave.</param>
    IEnumerator<Wait> Travel(float leaving)
    {
        var resources = ResourceManager.Instance;
        double hasLeft = Time.Now + leaving;
        string place;
        do
        {
            place = strCurSpace;
            yield return Wait.For(StartRoutine(resources.BundleLoadAsyncLobbySpace(place)));
            if (Time.Now < hasLeft)
                yield return Wait.Seconds((float)(hasLeft - Time.Now));
        }
        // Another place may have been asked for meanwhile.
        while (place != strCurSpace);
        NextSpaceIntro();
        // In this order: it closes the packages of the old place, and lets the next journey close those of this one.
        resources.RetainCntZeroUnloadLobbySpaceBundle();
        resources.RetainCntDownLobbySpaceBundle();
    }

    void NextSpaceIntro()
    {
        Crossfade.Begin();
        World.Destroy(curSpace);
        LobbyManager.ins.lobbyShips.cam.Enabled = false;
        curSpace = Template.TryMake($"lobbyspaces/{strCurSpace.ToLowerInvariant()}", Node);
        SetObjectSpace(fncCreateObject);
        fncAniIntro?.Invoke(IntroSeconds);
        if (Eye is not { } eye)
            return;
        SetAfloat(eye.Node);
        var rest = eye.Node.LocalPosition;
        eye.Node.LocalPosition += Ahead(eye, ComeFrom);
        Tween.Move(eye.Node, rest, IntroSeconds, Ease.OutQuart);
    }

    /// <summary>Lets the camera and the ships move a little. Otherwise the place is as still as a photograph.</summary>
    void SetAfloat(Node eye)
    {
        if (Template.TryMake("hangar/sway", curSpace) is { } sway)
            eye.SetParent(sway, keepPlace: false);
        foreach (var ship in curSpace!.GetAllBelow<EngineFlames>())
            ship.Node.Add<HoverMotion>();
    }
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Covers the screen while the place behind it changes, with a closing circle or by fading to black.</summary>
public sealed class UIGameIntroCircle : Component
{
    public enum BLACKOUT_MODE
    {
        CENTER_MODE,
        LEFT_MODE,
        RIGHT_MODE,
        TOP_MODE,
        BOTTOM_MODE,
        FADE_MODE,
    }

    public Node obj;

    /// <summary>Blocks presses while the screen is covered.</summary>
    public Node objPlane;
    public Node objCircle;
    public Group objLeft;
    public Node objRight;
    public Node objTop;
    public Node objBottom;

    /// <param name="action">Called when the screen is covered. If it is already covered, nothing happens.</param>
    public void BlackOutClose(float time, Action? action, BLACKOUT_MODE valueMode)
    {
        if (m_IsLock)
            return;
        m_IsLock = true;
        fncCloseFinish = action;
        CancelCall(LockRelese);
        Stand(Open, CIRCLE_BASE);
        if (valueMode == BLACKOUT_MODE.FADE_MODE)
        {
            objLeft.Node.LocalPosition = objLeft.Node.LocalPosition with { X = FadeX };
            objLeft.Alpha = 0;
            Tween.Alpha(objLeft, 1, time);
        }
        else
            Go(0, Closed, time);
        obj.SetActive(true);
        objPlane.SetActive(true);
        CancelCall(CloseFinish);
        After(time, CloseFinish);
    }

    public void BlackOutOpen(float time)
    {
        m_IsLock = false;
        objLeft.Alpha = 1;
        Stand(0, Closed);
        Go(Open, CIRCLE_BASE, time);
        objPlane.SetActive(true);
        CancelCall(LockRelese);
        After(time / 2, LockRelese);
    }

    const float CIRCLE_BASE = 23;
    const float Closed = 0.01f;

    // The distances from the middle: of planes out of sight, and of the left plane when it covers the whole screen.
    const float Open = 1150;
    const float FadeX = 500;

    bool m_IsLock;
    Action? fncCloseFinish;

    (Node Plane, Vector2 Way)[] Planes =>
        [(objLeft.Node, new(-1, 0)), (objRight, new(1, 0)), (objTop, new(0, 1)), (objBottom, new(0, -1))];

    void Stand(float away, float circle)
    {
        foreach (var (plane, way) in Planes)
        {
            Tween.Cancel(plane);
            plane.LocalPosition = new(way * away, 0);
        }
        Tween.Cancel(objCircle);
        objCircle.LocalScale = new(circle, circle, 1);
    }

    void Go(float away, float circle, float time)
    {
        foreach (var (plane, way) in Planes)
            Tween.Move(plane, new(way * away, 0), time);
        Tween.Scale(objCircle, new Vector3(circle, circle, 1), time);
    }

    void CloseFinish()
    {
        Once.Call(ref fncCloseFinish);
    }

    void LockRelese() => objPlane.SetActive(false);
}

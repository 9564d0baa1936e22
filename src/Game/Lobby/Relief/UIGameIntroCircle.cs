using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Covers the screen while the place behind it changes, with a closing circle or by fading to black.</summary>
public sealed class UIGameIntroCircle : Component
{
    /// <summary>
    /// The ways to cover the screen. All except <see cref="BLACKOUT_MODE.FADE_MODE"/> close the circle; relief only fades.
    /// </summary>
    public enum BLACKOUT_MODE
    {
        CENTER_MODE,
        LEFT_MODE,
        RIGHT_MODE,
        TOP_MODE,
        BOTTOM_MODE,
        FADE_MODE,
    }

    /// <summary>The root of the cover.</summary>
    public Node obj;

    /// <summary>Blocks presses while the screen is covered.</summary>
    public Node objPlane;

    /// <summary>A black picture with a round hole in its middle.</summary>
    public Node objCircle;

    // The black planes around the circle.
    public Group objLeft;
    public Node objRight;
    public Node objTop;
    public Node objBottom;

    /// <summary>Covers the screen. Does nothing if it is covered already, or about to be.</summary>
    /// <param name="time">The seconds that it takes.</param>
    /// <param name="action">Called when the screen is covered; null for nothing to call.</param>
    public void BlackOutClose(float time, Action? action, BLACKOUT_MODE valueMode)
    {
        if (m_IsLock)
            return;
        m_IsLock = true;
        fncCloseFinish = action;
        CancelCall(LockRelese);
        Place(OutOfSight, CIRCLE_BASE);
        if (valueMode == BLACKOUT_MODE.FADE_MODE)
        {
            // The left plane alone is large enough for the whole screen.
            objLeft.Node.LocalPosition = objLeft.Node.LocalPosition with
            {
                X = FadeX,
            };
            objLeft.Alpha = 0;
            Tween.Alpha(objLeft, 1, time);
        }
        else
            Move(0, ClosedCircle, time);
        obj.SetActive(true);
        objPlane.SetActive(true);
        RestartCall(time, CloseFinish);
    }

    /// <summary>Uncovers the screen with an opening circle. Presses count again after half the time.</summary>
    /// <param name="time">The seconds that it takes.</param>
    public void BlackOutOpen(float time)
    {
        m_IsLock = false;
        objLeft.Alpha = 1;
        Place(0, ClosedCircle);
        Move(OutOfSight, CIRCLE_BASE, time);
        objPlane.SetActive(true);
        RestartCall(time / 2, LockRelese);
    }

    // The scale at which the circle is so large that the whole screen is seen through it.
    const float CIRCLE_BASE = 23;
    const float ClosedCircle = 0.01f;

    // The distance of the planes from their places when they are out of sight.
    const float OutOfSight = 1150;

    // The position at which the left plane covers the whole screen.
    const float FadeX = 500;

    // Whether the screen is covered, or about to be.
    bool m_IsLock;
    Action? fncCloseFinish;

    /// <summary>The planes, and the directions in which they leave the screen.</summary>
    (Node Plane, Vector2 Way)[] Planes =>
        [(objLeft.Node, new(-1, 0)), (objRight, new(1, 0)), (objTop, new(0, 1)), (objBottom, new(0, -1))];

    /// <param name="away">The distance of the planes from their places.</param>
    /// <param name="circle">The scale of the circle.</param>
    void Place(float away, float circle)
    {
        foreach (var (plane, way) in Planes)
        {
            Tween.Cancel(plane);
            plane.LocalPosition = new(way * away, 0);
        }
        Tween.Cancel(objCircle);
        objCircle.LocalScale = new(circle, circle, 1);
    }

    /// <inheritdoc cref="Place"/>
    void Move(float away, float circle, float time)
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

using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// What the pointer does in the pictures of the field: it chooses and drags points, and moves the cameras.
public sealed partial class UIToolViewEnemy
{
    // The metres that the game's camera moves for each canvas unit, and for each notch of the wheel.
    const float DragPace = 0.3f;
    const float WheelPace = 10;

    // Half of the height in metres that a flat camera shows.
    const float Nearest = 5;
    const float Widest = 1500;

    // Where the pointer went down, and the camera in whose picture that was.
    Vector2 pressed;
    int pane;

    // Whether the chosen point, or a handle of the way to it, is being dragged.
    bool isDrag;

    // The handle that is dragged; -1 for the point itself.
    int heldHandle = -1;

    // The distance from the dragged point to the pointer.
    Vector3 slip;

    void Press(Vector2 place)
    {
        pressed = place;
        pane = PaneAt(place);
        if (is_cam_all && pane != cur_cam)
            ClickCam(pane);
        var picture = PictureOf(pane);
        // In the picture of the game's camera, points are chosen in their list.
        if (pane != FieldCamera.Game && picture.Find(place - Canvas.AreaOf(picture.Rect).Middle) is { } knot)
            TakeHold(knot, place);
    }

    /// <summary>Chooses a point, and lets the pointer drag it from now on.</summary>
    void TakeHold(PathPicture.Knot knot, Vector2 place)
    {
        isDrag = true;
        slip = default;
        heldHandle = -1;
        switch (knot.Kind)
        {
            case PathPicture.KnotKind.Handle:
                heldHandle = knot.Index;
                return;
            case PathPicture.KnotKind.Library:
                Tool.uiPointShop.Focus(knot.Owner, knot.Index);
                break;
            default:
                point.Choose((ACT)knot.Owner, knot.Index);
                break;
        }
        if (point.Point is { } it && Under(Tool.cams[pane], place, point.ToWorld(it)) is { } touched)
            slip = touched - point.ToWorld(it);
    }

    void Release(bool isClick)
    {
        if (isClick && !isDrag)
        {
            if (Tool.uiPointShop.IsShown)
                Tool.uiPointShop.Focus(place: -1, index: -1);
            else if (!viewWave.IsShown || !viewWave.Pick(Tool.cams[pane], pressed))
                point.Choose(point.act_add, -1);
        }
        isDrag = false;
    }

    void Pull(Vector2 place, Vector2 way)
    {
        var camera = Tool.cams[pane];
        if (isDrag)
            Drag(camera, place);
        else if (camera.Orthographic > 0)
        {
            float metresPerUnit = 2 * camera.Orthographic / (camera.PixelArea.Height / Canvas.Scale);
            Tool.objCam[pane].Position -= (camera.Node.Right * way.X + camera.Node.Up * way.Y) * metresPerUnit;
        }
        else
            Tool.objCam[pane].Position -= new Vector3(way.X, way.Y, 0) * DragPace;
        isStale = true;
    }

    /// <summary>Drags the chosen point, or a handle of the way to it, with the pointer. While Ctrl is held it stays.</summary>
    void Drag(Camera camera, Vector2 place)
    {
        if (point.Point is not { } it || Input.IsHeld(Key.LeftCtrl))
            return;
        if (heldHandle < 0)
        {
            point.Pull(point.FromWorld(Follow(camera, place, point.ToWorld(it))));
            uiprint.UpdateValue();
            return;
        }
        var curve = point.Curve(it);
        ref var handle = ref heldHandle == 0 ? ref curve.vecRot0 : ref curve.vecRot1;
        handle = Follow(camera, place, handle);
    }

    /// <summary>
    /// The place to which the pointer drags something, at its own depth. Shift moves it only up and down, Alt only sideways.
    /// </summary>
    Vector3 Follow(Camera camera, Vector2 place, Vector3 now)
    {
        if (Under(camera, place, now) is not { } touched)
            return now;
        var goal = touched - slip;
        if (Input.IsHeld(Key.LeftShift))
            goal -= camera.Node.Right * Vector3.Dot(goal - now, camera.Node.Right);
        if (Input.IsHeld(Key.LeftAlt))
            goal -= camera.Node.Up * Vector3.Dot(goal - now, camera.Node.Up);
        return goal;
    }

    /// <summary>The place in the field under a place of the picture, as deep as a given one; null if there is none.</summary>
    static Vector3? Under(Camera camera, Vector2 place, Vector3 depth)
    {
        var facing = camera.Orthographic > 0 ? camera.Node.Forward : Vector3.UnitZ;
        var (from, way) = camera.Ray(Canvas.ToScreen(place));
        float along = Vector3.Dot(way, facing);
        return MathF.Abs(along) < 1e-5f ? null : from + way * (Vector3.Dot(depth - from, facing) / along);
    }

    void Roll(float notches)
    {
        var camera = Tool.cams[PaneAt(Canvas.FromScreen(Input.Pointer))];
        if (camera.Orthographic > 0)
            camera.Orthographic = Math.Clamp(camera.Orthographic * MathF.Pow(0.9f, notches), Nearest, Widest);
        else
            Tool.objCam[FieldCamera.Game].Position += camera.Node.Forward * notches * WheelPace;
        isStale = true;
    }

    /// <summary>The camera whose picture lies at a place of the screen.</summary>
    int PaneAt(Vector2 place) =>
        is_cam_all && Array.FindIndex(rectPanes, it => Canvas.AreaOf(it).Contains(place)) is >= 0 and var found
            ? found
            : cur_cam;
}

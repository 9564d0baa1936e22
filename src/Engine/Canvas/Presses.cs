using System.Numerics;

namespace Vimra.Engine;

/// <summary>A press of the pointer, from its begin to its end. Places are in the space that all canvases share.</summary>
public sealed class Press
{
    public Vector2 Start { get; internal set; }
    public Vector2 Point { get; internal set; }

    /// <summary>The way since the last report.</summary>
    public Vector2 Step { get; internal set; }

    /// <summary>It has moved so far that it is no click any more.</summary>
    public bool IsDrag { get; internal set; }

    /// <summary>The pointer is still over what it pressed.</summary>
    public bool IsInside { get; internal set; }

    internal IPressed? On;
    internal IDragged? Dragged;
    internal Graphic? Hit;
}

/// <summary>Takes presses on the graphics at its node and below. Each press gets its release, whatever happens meanwhile.</summary>
public interface IPressed
{
    void Pressed(Press press);

    void Released(Press press);

    /// <summary>Released where it was pressed, and not dragged.</summary>
    void Clicked(Press press);
}

/// <summary>Takes drags that begin on the graphics at its node and below.</summary>
public interface IDragged
{
    /// <summary>Whether it wants a drag in this direction; otherwise the next one above is asked.</summary>
    bool Wants(Vector2 way);

    void DragStarted(Press press);

    void Dragged(Press press);

    void DragEnded(Press press);
}

/// <summary>Takes the wheel while the pointer is over it.</summary>
public interface IWheeled
{
    bool Wheeled(float notches);
}

/// <summary>
/// Brings the pointer to the widgets: the top-most graphic under it decides. A drag that begins on a button scrolls the list
/// behind it and drops the click.
/// </summary>
public static class Presses
{
    /// <summary>Canvas units that a press may move and still be a click.</summary>
    public static float DragThreshold { get; set; } = 12;

    /// <summary>The press under way.</summary>
    public static Press? Current { get; private set; }

    /// <summary>The foremost graphic that takes presses at a place on the screen, in pixels.</summary>
    public static Graphic? Find(Vector2 pixel)
    {
        var shown = Canvas.Shown;
        for (int i = shown.Count - 1; i >= 0; i--)
            if (Find(shown[i].Node, pixel, Canvas.FromScreen(pixel)) is { } found)
                return found;
        return null;
    }

    internal static void Join() { }

    static Presses() => World.On(Phase.Input, Step);

    static Graphic? Find(Node node, Vector2 pixel, Vector2 point)
    {
        foreach (var it in node.components)
            if (
                it.IsLive && it is Group { TakesPresses: false }
                || it is Mask { IsLive: true } mask && !mask.AreaOnCanvas.Contains(point)
            )
                return null;
        for (int i = node.children.Count - 1; i >= 0; i--)
            if (node.children[i].IsShown && Find(node.children[i], pixel, point) is { } found)
                return found;
        foreach (var it in node.components)
            if (
                it is Graphic { IsLive: true, TakesPresses: true } graphic
                && graphic.Contains(Canvas.ToLocal(node, pixel))
            )
                return graphic;
        return null;
    }

    static void Step()
    {
        if (Current is { } press && (press.Hit is not { IsLive: true }))
            End(press, cancelled: true);
        foreach (var e in Input.Events)
            switch (e.Kind)
            {
                case InputKind.Down when e.Button == 0:
                    if (Current is { } forgotten)
                        End(forgotten, cancelled: true);
                    Begin(e.Point);
                    break;
                case InputKind.Move when Current is { } moved:
                    Move(moved, e.Point);
                    break;
                case InputKind.Up when e.Button == 0 && Current is { } ended:
                    Move(ended, e.Point);
                    End(ended, cancelled: false);
                    break;
                case InputKind.FocusLost or InputKind.Minimised when Current is { } lost:
                    End(lost, cancelled: true);
                    break;
                case InputKind.Wheel:
                    for (var at = Find(e.Point)?.Node; at is not null; at = at.Parent)
                        if (at.Get<IWheeled>() is { } wheeled && wheeled.Wheeled(e.Amount))
                            break;
                    break;
            }
    }

    static void Begin(Vector2 pixel)
    {
        var hit = Find(pixel);
        InputField.PressedOn(hit);
        if (hit is null)
            return;
        var point = Canvas.FromScreen(pixel);
        Current = new Press
        {
            Start = point,
            Point = point,
            IsInside = true,
            Hit = hit,
            On = hit.GetAbove<IPressed>(),
        };
        Tell(Current.On, static (to, press) => to.Pressed(press), Current);
    }

    static void Move(Press press, Vector2 pixel)
    {
        var point = Canvas.FromScreen(pixel);
        press.Step = point - press.Point;
        press.Point = point;
        if (press.Step == Vector2.Zero)
            return;
        press.IsInside = press.Hit is { IsLive: true } hit && hit.Contains(Canvas.ToLocal(hit.Node, pixel));
        if (!press.IsDrag && (point - press.Start).Length() >= DragThreshold)
            BeginDrag(press);
        else if (press.Dragged is { } dragged)
            Tell(dragged, static (to, it) => to.Dragged(it), press);
    }

    static void BeginDrag(Press press)
    {
        press.IsDrag = true;
        var way = press.Point - press.Start;
        for (var at = press.Hit?.Node; at is not null; at = at.Parent)
            foreach (var it in at.components)
                if (it.IsLive && it is IDragged dragged && dragged.Wants(way))
                {
                    press.Dragged = dragged;
                    press.Step = way;
                    Tell(dragged, static (to, p) => to.DragStarted(p), press);
                    return;
                }
    }

    static void End(Press press, bool cancelled)
    {
        Current = null;
        if (press.Dragged is { } dragged)
            Tell(dragged, static (to, it) => to.DragEnded(it), press);
        if (press.On is not { } on)
            return;
        Tell(on, static (to, it) => to.Released(it), press);
        // Without anyone who takes the drag, a press that stays on its button is still a click.
        bool isClick = press.IsInside && press.Dragged is null;
        if (!cancelled && isClick && on is Component { IsLive: true })
            Tell(on, static (to, it) => to.Clicked(it), press);
    }

    static void Tell<T>(T? to, Action<T, Press> what, Press press)
        where T : class
    {
        if (to is null)
            return;
        try
        {
            what(to, press);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{to}");
        }
    }
}

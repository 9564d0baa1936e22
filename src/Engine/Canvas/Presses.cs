using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Passes presses, drags and the wheel to the foremost widget under the pointer. A drag that begins on a button scrolls the list
/// behind it and drops the click.
/// </summary>
public static class Presses
{
    /// <summary>The canvas units that a press may move before it becomes a drag.</summary>
    public static float DragThreshold =>
        MathF.Max(LeastDrag, DragLength / CentimetresInInch * Screen.Density * Canvas.DesignSize.X / Screen.Width);

    /// <summary>The press under way; null if there is none.</summary>
    public static Press? Current { get; private set; }

    /// <summary>
    /// Call it when the widgets below a node mean something else, such as another row or the next question. A press on them that
    /// is under way can't become a click any more, nor can the second one of a double click.
    /// </summary>
    public static void Renew(Node changed)
    {
        changed.NewAfter = Count;
        if (Current is { } press)
            press.IsDropped |= Press.IsBelow(press.Hit.Node, changed);
    }

    /// <summary>
    /// Call it when something that kept presses off has gone. A press that is still held on it begins anew on what lies there
    /// now.
    /// </summary>
    public static void PassOn(Node gone)
    {
        if (Current is not { } press || !Press.IsBelow(press.Hit.Node, gone))
            return;
        End(press, cancelled: true);
        // The new press may still be the second one of a double click.
        last = beforeLast;
        Begin(Input.Pointer);
        // If the pointer has moved meanwhile, it goes on steering or scrolling, but clicks nothing.
        Current?.IsDropped |= press.IsDrag;
    }

    /// <summary>The number of presses so far.</summary>
    internal static int Count { get; private set; }

    /// <summary>The foremost area that takes presses at a place on the screen, in pixels; null if there is none.</summary>
    public static PressArea? Find(Vector2 pixel)
    {
        var shown = Canvas.Shown;
        var point = Canvas.FromScreen(pixel);
        for (int i = shown.Count - 1; i >= 0; i--)
            if (shown[i].IsSeen && Find(shown[i].Node, pixel, point) is { } found)
                return found;
        return null;
    }

    /// <summary>Makes sure that presses take part in the frame.</summary>
    internal static void Join() { }

    internal static void Reset() => (Current, last, beforeLast) = (null, none, none);

    // The threshold in centimetres, so that it feels alike on all screens.
    const float DragLength = 0.3f;

    // The least threshold in canvas units, because some displays don't know their density and no hand is quite still.
    const float LeastDrag = 6;

    const float CentimetresInInch = 2.54f;

    // The most seconds between two presses that are one double click.
    const double DoubleClick = 0.4;

    // The most canvas units between them.
    const float SamePlace = 24;

    /// <summary>A press that somebody took, and when it ended.</summary>
    record struct TakenPress(int Number, Node? Target, Vector2 Place, double Ended);

    static readonly TakenPress none = new(Number: 0, Target: null, Place: default, Ended: double.MinValue);

    // Two presses are remembered, because PassOn takes the last one back.
    static TakenPress last = none;
    static TakenPress beforeLast = none;

    static Presses()
    {
        Input.Join();
        World.On(Phase.Input, Step);
        Scenes.Emptied += static () => last.Target = beforeLast.Target = null;
    }

    /// <summary>The area at the nearest edge of the picture, if it takes presses beside it.</summary>
    static PressArea? FindBeside(Vector2 pixel)
    {
        var edge = Vector2.Clamp(pixel, Vector2.Zero, new(Screen.Width - 1, Screen.Height - 1));
        return Find(edge) is { ReachesBeside: true } area ? area : null;
    }

    /// <summary>Looks through a node and all below it, the foremost first.</summary>
    /// <param name="point">The same place as the pixel, in the space of the canvases.</param>
    static PressArea? Find(Node node, Vector2 pixel, Vector2 point)
    {
        foreach (var it in node.components)
            if (
                it.IsLive && it is Group { TakesPresses: false }
                || it is Mask { IsLive: true, Clips: true } mask && !mask.AreaOnCanvas.Contains(point)
            )
                return null;
        for (int i = node.children.Count - 1; i >= 0; i--)
            if (node.children[i].IsShown && Find(node.children[i], pixel, point) is { } found)
                return found;
        foreach (var it in node.components)
            if (it is PressArea { IsLive: true, TakesPresses: true } area && area.Contains(Canvas.ToLocal(node, pixel)))
                return area;
        return null;
    }

    static void Step()
    {
        if (Current is { IsGone: true } gone)
            Abandon(gone);
        // The time for a double click is over. Remembering a widget any longer would keep its whole scene in memory.
        if (Current is null && last.Target is not null && Time.RealNow - last.Ended > DoubleClick)
            last.Target = beforeLast.Target = null;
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
                    Wheel(e);
                    break;
            }
    }

    static void Begin(Vector2 pixel)
    {
        var hit = Find(pixel) ?? FindBeside(pixel);
        var point = Canvas.FromScreen(pixel);
        // The second press of a double click doesn't end the typing that the first one has begun.
        if (!IsSecond(point) || InputField.FocusedAfter < last.Number)
            InputField.PressedOn(hit);
        if (hit is null)
            return;
        var press = Current = new Press(hit, point);
        Count++;
        beforeLast = last;
        press.IsStray = IsStray(press);
        if (press.IsStray)
            press.Takers.Clear();
        else
            (last.Number, last.Target, last.Place) = (Count, press.Target, press.Start);
        for (var at = hit.Node; at is not null; at = at.Parent)
            foreach (var it in at.components)
                if (it is IDragged { } dragged && it.IsLive)
                    Tell(dragged, static (to, it) => to.Touched(it), press);
        foreach (var taker in press.Takers)
            Tell(taker, static (to, it) => to.Pressed(it), press);
    }

    /// <summary>
    /// Whether a press is the second one of a double click and would hit something that has come there since the first, or that
    /// was hidden behind it. After the time of a double click presses count again, even if the player never pauses.
    /// </summary>
    static bool IsStray(Press press)
    {
        if (press.Target is not { } target || !IsSecond(press.Start))
            return false;
        if (last.Target is { IsShown: false })
            return true;
        for (var it = target; it is not null; it = it.Parent)
            if (it.NewAfter >= last.Number)
                return true;
        return false;
    }

    /// <summary>Whether a press at this place is the second one of a double click.</summary>
    static bool IsSecond(Vector2 point) =>
        Time.RealNow - last.Ended <= DoubleClick && (point - last.Place).Length() <= SamePlace;

    static void Move(Press press, Vector2 pixel)
    {
        press.MoveTo(pixel);
        if (press.Step == Vector2.Zero)
            return;
        if (!press.IsDrag && (press.Point - press.Start).Length() >= DragThreshold)
            BeginDrag(press);
        else if (press.Dragged is { } dragged)
            Tell(dragged, static (to, it) => to.Dragged(it), press);
    }

    /// <summary>Gives the drag to the nearest component that wants its direction.</summary>
    static void BeginDrag(Press press)
    {
        press.IsDrag = true;
        var way = press.Point - press.Start;
        for (var at = press.Hit.Node; at is not null; at = at.Parent)
            foreach (var it in at.components)
                if (it.IsLive && it is IDragged dragged && dragged.Wants(way))
                {
                    press.Dragged = dragged;
                    press.Step = way;
                    Tell(dragged, static (to, p) => to.DragStarted(p), press);
                    return;
                }
    }

    /// <summary>Ends the press on something that has gone. A list that is being dragged still follows the finger.</summary>
    static void Abandon(Press press)
    {
        if (press.Dragged is not Component { IsLive: true })
        {
            End(press, cancelled: true);
            return;
        }
        Release(press);
        press.Takers.Clear();
    }

    static void Release(Press press)
    {
        foreach (var taker in press.Takers)
            Tell(taker, static (to, it) => to.Released(it), press);
    }

    /// <param name="cancelled">Whether the press ends without the finger going up. Then it is no click.</param>
    static void End(Press press, bool cancelled)
    {
        if (press.Dragged is { } dragged)
            Tell(dragged, static (to, it) => to.DragEnded(it), press);
        Release(press);
        Current = null;
        if (!press.IsStray)
            last.Ended = Time.RealNow;
        // Without anyone who takes the drag, a press that stays on its button is still a click.
        if (cancelled || press.IsDropped || !press.IsInside || press.Dragged is not null)
            return;
        foreach (var taker in press.Takers)
            if (taker is Component { IsLive: true })
                Tell(taker, static (to, it) => to.Clicked(it), press);
    }

    static void Wheel(in InputEvent e)
    {
        for (var at = Find(e.Point)?.Node; at is not null; at = at.Parent)
            if (at.Get<IWheeled>() is { } wheeled && wheeled.Wheeled(e.Amount))
                return;
    }

    /// <summary>Calls a listener. If it throws, the others are still called.</summary>
    static void Tell<T>(T to, Action<T, Press> what, Press press)
        where T : class
    {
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

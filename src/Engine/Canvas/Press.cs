using System.Numerics;

namespace Vimra.Engine;

/// <summary>A press of the pointer, from its begin to its end. Places are in the space that all canvases share.</summary>
public sealed class Press
{
    /// <summary>Where the pointer went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>Where the pointer is now.</summary>
    public Vector2 Point { get; internal set; }

    /// <summary>The way since the last report.</summary>
    public Vector2 Step { get; internal set; }

    /// <summary>
    /// Whether the pointer has moved far enough for a drag. If nothing takes the drag, the press can still end as a click.
    /// </summary>
    public bool IsDrag { get; internal set; }

    /// <summary>Whether the pointer is still over the pressed widget, with nothing new in front of it.</summary>
    public bool IsInside { get; internal set; }

    /// <summary>The foremost thing under the pointer when it went down.</summary>
    public PressArea Hit { get; }

    /// <summary>Whether the press can't become a click any more, because something else lies there now.</summary>
    internal bool IsDropped { get; set; }

    /// <summary>
    /// Whether this is the second press of a double click and would hit something new. No widget is told of it.
    /// </summary>
    internal bool IsStray { get; set; }

    /// <summary>The node whose components take the press; null if there is none.</summary>
    internal Node? Target { get; }

    /// <summary>All that take the press: the components of the nearest node that has any.</summary>
    internal readonly List<IPressed> Takers = [];

    /// <summary>The component that has taken the drag; null if there is no drag or nobody took it.</summary>
    internal IDragged? Dragged;

    internal Press(PressArea hit, Vector2 at)
    {
        (Hit, Start, Point, IsInside) = (hit, at, at, true);
        area = Canvas.AreaOf(hit.Rect);
        for (var node = hit.Node; node is not null && Takers.Count == 0; node = node.Parent)
            foreach (var it in node.components)
                if (it is IPressed pressed)
                {
                    Takers.Add(pressed);
                    Target = node;
                }
    }

    /// <summary>Whether the pressed node is no longer shown.</summary>
    internal bool IsGone => (Target ?? Hit.Node) is not { IsShown: true };

    internal void MoveTo(Vector2 pixel)
    {
        var point = Canvas.FromScreen(pixel);
        Step = point - Point;
        Point = point;
        // The area at the start of the press counts too: a button that shrinks under the finger is still pressed.
        IsInside =
            (area.Contains(point) || Hit.IsLive && Hit.Contains(Canvas.ToLocal(Hit.Node, pixel))) && !IsCovered(pixel);
    }

    // The rectangle of the pressed widget when the pointer went down.
    readonly Area area;

    /// <summary>Whether something has opened over the pressed widget meanwhile, such as a message.</summary>
    bool IsCovered(Vector2 pixel) =>
        Presses.Find(pixel) is { } found
        && !ReferenceEquals(found, Hit)
        && !IsBelow(found.Node, Target ?? Hit.Node)
        && Canvas.IsInFront(found.Node, Hit.Node);

    /// <summary>Whether a node is another one or lies in the tree below it.</summary>
    internal static bool IsBelow(Node node, Node above)
    {
        for (var it = node; it is not null; it = it.Parent)
            if (ReferenceEquals(it, above))
                return true;
        return false;
    }
}

/// <summary>
/// Takes presses on the graphics at its node and below. Each press gets its release, whatever happens meanwhile.
/// </summary>
public interface IPressed
{
    void Pressed(Press press);

    void Released(Press press);

    /// <summary>Called after the release if the pointer is still on the widget and nothing has taken a drag.</summary>
    void Clicked(Press press);
}

/// <summary>Takes drags that begin on the graphics at its node and below.</summary>
public interface IDragged
{
    /// <summary>Whether the component takes a drag in this direction. If not, the next one above is asked.</summary>
    bool Wants(Vector2 way);

    /// <summary>Called when the pointer goes down, which may become a drag.</summary>
    void Touched(Press press) { }

    void DragStarted(Press press);

    void Dragged(Press press);

    void DragEnded(Press press);
}

/// <summary>Takes the wheel while the pointer is over it.</summary>
public interface IWheeled
{
    /// <summary>Called for each turn of the wheel. False lets the next one above have it.</summary>
    bool Wheeled(float notches);
}

using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A window on a larger content, which is dragged, thrown or wheeled. Every move of the content is told once a frame, also moves
/// made by code or tweens, unless the view is switched off. The content must be anchored at its start: at the top if it scrolls
/// down, at the left if it scrolls sideways.
/// </summary>
[Needs(typeof(Mask), typeof(PressArea))]
public partial class ScrollView : Component, IDragged, IWheeled
{
    /// <summary>The node that moves; the first child if none is set.</summary>
    public Node Content = null!;

    /// <summary>The node within which the content is seen; the content's parent if none is set.</summary>
    public Node? Viewport;

    /// <summary>Whether the content can be scrolled sideways.</summary>
    public bool Horizontal;

    /// <summary>Whether the content can be scrolled up and down.</summary>
    public bool Vertical = true;

    /// <summary>Whether the content can be pulled a little over its ends and springs back. If not, it stops there.</summary>
    public bool IsElastic = true;

    /// <summary>Tells <see cref="Share"/> after the content has moved.</summary>
    public readonly Signal<Vector2> Change = new();

    public readonly Signal<Press> DragStart = new();
    public readonly Signal<Press> Drag = new();
    public readonly Signal<Press> DragEnd = new();

    /// <summary>Canvas units a second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging { get; private set; }

    public void StopMovement() => Velocity = wheelWay = Vector2.Zero;

    /// <summary>How far the content lies from its start: x grows to the right end, y to the lower end.</summary>
    public Vector2 Offset
    {
        get
        {
            var (low, high) = Ends();
            var at = Place;
            return new Vector2(high.X - at.X, at.Y - low.Y);
        }
        set
        {
            var (low, high) = Ends();
            wheelWay = Vector2.Zero;
            Place = new Vector2(high.X - value.X, low.Y + value.Y);
        }
    }

    /// <summary>
    /// How far the content is scrolled: x from 0 at the left to 1 at the right end, y from 1 at the top to 0 at the lower end.
    /// </summary>
    public Vector2 Share
    {
        get
        {
            var (low, high) = Ends();
            var way = high - low;
            var at = Place;
            return new Vector2(way.X > 0 ? (high.X - at.X) / way.X : 0, way.Y > 0 ? 1 - (at.Y - low.Y) / way.Y : 1);
        }
    }

    /// <summary>Scrolls as far as needed to show a part of the content.</summary>
    public void BringIntoSight(Node part)
    {
        Area seen = Get<Mask>()!.Inner,
            its = Canvas.AreaOf(part.Rect);
        var way = new Vector2(
            Math.Min(its.X - seen.X, Math.Max(0, its.Right - seen.Right)),
            Math.Min(seen.Top - its.Top, Math.Max(0, seen.Y - its.Y))
        );
        Offset += way * new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
    }

    protected virtual void OnDragStart(Press press)
    {
        IsDragging = true;
        pulledTo = Place;
        fingerPlace = FingerPlaceFor(pulledTo);
        fingerStep = Velocity = Vector2.Zero;
        DragStart.Emit(press);
        Pull(press);
    }

    protected virtual void OnDrag(Press press)
    {
        Pull(press);
        Drag.Emit(press);
    }

    protected virtual void OnDragEnd(Press press)
    {
        if (IsDragging)
            MeasureSpeed();
        IsDragging = false;
        DragEnd.Emit(press);
    }

    protected internal override void OnCreated()
    {
        // The view follows the hand, also while the game pauses.
        Node.IsUnscaled = true;
        if (Content == null && Node.ChildCount > 0)
            Content = Node.Child(0);
        Viewport ??= Content?.Parent ?? Node;
    }

    protected internal override void OnEnabled()
    {
        // A move made while hidden is told when the view is shown again.
        told ??= Place;
        live.Add(this);
    }

    protected internal override void OnDisabled()
    {
        live.Remove(this);
        StopMovement();
        IsDragging = false;
    }

    static readonly List<ScrollView> live = [];

    // The place of the content that was told last; null before the view is first shown.
    Vector2? told;

    // A view that has moved away and back within a frame tells it, too: its listeners may have been filled in between.
    bool hasMoved;

    static ScrollView()
    {
        World.On(Phase.Input, static () => Each(static it => it.Move()));
        World.On(Phase.ScrollReports, static () => Each(static it => it.Report()));
    }

    // From the end, because a listener may hide views, which takes them off the list.
    static void Each(Action<ScrollView> what)
    {
        for (int i = live.Count - 1; i >= 0; i--)
            if (i < live.Count && live[i].Content != null)
                what(live[i]);
    }

    /// <summary>The place of the content. Moves made here are told, even if it is moved back in the same frame.</summary>
    Vector2 Place
    {
        get
        {
            var at = Content == null ? default : Content.LocalPosition;
            return new Vector2(at.X, at.Y);
        }
        set
        {
            hasMoved |= value != Place;
            Content.LocalPosition = new Vector3(value, Content.LocalPosition.Z);
        }
    }

    /// <summary>Tells the listeners if the content has moved since the last report.</summary>
    void Report()
    {
        var now = Place;
        if (now == told && !hasMoved)
            return;
        (told, hasMoved) = (now, false);
        Change.Emit(Share);
    }

    /// <summary>A view with nothing to scroll leaves the drag to the view around it.</summary>
    bool IDragged.Wants(Vector2 way)
    {
        bool isUpright = MathF.Abs(way.Y) >= MathF.Abs(way.X);
        if (!(Vertical && Horizontal) && !(isUpright ? Vertical : Horizontal))
            return false;
        var (low, high) = Ends();
        return (isUpright ? high.Y - low.Y : high.X - low.X) > LeastGap
            || Node.Parent?.GetAbove<ScrollView>() is not { IsLive: true } around
            || !((IDragged)around).Wants(way);
    }

    /// <summary>A finger stops what glides.</summary>
    void IDragged.Touched(Press press) => StopMovement();

    void IDragged.DragStarted(Press press) => OnDragStart(press);

    void IDragged.Dragged(Press press) => OnDrag(press);

    void IDragged.DragEnded(Press press) => OnDragEnd(press);

    /// <summary>Adds to the way that the wheel has asked for, as far as there is something to scroll.</summary>
    bool IWheeled.Wheeled(float notches)
    {
        if (!Enabled || !Vertical && !Horizontal)
            return false;
        var (low, high) = Ends();
        var way = Vertical ? new Vector2(0, -notches) : new Vector2(notches, 0);
        wheelWay = Vector2.Clamp(Place + wheelWay + way * WheelStep, low, high) - Place;
        return true;
    }
}

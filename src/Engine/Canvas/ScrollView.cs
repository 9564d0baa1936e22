using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A window on a larger content, which is dragged, thrown or wheeled. Every move of the content is told once a frame, also moves
/// made by code or tweens, unless the view is switched off. The content must be anchored at its start: at the top if it scrolls
/// down, at the left if it scrolls sideways.
/// </summary>
[Needs(typeof(Mask), typeof(PressArea))]
public class ScrollView : Component, IDragged, IWheeled
{
    /// <summary>The node that moves; the first child if none is set.</summary>
    public Node Content = null!;

    /// <summary>The node within which the content is seen; the content's parent if none is set.</summary>
    public Node? Viewport;

    public bool Horizontal;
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

    // The share of the speed that is left after half a second of gliding.
    const float GlideLeft = 0.135f;

    // The canvas units of a notch of the wheel.
    const float WheelStep = 120;

    // The speed for each canvas unit that the wheel has still to scroll.
    const float WheelPace = 18;

    // The most canvas units that the content can be pulled over an end.
    const float Softness = 300;

    // The speed back for each canvas unit over an end.
    const float Spring = 12;

    // How quickly the content loses its own speed over an end: in a sixtieth of a second a sixtieth of this, as a share.
    const float SpringBrake = 16;

    // The canvas units over an end from which the content jumps back.
    const float SnapDistance = 0.5f;

    // Canvas units over an end that nobody sees. They may be left.
    const float LeastGap = 0.1f;

    // Canvas units a second. What glides more slowly stands still.
    const float Slowest = 3;

    // How much the last sixtieth of a second counts in the speed with which the content is thrown.
    const float LatestWeight = 0.45f;

    static readonly List<ScrollView> live = [];

    // The place of the content that was told last; null before the view is first shown.
    Vector2? told;

    // A view that has moved away and back within a frame tells it, too: its listeners may have been filled in between.
    bool hasMoved;

    /// <summary>The distance that is still to be scrolled by the wheel.</summary>
    Vector2 wheelWay;

    /// <summary>Where the finger would have the content if there were no ends.</summary>
    Vector2 fingerPlace;

    /// <summary>Where the last pull has put the content. Code may have moved it since.</summary>
    Vector2 pulledTo;

    /// <summary>The distance that the finger alone has moved the content in this frame.</summary>
    Vector2 fingerStep;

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

    /// <summary>The lowest and highest place of the content at which the view is still filled.</summary>
    (Vector2 Low, Vector2 High) Ends()
    {
        Area seen = Viewport!.Rect.Area,
            all = Content.Rect.Area;
        // From the content's own place to where its edges meet those of the view.
        Vector2 atMin = seen.Min - all.Min,
            atMax = seen.Max - all.Max;
        float top = atMax.Y,
            left = atMin.X;
        // A short content stays at the top left.
        return (new Vector2(MathF.Min(left, atMax.X), top), new Vector2(left, MathF.Max(top, atMin.Y)));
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

    void Move()
    {
        if (IsDragging)
            MeasureSpeed();
        else if (wheelWay != Vector2.Zero)
            Roll();
        else
            Glide();
    }

    /// <summary>Moves a content that was let go: it slows down, and comes back if it lies over an end.</summary>
    void Glide()
    {
        float delta = Node.Clock.Delta;
        if (delta <= 0)
            return;
        var (low, high) = Ends();
        var at = Place;
        var over = at - Vector2.Clamp(at, low, high);
        if (!Horizontal)
            over.X = 0;
        if (!Vertical)
            over.Y = 0;
        if (Velocity == Vector2.Zero && over.LengthSquared() < LeastGap * LeastGap)
            return;
        at += Velocity * delta;
        Velocity *= MathF.Pow(GlideLeft, delta * 2);
        if (over != Vector2.Zero && IsElastic)
        {
            at -= over * MathF.Min(1, delta * Spring);
            Velocity *= MathF.Max(0, 1 - delta * SpringBrake);
        }
        else if (!IsElastic)
        {
            var inside = Vector2.Clamp(at, low, high);
            if (inside != at)
                Velocity = Vector2.Zero;
            at = inside;
        }
        if (Velocity.LengthSquared() < Slowest * Slowest)
        {
            Velocity = Vector2.Zero;
            if (over.LengthSquared() is > 0 and < SnapDistance * SnapDistance)
                at -= over;
        }
        Place = at;
    }

    /// <summary>
    /// Goes a part of the way that the wheel has asked for, also while the game pauses: a wheel that does nothing would seem
    /// broken.
    /// </summary>
    void Roll()
    {
        var step = wheelWay.LengthSquared() < 1 ? wheelWay : wheelWay * MathF.Min(1, Time.RealDelta * WheelPace);
        wheelWay -= step;
        Velocity = wheelWay * WheelPace;
        Place += step;
    }

    /// <summary>
    /// Mixes the finger's speed in this frame into that with which the content will be thrown. A finger that rests before it lets
    /// go throws nothing, but on fast screens only some frames are told of its moves.
    /// </summary>
    void MeasureSpeed()
    {
        float delta = Time.RealDelta;
        if (delta <= 0)
            return;
        Velocity = Vector2.Lerp(Velocity, fingerStep / delta, 1 - MathF.Pow(1 - LatestWeight, delta * 60));
        fingerStep = Vector2.Zero;
    }

    bool IDragged.Wants(Vector2 way) =>
        Vertical && Horizontal || (MathF.Abs(way.Y) >= MathF.Abs(way.X) ? Vertical : Horizontal);

    /// <summary>A finger stops what glides.</summary>
    void IDragged.Touched(Press press) => StopMovement();

    void IDragged.DragStarted(Press press) => OnDragStart(press);

    void IDragged.Dragged(Press press) => OnDrag(press);

    void IDragged.DragEnded(Press press) => OnDragEnd(press);

    /// <summary>Moves the content with the finger.</summary>
    void Pull(Press press)
    {
        if (!IsDragging)
            return;
        var step = press.Step;
        if (!Horizontal)
            step.X = 0;
        if (!Vertical)
            step.Y = 0;
        // Code may have moved the content: only what the finger does throws it.
        fingerPlace += Place - pulledTo;
        var before = AllowedPlace(fingerPlace);
        fingerPlace += step;
        Place = pulledTo = AllowedPlace(fingerPlace);
        fingerStep += pulledTo - before;
    }

    /// <summary>The place that the ends allow for a content that the finger pulls to <paramref name="at"/>.</summary>
    Vector2 AllowedPlace(Vector2 at)
    {
        var (low, high) = Ends();
        var inside = Vector2.Clamp(at, low, high);
        return IsElastic ? inside + Stretch(at - inside) : inside;
    }

    /// <summary>
    /// Where a finger would have pulled a content that lies here: the reverse of <see cref="AllowedPlace"/>. So a content that is
    /// still springing back doesn't jump when a finger catches it.
    /// </summary>
    Vector2 FingerPlaceFor(Vector2 at)
    {
        var (low, high) = Ends();
        var inside = Vector2.Clamp(at, low, high);
        var over = at - inside;
        return IsElastic ? inside + over * Softness / (Softness - MathF.Min(over.Length(), Softness / 2)) : at;
    }

    /// <summary>The further the content is pulled over an end, the less it follows the finger.</summary>
    static Vector2 Stretch(Vector2 over) => over * Softness / (Softness + over.Length());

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

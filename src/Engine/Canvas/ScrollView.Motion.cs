using System.Numerics;

namespace Vimra.Engine;

// How the content moves: with the finger, by the wheel, and on its own when it was thrown or pulled over an end.
public partial class ScrollView
{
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

    /// <summary>The distance that is still to be scrolled by the wheel.</summary>
    Vector2 wheelWay;

    /// <summary>Where the finger would have the content if there were no ends.</summary>
    Vector2 fingerPlace;

    /// <summary>Where the last pull has put the content. Code may have moved it since.</summary>
    Vector2 pulledTo;

    /// <summary>The distance that the finger alone has moved the content in this frame.</summary>
    Vector2 fingerStep;

    /// <summary>Moves the content on by a frame.</summary>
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
}

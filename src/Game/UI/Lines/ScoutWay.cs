using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The way of scouts: out on a high bow, home on a flat one below it. It is bright as far as the slider on the same node tells.
/// </summary>
[Needs(typeof(Slider))]
public sealed class ScoutWay : Graphic
{
    public ScoutWay() => TakesPresses = false;

    /// <summary>The picture of the ship that flies on the way. It turns round at the far end.</summary>
    public Node? ship;

    protected override void OnCreated()
    {
        slider = Get<Slider>()!;
        slider.Change.Add(_ => Follow());
        Follow();
    }

    protected override void Paint(Brush brush)
    {
        float share = slider.Share;
        for (int i = 1; i < Dots; i++)
        {
            var here = At((float)i / Dots);
            brush.Line(here - half, here + half, DotWidth, Faint);
        }
        int lit = (int)MathF.Ceiling(share * Steps);
        for (int i = 0; i < lit; i++)
            brush.Line(At((float)i / Steps), At(MathF.Min(share, (i + 1f) / Steps)), LitWidth, Color);
    }

    const int Steps = 48;
    const int Dots = 64;
    const float LitWidth = 3.5f,
        DotWidth = 2;

    // The height of both ends, as a share of the rectangle.
    const float Ends = 1 / 3f;

    // The pictures of ships look to the lower left.
    const float TurnOut = 225,
        TurnHome = 45;
    static readonly Color Faint = Color.White.WithAlpha(0.28f);
    static readonly Vector2 half = new(0, DotWidth / 2);

    Slider slider;

    void Follow()
    {
        Changed();
        if (ship == null)
            return;
        var place = Share(slider.Share);
        ship.Rect.AnchorMin = ship.Rect.AnchorMax = place;
        ship.LocalEuler = new(0, 0, slider.Share < 0.5f ? TurnOut : TurnHome);
    }

    /// <summary>A place on the way there and back, in shares of the rectangle.</summary>
    static Vector2 Share(float way)
    {
        bool isOut = way < 0.5f;
        float across = isOut ? way * 2 : 2 - way * 2,
            bow = 4 * across * (1 - across);
        return new(across, isOut ? Ends + (1 - Ends) * bow : Ends - Ends * bow);
    }

    Vector2 At(float way) => Rect.Area.Min + Rect.Size * Share(way);
}

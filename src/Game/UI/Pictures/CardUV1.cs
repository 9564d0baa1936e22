using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Lays light over the graphic on its node. Cards and gauges use it with a material such as "shine", which sees the graphic's
/// rectangle as 0 to 1.
/// </summary>
public abstract class CardUV1 : Component, ISecondPicture
{
    public abstract Vector2 At(Vector2 place);

    protected Graphic graphic { get; private set; } = null!;

    protected override void OnEnabled()
    {
        graphic = Get<Graphic>()!;
        graphic.Second = this;
    }

    protected override void OnDisabled() => graphic.Second = null;
}

/// <summary>Turns the shine for ever.</summary>
public sealed class CardUV1AutoRotation : CardUV1
{
    /// <summary>Radians a second.</summary>
    public float rotationSpeed = 1;

    public override Vector2 At(Vector2 place) => turn * place;

    protected override void OnUpdate()
    {
        turn = Matrix2x3.Turned(graphic.Rect.Area, (float)(rotationSpeed * Time.Now % MathF.Tau));
        graphic.Changed();
    }

    Matrix2x3 turn;
}

/// <summary>Shine at an angle.</summary>
public sealed class CardUV1Rotation : CardUV1
{
    /// <summary>Degrees.</summary>
    public float angle;

    /// <summary>How far the shine is moved aside, as a share of the card's width.</summary>
    public float xOffset;

    public override Vector2 At(Vector2 place) =>
        Matrix2x3.Turned(graphic.Rect.Area, float.DegreesToRadians(angle)) * place + new Vector2(xOffset, 0);
}

/// <summary>Shine that repeats, or is larger than its card.</summary>
public sealed class CardUV1Scale : CardUV1
{
    public Vector2 uvtile = Vector2.One;
    public float scale = 1;

    public override Vector2 At(Vector2 place) =>
        Matrix2x3.ScaleMul(Matrix2x3.Scaled(graphic.Rect.Area, scale), place * uvtile);
}

/// <summary>Shine that fits the card.</summary>
public sealed class CardUV1Set : CardUV1
{
    public override Vector2 At(Vector2 place) => Matrix2x3.Scaled(graphic.Rect.Area) * place;
}

/// <summary>Shine that slides over the card once.</summary>
public sealed class CardUV1Flow : CardUV1
{
    /// <summary>Degrees.</summary>
    public float angle;
    public Vector2 position = new(0.5f, 0.5f);

    /// <summary>Half of the distance that the shine has slid, over seconds.</summary>
    public Curve curve = new();

    /// <summary>Whether the component is switched off at the end of the curve.</summary>
    public bool autoEndDisable = true;

    public override Vector2 At(Vector2 place) =>
        Matrix2x3.Turned(graphic.Rect.Area, float.DegreesToRadians(angle)) * place + slid;

    protected override void OnEnabled()
    {
        localTime = 0;
        base.OnEnabled();
        Slide();
    }

    protected override void OnUpdate()
    {
        localTime += Time.Delta;
        Slide();
        if (autoEndDisable && curve.End <= localTime)
            Enabled = false;
    }

    float localTime;
    Vector2 slid;

    void Slide()
    {
        slid = position + new Vector2(-0.5f, 2 * curve.At(localTime) - 0.5f);
        graphic.Changed();
    }
}

/// <summary>
/// Glow at the end of a gauge, in its colour. The second coordinate holds both how full and how bright the gauge is.
/// </summary>
public sealed class GaugeBloom : CardUV1
{
    public Image gaugeImage;
    public float transparent = 1;

    // The shader gets values between those of the corners. Packed ones survive that only if all corners have the same.
    public override Vector2 At(Vector2 place) =>
        new((Matrix2x3.Scaled(graphic.Rect.Area) * place).X, PackToFloat.Pack(gaugeImage.Fill, transparent));

    protected override void OnUpdate()
    {
        graphic.Color = gaugeImage.Color;
        if (gaugeImage.Fill == shownFill)
            return;
        shownFill = gaugeImage.Fill;
        graphic.Changed();
    }

    float shownFill = -1;
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Lays light over the graphic on its node, wherever that has its own picture: cards and gauges wear it with a material such as
/// "shine", for which the graphic's rectangle goes from 0 to 1.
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
    public float xOffset;

    public override Vector2 At(Vector2 place) =>
        Matrix2x3.Turned(graphic.Rect.Area, angle * MathF.PI / 180) * place + new Vector2(xOffset, 0);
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

    /// <summary>Half of the way that it has slid, over seconds.</summary>
    public Curve curve = new();

    /// <summary>Rests when the curve is over.</summary>
    public bool autoEndDisable = true;

    public override Vector2 At(Vector2 place) =>
        Matrix2x3.Turned(graphic.Rect.Area, angle * MathF.PI / 180) * place + slid;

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

/// <summary>Glow where a gauge ends, in its colour. How full and how bright it is stand together in the height.</summary>
public sealed class GaugeBloom : CardUV1
{
    public Image gaugeImage;
    public float transparent = 1;

    // Between the corners only what is the same everywhere may be packed.
    public override Vector2 At(Vector2 place) =>
        new((Matrix2x3.Scaled(graphic.Rect.Area) * place).X, PackToFloat.Pack(gaugeImage.Fill, transparent));

    protected override void OnUpdate()
    {
        graphic.Color = gaugeImage.Color;
        if (gaugeImage.Fill == shown)
            return;
        shown = gaugeImage.Fill;
        graphic.Changed();
    }

    float shown = -1;
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Cards and gauges carry a second set of picture coordinates, for shine that wanders over them whatever their sprite is.

/// <summary>Turns the shine for ever.</summary>
public sealed class CardUV1AutoRotation : Component
{
    /// <summary>Radians a second.</summary>
    public float rotationSpeed = 1;
}

/// <summary>Shine at an angle.</summary>
public sealed class CardUV1Rotation : Component
{
    /// <summary>Degrees.</summary>
    public float angle;
    public float xOffset;
}

/// <summary>Shine that repeats, or is larger than its card.</summary>
public sealed class CardUV1Scale : Component
{
    public Vector2 uvtile = Vector2.One;
    public float scale = 1;
}

/// <summary>Shine that fits the card.</summary>
public sealed class CardUV1Set : Component;

/// <summary>Shine that slides over the card once.</summary>
public sealed class CardUV1Flow : Component
{
    /// <summary>Degrees.</summary>
    public float angle;
    public Vector2 position = new(0.5f, 0.5f);
    public Curve curve = new();

    /// <summary>Rests when the curve is over.</summary>
    public bool autoEndDisable = true;
}

/// <summary>The glow of a gauge, as far as that is full.</summary>
public sealed class GaugeBloom : Component
{
    public Image gaugeImage;
    public float transparent = 1;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A case before the night side of a world. The horizon can be drawn down, as far as a finger goes on the canvas; then the sun comes
/// up behind the case, and its halves move apart.
/// </summary>
public sealed class CaseDawn : Component
{
    /// <summary>Carries the camera that sees the sky.</summary>
    public Node look;

    /// <summary>Cuts the sun at the horizon.</summary>
    public Rect sky;
    public Rect sun;
    public Node lid;
    public Node foot;
    public Node shine;

    /// <summary>How far the horizon has been drawn down, from 0 to 1. Clips move it.</summary>
    public float Pull;

    /// <summary>Metres between the halves.</summary>
    public float Gap = 0.14f;

    /// <summary>Units on the canvas from the top to the horizon, and how far it can be drawn.</summary>
    const float Horizon = 802;
    const float Way = 300;

    const float SunBelow = 828;
    const float SunBehindCase = 424;

    protected override void OnLateUpdate()
    {
        float horizon = Horizon + Way * Pull;
        look.LocalEuler = new(Below(Horizon) - Below(horizon), 0, 0);
        sky.Size = sky.Size with { Y = horizon };
        // It waits until there is room above the horizon.
        float height = float.Lerp(SunBelow, SunBehindCase, MathF.Pow(Math.Clamp(Pull, 0, 1), 3.5f));
        sun.Anchored = sun.Anchored with { Y = -height };
        lid.LocalPosition = lid.LocalPosition with { Y = Gap / 2 };
        foot.LocalPosition = foot.LocalPosition with { Y = -Gap / 2 };
        shine.LocalScale = shine.LocalScale with { Z = MathF.Max(Gap, 0.01f) };
    }

    /// <summary>Degrees below the middle of the picture at which the camera sees a height of the canvas.</summary>
    static float Below(float height)
    {
        const float half = 640,
            fieldOfView = 58;
        return float.RadiansToDegrees(
            MathF.Atan((height - half) / half * MathF.Tan(float.DegreesToRadians(fieldOfView / 2)))
        );
    }
}

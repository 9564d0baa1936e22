using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A case in front of the night side of a planet. As the player pulls the horizon down, the sun rises behind the case and its
/// halves move apart.
/// </summary>
public sealed class CaseDawn : Component
{
    /// <summary>The parent of the camera that shows the sky.</summary>
    public Node look;

    /// <summary>The mask that hides the sun below the horizon.</summary>
    public Rect sky;
    public Rect sun;
    public Node lid;
    public Node foot;
    public Node shine;

    /// <summary>How far the horizon has been pulled down, from 0 to 1. Set by clips.</summary>
    public float Pull;

    /// <summary>The distance between the halves of the case in metres.</summary>
    public float Gap = 0.14f;

    /// <summary>How far the horizon can be pulled down, in units of the canvas.</summary>
    public const float Way = 300;

    /// <summary>The horizon's distance from the top of the canvas before it is pulled.</summary>
    const float Horizon = 802;

    // The sun's distance from the top of the canvas: below the horizon at first, and behind the case in the end.
    const float SunBelow = 828;
    const float SunBehindCase = 424;

    /// <summary>The sun rises late, once there is room above the horizon: the higher the power, the later. 1 would be evenly.</summary>
    const float SunDelay = 3.5f;

    /// <summary>The least length of the light between the halves, in metres.</summary>
    const float ThinnestShine = 0.01f;

    /// <summary>The camera's angle in degrees, as the scene has it.</summary>
    const float FieldOfView = 58;

    protected override void OnLateUpdate()
    {
        float horizon = Horizon + Way * Pull;
        look.LocalEuler = new(AngleOf(Horizon) - AngleOf(horizon), 0, 0);
        sky.Size = sky.Size with { Y = horizon };
        float height = float.Lerp(SunBelow, SunBehindCase, MathF.Pow(Math.Clamp(Pull, 0, 1), SunDelay));
        sun.Anchored = sun.Anchored with { Y = -height };
        lid.LocalPosition = lid.LocalPosition with { Y = Gap / 2 };
        foot.LocalPosition = foot.LocalPosition with { Y = -Gap / 2 };
        shine.LocalScale = shine.LocalScale with { Z = MathF.Max(Gap, ThinnestShine) };
    }

    /// <summary>The angle in degrees below the middle of the picture at which the camera sees a height of the canvas.</summary>
    static float AngleOf(float height)
    {
        float half = Canvas.Upright.Y / 2;
        return float.RadiansToDegrees(
            MathF.Atan((height - half) / half * MathF.Tan(float.DegreesToRadians(FieldOfView / 2)))
        );
    }
}

using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A finished ship: parts with their surfaces, named points, one skin for all of it, and further skins in other
/// colours by the names of their decals.
/// </summary>
public sealed record BakedShip(
    string Name,
    Palette Palette,
    IReadOnlyList<ShipPart> Parts,
    IReadOnlyList<ShipPoint> Points,
    Skin Skin,
    IReadOnlyDictionary<string, Skin> Decals
);

/// <summary>Surfaces that move, break or disappear together. A paired part stands once on each side.</summary>
public sealed record ShipPart(string Name, bool Paired = false)
{
    public List<Patch> Patches { get; } = [];

    /// <summary>
    /// The point about which the part turns and scales. For a part that breaks off, 0,0,0 stands for its own middle.
    /// </summary>
    public Vector3 Pivot { get; set; }
    public List<Motion> Motions { get; } = [];
}

/// <summary>The motion of a part in a clip, from one pose to another.</summary>
public sealed record Motion(string Clip, float Seconds, PartPose From, PartPose To, Pace Pace = Pace.Eased)
{
    /// <summary>How often the motion is made in its clip, one time after the other.</summary>
    public int Rounds { get; init; } = 1;

    /// <summary>
    /// The share of the way between the poses after a share of the time, both 0 to 1. With several <see cref="Rounds"/> the time
    /// goes on beyond 1, and so does a turn.
    /// </summary>
    public float At(float share) =>
        Pace switch
        {
            Pace.Even => share,
            Pace.Slowing => 1 - (1 - share) * (1 - share),
            Pace.ThereAndBack => 0.5f - 0.5f * MathF.Cos(share * MathF.Tau),
            _ => share * share * (3 - 2 * share),
        };
}

public enum Pace
{
    /// <summary>Slowly at both ends.</summary>
    Eased,

    /// <summary>For turns that go on for ever.</summary>
    Even,

    /// <summary>Fast at first, like splinters.</summary>
    Slowing,

    /// <summary>From the first pose to the second and back, slowly at both ends.</summary>
    ThereAndBack,
}

/// <summary>The pose of a part, relative to the one that it was built in. The shift is metres.</summary>
public readonly record struct PartPose(Vector3 Shift, Vector3 Axis, float Degrees, Vector3 Scale)
{
    public static readonly PartPose AsBuilt = new(Vector3.Zero, Vector3.UnitY, 0, Vector3.One);
}

/// <summary>
/// A place that the game's code works with. The name is that of the field it fills in the game; the size is
/// a radius where one is needed.
/// </summary>
public readonly record struct ShipPoint(string Name, Vector3 Position, float Size = 1);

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

/// <summary>A turn that a part makes when its clip is played, about an axis through the pivot.</summary>
public sealed record Hinge(Vector3 Pivot, Vector3 Axis, float Degrees);

/// <summary>Surfaces that move, break or disappear together. A paired part stands once on each side.</summary>
public sealed record ShipPart(string Name, bool Paired = false, Hinge? Hinge = null)
{
    public List<Patch> Patches { get; } = [];
}

/// <summary>
/// A place that the game's code works with. The name is that of the field it fills in the game; the size is
/// a radius where one is needed.
/// </summary>
public readonly record struct ShipPoint(string Name, Vector3 Position, float Size = 1);

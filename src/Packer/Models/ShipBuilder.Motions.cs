using System.Numerics;
using Vimra.Game;

namespace Vimra.Packer;

// Parts that move on their own, and the clips in which they do.
public sealed partial class ShipBuilder
{
    // How far wings fold in a hangar, as a share of the whole way.
    const float ShareInHangar = 0.35f;

    /// <summary>
    /// Everything built inside the braces turns on a hinge: wings that fold by the given degrees, petals, jaws. In a
    /// hangar they fold only a little.
    /// </summary>
    /// <param name="pivot">A place on the hinge. At x above 0 each side gets a part of its own.</param>
    /// <param name="breaksIn">The clip in which the part flies off, such as "Damage1"; null if it doesn't.</param>
    public PartScope Moving(
        string name,
        (double X, double Y, double Z) pivot,
        (double X, double Y, double Z) axis,
        double degrees,
        string? breaksIn = null
    )
    {
        var part = new ShipPart(name, pivot.X > 0) { Pivot = Vector(pivot) };
        var folded = PartPose.AsBuilt with { Axis = Vector3.Normalize(Vector(axis)), Degrees = (float)degrees };
        BothWays(part, ShipClips.WingClose, ShipClips.WingOpen, 0.6f, folded);
        BothWays(
            part,
            ShipClips.LobbyWingClose,
            ShipClips.LobbyWingOpen,
            1.4f,
            folded with
            {
                Degrees = ShareInHangar * (float)degrees,
            }
        );

        // When a player sees the ship being built, its parts come from outside.
        var apart = folded with
        {
            Shift = new Vector3(part.Paired ? 4 : 0, 1.5f, -2) * scale,
        };
        part.Motions.Add(new(ShipClips.BuildUp, 1.2f, apart, PartPose.AsBuilt));
        return Enter(part, breaksIn);
    }

    /// <summary>Everything built inside the braces is a part of its own, that can be hidden or break off in a clip.</summary>
    /// <param name="paired">Whether each side of the ship gets a part of its own.</param>
    /// <param name="breaksIn">The clip in which the part flies off; null if it doesn't.</param>
    public PartScope Separate(string name, bool paired = true, string? breaksIn = null) =>
        Enter(new(name, paired), breaksIn);

    PartScope Enter(ShipPart part, string? breaksIn = null)
    {
        var outer = current;
        if (!parts.Contains(part))
            parts.Add(part);
        current = part;
        return new(() =>
        {
            current = outer;
            if (breaksIn != null)
                BreakOff(part, breaksIn);
        });
    }

    // The part flies off outwards, tumbles and shrinks. Explosions cover the beginning and the end.
    void BreakOff(ShipPart part, string clip)
    {
        var middle = MiddleOf(part);
        if (part.Pivot == Vector3.Zero)
            part.Pivot = middle;
        var outwards = Vector3.Normalize(middle with { Z = 0.2f * middle.Z });
        var gone = new PartPose(
            Shift: outwards * 5 * scale,
            Axis: Vector3.Normalize(new(1, 0.4f, 0.7f)),
            Degrees: 230,
            Scale: new(0.01f)
        );
        part.Motions.Add(new(clip, 2.4f, PartPose.AsBuilt, gone));
        part.Motions.Add(new(ShipClips.Whole, 0.1f, gone, PartPose.AsBuilt));
    }

    static Vector3 MiddleOf(ShipPart part) =>
        part.Patches.SelectMany(it => it.Points).Aggregate(Vector3.Add) / part.Patches.Sum(it => it.Points.Count());

    // Legs slide into each other and so into the hull.
    static ShipPart Telescopic(ShipPart gear)
    {
        gear.Pivot = new(0, (float)TopOfLegs, 0);
        BothWays(
            gear,
            ShipClips.GearUp,
            ShipClips.GearDown,
            0.9f,
            PartPose.AsBuilt with
            {
                Scale = new(0.9f, 0.04f, 0.9f),
            }
        );
        return gear;
    }

    // Adds the motion from the pose as built into another one, and the way back.
    static void BothWays(ShipPart part, string away, string back, float seconds, PartPose pose)
    {
        part.Motions.Add(new(away, seconds, PartPose.AsBuilt, pose));
        part.Motions.Add(new(back, seconds, pose, PartPose.AsBuilt));
    }
}

/// <summary>Ends a part of a recipe at the closing brace.</summary>
public sealed class PartScope(Action leave) : IDisposable
{
    public void Dispose() => leave();
}

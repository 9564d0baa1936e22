using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

// Parts that never rest. All those of a model share the clip `Alive`, which lasts as long as the longest motion. A shorter one is
// repeated in it if it fits a whole number of times; otherwise it is made once, and the part waits for the clip's end. A pivot at
// x above 0 gives each side a part of its own.
public sealed partial class ShipBuilder
{
    /// <summary>
    /// Lets everything built inside the braces swing to and fro, like beating wings or a bell. The degrees are those from one end
    /// to the other.
    /// </summary>
    public PartScope Beating(
        string name,
        (double X, double Y, double Z) pivot,
        (double X, double Y, double Z) axis,
        double degrees,
        double seconds,
        string? breaksIn = null
    )
    {
        var scope = Enter(new ShipPart(name, pivot.X > 0) { Pivot = Vector(pivot) }, breaksIn);
        Beat(axis, degrees, seconds);
        return scope;
    }

    /// <summary>Lets the part that is being built swing as with <see cref="Beating"/>, besides its other motions.</summary>
    public void Beat((double X, double Y, double Z) axis, double degrees, double seconds)
    {
        var way = PartPose.AsBuilt with { Axis = Vector3.Normalize(Vector(axis)) };
        current.Motions.Add(
            new(
                Model.Alive,
                (float)seconds,
                way with
                {
                    Degrees = -(float)degrees / 2,
                },
                way with
                {
                    Degrees = (float)degrees / 2,
                },
                Pace.ThereAndBack
            )
        );
    }

    /// <summary>
    /// Lets everything built inside the braces turn without end. It must look the same after a turn by 360 degrees / alike, which
    /// takes the given seconds.
    /// </summary>
    public PartScope Turning(
        string name,
        (double X, double Y, double Z) pivot,
        (double X, double Y, double Z) axis,
        int alike,
        double seconds,
        string? breaksIn = null
    )
    {
        var part = new ShipPart(name, pivot.X > 0) { Pivot = Vector(pivot) };
        var way = PartPose.AsBuilt with { Axis = Vector3.Normalize(Vector(axis)) };
        part.Motions.Add(new(Model.Alive, (float)seconds, way, way with { Degrees = 360f / alike }, Pace.Even));
        return Enter(part, breaksIn);
    }

    void RepeatShortMotions()
    {
        float longest = parts.SelectMany(it => it.Motions).Where(IsAlive).Select(it => it.Seconds).Append(0).Max();
        foreach (var part in parts)
            for (int i = 0; i < part.Motions.Count; i++)
                if (IsAlive(part.Motions[i]) && longest % part.Motions[i].Seconds == 0)
                    part.Motions[i] = part.Motions[i] with { Rounds = (int)(longest / part.Motions[i].Seconds) };

        static bool IsAlive(Motion it) => it.Clip == Model.Alive;
    }

    // Lets all parts but the hull fly off. An explosion covers the beginning, and the hull dissolves meanwhile.
    void AddBreakUp()
    {
        foreach (var part in parts.Skip(1).Where(it => it.Patches.Count > 0))
        {
            var middle = MiddleOf(part);
            if (!part.Paired)
                middle.X = 0;
            // The last summand gives parts around the middle a direction, too.
            var outwards = Vector3.Normalize(middle * new Vector3(1, 1, 0.3f) + new Vector3(0, 0, 0.01f));
            var gone = new PartPose(
                Shift: outwards * 7 * scale,
                Axis: Vector3.Normalize(new(outwards.Y, 0.6f, 0.5f)),
                Degrees: 300,
                Scale: new(0.02f)
            );
            part.Motions.Add(new(ShipClips.Broken, 1.6f, PartPose.AsBuilt, gone, Pace.Slowing));
        }
    }
}

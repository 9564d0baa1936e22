using System.Numerics;

namespace Vimra.Packer;

/// <summary>The radius of a turned body at one distance ahead of its place. With a coat the form breaks there.</summary>
public readonly record struct TurnPoint(double Ahead, double Radius, Coat? Edge = null)
{
    public static implicit operator TurnPoint((double Ahead, double Radius) t) => new(t.Ahead, t.Radius);

    public static implicit operator TurnPoint((double Ahead, double Radius, Coat Edge) t) =>
        new(t.Ahead, t.Radius, t.Edge);
}

public sealed partial class ShipBuilder
{
    /// <summary>A body turned about a line along z, from its front to its back. Few sides make it look cut.</summary>
    public void Turned(Coat coat, (double X, double Y, double Z) at, int sides, params ReadOnlySpan<TurnPoint> profile)
    {
        var stations = new List<Station>();
        foreach (var turn in profile)
            stations.Add(
                new(
                    Vector(at) + new Vector3(0, 0, (float)turn.Ahead),
                    new((float)turn.Radius, 0, 0),
                    new(0, (float)turn.Radius, 0),
                    turn.Edge
                )
            );
        Close(stations, Vector2.Zero);
        // Nobody sees a bevel on thin things.
        float bevel = profile.ToArray().Max(t => t.Radius) > 0.3 * scale ? Bevel * 0.7f : 0;
        var loft = new Loft(Outline.Tube(sides), stations, bevel, -Vector3.UnitZ) { Mirrored = at.X > 0 };
        Add(loft, coat, steps: 2);
    }

    /// <summary>
    /// An engine that ends at the given place, with its flame behind it. An open one has an air intake in front.
    /// </summary>
    public void Engine(
        double x,
        double y,
        double z,
        double radius,
        double length,
        Coat coat = Coat.Second,
        int sides = 16,
        bool open = false
    )
    {
        double r = radius;
        TurnPoint[] front = open
            ?
            [
                (length - 0.7 * r, 0.01),
                (length - 0.9 * r, 0.62 * r, Coat.Metal),
                (length - 0.1 * r, 0.76 * r, Coat.Metal),
                (length, 0.84 * r, Coat.Metal),
                (length - 0.12 * r, 0.94 * r, coat),
            ]
            : [(length, 0.5 * r)];
        Turned(
            coat,
            at: (x, y, z),
            sides,
            [
                .. front,
                (0.5 * (length + r), open ? r : 0.9 * r),
                (1.1 * r, r, Coat.Metal),
                (1.0 * r, 0.86 * r, Coat.Metal),
                (0.8 * r, 0.86 * r, coat),
                (0.75 * r, r, coat),
                (0.1 * r, 0.96 * r, Coat.Metal),
                (0, 0.9 * r, Coat.Metal),
                (0.03 * r, 0.78 * r, Coat.Metal),
                (0.75 * r, 0.62 * r, Coat.Glow),
                (0.3 * r, 0.25 * r),
                (0.22 * r, 0.01),
            ]
        );
        Flame(x, y, z, radius);
    }

    /// <summary>A place where an engine's flame burns, with its glow.</summary>
    public void Flame(double x, double y, double z, double radius)
    {
        Point("throttles", x, y, z, radius);
        Point("particles", x, y, z, radius);
    }
}

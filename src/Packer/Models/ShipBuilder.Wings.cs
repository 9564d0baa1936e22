using System.Numerics;

namespace Vimra.Packer;

/// <summary>A wing at one place of its span: where it is, where it begins and ends along z, how thick it is.</summary>
public readonly record struct Rib(double X, double Y, double Front, double Back, double Thickness, Coat? Edge = null)
{
    public static implicit operator Rib((double X, double Y, double Front, double Back, double Thickness) r) =>
        new(r.X, r.Y, r.Front, r.Back, r.Thickness);

    public static implicit operator Rib(
        (double X, double Y, double Front, double Back, double Thickness, Coat Edge) r
    ) => new(r.X, r.Y, r.Front, r.Back, r.Thickness, r.Edge);
}

/// <summary>An arm at one place of its length, with its size across and up.</summary>
public readonly record struct Joint(double X, double Y, double Z, double Width, double Height, Coat? Edge = null)
{
    public static implicit operator Joint((double X, double Y, double Z, double Width, double Height) j) =>
        new(j.X, j.Y, j.Z, j.Width, j.Height);

    public static implicit operator Joint((double X, double Y, double Z, double Width, double Height, Coat Edge) j) =>
        new(j.X, j.Y, j.Z, j.Width, j.Height, j.Edge);
}

public sealed partial class ShipBuilder
{
    /// <summary>A wing or fin from root to tip. Front and back are its outline as seen from above.</summary>
    public Loft Wing(params ReadOnlySpan<Rib> ribs) => Wing(Outline.Blade, Coat.Hull, ribs);

    /// <summary>
    /// A wing, wall or arch of another section and coat. Sections such as <see cref="Outline.Blade"/> and <see cref="Outline.Board"/>
    /// fill it from back to front; those that lie around their place stand half behind it.
    /// </summary>
    public Loft Wing(Outline outline, Coat coat, params ReadOnlySpan<Rib> ribs)
    {
        var stations = new List<Station>();
        for (int i = 0; i < ribs.Length; i++)
        {
            var rib = ribs[i];
            Rib before = ribs[Math.Max(i - 1, 0)],
                after = ribs[Math.Min(i + 1, ribs.Length - 1)];
            // An arch runs level through its top, where its other half continues.
            if (i == ribs.Length - 1 && rib.X == 0 && before.X > 0)
                after = before with { X = -before.X };
            var span = Vector2.Normalize(new((float)(after.X - before.X), (float)(after.Y - before.Y)));
            stations.Add(
                new(
                    new((float)rib.X, (float)rib.Y, (float)rib.Back),
                    new(0, 0, (float)(rib.Front - rib.Back)),
                    new Vector3(-span.Y, span.X, 0) * (float)rib.Thickness,
                    rib.Edge
                )
            );
        }
        stations[^1] = stations[^1] with { Edge = stations[^1].Edge ?? Coat.Same };
        stations.Add(Tip(stations[^1]));
        var loft = new Loft(outline, stations, Bevel, Heading(stations, [Vector3.UnitX, Vector3.UnitY]))
        {
            Mirrored = ribs[0].X > 0 || ribs[^1].X > 0,
        };
        Add(loft, coat, steps: 2);
        return loft;
    }

    /// <summary>A limb along any path, such as a claw or a strut. Up tells which way its height points.</summary>
    public Loft Arm(Outline outline, Coat coat, (double X, double Y, double Z) up, params ReadOnlySpan<Joint> joints)
    {
        var stations = new List<Station>();
        for (int i = 0; i < joints.Length; i++)
        {
            var joint = joints[i];
            Joint before = joints[Math.Max(i - 1, 0)],
                after = joints[Math.Min(i + 1, joints.Length - 1)];
            var along = Vector3.Normalize(Place(after) - Place(before));
            var height = Vector(up);
            height = Vector3.Normalize(height - Vector3.Dot(height, along) * along);
            stations.Add(
                new(
                    Place(joint),
                    Vector3.Cross(along, height) * (float)joint.Width,
                    height * (float)joint.Height,
                    joint.Edge
                )
            );
        }
        Close(stations, Vector2.Zero);
        var loft = new Loft(
            outline,
            stations,
            outline == Outline.Beam ? 0 : Bevel,
            Heading(stations, [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
        )
        {
            Mirrored = joints[^1].X > 0 || joints[0].X > 0,
        };
        Add(loft, coat, steps: 3);
        return loft;
    }

    /// <summary>
    /// A hoop about the ship's length, or an arc of it: degrees run from the top (0) outwards to the bottom (180)
    /// and appear on both sides. Its section is placed like that of a wing, with its upper side outwards.
    /// </summary>
    /// <param name="thickness">Below 0 the upper side looks inwards.</param>
    public Loft Hoop(
        Outline outline,
        Coat coat,
        (double X, double Y, double Z) middle,
        double radius,
        double length,
        double thickness,
        double from = 0,
        double to = 180
    )
    {
        const double DegreesOfSpan = 20;
        int spans = (int)Math.Ceiling((to - from) / DegreesOfSpan);
        // A section whose upper side looks inwards is turned, not mirrored: otherwise the hoop would be inside out.
        float depth = (float)(thickness < 0 ? -length : length);
        var stations = new List<Station>();
        for (int i = 0; i <= spans; i++)
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(double.Lerp(from, to, (double)i / spans)));
            var outwards = new Vector3((float)sin, (float)cos, 0);
            stations.Add(
                new(
                    Vector(middle) + outwards * (float)radius - new Vector3(0, 0, depth / 2),
                    new(0, 0, depth),
                    outwards * (float)thickness
                )
            );
        }
        if (from > 0)
            stations.Insert(0, Tip(stations[0]));
        if (to < 180)
            stations.Add(Tip(stations[^1]));
        var loft = new Loft(outline, stations, Bevel, -Vector3.UnitY) { Mirrored = true };
        Add(loft, coat, steps: 2);
        return loft;
    }

    // Closes the end of a wing: its section, drawn together to the middle between both edges.
    static Station Tip(Station end) => end.Shrunk(0.02f, new(0.5f, 0));

    // The axis along which a limb mainly runs: places on it are given by that coordinate.
    static Vector3 Heading(List<Station> stations, Vector3[] axes)
    {
        var way = stations[^2].Origin - stations[0].Origin;
        var axis = axes.MaxBy(a => MathF.Abs(Vector3.Dot(a, way)));
        return axis * MathF.Sign(Vector3.Dot(axis, way));
    }

    static Vector3 Place(Joint j) => new((float)j.X, (float)j.Y, (float)j.Z);
}

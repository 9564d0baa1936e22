namespace Vimra.Packer;

/// <summary>
/// The cross-section of a hull, wing or tube, drawn clockwise as seen from behind. An open outline is the
/// right half of a hull, from the top of the spine to the keel; the left half is its mirror image.
/// </summary>
public sealed class Outline
{
    public IReadOnlyList<Corner> Corners { get; }
    public bool Closed { get; }

    Outline(bool closed, Corner[] corners)
    {
        Closed = closed;
        Corners = corners;
    }

    /// <summary>Half a hull: x from 0 (spine) to 1 (widest), y from 1 (top) to 0 (belly).</summary>
    public static Outline Half(params Corner[] corners) => new(false, corners);

    /// <summary>A full loop, for wings, arms and tubes.</summary>
    public static Outline Loop(params Corner[] corners) => new(true, corners);

    /// <summary>A wing's section: x from 0 (trailing edge) to 1 (leading edge), y from -0.5 to 0.5.</summary>
    public static readonly Outline Blade = Loop(
        new(0, 0),
        new(0.22f, 0.5f, Round: 0.3f),
        new(0.72f, 0.5f, 0.5f),
        new(1, 0),
        new(0.72f, -0.5f, 0.5f),
        new(0.22f, -0.5f, 0.3f)
    );

    /// <summary>A board for walls and beams, placed like a wing: x from 0 (back) to 1 (front).</summary>
    public static readonly Outline Board = Loop(
        new(0, 0.35f),
        new(0.06f, 0.5f),
        new(0.94f, 0.5f),
        new(1, 0.35f),
        new(1, -0.5f),
        new(0, -0.5f)
    );

    /// <summary>Only the inner face of a board, for walls that nobody sees from behind.</summary>
    public static readonly Outline Sheet = Half(new(0, 0.5f), new(1, 0.5f));

    /// <summary>A beam on a wall: narrower in front, placed like a board.</summary>
    public static readonly Outline Frame = Loop(new(0, -0.5f), new(0.14f, 0.5f), new(0.86f, 0.5f), new(1, -0.5f));

    /// <summary>A <see cref="Frame"/> with a line of light along its face.</summary>
    public static readonly Outline LitFrame = Loop(
        new(0, -0.5f),
        new(0.14f, 0.5f),
        new(0.32f, 0.5f, Corner.Soft, Coat.Glow),
        new(0.56f, 0.5f, Corner.Soft),
        new(0.86f, 0.5f),
        new(1, -0.5f)
    );

    /// <summary>A <see cref="Frame"/> with a line of light on its back, for gates that are seen from inside.</summary>
    public static readonly Outline Portal = Loop(
        new(0, -0.5f),
        new(0.05f, -0.14f, Corner.Soft, Coat.Glow),
        new(0.08f, 0.06f, Corner.Soft),
        new(0.14f, 0.5f),
        new(0.86f, 0.5f),
        new(1, -0.5f)
    );

    /// <summary>A rounded body with a sharp edge on each side, placed like a hull: y from 0 to 1.</summary>
    public static readonly Outline Pod = Loop(
        new(-1, 0.5f, 0.1f),
        new(-0.55f, 0.95f, 0.8f),
        new(0.55f, 0.95f, 0.8f),
        new(1, 0.5f, 0.1f),
        new(0.6f, 0.04f, 0.7f),
        new(-0.6f, 0.04f, 0.7f)
    );

    /// <summary>A faceted body with a ridge on the outside, placed like a hull: y from 0 to 1.</summary>
    public static readonly Outline Cut = Loop(
        new(-1, 0.7f),
        new(-0.5f, 1),
        new(0.35f, 0.92f),
        new(1, 0.5f),
        new(0.45f, 0.06f),
        new(-0.5f, 0),
        new(-1, 0.3f)
    );

    /// <summary>A slab with bevelled edges, for arms. It lies around its place.</summary>
    public static readonly Outline Slab = Loop(
        new(-0.5f, 0.3f),
        new(-0.38f, 0.5f),
        new(0.38f, 0.5f),
        new(0.5f, 0.3f),
        new(0.5f, -0.3f),
        new(0.38f, -0.5f),
        new(-0.38f, -0.5f),
        new(-0.5f, -0.3f)
    );

    /// <summary>
    /// A plain box without bevels, for small things. It lies around its place, so a wing of it reaches from its back edge half its
    /// depth to the front and half to the rear.
    /// </summary>
    public static readonly Outline Beam = Loop(new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f), new(-0.5f, -0.5f));

    /// <summary>A box with cut corners, placed like a hull: y from 0 to 1.</summary>
    public static readonly Outline Slot = Loop(
        new(-1, 0.75f),
        new(-0.6f, 1),
        new(0.6f, 1),
        new(1, 0.75f),
        new(1, 0.25f),
        new(0.6f, 0),
        new(-0.6f, 0),
        new(-1, 0.25f)
    );

    /// <summary>A regular tube of radius 1; few sides look cut, many look turned.</summary>
    public static Outline Tube(int sides)
    {
        var corners = new Corner[sides];
        for (int i = 0; i < sides; i++)
        {
            float angle = MathF.Tau * (i + 0.5f) / sides;
            corners[i] = new(MathF.Sin(angle), MathF.Cos(angle), sides > 8 ? Corner.Soft : 0);
        }
        return Loop(corners);
    }
}

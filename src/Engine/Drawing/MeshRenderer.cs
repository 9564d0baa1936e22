using System.Numerics;

namespace Vimra.Engine;

/// <summary>Draws a mesh where its node stands. Things with the same mesh, material and values are drawn together.</summary>
public sealed class MeshRenderer : Component
{
    /// <summary>The form that is drawn; null for none.</summary>
    public Mesh? Mesh;

    /// <summary>The material, which other renderers may share.</summary>
    public Material Material = usual;

    /// <summary>Values of this renderer alone.</summary>
    public readonly MaterialValues Values = new();

    /// <summary>Whether the mesh is the whole model in one simple piece, for the distance.</summary>
    public bool IsFar;

    /// <summary>
    /// Whether a camera showed the mesh in the last frame. In frames that nobody draws, everything that is on counts as seen.
    /// </summary>
    public bool IsSeen => IsLive && (FrameDrawer.DrawnIn < Time.Frame - 1 || seenIn >= Time.Frame - 1);

    /// <summary>Middle and radius of a ball around it in the world.</summary>
    public (Vector3 Middle, float Radius) Ball
    {
        get
        {
            if (Mesh is not { } mesh)
                return (Node.Position, 0);
            ref readonly var place = ref Node.Matrix;
            float scale = MathF.Sqrt(
                MathF.Max(SquareScale(place, 0), MathF.Max(SquareScale(place, 1), SquareScale(place, 2)))
            );
            return (Vector3.Transform((mesh.Min + mesh.Max) / 2, place), (mesh.Max - mesh.Min).Length() / 2 * scale);
        }
    }

    /// <summary>The upright box around it in the world.</summary>
    public (Vector3 Min, Vector3 Max) Box
    {
        get
        {
            if (Mesh is not { } mesh)
                return (Node.Position, Node.Position);
            ref readonly var m = ref Node.Matrix;
            Vector3 middle = Vector3.Transform((mesh.Min + mesh.Max) / 2, m),
                half = (mesh.Max - mesh.Min) / 2;
            var reach =
                Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * half.X
                + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * half.Y
                + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * half.Z;
            return (middle - reach, middle + reach);
        }
    }

    internal static readonly List<MeshRenderer> Shown = [];

    /// <summary>The look of the model that the mesh is part of; null if there is none.</summary>
    internal ModelLook? Look { get; private set; }

    /// <summary>Whether the mesh belongs to a ship, not to a room.</summary>
    internal bool IsOfShip => Look is { Model.CanLand: true };

    /// <summary>Notes that a camera shows the mesh in this frame.</summary>
    internal void MarkSeen() => seenIn = Time.Frame;

    /// <summary>
    /// Whether the mesh belongs to the form of the model that is shown at the view's distance: the simple one or the full one.
    /// </summary>
    internal bool FitsDistance(View view)
    {
        if (Look is not { Model.HasFar: true } look)
            return !IsFar;
        return IsFar == look.IsSimpleIn(view);
    }

    protected internal override void OnEnabled()
    {
        FrameDrawer.Join();
        Look = GetAbove<ModelLook>();
        slot = Shown.Count;
        Shown.Add(this);
    }

    protected internal override void OnDisabled()
    {
        // The last one takes its place.
        var last = Shown[^1];
        Shown[slot] = last;
        last.slot = slot;
        Shown.RemoveAt(Shown.Count - 1);
    }

    static readonly Material usual = new();

    // The index in Shown, so that removing one of thousands needs no search.
    int slot;

    // The frame in which a camera last showed the mesh. At first it lies so far back that it doesn't count.
    long seenIn = -2;

    /// <summary>The square of the scale along one axis.</summary>
    static float SquareScale(in Matrix4x4 m, int row) => new Vector3(m[row, 0], m[row, 1], m[row, 2]).LengthSquared();
}

using System.Numerics;

namespace Vimra.Engine;

/// <summary>The purpose of a view.</summary>
internal enum ViewKind
{
    /// <summary>The player's view. Things in the picture count as seen.</summary>
    Camera,

    /// <summary>
    /// The reflection in a polished floor. It is upside down, so front faces turn the other way round. Rooms are drawn in their
    /// simple form.
    /// </summary>
    Mirror,

    /// <summary>A picture of the room for others to mirror, without the ships in it.</summary>
    Room,
}

/// <summary>A view of the world: from where, through which matrix, and which layers of it.</summary>
internal sealed class View
{
    public Matrix4x4 Matrix { get; private set; }
    public Vector3 Eye { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Mask { get; private set; }
    public ViewKind Kind { get; private set; }

    /// <summary>The widget whose models are shown; null for the world.</summary>
    public ModelView? ModelView { get; set; }

    /// <summary>Sets all values of the view at once, and works out what lies in it.</summary>
    /// <param name="mask">The layers that are seen.</param>
    public View Look(in Matrix4x4 matrix, Vector3 eye, int width, int height, int mask, ViewKind kind = ViewKind.Camera)
    {
        (Matrix, Eye, Width, Height, Mask, Kind) = (matrix, eye, width, height, mask, kind);
        var (x, y, z, w) = (Column(0), Column(1), Column(2), Column(3));
        planes[0] = Plane(w + x);
        planes[1] = Plane(w - x);
        planes[2] = Plane(w + y);
        planes[3] = Plane(w - y);
        planes[4] = Plane(w + z);
        return this;
    }

    public bool Sees(int layer) => (Mask & 1 << layer) != 0;

    /// <summary>Whether a node belongs to this view: models on canvases are shown by their widget alone.</summary>
    public bool Shows(Node node) =>
        ModelView is null ? node.Watcher is not Canvas : ReferenceEquals(node.GetAbove<ModelView>(), ModelView);

    /// <summary>Whether any of a ball can be in the picture.</summary>
    public bool Sees(Vector3 middle, float radius)
    {
        var at = new Vector4(middle, 1);
        foreach (var plane in planes)
            if (Vector4.Dot(plane, at) < -radius)
                return false;
        return true;
    }

    // Left, right, lower, upper and near side, each as its inward normal and distance.
    readonly Vector4[] planes = new Vector4[5];

    Vector4 Column(int i) => new(Matrix[0, i], Matrix[1, i], Matrix[2, i], Matrix[3, i]);

    /// <summary>Brings the normal to a length of 1, so that the plane tells distances in metres.</summary>
    static Vector4 Plane(Vector4 it) => it / MathF.Max(1e-9f, new Vector3(it.X, it.Y, it.Z).Length());
}

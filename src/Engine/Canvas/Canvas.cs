using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The top of a tree of widgets: a sheet of so many units that is scaled to the window and never laid out anew. All canvases lie
/// in one world space; one with a higher order is drawn in front and gets presses first.
/// </summary>
public sealed class Canvas : Component, ITreeWatcher
{
    /// <summary>The usual size of the picture in units.</summary>
    public static readonly Vector2 Upright = new(720, 1280);

    /// <summary>
    /// The size of the picture in units: upright, unless the scene declares another. A canvas keeps the one that it began with,
    /// so what outlives its scene stands upright in the middle.
    /// </summary>
    public static Vector2 DesignSize
    {
        get => designSize;
        set
        {
            if (value == designSize)
                return;
            designSize = value;
            Screen.Reshape();
        }
    }

    /// <summary>Pixels on the screen for one unit.</summary>
    public static float Scale => MathF.Min(Screen.Width / DesignSize.X, Screen.Height / DesignSize.Y);

    /// <summary>Canvases with a higher order are drawn in front.</summary>
    public int Order { get; set; }

    /// <summary>
    /// The canvas is drawn right after this camera's picture, and only while the camera is on. Without a camera it lies over
    /// everything.
    /// </summary>
    public Camera? Camera;

    /// <summary>Converts pixels from the lower left of the screen to the space that all canvases share.</summary>
    public static Vector2 FromScreen(Vector2 pixel) => (pixel - new Vector2(Screen.Width, Screen.Height) / 2) / Scale;

    public static Vector2 ToScreen(Vector2 point) => point * Scale + new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>The upright box around a rectangle, in the space that all canvases share.</summary>
    public static Area AreaOf(Rect rect)
    {
        var own = rect.Area;
        ref readonly var m = ref rect.Node.Matrix;
        float x = own.Middle.X * m.M11 + own.Middle.Y * m.M21 + m.M41,
            y = own.Middle.X * m.M12 + own.Middle.Y * m.M22 + m.M42,
            width = MathF.Abs(own.Width * m.M11) + MathF.Abs(own.Height * m.M21),
            height = MathF.Abs(own.Width * m.M12) + MathF.Abs(own.Height * m.M22);
        return new Area(x - width / 2, y - height / 2, width, height);
    }

    /// <summary>
    /// Where a place on the screen lies in the space of a node; infinitely far if the node is scaled to nothing.
    /// </summary>
    public static Vector2 ToLocal(Node node, Vector2 pixel)
    {
        var point = FromScreen(pixel);
        ref readonly var m = ref node.Matrix;
        // Only the plane counts: a widget may be scaled to nothing in depth.
        float determinant = m.M11 * m.M22 - m.M12 * m.M21;
        if (MathF.Abs(determinant) < 1e-12f)
            return new Vector2(float.MaxValue);
        float x = point.X - m.M41,
            y = point.Y - m.M42;
        return new Vector2((x * m.M22 - y * m.M21) / determinant, (y * m.M11 - x * m.M12) / determinant);
    }

    /// <summary>The canvases that are shown, the hindmost first.</summary>
    internal static List<Canvas> Shown
    {
        get
        {
            // Sorted at each call, because the order of the cameras can change too. There are only a handful.
            for (int i = 1; i < shown.Count; i++)
            for (int k = i; k > 0 && shown[k].LiesBehind(shown[k - 1]); k--)
                (shown[k], shown[k - 1]) = (shown[k - 1], shown[k]);
            return shown;
        }
    }

    /// <summary>Whether the canvas has no camera or one that is on.</summary>
    internal bool IsSeen => Camera.OrNull() is not { } camera || camera.IsLive;

    /// <summary>Whether one node is drawn over another.</summary>
    internal static bool IsInFront(Node one, Node other)
    {
        if (!ReferenceEquals(one.Watcher, other.Watcher))
            return Shown.FindIndex(it => ReferenceEquals(it, one.Watcher))
                > Shown.FindIndex(it => ReferenceEquals(it, other.Watcher));
        // Go up from the deeper one, then from both, until they are siblings.
        int deeper = Depth(one) - Depth(other);
        for (int i = 0; i < deeper; i++)
            one = one.Parent!;
        for (int i = 0; i < -deeper; i++)
            other = other.Parent!;
        if (ReferenceEquals(one, other))
            return deeper > 0;
        while (!ReferenceEquals(one.Parent, other.Parent))
            (one, other) = (one.Parent!, other.Parent!);
        return one.Order > other.Order;
    }

    /// <summary>Whether something on the canvas has changed since it was last painted.</summary>
    internal bool IsStale { get; set; } = true;

    internal readonly Brush Brush = new();

    /// <summary>The canvas's corners on the graphics chip; null until it is first drawn.</summary>
    internal CanvasBuffer? Buffer;

    protected internal override void OnCreated()
    {
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        Rect.SizeDelta = DesignSize;
        Node.LocalPosition = Vector3.Zero;
        Node.WatchFromHere(this);
        Input.Join();
        Presses.Join();
        BackKey.Join();
        CanvasPainter.Join();
    }

    protected internal override void OnEnabled()
    {
        shown.Add(this);
        IsStale = true;
    }

    protected internal override void OnDisabled() => shown.Remove(this);

    protected internal override void OnDestroyed() => Buffer?.Dispose();

    void ITreeWatcher.Changed(Node node, TreeChange what) => IsStale = true;

    static readonly List<Canvas> shown = [];
    static Vector2 designSize = Upright;

    bool LiesBehind(Canvas other)
    {
        int own = Camera.OrNull()?.Order ?? int.MaxValue,
            its = other.Camera.OrNull()?.Order ?? int.MaxValue;
        return own != its ? own < its
            : Order != other.Order ? Order < other.Order
            : Serial < other.Serial;
    }

    static int Depth(Node node)
    {
        int depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent)
            depth++;
        return depth;
    }

    static Canvas()
    {
        Screen.Resized += PaintAll;
        Color.AccentChanged += PaintAll;
    }

    static void PaintAll()
    {
        foreach (var it in shown)
            it.IsStale = true;
    }
}

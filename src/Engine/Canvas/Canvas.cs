using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The top of a tree of widgets: an upright sheet of 720 x 1280 units that is scaled to the window and never laid out anew. All
/// canvases lie in one world space; one with a higher order is drawn in front and gets presses first.
/// </summary>
public sealed class Canvas : Component, ITreeWatcher
{
    public static readonly Vector2 Sheet = new(720, 1280);

    /// <summary>Pixels on the screen for one unit.</summary>
    public static float Scale => MathF.Min(Screen.Width / Sheet.X, Screen.Height / Sheet.Y);

    public int Order
    {
        get => order;
        set
        {
            order = value;
            sorted = false;
        }
    }

    /// <summary>From pixels of the screen, lower left, to the space that all canvases share.</summary>
    public static Vector2 FromScreen(Vector2 pixel) => (pixel - new Vector2(Screen.Width, Screen.Height) / 2) / Scale;

    public static Vector2 ToScreen(Vector2 point) => point * Scale + new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>Where a place on the screen lies in the space of a node.</summary>
    public static Vector2 ToLocal(Node node, Vector2 pixel)
    {
        var point = FromScreen(pixel);
        ref readonly var m = ref node.Matrix;
        // Only the plane counts: a widget may be scaled to nothing in depth.
        float wide = m.M11 * m.M22 - m.M12 * m.M21;
        if (MathF.Abs(wide) < 1e-12f)
            return new Vector2(float.MaxValue);
        float x = point.X - m.M41,
            y = point.Y - m.M42;
        return new Vector2((x * m.M22 - y * m.M21) / wide, (y * m.M11 - x * m.M12) / wide);
    }

    /// <summary>The canvases that are shown, the hindmost first.</summary>
    internal static IReadOnlyList<Canvas> Shown
    {
        get
        {
            if (!sorted)
                shown.Sort(
                    static (a, b) => a.order != b.order ? a.order.CompareTo(b.order) : a.Serial.CompareTo(b.Serial)
                );
            sorted = true;
            return shown;
        }
    }

    /// <summary>Something on it has changed since it was last painted.</summary>
    internal bool IsStale { get; set; } = true;

    internal readonly Brush Brush = new();

    /// <summary>What the painter keeps for it on the graphics chip.</summary>
    internal CanvasBuffer? Buffer;

    protected internal override void OnCreated()
    {
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        Rect.SizeDelta = Sheet;
        Node.LocalPosition = Vector3.Zero;
        Node.WatchFromHere(this);
        Input.Join();
        Presses.Join();
        CanvasPainter.Join();
    }

    protected internal override void OnEnabled()
    {
        shown.Add(this);
        sorted = false;
        IsStale = true;
    }

    protected internal override void OnDisabled() => shown.Remove(this);

    protected internal override void OnDestroyed() => Buffer?.Dispose();

    void ITreeWatcher.Changed(Node node, TreeChange what) => IsStale = true;

    [Copied]
    int order;

    static readonly List<Canvas> shown = [];
    static bool sorted = true;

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

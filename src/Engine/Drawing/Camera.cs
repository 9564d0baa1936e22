using System.Numerics;

namespace Vimra.Engine;

/// <summary>How a camera clears the picture before it draws.</summary>
public enum ClearMode
{
    /// <summary>Draws the sky, or the camera's colour if there is none.</summary>
    Sky,
    Color,

    /// <summary>Keeps the picture and draws in front of it.</summary>
    Depth,
    Nothing,
}

/// <summary>
/// Looks along its node's z into the left-handed world. Its conversions also work while it is hidden. Screen places are pixels
/// from the lower left.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>The distance from which on things are seen, in metres.</summary>
    public float Near = 0.3f;

    /// <summary>The distance up to which things are seen, in metres.</summary>
    public float Far = 4000;

    /// <summary>Half the height that is seen without perspective; 0 for perspective.</summary>
    public float Orthographic;

    /// <summary>The layers that it draws.</summary>
    public int Mask = Layers.All;

    /// <summary>Higher ones draw later.</summary>
    public int Order;

    public ClearMode Clear;

    /// <summary>The colour with which the picture is cleared.</summary>
    public Color Background = Color.Black;

    /// <summary>The part of the screen or target that the camera fills, as shares.</summary>
    public Area View = new(0, 0, 1, 1);

    /// <summary>The picture into which the camera draws; null for the screen.</summary>
    public RenderTarget? Target;

    /// <summary>
    /// Whether the camera draws in high dynamic range: bright light glows, and tone mapping brings all light onto the screen.
    /// </summary>
    public bool IsHdr = true;

    /// <summary>How strongly bright light glows; 0 for no glow. Only with <see cref="IsHdr"/>, like the next two.</summary>
    public float Bloom = 0.14f;

    /// <summary>A factor on all light.</summary>
    public float Exposure = 0.85f;

    /// <summary>How much darker the picture is towards its corners; 0 for not at all.</summary>
    public float Vignette = 0.5f;

    /// <summary>Draws the camera's view with its canvases into a picture now, also while the camera is hidden.</summary>
    public void DrawInto(RenderTarget picture) => FrameDrawer.Draw(this, picture);

    /// <summary>The first camera on the screen that draws a layer; null if none does.</summary>
    public static Camera? For(int layer)
    {
        foreach (var it in Shown)
            if (it.Target is null && (it.Mask & 1 << layer) != 0)
                return it;
        return null;
    }

    /// <summary>The width of the picture as a share of its height.</summary>
    public float Aspect => PixelArea is { Height: > 0 } all ? all.Width / all.Height : 1;

    /// <summary>The pixels of the screen or target that the camera fills.</summary>
    public Area PixelArea
    {
        get
        {
            float width = Target?.Width ?? Screen.Width,
                height = Target?.Height ?? Screen.Height;
            return new Area(View.X * width, View.Y * height, View.Width * width, View.Height * height);
        }
    }

    /// <summary>From the world to the picture, as shaders need it.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateLookAtLeftHanded(Node.Position, Node.Position + Node.Forward, Node.Up) * Projection(Aspect);

    /// <summary>
    /// Converts a point of the world to the view: x and y are 0 to 1 across it, z is the distance ahead, negative behind the
    /// camera.
    /// </summary>
    public Vector3 ToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point - Node.Position, Quaternion.Conjugate(Node.Rotation));
        float depth = MathF.Abs(seen.Z) < 1e-6f ? 1e-6f : seen.Z,
            half = Orthographic > 0 ? Orthographic : depth * HalfHeight;
        return new Vector3(seen.X / (half * Aspect) * 0.5f + 0.5f, seen.Y / half * 0.5f + 0.5f, seen.Z);
    }

    /// <summary>The pixel at which a point of the world is seen; z is its distance ahead, negative behind the camera.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var share = ToViewport(point);
        var pixels = PixelArea;
        return new Vector3(pixels.X + share.X * pixels.Width, pixels.Y + share.Y * pixels.Height, share.Z);
    }

    /// <summary>
    /// Where a point of the world lies on the canvases, from their middle; false when it lies behind the camera.
    /// </summary>
    public bool ToCanvas(Vector3 point, out Vector2 place)
    {
        var pixel = ToScreen(point);
        place = Canvas.FromScreen(new Vector2(pixel.X, pixel.Y));
        return pixel.Z > 0;
    }

    /// <summary>The point of the world at a pixel, <paramref name="ahead"/> metres in front of the camera.</summary>
    public Vector3 FromScreen(Vector2 pixel, float ahead)
    {
        var (from, way) = Ray(pixel);
        float along = Vector3.Dot(way, Node.Forward);
        return from + way * (ahead / MathF.Max(along, 1e-6f));
    }

    /// <summary>The line through a pixel, from the eye.</summary>
    public (Vector3 From, Vector3 Way) Ray(Vector2 pixel)
    {
        var pixels = PixelArea;
        float x = (pixel.X - pixels.X) / pixels.Width * 2 - 1,
            y = (pixel.Y - pixels.Y) / pixels.Height * 2 - 1;
        if (Orthographic > 0)
        {
            var side = Node.Right * x * Orthographic * Aspect + Node.Up * y * Orthographic;
            return (Node.Position + side, Node.Forward);
        }
        float half = HalfHeight;
        var way = Node.Forward + Node.Right * x * half * Aspect + Node.Up * y * half;
        return (Node.Position, Vector3.Normalize(way));
    }

    // Half the height that is seen with perspective, a metre ahead.
    float HalfHeight => MathF.Tan(FieldOfView * MathF.PI / 360);

    // .NET writes depth as 0 to 1, OpenGL wants -1 to 1.
    static readonly Matrix4x4 depthToGl = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    internal Matrix4x4 Projection(float aspect) =>
        (
            Orthographic > 0
                ? Matrix4x4.CreateOrthographicLeftHanded(Orthographic * 2 * aspect, Orthographic * 2, Near, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, Near, Far)
        ) * depthToGl;

    /// <summary>The cameras that are on, in the order in which they draw.</summary>
    internal static List<Camera> Shown
    {
        get
        {
            shown.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Serial.CompareTo(b.Serial));
            return shown;
        }
    }

    static readonly List<Camera> shown = [];

    /// <summary>Whether the camera keeps the picture of earlier ones and draws over it.</summary>
    internal bool IsOverlay => Clear is ClearMode.Depth or ClearMode.Nothing;

    /// <summary>Binds the part of the screen or target that the camera fills.</summary>
    internal void BindTarget()
    {
        var pixels = PixelArea;
        int x = (int)pixels.X,
            y = (int)pixels.Y;
        if (Target is not null)
            Target.Bind();
        else
        {
            RenderTarget.BindScreen();
            x += Screen.Left;
            y += Screen.Bottom;
        }
        Gpu.Gl.Viewport(x, y, (uint)pixels.Width, (uint)pixels.Height);
        // Clearing ignores the viewport, but keeps to the scissor.
        Gpu.Gl.Scissor(x, y, (uint)pixels.Width, (uint)pixels.Height);
    }

    /// <summary>The widget whose models the camera shows; null for the world.</summary>
    internal ModelView? ModelView;

    /// <summary>The picture in high dynamic range; null until the camera first draws one.</summary>
    internal HdrTarget? Hdr;

    protected internal override void OnEnabled()
    {
        shown.Add(this);
        FrameDrawer.Join();
    }

    protected internal override void OnDisabled() => shown.Remove(this);

    protected internal override void OnDestroyed() => Hdr?.Dispose();
}

using System.Numerics;
using Silk.NET.OpenGL;
using Vimra.Engine;
using Vimra.Game;
using Color = Vimra.Engine.Color;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Vimra.Drawing.Tests;

/// <summary>An empty world in the one window of this process, and a small picture that tests draw into and read.</summary>
public abstract class DrawingTest : IDisposable
{
    protected const int Size = 32;

    // The one window of this process. The first test opens it, and it stays.
    static readonly Window window = Open();

    protected readonly RenderTarget picture;

    /// <summary>Errors that the test causes on purpose.</summary>
    protected int ExpectedErrors { get; set; }

    protected DrawingTest()
    {
        World.Reset();
        Assert.True(window.IsOffscreen);
        // Settings that outlive a world. Tests may change them.
        Gpu.IsDrawing = true;
        Gpu.IsSeldomSeen = false;
        ModelTexture.Budget = int.MaxValue;
        ShipModelInterface.IsTopView = false;
        MaterialValues.Global.Clear();
        picture = new RenderTarget(Size, Size);
    }

    /// <summary>A camera on the z axis that draws plain colours, without high dynamic range, into the picture.</summary>
    protected Camera Look(Color background, int order = 0)
    {
        var camera = new Node("camera").Add<Camera>();
        camera.Node.LocalPosition = new Vector3(0, 0, -10);
        camera.Clear = ClearMode.Color;
        camera.Background = background;
        camera.Order = order;
        camera.IsHdr = false;
        camera.Target = picture;
        camera.Orthographic = 1;
        return camera;
    }

    /// <summary>A square two metres wide, which fills the picture, turned to the camera.</summary>
    protected static MeshRenderer Square(Color color, float z = 0, float width = 2)
    {
        var it = new Node("square").Add<MeshRenderer>();
        it.Node.LocalPosition = new Vector3(0, 0, z);
        it.Node.LocalScale = new Vector3(width / 2);
        it.Mesh = square;
        it.Material = new Material();
        it.Material.Values.Set("_Color", color);
        return it;
    }

    /// <summary>Lets a camera draw with high dynamic range, without the effects that change the edge of the picture.</summary>
    protected static void UseFilm(Camera camera)
    {
        camera.IsHdr = true;
        camera.Bloom = 0;
        camera.Vignette = 0;
    }

    /// <summary>Lets a frame pass, at whose end the cameras draw.</summary>
    protected static void Draw() => World.Step(1 / 64f);

    /// <summary>The colour of the picture as "RRGGBBAA". Places go from 0 to 1, from the lower left corner.</summary>
    protected string At(float x = 0.5f, float y = 0.5f) => Read(picture, x, y);

    protected static unsafe string Read(RenderTarget from, float x = 0.5f, float y = 0.5f)
    {
        uint pixel;
        from.Bind();
        Gpu.Gl.ReadPixels(
            (int)(x * from.Width),
            (int)(y * from.Height),
            1,
            1,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            &pixel
        );
        return $"{pixel & 255:X2}{pixel >> 8 & 255:X2}{pixel >> 16 & 255:X2}{pixel >> 24:X2}";
    }

    public void Dispose()
    {
        int errors = Log.ErrorCount;
        World.Reset();
        picture.Dispose();
        GC.SuppressFinalize(this);
        Assert.Equal(ExpectedErrors, errors);
    }

    static readonly Mesh square = new(
        [
            new(new(-1, -1, 0), -Vector3.UnitZ, new(0, 0)),
            new(new(1, -1, 0), -Vector3.UnitZ, new(1, 0)),
            new(new(-1, 1, 0), -Vector3.UnitZ, new(0, 1)),
            new(new(1, 1, 0), -Vector3.UnitZ, new(1, 1)),
        ],
        [0, 1, 2, 2, 1, 3]
    );

    static Window Open()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content", "shaders")))
            folder = folder.Parent;
        Assets.Mount(new FolderStore(Path.Combine(folder.FullName, "content")));
        return new Window("Tests", 72, 128, offscreen: true);
    }
}

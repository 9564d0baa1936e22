using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Draws a frame: the cameras in their order, then the canvases over them.</summary>
internal static class FrameDrawer
{
    /// <summary>Makes sure that the picture is drawn.</summary>
    public static void Join() { }

    /// <summary>Draws all solid things of some layers; lights choose their own.</summary>
    public static void DrawParts(in View view, int mask, bool mirrored = false)
    {
        foreach (var light in SceneLight.Shown)
        {
            Collect(view.Eye, mask, light);
            if (queued.Count == 0)
                continue;
            Gpu.Prepare(Blend.None, depth: true, writesDepth: true, cull: true);
            Gpu.Gl.FrontFace(mirrored ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
            DrawQueued(view, light);
            Gpu.Gl.FrontFace(FrontFaceDirection.Ccw);
        }
    }

    /// <summary>The shapes of some things alone, white, without light: for shadows.</summary>
    public static void DrawShadows(in Matrix4x4 place)
    {
        foreach (var part in ModelPart.Shown)
            if (!part.IsFar && part.Look is { HasShadow: true, Model.CanLand: true } look)
                Queue(part, look.Condition, null);
        Gpu.Prepare(Blend.None);
        var shader = Shaders
            .Get("ship.vert", "flat.frag")
            .Use()
            .Set("viewProjection", place)
            .Set("part", Matrix4x4.Identity);
        Flush(shader);
    }

    static readonly List<ModelShape> queued = [];
    static readonly Dictionary<(ModelShape, string), ModelShape> painted = [];
    static uint noise;
    static uint nothingAround;

    static FrameDrawer()
    {
        World.On(Phase.Drawing, Draw);
        Gpu.Opened += static () => noise = nothingAround = 0;
    }

    static void Draw()
    {
        if (!Gpu.IsOpen || !Gpu.IsDrawing)
        {
            Sparks.Clear();
            return;
        }
        Gpu.DrawCalls = 0;
        // Whatever is painted once must stand before the first pass that looks at it.
        _ = Around;
        CanvasPainter.Rebuild();
        RenderTarget.BindScreen();
        if (
            Screen.HasBars
            || Camera.Shown.Count == 0
            || Camera.Shown[0] is not { Clear: ClearMode.Sky or ClearMode.Color, View: { Width: 1, Height: 1 } }
        )
            ClearAll();
        foreach (var camera in Camera.Shown)
        {
            if (camera.Mask != 0 || camera.Clear != ClearMode.Nothing)
                Draw(camera);
            BindTarget(camera, camera.PixelArea);
            CanvasPainter.Draw(camera);
        }
        RenderTarget.BindScreen();
        CanvasPainter.Draw(null);
        Sparks.Clear();
    }

    static void ClearAll()
    {
        Gpu.Gl.Disable(EnableCap.ScissorTest);
        Gpu.Gl.DepthMask(true);
        Gpu.Gl.ClearColor(0, 0, 0, 1);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    static void Draw(Camera camera)
    {
        var pixels = camera.PixelArea;
        if (pixels.Width < 1 || pixels.Height < 1)
            return;
        float scale = camera.HasFilm ? Quality.RenderScale : 1;
        int width = Math.Max(1, (int)(pixels.Width * scale)),
            height = Math.Max(1, (int)(pixels.Height * scale));
        var view = new View(camera.Matrix, camera.Node.Position, width, height);
        foreach (var deck in Deck.Shown)
            deck.Prepare(camera, view);
        if (!camera.HasFilm)
        {
            BindTarget(camera, pixels);
            Gpu.Gl.Enable(EnableCap.ScissorTest);
            DrawScene(camera, view);
            Gpu.Gl.Disable(EnableCap.ScissorTest);
            return;
        }
        if (camera.film is null || !camera.film.Fits(width, height))
        {
            camera.film?.Dispose();
            camera.film = new Film(width, height);
        }
        camera.film.Bind();
        DrawScene(camera, view);
        camera.film.Develop(camera, () => BindTarget(camera, pixels));
    }

    static void BindTarget(Camera camera, Area pixels)
    {
        int x = (int)pixels.X,
            y = (int)pixels.Y;
        if (camera.Target is { } target)
            target.Bind();
        else
        {
            RenderTarget.BindScreen();
            x += Screen.Left;
            y += Screen.Bottom;
        }
        Gpu.Gl.Viewport(x, y, (uint)pixels.Width, (uint)pixels.Height);
        // Clearing does not keep to the part that is drawn on.
        Gpu.Gl.Scissor(x, y, (uint)pixels.Width, (uint)pixels.Height);
    }

    static void DrawScene(Camera camera, in View view)
    {
        if (camera.Clear != ClearMode.Nothing)
            Clear(camera);
        if (camera.Clear == ClearMode.Sky)
            Space.Shown?.Draw(view);
        DrawParts(view, camera.Mask);
        foreach (var deck in Deck.Shown)
            if ((camera.Mask & 1 << deck.Node.Layer) != 0)
                deck.Draw(view, Noise);
        foreach (var renderer in MeshRenderer.Shown)
            if ((camera.Mask & 1 << renderer.Node.Layer) != 0)
                renderer.Draw(view);
        Sparks.Draw(view, camera, Noise);
    }

    static void Clear(Camera camera)
    {
        var gl = Gpu.Gl;
        var color = camera.Background.Real;
        gl.DepthMask(true);
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(
            camera.Clear == ClearMode.Depth
                ? ClearBufferMask.DepthBufferBit
                : ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
        );
    }

    static void Collect(Vector3 eye, int mask, SceneLight light)
    {
        foreach (var part in ModelPart.Shown)
        {
            int layer = part.Node.Layer;
            if ((mask & 1 << layer) == 0 || !ReferenceEquals(SceneLight.For(layer), light) || !part.FitsDistance(eye))
                continue;
            Queue(part, part.Look?.Condition ?? new Vector4(0, 0, 0, 1), part.Look?.Decal);
        }
    }

    static void Queue(ModelPart part, Vector4 condition, string? decal)
    {
        var shape = part.Mesh;
        // Other paint needs a call of its own.
        if (decal is not null && decal != shape.Decal)
        {
            if (!painted.TryGetValue((shape, decal), out var other))
                painted[(shape, decal)] = other = shape.Wearing(decal);
            shape = other;
        }
        if (shape.Queue.Count == 0)
            queued.Add(shape);
        shape.Queue.Add(new ModelState(part.Node.Matrix, condition));
    }

    static void DrawQueued(in View view, SceneLight light)
    {
        var shader = Shaders
            .Get("ship.vert", "ship.frag")
            .Use()
            .Set("paint", 0)
            .Set("relief", 1)
            .Set("noise", 2)
            .Set("surroundings", 3)
            .Set("time", (float)(Time.Now % 1000))
            .Set("viewProjection", view.Matrix)
            .Set("part", Matrix4x4.Identity);
        light.Apply(shader, view.Eye);
        Gpu.Bind(2, TextureTarget.Texture2D, Noise);
        Gpu.Bind(3, TextureTarget.TextureCubeMap, Around);
        Flush(shader);
    }

    static void Flush(ShaderProgram shader)
    {
        foreach (var shape in queued)
        {
            shape.Draw(shader);
            shape.Queue.Clear();
        }
        queued.Clear();
    }

    /// <summary>What polished things mirror: the room's own picture, else space.</summary>
    static uint Around =>
        Reflections.Shown?.Id
        ?? Space.Shown?.Surroundings
        ?? (nothingAround == 0 ? nothingAround = new SixSides(4).Id : nothingAround);

    static uint Noise => noise == 0 ? noise = MakeNoise() : noise;

    /// <summary>Four layers of soft noise that repeat without a seam.</summary>
    static unsafe uint MakeNoise()
    {
        const int Size = 256;
        var random = new Random(5);
        var sum = new float[Size * Size];
        for (int cells = 8, layer = 0; layer < 4; cells *= 2, layer++)
        {
            var grid = new float[cells * cells];
            for (int i = 0; i < grid.Length; i++)
                grid[i] = random.NextSingle();
            float strength = MathF.Pow(0.5f, layer + 1) / 0.9375f;
            for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                sum[y * Size + x] += strength * Smooth(grid, cells, (float)x * cells / Size, (float)y * cells / Size);
        }
        byte[] texels = [.. sum.Select(static v => (byte)(Math.Clamp((v - 0.5f) * 1.5f + 0.5f, 0, 1) * 255))];
        fixed (byte* data = texels)
            return Texture.Make(
                Size,
                Size,
                InternalFormat.R8,
                PixelFormat.Red,
                PixelType.UnsignedByte,
                data,
                mipmaps: true,
                repeats: true
            );
    }

    static float Smooth(float[] grid, int cells, float x, float y)
    {
        int left = (int)x,
            top = (int)y;
        float fx = x - left,
            fy = y - top;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        float At(int dx, int dy) => grid[(top + dy) % cells * cells + (left + dx) % cells];
        return float.Lerp(float.Lerp(At(0, 0), At(1, 0), fx), float.Lerp(At(0, 1), At(1, 1), fx), fy);
    }
}

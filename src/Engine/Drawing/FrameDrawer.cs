using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// Draws a frame: the cameras in their order, each followed by its canvases, then the canvases without a camera. Cameras that
/// fill the same place one after the other draw into one <see cref="HdrTarget"/>.
/// </summary>
internal static class FrameDrawer
{
    /// <summary>
    /// The frame in which a picture was last drawn. Before the first one it lies so far back that it never counts.
    /// </summary>
    public static long DrawnIn { get; private set; } = -2;

    /// <summary>Makes sure that the picture is drawn.</summary>
    public static void Join() { }

    /// <summary>
    /// Sets the values of a view that every shader may read, and the textures that all share. Returns the next free texture unit.
    /// </summary>
    public static int SetCommon(ShaderProgram shader, View view)
    {
        Gpu.Bind(TextureUnits.Noise, TextureTarget.Texture2D, Noise.Texture);
        Gpu.Bind(TextureUnits.Surroundings, TextureTarget.TextureCubeMap, ReflectionProbe.Around);
        int free = MaterialValues.Global.ApplyAsCommon(shader, TextureUnits.FirstFree);
        Deck.ShadeHulls(shader, view, TextureUnits.HullShadows);
        shader
            .Set("viewProjection", view.Matrix)
            .Set("eye", view.Eye)
            .Set("screen", new Vector2(view.Width, view.Height))
            .Set("time", Shaders.ToSeconds(Time.Now))
            .Set("paint", TextureUnits.Paint)
            .Set("relief", TextureUnits.Relief)
            .Set("noise", TextureUnits.Noise)
            .Set("surroundings", TextureUnits.Surroundings)
            .Set("planet", Space.Shown?.Ball ?? default);
        return free;
    }

    /// <summary>Draws the solid things of a view and the sky, for pictures that are reflected.</summary>
    public static void DrawSolidScene(View view)
    {
        DrawQueue.Collect(view);
        DrawCollectedSolidScene(view);
    }

    /// <summary>Draws the solid things that <see cref="DrawQueue.Collect"/> has found for a view, and the sky.</summary>
    public static void DrawCollectedSolidScene(View view)
    {
        DrawQueue.DrawSolid(view);
        Space.Shown?.Draw(view);
        DrawQueue.DrawFading(view);
        DrawQueue.Clear();
    }

    /// <summary>Draws what a camera sees into a picture, now.</summary>
    public static void Draw(Camera camera, RenderTarget into)
    {
        if (!Gpu.IsOpen)
            return;
        using var before = Gpu.Remember();
        var target = camera.Target;
        camera.Target = into;
        try
        {
            Forget();
            ReflectionProbe.Prepare();
            CanvasPainter.Rebuild();
            into.Bind();
            ClearAll();
            DrawWithCanvases(camera);
            FinishHdr();
        }
        finally
        {
            camera.Target = target;
        }
    }

    // The view of the camera that is being drawn.
    static readonly View look = new();

    // The picture in high dynamic range that is under way, and the first and the last camera that have drawn into it; null if
    // there is none.
    static HdrTarget? hdr;
    static Camera? first;
    static Camera? last;

    static FrameDrawer() => World.On(Phase.Drawing, Draw);

    static void Draw()
    {
        if (Gpu.IsOpen)
            Gpu.DropNow();
        // The billboards of the last picture stay until the next one, for still pictures that are taken in between.
        if (World.IsBetweenPictures)
            return;
        Billboards.DropOld();
        if (Gpu.IsOpen && Gpu.IsDrawing)
            DrawFrame();
        Billboards.EndFrame();
    }

    /// <summary>Draws the whole picture as it is now.</summary>
    public static void DrawFrame()
    {
        Forget();
        Gpu.DrawCalls = 0;
        DrawnIn = Time.Frame;
        ModelTexture.SendSome();
        RenderTarget.DropUnused();
        ReflectionProbe.Prepare();
        CanvasPainter.Rebuild();
        RenderTarget.BindScreen();
        if (!IsScreenFilled())
            ClearAll();
        var cameras = Camera.Shown;
        for (int i = 0; i < cameras.Count; i++)
            if (!IsCovered(cameras, i))
                DrawWithCanvases(cameras[i]);
        FinishHdr();
        RenderTarget.BindScreen();
        CanvasPainter.Draw(null);
        Crossfade.Draw();
    }

    /// <summary>Drops the leftovers of a frame that has ended with an error.</summary>
    static void Forget()
    {
        DrawQueue.Clear();
        (hdr, first, last) = (null, null, null);
    }

    /// <summary>Whether the first camera clears the whole screen anyway.</summary>
    static bool IsScreenFilled()
    {
        foreach (var camera in Camera.Shown)
            if (camera.Target is null)
                return !Screen.HasBars
                    && camera
                        is { Clear: ClearMode.Sky or ClearMode.Color, View: { Width: 1, Height: 1 }, Mask: not 0 };
        return false;
    }

    /// <summary>Whether a later camera paints over the whole picture of this one, and no pass reads it before that.</summary>
    static bool IsCovered(List<Camera> cameras, int which)
    {
        var camera = cameras[which];
        for (int i = which + 1; i < cameras.Count && !PostProcess.IsOn(cameras[i - 1], includesReaders: true); i++)
            if (
                cameras[i] is { Clear: ClearMode.Sky or ClearMode.Color } next
                && next.View == camera.View
                && ReferenceEquals(next.Target, camera.Target)
            )
                return true;
        return false;
    }

    static void ClearAll()
    {
        Gpu.Gl.Disable(EnableCap.ScissorTest);
        Gpu.Gl.DepthMask(true);
        Gpu.Gl.ClearColor(0, 0, 0, 1);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Draws a camera and then its canvases, which lie over its finished picture.</summary>
    static void DrawWithCanvases(Camera camera)
    {
        var pixels = camera.PixelArea;
        if (pixels.Width < 1 || pixels.Height < 1)
            return;
        bool hasCanvases = CanvasPainter.HasAny(camera);
        if (camera.Mask != 0 || camera.Clear != ClearMode.Nothing)
        {
            if (last is not null && !SharesHdrTarget(last, camera))
                FinishHdr();
            DrawCamera(camera, pixels);
            if (hasCanvases || PostProcess.IsOn(camera))
                FinishHdr();
        }
        if (!hasCanvases)
            return;
        FinishHdr();
        BindTarget(camera, pixels);
        CanvasPainter.Draw(camera);
    }

    /// <summary>Draws what a camera sees, without its canvases.</summary>
    static void DrawCamera(Camera camera, Area pixels)
    {
        float scale = camera.IsHdr ? Quality.Scale : 1;
        int width = Math.Max(1, (int)(pixels.Width * scale)),
            height = Math.Max(1, (int)(pixels.Height * scale));
        look.Look(camera.Matrix, camera.Node.Position, width, height, camera.Mask).Only = camera.Only;
        if (camera.Only is null)
            foreach (var deck in Deck.Shown)
                deck.Prepare(camera, look);
        if (!camera.IsHdr)
        {
            DrawPlain(camera, pixels);
            return;
        }
        bool isShared = hdr is not null;
        if (!isShared)
            Open(camera, width, height);
        hdr!.Bind();
        DrawScene(camera, isShared);
        last = camera;
    }

    /// <summary>Draws a camera without high dynamic range, through its passes if it has any.</summary>
    static void DrawPlain(Camera camera, Area pixels)
    {
        var picture = PostProcess.IsOn(camera) ? RenderTarget.Borrow(look.Width, look.Height, depth: true) : null;
        if (picture is not null)
            picture.Bind();
        else
            BindTarget(camera, pixels);
        Gpu.Gl.Enable(EnableCap.ScissorTest);
        DrawScene(camera, isShared: false);
        Gpu.Gl.Disable(EnableCap.ScissorTest);
        if (picture is null)
            return;
        var changed = PostProcess.Run(camera, picture);
        BindTarget(camera, pixels);
        RenderTarget.PaintHere(changed.Texture, null, IsOverlay(camera) ? Blend.Over : Blend.None);
        changed.Return();
    }

    /// <summary>Whether the camera keeps the picture of earlier ones.</summary>
    static bool IsOverlay(Camera camera) => camera.Clear is ClearMode.Depth or ClearMode.Nothing;

    /// <param name="isShared">Whether earlier cameras have drawn into the same target.</param>
    static void DrawScene(Camera camera, bool isShared)
    {
        Clear(camera, isShared);
        DrawQueue.Collect(look);
        DrawQueue.DrawSolid(look);
        if (camera.Only is not null)
        {
            DrawQueue.DrawTransparent(look);
            DrawQueue.Clear();
            return;
        }
        foreach (var deck in Deck.Shown)
            deck.Draw(camera, look);
        if (camera.Clear == ClearMode.Sky)
            Space.Shown?.Draw(look);
        DrawQueue.DrawFading(look);
        if (hdr is not null)
            PostProcess.ShowSolids(camera, hdr);
        DrawQueue.DrawTransparent(look);
        DrawQueue.Clear();
        Billboards.Draw(look, camera);
    }

    /// <summary>
    /// Clears the bound target as the camera wants it. A target that only this camera fills begins empty in any case: if the
    /// camera keeps the picture of earlier ones, it is laid over them later.
    /// </summary>
    static void Clear(Camera camera, bool isShared)
    {
        bool keepsPicture = IsOverlay(camera),
            isOwnTarget = !isShared && (camera.IsHdr || PostProcess.IsOn(camera));
        if (camera.Clear == ClearMode.Nothing && !isOwnTarget)
            return;
        var gl = Gpu.Gl;
        var color = keepsPicture ? Color.Clear : camera.Background.Real;
        gl.DepthMask(true);
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(
            keepsPicture && !isOwnTarget
                ? ClearBufferMask.DepthBufferBit
                : ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
        );
    }

    /// <summary>Whether a camera can draw into the same target right after another one.</summary>
    static bool SharesHdrTarget(Camera one, Camera next) =>
        next is { IsHdr: true, Clear: ClearMode.Depth or ClearMode.Nothing }
        && next.View == one.View
        && ReferenceEquals(next.Target, one.Target);

    /// <summary>
    /// Begins a picture in high dynamic range with its first camera, which keeps the target for the next frame.
    /// </summary>
    static void Open(Camera camera, int width, int height)
    {
        if (camera.Hdr is null || !camera.Hdr.Fits(width, height))
        {
            camera.Hdr?.Dispose();
            camera.Hdr = new HdrTarget(width, height);
        }
        (hdr, first) = (camera.Hdr, camera);
    }

    /// <summary>Draws the finished picture to where the cameras show it, through the passes of its last camera.</summary>
    static void FinishHdr()
    {
        if (hdr is null || first is null || last is null)
            return;
        hdr.ApplyBloom(last);
        var blend = IsOverlay(first) ? Blend.Over : Blend.None;
        var pixels = last.PixelArea;
        bool hasPasses = PostProcess.IsOn(last);
        // Tone mapping takes its time for each pixel, so a smaller picture is enlarged only after that.
        if (hasPasses || hdr.Width < (int)pixels.Width)
        {
            var picture = hasPasses
                ? RenderTarget.Borrow((int)pixels.Width, (int)pixels.Height)
                : RenderTarget.Borrow(hdr.Width, hdr.Height);
            picture.Bind();
            hdr.ToneMap(last, Blend.None);
            if (hasPasses)
                picture = PostProcess.Run(last, picture);
            BindTarget(last, pixels);
            RenderTarget.PaintHere(picture.Texture, null, blend);
            picture.Return();
        }
        else
        {
            BindTarget(last, pixels);
            hdr.ToneMap(last, blend);
        }
        (hdr, first, last) = (null, null, null);
    }

    /// <summary>Binds the part of the screen or target that a camera fills.</summary>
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
        // Clearing ignores the viewport, but keeps to the scissor.
        Gpu.Gl.Scissor(x, y, (uint)pixels.Width, (uint)pixels.Height);
    }
}

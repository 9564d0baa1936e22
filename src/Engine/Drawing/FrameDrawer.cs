using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// Draws a frame: the cameras in their order, each followed by its canvases, then the canvases without a camera. Cameras that
/// fill the same place one after the other draw into one <see cref="HdrPicture"/>.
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
            .Set("time", Shaders.WrapTime(Time.Now))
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
            HdrPicture.Finish();
        }
        finally
        {
            camera.Target = target;
        }
    }

    // The view of the camera that is being drawn.
    static readonly View look = new();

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
        HdrPicture.Finish();
        RenderTarget.BindScreen();
        CanvasPainter.Draw(null);
        Crossfade.Draw();
    }

    /// <summary>Drops the leftovers of a frame that has ended with an error.</summary>
    static void Forget()
    {
        DrawQueue.Clear();
        HdrPicture.Forget();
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
            HdrPicture.FinishBefore(camera);
            DrawCamera(camera, pixels);
            if (hasCanvases || PostProcess.IsOn(camera))
                HdrPicture.Finish();
        }
        if (!hasCanvases)
            return;
        HdrPicture.Finish();
        camera.BindTarget();
        CanvasPainter.Draw(camera);
    }

    /// <summary>Draws what a camera sees, without its canvases.</summary>
    static void DrawCamera(Camera camera, Area pixels)
    {
        float scale = camera.IsHdr ? Quality.Scale : 1;
        int width = Math.Max(1, (int)(pixels.Width * scale)),
            height = Math.Max(1, (int)(pixels.Height * scale));
        look.Look(camera.Matrix, camera.Node.Position, width, height, camera.Mask);
        look.ModelView = camera.ModelView;
        if (camera.ModelView is null)
            foreach (var deck in Deck.Shown)
                deck.Prepare(camera, look);
        if (!camera.IsHdr)
        {
            DrawPlain(camera);
            return;
        }
        bool isShared = HdrPicture.Join(camera, width, height);
        DrawScene(camera, isShared);
    }

    /// <summary>Draws a camera without high dynamic range, through its passes if it has any.</summary>
    static void DrawPlain(Camera camera)
    {
        var picture = PostProcess.IsOn(camera) ? RenderTarget.Borrow(look.Width, look.Height, depth: true) : null;
        if (picture is not null)
            picture.Bind();
        else
            camera.BindTarget();
        Gpu.Gl.Enable(EnableCap.ScissorTest);
        DrawScene(camera, isShared: false);
        Gpu.Gl.Disable(EnableCap.ScissorTest);
        if (picture is null)
            return;
        var changed = PostProcess.Run(camera, picture);
        camera.BindTarget();
        RenderTarget.PaintHere(changed.Texture, null, camera.IsOverlay ? Blend.Over : Blend.None);
        changed.Return();
    }

    /// <param name="isShared">Whether earlier cameras have drawn into the same target.</param>
    static void DrawScene(Camera camera, bool isShared)
    {
        Clear(camera, isShared);
        DrawQueue.Collect(look);
        DrawQueue.DrawSolid(look);
        // A widget shows its models alone, without floor, sky and lights.
        if (camera.ModelView is not null)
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
        if (HdrPicture.Target is { } target)
            PostProcess.ShowSolids(camera, target);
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
        bool keepsPicture = camera.IsOverlay,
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
}

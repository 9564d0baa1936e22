using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The picture of one moment lies over what comes after it, and fades: for places that would otherwise change with a cut.</summary>
public static class Crossfade
{
    /// <summary>The last picture can still be seen.</summary>
    public static bool IsOn => picture is not null;

    /// <summary>Takes the picture as it is now; call it before anything changes. The first call in a frame counts.</summary>
    public static void Begin(float seconds = 0.25f)
    {
        if (!Gpu.IsOpen || !Gpu.IsDrawing || Time.Frame == takenIn)
            return;
        takenIn = Time.Frame;
        var taken = RenderTarget.Borrow(Screen.Width, Screen.Height);
        FrameDrawer.DrawFrame();
        CopyScreen(taken);
        End();
        (picture, since, length) = (taken, Time.RealNow, seconds);
    }

    /// <summary>Lays it over the finished frame.</summary>
    internal static void Draw()
    {
        if (picture is null)
            return;
        float share = (float)(Time.RealNow - since) / length;
        if (share >= 1 || picture.Width != Screen.Width || picture.Height != Screen.Height || !Gpu.IsOpen)
        {
            End();
            return;
        }
        veil.Values.Set("_Alpha", 1 - Ease.OutQuart.At(share));
        RenderTarget.PaintHere(picture.Texture, veil, Blend.Over);
    }

    static readonly Material veil = new() { Fragment = "linger.frag" };
    static long takenIn = -1;
    static RenderTarget? picture;
    static double since;
    static float length;

    static void End()
    {
        picture?.Return();
        picture = null;
    }

    static void CopyScreen(RenderTarget to)
    {
        RenderTarget.BindScreen();
        Gpu.Bind(0, TextureTarget.Texture2D, to.Texture.Id);
        Gpu.Gl.CopyTexSubImage2D(
            TextureTarget.Texture2D,
            0,
            0,
            0,
            Screen.Left,
            Screen.Bottom,
            (uint)to.Width,
            (uint)to.Height
        );
    }
}

using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Fades the present picture into what comes after it, for places that would otherwise change with a cut.</summary>
public static class Crossfade
{
    /// <summary>Whether the old picture can still be seen.</summary>
    public static bool IsOn => before is not null;

    /// <summary>
    /// Takes the picture as it is now; call it before anything changes. The first call in a frame counts. The fade begins with
    /// the next picture that is drawn.
    /// </summary>
    public static void Begin(float seconds = 0.25f)
    {
        bool isSeen = Gpu.IsOpen && (Gpu.IsDrawing || World.IsBetweenPictures),
            hasBegun = IsOn && takenIn == Time.Frame;
        if (!isSeen || hasBegun)
            return;
        takenIn = Time.Frame;
        // An earlier fade that is still under way is part of the old picture.
        FrameDrawer.DrawFrame();
        End();
        // Frames between two pictures aren't drawn, so the fade begins after them.
        (since, length) = (Time.RealNow + (World.FramesLeft - 1) * Time.RealDelta, seconds);
        before = TakeScreen();
        soft = Soften(before);
        mix.Values.Set("_Before", before.Texture);
        mix.Values.Set("_Soft", soft.Texture);
    }

    /// <summary>Mixes the old picture with the finished frame.</summary>
    internal static void Draw()
    {
        if (before is null)
            return;
        // Between two scenes there is nothing to see: the last picture stays.
        if (Gpu.DrawCalls == 0)
            since = Time.RealNow;
        float share = MathF.Max(0, (float)(Time.RealNow - since) / length);
        if (share >= 1)
        {
            End();
            return;
        }
        var now = TakeScreen();
        mix.Values.Set("_Left", 1 - Ease.OutQuart.At(share));
        RenderTarget.PaintHere(now.Texture, mix);
        now.Return();
    }

    // A picture with so few rows of pixels shows no text.
    const int SoftHeight = 48;

    static readonly Material mix = new() { Fragment = "crossfade.frag" };
    static readonly Material half = new() { Fragment = "half.frag" };

    // The old picture; null while nothing fades.
    static RenderTarget? before;

    // A very small copy of the old picture, which is shown where it differs from the new one.
    static RenderTarget? soft;

    // The frame in which the old picture was taken.
    static long takenIn;

    // The real time at which the fade begins.
    static double since;

    // The seconds of the fade.
    static float length;

    static void End()
    {
        before?.Return();
        soft?.Return();
        before = soft = null;
    }

    /// <summary>A copy of a picture that is so small that it looks blurred.</summary>
    static RenderTarget Soften(RenderTarget picture)
    {
        var soft = picture;
        while (soft.Height > SoftHeight)
        {
            var next = RenderTarget.Borrow(soft.Width / 2, soft.Height / 2);
            next.Paint(soft.Texture, half);
            if (soft != picture)
                soft.Return();
            soft = next;
        }
        return soft;
    }

    /// <summary>A copy of what is on the screen now. Give it back when it is done with.</summary>
    static RenderTarget TakeScreen()
    {
        var picture = RenderTarget.Borrow(Screen.Width, Screen.Height);
        RenderTarget.BindScreen();
        Gpu.Bind(0, TextureTarget.Texture2D, picture.Texture.Id);
        Gpu.Gl.CopyTexSubImage2D(
            TextureTarget.Texture2D,
            0,
            0,
            0,
            Screen.Left,
            Screen.Bottom,
            (uint)picture.Width,
            (uint)picture.Height
        );
        return picture;
    }
}

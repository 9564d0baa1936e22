using System.Numerics;
using Silk.NET.OpenGL;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>The crossfade from one place to the next on the screen.</summary>
public class CrossfadeTests : DrawingTest
{
    static readonly Color Red = new(1, 0, 0),
        Green = new(0, 1, 0),
        Blue = new(0, 0, 1);

    [Fact]
    public void Each_change_begins_with_what_is_seen_at_that_moment()
    {
        Look(Color.Black).Target = null;
        var seen = Square(Red);
        Draw();
        Assert.Equal((255, 0, 0), Seen());

        Change(Blue);
        var (red, green, blue) = Seen();
        Assert.True(red > blue && blue > 0, $"{red}, {blue}");

        // A second change begins while the first one goes on, and the window gets smaller meanwhile.
        Change(Green);
        Screen.Resize(36, 64);
        Draw();
        (red, green, blue) = Seen();
        Assert.True(red > blue && blue > 0 && green > 0, $"{red}, {green}, {blue}");
        Screen.Resize(72, 128);
        for (int i = 0; i < 16; i++)
            Draw();
        Assert.Equal((0, 255, 0), Seen());

        // Between two scenes, when there is nothing to see, the last picture stays.
        Crossfade.Begin();
        seen.Enabled = false;
        for (int i = 0; i < 20; i++)
            Draw();
        Assert.Equal((0, 255, 0), Seen());
        seen.Enabled = true;
        for (int i = 0; i < 16; i++)
            Draw();

        // A minimised window isn't drawn, so a change there needs no crossfade.
        Gpu.IsDrawing = false;
        Change(Red);
        Gpu.IsDrawing = true;
        Draw();
        Assert.Equal((255, 0, 0), Seen());

        void Change(Color to)
        {
            Crossfade.Begin();
            seen.Material.Values.Set("_Color", to);
            Draw();
        }
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 1)]
    [InlineData(3, 2)]
    [InlineData(3, 3)]
    public void A_change_in_any_frame_up_to_a_picture_fades_from_there_on(int frames, int changed)
    {
        const int Length = 16;
        Look(Color.Black).Target = null;
        var lamp = new Node("lamp").Add<Lamp>();
        lamp.Light = Vector3.UnitX;
        Draw();
        var before = Seen();
        Assert.True(before.Red > 0);

        ChangeIn(changed);
        Picture();
        Assert.Equal(before, Seen());
        for (int i = frames; i < Length; i += frames)
            Picture();
        Assert.True(Crossfade.IsOn);
        Picture();
        Assert.False(Crossfade.IsOn);
        Assert.Equal((0, 0, before.Red), Seen());

        void Picture() => World.Step(frames / 64f, frames);

        void ChangeIn(int frame) =>
            World.Post(() =>
            {
                if (frame > 1)
                {
                    ChangeIn(frame - 1);
                    return;
                }
                Crossfade.Begin(Length / 64f);
                lamp.Light = Vector3.UnitZ;
            });
    }

    sealed class Lamp : Component
    {
        public Vector3 Light;

        protected internal override void OnLateUpdate()
        {
            if (Gpu.IsDrawing)
                Billboards.Glow(Node.Position, 2, Light);
        }
    }

    static unsafe (int Red, int Green, int Blue) Seen()
    {
        byte* pixel = stackalloc byte[4];
        RenderTarget.BindScreen();
        Gpu.Gl.ReadPixels(
            Screen.Left + Screen.Width / 2,
            Screen.Bottom + Screen.Height / 2,
            1,
            1,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixel
        );
        return (pixel[0], pixel[1], pixel[2]);
    }
}

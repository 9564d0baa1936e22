/*
 * Reads the middle pixel of the screen to see how a crossfade leads from the old picture to the
 * new one. FillScreen makes the screen red, Change begins a fade and draws its first picture,
 * FinishFade lets enough frames pass to end it, and Seen reads the colour. The cameras need a null
 * target here, because the fade is on the screen and not in the small picture of the base class.
 */
using System.Numerics;
using Silk.NET.OpenGL;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>The crossfade from one place to the next on the screen.</summary>
public sealed class CrossfadeTests : DrawingTest
{
    static readonly Color Red = new(1, 0, 0),
        Green = new(0, 1, 0),
        Blue = new(0, 0, 1);

    /// <summary>Draws until a crossfade has ended.</summary>
    static void FinishFade()
    {
        // Twenty frames of 1/64 second are about 0.31 seconds, so the default length of a fade
        // must stay below that.
        for (int i = 0; i < 20; i++)
            Draw();
    }

    /// <summary>Fills the screen with red, and returns what does it.</summary>
    MeshRenderer FillScreen()
    {
        Look(Color.Black).Target = null;
        var seen = Square(Red);
        Draw();
        Assert.Equal((255, 0, 0), Seen());
        return seen;
    }

    /// <summary>Begins a crossfade from what is seen to another colour, and draws its first picture.</summary>
    static void Change(MeshRenderer seen, Color to)
    {
        Crossfade.Begin();
        seen.Material.Values.Set("_Color", to);
        Draw();
    }

    [Fact]
    public void A_change_begins_with_what_is_seen_and_ends_with_what_comes()
    {
        var seen = FillScreen();
        Change(seen, Blue);
        var (red, _, blue) = Seen();
        // The first picture already has a little of the new colour, but the old one still
        // outweighs it.
        Assert.True(red > blue, $"{red} red is left, and {blue} blue is there.");
        Assert.True(blue > 0);
        FinishFade();
        Assert.Equal((0, 0, 255), Seen());
    }

    [Fact]
    public void A_change_may_begin_while_another_one_goes_on_and_the_window_gets_smaller()
    {
        var seen = FillScreen();
        Change(seen, Blue);
        // The second fade starts from the mixture on the screen, red with a little blue, and not
        // from pure blue. That is why three colours are found below.
        Change(seen, Green);
        // The kept picture now has twice the width and height of the screen that it is laid over.
        Screen.Resize(36, 64);
        Draw();
        var (red, green, blue) = Seen();
        Assert.True(red > blue, $"{red} red is left, and {blue} blue.");
        Assert.True(blue > 0);
        Assert.True(green > 0);
        // The window is shared by the tests of this process, so it gets back the size it was
        // opened with.
        Screen.Resize(72, 128);
        FinishFade();
        Assert.Equal((0, 255, 0), Seen());
    }

    [Fact]
    public void The_last_picture_stays_between_two_scenes_when_there_is_nothing_to_see()
    {
        var seen = FillScreen();
        Crossfade.Begin();
        seen.Enabled = false;
        // These frames would end a normal fade. With nothing to draw it has to wait, and the red
        // stays.
        FinishFade();
        Assert.Equal((255, 0, 0), Seen());
        seen.Enabled = true;
        FinishFade();
    }

    [Fact]
    public void A_minimised_window_needs_no_crossfade()
    {
        var seen = FillScreen();
        // Nothing is drawn while the change happens, so the next picture must be wholly blue at
        // once.
        Gpu.IsDrawing = false;
        Change(seen, Blue);
        Gpu.IsDrawing = true;
        Draw();
        Assert.Equal((0, 0, 255), Seen());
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
        // The fade counts from its first picture. With 3 frames a picture, five more make 15 of 16
        // frames, so it is still on; the next makes 18 and ends it.
        for (int i = frames; i < Length; i += frames)
            Picture();
        Assert.True(Crossfade.IsOn);
        Picture();
        Assert.False(Crossfade.IsOn);
        Assert.Equal((0, 0, before.Red), Seen());

        void Picture() => World.Step(frames / 64f, frames);

        // Posts itself again until the wanted frame is reached: for 2, the first call only posts
        // the second, which begins the fade.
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
            // The glow is asked for anew with the Light of the moment, so a change needs nothing
            // but the field.
            if (Gpu.IsDrawing)
                Billboards.Glow(Node.Position, 2, Light);
        }
    }

    /// <summary>The colour in the middle of the screen, from 0 to 255.</summary>
    static unsafe (int Red, int Green, int Blue) Seen()
    {
        byte* pixel = stackalloc byte[4];
        // The screen must be bound first, or the pixel would come from the target that was bound
        // last.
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

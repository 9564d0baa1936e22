using Vimra.Engine;

namespace Vimra.Drawing.Tests;

/// <summary>Things on the graphics chip, and the window that they belong to.</summary>
public sealed class GpuTests : DrawingTest
{
    // What has gone is freed when the next picture is drawn.
    public GpuTests() => Look(Color.Black);

    [Fact]
    public void Things_of_an_earlier_window_free_nothing_of_the_next_one()
    {
        var old = new RenderTarget(4, 4);
        uint number = old.Texture.Id;
        // Another window opens, whose things have the same numbers.
        Gpu.Open(Gpu.Gl);
        old.Dispose();
        Draw();
        Assert.True(Gpu.Gl.IsTexture(number));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void A_picture_that_has_gone_leaves_nothing_behind(int samples)
    {
        Draw();
        long before = Gpu.PictureBytes;
        new RenderTarget(64, 64, samples: samples).Dispose();
        Draw();
        Assert.Equal(before, Gpu.PictureBytes);
    }
}

using Vimra.Engine;

namespace Vimra.Drawing.Tests;

/// <summary>Things on the graphics chip, and the window that they belong to.</summary>
public class GpuTests : DrawingTest
{
    [Fact]
    public void What_an_earlier_window_had_takes_nothing_from_the_next_one()
    {
        var old = new RenderTarget(4, 4);
        uint number = old.Texture.Id;
        // Another window opens, whose things have the same numbers.
        Gpu.Open(Gpu.Gl);
        old.Dispose();
        Draw();
        Assert.True(Gpu.Gl.IsTexture(number));
    }
}

namespace Vimra.Engine.Tests;

/// <summary>Colours, and the accent that follows the side of the player.</summary>
public sealed class ColorTests : EngineTest
{
    [Fact]
    public void The_accent_follows_its_side_in_every_shade()
    {
        Color.AccentNow = Color.Parse("#FF8000");
        Assert.Equal(Color.Parse("#FF8000"), Color.Accent.Real);
        Assert.Equal("804000", Color.Accent.Shade(0.5f).ToHex());
        Assert.Equal(0.3f, Color.Accent.WithAlpha(0.3f).Real.A);
        Assert.Equal("FFC080", Color.Between(Color.Accent, Color.White, 0.5f).ToHex());
    }
}

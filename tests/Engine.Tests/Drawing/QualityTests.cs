/*
 * Checks when Quality.Watch lowers the quality, where step 0 is the best, and how far down the
 * scale of the picture may go.
 */
namespace Vimra.Engine.Tests;

/// <summary>The quality of the picture on slow machines.</summary>
public sealed class QualityTests : EngineTest
{
    [Theory]
    [InlineData(60, false)]
    [InlineData(30, true)]
    public void Thirty_pictures_a_second_are_few_only_on_a_screen_that_shows_more(float screenRate, bool isBest)
    {
        for (int frame = 0; frame < 200; frame++)
            Quality.Watch(1 / 30f, screenRate);
        Assert.Equal(isBest, Quality.Step == 0);
    }

    [Fact]
    public void A_fight_stays_legible_with_low_sharpness_on_a_slow_machine()
    {
        Quality.RenderScale = 0.6f;
        // Even the largest step must not bring the scale below 0.4.
        Quality.Step = int.MaxValue;
        Assert.InRange(Quality.Scale, 0.4f, 0.6f);
    }
}

namespace Vimra.Game.Tests;

public class FuelClockTests
{
    [Theory]
    [InlineData(5, 60, 3723, 5, 3723)]
    [InlineData(5, 60, -10, 6, 350)]
    [InlineData(5, 60, -370, 7, 350)]
    [InlineData(59, 60, -10, 60, -1)]
    [InlineData(59, 60, -1e9, 60, -1)]
    [InlineData(80, 60, -10, 80, -1)]
    public void Fuel_comes_back_piece_by_piece_up_to_the_cap(int told, int most, double next, int count, int left) =>
        Assert.Equal((count, left), FuelClock.At(told, most, TimeSpan.FromSeconds(next), 360));

    [Fact]
    public void Without_a_period_nothing_comes_back() =>
        Assert.Equal((5, -1), FuelClock.At(5, 60, TimeSpan.FromSeconds(-10), 0));
}

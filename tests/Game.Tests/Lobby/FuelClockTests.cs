/*
 * Checks how FuelClock.At works out the present fuel, and the seconds to the next piece, from the
 * last known fuel and the time until the next piece was due.
 */
namespace Vimra.Game.Tests;

/// <summary>The fuel between two answers of the server. A piece comes back every six minutes, up to 60.</summary>
public sealed class FuelClockTests
{
    const int Cap = 60;
    const int Period = 360;
    /// <summary>
    /// Stands in place of the seconds when the tank is full or there is no period.
    /// </summary>
    const int NoneToCome = -1;

    /// <summary>
    /// A negative time means that the piece is overdue.
    /// </summary>
    static (int Fuel, int SecondsToNext) At(int lastFuel, double secondsToNext, int period = Period) =>
        FuelClock.At(lastFuel, Cap, TimeSpan.FromSeconds(secondsToNext), period);

    [Fact]
    public void Before_the_next_piece_is_due_the_fuel_stays() => Assert.Equal((5, 3723), At(5, secondsToNext: 3723));

    /// <summary>
    /// With 370 seconds of delay, one piece came at 0 and another at 360, so 5 becomes 7. Ten
    /// seconds of the next period are gone, which leaves 350.
    /// </summary>
    [Theory]
    [InlineData(10, 6)]
    [InlineData(370, 7)]
    public void Each_period_that_has_passed_brings_a_piece(int secondsLate, int fuel) =>
        Assert.Equal((fuel, Period - 10), At(5, -secondsLate));

    [Theory]
    [InlineData(10)]
    [InlineData(1e9)]
    public void No_more_comes_back_than_the_tank_holds(double secondsLate) =>
        Assert.Equal((Cap, NoneToCome), At(Cap - 1, -secondsLate));

    [Fact]
    public void Fuel_above_the_cap_stays() => Assert.Equal((80, NoneToCome), At(80, secondsToNext: -10));

    [Fact]
    public void Without_a_period_nothing_comes_back() =>
        Assert.Equal((5, NoneToCome), At(5, secondsToNext: -10, period: 0));
}

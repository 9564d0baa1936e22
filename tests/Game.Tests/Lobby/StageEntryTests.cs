using static Vimra.Game.StageEntry;

namespace Vimra.Game.Tests;

/// <summary>What a stage asks for before it can be flown, and what it lacks when it is closed.</summary>
public sealed class StageEntryTests
{
    // A stage that can be flown. All its entries can be bought back, and so can fuel.
    static readonly StageEntryFacts ready = new()
    {
        IsUnlocked = true,
        IsKnown = true,
        EnterCount = 3,
        Charge = new() { ChargeLimitCount = 1 },
        HasFuel = true,
        CanBuyFuel = true,
    };

    static readonly StageEntryFacts withoutEntries = ready with { Played = 3 };
    static readonly StageEntryFacts withoutFuel = ready with { HasFuel = false };

    [Fact]
    public void A_stage_with_entries_and_fuel_is_open_even_if_neither_could_be_bought() =>
        Assert.Equal(Open, (ready with { Charge = null, CanBuyFuel = false }).State);

    [Fact]
    public void A_stage_that_was_not_reached_is_closed_whatever_the_player_has() =>
        Assert.Equal(Closed, (ready with { IsUnlocked = false }).State);

    [Fact]
    public void Entries_count_from_the_first_flight_on()
    {
        Assert.Equal(Open, (withoutEntries with { IsKnown = false, Charge = null }).State);
        Assert.Equal(NeedsFuel, (withoutEntries with { IsKnown = false, Charge = null, HasFuel = false }).State);
    }

    [Fact]
    public void Entries_are_bought_before_fuel() =>
        Assert.Equal(NeedsEntries, (withoutEntries with { HasFuel = false }).State);

    [Fact]
    public void A_stage_without_entries_is_closed_if_no_more_can_be_bought() =>
        Assert.Equal(Closed | NoEntries, (withoutEntries with { Charge = new(), HasFuel = false }).State);

    [Fact]
    public void A_stage_without_fuel_is_closed_if_none_can_be_bought() =>
        Assert.Equal(Closed | NoFuel, (withoutFuel with { CanBuyFuel = false }).State);

    [Fact]
    public void A_closed_stage_tells_all_that_it_lacks() =>
        Assert.Equal(
            Closed | NoFuel | NoEntries,
            (withoutEntries with { Charge = new(), HasFuel = false, CanBuyFuel = false }).State
        );

    // The server works out the same price: a bonus that would save only a part of a unit doesn't save it.
    [Theory]
    [InlineData(6, 80, 5)]
    [InlineData(10, 50, 5)]
    [InlineData(100, 47, 48)]
    [InlineData(5, 100, 5)]
    [InlineData(1, 50, 1)]
    [InlineData(0, 50, 0)]
    public void Fuel_costs_its_share_while_a_bonus_runs(int full, int percent, int price) =>
        Assert.Equal(price, HotTimeEvent.Reduced(full, percent));
}

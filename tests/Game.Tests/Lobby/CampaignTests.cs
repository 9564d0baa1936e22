using static Vimra.Game.StageEntry;

namespace Vimra.Game.Tests;

public sealed class CampaignTests : NetTest
{
    [Theory]
    [InlineData(false, true, 3, false, true, true, Closed)]
    // Entries count from the first flight on.
    [InlineData(true, false, 0, false, true, false, Open)]
    [InlineData(true, false, 0, false, false, true, NeedsFuel)]
    [InlineData(true, true, 2, false, true, true, Open)]
    // Both are missing, and both could be bought: an entry comes first.
    [InlineData(true, true, 0, true, false, true, NeedsEntries)]
    [InlineData(true, true, 0, false, false, true, Closed | NoEntries)]
    [InlineData(true, true, 1, false, false, false, Closed | NoFuel)]
    [InlineData(true, true, 0, false, false, false, Closed | NoFuel | NoEntries)]
    public void A_stage_tells_what_stands_in_the_way(
        bool isUnlocked,
        bool isKnown,
        int entries,
        bool canBuyEntries,
        bool hasFuel,
        bool canBuyFuel,
        StageEntry expected
    ) =>
        Assert.Equal(
            expected,
            new StageEntryFacts
            {
                IsUnlocked = isUnlocked,
                IsKnown = isKnown,
                EnterCount = entries,
                Charge = new CHARGE_DATA { ChargeLimitCount = canBuyEntries ? 1 : 0 },
                HasFuel = hasFuel,
                CanBuyFuel = canBuyFuel,
            }.State
        );

    [Fact]
    public void The_stars_of_a_chapter_bring_its_gifts()
    {
        var stars = new StageStars(12, [5, 10, 15], new HashSet<int> { 0 });
        Assert.Equal(15, stars.Next);
        Assert.Equal(
            [StageStars.Gift.Taken, StageStars.Gift.Ready, StageStars.Gift.Ahead],
            [stars.StateOf(0), stars.StateOf(1), stars.StateOf(2)]
        );
        Assert.Equal((5, 15), ((stars with { Count = 4 }).Next, (stars with { Count = 40 }).Next));
    }
}

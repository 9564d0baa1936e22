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

    [Fact]
    public void Each_ship_flies_once_and_wingmen_have_a_leader()
    {
        Tables["ShipData"] =
            "id,type_side,ShipGroupId\n"
            + string.Concat(Enumerable.Range(1, 6).Select(it => $"{it},1,{it}\n"))
            + "7,2,7";
        PLAY_DATA.ins.LoadTables();
        for (int i = 1; i <= 7; i++)
            Hub.userData.ShipList[$"{i}"] = new P_ShipData
            {
                RecordID = $"{i}",
                GroupID = i,
                AP = i * 100,
            };
        Hub.userData.ShipList["6"].ScoutRecordID = "away";
        PLAY_DATA.ins.dataShip.CheckGroupIndex(Hub.userData);
        var squads = new Squads(static it => it.type_side == SideType.LightSide);

        Assert.False(squads.Put(1, 2)); // it has no leader yet
        Assert.True(squads.Put(0, 1) && squads.Put(1, 2) && squads.Put(3, 3));
        Assert.False(squads.Put(2, 6)); // on an errand
        Assert.False(squads.Put(2, 7)); // of the other side
        Assert.False(squads.Put(2, 1)); // its squad would have no leader
        Assert.True(squads.Put(0, 2)); // they change places
        Assert.Equal([2, 1, -1, 3, -1, -1, -1, -1, -1], squads.Ships);
        Assert.True(squads.Put(2, 3)); // it leaves the other squad
        Assert.Equal([2, 1, 3, -1, -1, -1, -1, -1, -1], squads.Ships);
        Assert.Equal((600, 3), (squads.PowerOf(0), squads.NextEmpty(1)));
        squads.Remove(0);
        Assert.Equal(0, squads.Count);

        // What the account has kept may have been sold, or doubled.
        Hub.userData.PlayingShipList["key"] = [4, 4, 9, 0, 5, 0, 7, 0, 0];
        squads.FillFromAccount("key");
        Assert.Equal([4, -1, -1, -1, -1, -1, -1, -1, -1], squads.Ships);
        // The first time the strongest fly.
        squads.FillFromAccount("other");
        Assert.Equal([5, 4, 3, -1, -1, -1, -1, -1, -1], squads.Ships);
    }
}

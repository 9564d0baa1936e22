/*
 * Puts ships, cards, money and taken missions into Hub, and then asks Data.alram what is marked or
 * can be taken. The constructor of the base class has loaded the tables by then, and the expected
 * results follow from their rows. Several tests change the account between two questions, so an
 * answer has to follow the present state of Hub and not an earlier one. MarksOf does the whole
 * setup for a player with a single ship.
 */
namespace Vimra.Game.Tests;

/// <summary>The marks of ships and collections with something to take, to upgrade or to look at.</summary>
public sealed class AlarmTests : AlarmTest
{
    // The price of the second grade of the Tern
    const int Level = 10;
    /// <summary>
    /// Has to match Cost in the row of TernGrade2, as Tapes has to match its TapeDriveItemCount:
    /// the tests take one away from either to fall just short.
    /// </summary>
    const int Credits = 100;
    const int Tapes = 5;

    [Theory]
    [InlineData(true, TernGrade2, Adze)]
    [InlineData(false, Tern, Adze)]
    [InlineData(false, TernGrade2)]
    public void A_mission_of_the_collection_can_be_taken_when_all_its_ships_are_there(bool can, params int[] ships)
    {
        // Level 5 is enough for the missions of the chain, which ask for 1. It keeps out mission
        // 3, which asks for level 9 and nothing else, and could otherwise make the answer true
        // whatever the ships are.
        Hub.userData.Level = 5;
        Own(ships);
        Assert.Equal(can, Data.alram.m_IsGetCollectionMisson);
    }

    [Theory]
    [InlineData(Card, true)]
    [InlineData(CardGrade3, false)]
    public void Only_the_grade_itself_counts_for_a_card_not_a_higher_one(int card, bool can)
    {
        Hub.userData.Level = 5;
        Hub.userData.BoostCardHistory = [$"{card}"];
        // With the first mission taken, the second one is next. It asks for grade 2 of boost group
        // 3, which is card 32; card 33 has grade 3 and does not count.
        Hub.userData.CollectionMissionList[$"{Chain}"] = [1];
        Assert.Equal(can, Data.alram.m_IsGetCollectionMisson);
    }

    [Fact]
    public void A_mission_of_the_collection_is_taken_once()
    {
        Hub.userData.Level = 5;
        // The mission asks for grade 2 of the Tern, and grade 3 meets that as well, unlike with
        // cards.
        Own(TernGrade3, Adze);
        Assert.True(Data.alram.m_IsGetCollectionMisson);
        Hub.userData.CollectionMissionList[$"{Chain}"] = [1];
        Assert.False(Data.alram.m_IsGetCollectionMisson);
    }

    [Fact]
    public void A_mission_waits_until_the_one_before_it_in_the_chain_is_reached()
    {
        Hub.userData.Level = 5;
        Hub.userData.BoostCardHistory = [$"{Card}"];
        var second = Data.dataCollectionMission.dic[SecondOfChain];
        // The card is there, but the ships for the first mission are not. Once they are, the
        // second mission can be taken although this test never marks the first one as taken.
        Assert.False(Data.alram.CanTake(second));
        Own(TernGrade2, Adze);
        Assert.True(Data.alram.CanTake(second));
    }

    [Fact]
    public void A_paint_that_the_player_has_not_seen_marks_its_ship()
    {
        Own(Tern, Adze);
        // False stands for not yet seen. The paint belongs to ship group 5 in ShipDecalData, so it
        // marks the Adze and not the Tern.
        Hub.newDecal[$"{AdzePaint}"] = false;
        Assert.False(Data.alram.GetShipUpgradeInfo($"{Tern}")!.IsUpgrade());
        Assert.True(Data.alram.GetShipUpgradeInfo($"{Adze}")!.IsUpgrade(ShipUpgradeType.Decal));
        Assert.True(Data.alram.IsShipUpgrade());
    }

    /// <summary>The upgrades for which a ship is marked, if it is the player's only one.</summary>
    IEnumerable<ShipUpgradeType> MarksOf(int ship, int level = Level, int credits = Credits, int tapes = Tapes)
    {
        // Own replaces the whole list, so it has to come before the level is set on the new entry.
        Own(ship);
        Hub.userData.ShipList[$"{ship}"].Level = level;
        Hub.userData.Money = credits;
        Hub.userData.ItemList["a"] = new P_ItemData { RecordID = $"{TernTape}", Stack = tapes };
        // The setup above runs at once, but this filter runs only when the result is enumerated,
        // so the account must not change before that. The marks come in the order of the enum's
        // values.
        return Enum.GetValues<ShipUpgradeType>().Where(it => Data.alram.CanUpgrade(ship, it));
    }

    [Fact]
    public void A_ship_is_marked_when_its_next_grade_can_be_paid()
    {
        Assert.Equal([ShipUpgradeType.Grade, ShipUpgradeType.ShipInit], MarksOf(Tern));
        Assert.True(Data.alram.IsShipUpgrade());
    }

    [Theory]
    [InlineData(Credits - 1, Tapes)]
    [InlineData(Credits, Tapes - 1)]
    public void A_ship_whose_next_grade_is_too_dear_can_only_be_reset(int credits, int tapes)
    {
        Assert.Equal([ShipUpgradeType.ShipInit], MarksOf(Tern, credits: credits, tapes: tapes));
        // A reset is offered, but nothing to call the player for.
        Assert.False(Data.alram.IsShipUpgrade());
    }

    [Fact]
    public void A_ship_of_the_highest_grade_can_only_be_reset() =>
        Assert.Equal([ShipUpgradeType.ShipInit], MarksOf(TernGrade3));

    /// <summary>
    /// At level 1 the next grade is out of reach, as it asks for level 10, and a reset is not
    /// offered either.
    /// </summary>
    [Fact]
    public void There_is_nothing_to_do_for_a_new_ship() => Assert.Empty(MarksOf(Tern, level: 1));

    [Fact]
    public void A_ship_that_the_player_does_not_have_has_no_marks() =>
        Assert.Null(Data.alram.GetShipUpgradeInfo($"{Tern}"));

    [Fact]
    public void A_step_of_a_collection_can_be_taken_once_all_its_ships_are_there()
    {
        Own(Tern);
        Assert.False(Data.alram.IsShipGroupMisson());
        Own(Tern, Adze);
        Assert.True(Data.alram.IsShipGroupMisson());
        Assert.True(Data.alram.IsShipGroupMisson(OfBoth));
        // This group asks for two ships but lists only the Adze, so owning all of its ships is not
        // enough.
        Assert.False(Data.alram.IsShipGroupMisson(Unfinished));
    }

    [Fact]
    public void A_step_of_a_collection_is_taken_once()
    {
        Own(Tern, Adze);
        Hub.userData.CollectionGroupList[$"{OfBoth}"] = [1];
        Assert.False(Data.alram.IsShipGroupMisson());
    }

    [Theory]
    [InlineData(4, false, false)]
    [InlineData(5, false, true)]
    [InlineData(5, true, false)]
    public void A_mission_of_a_ship_can_be_taken_once(int count, bool isTaken, bool isMarked)
    {
        Own(Tern);
        var mission = new P_MissionData
        {
            RecordID = $"{TernMission}",
            Count = count,
            Rewarded = isTaken,
        };
        // The mission asks for five cleared stages, so a count of 4 gives no mark, and 5 gives one
        // only while the reward is not taken. The outer key equals the ship group of the Tern.
        Hub.dataShipMissionRe["1"] = new() { [mission.RecordID] = mission };
        Assert.Equal(isMarked, Data.alram.GetShipUpgradeInfo($"{Tern}")!.m_IsCheckMission);
    }
}

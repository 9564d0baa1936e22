/*
 * Checks three calls of ScoutCrew without a page: IsMet judges a given crew, Choose picks one from
 * the account, and CostOf prices the time that is left. Errand builds the conditions in memory,
 * and the constructor gives the account seven ships whose level is ten times their number. Crews
 * are therefore decided by the grades and sides in the table, by those levels, and by which ships
 * are away or in a squad.
 */
using static Vimra.Game.SCOUT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The ships that can go on an errand, and the price of having them back early.</summary>
public sealed class ScoutTests : NetTest
{
    public ScoutTests()
    {
        // The last ship is of the other side.
        Tables["ShipData"] = """
            id,type_side,ShipGroupId,Era_Type,Grade
            1,1,1,1,3
            2,1,2,1,1
            3,1,3,2,2
            4,1,4,2,5
            5,1,5,1,1
            6,1,6,1,1
            7,2,7,1,5
            """;
        Tables["SystemValueData"] = "Code,Value\nScoutCashComplete,10";
        PLAY_DATA.ins.LoadTables();
        for (int i = 1; i <= 7; i++)
            Hub.userData.ShipList[$"{i}"] = new P_ShipData
            {
                RecordID = $"{i}",
                GroupID = i,
                Level = i * 10,
            };
    }

    static SCOUT_DATA Errand(params (SHIP_CONDITION Kind, int Value, int Count)[] conditions)
    {
        var scout = new SCOUT_DATA { Id = 9, Side_Type = SideType.LightSide };
        // Conditions fill the places from the first on. The places left over keep their defaults
        // and ask for nothing, so Errand() without arguments suits any ship.
        foreach (var (i, it) in conditions.Index())
            (scout.ShipCondition[i], scout.Value[i], scout.Count[i]) = it;
        return scout;
    }

    bool IsMet(SCOUT_DATA errand, params int[] ships) =>
        ScoutCrew.IsMet(errand, [.. ships.Select(it => ScoutShip.Of(Hub.userData.ShipList[$"{it}"])!)]);

    /// <summary>
    /// Grade and level are lower bounds: ships 4 and 1 have grades 5 and 3, and both fit grade 3.
    /// An area must be the ship's Era_Type, which is 2 for ships 3 and 4. Ships 1 to 3 reach level
    /// 30 at most, so none fits 40.
    /// </summary>
    [Theory]
    [InlineData(SHIP_CONDITION.ShipGrade, 3, 2, new[] { 4 }, false)]
    [InlineData(SHIP_CONDITION.ShipGrade, 3, 2, new[] { 4, 1 }, true)]
    [InlineData(SHIP_CONDITION.Area, 2, 2, new[] { 3, 4 }, true)]
    [InlineData(SHIP_CONDITION.ShipLevel, 40, 1, new[] { 1, 2, 3 }, false)]
    public void So_many_ships_must_fit_a_condition(
        SHIP_CONDITION kind,
        int value,
        int count,
        int[] ships,
        bool isMet
    ) => Assert.Equal(isMet, IsMet(Errand((kind, value, count)), ships));

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_certain_ship_is_wanted_whatever_the_number_says(int count)
    {
        // Ship 3 alone is enough, even where the count says 5.
        var errand = Errand((SHIP_CONDITION.Ship, 3, count));
        Assert.False(IsMet(errand, 1, 2));
        Assert.True(IsMet(errand, 3));
    }

    [Fact]
    public void Ships_meet_all_conditions_together()
    {
        var errand = Errand((SHIP_CONDITION.ShipCount, 0, 3), (SHIP_CONDITION.ShipLevel, 30, 1));
        Assert.True(IsMet(errand, 1, 2, 3));
        Assert.False(IsMet(errand, 1, 2));
    }

    [Fact]
    public void Any_ship_can_go_on_an_errand_without_conditions() => Assert.True(IsMet(Errand(), 1));

    /// <summary>Chooses a crew while the second ship is away. The fifth has come home from an errand.</summary>
    IEnumerable<int> CrewFor(params (SHIP_CONDITION Kind, int Value, int Count)[] conditions)
    {
        var end = new DateTime(2030, 1, 1);
        Hub.userData.ScoutGroupData.ScoutList["1"] = new P_ScoutData { EndDate = end };
        foreach (string id in (string[])["2", "5"])
            Hub.userData.ShipList[id].ScoutRecordID = "1";
        Hub.userData.ShipList["2"].ScoutEndDate = end;
        // Ship 5 still names the errand, but its end differs from the errand's, so it counts as
        // being at home. Ship 2 has the same end and is away.
        Hub.userData.ShipList["5"].ScoutEndDate = end.AddHours(-1);
        return ScoutCrew.Choose(Errand(conditions), Hub.userData).Select(static it => it.Row.id);
    }

    [Fact]
    public void The_strong_ships_stay_for_the_player()
    {
        // Low grades go first: ships 5 and 6 have grade 1. With level 40 added, ship 5 on level 50
        // meets that condition and also counts as one of the two, so nobody stronger is needed.
        Assert.Equal([5, 6], CrewFor((SHIP_CONDITION.ShipCount, 0, 2)));
        Assert.Equal([5, 6], CrewFor((SHIP_CONDITION.ShipLevel, 40, 1), (SHIP_CONDITION.ShipCount, 0, 2)));
    }

    [Fact]
    public void A_ship_that_meets_two_conditions_goes_alone() =>
        Assert.Equal([4], CrewFor((SHIP_CONDITION.ShipGrade, 3, 1), (SHIP_CONDITION.ShipLevel, 40, 1)));

    [Fact]
    public void A_certain_ship_goes_with_others_if_more_are_wanted() =>
        Assert.Equal([3, 5, 6], CrewFor((SHIP_CONDITION.Ship, 3, 1), (SHIP_CONDITION.ShipCount, 0, 3)));

    [Fact]
    public void If_more_are_wanted_than_are_at_home_all_of_them_are_chosen() =>
        Assert.Equal([5, 6, 3, 1, 4], CrewFor((SHIP_CONDITION.ShipCount, 0, 9)));

    [Theory]
    [InlineData(SHIP_CONDITION.ShipGrade, 6)]
    [InlineData(SHIP_CONDITION.Ship, 7)] // of the other side
    public void Nobody_is_chosen_for_a_condition_that_no_ship_meets(SHIP_CONDITION kind, int value) =>
        Assert.Empty(CrewFor((kind, value, 1)));

    [Fact]
    public void Ships_of_the_squads_leave_last()
    {
        // Ships 5, 1 and 2 are in the squad, so 6, 3 and 4 go before them. Two more are wanted: 2
        // and 1 leave, and ship 5 in the first place stays.
        Hub.userData.PlayingShipList["1_1_1"] = [5, 1, 0, 2, 0, 0];
        var crew = ScoutCrew.Choose(Errand((SHIP_CONDITION.ShipCount, 0, 5)), Hub.userData);
        Assert.Equal([6, 3, 4, 2, 1], crew.Select(static it => it.Row.id));
    }

    /// <summary>
    /// The price is 10 for each 600 seconds begun, with fractions of a second like these left out:
    /// 601 seconds begin a second ten minutes and cost 20, and a day has 144 of them and costs
    /// 1440. Time that has run out costs nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.4, 0)]
    [InlineData(600, 10)]
    [InlineData(600.4, 10)] // what the player reads as ten minutes costs as much
    [InlineData(601, 20)]
    [InlineData(86400, 1440)]
    [InlineData(-5, 0)]
    public void Every_ten_minutes_that_have_begun_cost_the_same(double seconds, int expected) =>
        Assert.Equal(expected, ScoutCrew.CostOf(Errand(), TimeSpan.FromSeconds(seconds)));
}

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

    /// <param name="conditions">Each as "ShipGrade:3:2": the kind, its value, and the number of ships that must fit.</param>
    static SCOUT_DATA Errand(string conditions)
    {
        var scout = new SCOUT_DATA { Id = 9, Side_Type = SideType.LightSide };
        foreach (var (i, it) in conditions.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            string[] parts = it.Split(':');
            scout.ShipCondition[i] = Enum.Parse<SHIP_CONDITION>(parts[0]);
            scout.Value[i] = int.Parse(parts[1]);
            scout.Count[i] = int.Parse(parts[2]);
        }
        return scout;
    }

    ScoutShip[] Ships(string ids) =>
        [.. ids.Split(' ').Select(it => ScoutShip.Of(Hub.userData.ShipList.GetValueOrDefault(it))).OfType<ScoutShip>()];

    [Theory]
    [InlineData("ShipGrade:3:2", "4", false)]
    [InlineData("ShipGrade:3:2", "4 1", true)]
    [InlineData("Ship:3:0", "1 2", false)] // a certain ship is wanted whatever the number says
    [InlineData("Ship:3:5", "3", true)]
    [InlineData("Area:2:2", "3 4", true)]
    [InlineData("ShipLevel:40:1", "1 2 3", false)]
    [InlineData("ShipCount:0:3 ShipLevel:30:1", "1 2 3", true)]
    [InlineData("ShipCount:0:3 ShipLevel:30:1", "1 2", false)]
    [InlineData("", "1", true)]
    public void Ships_meet_the_conditions_together(string conditions, string ships, bool expected) =>
        Assert.Equal(expected, ScoutCrew.IsMet(Errand(conditions), Ships(ships)));

    // The second flies an errand, the fifth has come home from one.
    [Theory]
    [InlineData("ShipCount:0:2", "5 6")] // the strong ones stay for the player
    [InlineData("ShipLevel:40:1 ShipCount:0:2", "5 6")]
    [InlineData("ShipGrade:3:1 ShipLevel:40:1", "4")] // one that helps twice goes alone
    [InlineData("Ship:3:1 ShipCount:0:3", "3 5 6")]
    [InlineData("ShipCount:0:9", "5 6 3 1 4")]
    [InlineData("ShipGrade:6:1", "")]
    [InlineData("Ship:7:1", "")] // of the other side
    public void A_crew_is_chosen_from_those_at_home(string conditions, string expected)
    {
        var end = new DateTime(2030, 1, 1);
        Hub.userData.ScoutGroupData.ScoutList["1"] = new P_ScoutData { EndDate = end };
        foreach (string id in (string[])["2", "5"])
            Hub.userData.ShipList[id].ScoutRecordID = "1";
        Hub.userData.ShipList["2"].ScoutEndDate = end;
        Hub.userData.ShipList["5"].ScoutEndDate = end.AddHours(-1);
        var errand = Errand(conditions);
        var crew = ScoutCrew.Choose(errand, Hub.userData);
        Assert.Equal(expected, string.Join(' ', crew.Select(static it => it.Row.id)));
    }

    [Fact]
    public void Ships_of_the_squads_leave_last()
    {
        Hub.userData.PlayingShipList["1_1_1"] = [5, 1, 0, 2, 0, 0];
        var crew = ScoutCrew.Choose(Errand("ShipCount:0:5"), Hub.userData);
        Assert.Equal([6, 3, 4, 2, 1], crew.Select(static it => it.Row.id));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.4, 0)]
    [InlineData(600, 10)]
    [InlineData(600.4, 10)] // what the player reads as ten minutes costs as much
    [InlineData(601, 20)]
    [InlineData(86400, 1440)]
    [InlineData(-5, 0)]
    public void Every_ten_minutes_that_have_begun_cost_the_same(double seconds, int expected) =>
        Assert.Equal(expected, ScoutCrew.CostOf(Errand(""), TimeSpan.FromSeconds(seconds)));
}

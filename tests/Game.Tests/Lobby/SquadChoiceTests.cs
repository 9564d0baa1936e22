using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Ships that may fly together.</summary>
public sealed class SquadChoiceTests : NetTest
{
    public SquadChoiceTests()
    {
        // The second is of another class, the third of another era, and the seventh of the other side.
        Tables["ShipData"] = """
            id,type_side,ShipGroupId,Era_Type,Class,Era_Bonus,leaderbuff_id
            1,1,1,1,2,20,1
            2,1,2,1,3,20,2
            3,1,3,2,2,20,0
            4,1,4,1,2,20,3
            5,1,5,1,2,20,0
            6,1,6,1,2,20,0
            7,2,7,1,2,20,0
            8,1,8,1,2,20,0
            """;
        Tables["UnlockContentsData"] = """
            Id,Contents,Is_Unlock,UnlockCode1,UnlockValue1
            1,SquadSlot2,1,AccountLv,5
            2,SquadSlot3,1,AccountLv,10
            """;
        Tables["LeaderBuffConditionData"] = """
            Id,Condition_Type1,Condition_Value1,Condition_Type2,Condition_Value2,Condition_Type3
            1,Class,2,Era,1,NotUsed
            2,None,0,NotUsed,0,NotUsed
            3,NotUsed,0,NotUsed,0,NotUsed
            """;
        Tables["UIString"] = "id,Value_US\n16808,flown";
        Text.Strings = static key => key;
        Tables["LicenseData"] = """
            Id,SideType,EraType
            1,1,1
            2,1,2
            11,2,1
            """;
        PLAY_DATA.ins.LoadTables();
        PLAY_DATA.ins.strUI.Init("US");
        Hub.userData.LicenseList = ["1", "2"];
        for (int i = 1; i <= 7; i++)
            Own(i);
        Hub.userData.Level = 10;
        PLAY_DATA.ins.dataShip.CheckGroupIndex(Hub.userData);
    }

    readonly LeagueSortie league = new(SideType.LightSide);

    void Own(int ship) =>
        Hub.userData.ShipList[$"{ship}"] = new P_ShipData
        {
            RecordID = $"{ship}",
            GroupID = ship,
            AP = ship * 100,
        };

    /// <param name="groups">The ships that are kept or asked for, place by place; 0 for none.</param>
    /// <param name="expected">Those that fly, place by place.</param>
    [Theory]
    [InlineData("1 2 3 4 5 0 0 0 0", 10, "1 2 3 4 5 - - - -")]
    [InlineData("1 1 2 2 0 0 0 0 0", 10, "1 - 2 - - - - - -")] // each flies once
    [InlineData("9 2 3 4 5 0 0 0 0", 10, "- - - 4 5 - - - -")] // a lost leader leaves no wings
    [InlineData("1 6 7 0 0 0 0 0 0", 10, "1 6 - - - - - - -")] // one is of the other side
    [InlineData("1 2 0 3 4 0 5 0 0", 5, "1 2 - 3 4 - - - -")] // closed squads stay empty
    [InlineData("1 2 0 3 4 0 5 0 0", 1, "1 2 - - - - - - -")]
    [InlineData("1 2 3 4 5 0 0 0 0 2 3", 10, "1 2 3 4 5 - - - -")]
    [InlineData("", 10, "- - - - - - - - -")]
    public void A_kept_squad_is_put_right(string groups, int level, string expected)
    {
        Hub.userData.Level = level;
        var squads = new Squads(league.MayFly);
        squads.FillGroups(groups.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
        Assert.Equal(expected, Shown(squads));
    }

    /// <param name="place">The place from 0; each squad has three, of which the first leads.</param>
    /// <param name="ship">The ship that is put there; -1 to take one away.</param>
    /// <param name="works">Whether the place takes the ship.</param>
    [Theory]
    [InlineData(2, 3, true, "1 2 3 4 5 - - - -")]
    [InlineData(0, 2, true, "2 - - 4 5 - - - -")] // ship 2 moves up and leads, and the old leader goes
    [InlineData(1, 1, false, "1 2 - 4 5 - - - -")] // the squad would have no leader
    [InlineData(1, 4, true, "1 4 - - - - - - -")] // from another squad, whose wings go too
    [InlineData(7, 3, false, "1 2 - 4 5 - - - -")] // no leader there yet
    [InlineData(2, 7, false, "1 2 - 4 5 - - - -")]
    [InlineData(0, -1, true, "- - - 4 5 - - - -")]
    [InlineData(4, -1, true, "1 2 - 4 - - - - -")]
    public void Each_ship_flies_once_and_wings_have_a_leader(int place, int ship, bool works, string expected)
    {
        var squads = new Squads(league.MayFly);
        squads.Fill([1, 2, -1, 4, 5]);
        if (ship < 0)
            squads.Remove(place);
        else
            Assert.Equal(works, squads.Put(place, ship));
        Assert.Equal(expected, Shown(squads));
    }

    /// <param name="ships">The ship on each place.</param>
    /// <param name="place">The place that was filled last.</param>
    [Theory]
    [InlineData("1 - - 4 - - - - -", 3, 4)] // in the same squad first
    [InlineData("1 - - 4 5 2 - - -", 4, 1)] // then from the first one on
    [InlineData("1 - - - - - - - -", 0, 1)]
    [InlineData("- - - 4 5 2 - - -", 5, 0)]
    [InlineData("1 2 3 4 5 8 - - -", 2, 6)]
    public void The_next_place_follows(string ships, int place, int next)
    {
        Own(8);
        var squads = new Squads(league.MayFly);
        squads.Fill(ships.Split(' ').Select(static it => it == "-" ? Squads.Empty : int.Parse(it)));
        Assert.Equal(next, squads.NextEmpty(place));
    }

    [Fact]
    public void Ships_without_a_licence_stay_at_home()
    {
        var squads = new Squads(league.MayFly);
        Hub.userData.PlayingShipList[league.SquadKey] = [1, ShipOfOtherEra, 0, 0, 0, 0, 0, 0, 0];
        Hub.userData.LicenseList = ["1"];
        squads.FillGroups(league.LastSquad!);
        Assert.Equal("1 - - - - - - - -", Shown(squads));
        Assert.Equal("SM_Ship_NoLicence", league.WhyNot(PLAY_DATA.ins.dataShip.dic[ShipOfOtherEra]));
    }

    [Fact]
    public void A_ship_that_has_flown_in_the_league_rests_and_its_squad_is_chosen_anew()
    {
        Hub.userData.PlayingShipList[league.SquadKey] = [1, 2, 0, 0, 0, 0, 0, 0, 0];
        Hub.userData.ChallengeData.LightBattle.RepairShip.Add(1);
        Assert.Empty(league.LastSquad!);
        Assert.False(new Squads(league.MayFly).MayFly(1));
        Assert.Equal("flown", league.WhyNot(PLAY_DATA.ins.dataShip.dic[1]));
    }

    const int ShipOfOtherEra = 3;

    [Fact]
    public void The_power_of_a_squad_tells_what_ships_of_the_era_gain()
    {
        const int FirstSquad = 0;
        const int EmptySquad = 1;
        var squads = new Squads(static _ => true);
        squads.Fill([1, 3]);
        Assert.Equal((100 + 300, 300 * 20 / 100), squads.PowerOf(FirstSquad, era: 2));
        Assert.Equal((100 + 300, 0), squads.PowerOf(FirstSquad, era: 0));
        Assert.Equal((0, 0), squads.PowerOf(EmptySquad, era: 2));
    }

    [Theory]
    [InlineData(1, "4 5 6")] // class and era have to fit; neither itself nor the other side
    [InlineData(2, "1 3 4 5 6")]
    [InlineData(3, "")]
    [InlineData(4, "")]
    [InlineData(-1, "")]
    public void A_leader_helps_those_who_meet_all_conditions(int leader, string helped) =>
        Assert.Equal(helped, string.Join(' ', Enumerable.Range(1, 7).Where(it => UIShipLeaderBuff.IsBuff(leader, it))));

    // Unless eras are told apart, all modes but the league and licences share their squads.
    [Theory]
    [InlineData(PLAY_DATA.PLAYMODE.CAMPAIGN, 2, "1_1_2", "1_1_0")]
    [InlineData(PLAY_DATA.PLAYMODE.DAILY_BATTLE, -1, "1_1_-1", "1_1_0")]
    [InlineData(PLAY_DATA.PLAYMODE.LICENSE_STAGE, 2, "1_1_2", "1_1_2")]
    [InlineData(PLAY_DATA.PLAYMODE.EVENT_STAGE, -1, "2_1_0", "1_1_0")]
    [InlineData(PLAY_DATA.PLAYMODE.CHALLENGE, -1, "2_1_0", "2_1_0")]
    public void Squads_are_kept_for_each_kind_of_stages(PLAY_DATA.PLAYMODE mode, int era, string apart, string shared)
    {
        var data = PLAY_DATA.ins;
        data.InitOption();
        Assert.Equal(apart, PlayMode.Of(mode).SquadKey(SideType.LightSide, era));
        data.dicOption![PLAY_DATA.OP_KEY.IS_ERA_SETTING] = 0;
        Assert.Equal(shared, PlayMode.Of(mode).SquadKey(SideType.LightSide, era));
    }

    static string Shown(Squads squads) => string.Join(' ', squads.Ships.Select(static it => it < 0 ? "-" : $"{it}"));
}

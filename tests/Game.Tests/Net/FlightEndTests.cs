/*
 * Checks what PlayMode says about entering a stage and what a finished flight changes in the
 * account. The constructor writes small tables for each mode around stage 7, loads them, and gives
 * the account just what a flight needs. EntryTo then reads price, entries left and lock state,
 * while End plays a flight through: begin, report, server's answer, step. Tests of results call
 * End with a reply and look at Hub, PLAY_DATA or a new EntryTo afterwards.
 */
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The price of a flight in each mode, and its results in the account.</summary>
public sealed class FlightEndTests : NetTest
{
    static PLAY_DATA Data => ins;

    /// <summary>
    /// Modes that limit entries allow three, and those that cost fuel ask for six, so one expected
    /// number fits several modes.
    /// </summary>
    public FlightEndTests()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = "Id,StageGroupID,PreviousStage,EnterCount,NeedPlayToken\n7,111,1,3,6";
        Tables["BattleRecordTabData"] = "TabId,TabType,SideType\n5,Defence,LightSide";
        Tables["BattleRecordGroupData"] = "GroupId,TabId,EnterCount\n51,5,3";
        Tables["BattleRecordStageData"] = "Id,GroupID,UnlockStageId,NeedPlayToken\n7,51,7,6";
        Tables["EpicStageGroupData"] = "Id,Side_Type,EnterCount\n1,LightSide,3";
        Tables["EpicStageData"] = "Id,StageGroup,LevelType\n7,1,1";
        Tables["DailyBattleGroupData"] = "GroupId,Side_Type,EnterCount\n1,LightSide,3";
        // Each level names the one before it in UnlockStage: 8 needs 7, and 9 needs 8.
        Tables["DailyBattleStageData"] = """
            Id,GroupId,Era_Type,Level,UnlockStage,NeedPlayToken
            7,1,1,1,0,6
            8,1,1,2,7,6
            9,1,1,3,8,6
            """;
        Tables["EventStageGroupData"] = "GroupId,SideType\n1,1";
        Tables["EventStageData"] = """
            Id,EventStageGroupID,LevelType,PreviousStage,UnlockStage,EnterCount,NeedEventTicket
            7,1,1,1,0,3,2
            8,1,1,2,7,3,2
            """;
        Tables["LicenseData"] = "Id,SideType,EraType\n2,1,1";
        Tables["LicenseStageData"] = """
            Id,LicenseID
            7,2
            8,2
            """;
        Tables["PlanetSupportStageData"] = "Id,SideType\n7,1";
        // Fuel can be bought twice; the tests of the price count purchases against this limit.
        Tables["ChargeData"] = """
            Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1
            2,PlayToken,2,60,Cash,20
            """;
        Tables["TimeEventData"] = $"""
            Id,Condition1,ConditionValue1,EventCode1,EventValue1
            {InCampaign},CampaignEvent,0_0_0,PTDown,80
            {InOperations},BattleOperationEvent,0,PTDown,80
            {InDailyBattles},DailyBattleEvent,0_0,PTDown,50
            {OfDarkSide},BattleRecordEvent,2_0,PTDown,50
            """;
        // Reads the tables written above, so rows that are added later would not be seen without
        // loading again.
        Data.LoadTables();
        Hub.userData.StageGroupStateList["111"] = new() { LastStageRecordID = "7" };
        Hub.userData.LicenseList = ["2"];
        Hub.dataEventStageRe = new() { EventID = "e" };
        // Exactly the price of one flight: a single unit less already changes the state of the
        // entry.
        Hub.CurrentPlayToken = 6;
        Data.dicEventStageGroupData["e"] = new() { EventID = "e", EventPoint = 100 };
    }

    static StageEntryFacts EntryTo(PLAYMODE mode, int stage = 7) => PlayMode.Of(mode).EntryTo(stage)!;

    /// <summary>Reports a flight at stage 7, and lets the server answer.</summary>
    void End(PLAYMODE mode, S2C_StageEndBase reply)
    {
        // The mode, stage and event have to be set before the report, because the report and the
        // handling of the answer refer to the flight that has begun.
        Data.Begin(
            new()
            {
                Mode = mode,
                Stage = PlayMode.Of(mode).Stage(7),
                EventId = "e",
            }
        );
        // The report agrees with the reply about success. It has to be sent before Agree, which
        // answers it.
        PlayMode.Of(mode).SendStageEnd(reply.Clear != 0);
        reply.RecordID = "7";
        Server.Agree(reply);
        Step();
    }

    // Two flights were made, on this day or on the one before.
    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, 1, 1)]
    [InlineData(PLAYMODE.CAMPAIGN, -1, 3)]
    [InlineData(PLAYMODE.BATTLE_RECORD, 1, 1)]
    [InlineData(PLAYMODE.BATTLE_RECORD, -1, 3)]
    [InlineData(PLAYMODE.EPIC, 1, 1)]
    [InlineData(PLAYMODE.EPIC, -1, 3)]
    public void Entries_are_counted_for_a_day(PLAYMODE mode, int hoursToReset, int left)
    {
        // While the reset is still ahead, the two flights count and 3 - 2 = 1 entry is left. Once
        // it has passed, they belong to the day before and all 3 are free again.
        var reset = Hub.GetCurrentTime().AddHours(hoursToReset);
        // The counts of all three modes are filled in each case, and the mode under test picks its
        // own.
        Data.m_StageGroupData[111] = new()
        {
            NextResetTime = reset,
            StageList = new() { ["7"] = new() { DailyPlayCount = 2 } },
        };
        Data.m_BattleRecordData[5] = new()
        {
            NextResetTime = reset,
            GroupList = new() { ["51"] = new() { DailyPlayCount = 2 } },
        };
        Hub.userData.EpicStageGroupList["1"] = new() { DailyPlayCount = 2, NextResetTime = reset };
        Assert.Equal(left, EntryTo(mode).EntriesLeft);
    }

    static readonly PLAYMODE[] withFuel = [PLAYMODE.CAMPAIGN, PLAYMODE.BATTLE_RECORD, PLAYMODE.DAILY_BATTLE];

    /// <summary>
    /// With 6 the flight can start. With 5 and one of two purchases made, fuel can still be bought.
    /// With 5 and both made, the entry is closed for lack of fuel.
    /// </summary>
    [Theory]
    [InlineData(6, 0, StageEntry.Open)]
    [InlineData(5, 1, StageEntry.NeedsFuel)]
    [InlineData(5, 2, StageEntry.Closed | StageEntry.NoFuel)]
    public void A_flight_takes_fuel_that_the_player_has_or_can_still_buy(int fuel, int bought, StageEntry state)
    {
        Hub.CurrentPlayToken = fuel;
        Hub.userData.DailyData.PlayTokenCharge = bought;
        Assert.All(withFuel, mode => Assert.Equal(state, EntryTo(mode).State));
    }

    // Bonuses that make flights cheaper, by where they hold
    const string None = "";
    const string InCampaign = "1";
    const string InOperations = "2";
    const string InDailyBattles = "3";
    const string OfDarkSide = "4";

    /// <summary>
    /// A value of 80 leaves 80 percent of the price: 6 becomes 4.8 and counts as 5. A value of 50
    /// makes it 3. The bonus of the dark side changes nothing, as the stages here belong to the
    /// light side.
    /// </summary>
    [Theory]
    [InlineData(None, 6, 6, 6)]
    [InlineData(InCampaign, 5, 6, 6)]
    [InlineData(InOperations, 6, 5, 5)]
    [InlineData(InDailyBattles, 6, 6, 3)]
    [InlineData(OfDarkSide, 6, 6, 6)]
    public void A_bonus_makes_those_flights_cheaper_for_which_it_holds(
        string bonus,
        int campaign,
        int record,
        int daily
    )
    {
        var now = Hub.GetCurrentTime();
        Data.hotTimeEvent.SetData([
            new()
            {
                EventRecordID = bonus,
                BeginDate = now.AddHours(-1),
                EndDate = now.AddHours(1),
            },
        ]);
        Assert.Equal(campaign, EntryTo(PLAYMODE.CAMPAIGN).Price);
        Assert.Equal(record, EntryTo(PLAYMODE.BATTLE_RECORD).Price);
        Assert.Equal(daily, EntryTo(PLAYMODE.DAILY_BATTLE).Price);
        // The full price stays at 6 under each bonus, so both prices can be told apart.
        Assert.All(withFuel, static mode => Assert.Equal(6, EntryTo(mode).FullPrice));
    }

    [Fact]
    public void A_battle_of_the_records_counts_for_its_group_and_keeps_its_stars()
    {
        // The reset has to lie ahead, or the flight that the reply counts would be taken for one
        // of a past day. The tab begins without its group 51, which has to come from the reply.
        Data.m_BattleRecordData[5] = new() { NextResetTime = Hub.GetCurrentTime().AddHours(1) };
        End(
            PLAYMODE.BATTLE_RECORD,
            new S2C_BattleRecordStageEnd
            {
                Clear = 2,
                StageData = new() { RecordID = "7", MissionList = [true, false] },
                GroupData = new() { DailyPlayCount = 1 },
                MissionRewardedIDList = ["4"],
            }
        );
        // One of three entries is used up, so 2 are left.
        Assert.Equal(2, EntryTo(PLAYMODE.BATTLE_RECORD).EntriesLeft);
        Assert.Equal([true, false], PlayMode.Now.ProgressOf(Data.DATA_STAGE!)!.MissionList);
        Assert.Equal(["4"], Hub.newBattleRecordStageMission[7]);
    }

    /// <summary>
    /// Level 7 is cleared beforehand, so 8 is open in both cases. The lost flight must not count
    /// its 8 as cleared; the won one does, and that opens 9.
    /// </summary>
    [Theory]
    [InlineData(0, 8, new[] { 7, 8 })]
    [InlineData(1, 8, new[] { 7, 8, 9 })]
    public void A_cleared_daily_battle_opens_the_level_behind_it(int clear, int cleared, int[] open)
    {
        Hub.DailyBattle["1"] = new() { GroupID = "1" };
        Data.SetClearDailyBattleStage(7);
        var battle = new P_DailyBattle { GroupID = "1" };
        // The reply names level 8 although End reports level 7, so the result has to be taken from
        // the reply.
        battle.Detail[0].StageID = cleared;
        End(PLAYMODE.DAILY_BATTLE, new S2C_DailyBattleEnd { Clear = clear, DailyData = battle });
        Assert.Equal(open, Enumerable.Range(7, 3).Where(static it => EntryTo(PLAYMODE.DAILY_BATTLE, it).IsUnlocked));
    }

    [Fact]
    public void A_flight_of_an_event_brings_its_points_and_opens_the_next_stage()
    {
        Assert.False(EntryTo(PLAYMODE.EVENT_STAGE, 8).IsUnlocked);
        End(
            PLAYMODE.EVENT_STAGE,
            new S2C_EventStageEnd
            {
                Clear = 2,
                EventID = "e",
                StageData = new() { RecordID = "7" },
                AddEventPoint = 30,
                AddBonusEventPoint = 6,
            }
        );
        // The account had 100 points; 30 for the flight and 6 as a bonus make 136.
        Assert.Equal(136, Data.GetEventStageGroupData()!.EventPoint);
        Assert.True(EntryTo(PLAYMODE.EVENT_STAGE, 8).IsUnlocked);
    }

    /// <summary>
    /// Called without an argument, it passes an empty list, which stands for a flight that earns no
    /// licence yet.
    /// </summary>
    void EndLicenceFlight(params List<string> earned) =>
        End(
            PLAYMODE.LICENSE_STAGE,
            new S2C_LicenseStageEnd
            {
                Clear = 2,
                LicenseList = earned,
                LicenseStageList = new() { ["2"] = "7" },
            }
        );

    [Fact]
    public void The_last_flight_for_a_licence_earns_it_and_is_celebrated_once()
    {
        // The constructor gives the account licence 2, which has to go before it can be earned.
        Hub.userData.LicenseList = [];
        EndLicenceFlight(earned: "2");
        // The same reply comes twice. The second finds the licence already there, so it must not
        // be put up for celebration again.
        EndLicenceFlight(earned: "2");
        Assert.True(Utility.IsLicense(SideType.LightSide, 1));
        Assert.Equal([2], Hub.endLicenseStage);
    }

    [Fact]
    public void Earlier_flights_for_a_licence_are_noted()
    {
        Hub.userData.LicenseList = [];
        EndLicenceFlight();
        Assert.Equal("7", Hub.userData.LicenseStageList["2"]);
        Assert.False(Utility.IsLicense(SideType.LightSide, 1));
        Assert.Empty(Hub.endLicenseStage);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(2, true)]
    public void A_flight_for_a_planet_changes_that_planet(int clear, bool isCleared)
    {
        // Planet 4 is there to show that a reply about planet 3 leaves others alone. The test
        // keeps hold of this dictionary, so the result has to be written into it.
        var planets = Hub.userData.PlanetSupportData.PlanetList = new()
        {
            ["3"] = new(),
            ["4"] = new() { MissionExp = 5 },
        };
        End(
            PLAYMODE.PLANET_SUPPORT,
            new S2C_PlanetSupportMissionStageEnd
            {
                Clear = clear,
                PlanetData = new() { RecordID = "3", MissionExp = 40 },
            }
        );
        // The experience is taken from the reply even when the flight was lost; just the mark for
        // a cleared mission depends on success.
        Assert.Equal(40, planets["3"].MissionExp);
        Assert.Equal(5, planets["4"].MissionExp);
        Assert.Equal(isCleared, Data.PLANET_MISSION_CLEAR);
    }
}

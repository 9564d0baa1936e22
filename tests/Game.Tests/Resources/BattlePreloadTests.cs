/*
 * Fills small tables of ships, skills and waves, then lets BattlePreload work out which ship
 * models a battle needs. A test calls Choose for the leaders and wingmen, sets a Flight where the
 * stage, companion or league matters, and calls Loaded last, since that only replaces the mode of
 * the Flight and then builds the preload. Model names say what a ship's skills call, so an
 * unexpected name in the sorted result shows which rule has failed.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The ships that are loaded for a battle. Their models are named after whom their skills call.</summary>
public sealed class BattlePreloadTests : GameTest
{
    // Ships
    const int Loner = 41;
    const int CallsHelper = 11;
    const int CallsHelperToo = 31;
    const int CallsAlly = 21;
    const int DarkCallsAlly = 51;
    const int CallsHelperLast = 61;

    // Skills
    const int CallHelper = 10;
    /// <summary>
    /// The ship CallsHelper has the number 11 too; they don't clash, as ships and skills are rows
    /// of different tables.
    /// </summary>
    const int CallAlly = 11;
    const int FirstOfThree = 12;
    const int SecondOfThree = 13;

    // Waves of helpers: the first is called by skills, the second by the league.
    const int HelperWave = 7;
    const int ShuttleWave = 8;

    readonly PLAY_DATA data;

    public BattlePreloadTests()
    {
        // CallsHelperToo names the same skill in two columns, so its helper is found twice but
        // expected once.
        Tables["ShipData"] = TableOf(
            $"id={Loner} ShipGroupId=4 type_side=LightSide Era_Type=1 model=Loner",
            $"id={CallsHelper} ShipGroupId=1 type_side=LightSide Era_Type=1 model=CallsHelper vimra_skill={CallHelper}",
            $"id={CallsHelperToo} ShipGroupId=3 type_side=LightSide Era_Type=1 model=CallsHelperToo"
                + $" change_skill={CallHelper} vimra_skill={CallHelper}",
            $"id={CallsAlly} ShipGroupId=2 type_side=LightSide Era_Type=1 model=CallsAlly change_skill={CallAlly}",
            $"id={DarkCallsAlly} ShipGroupId=5 type_side=DarkSide Era_Type=1 model=DarkCallsAlly vimra_skill={CallAlly}",
            $"id={CallsHelperLast} ShipGroupId=6 type_side=LightSide Era_Type=1 model=CallsHelperLast change_skill={FirstOfThree}"
        );
        // The dark row stands first on purpose: taking the first row without a look at the side
        // would bring DarkSubstitute to a light ship.
        Tables["ShipForDummyData"] = TableOf(
            "id=1 type_side=DarkSide Era_Type=1 model=DarkSubstitute",
            "id=2 type_side=LightSide Era_Type=1 model=Substitute"
        );
        // The links lead from 12 to 13 to 10. Only the last of these has a function, so the helper
        // is missed if the search stops early.
        Tables["SkillData"] = TableOf(
            $"id={CallHelper} function_id=1",
            $"id={CallAlly} function_id=2",
            $"id={FirstOfThree} LinkCount=2 LinkSkill_Id={SecondOfThree}",
            $"id={SecondOfThree} LinkSkill_Id={CallHelper}"
        );
        Tables["SkillFunctionData"] = TableOf(
            "Id=0 Function=None",
            $"Id=1 Function=CallVolunteer Type1=1 Value1={HelperWave}",
            "Id=2 Function=CallAllyHelp"
        );
        Tables["ChallengeLeagueData"] = TableOf(
            $"Id=1 Side=LightSide LeagueType=1 CallShuttleVolunteerId={ShuttleWave}"
        );
        Tables["enemydatalist.json"] = """["EnemyData01"]""";
        Tables["EnemyData01"] = TableOf(
            "id=1 model=Helper AICallTime=0 view_time=0",
            "id=2 model=Shuttle AICallTime=0 view_time=0"
        );
        Tables["EnemyAIData"] = "Id,ActionCode\n0,None";
        // Rows 1 and 3 open a wave, and the row after each calls its enemy. Wave 7 thus leads to
        // enemy 1, the Helper, and wave 8 to enemy 2, the Shuttle.
        Tables["VolunteerData"] = $"""
            id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index
            0,,EnemyData01.csv,,,,
            1,,,{HelperWave},0,,
            2,,,,,EnemyCall,1
            3,,,{ShuttleWave},0,,
            4,,,,,EnemyCall,2
            """;
        Tables["EndingSceneData"] = TableOf("Id=5 V_ModelName=Ferry D_ModelName=0");
        data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
    }

    /// <summary>Chooses the leaders, and wingmen for the first and the second of them.</summary>
    void Choose(int[] leaders, int ofFirst = -1, int ofSecond = -1)
    {
        // Empty places hold -1. More than three leaders would make the count negative, and Repeat
        // throws then.
        data.PLAY_SHIP = [.. leaders, .. Enumerable.Repeat(-1, 3 - leaders.Length)];
        // Two places belong to each leader: 0 and 1 to the first, 2 and 3 to the second.
        data.PLAY_WING = [ofFirst, -1, ofSecond, -1, -1, -1];
    }

    string[] Loaded(PLAYMODE mode)
    {
        data.Flight = data.Flight with { Mode = mode };
        // Sorting makes the order of loading irrelevant, while a model listed twice would still
        // fail the comparison.
        return [.. new BattlePreload(data).m_LoadData.m_Ships.Order()];
    }

    [Fact]
    public void Wingmen_call_nobody()
    {
        // Both skills of this wingman lead to the Helper, so its absence shows that they are not
        // followed.
        Choose([Loner], ofFirst: CallsHelperToo);
        Assert.Equal(["CallsHelperToo", "Loner"], Loaded(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void Wingmen_without_a_leader_stay_at_home()
    {
        Choose([Loner], ofSecond: DarkCallsAlly);
        Assert.Equal(["Loner"], Loaded(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void Leaders_bring_their_wingmen_and_whom_their_skills_call()
    {
        // The Helper comes from the leader CallsHelper alone. DarkCallsAlly flies as a wingman, so
        // no substitute is expected for its skill.
        Choose([Loner, CallsHelper], ofFirst: CallsHelperToo, ofSecond: DarkCallsAlly);
        Assert.Equal(["CallsHelper", "CallsHelperToo", "DarkCallsAlly", "Helper", "Loner"], Loaded(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void A_companion_brings_whom_its_skill_calls()
    {
        Choose([Loner]);
        data.Flight = new Flight { CompanionShip = CallsHelperToo };
        Assert.Equal(["CallsHelperToo", "Helper", "Loner"], Loaded(PLAYMODE.FIRST_TUTORIAL));
    }

    [Fact]
    public void A_stage_with_an_end_of_its_own_brings_the_ship_that_comes_then()
    {
        Choose([Loner]);
        data.Flight = new Flight { Stage = new STAGE_DATA { EndingSceneID = 5 } };
        Assert.Equal(["Ferry", "Loner"], Loaded(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void The_last_of_several_linked_skills_can_call_a_ship()
    {
        // Skill 12 leads over 13 to 10, whose function 1 calls wave 7, and with it the Helper.
        Choose([CallsHelperLast]);
        Assert.Equal(["CallsHelperLast", "Helper"], Loaded(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void A_substitute_answers_the_call_for_an_ally()
    {
        Choose([CallsAlly]);
        Assert.Equal(["CallsAlly", "Substitute"], Loaded(PLAYMODE.CAMPAIGN));
    }

    void BeginLeague(params int[] callable)
    {
        data.m_ShipListIndex = [.. callable];
        data.Flight = new Flight
        {
            Stage = new CHALLENGE_BATTLE_LIST_DATA { Side = SideType.LightSide },
            LeagueType = 1,
        };
    }

    [Fact]
    public void In_the_league_one_of_the_players_other_ships_answers_the_call()
    {
        // CallsAlly may be called but flies already, which leaves Loner. The Shuttle needs no
        // skill: it comes from the league's row for the light side and type 1.
        Choose([CallsAlly]);
        BeginLeague(callable: [CallsAlly, Loner]);
        Assert.Equal(["CallsAlly", "Loner", "Shuttle"], Loaded(PLAYMODE.CHALLENGE));
        Assert.Equal(Loner, data.m_SkillSummonShipData?.id);
        Assert.Empty(data.m_ShipListIndex);
    }

    [Fact]
    public void In_the_league_no_ship_answers_that_flies_along_already()
    {
        Choose([CallsAlly], ofFirst: Loner);
        BeginLeague(callable: [CallsAlly, Loner]);
        Assert.Equal(["CallsAlly", "Loner", "Shuttle"], Loaded(PLAYMODE.CHALLENGE));
        Assert.Null(data.m_SkillSummonShipData);
    }

    [Fact]
    public void The_ships_of_a_league_run_are_kept_for_its_later_stages()
    {
        Choose([CallsAlly]);
        BeginLeague(callable: [Loner]);
        // The mode is set by hand here because the test reads another list of the preload than
        // Loaded returns.
        data.Flight = data.Flight with { Mode = PLAYMODE.CHALLENGE };
        Assert.Equal(["CallsAlly", "Loner", "Shuttle"], new BattlePreload(data).m_ChallengeShipList.Order());
    }
}

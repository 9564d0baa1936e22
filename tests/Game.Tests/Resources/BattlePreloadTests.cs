using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

public sealed class BattlePreloadTests : GameTest
{
    readonly PLAY_DATA data;

    public BattlePreloadTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,model,type_side,Era_Type,change_skill,vimra_skill
            11,1,Tern,LightSide,1,0,10
            21,2,Gannet,LightSide,1,11,0
            31,3,Plover,LightSide,1,10,10
            41,4,Fulmar,LightSide,1,0,0
            51,5,Adze,DarkSide,1,0,11
            61,6,Shrike,LightSide,1,12,0
            """;
        Tables["ShipForDummyData"] = "id,model,type_side,Era_Type\n1,Anvil,DarkSide,1\n2,Skua,LightSide,1";
        Tables["SkillData"] = "id,function_id,LinkCount,LinkSkill_Id\n10,1,0,0\n11,2,0,0\n" + "12,0,2,13\n13,0,0,10";
        Tables["SkillFunctionData"] = "Id,Function,Value1,Type1\n0,None,0,0\n1,CallVolunteer,7,1\n2,CallAllyHelp,0,0";
        Tables["ChallengeLeagueData"] = "Id,Side,LeagueType,CallShuttleVolunteerId\n1,LightSide,1,8";
        Tables["enemydatalist.json"] = """["EnemyData01"]""";
        Tables["EnemyData01"] = "id,Type,model,AICallTime,view_time\n1,0,Dunlin,0,0\n2,0,Husk,0,0";
        Tables["EnemyAIData"] = "Id,ActionCode\n0,None";
        Tables["VolunteerData"] =
            "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index\n0,,EnemyData01.csv,,,,\n"
            + "1,,,7,0,,\n2,,,,,EnemyCall,1\n3,,,8,0,,\n4,,,,,EnemyCall,2\n";
        data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
    }

    string Ships(PLAYMODE mode)
    {
        data.Flight = data.Flight with { Mode = mode };
        return string.Join(' ', new BattlePreload(data).m_LoadData.m_Ships.Order());
    }

    [Fact]
    public void Squads_come_with_whom_their_leaders_call()
    {
        data.PLAY_SHIP = [41, -1, -1];
        data.PLAY_WING = [31, -1, 51, -1, -1, -1];
        // A wingman calls nobody, and one without a leader stays at home.
        Assert.Equal("Fulmar Plover", Ships(PLAYMODE.CAMPAIGN));
        data.PLAY_SHIP[1] = 11;
        Assert.Equal("Adze Dunlin Fulmar Plover Tern", Ships(PLAYMODE.CAMPAIGN));
        (data.PLAY_SHIP, data.PLAY_WING) = ([41, -1, -1], [-1, -1, -1, -1, -1, -1]);
        data.Flight = new Flight { CompanionShip = 31 };
        Assert.Equal("Dunlin Fulmar Plover", Ships(PLAYMODE.FIRST_TUTORIAL));
        // This ship's skill is followed by two others, of which the last one calls a ship.
        (data.PLAY_SHIP, data.Flight) = ([61, -1, -1], new Flight());
        Assert.Equal("Dunlin Shrike", Ships(PLAYMODE.CAMPAIGN));
    }

    [Fact]
    public void An_ally_who_is_called_is_one_of_the_house_but_the_players_own_in_the_league()
    {
        data.PLAY_SHIP = [21, -1, -1];
        Assert.Equal("Gannet Skua", Ships(PLAYMODE.CAMPAIGN));
        data.m_SkillSummonShipData = null;
        data.m_ShipListIndex = [21, 41];
        data.Flight = new Flight
        {
            Stage = new CHALLENGE_BATTLE_LIST_DATA { Side = SideType.LightSide },
            LeagueType = 1,
        };
        Assert.Equal("Fulmar Gannet Husk", Ships(PLAYMODE.CHALLENGE));
        Assert.Equal((41, 0), (data.m_SkillSummonShipData!.id, data.m_ShipListIndex.Count));
        Assert.Contains("Gannet", new BattlePreload(data).m_ChallengeShipList);

        // Nor is it one that flies along already.
        data.m_SkillSummonShipData = null;
        (data.PLAY_WING[0], data.m_ShipListIndex) = (41, [21, 41]);
        Assert.Equal("Fulmar Gannet Husk", Ships(PLAYMODE.CHALLENGE));
        Assert.Null(data.m_SkillSummonShipData);
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, 1, false, "5 Event_EnemyKillCount 12, 6 None 0")]
    [InlineData(PLAYMODE.CAMPAIGN, 1, true, "")]
    [InlineData(PLAYMODE.CAMPAIGN, 2, true, "5 Event_EnemyKillCount 12, 6 None 0")]
    [InlineData(PLAYMODE.CAMPAIGN, 3, false, "")]
    [InlineData(PLAYMODE.EPIC, 1, false, "5 Event_EnemyKillCount 12, 6 None 0")]
    [InlineData(PLAYMODE.EPIC, 1, true, "")]
    [InlineData(PLAYMODE.DAILY_BATTLE, 1, false, "")]
    public void A_stage_teaches_until_it_is_cleared(PLAYMODE mode, int stage, bool isClear, string lessons)
    {
        Tables["TutorialInGame_BaseData"] = "ID,ModeType,StageID,Is_Repeat\n1,1,1,0\n2,1,2,1\n3,3,1,0\n4,5,1,0";
        Tables["TutorialInGame_EventData"] =
            "ID,Group,Is_GamePause,EventCode\n5,1,1,Event_EnemyKillCount_12\n6,1,0,UIGuide_HP_1";
        data.dataTutorialIngameBase.Reload();
        var account = new Node("hub").Add<NetworkManager>().userData;
        account.EpicStageGroupList["7"] = new() { StageList = { [$"{stage}"] = new() { Clear = isClear } } };
        data.Begin(
            new Flight
            {
                Mode = mode,
                Stage = new EPIC_STAGE_DATA { Id = stage, StageGroupID = 7 },
            }
        );
        if (isClear)
            data.m_ClearStage.Add(stage);
        data.CheckTutorialHave();
        var steps = data.dataTutorialIngameEvent?.GetEventGrup(1) ?? [];
        Assert.Equal(lessons, string.Join(", ", steps.Select(it => $"{it.ID} {it.EventCode} {it.m_Val}")));
    }
}

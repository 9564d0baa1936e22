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
            """;
        Tables["ShipForDummyData"] = "id,model,type_side,Era_Type\n1,Anvil,DarkSide,1\n2,Skua,LightSide,1";
        Tables["SkillData"] = "id,function_id,LinkCount,LinkSkill_Id\n10,1,0,0\n11,2,0,0";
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
        data.m_PlayMode = mode;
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
        data.PLAY_FRIEND_SHIP = 31;
        Assert.Equal("Dunlin Fulmar Plover", Ships(PLAYMODE.FIRST_TUTORIAL));
    }

    [Fact]
    public void An_ally_who_is_called_is_one_of_the_house_but_the_players_own_in_the_league()
    {
        data.PLAY_SHIP = [21, -1, -1];
        Assert.Equal("Gannet Skua", Ships(PLAYMODE.CAMPAIGN));
        data.m_SkillSummonShipData = null;
        data.m_ShipListIndex = [21, 41];
        data.CHALLENGE_DATA_STAGE = new() { Side = SideType.LightSide };
        data.m_ChallengeLeagueType = 1;
        Assert.Equal("Fulmar Gannet Husk", Ships(PLAYMODE.CHALLENGE));
        Assert.Equal((41, 0), (data.m_SkillSummonShipData!.id, data.m_ShipListIndex.Count));
        Assert.Contains("Gannet", new BattlePreload(data).m_ChallengeShipList);
    }
}

using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>Gifts of leaders that work only in some places, or only against some enemies.</summary>
public sealed class LeaderPlaceTests : BattleRig
{
    [Theory]
    [InlineData(111001, true)]
    [InlineData(111009, false)]
    public void A_gift_works_only_in_its_kind_of_place(int stage, bool isInSpace)
    {
        SampleBattle.Choose(stage, wingmen: false);
        Begin();
        Assert.Equal(isInSpace, Softens(BUFF_CODE.PS_InSpaceDamageDownPer));
        Assert.Equal(!isInSpace, Softens(BUFF_CODE.PS_InAtmosphereDamageDownPer));
        Assert.Equal(isInSpace, AddsToScore(BUFF_CODE.PS_InSpaceKillScoreUpPer));
        Assert.Equal(!isInSpace, AddsToScore(BUFF_CODE.PS_InAtmosphereKillScoreUpPer));
    }

    [Theory]
    [InlineData("Fulmar", "111009", true)]
    [InlineData("Fulmar", "111001", false)]
    [InlineData("Fulmar", "CHALLENGE:7101", false)]
    [InlineData("Grapnel", "211001", true)]
    [InlineData("Grapnel", "211008", false)]
    [InlineData("Grapnel", "CHALLENGE:7201", true)]
    [InlineData("Grapnel", "PLANET_SUPPORT:6201", true)]
    public void The_lobby_tells_whether_a_leader_helps_here(string name, string stage, bool isAtWork)
    {
        var data = PLAY_DATA.ins;
        var ship = data.dataShip.dicGroup.Values.Single(it => it.name == name);
        SampleBattle.Choose(stage, wingmen: false);
        Sortie sortie = data.COMMON_STAGE_DATA switch
        {
            STAGE_DATA row => new CampaignSortie(row),
            PLANET_SUPPORT_STAGE_DATA row => new ReliefSortie(new() { MissionCodeValue = row.Id }),
            _ => new LeagueSortie(ship.type_side),
        };
        Assert.Equal(isAtWork, sortie.IsLeaderBuffActive(ship.id));
        data.PLAY_SHIP[0] = ship.id;
        Begin();
        Assert.Equal(isAtWork, Battle.m_PlayerLeaderData.GetPlayerDamageCheck(100, Lead) < 100);
    }

    /// <summary>Elite enemies have a sign over them.</summary>
    [Theory]
    [InlineData("Adze", false)]
    [InlineData("Burin", true)]
    public void A_gift_against_elite_enemies_or_bosses_counts_for_all_of_them_and_no_others(
        string name,
        bool isForGreat
    )
    {
        var data = PLAY_DATA.ins;
        data.PLAY_SHIP[0] = data.dataShip.dicGroup.Values.Single(it => it.name == name).id;
        Begin();
        var foe = Foes.Make(0, 300);
        foreach (var row in data.groupEnemy.Values)
        {
            foe.data_enemy = row;
            bool isMore = Battle.m_PlayerLeaderData.GetEnemyDamageCheck(100, Lead, foe) > 100;
            Assert.True(isMore == (isForGreat ? row.IsGreat : row.HasSign), row.name);
        }
    }

    static bool Softens(BUFF_CODE gift) => With(gift, 20000).GetPlayerDamageCheck(100, Lead) == 80;

    static bool AddsToScore(BUFF_CODE gift) => With(gift, 20).GetScoreCheck(100, Lead) == 20;

    static PlayerLeaderData With(BUFF_CODE gift, int value)
    {
        var leader = Battle.m_PlayerLeaderData;
        leader.m_LeaderBuffData = new BUFF_DATA { BuffCode = gift, Value1 = value };
        leader.m_Count = 1;
        Lead.skillLevel.m_IsLeaderBuff = true;
        return leader;
    }
}

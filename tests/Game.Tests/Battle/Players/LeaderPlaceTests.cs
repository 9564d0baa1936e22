/*
 * Checks that the gifts of leaders work only where, or against whom, they should. A stage and the
 * lead are chosen before Begin starts the battle, and a gift then counts as working if a figure of
 * 100 comes out changed. GiveLeader puts a bare gift in place of the leader's own for the tests of
 * places, while the tests of named leaders use the gifts from the game's data. The lobby's answer
 * is compared with what the battle does, so that the two can't drift apart.
 */
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>Gifts of leaders that work only in some places, or only against some enemies.</summary>
public sealed class LeaderPlaceTests : BattleRig
{
    [Theory]
    [InlineData(Stages.MorningPatrol, true)]
    [InlineData(Stages.InItsLee, false)]
    public void A_gift_works_only_in_its_kind_of_place(int stage, bool isInSpace)
    {
        SampleBattle.Choose(stage, wingmen: false);
        Begin();
        // Each stage is tried with the gifts for both kinds of place, so a gift that works
        // everywhere fails as surely as one that never works.
        Assert.Equal(isInSpace, Softens(BUFF_CODE.PS_InSpaceDamageDownPer));
        Assert.Equal(!isInSpace, Softens(BUFF_CODE.PS_InAtmosphereDamageDownPer));
        Assert.Equal(isInSpace, AddsToScore(BUFF_CODE.PS_InSpaceKillScoreUpPer));
        Assert.Equal(!isInSpace, AddsToScore(BUFF_CODE.PS_InAtmosphereKillScoreUpPer));
    }

    // The first rounds of the league and the first flight for a planet lead through space.
    const int RoundOfSolace = 7101;
    const int RoundOfVigil = 7201;
    const int ReliefOfVigil = 6201;

    /// <summary>Fulmar helps in air, and Grapnel in space.</summary>
    [Theory]
    [InlineData("Fulmar", PLAYMODE.CAMPAIGN, Stages.InItsLee, true)]
    [InlineData("Fulmar", PLAYMODE.CAMPAIGN, Stages.MorningPatrol, false)]
    [InlineData("Fulmar", PLAYMODE.CHALLENGE, RoundOfSolace, false)]
    [InlineData("Grapnel", PLAYMODE.CAMPAIGN, Stages.SecondSunrise, true)]
    [InlineData("Grapnel", PLAYMODE.CAMPAIGN, Stages.TheGardener, false)]
    [InlineData("Grapnel", PLAYMODE.CHALLENGE, RoundOfVigil, true)]
    [InlineData("Grapnel", PLAYMODE.PLANET_SUPPORT, ReliefOfVigil, true)]
    public void The_lobby_tells_whether_a_leader_helps_here(string name, PLAYMODE mode, int stage, bool isAtWork)
    {
        var data = PLAY_DATA.ins;
        var ship = data.dataShip.dicGroup.Values.Single(it => it.name == name);
        SampleBattle.Choose(mode, PlayMode.Of(mode).Stage(stage)!, wingmen: false);
        // The lobby has a class of sortie for each mode, and the type of the chosen stage's row
        // picks it. Any other row is taken for a round of the league, which is made from the side
        // of the ship.
        Sortie sortie = data.COMMON_STAGE_DATA switch
        {
            STAGE_DATA row => new CampaignSortie(row),
            PLANET_SUPPORT_STAGE_DATA row => new ReliefSortie(new() { MissionCodeValue = row.Id }),
            _ => new LeagueSortie(ship.type_side),
        };
        // The lobby is asked before the battle exists. After Begin the same answer must show in
        // the damage: less than 100 is left of 100 only if the gift works.
        Assert.Equal(isAtWork, sortie.IsLeaderBuffActive(ship.id));
        data.PLAY_SHIP[0] = ship.id;
        Begin();
        Assert.Equal(isAtWork, Battle.m_PlayerLeaderData.GetPlayerDamageCheck(100, Lead) < 100);
    }

    [Fact]
    public void The_gift_of_Adze_counts_against_all_enemies_with_the_sign_of_an_elite() =>
        AssertHarderHits("Adze", static it => it.HasSign);

    [Fact]
    public void The_gift_of_Burin_counts_against_all_bosses() => AssertHarderHits("Burin", static it => it.IsGreat);

    /// <summary>Fails unless a leader's gift counts against these enemies, and against no others.</summary>
    static void AssertHarderHits(string leader, Func<ENEMY_DATA, bool> isMeant)
    {
        var data = PLAY_DATA.ins;
        data.PLAY_SHIP[0] = data.dataShip.dicGroup.Values.Single(it => it.name == leader).id;
        Begin();
        // One enemy is enough, since it is given each row in turn. A new kind of enemy in the data
        // is thus tested without a change here.
        var foe = Foes.Make(0, 300);
        Assert.All(
            data.groupEnemy.Values,
            row =>
            {
                foe.data_enemy = row;
                Assert.Equal(isMeant(row), Battle.m_PlayerLeaderData.GetEnemyDamageCheck(100, Lead, foe) > 100);
            }
        );
    }

    // Gifts against damage are given in thousandths of a percent, and those for the score in percent.
    static bool Softens(BUFF_CODE gift) => GiveLeader(gift, 20_000).GetPlayerDamageCheck(100, Lead) == 80;

    /// <summary>
    /// The score check returns only what is added, 20 for 100 at 20 percent. The damage check above
    /// returns what is left, so 20,000 thousandths turn 100 into 80.
    /// </summary>
    static bool AddsToScore(BUFF_CODE gift) => GiveLeader(gift, 20).GetScoreCheck(100, Lead) == 20;

    /// <summary>
    /// Each call overwrites the gift of the last one, so only one is at work at a time. The flag on
    /// the lead is set too, as the gift has to be active for this ship.
    /// </summary>
    static PlayerLeaderData GiveLeader(BUFF_CODE gift, int value)
    {
        var leader = Battle.m_PlayerLeaderData;
        leader.m_LeaderBuffData = new BUFF_DATA { BuffCode = gift, Value1 = value };
        leader.m_Count = 1;
        Lead.skillLevel.m_IsLeaderBuff = true;
        return leader;
    }
}

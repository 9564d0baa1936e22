using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>Gifts of leaders that work only in space or only in an atmosphere, in stages of the campaign.</summary>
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

    static bool Softens(BUFF_CODE gift) => With(gift, 20000).GetPlayerDamageCheck(100, Lead) == 80;

    static bool AddsToScore(BUFF_CODE gift) => With(gift, 20).GetScoreCheck(100, Lead) == 20;

    static PlayerLeaderData With(BUFF_CODE gift, int value)
    {
        var leader = Battle.m_PlayerLeaderData;
        (leader.m_LeaderBuffData, leader.m_Count) = (new BUFF_DATA { BuffCode = gift, Value1 = value }, 1);
        Lead.skillLevel.m_IsLeaderBuff = true;
        return leader;
    }
}

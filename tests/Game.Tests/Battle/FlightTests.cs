using INTROY_TYPE = Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Flights of the campaign, from their first wave to the end. The squad flies by itself.</summary>
public sealed class FlightTests : BattleRig
{
    /// <param name="health">Of the ships, as a factor.</param>
    static INTROY_TYPE Fly(int stage, float health)
    {
        SampleBattle.Choose(stage);
        Open();
        Until(static () => Battle.is_play && !Battle.mgrIntro.is_intro, "The fight doesn't begin.");
        foreach (var ship in Battle.list_player)
        {
            ship!.data.hp = ship.data.hpmax *= health;
            ship.data.shield = ship.data.shieldmax *= health;
        }
        Until(
            static () => Battle.mgrIntro.introType is INTROY_TYPE.OUTRO_SUCCESS or INTROY_TYPE.OUTRO_FAIL,
            "The flight has no end.",
            400
        );
        return Battle.mgrIntro.introType;
    }

    [Theory]
    // A plain one, one with a great enemy, one that something is defended in, one that leads to a buoy, and one that goes to another
    // place on the way.
    [InlineData(111001)]
    [InlineData(111005)]
    [InlineData(111004)]
    [InlineData(111008)]
    [InlineData(221007)]
    public void A_squad_that_lives_wins(int stage)
    {
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(stage, 100));
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    [Fact]
    public void A_squad_that_is_shot_down_fails() => Assert.Equal(INTROY_TYPE.OUTRO_FAIL, Fly(111005, 0.001f));
}

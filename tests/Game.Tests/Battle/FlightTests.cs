using INTROY_TYPE = Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Flights of the campaign, from their first wave to the end. The squad flies by itself.</summary>
public sealed class FlightTests : BattleRig
{
    /// <param name="health">The factor of the ships' health.</param>
    static INTROY_TYPE Fly(int stage, float health)
    {
        SampleBattle.Choose(stage);
        return Fly(health);
    }

    static INTROY_TYPE Fly(float health)
    {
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
    // A plain stage, one with a boss, one that something is defended in, one that leads to a buoy, and one that goes to
    // another place on the way.
    [InlineData(111001)]
    [InlineData(111005)]
    [InlineData(111004)]
    [InlineData(111008)]
    [InlineData(221007)]
    public void A_squad_that_survives_wins(int stage)
    {
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(stage, 100));
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    [Fact]
    public void A_script_full_of_missing_things_is_flown_to_its_end()
    {
        SampleBattle.Choose(111001);
        var wave = PLAY_DATA.ins.stage!.wave[0];
        float delay = 0;
        foreach (var act in Enum.GetValues<ACT_TYPE>())
            if (!lessons.Contains(act))
                wave.enemys.Add(
                    new()
                    {
                        act_type = act,
                        enemy_index = Nothing,
                        move_index = Nothing,
                        intro_index = Nothing,
                        mohter_index = Nothing,
                        weapon_index = Nothing,
                        enemy_show_delay = delay += 0.2f,
                    }
                );
        // One of the enemies has no model, and the others have nothing to shoot with.
        var kinds = wave.enemys.Select(static it => PLAY_DATA.ins.groupEnemy.GetValueOrDefault(it.enemy_index));
        foreach (var enemy in kinds.OfType<ENEMY_DATA>().Distinct())
            enemy.normal_skill = Nothing;
        kinds.OfType<ENEMY_DATA>().First().model = "Nobody";
        PLAY_DATA.ins.COMMON_STAGE_DATA!.MapId = Nothing;
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(100));
    }

    const int Nothing = 987654;

    // Acts that end the battle, or wait for the player.
    static readonly ACT_TYPE[] lessons =
    [
        ACT_TYPE.BattleEnd,
        ACT_TYPE.GameStop,
        ACT_TYPE.TutorialMoveGuide,
        ACT_TYPE.HighlightUICall,
        ACT_TYPE.btnVimraCall,
        ACT_TYPE.UserMoveStop,
        ACT_TYPE.TutorialEvent,
        ACT_TYPE.Max,
    ];

    [Fact]
    public void A_squad_that_is_shot_down_fails() => Assert.Equal(INTROY_TYPE.OUTRO_FAIL, Fly(111005, 0.001f));

    [Fact]
    public void An_undefended_wall_falls_though_the_squad_survives()
    {
        SampleBattle.Choose(111004);
        Open();
        Until(static () => Battle.is_play && !Battle.mgrIntro.is_intro, "The fight doesn't begin.");
        Battle.m_ShipNoramlSkillsStop = true;
        MakeShipsSurvive();
        Until(static () => Battle.mgrIntro.introType == INTROY_TYPE.OUTRO_FAIL, "The flight has no end.", 400);
        Assert.True(Battle.mgrUI.status.statusMode.StarShipPoint < 1);
        Assert.True(Battle.mgrUI.status.curTime > 0);
    }
}

/*
 * Flies stages of the campaign from their opening to their outro, with the squad steering itself.
 * Fly opens the chosen stage, scales the hulls and shields of the squad, and waits for success or
 * failure, which it returns. The factor decides the outcome: 100 lets the squad survive, and 0.001
 * has it shot down. Tests that spoil the data do so after the stage is chosen and before it is
 * opened.
 */
using INTROY_TYPE = Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Flights of the campaign, from their first wave to the end. The squad flies by itself.</summary>
public sealed class FlightTests : BattleRig
{
    static INTROY_TYPE Fly(int stage, float health)
    {
        SampleBattle.Choose(stage);
        return Fly(health);
    }

    /// <summary>Flies the chosen stage, and returns the show with which it ends.</summary>
    /// <param name="health">The factor by which the ships bear more than usual.</param>
    static INTROY_TYPE Fly(float health)
    {
        OpenFight();
        foreach (var ship in Battle.list_player)
        {
            // The maximum is scaled first and then copied to the current value, so a ship starts
            // full: a maximum of 200 and a factor of 100 give 20000 for both.
            ship!.data.hp = ship.data.hpmax *= health;
            ship.data.shield = ship.data.shieldmax *= health;
        }
        // Either outro ends the wait, so a flight that is lost is reported as such and not as one
        // without an end.
        Until(
            static () => Battle.mgrIntro.introType is INTROY_TYPE.OUTRO_SUCCESS or INTROY_TYPE.OUTRO_FAIL,
            "The flight has no end.",
            LongestFlight
        );
        return Battle.mgrIntro.introType;
    }

    static void OpenFight()
    {
        Open();
        Until(static () => Battle.is_play && !Battle.mgrIntro.is_intro, "The fight doesn't begin.");
    }

    // Seconds.
    const float LongestFlight = 400;

    [Theory]
    [InlineData(Stages.MorningPatrol)]
    [InlineData(Stages.NinthBell)]
    [InlineData(Stages.HoldTheWall)]
    [InlineData(Stages.FogOnTheShelf)]
    [InlineData(Stages.OtherHalfOfTheMap)]
    public void A_squad_that_survives_wins(int stage)
    {
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(stage, 100));
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    [Fact]
    public void A_script_whose_rows_name_missing_things_is_flown_to_its_end()
    {
        SampleBattle.Choose(Stages.MorningPatrol);
        var wave = PLAY_DATA.ins.stage!.wave[0];
        // Grows by 0.2 with each act, so that the acts come one after the other and not at once.
        float delay = 0;
        foreach (var act in Enum.GetValues<ACT_TYPE>().Except(interrupting))
            wave.enemys.Add(
                new()
                {
                    act_type = act,
                    enemy_index = MissingId,
                    move_index = MissingId,
                    intro_index = MissingId,
                    mohter_index = MissingId,
                    weapon_index = MissingId,
                    enemy_show_delay = delay += 0.2f,
                }
            );
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(100));
    }

    [Fact]
    public void A_stage_without_its_place_and_weapons_is_flown_to_its_end()
    {
        SampleBattle.Choose(Stages.MorningPatrol);
        // The kinds of enemies in the first wave, each once. Ids without a row give null, which
        // OfType drops.
        ENEMY_DATA[] enemies =
        [
            .. PLAY_DATA
                .ins.stage!.wave[0]
                .enemys.Select(static it => PLAY_DATA.ins.groupEnemy.GetValueOrDefault(it.enemy_index))
                .OfType<ENEMY_DATA>()
                .Distinct(),
        ];
        foreach (var enemy in enemies)
            enemy.normal_skill = MissingId;
        // One kind also loses its model, while the others keep theirs and lose just their weapon.
        enemies[0].model = "Nobody";
        PLAY_DATA.ins.COMMON_STAGE_DATA!.MapId = MissingId;
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Fly(100));
    }

    // Acts that end the battle, or wait for the player.
    static readonly ACT_TYPE[] interrupting =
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
    public void A_squad_that_is_shot_down_fails() =>
        Assert.Equal(INTROY_TYPE.OUTRO_FAIL, Fly(Stages.NinthBell, 0.001f));

    [Fact]
    public void An_undefended_wall_falls_though_the_squad_survives()
    {
        SampleBattle.Choose(Stages.HoldTheWall);
        // The fight is opened without Fly, because the guns must be silenced and the ships
        // protected before the wait.
        OpenFight();
        HoldFire();
        MakeShipsSurvive();
        Until(
            static () => Battle.mgrIntro.introType == INTROY_TYPE.OUTRO_FAIL,
            "The flight has no end.",
            LongestFlight
        );
        // The wall must be used up while time is left, or the stage could have failed for another
        // reason.
        Assert.True(Battle.mgrUI.status.statusMode.StarShipPoint < 1, "The wall still stands.");
        Assert.True(Battle.mgrUI.status.curTime > 0, "The time was over.");
    }
}

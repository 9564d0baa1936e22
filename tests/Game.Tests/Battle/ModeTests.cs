/*
 * Plays the same situation in several modes and checks that a rule holds only where it should. The
 * tests for enemies open the first stage of a mode, measure the hull of a new enemy, change one
 * figure of the flight and measure another one. The others set the mode or stage before they read
 * its effect, since the battle and StageWords.Now both depend on what is chosen at that time.
 */
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Rules of a battle that differ between the play modes.</summary>
public sealed class ModeTests : BattleRig
{
    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, false)]
    [InlineData(PLAYMODE.CHALLENGE, true)]
    [InlineData(PLAYMODE.PLANET_SUPPORT, false)]
    public void Only_the_league_strengthens_enemies_by_the_difficulty_of_a_run(PLAYMODE mode, bool areStronger)
    {
        OpenFirstStage(mode);
        float before = HullOfNextEnemy();
        ins.m_ChallengeLod = 2;
        // Equality with the flag checks both directions: the league must give more hull at
        // difficulty 2, and the other modes must not.
        Assert.Equal(areStronger, HullOfNextEnemy() > before);
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, false)]
    [InlineData(PLAYMODE.CHALLENGE, false)]
    [InlineData(PLAYMODE.PLANET_SUPPORT, true)]
    public void Only_flights_for_a_planet_strengthen_enemies_by_the_help_that_it_has_had(
        PLAYMODE mode,
        bool areStronger
    )
    {
        OpenFirstStage(mode);
        float before = HullOfNextEnemy();
        // Only the clears of the planet change while the battle runs, so a higher hull can come
        // from nothing else.
        ins.Flight = ins.Flight with { PlanetClears = 100 };
        Assert.Equal(areStronger, HullOfNextEnemy() > before);
    }

    static void OpenFirstStage(PLAYMODE mode)
    {
        SampleBattle.Choose(mode, PlayMode.Of(mode).Stages.First());
        Open();
    }

    /// <summary>The hull with which another enemy of the same kind comes.</summary>
    static float HullOfNextEnemy()
    {
        // Both calls find the same row, as the search takes the first match in an unchanged table.
        // Hulls of different kinds couldn't be compared.
        var kind = ins.groupEnemy.Values.First(static it => it.Era_Type != 0 && it.type_side != SideType.All);
        var enemy = Battle.mgrEnemy.GetEnemy(kind.model)!;
        enemy.Show(kind, new SHOW_ENEMY_DATA(), false);
        return enemy.data.hpmax;
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, true)]
    [InlineData(PLAYMODE.FIRST_TUTORIAL, false)]
    public void Ships_take_no_damage_on_the_first_flight(PLAYMODE mode, bool isHurt)
    {
        ins.Flight = ins.Flight with { Mode = mode };
        Begin();
        float before = Lead.data.shield;
        Lead.Damage(5, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.Equal(isHurt, Lead.data.shield < before);
        // The shield is read anew, so the second check sees only the damage over time and not the
        // hit before it.
        before = Lead.data.shield;
        Lead.DotDamage(5, DAMAGE_ARMOR_TYPE.None);
        Assert.Equal(isHurt, Lead.data.shield < before);
    }

    [Fact]
    public void Every_stage_has_a_name_and_a_different_description()
    {
        Assert.All(
            SampleBattle.Names,
            static stage =>
            {
                SampleBattle.Choose(stage);
                var words = StageWords.Now;
                Assert.NotEmpty(words.Name);
                Assert.NotEmpty(words.Description);
                Assert.NotEqual(words.Name, words.Description);
            }
        );
    }

    [Fact]
    public void The_stages_that_tests_name_bear_these_titles()
    {
        // Takes the names from the constants by reflection, so a new constant is tested without a
        // change here. Hard and Extreme are left out, as they aren't checked against a title.
        var stages = typeof(Stages)
            .GetFields()
            .Where(static it => it.Name is not (nameof(Stages.Hard) or nameof(Stages.Extreme)));
        foreach (var stage in stages)
        {
            SampleBattle.Choose((int)stage.GetRawConstantValue()!);
            // Only the letters of the title count, and it may have more words in front: "The Cold
            // Forge" would become "TheColdForge", which ends with ColdForge.
            Assert.EndsWith(
                stage.Name,
                string.Concat(StageWords.Now.Name.Where(char.IsLetter)),
                StringComparison.OrdinalIgnoreCase
            );
        }
    }
}

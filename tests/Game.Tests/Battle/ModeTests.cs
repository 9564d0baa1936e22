using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Rules of a battle that differ between the play modes.</summary>
public sealed class ModeTests : BattleRig
{
    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN, false)]
    [InlineData(PLAYMODE.CHALLENGE, true)]
    [InlineData(PLAYMODE.PLANET_SUPPORT, true)]
    public void Enemies_grow_with_the_level_of_a_run_and_with_the_help_that_a_planet_has_had(PLAYMODE mode, bool isSo)
    {
        SampleBattle.Choose(mode, PlayMode.Of(mode).Stages.First());
        Open();
        var kind = ins.groupEnemy.Values.First(static it => it.Era_Type != 0 && it.type_side != SideType.All);
        float before = HullOfNext();
        ins.m_ChallengeLod = 2;
        ins.Flight = ins.Flight with { PlanetClears = 100 };
        Assert.Equal(isSo, HullOfNext() > before);

        float HullOfNext()
        {
            var enemy = Battle.mgrEnemy.GetEnemy(kind.model)!;
            enemy.Show(kind, new SHOW_ENEMY_DATA(), false);
            return enemy.data.hpmax;
        }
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
        Lead.DotDamage(5, DAMAGE_ARMOR_TYPE.None);
        Assert.Equal(isHurt, Lead.data.shield < before);
    }

    [Fact]
    public void Every_stage_has_a_name_and_a_different_description()
    {
        foreach (string stage in SampleBattle.Names)
        {
            SampleBattle.Choose(stage);
            var words = StageWords.Now;
            Assert.True(words.Name.Length > 0 && words.Description.Length > 0, $"{stage}: {words}");
            Assert.NotEqual(words.Name, words.Description);
        }
    }
}

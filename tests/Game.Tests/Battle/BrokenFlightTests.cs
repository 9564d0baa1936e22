/*
 * Feeds a battle ids that no table holds and checks that it warns and carries on. Each test breaks
 * its data, starts the battle through the rig, and then steps frames until the log or the state of
 * the battle shows the outcome. The log is read through Warnings, which filters Logged anew at
 * each use, so a wait also sees messages that arrive while it runs.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A flight in which something is missing goes on without it, and says so. No table has a row 98765.</summary>
public sealed class BrokenFlightTests : BattleRig
{
    IEnumerable<string> Warnings => Logged.Where(static it => it.Kind == LogKind.Warning).Select(static it => it.Text);

    [Theory]
    [InlineData("EnemyCall,98765,,0,0,0,0,0,1", "there is no enemy 98765")]
    [InlineData("EnemyCall,111,,0,0,0,0,0,98765", "There is no path 98765")]
    [InlineData("SpeechCall,,98765,0", "There is no line 98765")]
    [InlineData("MapChange,,98765,0", "There is no map 98765")]
    public void A_row_that_names_something_missing_is_logged_and_the_next_wave_comes(string row, string told)
    {
        // The broken row comes first and an enemy follows, so reaching wave 1 below proves that
        // the battle got past the broken one.
        Script(row, OneEnemy);
        Begin();
        Until(() => Warnings.Any(it => it.Contains(told)), "Nothing was said.");
        Until(static () => Battle.mgrWave.cur == 1 && Battle.is_play, "The next wave never came.");
    }

    [Theory]
    [InlineData(null, "There is no map 98765")]
    [InlineData("Nowhere", "There is no place \"Nowhere\"")]
    public void A_missing_place_is_logged_and_replaced_by_another(string? scene, string told)
    {
        SampleBattle.Choose("Wave_Practice");
        // With null the row of the map itself is absent. With a name the row exists but points to
        // a scene that doesn't, which gives the other message.
        if (scene is not null)
            PLAY_DATA.ins.dataMap.dic[98765] = new() { Id = 98765, Map = scene };
        PLAY_DATA.ins.COMMON_STAGE_DATA!.MapId = 98765;
        Begin();
        Assert.Contains(Warnings, it => it.Contains(told));
        Until(static () => Battle.mgrEnemy.list.Exists(static it => it.IsShown), "Nobody came.");
    }

    [Fact]
    public void A_tile_that_is_missing_leaves_a_gap()
    {
        SampleBattle.Choose(Stages.TheGardener);
        Begin();
        Step(2);
        var place = Battle.mgrStage.bgSpace!;
        // The tiles stay listed in objTileMiddle and only their entries by name go.
        foreach (var tile in place.objTileMiddle)
            place.dicTile.Remove(tile.Name);
        Battle.mgrStage.flow_speed = 600;
        Until(() => Warnings.Any(static it => it.Contains("has no tile")), "Nothing was said.");
        // The last place may be a gap at first. A real object there shows that tiles are still
        // being laid after it.
        Until(() => place.objShowTile[^1].OrNull() is not null, "No other tile comes.");
    }

    [Fact]
    public void An_enemy_goes_on_without_skills_that_are_missing()
    {
        Begin();
        Until(static () => Battle.mgrEnemy.list.Exists(static it => it.IsShown), "Nobody came.");
        var enemy = Battle.mgrEnemy.list.Find(static it => it.IsShown)!;
        Assert.False(enemy.SetSkill(98765));
        enemy.AddBossWeapon(98765);
        Step(60);
        Assert.Contains("There is no skill 98765.", Warnings);
        Assert.Contains("There is no phase 98765 of a boss.", Warnings);
    }
}

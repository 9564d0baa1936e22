/*
 * Breaks parts of a battle on purpose and checks that the rest goes on. The flights without some
 * content share one path: FlyWithout opens a battle, lets the test damage rows of the tables,
 * begins, and watches the enemies for 25 seconds. The other tests break a single enemy, step in
 * very long frames, watch one enemy arrive, or change scenes while a battle is running.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Nothing that breaks in a battle stops the rest, on any device.</summary>
public sealed class StabilityTests : BattleRig
{
    /// <summary>
    /// The list is searched anew on each use, so the result follows enemies as they come and go.
    /// </summary>
    static IEnumerable<Enemy> EnemiesInSight => Battle.mgrEnemy.list.Where(static it => it.IsShown);

    [Fact]
    public void An_enemy_that_breaks_stops_only_itself()
    {
        // The exception is announced before the battle begins, because taking away an enemy's body
        // below brings it about on purpose.
        ExpectErrors(nameof(NullReferenceException));
        Begin();
        // Items that enemies drop are left out, as they fly in their own way.
        var flying = EnemiesInSight.Where(static it => it.is_target_doing && it.actType == Enemy.ACT.BATTLE);
        Until(() => flying.Count() > 1, "Nobody comes.");
        // Copied into an array, because the query would look again at each use and might put
        // another enemy first.
        Enemy[] all = [.. flying];
        all[0].tranBody = null!;
        all[0].is_damage_doing = false;
        var others = all[1..].Select(static it => (Enemy: it, Before: it.tran.Position)).ToArray();
        Pass(0.5);
        // Each of the others must have left its place within half a second, which shows that the
        // broken one didn't end the loop that moves them.
        Assert.All(others, static it => Assert.NotEqual(it.Before, it.Enemy.tran.Position));
    }

    [Fact]
    public void Enemies_without_a_model_do_not_stop_a_flight()
    {
        const string Nothing = "Nothing";
        // The name is given to half of the kinds, and FlyWithout returns the models of enemies
        // that were shown. If it is missing there, those enemies stayed out of sight.
        var seen = FlyWithout(static () => BreakEnemies(static it => it.model = Nothing));
        Assert.DoesNotContain(Nothing, seen);
    }

    [Fact]
    public void Enemies_without_a_path_do_not_stop_a_flight() =>
        FlyWithout(static () =>
            BreakEnemies(static it => it.move_index = it.intro_index = it.outtro_index = MissingId)
        );

    [Fact]
    public void Enemies_without_skills_do_not_stop_a_flight() =>
        FlyWithout(static () => BreakEnemies(static it => it.normal_skill = it.skill1 = MissingId));

    [Fact]
    public void Enemies_without_sounds_do_not_stop_a_flight() =>
        FlyWithout(static () => BreakEnemies(static it => it.Sound_Engine = it.Sound_Destroy = MissingId));

    [Fact]
    public void Enemies_without_hull_size_and_speed_do_not_stop_a_flight() =>
        FlyWithout(static () => BreakEnemies(static it => it.hp = it.hpmax = it.size = it.move_speed = 0));

    [Fact]
    public void Shots_without_a_model_do_not_stop_a_flight() =>
        FlyWithout(static () =>
        {
            // Skills with an even id lose their model and those with an odd id keep it, so both
            // sorts of shots can meet in one flight.
            foreach (var it in PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it.id % 2 == 0))
                it.model = "nothing";
        });

    [Fact]
    public void Missing_effects_do_not_stop_a_flight() =>
        FlyWithout(static () =>
        {
            // All effects are pointed at a name that has no content, so none of them can be made
            // during the flight.
            foreach (var it in PLAY_DATA.ins.resEffects.m_Dic.Values)
                it.ResStr = "EffectNothing";
        });

    /// <summary>Changes the rows of every second kind of enemies.</summary>
    static void BreakEnemies(Action<ENEMY_DATA> change)
    {
        // The hundreds of the id decide: 1300 gives 13, which is odd, and is changed, while 1200
        // gives 12 and stays whole. The untouched kinds leave enemies that can still be seen and
        // fall, which FlyWithout asks for.
        foreach (var it in PLAY_DATA.ins.groupEnemy.Values.Where(static it => it.id / 100 % 2 == 1))
            change(it);
    }

    /// <summary>Flies for a while without some content, and returns the models of the enemies that came.</summary>
    static HashSet<string> FlyWithout(Action takeAway)
    {
        Open();
        // The rows are changed between Open and Begin, so the flight starts with the damage
        // already done.
        takeAway();
        Begin();
        HashSet<string> seen = [];
        for (int second = 0; second < 25; second++)
        {
            // The hull is filled up each second so that the lead lives through the whole flight.
            Lead.data.hp = Lead.data.hpmax;
            Pass(1);
            // A sum is finite only if all its terms are, so one look finds a broken place as well
            // as a broken size.
            Assert.All(
                Battle.mgrEnemy.list,
                static it => Assert.True(float.IsFinite(it.tran.Position.LengthSquared() + it.tran.Scale.X))
            );
            seen.UnionWith(EnemiesInSight.Select(static it => it.data_enemy!.model));
        }
        // These two checks keep the test from passing on an empty flight: enemies must have been
        // seen and some must have fallen.
        Assert.NotEmpty(seen);
        Assert.True(Battle.m_DestroyTotalCount > 0, "Nobody has fallen.");
        return seen;
    }

    [Fact]
    public void On_a_slow_device_a_flight_ends_as_well()
    {
        Begin();
        var waves = new HashSet<int>();
        double start = Time.Now;
        while (Battle.is_play)
        {
            // The limit is 300 seconds of the engine's clock, so a flight that never ends fails
            // instead of running on.
            Assert.True(Time.Now < start + 300, "It goes on for ever.");
            Lead.data.hp = Lead.data.hpmax;
            // Waves are noted at each step. If long frames made the battle jump over some, too few
            // would be collected for the check at the end.
            waves.Add(Battle.mgrWave.cur);
            // The engine makes this a frame of the greatest length.
            World.Step(0.25f);
            var place = Lead.tran.Position;
            Assert.True(float.IsFinite(place.X + place.Y + place.Z), $"The lead is at {place}.");
        }
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
        Assert.True(waves.Count > 3, "Waves were left out.");
    }

    [Fact]
    public void No_chance_hit_weakens_an_enemy_that_draws_walls_on_its_way()
    {
        SampleBattle.Choose(Stages.ConvoyThatNeverCame + Stages.Hard);
        Begin();
        // The lead is left to fly and shoot by itself with no finger on the picture, so any hit on
        // the enemy would be one of chance.
        Battle.mgrUI.change.idx_auto = UIChange.FullAuto;
        Battle.mgrCon.Press(false);
        var drawers = Battle.mgrEnemy.list.Where(static it =>
            it is { actType: Enemy.ACT.BATTLE, data_enemy.name: "Carder" }
        );
        Until(drawers.Any, "It doesn't come.");
        var data = drawers.First().data;
        // This is the first moment at which the enemy is in battle, so a hull that isn't full was
        // hit on the way in.
        Assert.Equal(data.hpmax, data.hp);
    }

    [Fact]
    public void Nothing_of_a_battle_is_left_in_the_next_scene()
    {
        Begin();
        Pass(5);
        Scenes.Open("ShowClips");
        Step(2);
        // The search covers all scenes, so a manager that outlived its battle would be found here.
        Assert.Null(Scenes.FindAnywhere<PlayManager>());
        Assert.Null(Scenes.FindAnywhere<UIManager>());
        // The design values are kept, as they hold for all battles.
        Assert.NotNull(DESIGN_VALUES.ins);
    }

    [Fact]
    public void A_battle_can_begin_after_another_scene()
    {
        Begin();
        Pass(5);
        Scenes.Open("ShowClips");
        Step(2);
        // The second battle has to build up everything again, after the other scene has taken the
        // place of the first.
        Begin();
        Assert.NotNull(Lead);
    }
}

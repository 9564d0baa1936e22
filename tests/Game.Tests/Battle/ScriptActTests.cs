/*
 * Jumps into chosen stages at the first wave with a certain act, and watches what enemies,
 * displays and cameras make of it. GoTo chooses and begins a stage, waits until a wave is running,
 * and only then moves on to the wave with the act. The finders Carrier, Great and Helper search
 * the list of enemies anew at each call, so that Until can ask them again while the battle runs.
 * They return null as long as nobody fits, which the patterns in the conditions take as "not yet".
 * Two tests do without GoTo: one writes its own table of waves, the other shows a special skill.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Acts of scripts during a flight, apart from bringing enemies.</summary>
public sealed class ScriptActTests : BattleRig
{
    [Fact]
    public void A_carrier_releases_its_load_one_by_one()
    {
        var load = MeetCarrier(out _);
        Assert.Equal(6, load.Length);
        Pass(6);
        // One to four of the six must have left by now. Five still carried would show that the
        // release has begun, and two that it doesn't empty the carrier at once.
        Assert.InRange(load.Count(IsCarried), 2, 5);
        // At most five of six are still carried here, so First finds one that has left.
        Assert.True(load.First(static it => !IsCarried(it)).IsOnField);
    }

    [Fact]
    public void A_carrier_that_falls_takes_the_rest_of_its_load_along()
    {
        var load = MeetCarrier(out var carrier);
        Pass(6);
        // The rest is copied into an array before the carrier falls. IsCarried goes by the present
        // state, so a query that runs after the fall could find other enemies.
        Enemy[] rest = [.. load.Where(IsCarried)];
        double before = Battle.mgrUI.status.m_StageScore;
        int worth = carrier.score_point + rest.Sum(static it => it.score_point);
        carrier.DamageBomb(Lead);
        // Only the lower bound counts, as other points may come in too. With a carrier worth 100
        // and three enemies of 20 left aboard, the score has to rise by at least 160.
        Assert.InRange(Battle.mgrUI.status.m_StageScore, before + worth, double.MaxValue);
        Pass(3);
        Assert.All(rest, static it => Assert.False(it.obj.IsActive));
    }

    /// <summary>Waits for a carrier, and returns the enemies that it carries.</summary>
    static Enemy[] MeetCarrier(out Enemy carrier)
    {
        GoTo(Stages.HoldTheWall, ACT_TYPE.TransportEnemyCall);
        Until(static () => Carrier() is { actType: Enemy.ACT.BATTLE }, "No carrier comes.");
        HoldFire();
        carrier = Carrier()!;
        // The load is copied, so the tests can follow the same enemies whatever becomes of the
        // carrier's list. Weapons that aren't enemies are left out.
        return [.. carrier.listWeapon.OfType<Enemy>()];
    }

    [Fact]
    public void Helpers_jump_in_beside_the_squad_and_fly_home_after_a_while()
    {
        GoTo(Stages.SupperRun, ACT_TYPE.EnemyHyper);
        Until(static () => Helper() is { actType: Enemy.ACT.BATTLE }, "Nobody comes.", 12);
        var helper = Helper()!;
        Assert.InRange(helper.tran.Position.Z, 80, 200);
        Pass(30);
        // This also holds when Helper finds nobody. It demands that the first helper is gone, not
        // that no other has come.
        Assert.NotEqual(helper, Helper());
    }

    [Fact]
    public void Enemies_that_jump_in_near_the_ships_ram_from_there()
    {
        // Stages are plain numbers, and the harder run of a stage is found by adding Hard to its
        // number.
        GoTo(Stages.FogOnTheShelf + Stages.Hard, ACT_TYPE.EnemyHyper);
        HoldFire();
        Enemy[] all = [];
        // The condition stores what it finds, so the loop below works on the very six that were in
        // battle at the same moment.
        Until(() => (all = [.. Jumpers()]).Length == 6, "Not all come to fight.");
        foreach (var it in all)
            Until(() => it.tran.Position.Z < Lead.tran.Position.Z, "It flies elsewhere.", 5);

        static IEnumerable<Enemy> Jumpers() =>
            Battle.mgrEnemy.list.Where(static it =>
                it is { obj.IsActive: true, show_data.act_type: ACT_TYPE.EnemyHyper, actType: Enemy.ACT.BATTLE }
            );
    }

    [Fact]
    public void An_enemy_that_comes_back_does_so_as_often_as_before_when_its_wave_is_repeated()
    {
        GoTo(Stages.SomebodyLeftTheDoorOpen, ACT_TYPE.LinkEnemyCall);
        int passes = Passes();
        // Without this the comparison below would also pass with nothing to count, as 0 equals 0.
        Assert.NotEqual(0, passes);
        GoToWave(static it => it.act_type == ACT_TYPE.LinkEnemyCall);
        // Going to the wave again must build its entries anew and not add to them: 3 have to stay
        // 3 and not become 6.
        Assert.Equal(passes, Passes());

        static int Passes() => Battle.mgrWave.dicLinkEnemy.Values.Sum(static it => it.Count);
    }

    [Fact]
    public void A_task_leaves_the_enemies_of_its_wave_in_the_field_wherever_it_stands()
    {
        // Row 1 opens wave 0 without a wait. Rows 2 and 3 name no wave of their own and so belong
        // to it, the task standing after the enemy that it must leave alone.
        Tables["Wave_Story"] = """
            id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index
            0,Story,EnemyData01.csv
            1,,,0,0
            2,,,,,EnemyCall,111
            3,,,,,WaveClearMission,1
            """;
        SampleBattle.Choose("Wave_Story");
        Begin();
        HoldFire();
        Step(2);
        // Single fails for no shown enemy as well as for two, and hands over the one it finds.
        // After two steps that one must still be flying in.
        Assert.Equal(Enemy.ACT.INTRO, Assert.Single(Battle.mgrEnemy.list, static it => it.IsShown).actType);
    }

    [Fact]
    public void A_boss_that_folds_itself_up_opens_again_also_when_it_is_hurt()
    {
        // The squad is protected before the stage begins, since the boss has to be watched through
        // two full turns.
        ProtectSquad();
        GoTo(Stages.TheLampThatFlew, ACT_TYPE.BossGaugeCall);
        Until(static () => Great() is { actType: Enemy.ACT.BATTLE }, "It never comes.");
        HoldFire();
        var atlas = Great()!;
        atlas.LowerTo(60);
        for (int turn = 0; turn < 2; turn++)
        {
            // Folded up means that both flags are off. This wait must come first, because a boss
            // that is still open would meet the next condition at once. The second turn shows that
            // it opens more than once.
            Until(() => atlas is { is_target_doing: false, is_damage_doing: false }, "It never folds itself up.");
            Until(() => atlas is { is_target_doing: true, is_damage_doing: true }, "It stays folded up.");
        }
    }

    [Fact]
    public void A_countdown_is_seen()
    {
        GoTo(Stages.LastHourOfDay, ACT_TYPE.CountDown);
        var countdown = Battle.mgrUI.status.countdown;
        // The count must run before the display is looked at, or an empty countdown would be
        // judged.
        Until(() => countdown.timeCount > 0, "It never begins.");
        Battle.mgrUI.status.Show();
        // The countdown fades while a pilot speaks.
        Until(() => countdown.txtCount.Node.IsShown && countdown.Get<Group>()!.Alpha == 1, "Nobody sees it.");
    }

    [Fact]
    public void The_place_is_dark_behind_the_ship_of_a_special_skill()
    {
        Begin();
        var show = Battle.mgrIntro.specialAni!;
        var ship = Lead.shipModel!.renderers[0].Node;
        // Kept for the end, when the ship has to be back on this layer.
        int before = ship.Layer;
        ShowSkill();
        Step(40);
        Assert.True(show.darkcam!.Enabled);
        Assert.InRange(show.darkcam.material!.Values.GetFloat("_Dark"), 0.5f, 1);
        // The ship is drawn by itself, before the place.
        Assert.Equal(0, show.camBg.Mask & 1 << ship.Layer);
        // A mask has one bit for each layer, so a ship on layer 5 has the bit 32. That bit must be
        // missing in the mask of camBg, and be the only one in that of camStage.
        Assert.Equal(1 << ship.Layer, show.camStage.Mask);
        Until(() => !show.obj.IsActive, "It never ends.");
        Assert.Equal(before, ship.Layer);
        Assert.False(show.darkcam.Enabled);
    }

    /// <summary>Begins a stage with the first wave that has such an act.</summary>
    static void GoTo(int stage, ACT_TYPE act)
    {
        SampleBattle.Choose(stage);
        Begin();
        Until(static () => Battle.mgrWave.cur >= 0, "No wave comes.");
        GoToWave(it => it.act_type == act);
    }

    /// <summary>
    /// A carrier is known only by having something in its list of weapons, whatever its state.
    /// Callers that need it in battle ask for that themselves.
    /// </summary>
    static Enemy? Carrier() => Battle.mgrEnemy.list.Find(static it => it.obj.IsActive && it.listWeapon.Count > 0);

    static Enemy? Great() =>
        Battle.mgrEnemy.list.Find(static it => it is { obj.IsActive: true, data_enemy.Grade: ENEMY_DATA.Great });

    /// <summary>
    /// Enemies that jump in to ram have the same act type, so this tells helpers apart only in a
    /// stage where nobody else comes by that act.
    /// </summary>
    static Enemy? Helper() =>
        Battle.mgrEnemy.list.Find(static it =>
            it is { obj.IsActive: true, show_data.act_type: ACT_TYPE.EnemyHyper, IsOnField: true }
        );

    /// <summary>
    /// Standing by is taken as being carried. Any other state counts as released, also that of an
    /// enemy that has fallen since.
    /// </summary>
    static bool IsCarried(Enemy it) => it.actType == Enemy.ACT.STANBY;
}

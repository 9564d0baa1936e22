/*
 * Checks what the display draws around an enemy: its bar, signs, alarms, damage numbers and the
 * pointer at the edge of the picture. Most tests start with BringIntoFight, which waits for the
 * BATTLE act, and then work on the marker in uiHP. That marker belongs to an enemy that is used
 * again, so hiding and showing must clear what the last use left. The alarm for attacks is held by
 * the battle's display instead, and is checked by its count of users.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Bars, pointers and alarms at enemies.</summary>
public sealed class EnemyMarkTests : EnemyRig
{
    [Fact]
    public void A_hit_shows_how_much_of_the_hull_is_left()
    {
        var enemy = BringIntoFight();
        var marker = enemy.uiHP!;
        Assert.False(marker.uiBar.IsShown);
        Hit(enemy, 1);
        // The hit makes the bar appear; the hull is then set by hand so that the fill is exactly a
        // quarter, whatever the hit took.
        enemy.data.hp = enemy.data.hpmax / 4;
        marker.UpdateHP(enemy.data);
        Assert.True(marker.uiBar.IsShown);
        Assert.Equal(0.25f, marker.uiBar.img.Fill, 0.01f);
    }

    [Fact]
    public void The_bar_of_an_enemy_goes_with_it_and_the_next_one_begins_without()
    {
        var enemy = BringIntoFight();
        var marker = enemy.uiHP!;
        Hit(enemy, 1);
        Destroy(enemy);
        Assert.False(marker.uiBar.IsShown);
        Assert.False(BringIntoFight().uiHP!.uiBar.IsShown);
    }

    [Fact]
    public void A_lock_leaves_the_other_marks_as_they_were()
    {
        var marker = BringIntoFight().uiHP!;
        marker.ShowQuest();
        marker.ShowDangerAlarm();
        marker.ShowAim(0);
        // After 30 steps the aim must still be there, so that its absence after the pass shows
        // that it ran out.
        Step(30);
        Assert.True(marker.aim.obj.IsShown);
        Pass(2);
        Assert.False(marker.aim.obj.IsShown);
        Assert.True(marker.objQuest.IsShown);
        // The time of the alarm is over, too.
        Assert.False(marker.objDangerAlarm.IsShown);
        Assert.False(marker.uiBar.IsShown);
    }

    [Fact]
    public void An_alarm_does_not_outlast_the_time_in_which_nobody_sees_it()
    {
        var marker = BringIntoFight().uiHP!;
        marker.ShowDangerAlarm();
        marker.ShowAim(0);
        // No step lies between hiding and showing, so the marks must end by the switch itself and
        // not because their time has run out.
        marker.obj.SetActive(false);
        marker.obj.SetActive(true);
        Assert.False(marker.objDangerAlarm.IsShown);
        Assert.False(marker.aim.obj.IsShown);
    }

    [Fact]
    public void A_sign_stands_in_the_middle_again_after_a_hidden_alarm()
    {
        var marker = BringIntoFight().uiHP!;
        marker.ShowQuest();
        marker.ShowDangerAlarm();
        marker.obj.SetActive(false);
        marker.obj.SetActive(true);
        // The row places its signs during a step; before it, the sign could still stand where the
        // alarm had pushed it.
        Step();
        var row = marker.m_UIHorizontalRange.m_HLayoutGroupTran!;
        Assert.Equal(row.Node.Position.X, marker.objQuest.Position.X, 0.01f);
    }

    [Fact]
    public void Damage_by_wingmen_is_shown_on_their_side_of_the_enemy()
    {
        var enemy = BringIntoFight();
        enemy.tran.Position = new(0, 0, 300);
        var shot = Battle.mgrBullet.GetBullet(BulletManager.ChargeBeam)!;
        shot.is_player = true;
        shot.fieldAgent = Battle.list_squad[0]!;
        // Each side comes twice in a row, so numbers that merely alternate between left and right
        // would fail.
        foreach (int side in (int[])[1, 1, -1, -1])
        {
            shot.fieldAgent.tran.Position = Lead.tran.Position + new Vector3(30 * side, 0, 0);
            var number = Battle.mgrUI.damageManger.SetDamage(12, enemy, default, shot, false, default)!;
            Assert.Equal(side, MathF.Sign(number.Node.LocalPosition.X));
        }
    }

    /// <param name="pointerX">Where the pointer stands, in shares of half the picture.</param>
    /// <param name="pointerY">The same from the middle upwards.</param>
    [Theory]
    [InlineData(900, 0, 1, 0)]
    [InlineData(-900, 0, -1, 0)]
    [InlineData(0, 900, 0, 1)]
    [InlineData(0, -900, 0, -1)]
    public void A_pointer_at_the_edge_shows_where_an_enemy_outside_the_picture_is(
        float x,
        float y,
        int pointerX,
        int pointerY
    )
    {
        var pointer = PointerTo(new(x, y, 300));
        Assert.True(pointer.is_view);
        // Divided by half the canvas, the position runs from -1 to 1 on both axes. Rounding allows
        // for a margin: a pointer at 0.9 still counts as being at the edge.
        var at = pointer.rect.Anchored / (Battle.mgrUI.canvasFrontTran.Size / 2);
        // Along the edge the pointer stands anywhere.
        if (pointerX != 0)
            Assert.Equal(pointerX, MathF.Round(at.X));
        if (pointerY != 0)
            Assert.Equal(pointerY, MathF.Round(at.Y));
    }

    [Fact]
    public void No_pointer_shows_an_enemy_in_the_picture() => Assert.False(PointerTo(new(0, 0, 300)).is_view);

    [Fact]
    public void No_pointer_shows_an_enemy_behind_the_next_corner() =>
        Assert.False(PointerTo(new(1300, 0, 1200)).is_view);

    [Fact]
    public void No_pointer_is_seen_while_a_special_skill_is_shown()
    {
        var pointer = PointerTo(new(900, 0, 300));
        Battle.mgrUI.listHp.HideAll();
        // The update matters: it must not switch the pointer on again for an enemy that is still
        // outside the picture.
        pointer.UpdatePoint();
        Assert.False(pointer.obj.IsActive);
    }

    static UIHPPoint PointerTo(Vector3 place)
    {
        var enemy = BringIntoFight();
        enemy.tran.Position = place;
        var pointer = enemy.uiHP!.point;
        pointer.UpdatePoint();
        return pointer;
    }

    /// <param name="z">The depth at which the object's last enemy ended: behind the lead or in the picture.</param>
    [Theory]
    [InlineData(-300)]
    [InlineData(300)]
    public void No_mark_shows_an_enemy_that_still_waits(float z)
    {
        var enemy = BringIntoFight();
        enemy.tran.Position = new(0, 0, z);
        enemy.Hide(false);
        var strong = RowOf("Mite");
        strong.Grade = 2;
        // Shows the same object directly, so it waits with the position its last enemy left, which
        // could otherwise draw a pointer or a grade.
        enemy.Show(strong, new SHOW_ENEMY_DATA { enemy_show_delay = 5 }, false);
        Step(10);
        Assert.Equal(Enemy.ACT.WAIT, enemy.actType);
        Assert.False(enemy.uiHP!.point.obj.IsShown);
        Assert.False(enemy.uiHP.objGrade.IsShown);
        Until(() => enemy.actType == Enemy.ACT.BATTLE, "It never comes.");
        // Proves that this enemy does have a grade to show, so its absence above was due to the
        // wait.
        Assert.True(enemy.uiHP.objGrade.IsShown);
    }

    [Fact]
    public void One_attack_at_a_time_follows_the_lead_ship()
    {
        var alarm = Battle.mgrUI.uiDangerAlarm;
        alarm.Set_FollowAim(1);
        // The second, shorter call comes while the first is running and must not cut it short or
        // add a turn: the aim is active after 30 steps and over after 70.
        alarm.Set_FollowAim(0.5f);
        Step(30);
        Assert.True(alarm.ActiveFollowAim);
        Step(40);
        Assert.False(alarm.ActiveFollowAim);
    }

    [Fact]
    public void The_alarm_of_an_attack_stays_while_its_enemy_does()
    {
        BeginAttack();
        Step(2);
        Assert.Equal(1, Battle.mgrUI.uiDangerAlarm.nowUseCount);
    }

    [Fact]
    public void The_alarm_of_an_attack_ends_if_its_enemy_falls_before()
    {
        Destroy(BeginAttack());
        Step(2);
        Assert.Equal(0, Battle.mgrUI.uiDangerAlarm.nowUseCount);
    }

    /// <summary>Brings an enemy whose attack is announced by an alarm.</summary>
    static Enemy BeginAttack()
    {
        var skill = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it is { SignAlarm: true, DangerAlarm: 1 });
        var enemy = BringIntoFight();
        enemy.SetSkill(skill, Lead);
        Step(20);
        // Makes sure that the alarm has begun; otherwise a count of 0 after the enemy's fall would
        // prove nothing.
        Assert.Equal(1, Battle.mgrUI.uiDangerAlarm.nowUseCount);
        return enemy;
    }

    static Enemy BringIntoFight()
    {
        var enemy = Bring(RowOf("Mite"));
        Until(() => enemy.actType == Enemy.ACT.BATTLE, "It never comes.");
        return enemy;
    }
}

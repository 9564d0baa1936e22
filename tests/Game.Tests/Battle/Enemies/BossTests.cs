using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Whole flights to a boss and its end, in which only the lead ship can't fall.</summary>
public sealed class BossTests : BattleRig
{
    [Theory]
    [InlineData(111005)] // The parts hang on the boss.
    [InlineData(121005)] // The parts fly beside it, and others are still to come.
    public void A_flight_ends_with_its_boss(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        float seen = 1;
        for (int frame = 0; Battle.mgrWave.m_GameResult == WaveManager.GameResult.Play; frame++)
        {
            Assert.True(frame < 60 * 240, "It goes on for ever.");
            Lead.data.hp = Lead.data.hpmax;
            Step();
            if (bar.enemyMother is { data.hp: > 0 } great)
                seen = great.data.hp / great.data.hpmax;
        }
        Assert.True(seen < 0.2f, "It never came, or got away.");
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    [Theory]
    [InlineData(111005)]
    [InlineData(111010)]
    [InlineData(211005)]
    [InlineData(211010)]
    [InlineData(121005)]
    [InlineData(121010)]
    [InlineData(221005)]
    [InlineData(221010)]
    public void The_bar_of_a_boss_is_full_at_first_and_empty_when_it_falls(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        Battle.mgrWave.GoToWave(PLAY_DATA.ins.stage!.wave.FindIndex(it => it.enemys.Exists(IsItsGauge)));
        Until(() => bar.enemyMother != null, "It never comes.");
        var great = bar.enemyMother!;
        Assert.Contains(great.listWeapon, it => it.OrNull() is { data.hp: > 0 });
        Assert.Equal((bar.hp_max, 1), (bar.hp, bar.sliderHP.Value));
        great.data.hp = 0;
        great.data.shield = 0;
        bar.GetBossHP(great);
        Assert.Equal(0, bar.hp);
    }

    static bool IsItsGauge(SHOW_ENEMY_DATA it) => it.act_type == ACT_TYPE.BossGaugeCall;

    [Theory]
    [InlineData(111005)]
    [InlineData(111010)]
    [InlineData(211005)]
    [InlineData(121010)]
    [InlineData(221005)]
    public void Each_part_of_a_boss_can_be_shot_off(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        MakeShipsSurvive();
        Battle.mgrWave.GoToWave(PLAY_DATA.ins.stage!.wave.FindIndex(it => it.enemys.Exists(IsItsGauge)));
        Until(() => Battle.mgrUI.uiBoss.enemyMother is { actType: Enemy.ACT.BATTLE }, "It never comes.");
        var great = Battle.mgrUI.uiBoss.enemyMother!;
        Pass(3);
        var shot = new SHOT_DATA
        {
            data = new()
            {
                model = "beam",
                speed = 1000,
                rate_power = 1e6f,
            },
        };
        // Those in front may cover others.
        foreach (var part in great.listWeapon.OfType<Enemy>().OrderBy(static it => it.tran.Position.Z).ToArray())
        {
            // The squad may have shot it off already.
            if (part.data.hp <= 0)
                continue;
            var bullet = Battle.mgrBullet.ShotPlayerBullet(Lead, Lead.data, shot, part, false, 0, true, Lead.tran)!;
            bullet.tran.Position = bullet.vec_before = part.GetColTarget() - new Vector3(0, 0, 100);
            bullet.tran.LookAt(part.GetColTarget());
            Step(10);
            Assert.True(part.data.hp <= 0, $"{part.data_enemy!.name} is still there.");
        }
    }

    [Fact]
    public void The_name_of_a_boss_is_not_covered_by_the_buff_of_the_leader()
    {
        Begin();
        var gift = Battle.mgrUI.status.m_UILeaderBuff;
        gift.SetActiveToolTip(true);
        var great = Foes.Make(0, 400, "Garland");
        great.ENEMY_ID = 7;
        Battle.mgrUI.uiBoss.ShowMother(7);
        Battle.mgrUI.uiBoss.UpdateMother();
        Assert.Equal((true, false), (Battle.mgrUI.uiBoss.obj.IsActive, gift.m_ObjToolTip.IsActive));
    }

    [Fact]
    public void Shots_at_one_target_on_a_boss_hurt_the_whole_boss()
    {
        Begin();
        var great = Foes.Make(0, 400, "Garland");
        var place = great.listMultiTarget[^1];
        var from = place.tran.Position - new Vector3(0, 0, 60);
        int enemies = Layers.Mask("COL_ENEMY_CRASH");
        Assert.True(Physics.Ray(from, Vector3.UnitZ, 100, enemies, out var hit, touching: true));
        Assert.Equal(place, hit.Collider.GetAbove<Enemy>());
        float before = great.data.hp + great.data.shield;
        place.Damage(10, Lead, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.True(great.data.hp + great.data.shield < before);
    }

    [Theory]
    [InlineData("Teasel", "Damage1", 4, 4)] // Its spines
    [InlineData("Teasel", "Damage2", 4, 3)] // The upper one of three petals
    [InlineData("Selenite", "Damage1", 4, 2)] // Both hearts at its sides
    [InlineData("Atlas", "Damage2", 5, 3)] // Its forewings
    public void Lost_parts_of_a_boss_are_no_targets(string model, string step, int before, int after)
    {
        Begin();
        var great = Foes.Make(0, 400, model);
        Step();
        Assert.Equal(before, great.listMultiTarget.Count(CanAimAt));
        great.shipModel!.PlayDamage(step);
        Step(180);
        Assert.Equal(after, great.listMultiTarget.Count(CanAimAt));
        Assert.Equal(after, great.listMultiTarget.Count(static it => it.uiHP!.objMultitarget.IsShown));

        static bool CanAimAt(Enemy place) => Battle.mgrUI.aim.CheckAim(place, Lead, isList: true, UIAim.Normal);
    }

    [Fact]
    public void A_boss_loses_one_part_after_the_other()
    {
        Begin();
        Battle.m_ShipNoramlSkillsStop = true;
        var great = Foes.Make(0, 400, "Teasel");
        List<int> left = [];
        foreach (float hull in (float[])[0.71f, 0.69f, 0.51f, 0.49f])
        {
            great.data.hp = great.data.hpmax * hull + 1;
            great.Damage(1, Lead, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
            Step(180);
            left.Add(
                great
                    .shipModel!.tranModel.GetAllBelow<MeshRenderer>()
                    .Count(static it => it.Node.IsActive && it.Node.LocalScale.X > 0.5f)
            );
        }
        Assert.Equal((true, true, true), (left[1] < left[0], left[2] == left[1], left[3] < left[2]));
    }

    [Fact]
    public void Parts_that_a_boss_has_lost_do_not_break_off_again_when_it_explodes()
    {
        Begin();
        var ship = Foes.Make(0, 400, "Teasel").shipModel!;
        int whole = Parts();
        ship.PlayDamage("Damage1");
        Step(180);
        int left = Parts();
        Assert.True(left < whole, "It has lost nothing.");
        var flash = Battle.mgrEffect.ShowEffect("EffectShotWhite", default, ship.tranBullet[0])!;
        flash.SetShotEffectScale(0.5f);
        ship.BreakUp();
        Assert.Equal(left, Parts());
        Until(() => !flash.IsShown, "The flash of its last shot stays.");
        ship.MakeWhole();
        Assert.Equal(whole, Parts());
        Assert.False(flash.IsShown, "The flash comes again.");

        int Parts() =>
            ship
                .tranModel.GetAllBelow<MeshRenderer>()
                .Count(static it => it.Node.IsActive && it.Node.LocalScale.X > 0.5f);
    }
}

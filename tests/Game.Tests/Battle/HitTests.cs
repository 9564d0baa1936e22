using System.Numerics;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Each way in which a shot strikes, against each kind of target.</summary>
public sealed class HitTests : BattleRig
{
    // Shots strike in one of these ways, whatever else they do.
    const string All = "bolt tail missile piercing bomb blast scatter beam",
        Nothing = "";

    const float Hull = 1e6f;
    const int Skill = 990100;

    public HitTests()
    {
        var data = PLAY_DATA.ins;
        data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
        data.m_SkillSummonShipData = data.dataShip.dic[data.PLAY_SHIP[2]];
        Begin();
    }

    [Theory]
    [InlineData("enemy", All)]
    [InlineData("boss", All)]
    [InlineData("turret", All)]
    [InlineData("absorber", All)]
    [InlineData("enemy that is out of reach", Nothing)]
    [InlineData("turret that still flies", Nothing)]
    [InlineData("volunteer", Nothing)]
    [InlineData("item", Nothing)]
    public void Shots_of_the_squad_hurt(string target, string by) => Assert.Equal(by, WhatHurts(target, true));

    [Theory]
    [InlineData("lead", All)]
    [InlineData("friend", All)]
    [InlineData("called ship", All)]
    [InlineData("turret", All)]
    [InlineData("absorber", All)]
    [InlineData("ship that still arrives", Nothing)]
    [InlineData("turret that still flies", Nothing)]
    [InlineData("volunteer", "bomb")]
    [InlineData("enemy", Nothing)]
    public void Shots_of_enemies_hurt(string target, string by) => Assert.Equal(by, WhatHurts(target, false));

    [Fact]
    public void A_shield_that_was_shot_away_is_seen_again_once_some_of_it_is_back()
    {
        var shield = Lead.shipModel!.EffectShield!;
        shield.Init();
        Lead.data.shield = 1;
        Lead.data.shieldmax = 100;
        Shoot("bolt", Foes.Make(0, 900), Lead);
        Pass(1);
        Assert.Equal((0, false), (Lead.data.shield, shield.IsShown));
        Lead.ShieldRecovery(100);
        Step(2);
        Assert.True(shield.IsShown);
    }

    [Theory]
    [InlineData("missile_red")]
    [InlineData("tail_red")]
    public void A_ship_reacts_to_the_hit_of_a_guided_shot(string model)
    {
        var foe = Foes.Make(0, 300);
        var row = PLAY_DATA.ins.dataSkill.dic.Values.First(it => it.model == model);
        Battle.mgrBullet.ShotEnemyBullet(foe, foe.data, new SHOT_DATA { data = row }, 1, Lead, 0, foe.tran);
        Until(() => Lead.aniFighter.StateOf()?.StartsWith("HIT_") == true, "It doesn't.", 10);
    }

    static string WhatHurts(string name, bool isSquads)
    {
        // The shooter is far away from the bursts.
        FieldShip shooter = isSquads ? Lead : Foes.Make(0, 900);
        var target = Target(name, isSquads);
        List<string> hurting = [];
        foreach (string way in All.Split(' '))
        {
            target.data.hp = Hull;
            target.data.hpmax = Hull;
            target.data.shield = 0;
            if (target is SetupObject thing)
                thing.m_HitCount = 0;
            Shoot(way, shooter, target);
            if (target.data.hp < Hull || target is SetupObject { m_HitCount: > 0 })
                hurting.Add(way);
        }
        return string.Join(' ', hurting);
    }

    static FieldShip Target(string name, bool isSquads)
    {
        switch (name)
        {
            case "boss":
                return Foes.Make(0, 300, "Garland");
            case "volunteer":
                return Foes.Make(0, 300, static it => it.Type_enemy == Enemy.Volunteer);
            case "item":
                var item = Foes.Make(0, 300, static it => it.Type_enemy == Enemy.Item);
                item.is_target_doing = item.data_enemy!.is_target;
                item.is_damage_doing = item.data_enemy.is_damage;
                return item;
            case "enemy that is out of reach":
                var foe = Foes.Make(0, 300);
                foe.is_damage_doing = false;
                return foe;
            case "turret":
                return Place(FUNCTION.BeamTarget, !isSquads, true);
            case "turret that still flies":
                return Place(FUNCTION.BeamTarget, !isSquads, false);
            case "absorber":
                return Place(FUNCTION.HitAbsorbBombObject, !isSquads, true);
            case "lead":
                return Lead;
            case "ship that still arrives":
                Lead.is_intro = true;
                return Lead;
            case "friend":
                return Bring(Battle.playerFriend!);
            case "called ship":
                Battle.mgrStage.SetPlayerSummon(600);
                return Bring(Battle.playerSummon!);
            default:
                return Foes.Make(0, 300);
        }
    }

    static SummonPlayer Bring(SummonPlayer ship)
    {
        ship.SetActive(true);
        Until(() => !ship.is_intro, "It doesn't arrive.");
        ship.tran.Position = new Vector3(0, 0, 200);
        return ship;
    }

    static SetupObject Place(FUNCTION kind, bool isSquads, bool isReady)
    {
        var thing = Battle.mgrObject.GetSetupObject();
        var row = PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(it => it.Func == kind);
        thing.SetData(row, isSquads ? Lead : Foes.Make(0, 500), isReady ? 200 : 1e5f, -1);
        for (int left = 600; left > 0 && isReady && thing.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
            Pass(thing);
        return thing;
    }

    static void Shoot(string way, FieldShip shooter, FieldShip target)
    {
        var row = PLAY_DATA.ins.dataSkill.dic[Skill] = new SKILL_DATA
        {
            id = Skill,
            model = way is "tail" or "missile" ? way : "beam",
            speed = way == "beam" ? 0 : 600,
            rate_power = 1,
        };
        var shot = new SHOT_DATA { data = row };
        var place = target.GetTargetPos() + new Vector3(0, 0, shooter == Lead ? -150 : 150);
        var bullets = Battle.mgrBullet;
        Bullet bullet;
        if (way == "beam")
        {
            bullet = bullets.GetBullet(BulletManager.ChargeBeamOf(shooter.data).Beam)!;
            bullet.ShowBeam(
                shooter,
                shooter.tran,
                place,
                target.GetTargetPos() - place,
                shot,
                bullet.GetTime() + 0.5f,
                0.1f,
                true
            );
            // Enemies don't aim at each other.
            bullet.fieldTartget = shooter is Enemy && target is Enemy ? Lead : target;
            if (target is SetupObject || Battle.mgrEnemy.CheckEnemy(target as Enemy))
                Battle.mgrUI.aim.targetEnemy = target;
        }
        else
        {
            bullet =
                shooter == Lead
                    ? bullets.ShotPlayerBullet(Lead, Lead.data, shot, null, false, 0, true, Lead.tran)!
                    : bullets.ShotEnemyBullet(shooter, shooter.data, shot, 1, Lead, 0, shooter.tran)!;
            bullet.tran.Position = place;
            bullet.tran.LookAt(target.GetTargetPos());
            (bullet.bomb_radius, bullet.m_Func) = way switch
            {
                "bomb" => (80, SKILLFUNCTION_DATA_LIST.FUNCTION.MissileBomb),
                "scatter" => (80, SKILLFUNCTION_DATA_LIST.FUNCTION.MissileShotGun),
                "blast" => (40, default(SKILLFUNCTION_DATA_LIST.FUNCTION)),
                _ => (0, default),
            };
            // A shot that has hit nothing bursts behind its target.
            bullet.shot_degree = target.GetTargetPos().Z + (shooter == Lead ? 10 : -10);
            bullet.m_IsOnlyHitBombRadius = way == "blast";
            bullet.m_PiercingCnt = way == "piercing" ? 1 : 0;
        }
        for (int frame = 0; frame < 60 && bullet.IsShown; frame++)
            Pass(target);
        bullet.ActiveFalse();
    }

    static void Pass(FieldShip target)
    {
        Battle.is_play = false;
        Step();
        Battle.mgrObject.ResetList();
        Battle.mgrObject.ObjectUpdate();
        if (target is Player { is_intro: false } ship)
            ship.UpdateCollision();
    }
}

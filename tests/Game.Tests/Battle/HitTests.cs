/*
 * Crosses the ways in which a shot can strike with the kinds of target, for both sides. WhatHurts
 * builds a target with Make, then lets Shoot send one shot of each Way at it and lists the ways
 * that left a mark. The list keeps the order of the enum, so tests can compare it directly with
 * all values, with none or with a single one. Shots come from Launch or, for beams, from ShowBeam,
 * and StepField moves them while the rest of the battle stands still. Two further tests look at
 * what a hit shows: the shield and the shaking of the ship.
 */
using System.Numerics;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Each way in which a shot strikes, against each kind of target.</summary>
public sealed class HitTests : BattleRig
{
    /// <summary>The ways in which shots strike, whatever else they do.</summary>
    enum Way
    {
        /// <summary>
        /// Flies with the model "beam", with no burst radius and no piercing. The other launched
        /// ways differ from it in one or a few settings.
        /// </summary>
        Bolt,
        Tail,
        Missile,
        /// <summary>
        /// A bolt whose piercing count is 1 instead of 0.
        /// </summary>
        Piercing,

        /// <summary>Bursts where it strikes or ends, and hurts all around.</summary>
        Bomb,

        /// <summary>Bursts only where it strikes, and hurts directly what it strikes.</summary>
        Blast,

        /// <summary>Bursts in a cone ahead.</summary>
        Scatter,

        /// <summary>
        /// Isn't launched like the others but shown by ShowBeam, and hits at intervals for as long
        /// as it lasts.
        /// </summary>
        Beam,
    }

    /// <summary>What shots of either side can meet.</summary>
    public enum Target
    {
        Enemy,
        /// <summary>
        /// An enemy like the first one, but with is_damage_doing switched off.
        /// </summary>
        EnemyOutOfReach,
        Boss,
        Volunteer,
        /// <summary>
        /// An enemy whose row is an item. It keeps the row's own flags for being aimed at and hurt.
        /// </summary>
        Item,
        Turret,
        /// <summary>
        /// The same thing as Turret, set up so far away that it doesn't reach its place during the
        /// test.
        /// </summary>
        TurretThatStillFlies,
        Absorber,
        Lead,
        LeadThatStillArrives,
        Friend,
        CalledShip,
    }

    /// <summary>
    /// Hull of each target before each shot. At this size a float moves in steps of about 0.06, so
    /// a far smaller loss would be rounded away and the shot would seem harmless.
    /// </summary>
    const float Hull = 1e6f;
    /// <summary>
    /// Key under which AddShot keeps its row in the table of skills. Each new shot replaces the row
    /// of the one before.
    /// </summary>
    const int Skill = 990100;

    /// <summary>
    /// Companion and called ship are chosen before Begin, so that the battle is set up with them
    /// and Make can bring them in as targets. xUnit builds the class anew for each case, so each
    /// one gets its own battle.
    /// </summary>
    public HitTests()
    {
        var data = PLAY_DATA.ins;
        data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
        data.m_SkillSummonShipData = data.dataShip.dic[data.PLAY_SHIP[2]];
        Begin();
    }

    [Theory]
    [InlineData(Target.Enemy)]
    [InlineData(Target.Boss)]
    [InlineData(Target.Turret)]
    [InlineData(Target.Absorber)]
    public void All_shots_of_the_squad_hurt(Target target) =>
        Assert.Equal(Enum.GetValues<Way>(), WhatHurts(target, isSquads: true));

    [Theory]
    [InlineData(Target.Enemy)]
    [InlineData(Target.Turret)]
    public void Shots_also_hurt_in_the_view_from_above(Target target)
    {
        Battle.mgrCam.SetCamera(Views.FromAbove, nextval: 0, speed: 0);
        Assert.Equal(Enum.GetValues<Way>(), WhatHurts(target, isSquads: true));
    }

    [Theory]
    [InlineData(Target.EnemyOutOfReach)]
    [InlineData(Target.TurretThatStillFlies)]
    [InlineData(Target.Volunteer)]
    [InlineData(Target.Item)]
    public void No_shot_of_the_squad_hurts(Target target) => Assert.Empty(WhatHurts(target, isSquads: true));

    /// <summary>
    /// Turret and Absorber are also among the targets of the squad. That is no conflict, as Make
    /// gives them to the side that doesn't shoot.
    /// </summary>
    [Theory]
    [InlineData(Target.Lead)]
    [InlineData(Target.Friend)]
    [InlineData(Target.CalledShip)]
    [InlineData(Target.Turret)]
    [InlineData(Target.Absorber)]
    public void All_shots_of_enemies_hurt(Target target) =>
        Assert.Equal(Enum.GetValues<Way>(), WhatHurts(target, isSquads: false));

    [Theory]
    [InlineData(Target.LeadThatStillArrives)]
    [InlineData(Target.TurretThatStillFlies)]
    [InlineData(Target.Enemy)]
    public void No_shot_of_enemies_hurts(Target target) => Assert.Empty(WhatHurts(target, isSquads: false));

    /// <summary>
    /// The list must hold exactly this one way, so a volunteer that began to suffer from blasts or
    /// scattered shots would fail here.
    /// </summary>
    [Fact]
    public void Only_bombs_of_enemies_hurt_volunteers() =>
        Assert.Equal([Way.Bomb], WhatHurts(Target.Volunteer, isSquads: false));

    [Fact]
    public void A_shield_that_was_shot_away_is_seen_again_once_some_of_it_is_back()
    {
        var shield = Lead.shipModel!.EffectShield!;
        shield.Init();
        // One point of a hundred, so that a single bolt is enough to take the shield away.
        Lead.data.shield = 1;
        Lead.data.shieldmax = 100;
        Shoot(Way.Bolt, Foes.Make(0, 900), Lead);
        Pass(1);
        Assert.Equal(0, Lead.data.shield);
        Assert.False(shield.IsShown);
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
        FireBack(foe, new SHOT_DATA { data = row });
        // StateOf can give null, which counts as not yet hit. Any animation whose name begins with
        // HIT_ will do.
        Until(() => Lead.aniFighter.StateOf()?.StartsWith("HIT_") == true, "The hit doesn't shake it.", 10);
    }

    /// <summary>The ways in which shots hurt a target.</summary>
    /// <param name="isSquads">Whether the squad shoots, and not an enemy.</param>
    static List<Way> WhatHurts(Target kind, bool isSquads)
    {
        // The shooter is far away from the bursts.
        FieldShip shooter = isSquads ? Lead : Foes.Make(0, 900);
        var target = Make(kind, isSquads);
        List<Way> hurting = [];
        foreach (var way in Enum.GetValues<Way>())
        {
            // One target serves for all eight ways, so its hull, shield and hit count are set back
            // each time. Otherwise the damage of one way would be counted for the next.
            target.data.hp = Hull;
            target.data.hpmax = Hull;
            target.data.shield = 0;
            if (target is SetupObject thing)
                thing.m_HitCount = 0;
            Shoot(way, shooter, target);
            // Things that were set up may count a hit without losing hull, so either sign is
            // enough.
            if (target.data.hp < Hull || target is SetupObject { m_HitCount: > 0 })
                hurting.Add(way);
        }
        return hurting;
    }

    /// <param name="isSquads">Whether the squad will shoot at it, and not an enemy.</param>
    static FieldShip Make(Target kind, bool isSquads)
    {
        switch (kind)
        {
            case Target.Boss:
                return Foes.Make(0, 300, "Garland");
            case Target.Volunteer:
                return Foes.Make(0, 300, static it => it.IsVolunteer);
            case Target.Item:
                var item = Foes.Make(0, 300, static it => it.IsItem);
                // Foes.Make lets any enemy be aimed at and hurt. The item gets back what its row
                // says, or it would take hits like a common enemy.
                item.is_target_doing = item.data_enemy!.is_target;
                item.is_damage_doing = item.data_enemy.is_damage;
                return item;
            case Target.EnemyOutOfReach:
                var foe = Foes.Make(0, 300);
                foe.is_damage_doing = false;
                return foe;
            case Target.Turret:
                // The owner is the side that doesn't shoot: if the squad shoots, isSquads is true
                // and the thing is set up by an enemy.
                return Place(FUNCTION.BeamTarget, !isSquads, isReady: true);
            case Target.TurretThatStillFlies:
                return Place(FUNCTION.BeamTarget, !isSquads, isReady: false);
            case Target.Absorber:
                return Place(FUNCTION.HitAbsorbBombObject, !isSquads, isReady: true);
            case Target.Lead:
                return Lead;
            case Target.LeadThatStillArrives:
                Lead.is_intro = true;
                return Lead;
            case Target.Friend:
                return Bring(Battle.playerFriend!);
            case Target.CalledShip:
                // The called ship is summoned first, and only then read from the battle.
                Battle.mgrStage.SetPlayerSummon(600);
                return Bring(Battle.playerSummon!);
            case Target.Enemy:
                return Foes.Make(0, 300);
            default:
                throw new ArgumentOutOfRangeException(nameof(kind));
        }
    }

    /// <summary>
    /// Waits until the ship has arrived and only then moves it, so that its arrival can't carry it
    /// away from the place where the shot is aimed.
    /// </summary>
    static SummonPlayer Bring(SummonPlayer ship)
    {
        ship.SetActive(true);
        Until(() => !ship.is_intro, "It doesn't arrive.");
        ship.tran.Position = new Vector3(0, 0, 200);
        return ship;
    }

    /// <param name="isReady">Whether the thing has come to its place. Otherwise it still flies there.</param>
    static SetupObject Place(FUNCTION kind, bool isSquads, bool isReady)
    {
        // Farther than the thing flies during the test
        const float FarAway = 1e5f;
        var row = PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(it => it.Func == kind);
        var thing = SetUp(row, isSquads ? Lead : Foes.Make(0, 500), isReady ? 200 : FarAway);
        // Flies for at most 600 frames and stops as soon as the thing is in its battle step. If it
        // shall not be ready, the loop doesn't run at all.
        for (int left = 600; left > 0 && isReady && thing.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
            StepField(thing);
        return thing;
    }

    /// <summary>Lets a shot strike in one way from right before its target.</summary>
    static void Shoot(Way way, FieldShip shooter, FieldShip target)
    {
        // The squad shoots towards greater Z and enemies towards smaller. For a target at Z 300
        // the shot starts at 150 from the squad, or at 450 from an enemy.
        var place = target.GetTargetPos() + new Vector3(0, 0, shooter == Lead ? -150 : 150);
        var shot = way == Way.Beam ? ShowBeam(shooter, target, place) : Launch(way, shooter, target, place);
        for (int frame = 0; frame < 60 && shot.IsShown; frame++)
            StepField(target);
        // A shot that is still there after 60 frames is put away, so that it can't strike while
        // the next way is tested.
        shot.ActiveFalse();
    }

    static Bullet ShowBeam(FieldShip shooter, FieldShip target, Vector3 place)
    {
        const float Seconds = 0.5f,
            BetweenHits = 0.1f;
        // The kind of beam depends on the shooter's ship, as its charge beam is used.
        var beam = Battle.mgrBullet.GetBullet(BulletManager.ChargeBeamOf(shooter.data).Beam)!;
        beam.ShowBeam(
            shooter,
            shooter.tran,
            place,
            target.GetTargetPos() - place,
            AddShot("beam", speed: 0),
            beam.GetTime() + Seconds,
            BetweenHits,
            true
        );
        // Enemies don't aim at each other.
        beam.fieldTartget = shooter is Enemy && target is Enemy ? Lead : target;
        // For things and for enemies that the manager accepts, the aim of the display is set on
        // the target as well. For the lead and its friends it is left alone.
        if (target is SetupObject || Battle.mgrEnemy.CheckEnemy(target as Enemy))
            Battle.mgrUI.aim.targetEnemy = target;
        return beam;
    }

    static Bullet Launch(Way way, FieldShip shooter, FieldShip target, Vector3 place)
    {
        var shot = AddShot(
            way switch
            {
                Way.Tail => "tail",
                Way.Missile => "missile",
                _ => "beam",
            },
            speed: 600
        );
        // Only the lead fires through Fire. Enemies use FireBack, which needs to be told who
        // shoots.
        var bullet = (shooter == Lead ? Fire(shot) : FireBack(shooter, shot))!;
        // The shot is first moved and then turned, as the direction to the target depends on where
        // the shot is.
        bullet.tran.Position = place;
        bullet.tran.LookAt(target.GetTargetPos());
        (bullet.bomb_radius, bullet.m_Func) = way switch
        {
            Way.Bomb => (80, SKILLFUNCTION_DATA_LIST.FUNCTION.MissileBomb),
            Way.Scatter => (80, SKILLFUNCTION_DATA_LIST.FUNCTION.MissileShotGun),
            Way.Blast => (40, SKILLFUNCTION_DATA_LIST.FUNCTION.None),
            _ => (0, SKILLFUNCTION_DATA_LIST.FUNCTION.None),
        };
        // A shot that has hit nothing bursts behind its target.
        bullet.shot_degree = target.GetTargetPos().Z + (shooter == Lead ? 10 : -10);
        // Set for Blast alone. Bomb and Scatter have a radius too, but get their burst from their
        // function.
        bullet.m_IsOnlyHitBombRadius = way == Way.Blast;
        bullet.m_PiercingCnt = way == Way.Piercing ? 1 : 0;
        return bullet;
    }

    /// <summary>
    /// The same new row goes into the table and into the shot, so a lookup by the id finds what the
    /// shot carries. All shots have a power rate of 1 and differ in model and speed.
    /// </summary>
    static SHOT_DATA AddShot(string model, float speed) =>
        new()
        {
            data = PLAY_DATA.ins.dataSkill.dic[Skill] =
                new SKILL_DATA
                {
                    id = Skill,
                    model = model,
                    speed = speed,
                    rate_power = 1,
                },
        };

    /// <summary>Flies on for a frame in which nothing moves but shots and things in the field.</summary>
    static void StepField(FieldShip target)
    {
        // With is_play off, Step leaves out the usual course of the battle. The things in the
        // field and the collisions of a player's ship that has arrived are therefore moved on by
        // hand afterwards, things first.
        Battle.is_play = false;
        Step();
        Battle.mgrObject.ResetList();
        Battle.mgrObject.ObjectUpdate();
        if (target is Player { is_intro: false } ship)
            ship.UpdateCollision();
    }
}

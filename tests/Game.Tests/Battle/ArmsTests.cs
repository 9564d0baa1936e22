using System.Numerics;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>Fires all shots of the game's tables at all that they can hit, in a battle where nothing else moves.</summary>
public sealed class ArmsTests : BattleRig
{
    public ArmsTests()
    {
        Open();
        Battle.is_play = Lead.is_intro = false;
        Lead.tran.Position = new Vector3(0, 0, 70);
        TakeShieldOfLead(hull: 1e6f);
    }

    static IEnumerable<SKILL_DATA> Shots =>
        PLAY_DATA
            .ins.dataSkill.dic.Values.Where(static it => it is { speed: > 0, rate_power: > 0 } && Flies(it))
            .DistinctBy(static it => (it.model, it.Damage_Armor_Type));

    static float Health(FieldShip ship) => ship.data.hp + ship.data.shield;

    /// <summary>Lets a shot fly at a target from in front of it.</summary>
    static void Fly(Bullet bullet, FieldShip target)
    {
        bullet.tran.Position = target.GetTargetPos() with
        {
            Z = target.GetTargetPos().Z + (bullet.is_player ? -80 : 80),
        };
        bullet.tran.LookAt(target.GetTargetPos());
        bullet.rot_cur = bullet.rot_dir = bullet.tran.LocalRotation;
        // The shot flies straight, whichever path it has drawn.
        bullet.index_point = -1;
        for (int frame = 0; frame < 120 && bullet.cap_col.Enabled; frame++)
        {
            Battle.is_play = false;
            Step();
            Battle.mgrObject.ObjectUpdate();
            Lead.UpdateCollision();
        }
    }

    /// <summary>Lets a shot strike its target, and tells what is wrong with that.</summary>
    /// <param name="own">Ships of the shooter's side, which must stay unhurt.</param>
    static IEnumerable<string> FaultsOf(SKILL_DATA shot, Bullet? bullet, FieldShip target, params FieldShip[] own)
    {
        if (bullet is null)
        {
            yield return $"{shot.name} isn't there.";
            yield break;
        }
        target.data.hp = target.data.hpmax;
        target.data.shield = 0;
        float whole = Health(target);
        float[] unhurt = [.. own.Select(Health)];
        Fly(bullet, target);
        if (!(Health(target) < whole))
            yield return $"{shot.name} ({shot.model}) spares {target.Name}.";
        if (!unhurt.SequenceEqual(own.Select(Health)))
            yield return $"{shot.name} ({shot.model}) hurts its own side.";
    }

    [Fact]
    public void Every_shot_of_the_squad_hurts_every_enemy()
    {
        var foe = Foes.Make(0, 300);
        var great = Foes.Make(0, 700, "Garland");
        var thing = Battle.mgrObject.GetSetupObject();
        List<string> faults = [];
        foreach (var shot in Shots)
        foreach (var target in (FieldShip[])[foe, great, thing])
        {
            thing.Hide();
            if (target == thing)
                Place(thing, foe);
            faults.AddRange(FaultsOf(shot, Fire(new() { data = shot }, target), target, Lead));
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Every_shot_of_the_enemies_hurts_the_lead_ship_and_what_it_has_set_up()
    {
        Enemy foe = Foes.Make(0, 300),
            other = Foes.Make(0, 110);
        var thing = Battle.mgrObject.GetSetupObject();
        List<string> faults = [];
        foreach (var shot in Shots)
        foreach (var target in (FieldShip[])[Lead, thing])
        {
            thing.Hide();
            if (target == thing)
                Place(thing, Lead);
            faults.AddRange(FaultsOf(shot, FireBack(foe, new() { data = shot }, target), target, foe, other));
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Shots_of_the_squad_arrive_at_once()
    {
        foreach (var shot in FlyingShots.Where(static it => !IsOfEnemies(it) && !IsOfBarrage(it)))
            AssertSpeed(shot, least: 1000, most: 1400);
    }

    [Fact]
    public void Shots_of_enemies_are_slow_enough_to_be_seen_and_evaded()
    {
        foreach (var shot in FlyingShots.Where(static it => IsOfEnemies(it) && !IsOfBarrage(it)))
        {
            // A wall of shots spreads faster than it comes.
            AssertSpeed(shot, least: 150, most: 320);
            Assert.True(SpeedsOf(shot)[^1] <= 260, $"{shot.id} {shot.name} comes too fast.");
        }
    }

    static void AssertSpeed(SKILL_DATA shot, float least, float most)
    {
        float[] speeds = SpeedsOf(shot);
        Assert.True(
            speeds.All(it => it >= least && it <= most),
            $"{shot.id} {shot.name} flies at {string.Join(", ", speeds)}."
        );
    }

    /// <summary>The player reads a barrage by the crosshair that closes while a shot falls.</summary>
    [Fact]
    public void Each_shot_of_a_barrage_arrives_before_the_next_is_fired()
    {
        // The distance in metres at which bosses fly from the squad.
        const float Farthest = 350;
        foreach (var shot in FlyingShots.Where(IsOfBarrage))
            Assert.True(shot.speed * shot.delay >= Farthest, $"{shot.id} {shot.name} comes too late.");
    }

    /// <summary>All shots but those that lie in the way for a while.</summary>
    static IEnumerable<SKILL_DATA> FlyingShots =>
        PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it is { speed: > 0, view_time: < 2 } && Flies(it));

    /// <summary>Whether a row is a shot that flies. Charged beams stand, and only turn with their speed.</summary>
    static bool Flies(SKILL_DATA row) => row.model is not ("0" or "" or "beam_line");

    static bool IsOfBarrage(SKILL_DATA shot) =>
        PLAY_DATA.ins.dataSkillFnc.dic.GetValueOrDefault(shot.function_id)?.Func == FUNCTION.ConcentratedAttack;

    static bool IsOfEnemies(SKILL_DATA shot)
    {
        bool isGun = shot.id is > 8000 and < 8100;
        bool isTurretOfBoss = shot.id is >= 8102 and <= 8104;
        bool isPattern = shot.id is > 8200 and < 9100 or > 9200 and < 9400;
        return (isGun || isTurretOfBoss || isPattern) && !IsOfVolunteers(shot);
    }

    /// <summary>Whether enemies fire the shot that fly along with the squad.</summary>
    static bool IsOfVolunteers(SKILL_DATA shot) =>
        PLAY_DATA
            .ins.dataEnemy.dicData.Values.SelectMany(static it => it.Values)
            .Any(it => it.IsVolunteer && it.normal_skill == shot.id);

    /// <summary>The speed of a shot at its start and at each point of its path.</summary>
    static float[] SpeedsOf(SKILL_DATA shot)
    {
        var path = PLAY_DATA.ins.dataMovePoint.dic.GetValueOrDefault(Math.Abs(shot.point))?.data ?? [];
        return [shot.speed, .. path.Select(it => it.speed * shot.speed)];
    }

    /// <summary>Sets up a thing that only stands there, and waits until it has unfolded.</summary>
    static void Place(SetupObject thing, ShipSkill owner)
    {
        thing.Hide();
        thing.SetData(ThingToAimAt, owner, len: 25, org_skill: -1);
        for (int left = 600; left > 0 && thing.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
        {
            Battle.is_play = false;
            Step();
            Battle.mgrObject.ObjectUpdate();
            Battle.mgrObject.ResetList();
        }
    }
}

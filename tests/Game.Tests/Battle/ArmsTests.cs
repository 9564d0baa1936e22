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
        Lead.data.hp = 1e6f;
        Lead.data.hpmax = 1e6f;
        Lead.data.shield = 0;
    }

    static IEnumerable<SKILL_DATA> Shots =>
        PLAY_DATA
            .ins.dataSkill.dic.Values.Where(static it => it is { speed: > 0, rate_power: > 0, model: not ("0" or "") })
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

    static string? Fault(SKILL_DATA shot, Bullet? bullet, FieldShip target, params FieldShip[] own)
    {
        if (bullet is null)
            return $"{shot.name} isn't there.";
        target.data.hp = target.data.hpmax;
        target.data.shield = 0;
        float[] before = [Health(target), .. own.Select(Health)];
        Fly(bullet, target);
        float[] after = [Health(target), .. own.Select(Health)];
        return !(after[0] < before[0]) ? $"{shot.name} ({shot.model}) spares {target.Name}: {before[0]}, {after[0]}"
            : !before.Skip(1).SequenceEqual(after.Skip(1)) ? $"{shot.name} ({shot.model}) hurts its own side."
            : null;
    }

    [Fact]
    public void Every_shot_of_the_squad_hurts_every_enemy()
    {
        var foe = Foes.Make(0, 300);
        var great = Foes.Make(0, 700, "Garland");
        var thing = Battle.mgrObject.GetSetupObject();
        List<string?> faults = [];
        foreach (var shot in Shots)
        foreach (var target in (FieldShip[])[foe, great, thing])
        {
            thing.Hide();
            if (target == thing)
                Place(thing, foe);
            var bullet = Battle.mgrBullet.ShotPlayerBullet(
                Lead,
                Lead.data,
                new SHOT_DATA { data = shot },
                target,
                false,
                0,
                true,
                Lead.tran
            );
            faults.Add(Fault(shot, bullet, target, Lead));
        }
        Assert.True(faults.TrueForAll(static it => it is null), string.Join('\n', faults.OfType<string>()));
    }

    [Fact]
    public void Every_shot_of_the_enemies_hurts_the_lead_ship_and_what_it_has_set_up()
    {
        Enemy foe = Foes.Make(0, 300),
            other = Foes.Make(0, 110);
        var thing = Battle.mgrObject.GetSetupObject();
        List<string?> faults = [];
        foreach (var shot in Shots)
        foreach (var target in (FieldShip[])[Lead, thing])
        {
            thing.Hide();
            if (target == thing)
                Place(thing, Lead);
            var bullet = Battle.mgrBullet.ShotEnemyBullet(
                foe,
                foe.data,
                new SHOT_DATA { data = shot },
                1,
                target,
                0,
                foe.tran
            );
            faults.Add(Fault(shot, bullet, target, foe, other));
        }
        Assert.True(faults.TrueForAll(static it => it is null), string.Join('\n', faults.OfType<string>()));
    }

    /// <summary>Shots of enemies are slow enough to be seen and evaded; those of the squad arrive at once.</summary>
    [Fact]
    public void Every_shot_flies_as_fast_as_its_side_may()
    {
        var data = PLAY_DATA.ins;
        var friends = data
            .dataEnemy.dicData.Values.SelectMany(static it => it.Values)
            .Where(static it => it.Type_enemy == Helper)
            .Select(static it => it.normal_skill)
            .ToHashSet();
        List<string> faults = [];
        foreach (var shot in data.dataSkill.dic.Values)
        {
            // Shots that lie in the way for a while don't fly.
            if (shot is not { speed: > 0, view_time: < 2, model: not ("0" or "") })
                continue;
            // The player reads a barrage by the crosshair that closes while a shot falls, so each must arrive before the next is
            // fired.
            if (data.dataSkillFnc.dic.GetValueOrDefault(shot.function_id)?.Func == FUNCTION.ConcentratedAttack)
            {
                if (shot.speed * shot.delay < Farthest)
                    faults.Add($"{shot.id} {shot.name}: {shot.speed} every {shot.delay} s");
                continue;
            }
            // Among the things that are set up, turrets 2 to 4 are those of bosses.
            bool isEnemys =
                shot.id is > 8000 and < 8100 or >= 8102 and <= 8104 or > 8200 and < 9100 or > 9200 and < 9400
                && !friends.Contains(shot.id);
            var way = data.dataMovePoint.dic.GetValueOrDefault(Math.Abs(shot.point))?.data ?? [];
            float[] speeds = [shot.speed, .. way.Select(it => it.speed * shot.speed)];
            // A wall of shots spreads faster than it comes.
            bool isReadable = speeds.All(static it => it is >= 150 and <= 320) && speeds[^1] <= 260;
            if (isEnemys ? !isReadable : speeds.Any(static it => it is < 1000 or > 1400))
                faults.Add($"{shot.id} {shot.name}: {string.Join(' ', speeds)}");
        }
        Assert.Empty(faults);
    }

    // The kind of enemy that flies along with the squad.
    const int Helper = 2;

    // The distance in metres at which bosses fly from the squad.
    const float Farthest = 350;

    /// <summary>Sets up a thing that only stands there, and waits until it has unfolded.</summary>
    static void Place(SetupObject thing, ShipSkill owner)
    {
        thing.Hide();
        thing.SetData(PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(static it => it.Is_target), owner, 25, -1);
        for (int left = 600; left > 0 && thing.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
        {
            Battle.is_play = false;
            Step();
            Battle.mgrObject.ObjectUpdate();
            Battle.mgrObject.ResetList();
        }
    }
}

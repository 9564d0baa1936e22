using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>A battle that stands still but for the shots of a test: nothing else moves or fires.</summary>
public abstract class ShotTest : BattleRig
{
    // Skills of the tests
    protected const int Gun = 990001;
    protected const int Missile = 990002;

    /// <summary>The metres that a shot of the gun flies in a second.</summary>
    protected const float SpeedOfGun = 1000;

    protected ShotTest()
    {
        Open();
        Battle.is_play = false;
        Lead.tran.Position = Vector3.Zero;
        Lead.is_intro = false;
        AddSkill(Gun, "beam", SpeedOfGun);
        AddSkill(Missile, "missile", speed: 600).dis_follow = 20;
    }

    protected static BulletManager Bullets => Battle.mgrBullet;

    protected static SKILL_DATA AddSkill(int id, string model, float speed) =>
        PLAY_DATA.ins.dataSkill.dic[id] = new SKILL_DATA
        {
            id = id,
            model = model,
            speed = speed,
            delay = 1,
            rate_power = 1,
            type = 2,
        };

    protected static SHOT_DATA Shot(int skill) => new() { data = PLAY_DATA.ins.dataSkill.dic[skill] };

    /// <summary>Fires a shot of the lead straight at a target.</summary>
    protected static Bullet FireAt(FieldShip target, int skill)
    {
        var bullet = Fire(Shot(skill))!;
        bullet.tran.LookAt(target.GetTargetPos());
        return bullet;
    }

    protected static Bullet FireBack(Enemy from, int skill) => FireBack(from, Shot(skill))!;

    /// <summary>Flies on until something is so, and fails if it takes longer than the seconds.</summary>
    protected static void Fly(Func<bool> isOver, string failure, float seconds) =>
        Until(
            () =>
            {
                Battle.is_play = false;
                return isOver();
            },
            failure,
            seconds
        );
}

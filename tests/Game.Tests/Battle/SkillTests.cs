using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

public sealed class SkillTests : BattleRig
{
    [Fact]
    public void Guns_fire_in_bursts_and_pause_between_them()
    {
        Open();
        var gun = Gun(delay: 0.1f, count: 3, pause: 1);
        Assert.Equal([0.1, 0.2, 0.3, 1.3, 1.4, 1.5, 2.5], Shots(gun, 2.55f));
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(4, 3)]
    [InlineData(2, 5)]
    public void Each_burst_misses_as_often_as_its_skill_says(int count, int misses)
    {
        Open();
        var gun = Gun(delay: 0.05f, count, pause: 0.1f);
        gun.data!.count_miss = misses;
        int missed = 0,
            fired = 0;
        while (fired < count * 10)
            if (Shots(gun, 0.02f).Length > 0)
            {
                fired++;
                // It is marked for the next shot.
                missed += gun.is_miss ? 1 : 0;
            }
        Assert.Equal(Math.Min(misses, count) * 10, missed);
    }

    static SHOT_DATA Gun(float delay, int count, float pause)
    {
        var gun = new SHOT_DATA
        {
            data = new()
            {
                id = 1,
                model = "beam",
                type = 2,
                speed = 1000,
                delay = delay,
                count = count,
                delay2 = pause,
            },
        };
        Lead.shotData.Clear();
        Lead.shotData.Add(gun);
        gun.Init(Lead.GetTime());
        return gun;
    }

    static double[] Shots(SHOT_DATA gun, float seconds)
    {
        List<double> times = [];
        double start = Lead.GetTime();
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Step();
            double next = gun.shot_time;
            Battle.mgrEnemy.is_enemy_in_screen = true;
            Lead.UpdateBulletShot(Lead.data, null, -1, null);
            if (gun.shot_time != next)
                times.Add(Math.Round(Lead.GetTime() - start, 1));
        }
        return [.. times];
    }
}

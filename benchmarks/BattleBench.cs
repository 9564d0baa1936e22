using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>The largest battle that the tables allow, and one ten times as large, without drawing.</summary>
static class BattleBench
{
    const float Frame = 1 / 60f;

    public const int Enemies = 80;

    const int Bullets = 500,
        Effects = 200;

    public static void Run()
    {
        World.Reset();
        double empty = Figure.Median(1000, static () => World.Step(Frame));
        Open();
        Measure("the largest battle", 1, empty, 1);
        Measure("ten times as large", 10, empty, 6);
        World.Reset();
    }

    /// <summary>A battle that goes on, without a sound.</summary>
    public static void Open()
    {
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_PLAY);
        while (PlayManager.ins is not { is_play: true })
        {
            Background.Wait(TimeSpan.FromSeconds(30));
            World.Step(Frame);
        }
        // Sounds are mixed in a thread of their own, and without a loudspeaker in this one.
        SoundManager.Instance.SetSoundVolume(0);
        SoundManager.Instance.SetBGMVolume(0);
    }

    static PlayManager Battle => PlayManager.ins;

    static void Measure(string name, int times, double empty, double limit)
    {
        Fill(Enemies * times);
        // Until each bullet of the pools has flown.
        for (int i = 0; i < 1800; i++)
            Step(times);
        double time = Figure.Median(600, () => Step(times));
        Figure.Tell($"{name}, a frame", time - empty, limit, "ms");
        Figure.Tell($"{name}, garbage a frame", Garbage(times), 0, "B");
    }

    /// <summary>That of the middle frame, as with the time: in others a wave arrives, or something is aimed at.</summary>
    static double Garbage(int times)
    {
        var frames = new long[600];
        for (int i = 0; i < frames.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Step(times);
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(frames);
        return frames[frames.Length / 2];
    }

    /// <summary>Enemies that hang in the field and never fall.</summary>
    public static void Fill(int enemies)
    {
        var row = PLAY_DATA.ins.groupEnemy.Values.First(static it => it.model == "Mite");
        while (Battle.mgrEnemy.list.Count(static it => it.obj.IsActive) < enemies)
        {
            var enemy = Battle.mgrEnemy.GetEnemy(row.model)!;
            enemy.Show(row, new SHOW_ENEMY_DATA(), false);
            enemy.actType = Enemy.ACT.BATTLE;
            (enemy.is_damage_doing, enemy.is_target_doing, enemy.is_intro) = (true, true, false);
            enemy.data.hp = enemy.data.hpmax = float.MaxValue;
            enemy.tran.Position = Somewhere();
        }
    }

    static Vector3 Somewhere()
    {
        ref var dice = ref PlayManager.Dice;
        return new Vector3(dice.Between(-100, 100), dice.Between(-10, 10), dice.Between(200, 1000));
    }

    static readonly SHOT_DATA shot = new()
    {
        data = new SKILL_DATA { model = "beam", speed = 600 },
    };

    /// <summary>A frame in which new shots and explosions take the place of those that are over.</summary>
    public static void Step(int times)
    {
        var (lead, enemies) = (Battle.player!, Battle.mgrEnemy.list);
        (lead.data.hp, Battle.is_play) = (lead.data.hpmax, true);
        foreach (var enemy in enemies)
            // Otherwise they would leave after a while.
            if (enemy.tran.Position.Z < 200)
                enemy.tran.Position = Somewhere();
        // They live for about two seconds.
        for (int i = 0; i < Bullets * times / 120; i++)
            if (i % 2 == 0)
                Battle.mgrBullet.ShotPlayerBullet(lead, lead.data, shot, null, true, 0, true, null);
            else
                Battle.mgrBullet.ShotEnemyBullet(enemies[i], enemies[i].data, shot, 1, null, 0, null);
        for (int i = 0; i < Effects * times / 72; i++)
            Battle.mgrEffect.ShowEffectBundle(i % 4 == 0 ? "EffectExplosion" : "EffectHitWhite", Somewhere());
        World.Step(Frame);
    }
}

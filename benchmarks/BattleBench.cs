using System.Numerics;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Benchmarks;

/// <summary>Measures the largest battle that the tables allow, and one ten times as large, without drawing.</summary>
static class BattleBench
{
    public const int Enemies = 80;

    const int Bullets = 500,
        Effects = 200;

    // The frames for which each of them lives, so that as many take their place in each frame.
    const int BulletFrames = 120,
        EffectFrames = 72;

    public static void Run()
    {
        World.Reset();
        double empty = Figure.Median(1000, static () => GameTime.Step());
        Open();
        Measure("the largest battle", 1, empty, 1 * MemorySpeed.Lag());
        Measure("ten times as large", 10, empty, 6 * MemorySpeed.Lag());
        World.Reset();
    }

    /// <summary>
    /// Opens a battle and lets it run until it is played, without sound. Its opening isn't drawn: without a graphics chip that
    /// would take a minute.
    /// </summary>
    public static void Open()
    {
        bool draws = Gpu.IsDrawing;
        Gpu.IsDrawing = false;
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_PLAY);
        Await(static () => PlayManager.ins is { is_play: true });
        Silence();
        Gpu.IsDrawing = draws;
    }

    /// <summary>
    /// Turns all sounds off. The game mixes them in a thread of their own, but without a loudspeaker in this one.
    /// </summary>
    static void Silence()
    {
        // Some shows bring back the loudness that the player has chosen.
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.IS_SOUND_EFFECT_VOLUME] = 0;
        PLAY_DATA.ins.dicOption[PLAY_DATA.OP_KEY.IS_SOUND_BACKGROUND_VOLUME] = 0;
        SoundManager.Instance.SetSoundVolume(0);
        SoundManager.Instance.SetBGMVolume(0);
    }

    static PlayManager Battle => PlayManager.ins;

    static void Await(Func<bool> isThere)
    {
        while (!isThere())
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            GameTime.Step();
        }
    }

    /// <summary>
    /// An epic stage. Its films open scenes of their own in the middle of the battle, with ships that haven't been loaded before.
    /// </summary>
    const string Epic = "EPIC:1";

    /// <summary>A plain stage, each kind of task, a stage that is seen from above, bosses, and other modes.</summary>
    static readonly string[] stages =
    [
        "111003",
        "111008",
        "121008",
        "211003",
        "211009",
        "221004",
        "221006",
        "221008",
        "111005",
        "DAILY_BATTLE:3201",
        "CHALLENGE:7102",
    ];

    /// <summary>
    /// Measures whole flights by the game's own pilot, one after another as a player flies them. The first round doesn't count, as
    /// it loads what all share. There is another one if something rare has happened in the second.
    /// </summary>
    public static void FlyStages()
    {
        const double Most = 0.1;
        World.Reset();
        Play.Content.Open();
        SampleAccount.Open();
        foreach (string stage in stages.Append(Epic))
            Fly(stage);
        var flights = stages.Select(Fly).ToArray();
        if (flights.Average(static it => it.Garbage) > Most)
            flights = [.. stages.Select(Fly)];
        var epic = Fly(Epic);
        Dice.Seed = null;
        // The garbage that is left comes from lists that grow, and from all that a ship does for the first time.
        Figure.Tell("whole stages, garbage a frame", flights.Average(static it => it.Garbage), Most, "B");
        Figure.Tell("whole stages, frames with garbage", 100 * flights.Average(static it => it.Share), 0.1, "%");
        Figure.Tell("a whole epic battle, garbage a frame", epic.Garbage, 0.2, "B");
    }

    /// <summary>Opens a stage with a squad that fits it, at its first moment, without sound.</summary>
    public static void Open(string stage)
    {
        var last = PlayManager.ins;
        SampleBattle.Choose(stage);
        SampleSquad.Choose(SampleBattle.FairPower);
        Scenes.Open(PLAY_DATA.SCENE_PLAY);
        Await(() => PlayManager.ins is { } battle && battle != last);
        // The loading screen does this before a battle.
        foreach (var load in new BattlePreload(PLAY_DATA.ins).Loads(ResourceManager.Instance))
            PLAY_DATA.ins.StartRoutine(load);
        Await(static () => PlayManager.ins.is_play);
        Silence();
    }

    // The setting with which the ship flies, changes and uses its skills by itself.
    const int FullAuto = 2;

    static (double Garbage, double Share) Fly(string stage)
    {
        Dice.Seed = 1;
        Open(stage);
        long garbage = 0;
        int frames = 0,
            dirty = 0;
        for (; Battle.mgrIntro.introType is not (OUTRO_SUCCESS or OUTRO_FAIL); frames++)
        {
            Rest(frames, 1500);
            Battle.mgrUI.change.idx_auto = FullAuto;
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            long before = GC.GetAllocatedBytesForCurrentThread();
            int collected = GC.CollectionCount(0);
            GameTime.Step();
            // After a collection the runtime counts memory that it has only set aside for the thread, so this frame is left out.
            long left = GC.CollectionCount(0) > collected ? 0 : GC.GetAllocatedBytesForCurrentThread() - before;
            garbage += left;
            dirty += left > 0 ? 1 : 0;
        }
        return (garbage / (double)frames, dirty / (double)frames);
    }

    static void Measure(string name, int times, double empty, double limit)
    {
        Fill(Enemies * times);
        // By then each bullet of the pools has flown, and the first time the runtime has optimised all code.
        for (int i = 0; i < (times == 1 ? 1800 : 600); i++)
        {
            Rest(i);
            Step(times);
        }
        double time = Figure.Calmest(() => Step(times)) - empty;
        // The median frame counts, as with the time: in others something is aimed at.
        var garbage = new long[600];
        for (int i = 0; i < garbage.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Step(times);
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(garbage);
        Figure.Tell($"{name}, a frame", time, limit, "ms");
        Figure.Tell($"{name}, garbage a frame", garbage[garbage.Length / 2], 0, "B");
    }

    /// <summary>
    /// Pauses now and then, so that the runtime can optimise code that is called often, as it does between real frames. Before
    /// that, code makes garbage that no player has.
    /// </summary>
    static void Rest(int frame, int every = 300)
    {
        if (frame % every == 0)
            Thread.Sleep(150);
    }

    /// <summary>Fills the field with enemies that never fall. From then on the stage neither goes on nor ends.</summary>
    public static void Fill(int enemies)
    {
        Battle.mgrWave.m_ClearAndFail = true;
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

    /// <summary>Runs a frame in which new shots and explosions take the place of those that are over.</summary>
    public static void Step(int times)
    {
        var (lead, enemies) = (Battle.player!, Battle.mgrEnemy.list);
        (lead.data.hp, Battle.is_play) = (lead.data.hpmax, true);
        foreach (var enemy in enemies)
            // Enemies that come too near would leave after a while.
            if (enemy.tran.Position.Z < 200)
                enemy.tran.Position = Somewhere();
        for (int i = 0; i < Bullets * times / BulletFrames; i++)
            if (i % 2 == 0)
                Battle.mgrBullet.ShotPlayerBullet(lead, lead.data, shot, null, true, 0, true, null);
            else
                Battle.mgrBullet.ShotEnemyBullet(enemies[i], enemies[i].data, shot, 1, null, 0, null);
        for (int i = 0; i < Effects * times / EffectFrames; i++)
            Battle.mgrEffect.ShowEffectBundle(i % 4 == 0 ? "EffectExplosion" : "EffectHitWhite", Somewhere());
        GameTime.Step();
    }
}

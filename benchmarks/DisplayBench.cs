using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures the display of a battle in the thick of a fight, by frames with it and without it.</summary>
static class DisplayBench
{
    const int Markers = 60,
        Numbers = 150;

    public static void Run()
    {
        World.Reset();
        using var window = new Window("Benchmarks", 360, 640, offscreen: true);
        BattleBench.Open();
        BattleBench.Fill(Markers);
        // The first picture makes what all later ones share.
        Draw();
        Gpu.IsDrawing = false;
        Figure.Warm(Step);
        double with = Figure.Calmest(Step);
        double garbage = Garbage();
        // Both pictures show the same moment, as a battle hardly draws two frames alike.
        int calls = Draw();
        Battle.mgrUI.canvasFront.SetActive(false);
        Battle.mgrUI.canvasFrontMove.SetActive(false);
        calls -= Draw();
        double without = Figure.Calmest(Fly);
        Figure.Tell("the display of a battle, a frame", with - without, 0.5, "ms");
        Figure.Tell("the display of a battle, garbage a frame", garbage, 0, "B");
        Figure.TellCalls("the display of a battle", calls, 10);
        World.Reset();
    }

    static int turn;

    /// <summary>
    /// The garbage of a frame in the quietest of twenty seconds. In others the battle loads what it hasn't needed before.
    /// </summary>
    static double Garbage()
    {
        long least = long.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int frame = 0; frame < 60; frame++)
                Step();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least / 60.0;
    }

    static PlayManager Battle => PlayManager.ins;

    static void Step()
    {
        var numbers = Battle.mgrUI.damageManger;
        int shown = 0;
        foreach (var it in numbers.damgeObjects)
            shown += it.obj.IsActive ? 1 : 0;
        var enemies = Battle.mgrEnemy.list;
        for (; shown < Numbers; shown++)
            numbers.SetDamage(
                100 + turn % 900,
                enemies[turn++ % enemies.Count],
                DAMAGE_ARMOR_TYPE.Light_Armor,
                null,
                false,
                DAMAGE_FONT_TYPE.Damage
            );
        Fly();
    }

    /// <summary>Runs a frame in which all enemies are damaged, each time to another degree.</summary>
    static void Fly()
    {
        var lead = Battle.player!;
        (lead.data.hp, Battle.is_play) = (lead.data.hpmax, true);
        foreach (var it in Battle.mgrEnemy.list)
            it.data.hp = it.data.hpmax * (0.3f + 0.4f * ((turn + it.data.id) % 100) / 100);
        GameTime.Step();
        CanvasPainter.Rebuild();
    }

    static int Draw()
    {
        // The first picture after a change also draws the reflections anew, so the second one counts.
        FrameDrawer.DrawFrame();
        FrameDrawer.DrawFrame();
        return Gpu.DrawCalls;
    }
}

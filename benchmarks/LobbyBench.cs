using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>What the main menu costs while nobody touches it.</summary>
static class LobbyBench
{
    const float Frame = 1 / 60f;

    // Short enough that the ship does not begin to show itself.
    const int Frames = 400;

    public static void Run()
    {
        World.Reset();
        Mixer.Output = new Unheard();
        Play.Content.Open();
        Play.Content.Start("02_LOBBY");
        // The hangar and the ship come, and the figures have counted up.
        for (int i = 0; i < Frames; i++)
        {
            World.Step(Frame);
            Thread.Sleep(1);
        }
        // Without a loudspeaker the music would be unpacked here, and not on the thread of its own.
        SoundManager.Instance.SetBGMVolume(0);
        World.Step(Frame);
        double time = Figure.Median(Frames, static () => World.Step(Frame));
        Figure.Tell("the idle lobby, a frame without drawing", time, 3, "ms");
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
            World.Step(Frame);
        double garbage = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
        // A few texts change, such as the time to the next fuel.
        Figure.Tell("the idle lobby without music, garbage a frame", garbage, 4, "B");
        World.Reset();
    }

    /// <summary>A player's music is decoded in the sound device's thread, and not in the game's.</summary>
    sealed class Unheard : ISoundOutput
    {
        public void Step(float seconds) { }
    }
}

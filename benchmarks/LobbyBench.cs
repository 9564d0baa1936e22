using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures the main menu while nobody touches it.</summary>
static class LobbyBench
{
    // Short enough that the ship does not begin to show itself.
    const int Frames = 400;

    public static void Run()
    {
        // Without the music, which is unpacked in a thread of its own if there are loudspeakers.
        Open();
        // The hangar and the ship come, and the figures have counted up. The runtime gets the time to compile what is called often:
        // until then, clocks leave garbage.
        for (int i = 0; i < Frames; i++)
        {
            Step();
            Thread.Sleep(4);
        }
        double time = Figure.Median(Frames, Step);
        Figure.Tell("the idle lobby, a frame without drawing", time, 3, "ms");
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
            Step();
        double garbage = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
        Figure.Tell("the idle lobby without music, garbage a frame", garbage, 0, "B");
        World.Reset();
    }

    /// <summary>Opens the lobby with a filled account, and waits until its screens have settled.</summary>
    public static LobbyManager Open()
    {
        World.Reset();
        Mixer.Output = new Unheard();
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_LOBBY);
        // The scene is read beside the game.
        for (int i = 0; i < 60 || LobbyManager.ins == null; i++)
        {
            GameTime.Step();
            Thread.Sleep(1);
        }
        SoundManager.Instance.SetBGMVolume(0);
        return LobbyManager.ins;
    }

    /// <summary>
    /// Clears the whole campaign, as the server would tell it. Without open chapters the lobby can't lead back to a stage.
    /// </summary>
    public static void ClearCampaign()
    {
        foreach (var (chapter, stages) in PLAY_DATA.ins.dataStage.dicGroup)
        {
            PLAY_DATA.ins.m_StageGroupData[chapter] = new() { NextResetTime = DateTime.MaxValue };
            NetworkManager.ins.userData.StageGroupStateList[$"{chapter}"] = new()
            {
                LastStageRecordID = $"{stages[^1].Id}",
            };
        }
    }

    // The server's time.
    static DateTime now = DateTime.UtcNow;

    /// <summary>Runs a frame. The server's clock goes by the frames, so that the times on the menu run.</summary>
    static void Step()
    {
        now = now.AddSeconds(GameTime.Frame);
        (NetworkManager.ins.ServerTime, NetworkManager.ins.SetTime) = (now, DateTime.UtcNow);
        GameTime.Step();
    }

    /// <summary>
    /// A silent sound output. For players the music is decoded in the thread of the sound device, so it doesn't count here.
    /// </summary>
    public sealed class Unheard : ISoundOutput
    {
        public void Step(float seconds) { }
    }
}

using static SDL.SDL3;

namespace Vimra.Engine.Tests;

/// <summary>The loudspeakers of the system.</summary>
public sealed class SoundDeviceTests : EngineTest
{
    /// <summary>
    /// The loudspeakers write what they play to a file. The first ones take nothing for seconds, as if their server had gone.
    /// </summary>
    [Fact]
    public void Sound_comes_back_with_the_sound_server()
    {
        string played = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, played);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, "150");
        try
        {
            using var device = new SoundDevice();
            SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, "1");
            // A tenth of a second of sound.
            for (int i = 0; new FileInfo(played).Length < Mixer.Rate * 2 * sizeof(float) / 10; i++)
            {
                Assert.True(i < 2000, "The game stays silent.");
                Thread.Sleep(10);
                Step();
            }
        }
        finally
        {
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
            SDL_ResetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE);
            SDL_ResetHint(SDL_HINT_AUDIO_DISK_TIMESCALE);
            File.Delete(played);
        }
    }
}

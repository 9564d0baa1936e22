using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vimra.Engine;

/// <summary>The loudspeakers. Without any the game is silent, and goes on.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    // So far ahead that a garbage collection leaves no hole.
    const int AheadFrames = 60 * Mixer.Rate / 1000;

    readonly SDL_AudioStream* stream;
    readonly Thread? thread;
    volatile bool isRunning = true;

    public SoundDevice()
    {
        QuietAlsa();
        var wanted = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Mixer.Rate,
        };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wanted, null, 0);
        if (stream == null)
        {
            Log.Info("There is no sound device: the game is silent.");
            return;
        }
        Mixer.HasDevice = true;
        thread = new Thread(Run)
        {
            IsBackground = true,
            Priority = ThreadPriority.Highest,
            Name = "Sound",
        };
        thread.Start();
        SDL_ResumeAudioStreamDevice(stream);
    }

    public void Dispose()
    {
        isRunning = false;
        thread?.Join();
        Mixer.HasDevice = false;
        if (stream != null)
            SDL_DestroyAudioStream(stream);
    }

    void Run()
    {
        float[] block = new float[Mixer.Block];
        while (isRunning)
        {
            while (SDL_GetAudioStreamQueued(stream) < AheadFrames * 8)
            {
                Mixer.Mix(block);
                fixed (float* from = block)
                    if (!SDL_PutAudioStreamData(stream, (nint)from, block.Length * 4))
                        return;
            }
            Thread.Sleep(5);
        }
    }

    /// <summary>Linux's sound library writes pages of errors where there is no card.</summary>
    static void QuietAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library))
            return;
        if (NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<nint, int>)set)((nint)(delegate* unmanaged[Cdecl]<void>)&SayNothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void SayNothing() { }
}

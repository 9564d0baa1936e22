using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vimra.Engine;

/// <summary>
/// The loudspeakers, fed by a thread of their own. Without any the game is silent and goes on, and it is heard as soon as some
/// are plugged in. When the player changes them, the sound moves along. On Linux it also comes back after a restart of the sound
/// server.
/// </summary>
public sealed unsafe class SoundDevice : ISoundOutput, IDisposable
{
    // Sound is mixed this far ahead, so that a garbage collection leaves no gap.
    static readonly TimeSpan Ahead = TimeSpan.FromMilliseconds(60);
    static readonly int aheadBytes = (int)(Ahead.TotalSeconds * Mixer.Rate) * 2 * sizeof(float);

    static readonly TimeSpan LookInterval = TimeSpan.FromSeconds(1);

    // The pauses of the sound's thread. While nothing is heard, the processor is woken less often.
    static readonly TimeSpan PauseWhileHeard = TimeSpan.FromMilliseconds(5);
    static readonly TimeSpan PauseInSilence = TimeSpan.FromMilliseconds(30);

    // Loudspeakers that take nothing for this long are gone, whatever they report.
    static readonly TimeSpan UsualPatience = TimeSpan.FromSeconds(0.3);

    // After this time without loudspeakers the sound server is taken for lost. A change to other ones is much quicker.
    static readonly TimeSpan ServerPatience = TimeSpan.FromSeconds(1.5);

    // Lets sounds pass while there are no loudspeakers.
    readonly SilentOutput silence = new();
    readonly Thread? thread;
    volatile bool isRunning = true;
    volatile bool isOpen;

    // Set by the sound's thread, which then leaves SDL alone until the game's thread has found a sound server again.
    volatile bool isServerLost;
    long lastSearch;
    SDL_AudioStream* stream;

    // All that follows belongs to the sound's thread.
    readonly float[] block = new float[Mixer.Block * 2];

    // The share of the loudness that a minimised game has left.
    float loudness = 1;

    // Timestamps of the last look for loudspeakers, and of the last time that they took some sound.
    long lastLook;
    long lastFed;

    // When the loudspeakers last showed that the sound server is still there.
    long lastSign;

    // Whether they have played anything since the last look.
    bool isTaken = true;

    // Whether the stream was emptied because nobody took its sound.
    bool wasEmptied;

    // How long the loudspeakers may take nothing before the stream is emptied.
    TimeSpan patience = UsualPatience;

    public SoundDevice()
    {
        QuietAlsa();
        Mixer.Output = this;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Info("This machine can't play sound: the game is silent.");
            return;
        }
        if (!TryOpen())
            Log.Info("There are no loudspeakers: the game is silent.");
        thread = new Thread(Run)
        {
            IsBackground = true,
            Priority = ThreadPriority.Highest,
            Name = "Sound",
        };
        thread.Start();
    }

    public void Step(float seconds)
    {
        if (isServerLost && Stopwatch.GetElapsedTime(lastSearch) > LookInterval)
            FindServer();
        if (!isOpen)
            silence.Step(seconds);
    }

    public void Dispose()
    {
        isRunning = false;
        thread?.Join();
        isOpen = false;
        if (ReferenceEquals(Mixer.Output, this))
            Mixer.Output = silence;
        if (thread == null)
            return;
        IsStuck = !Task.Run(() => SDL_DestroyAudioStream(stream)).Wait(ServerPatience);
        if (!IsStuck)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>
    /// Whether the loudspeakers could not be closed, because another program has them to itself. The game doesn't wait for that.
    /// </summary>
    internal static bool IsStuck { get; private set; }

    bool TryOpen()
    {
        var wanted = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Mixer.Rate,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wanted, null, 0);
        if (stream == null)
            return false;
        SDL_ResumeAudioStreamDevice(stream);
        isOpen = true;
        return true;
    }

    /// <summary>
    /// Connects to the sound server anew. This belongs to the game's thread, as SDL's events must not be read meanwhile.
    /// </summary>
    void FindServer()
    {
        lastSearch = Stopwatch.GetTimestamp();
        if (SDL_GetCurrentAudioDriver() is { } driver)
        {
            // Without its server SDL would go on to the bare sound card, and the new server could not have it.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
            SDL_DestroyAudioStream(stream);
            stream = null;
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        isServerLost = !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool HasLoudspeakers()
    {
        using var all = SDL_GetAudioPlaybackDevices();
        return all?.Count > 0;
    }

    /// <summary>
    /// Whether the loudspeakers in use are no longer among those of the system. SDL keeps their stream, and drops its sound.
    /// </summary>
    bool AreGone()
    {
        string? name = SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));
        using var all = SDL_GetAudioPlaybackDevices();
        for (int i = 0; i < all?.Count; i++)
            if (SDL_GetAudioDeviceName(all[i]) == name)
                return false;
        return true;
    }

    /// <summary>The sound's thread.</summary>
    void Run()
    {
        lastLook = lastFed = lastSign = Stopwatch.GetTimestamp();
        while (isRunning)
        {
            if (!isServerLost)
                LookAndFeed();
            Thread.Sleep(isOpen && !App.IsPaused ? PauseWhileHeard : PauseInSilence);
        }
    }

    /// <summary>Gives the loudspeakers more sound. Once in a while it looks for new ones, and whether the server is still there.</summary>
    void LookAndFeed()
    {
        long now = Stopwatch.GetTimestamp();
        bool isTimeToLook = Stopwatch.GetElapsedTime(lastLook, now) >= LookInterval;
        if (isTimeToLook)
            lastLook = now;
        if (!isOpen && !(isTimeToLook && TryReopen()))
            return;
        if (isTimeToLook && IsServerGone(now))
        {
            isOpen = false;
            isServerLost = true;
        }
        else
            KeepFed(now);
    }

    /// <summary>Opens loudspeakers that may have been plugged in meanwhile.</summary>
    bool TryReopen()
    {
        if (TryOpen())
        {
            isTaken = true;
            return true;
        }
        // PipeWire tells SDL only at its start which loudspeakers to use, and may not know them yet by then.
        isServerLost = SDL_GetCurrentAudioDriver() == "pipewire" && HasLoudspeakers();
        return false;
    }

    /// <summary>Whether the sound server has shown no sign of life for too long. Only Linux has one that can be lost.</summary>
    bool IsServerGone(long now)
    {
        // PulseAudio also takes nothing while another program has the loudspeakers to itself. Until it gives them back, they
        // can't be closed: the game would stand still.
        if ((isTaken || SDL_GetCurrentAudioDriver() == "pulseaudio") && !AreGone())
            lastSign = now;
        isTaken = false;
        return OperatingSystem.IsLinux() && Stopwatch.GetElapsedTime(lastSign, now) > ServerPatience;
    }

    /// <summary>Gives the loudspeakers more sound. Sounds must end in their time, also when nobody takes them.</summary>
    void KeepFed(long now)
    {
        if (Feed())
        {
            // An emptied stream takes sound even if nobody plays it, but only as much as is mixed ahead.
            isTaken |= !wasEmptied;
            patience = wasEmptied ? Ahead : UsualPatience;
            lastFed = now;
            wasEmptied = false;
        }
        else if (Stopwatch.GetElapsedTime(lastFed, now) > patience)
            wasEmptied = SDL_ClearAudioStream(stream);
    }

    /// <summary>Gives the loudspeakers more sound; false if they still have enough.</summary>
    bool Feed()
    {
        bool any = false;
        for (; SDL_GetAudioStreamQueued(stream) < aheadBytes; any = true)
        {
            // Once the sound has faded out, music needn't be unpacked.
            Mixer.Mix(block, isHeard: loudness > 0 || !App.IsPaused);
            FadeWhilePaused();
            fixed (float* from = block)
                if (!SDL_PutAudioStreamData(stream, (nint)from, block.Length * sizeof(float)))
                    return any;
        }
        return any;
    }

    /// <summary>Fades the sound out in a third of a second when the game is minimised, and in again when it is back.</summary>
    void FadeWhilePaused()
    {
        if (loudness == 1 && !App.IsPaused)
            return;
        float step = (App.IsPaused ? -3f : 3f) / Mixer.Rate;
        for (int i = 0; i < block.Length; i += 2)
        {
            loudness = Math.Clamp(loudness + step, 0, 1);
            block[i] *= loudness;
            block[i + 1] *= loudness;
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

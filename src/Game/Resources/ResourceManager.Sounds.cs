using Vimra.Engine;

namespace Vimra.Game;

public partial class ResourceManager
{
    /// <summary>The clip of a sound or of music by its name; null if there is none.</summary>
    public static SoundClip? LoadAudioClip(string name) =>
        SoundFileOf(name) is { } file ? Assets.LoadNow<SoundClip>(file) : null;

    /// <summary>Reads a clip in the background, for a later moment that can't wait for it.</summary>
    /// <param name="done">Called when the clip has been read, or when there is none.</param>
    public static void PreloadSound(string name, Action? done = null)
    {
        if (SoundFileOf(name) is { } file)
            Assets.Load<SoundClip>(file, _ => done?.Invoke());
        else
            done?.Invoke();
    }

    static string? SoundFileOf(string name)
    {
        foreach (string ending in (ReadOnlySpan<string>)[".wav", ".ogg"])
            if (Utility.Interned($"sounds/{name}{ending}") is var file && Assets.Has(file))
                return file;
        return null;
    }
}

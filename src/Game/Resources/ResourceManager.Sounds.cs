using Vimra.Engine;

namespace Vimra.Game;

public partial class ResourceManager
{
    /// <summary>The clip of a sound; none when its package is not open or has no such sound.</summary>
    public SoundClip? LoadAudioClip(string bundlename, string name) => FindClip(name);

    /// <summary>The same for music. Pieces stay loaded, as two players may play one.</summary>
    public SoundClip? LoadBGMAudioClip(string bundlename, string name) => FindClip(name);

    /// <summary>Music is packed even in memory: there is nothing to win.</summary>
    public void UnLoadBGMAudioClips() { }

    static SoundClip? FindClip(string name)
    {
        string path = "sounds/" + name[(name.LastIndexOf('/') + 1)..];
        foreach (string ending in (ReadOnlySpan<string>)[".wav", ".ogg"])
            if (Assets.Has(path + ending))
                return Assets.LoadNow<SoundClip>(path + ending);
        return null;
    }
}

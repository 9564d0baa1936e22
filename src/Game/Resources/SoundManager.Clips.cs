using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>
    /// The clip of a sound name, from its package: SE_Blast_Big01 lies in that of SE_Blast, Voice_Hello in that of Voice. None when
    /// there is none.
    /// </summary>
    public SoundClip? RuntimeLoad(string soundName)
    {
        if (m_SoundClips.TryGetValue(soundName, out var known))
            return known;
        if (soundName.Length == 0)
            return null;
        var (bundle, folder) = soundName.Split('_') is ["SE", var kind, ..]
            ? ($"se_{kind}", $"SE/{kind}")
            : (soundName.Split('_')[0], soundName.Split('_')[0]);
        var clip = ResourceManager.Instance.LoadAudioClip(
            $"dontrelease_sound_{bundle}.bdlx".ToLowerInvariant(),
            $"{folder}/{soundName}"
        );
        if (clip is null)
            Log.Once(LogKind.Warning, $"There is no sound \"{soundName}\".");
        else
            m_SoundClips[soundName] = clip;
        return clip;
    }

    public void RemoveSoundClip(string soundName) => m_SoundClips.Remove(soundName);

    public void ClearSound() => m_SoundClips.Clear();

    readonly Dictionary<string, SoundClip> m_SoundClips = [];
}

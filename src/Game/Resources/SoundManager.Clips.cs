using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>
    /// The clip of a sound name, from its package: SE_Blast_Big01 lies in that of SE_Blast, Voice_Hello in that of Voice. None when
    /// there is none.
    /// </summary>
    public SoundClip? RuntimeLoad(string soundName) => Load(soundName)?.Clip;

    public void RemoveSoundClip(string soundName) => m_SoundClips.Remove(soundName);

    public void ClearSound() => m_SoundClips.Clear();

    readonly Dictionary<string, LoadedSound> m_SoundClips = [];

    // What a sound plays in battle: one of its numbered variants.
    readonly Dictionary<SOUND_DATA, string[]> variants = [];

    sealed class LoadedSound(string name, SoundClip clip)
    {
        public SoundClip Clip => clip;

        /// <summary>The second word of its name: SE_Shot_Light is a shot.</summary>
        public string Kind { get; } = name.Split('_') is [_, var kind, ..] ? kind : "";

        /// <summary>No two shots are quite the same; what is tuned to the music stays so.</summary>
        public float Pitch => Kind is "Shot" or "Hit" or "Explosion" ? 0.97f + 0.06f * Random.Shared.NextSingle() : 1;
    }

    LoadedSound? Load(string soundName)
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
        if (clip is not null)
            return m_SoundClips[soundName] = new LoadedSound(soundName, clip);
        Log.Once(LogKind.Warning, $"There is no sound \"{soundName}\".");
        return null;
    }

    string VariantOf(SOUND_DATA sound, ISoundScene scene)
    {
        if (!scene.IsBattle || sound.RandomCount < 1)
            return sound.SoundName;
        if (!variants.TryGetValue(sound, out string[]? names))
            variants[sound] = names = [
                .. Enumerable.Range(1, sound.RandomCount).Select(i => $"{sound.SoundName}{i:00}"),
            ];
        return names[Random.Shared.Next(names.Length)];
    }
}

using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>The clip of a sound name; null if there is none.</summary>
    public SoundClip? RuntimeLoad(string soundName) => Load(soundName)?.Clip;

    /// <summary>Forgets all clips, and gives their memory back. Music that plays now plays on.</summary>
    public void ClearSound()
    {
        m_SoundClips.Clear();
        Assets.ForgetAll<SoundClip>();
    }

    /// <summary>
    /// Reads all effects in the background, so that no fight waits for its first ones. The long sounds of places are left out:
    /// they are read when they begin.
    /// </summary>
    public static IEnumerator<Wait> LoadEffects(SOUND_DATA_LIST sounds)
    {
        int left = 0;
        foreach (
            string name in sounds
                .m_Dic.Values.Where(static it => it.SoundName.StartsWith("SE_") && !it.SoundName.StartsWith("SE_Place"))
                .SelectMany(static it => it.RandomCount < 1 ? [it.SoundName] : NamesOfVariants(it))
                .Distinct()
        )
        {
            left++;
            ResourceManager.PreloadSound(name, () => left--);
        }
        yield return Wait.Until(() => left == 0);
    }

    readonly Dictionary<string, LoadedSound> m_SoundClips = [];

    // The names of each sound's numbered variants. In battle one of them is drawn.
    readonly Dictionary<SOUND_DATA, string[]> variants = [];

    sealed class LoadedSound(string name, SoundClip clip, Crowd? crowd)
    {
        public SoundClip Clip => clip;

        /// <summary>The second word of its name: SE_Shot_Light is a shot.</summary>
        public string Kind { get; } = name.Split('_') is [_, var kind, ..] ? kind : "";

        /// <summary>Seconds for which the player's own guns are quieter because of this sound.</summary>
        public float Foreground { get; } =
            name.StartsWith("SE_Warning") ? 2
            : name.StartsWith("SE_Explosion") ? clip.Length / 3
            : name == "SE_Wall" ? clip.Length / 2
            : 0;

        public Crowd? Crowd => crowd;

        /// <summary>
        /// Draws a slightly different pitch for each shot, hit or explosion. Sounds that are tuned to the music keep theirs.
        /// </summary>
        public float DrawPitch() =>
            Kind is "Shot" or "Hit" or "Explosion" or "Missile" or "Bomb"
                ? float.Lerp(LowestPitch, HighestPitch, Dice.Cosmetic.NextSingle())
                : 1;

        const float LowestPitch = 0.97f;
        const float HighestPitch = 1.03f;
    }

    LoadedSound? Load(string soundName)
    {
        if (m_SoundClips.TryGetValue(soundName, out var known))
            return known;
        if (soundName.Length == 0)
            return null;
        if (ResourceManager.LoadAudioClip(soundName) is { } clip)
            return m_SoundClips[soundName] = new LoadedSound(soundName, clip, CrowdOf(soundName));
        Log.Once(LogKind.Warning, $"There is no sound \"{soundName}\".");
        return null;
    }

    string VariantOf(SOUND_DATA sound, ISoundScene scene)
    {
        if (!scene.IsBattle || sound.RandomCount < 1)
            return sound.SoundName;
        if (!variants.TryGetValue(sound, out string[]? names))
            variants[sound] = names = NamesOfVariants(sound);
        return names[Dice.Cosmetic.Next(names.Length)];
    }

    static string[] NamesOfVariants(SOUND_DATA sound) =>
        [.. Enumerable.Range(1, sound.RandomCount).Select(i => $"{sound.SoundName}{i:00}")];
}

using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Sounds in the world.
public partial class SoundManager
{
    /// <summary>Multiplies how far the sounds of the table can be heard.</summary>
    public float m_EffectDistanceMul = 1;

    /// <summary>Plays a sound by its name, from a place in the world.</summary>
    /// <param name="isloop"><see cref="SOUND_DATA.ForEver"/>, or anything else to play it once.</param>
    /// <param name="distance">The distance from which on nothing is heard.</param>
    /// <param name="agent">The owner. An endless sound ends with it.</param>
    public SoundHandle PlayShotSound(
        string path,
        Vector3 vPos,
        float volume,
        int isloop,
        float distance,
        Node? agent,
        bool isAmbient
    )
    {
        if (volume <= 0 || Load(path) is not { } sound)
            return default;
        if (sound.Crowd is { } crowd)
            volume = MathF.Min(volume, 1) * crowd.Add(MathF.Min(volume, 1));
        var it = GetAudioObject();
        var handle = new SoundHandle(it);
        // The hum of a place is background, whoever plays it.
        it.m_IsAmbient = isAmbient || sound.Kind == "Place";
        it.m_Val = volume;
        it.m_SoundId = 0;
        it.Node.Position = vPos;
        it.Node.LocalScale = Vector3.One;
        it.Node.LocalRotation = Quaternion.Identity;
        var source = it.m_AudioSource;
        Prepare(source, sound, isForEver: isloop == SOUND_DATA.ForEver);
        source.Near = 0;
        source.Far = distance;
        source.InSpace = 1;
        it.Play();
        if (sound.Foreground > 0)
            DuckGuns(sound.Foreground);
        if (!source.Loops)
            it.AutoHide();
        else if (agent != null)
            it.SetAgent(agent);
        return handle;
    }

    /// <summary>Plays a sound of the table from a place in the world.</summary>
    /// <param name="isDistanceCheck">Whether the sound is left out in battle when it is too far from the lead ship.</param>
    /// <param name="isAmbient">Whether the sound belongs to the background, and plays at any distance.</param>
    public SoundHandle PlayShotSound(
        Vector3 vPos,
        float volume,
        int soundid,
        Node? agent,
        bool isDistanceCheck,
        bool isAmbient
    )
    {
        if (volume <= 0 || Scene is not { IsSilent: false } scene || FindSound(soundid) is not { } sound)
            return default;
        if (isDistanceCheck && !isAmbient && !IsInReach(scene, vPos, sound))
            return default;
        float distance = m_EffectDistanceMul * sound.SoundMaxDistant;
        var handle = PlayShotSound(VariantOf(sound, scene), vPos, volume, sound.is_Loop, distance, agent, isAmbient);
        // With a hidden owner it has ended already.
        if (handle.OrNull() is not { } it)
            return default;
        it.m_SoundId = soundid;
        if (scene.IsBattle && sound.is_BGM_Mute && m_SoundVal > 0)
            StartRoutine(BGMHideFadeIn(it.m_AudioSource.Clip!.Length, 1));
        return handle;
    }

    /// <summary>
    /// Plays a sound of a battle, if it happens in reach of the lead ship; 0 for none. A sound that follows the same one at once
    /// is left out unless it is louder, because nobody would hear it.
    /// </summary>
    public static SoundHandle PlayAt(int soundid, Vector3 place, Node? agent = null, float volume = 1)
    {
        if (soundid <= 0 || m_SoundVal <= 0 || Instance.OrNull() is not { } sounds || !sounds.TryBegin(soundid, volume))
            return default;
        return sounds.PlayShotSound(place, volume, soundid, agent, isDistanceCheck: true, isAmbient: false);
    }

    /// <summary>Plays a sound of the table equally loud, wherever it comes from.</summary>
    /// <param name="isAutoHide">Whether the object is given back after the sound. If not, its user keeps it to play it
    /// again.</param>
    public SoundHandle UIPlayShotSound(
        Vector3 vPos,
        float volume,
        int soundid,
        Node? agent = null,
        bool isAutoHide = true
    )
    {
        if (Scene is not { IsSilent: false } || FindSound(soundid) is not { } sound)
            return default;
        var handle = PlayShotSound(sound.SoundName, vPos, volume, sound.is_Loop, PlainReach, agent, isAmbient: false);
        if (handle.OrNull() is not { } it)
            return default;
        it.m_SoundId = soundid;
        it.m_AudioSource.InSpace = 0;
        if (!isAutoHide)
            it.AutoHideCancel();
        return handle;
    }

    /// <summary>Lets numbers be heard for the seconds in which they count up. The sound ends with its owner.</summary>
    public SoundHandle PlayCount(float seconds, Node owner)
    {
        var handle = UIPlayShotSound(default, 1, CountSound, owner);
        handle.OrNull()?.AutoHide(seconds);
        return handle;
    }

    /// <summary>
    /// Plays the sound of a place as long as that is shown. Such sounds are long, so they are read in the background and begin
    /// afterwards.
    /// </summary>
    public SoundHandle PlayPlace(int soundid, Node place, float fade)
    {
        if (Scene is not { IsSilent: false } || FindSound(soundid) is not { } sound)
            return default;
        var free = GetAudioObject();
        var handle = new SoundHandle(free);
        free.SetAgent(place);
        ResourceManager.PreloadSound(sound.SoundName, Begin);
        return handle;

        void Begin()
        {
            // The place may be gone by now.
            if (handle.OrNull() is not { } hum)
                return;
            if (Load(sound.SoundName) is not { } read)
            {
                hum.Hide();
                return;
            }
            hum.m_IsAmbient = true;
            hum.m_Val = 0;
            hum.m_SoundId = soundid;
            Prepare(hum.m_AudioSource, read, isForEver: true);
            hum.m_AudioSource.InSpace = 0;
            hum.Play();
            hum.FadeIn(fade);
        }
    }

    /// <summary>Plays a sound of the table once, over what an object plays already.</summary>
    public void OneShotSound(AudioObject audio, Vector3 vPos, int soundid, bool isDistanceCheck)
    {
        if (Scene is not { } scene || FindSound(soundid) is not { } sound)
            return;
        if (isDistanceCheck && !IsInReach(scene, vPos, sound))
            return;
        if (RuntimeLoad(VariantOf(sound, scene)) is { } clip)
            audio.m_AudioSource.PlayOnce(clip);
    }

    /// <summary>Plays a sound once from a place, for callers that need not hold it.</summary>
    public SoundClip? PlaySound(string path, Vector3 vPos) =>
        PlayShotSound(path, vPos, volume: 1, isloop: 1, PlainReach, agent: null, isAmbient: false)
            .OrNull()
            ?.m_AudioSource.Clip;

    // The metres from which on sounds aren't heard for which the table gives no distance.
    const float PlainReach = 500;

    static void Prepare(AudioSource source, LoadedSound sound, bool isForEver)
    {
        source.Clip = sound.Clip;
        source.Loops = isForEver;
        source.Pitch = sound.DrawPitch();
        source.Bus = SoundBus.Battle;
        source.Kind = sound.Kind;
    }

    internal static SOUND_DATA? FindSound(int soundid) => PLAY_DATA.ins?.dataSound.m_Dic.GetValueOrDefault(soundid);

    static bool IsInReach(ISoundScene scene, Vector3 place, SOUND_DATA sound) =>
        !scene.IsBattle || Vector3.Distance(scene.Lead, place) <= sound.SoundMaxDistant;
}

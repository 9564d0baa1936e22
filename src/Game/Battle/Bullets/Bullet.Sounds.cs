using Vimra.Engine;

namespace Vimra.Game;

// The sounds of a shot, and of its engine.
public partial class Bullet
{
    /// <summary>
    /// Plays the sound of the shot. Returns nothing if the ship has none for it, or if it was heard in this frame.
    /// </summary>
    public SoundHandle PlayShotSound()
    {
        var data = PLAY_DATA.ins;
        if (
            airData is not { } air
            || !data.dataAttackSound.m_Dic.TryGetValue(data.GetShipGroupModel(air.model), out var ids)
            || !ids.TryGetValue(PLAY_DATA.GetBulletModel(shotData.data?.model ?? ""), out int id)
            || !SoundManager.Instance.IsSoundPlay(id, fieldAgent ?? (Node)this)
        )
            return default;
        var handle = SoundManager.PlayAt(id, tran.Position, tran, Loudness);
        if (handle.OrNull() is not { } sound)
            return default;
        if (modelKey == BulletManager.BEAM && fieldAgent is { } agent)
        {
            // Beams follow each other quickly, so the sound of the last one fades out.
            agent.m_LastBeamSound.OrNull()?.m_AudioSource.Stop(BeamFadeOut);
            agent.m_LastBeamSound = handle;
        }
        if (IsCannonBeam || sound.m_AudioSource.Loops)
            m_AudioLoop = handle;
        return handle;
    }

    /// <summary>Seconds.</summary>
    const float BeamFadeOut = 0.5f;

    // Factors on the loudness of a sound.
    const float LoudnessOfOthers = 5;
    const float LoudnessOfLead = 0.5f;
    const float LoudnessOfWingmen = 0.1f;

    // Rows of the table of sounds: the engines of what enemies fire.
    const int TorpedoSound = 69;
    const int MissileSound = 70;

    /// <summary>A sound that goes on for as long as the bullet flies.</summary>
    SoundHandle m_AudioLoop;

    SoundHandle m_EngineSound;

    /// <summary>
    /// The loudness of the shot. The lead is quieter than others, and wingmen still more. It must be set from the start, where a
    /// shot is loudest.
    /// </summary>
    float Loudness
    {
        get
        {
            if (!is_player || fieldAgent is not Player { data.type: AIR_DATA.PLAYER_TYPE.Player } ship)
                return LoudnessOfOthers;
            float share = SoundManager.Instance.GunShare;
            return ship == PlayManager.ins.player
                ? LoudnessOfLead * share * PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.USER_SHOT_SOUND_VAL)
                : LoudnessOfWingmen * share;
        }
    }

    /// <summary>Starts the sound of the engine, if it isn't heard yet.</summary>
    void EngineSoundCheck()
    {
        if (m_EngineSound.OrNull() is not null)
            return;
        int sound = m_BulletType == BulletType.Tail ? TorpedoSound : MissileSound;
        m_EngineSound = SoundManager.PlayAt(sound, vec_before, tran);
        m_EngineSound.OrNull()?.StartTargetMove(tran);
    }

    void StopEngine()
    {
        m_EngineSound.OrNull()?.Hide();
        m_EngineSound = default;
    }
}

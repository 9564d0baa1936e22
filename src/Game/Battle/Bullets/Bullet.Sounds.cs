using Vimra.Engine;

namespace Vimra.Game;

// What is heard when it is fired.
public partial class Bullet
{
    public SoundHandle PlayShotSound()
    {
        var data = PLAY_DATA.ins;
        if (
            airData is not { } air
            || !data.dataAttackSound.m_Dic.TryGetValue(data.GetShipGroupModel(air.model), out var ids)
            || !ids.TryGetValue(PLAY_DATA.GetBulletModel(shotData.data?.model ?? ""), out int id)
            || SoundManager.Instance.OrNull()?.IsSoundPlay(id, fieldAgent ?? (Node)this) != true
        )
            return default;
        var handle = SoundManager.PlayAt(id, tran.Position, tran, 5);
        if (handle.OrNull() is not { } sound)
            return default;
        if (is_player && fieldAgent is Player ship)
            // The squad is quieter than who leads it.
            sound.m_Val = ship == PlayManager.ins.player ? 0.5f : 0.1f;
        if (modelKey == BulletManager.BEAM && fieldAgent is { } agent)
        {
            // Beams follow each other quickly: the last one makes room.
            agent.m_LastBeamSound.OrNull()?.m_AudioSource.Stop(0.5f);
            agent.m_LastBeamSound = handle;
        }
        if (modelKey == BulletManager.BEAM_DUNMAUL || sound.m_AudioSource.Loops)
            m_AudioLoop = handle;
        return handle;
    }

    /// <summary>Goes on for as long as it flies.</summary>
    SoundHandle m_AudioLoop;
}

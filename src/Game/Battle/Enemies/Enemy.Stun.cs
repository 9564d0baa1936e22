using Vimra.Engine;

namespace Vimra.Game;

// The stun of an enemy: until it ends, the enemy neither moves nor shoots.
public partial class Enemy
{
    /// <summary>Whether the enemy is stunned.</summary>
    public bool m_IsEMP;

    /// <summary>The time at which the stun ends, by the enemy's clock.</summary>
    public double m_EMPApplyTime;

    [NotCopied]
    public EffectObject? m_EMPEffectObject;

    [NotCopied]
    public SoundHandle m_EMPSoundObject;

    /// <summary>Stuns the enemy for some seconds from now.</summary>
    public void SetEMPApply(float applytime)
    {
        // The effect may come at once, and its callback reads m_IsEMP.
        m_IsEMP = true;
        m_EMPApplyTime = GetTime() + applytime;
        if (m_EMPEffectObject == null)
            ShowOnShip(
                StunEffect,
                it =>
                {
                    if (m_IsEMP)
                        m_EMPEffectObject = it;
                    else
                        it.Hide(isShowEndEffect: true);
                }
            );
        if (m_EMPSoundObject.OrNull() is null)
        {
            var place = shipModel!.tran;
            m_EMPSoundObject = SoundManager.Instance.PlayShotSound(
                place.Position,
                1,
                StunSound,
                obj,
                isDistanceCheck: false,
                isAmbient: false
            );
            m_EMPSoundObject.OrNull()?.StartTargetMove(place);
        }
    }

    // Rows of the tables of effects and sounds.
    const int StunEffect = 162;
    const int StunSound = 2003;

    void EndEMP()
    {
        m_IsEMP = false;
        End(ref m_EMPEffectObject);
        m_EMPSoundObject.OrNull()?.Hide();
        m_EMPSoundObject = default;
    }
}

using Vimra.Engine;

namespace Vimra.Game;

// The stun of a ship: until it ends, the ship neither steers nor shoots.
public partial class Player
{
    /// <summary>Whether the ship is stunned.</summary>
    public bool m_IsEMP;

    /// <summary>The time at which the stun ends, by the ship's clock.</summary>
    public double m_EMPApplyTime;

    [NotCopied]
    public EffectObject? m_EMPEffectObject;

    [NotCopied]
    public SoundHandle m_EMPSoundObject;

    /// <summary>Stuns the ship for some seconds.</summary>
    public void SetEMPApply(float applytime)
    {
        if (!IsShown)
            return;
        m_EMPApplyTime = GetTime() + applytime;
        // A second stun only moves the end of the first.
        if (m_IsEMP)
            return;
        m_IsEMP = true;
        Battle.mgrEffect.ShowEffectBundle(
            Utility.GetEffectName(StunEffect),
            shipModel!.GetColTran().Position,
            stunReady ??= ShowStun
        );
        var model = modelinterface!.tran;
        m_EMPSoundObject = SoundManager.PlayAt(StunSound, model.Position, obj);
        m_EMPSoundObject.OrNull()?.StartTargetMove(model);
    }

    /// <summary>Ends the stun when its time is over. Called each frame.</summary>
    internal void CheckEMP()
    {
        if (m_IsEMP && m_EMPApplyTime <= GetTime())
            EndEMP();
    }

    // Rows of the tables of effects and sounds.
    const int StunEffect = 162;
    const int StunSound = 2003;

    Action<EffectObject?>? stunReady;

    /// <summary>
    /// Puts the effect of the stun on the whole hull. The effect is loaded first, and the ship may have left by then.
    /// </summary>
    void ShowStun(EffectObject? effect)
    {
        if (effect == null)
            return;
        if (!m_IsEMP || !obj.IsShown || m_EMPEffectObject != null)
        {
            effect.Hide(isShowEndEffect: false);
            return;
        }
        m_EMPEffectObject = effect;
        effect.SetParent(modelinterface);
        effect.time_hide = -1;
        effect.SetMeshScale(tranAct.LocalScale * shipModel!.tranModel.LocalScale);
        foreach (var it in effect.pars)
            it.Mesh = shipModel.m_ShipEffectMesh;
        effect.Restart();
    }

    void EndEMP()
    {
        m_IsEMP = false;
        HideEffect(ref m_EMPEffectObject);
        m_EMPSoundObject.OrNull()?.Hide();
        m_EMPSoundObject = default;
    }
}

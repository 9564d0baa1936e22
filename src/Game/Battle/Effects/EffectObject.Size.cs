using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The size of an effect, and how far it reaches.
public partial class EffectObject
{
    /// <summary>Scales the effect, by a factor on the size that the file gives it.</summary>
    public void SetShotEffectScale(float size) => tran.LocalScale = ownScale * size;

    /// <summary>Gives the effect this radius in the field.</summary>
    public void SetScale(float size)
    {
        bool isTop = m_EffctSizeTopView > 0 && PlayManager.ins.mgrCam.IsTopView;
        SetShotEffectScale(size / (isTop ? m_EffctSizeTopView : m_EffctSize));
    }

    /// <summary>Scales the parts that take the form of a hull.</summary>
    public void SetMeshScale(Vector3 size)
    {
        foreach (var it in meshtrans)
            it.LocalScale = size;
    }

    /// <summary>Stretches the effect from one node to another until it hides.</summary>
    public void SetStartEnd(Node start, Node end)
    {
        m_StartMoveTarget = start;
        m_EndMoveTarget = end;
        Reach();
    }

    // The ends of a stretched effect; null for all others.
    Node? m_StartMoveTarget;
    Node? m_EndMoveTarget;

    /// <summary>Stretches the effect between its two ends.</summary>
    void Reach()
    {
        if (m_StartMoveTarget == null || m_EndMoveTarget == null)
            return;
        tran.Position = m_StartMoveTarget.Position;
        tran.LookAt(m_EndMoveTarget.Position);
        // Ships of the player are drawn enlarged, and so is what hangs on them.
        float enlarged = tran.Parent.OrNull()?.Scale.Z ?? 1;
        tran.LocalScale = Vector3.One with
        {
            Z = Vector3.Distance(m_StartMoveTarget.Position, m_EndMoveTarget.Position) / (m_EffctSize * enlarged),
        };
    }
}

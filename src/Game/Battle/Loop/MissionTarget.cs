using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mark over an enemy that a mission asks for.</summary>
public sealed class MissionTarget : Component
{
    // The mark. Both names are for the same node.
    public Node m_Obj;
    public Node m_Tran;

    /// <summary>What is seen of the mark, while its enemy is in the field.</summary>
    public Node objSign;

    /// <summary>The node that the mark follows: the model of the enemy, or the enemy itself if it has none.</summary>
    [NotCopied]
    public Node? m_TargetTran;

    /// <summary>The node of the enemy. When it is hidden, so is the mark.</summary>
    [NotCopied]
    public Node? m_TargetObj;

    [NotCopied]
    public Enemy? m_Enemy;

    /// <summary>Puts the mark over an enemy. The caller shows it.</summary>
    public void SetTarget(Enemy enemy)
    {
        m_Enemy = enemy;
        m_TargetObj = enemy.obj;
        m_TargetTran = enemy.shipModel == null ? enemy.tran : enemy.shipModel.tran;
    }

    public void Hide()
    {
        m_Obj.SetActive(false);
        if (m_Enemy != null)
            m_Enemy.m_MissionTarget = null;
        m_Enemy = null;
        m_TargetObj = null;
        m_TargetTran = null;
    }

    /// <summary>Moves the mark with its enemy. Called each frame.</summary>
    public void UpdatePosition()
    {
        if (m_TargetObj == null || m_TargetTran == null || !m_TargetObj.IsShown)
        {
            Hide();
            return;
        }
        var place = m_TargetTran.Position + new Vector3(0, Above, 0);
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        m_Tran.LocalPosition = place;
        // An enemy that still waits for its turn is marked already.
        objSign.SetActive(m_Enemy.OrNull() is { IsOnField: true });
    }

    /// <summary>The metres from the middle of the enemy up to its mark.</summary>
    const float Above = 12;
}

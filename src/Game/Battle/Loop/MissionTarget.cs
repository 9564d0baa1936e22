using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mark over an enemy that a mission asks for.</summary>
public sealed class MissionTarget : Component
{
    public Node m_Obj;
    public Node m_Tran;

    [NotCopied]
    public Node? m_TargetTran;

    [NotCopied]
    public Node? m_TargetObj;

    [NotCopied]
    public Enemy? m_Enemy;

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
    }

    // In the world's units, over the enemy.
    const float Above = 12;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks an enemy that a mission asks for.</summary>
public sealed class MissionTarget : Component
{
    public Node m_Obj;
    public Node m_Tran;

    [Fresh]
    public Node? m_TargetTran;

    [Fresh]
    public Node? m_TargetObj;

    [Fresh]
    public Enemy? m_Enemy;

    [ToBuild]
    public void SetTarget(Enemy enemy) { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void UpdatePosition() { }
}

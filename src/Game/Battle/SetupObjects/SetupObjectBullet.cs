using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a thing looks like while it flies to its place.</summary>
public sealed class SetupObjectBullet : FieldObject
{
    public Collider m_Col;
    public Node m_ColObj;
    public Node m_ColTran;
}

using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A figure in a scene. What it says hangs over its head.</summary>
public class NPCObject : FieldObject
{
    public Node m_HaedTrans;
}

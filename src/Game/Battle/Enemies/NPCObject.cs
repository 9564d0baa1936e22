using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A figure in a scene. Its speech is shown over its head.</summary>
public class NPCObject : FieldObject
{
    public Node m_HaedTrans;
}

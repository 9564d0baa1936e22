using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of everything that lives in the battle's space. It is in use while it is shown.</summary>
public class FieldObject : Component
{
    public Node obj;
    public Node tran;

    /// <summary>Once, by whoever creates it.</summary>
    public virtual void Init() { }
}

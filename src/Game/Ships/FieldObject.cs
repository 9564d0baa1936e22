using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of everything in the space of a battle. An object is in use while it is shown.</summary>
public class FieldObject : Component
{
    public Node obj;
    public Node tran;

    /// <summary>Called once by the code that creates the object.</summary>
    public virtual void Init() { }
}

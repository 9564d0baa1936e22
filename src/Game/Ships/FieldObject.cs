using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of everything in the space of a battle. An object is in use while it is shown.</summary>
public class FieldObject : Component
{
    /// <summary>The object's own node, unless one below has this name. It is shown and hidden with the object.</summary>
    public Node obj;

    /// <summary>The object's own node, unless one below has this name. It has the place in the battle.</summary>
    public Node tran;

    /// <summary>Called once by the code that creates the object.</summary>
    public virtual void Init() { }
}

namespace Vimra.Engine;

/// <summary>Fades everything below its node together, and can let presses through.</summary>
[Holder]
public sealed class Group : Component, IFades
{
    [field: Copied]
    public float Alpha
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Node.Watcher?.Changed(Node, TreeChange.Look);
        }
    } = 1;

    /// <summary>False lets presses through to what lies behind.</summary>
    public bool TakesPresses = true;
}

namespace Vimra.Engine;

/// <summary>Fades everything below its node together, and can let presses through.</summary>
[Holder]
public sealed class Group : Component, IFades
{
    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            Node.Watcher?.Changed(Node, TreeChange.Look);
        }
    }

    /// <summary>False lets presses through to what lies behind.</summary>
    public bool TakesPresses
    {
        get => takesPresses;
        set => takesPresses = value;
    }

    [Copied]
    float alpha = 1;

    [Copied]
    bool takesPresses = true;
}

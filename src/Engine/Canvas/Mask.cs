namespace Vimra.Engine;

/// <summary>Cuts everything below its node, presses too, at the node's rectangle.</summary>
public sealed class Mask : Component
{
    public bool Clips
    {
        get => clips;
        set
        {
            clips = value;
            Node.Watcher?.Changed(Node, TreeChange.Look);
        }
    }

    [Copied]
    bool clips = true;

    internal Area AreaOnCanvas => Canvas.AreaOf(Rect);
}

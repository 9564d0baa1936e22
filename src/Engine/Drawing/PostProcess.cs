namespace Vimra.Engine;

/// <summary>
/// Changes or reads the picture of the camera on its node, once that is finished and before the canvases are drawn over it. With
/// several, each gets what the one before has made, in the order of their creation.
/// </summary>
public abstract class PostProcess : Component
{
    /// <summary>Draws the changed picture into another one; false if it is only read.</summary>
    protected internal virtual bool Draw(Texture picture, RenderTarget to) => false;

    /// <summary>Whether the pass reads the picture when only solid things have been drawn.</summary>
    protected internal virtual bool WantsSolids => false;

    /// <summary>Gets the picture of solid things, in light that may be brighter than white.</summary>
    protected internal virtual void OnSolids(Texture picture) { }

    /// <summary>The passes of all cameras, in the order of their creation.</summary>
    internal static readonly List<PostProcess> Shown = [];

    /// <summary>The camera whose picture is changed; null if the node has none.</summary>
    internal Camera? Camera { get; private set; }

    protected internal override void OnEnabled()
    {
        Camera = Get<Camera>();
        int at = Shown.Count;
        while (at > 0 && Shown[at - 1].Serial > Serial)
            at--;
        Shown.Insert(at, this);
    }

    protected internal override void OnDisabled() => Shown.Remove(this);
}

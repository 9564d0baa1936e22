namespace Vimra.Engine;

/// <summary>
/// Changes or reads the picture of the camera on its node, once that is finished and before the canvases are drawn over it. With
/// several, each gets what the one before has made, in the order of their creation.
/// </summary>
public abstract class ImagePass : Component
{
    /// <summary>Draws the picture anew into another. False when it has only looked at it.</summary>
    protected internal virtual bool Draw(Texture picture, RenderTarget to) => false;

    /// <summary>It wants the picture as it is when only solid things have been drawn.</summary>
    protected internal virtual bool WantsSolids => false;

    /// <summary>Gets that picture, in light that may be brighter than white.</summary>
    protected internal virtual void OnSolids(Texture picture) { }

    internal static readonly List<ImagePass> Shown = [];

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

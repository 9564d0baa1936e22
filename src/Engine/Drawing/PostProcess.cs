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

    /// <summary>Whether something changes the finished picture of a camera.</summary>
    /// <param name="includesReaders">Whether passes count that only read the picture of solid things.</param>
    internal static bool IsOn(Camera camera, bool includesReaders = false)
    {
        foreach (var pass in shown)
            if (ReferenceEquals(pass.camera, camera) && (includesReaders || !pass.WantsSolids))
                return true;
        return false;
    }

    /// <summary>Lets each pass of a camera change the picture that the one before has made.</summary>
    /// <returns>The last picture, which the caller gives back in place of the one it has given.</returns>
    internal static RenderTarget Run(Camera camera, RenderTarget picture)
    {
        var next = RenderTarget.Borrow(picture.Width, picture.Height);
        for (int i = 0; i < shown.Count; i++)
            if (ReferenceEquals(shown[i].camera, camera) && shown[i].Draw(picture.Texture, next))
                (picture, next) = (next, picture);
        next.Return();
        return picture;
    }

    /// <summary>Gives the picture of solid things to the passes that want it, while the camera still draws.</summary>
    internal static void ShowSolids(Camera camera, HdrTarget target)
    {
        for (int i = 0; i < shown.Count; i++)
            if (shown[i] is { WantsSolids: true } pass && ReferenceEquals(pass.camera, camera))
            {
                pass.OnSolids(target.Resolve());
                target.Bind();
            }
    }

    // The passes of all cameras, in the order of their creation.
    static readonly List<PostProcess> shown = [];

    // The camera whose picture is changed; null if the node has none.
    Camera? camera;

    protected internal override void OnEnabled()
    {
        camera = Get<Camera>();
        int at = shown.Count;
        while (at > 0 && shown[at - 1].Serial > Serial)
            at--;
        shown.Insert(at, this);
    }

    protected internal override void OnDisabled() => shown.Remove(this);
}

using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A small picture of the scene in all six directions, taken from its node once it is shown. Things mirror it: sharply where they
/// are smooth, blurred where they are rough.
/// </summary>
public sealed class Reflections : Component
{
    /// <summary>The layers that are seen in it: the room, not the ships.</summary>
    public int Mask = Layers.All;
    public int Size = 128;

    internal static Reflections? Shown { get; private set; }

    /// <summary>Takes the picture anew with the next frame.</summary>
    public void Refresh() => isStale = true;

    internal uint Id
    {
        get
        {
            if (isStale && !isTaking)
                Take();
            return picture?.Id ?? 0;
        }
    }

    protected internal override void OnEnabled()
    {
        Shown = this;
        isStale = true;
    }

    protected internal override void OnDisabled()
    {
        if (ReferenceEquals(Shown, this))
            Shown = null;
    }

    protected internal override void OnDestroyed() => picture?.Dispose();

    [Fresh]
    SixSides? picture;
    bool isStale = true;

    // The picture itself mirrors nothing.
    bool isTaking;

    void Take()
    {
        isTaking = true;
        isStale = false;
        picture ??= new SixSides(Size);
        using (Gpu.Remember())
            picture.Draw(
                Node.Position,
                (matrix, eye) =>
                {
                    var view = new View(matrix, eye, Size, Size);
                    Space.Shown?.Draw(view);
                    FrameDrawer.DrawParts(view, Mask);
                }
            );
        isTaking = false;
    }
}

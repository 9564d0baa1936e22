using System.Numerics;

namespace Vimra.Engine;

/// <summary>Says where on a graphic a second picture lies. Shaders of materials read it as "second".</summary>
public interface ISecondPicture
{
    /// <summary>The place in the second picture that belongs to a place on the graphic, as shares of its size.</summary>
    /// <param name="place">In the space of the graphic's node.</param>
    Vector2 At(Vector2 place);
}

/// <summary>Something that is painted on a canvas, in the rectangle of its node.</summary>
public abstract class Graphic : PressArea, IFades, IColored
{
    [field: Copied]
    public Color Color
    {
        get;
        set => Set(ref field, value);
    } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The colour at the lower edge; null if <see cref="Color"/> fills all.</summary>
    [field: Copied]
    public Color? Below
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The brightness, 0 to 1, apart from <see cref="Color"/>: for things that are being pressed.</summary>
    public float Shade
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>A look shared with other graphics; null for the plain one.</summary>
    [field: Copied]
    public Material? Material
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where a second picture of the material lies, such as wandering light; null if there is none.</summary>
    public ISecondPicture? Second
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Whether the picture is shown in grey, such as a hologram. Its tint stays; a grey material takes that off, too.
    /// </summary>
    [field: Copied]
    public bool IsGrey
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the colours are added to what lies below.</summary>
    [field: Copied]
    public bool Adds
    {
        get;
        set => Set(ref field, value);
    }

    internal bool LooksGrey => IsGrey || Material is { IsGrey: true };

    /// <summary>The factor for all colours of the graphic.</summary>
    internal Color Tint => (Material?.Tint ?? Color.White).Real.Shade(Shade);

    /// <summary>Paints the graphic in the space of its node. Called only after a change on its canvas, not each frame.</summary>
    protected internal abstract void Paint(Brush brush);

    /// <summary>Tells the canvas that the graphic must be painted anew.</summary>
    public void Changed()
    {
        if (Node is { IsShown: true } node)
            node.Watcher?.Changed(node, TreeChange.Look);
    }

    /// <summary>Sets a field; if its value changes, the graphic is painted anew.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }
}

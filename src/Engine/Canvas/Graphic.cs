using System.Numerics;

namespace Vimra.Engine;

/// <summary>Says where on a graphic a second picture lies. Shaders of materials read it as "second".</summary>
public interface ISecondPicture
{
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

    /// <summary>The colour at the lower edge; the same as above when none is set.</summary>
    [field: Copied]
    public Color? Below
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How light it is seen, 0 to 1, without a change of its colour: for what is being pressed.</summary>
    public float Shade
    {
        get;
        set => Set(ref field, value);
    } = 1;

    /// <summary>A look that it shares with others; none for the plain one.</summary>
    [field: Copied]
    public Material? Material
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>For materials that lay another picture over it, such as light that wanders.</summary>
    public ISecondPicture? Second
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Without its colours, as for things that are closed.</summary>
    [field: Copied]
    public bool IsGrey
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Its light is added to what lies below.</summary>
    [field: Copied]
    public bool Adds
    {
        get;
        set => Set(ref field, value);
    }

    internal bool LooksGrey => IsGrey || Material is { IsGrey: true };

    /// <summary>What all its colours are multiplied with.</summary>
    internal Color Tint => (Material?.Tint ?? Color.White).Real.Shade(Shade);

    /// <summary>Paints itself, in the space of its node.</summary>
    protected internal abstract void Paint(Brush brush);

    /// <summary>It must be painted anew.</summary>
    public void Changed()
    {
        if (Node is { IsShown: true } node)
            node.Watcher?.Changed(node, TreeChange.Look);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }
}

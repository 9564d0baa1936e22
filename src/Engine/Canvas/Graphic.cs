namespace Vimra.Engine;

/// <summary>Something that is painted on a canvas, in the rectangle of its node.</summary>
public abstract class Graphic : PressArea, IFades, IColored
{
    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color with { A = value };
    }

    /// <summary>The colour at the lower edge; the same as above when none is set.</summary>
    public Color? Below
    {
        get => below;
        set => Set(ref below, value);
    }

    /// <summary>How light it is seen, 0 to 1, without a change of its colour: for what is being pressed.</summary>
    public float Shade
    {
        get => shade;
        set => Set(ref shade, value);
    }

    /// <summary>A look that it shares with others; none for the plain one.</summary>
    public Material? Material
    {
        get => material;
        set => Set(ref material, value);
    }

    /// <summary>Without its colours, as for things that are closed.</summary>
    public bool IsGrey
    {
        get => grey;
        set => Set(ref grey, value);
    }

    /// <summary>Its light is added to what lies below.</summary>
    public bool Adds
    {
        get => adds;
        set => Set(ref adds, value);
    }

    [Copied]
    Color color = Color.White;

    [Copied]
    Color? below;

    [Copied]
    Material? material;

    [Copied]
    bool grey;

    [Copied]
    bool adds;

    float shade = 1;

    internal bool LooksGrey => grey || material is { IsGrey: true };

    /// <summary>What all its colours are multiplied with.</summary>
    internal Color Tint => (material?.Tint ?? Color.White).Real.Shade(shade);

    /// <summary>Paints itself, in the space of its node.</summary>
    protected internal abstract void Paint(Brush brush);

    /// <summary>It must be painted anew.</summary>
    protected void Changed()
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

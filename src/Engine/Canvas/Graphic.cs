using System.Numerics;

namespace Vimra.Engine;

/// <summary>Something that is painted on a canvas, in the rectangle of its node.</summary>
public abstract class Graphic : Component, IFades, IColored
{
    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            Changed();
        }
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color with { A = value };
    }

    /// <summary>Presses on it end here; otherwise they go through to what lies behind.</summary>
    public bool TakesPresses
    {
        get => takesPresses;
        set => takesPresses = value;
    }

    /// <summary>Without its colours, as for things that are closed.</summary>
    public bool IsGrey
    {
        get => (ink & Ink.Grey) != 0;
        set => SetInk(Ink.Grey, value);
    }

    /// <summary>Its light is added to what lies below.</summary>
    public bool Adds
    {
        get => (ink & Ink.Adds) != 0;
        set => SetInk(Ink.Adds, value);
    }

    [Copied]
    Color color = Color.White;

    [Copied]
    protected bool takesPresses = true;

    [Copied]
    private protected Ink ink;

    /// <summary>Paints itself, in the space of its node.</summary>
    internal abstract void Paint(Brush brush);

    /// <summary>Whether a place inside the rectangle belongs to it.</summary>
    internal virtual bool Contains(Vector2 local) => Rect.Area.Contains(local);

    protected void Changed()
    {
        if (Node is { IsShown: true } node)
            node.Watcher?.Changed(node, TreeChange.Look);
    }

    void SetInk(Ink kind, bool on)
    {
        var now = on ? ink | kind : ink & ~kind;
        if (now == ink)
            return;
        ink = now;
        Changed();
    }
}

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

/// <summary>Cuts everything below its node, presses too, at the node's rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>The upright box around the rectangle, in the space of the canvases.</summary>
    internal Area AreaOnCanvas
    {
        get
        {
            var own = Rect.Area;
            Vector2 a = At(own.X, own.Y),
                b = At(own.Right, own.Y),
                c = At(own.X, own.Top),
                d = At(own.Right, own.Top),
                min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)),
                max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
            return new Area(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    Vector2 At(float x, float y)
    {
        var point = Node.ToWorld(new Vector3(x, y, 0));
        return new Vector2(point.X, point.Y);
    }
}

namespace Vimra.Engine;

/// <summary>
/// A ball that tells what enters and leaves it, once a frame: also what is switched on inside it. Switching it off, or a body
/// inside it, tells nothing; shrinking it does.
/// </summary>
public sealed class Volume : Component
{
    public float Radius
    {
        get => radius;
        set => radius = value;
    }

    /// <summary>The layers of the bodies it looks for.</summary>
    public int Mask
    {
        get => mask;
        set => mask = value;
    }

    public readonly Signal<Collider> Entered = new();
    public readonly Signal<Collider> Left = new();

    protected internal override void OnEnabled() => live.Add(this);

    protected internal override void OnDisabled()
    {
        live.Remove(this);
        inside.Clear();
    }

    [Copied]
    float radius = 1;

    [Copied]
    int mask = Layers.All;

    static readonly List<Volume> live = [];

    readonly HashSet<Collider> inside = [];
    readonly List<Collider> entering = [];
    readonly List<Collider> leaving = [];

    static Volume() => World.On(Phase.Volumes, StepAll);

    static void StepAll()
    {
        for (int i = live.Count - 1; i >= 0; i--)
            if (i < live.Count)
                live[i].Step();
    }

    void Step()
    {
        var middle = Node.Position;
        var scale = Node.Scale;
        float reach = radius * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        inside.RemoveWhere(static it => !it.IsLive);
        foreach (var it in Physics.Bodies)
        {
            bool touches =
                (mask & 1 << it.Node.Layer) != 0
                && !ReferenceEquals(it.Node, Node)
                && Physics.Touches(it, middle, reach);
            if (touches && inside.Add(it))
                entering.Add(it);
            else if (!touches && inside.Remove(it))
                leaving.Add(it);
        }
        Tell(leaving, Left);
        Tell(entering, Entered);
    }

    void Tell(List<Collider> them, Signal<Collider> to)
    {
        foreach (var it in them)
            // The listener before may have switched off either.
            if (IsLive && it.IsLive)
                to.Tell(it);
        them.Clear();
    }
}

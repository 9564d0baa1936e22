using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Tells what enters it, stays in it and leaves it, once a frame: also what is switched on inside it. It is a ball, or the box of
/// the <see cref="BoxCollider"/> on its node. Switching it off, or a body inside it, tells nothing; shrinking it does.
/// </summary>
public sealed class Volume : Component
{
    /// <summary>Of the ball; grows with the largest scale of the node.</summary>
    public float Radius = 1;

    /// <summary>The layers of the bodies it looks for.</summary>
    public int Mask = Layers.All;

    public readonly Signal<Collider> Entered = new();

    /// <summary>Told in each frame after the one in which it has entered.</summary>
    public readonly Signal<Collider> Stayed = new();
    public readonly Signal<Collider> Left = new();

    protected internal override void OnEnabled()
    {
        live.Add(this);
        inside = free.TryPop(out var used) ? used : [];
    }

    protected internal override void OnDisabled()
    {
        live.Remove(this);
        inside.Clear();
        free.Push(inside);
    }

    static readonly List<Volume> live = [];

    // Lent while it is on: one that reaches far needs room for all that flies.
    HashSet<Collider> inside = null!;
    static readonly Stack<HashSet<Collider>> free = [];

    // Of the one that is being stepped.
    static readonly List<Collider> entering = [];
    static readonly List<Collider> staying = [];
    static readonly List<Collider> leaving = [];

    static Volume() => World.On(Phase.Volumes, StepAll);

    static void StepAll()
    {
        for (int i = live.Count - 1; i >= 0; i--)
            if (i < live.Count)
                live[i].Step();
    }

    void Step()
    {
        var box = Get<BoxCollider>();
        if (box is { IsLive: false })
        {
            inside.Clear();
            return;
        }
        var middle = Node.Position;
        var scale = Vector3.Abs(Node.Scale);
        float reach = Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        inside.RemoveWhere(static it => !it.IsLive);
        foreach (var it in Physics.Bodies)
        {
            bool touches =
                (Mask & 1 << it.Node.Layer) != 0
                && !ReferenceEquals(it.Node, Node)
                && (box is null ? Physics.Touches(it, middle, reach) : Physics.Touches(it, box));
            if (touches)
                (inside.Add(it) ? entering : staying).Add(it);
            else if (inside.Remove(it))
                leaving.Add(it);
        }
        Tell(leaving, Left);
        Tell(staying, Stayed);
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

using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Tells once a frame which bodies enter, stay and leave, also those that are switched on inside. The volume is a ball, or the
/// box of the <see cref="BoxCollider"/> on its node. Bodies leave when it shrinks, but not when it or they are switched off.
/// </summary>
public sealed class TriggerVolume : Component
{
    /// <summary>The radius of the ball, which grows with the largest scale of the node.</summary>
    public float Radius = 1;

    /// <summary>The layers of the bodies it looks for.</summary>
    public int Mask = Layers.All;

    public readonly Signal<Collider> Entered = new();

    /// <summary>Told in each frame after the one in which a body has entered.</summary>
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

    static readonly List<TriggerVolume> live = [];

    // Borrowed while the volume is on, because one that reaches far needs room for all that flies.
    HashSet<Collider> inside = null!;
    static readonly Stack<HashSet<Collider>> free = [];

    // The bodies of the volume that is being stepped.
    static readonly List<Collider> entering = [];
    static readonly List<Collider> staying = [];
    static readonly List<Collider> leaving = [];

    static TriggerVolume() => World.On(Phase.Volumes, StepAll);

    static void StepAll()
    {
        // A listener may switch off this volume and others, so the list may be shorter than before.
        for (int i = live.Count - 1; i >= 0; i--)
            if (i < live.Count)
                live[i].Step();
    }

    void Step()
    {
        var box = Get<BoxCollider>();
        // Without its box the volume finds nothing. Nobody is told that bodies have left.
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
            // An earlier listener may have switched off the volume or the body.
            if (IsLive && it.IsLive)
                to.Emit(it);
        them.Clear();
    }
}

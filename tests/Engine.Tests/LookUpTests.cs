/*
 * Checks that look-ups agree with what exists at the moment they are asked, through nodes, scenes
 * and physics alike. Each test builds a few nodes, destroys some of them or their components, and
 * asks again without a step in between, so a destroyed object must be gone from the answers at
 * once.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Look-ups of nodes and components, also while some are being destroyed.</summary>
public sealed class LookUpTests : EngineTest
{
    [Fact]
    public void A_walk_over_children_bears_their_destruction()
    {
        var above = new Node("above");
        for (int i = 0; i < 5; i++)
            _ = new Node("child", above);
        int seen = 0;
        // Four of the five children are destroyed during the walk and the second stays. All five
        // must still be seen, so a removal may not shift the walk past a sibling.
        foreach (var child in above.Children)
        {
            seen++;
            if (seen != 2)
                World.Destroy(child);
        }
        Assert.Equal(5, seen);
        Assert.Equal(1, above.ChildCount);
    }

    [Fact]
    public void A_component_is_found_as_soon_as_it_is_there()
    {
        // Asking before there is any component would bring out a look-up that remembers its miss.
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        var first = new Node("a").Add<HookRecorder>();
        Assert.Same(first, Scenes.FindAnywhere<HookRecorder>());
        World.Destroy(first.Node);
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        // A component that comes by a copy is found as well.
        var template = new Node("b").Add<HookRecorder>();
        // Destroys the component alone; its node lives on and takes a new one below.
        World.Destroy(template);
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        template.Node.Add<HookRecorder>();
        Assert.NotNull(Scenes.FindAnywhere<HookRecorder>());
    }

    [Fact]
    public void Destroyed_components_are_found_by_no_look_up()
    {
        var above = new Node("above");
        var node = new Node("a", above);
        SphereCollider first = node.Add<SphereCollider>(),
            second = node.Add<SphereCollider>();
        // These are delegates, so each asks afresh when it is called. SingleOrDefault throws on
        // two results, so it also shows that the first collider is gone.
        Func<object?>[] lookUps =
        [
            node.Get<SphereCollider>,
            () => node.Get(typeof(SphereCollider)),
            node.GetBelow<SphereCollider>,
            () => node.GetBelow(typeof(SphereCollider)),
            new Node("below", node).GetAbove<SphereCollider>,
            () => node.GetAllBelow<SphereCollider>().SingleOrDefault(),
            Scenes.Current.Find<SphereCollider>,
            Scenes.FindAnywhere<SphereCollider>,
            () => Physics.Ray(new(0, 0, -9), Vector3.UnitZ, 9, Layers.All, out var hit) ? hit.Collider : null,
            () =>
            {
                var found = new List<Collider>();
                Physics.InSphere(Vector3.Zero, 1, Layers.All, found);
                return found.SingleOrDefault();
            },
        ];
        World.Destroy(first);
        // With the first collider destroyed, each look-up must pass over it to the second.
        Assert.All(lookUps, it => Assert.Same(second, it()));
        Assert.Same(node, above.Find("a"));
        // The node is still asked by those who knew it.
        World.Destroy(node);
        Assert.All(lookUps, static it => Assert.Null(it()));
        Assert.Null(above.Find("a"));
    }
}

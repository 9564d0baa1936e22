using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>The hooks of components, and their order.</summary>
public class HookTests : EngineTest
{
    [Fact]
    public void A_component_lives_through_its_hooks_in_order()
    {
        var node = new Node("a");
        var it = node.Add<HookRecorder>();
        Assert.Equal("a created, a first, a enabled", HookRecorder.Read());
        Step();
        Assert.Equal("a started, a update, a late", HookRecorder.Read());
        node.SetActive(false);
        Assert.Equal("a disabled", HookRecorder.Read());
        Step();
        Assert.Equal("", HookRecorder.Read());
        node.SetActive(true);
        Step();
        Assert.Equal("a enabled, a update, a late", HookRecorder.Read());
        World.Destroy(node);
        Assert.True(it == null && node == null);
        Assert.Equal("a disabled", HookRecorder.Read());
        Step();
        Assert.Equal("a destroyed", HookRecorder.Read());
        Assert.Equal("a", it!.Name);
        World.Destroy(node);
    }

    [Fact]
    public void A_hidden_component_is_created_but_nothing_more()
    {
        var above = new Node("above");
        above.SetActive(false);
        new Node("a", above).Add<HookRecorder>();
        Step();
        Assert.Equal("a created", HookRecorder.Read());
        above.SetActive(true);
        above.SetActive(false);
        Step();
        Assert.Equal("a first, a enabled, a disabled", HookRecorder.Read());
    }

    [Fact]
    public void Updates_go_in_the_order_of_creation_wherever_the_nodes_stand()
    {
        var a = new Node("a").Add<HookRecorder>();
        var b = new Node("b").Add<HookRecorder>();
        Step();
        a.SetActive(false);
        a.Node.SetParent(b);
        a.SetActive(true);
        HookRecorder.Read();
        Step();
        Assert.Equal("a update, b update, a late, b late", HookRecorder.Read());
    }

    [Fact]
    public void A_sleeping_component_has_no_updates_until_it_is_shown_again()
    {
        var it = new Node("a").Add<Sleeper>();
        Step();
        Step();
        Assert.Equal(1, it.Updates);
        it.SetActive(false);
        it.SetActive(true);
        Step();
        Assert.Equal(2, it.Updates);
    }

    sealed class Sleeper : Component
    {
        public int Updates;

        protected internal override void OnUpdate()
        {
            Updates++;
            Sleep();
        }
    }

    [Fact]
    public void A_disabled_hook_may_move_children_out_of_the_tree_that_is_being_hidden()
    {
        var pool = new Node("pool");
        var panel = new Node("panel");
        var owner = panel.Add<HookRecorder>();
        var cell = new Node("cell", panel).Add<HookRecorder>();
        owner.During = hook =>
        {
            if (hook == "disabled")
                cell.Node.SetParent(pool);
        };
        HookRecorder.Read();
        panel.SetActive(false);
        Assert.Equal("panel disabled", HookRecorder.Read());
        Assert.True(cell.IsShown);
        cell.SetActive(false);
        Assert.Equal("cell disabled", HookRecorder.Read());
    }

    [Fact]
    public void An_error_in_a_hook_ends_that_call_alone()
    {
        ExpectedErrors = 1;
        var a = new Node("a").Add<HookRecorder>();
        new Node("b").Add<HookRecorder>();
        Step();
        a.During = hook =>
        {
            if (hook == "update")
                throw new InvalidOperationException("on purpose");
        };
        HookRecorder.Read();
        Step();
        Assert.Equal("a update, b update, a late, b late", HookRecorder.Read());
    }

    [Fact]
    public void An_error_in_one_of_many_steps_ends_that_step_alone_and_is_logged_once()
    {
        ExpectedErrors = 1;
        var all = new List<HookRecorder>();
        for (int i = 0; i < 4; i++)
            all.Add(new Node($"{i}").Add<HookRecorder>());
        all[1].During = all[2].During = static _ => throw new InvalidOperationException("on purpose");
        HookRecorder.Read();
        var went = new List<bool>();
        for (int frame = 0; frame < 2; frame++)
            foreach (var it in all)
                went.Add(Safely.Step(it, static it => it.OnUpdate()));
        Assert.Equal([true, false, false, true, true, false, false, true], went);
        Assert.Equal(8, HookRecorder.Recorded.Count);
    }

    [Fact]
    public void Stepping_many_leaves_no_garbage()
    {
        var all = new List<int[]> { new int[1], new int[1] };
        long before = 0;
        for (int round = 0; round < 2; round++)
        {
            before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var it in all)
            {
                Safely.Step(it, static it => it[0]++);
                Safely.Step(it, 5, static (it, by) => it[0] += by);
            }
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(12, all[1][0]);
    }

    [Fact]
    public void A_component_shown_in_mid_frame_starts_before_its_late_updates()
    {
        var owner = new Node("owner").Add<HookRecorder>();
        var panel = new Node("panel").Add<HookRecorder>();
        panel.SetActive(false);
        Step();
        owner.During = hook =>
        {
            if (hook == "update")
                panel.SetActive(true);
        };
        HookRecorder.Read();
        Step(2);
        Assert.Equal(
            "owner update, panel enabled, owner late, panel started, owner update, panel update, owner late, panel late",
            HookRecorder.Read()
        );
    }

    [Theory]
    [InlineData("panel")]
    [InlineData("row")]
    public void A_destruction_within_a_destruction_is_told_once(string again)
    {
        var panel = new Node("panel").Add<HookRecorder>();
        var row = new Node("row", panel).Add<HookRecorder>();
        HookRecorder.Read();
        row.During = hook =>
        {
            if (hook == "disabled")
                World.Destroy(again == "row" ? row.Node : panel.Node);
        };
        World.Destroy(row.Node);
        World.Destroy(panel.Node);
        Step();
        Assert.Equal(
            ["panel destroyed", "panel disabled", "row destroyed", "row disabled"],
            HookRecorder.Read().Split(", ").Order()
        );
    }

    [Fact]
    public void A_walk_over_children_bears_their_destruction()
    {
        var above = new Node("above");
        for (int i = 0; i < 5; i++)
            _ = new Node("child", above);
        int seen = 0;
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
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        var first = new Node("a").Add<HookRecorder>();
        Assert.Same(first, Scenes.FindAnywhere<HookRecorder>());
        World.Destroy(first.Node);
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        // A component that comes by a copy is found as well.
        var template = new Node("b").Add<HookRecorder>();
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
        Assert.All(lookUps, it => Assert.Same(second, it()));
        Assert.Same(node, above.Find("a"));
        // The node is still asked by those who knew it.
        World.Destroy(node);
        Assert.All(lookUps, static it => Assert.Null(it()));
        Assert.Null(above.Find("a"));
    }
}

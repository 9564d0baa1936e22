using System.Numerics;

namespace Vimra.Engine.Tests;

public class HookTests : EngineTest
{
    public HookTests() => Diarist.Diary.Clear();

    [Fact]
    public void A_component_lives_through_its_hooks_in_order()
    {
        var node = new Node("a");
        var it = node.Add<Diarist>();
        Assert.Equal("a created, a first, a enabled", Diarist.Read());
        Step();
        Assert.Equal("a started, a update, a late", Diarist.Read());
        node.SetActive(false);
        Assert.Equal("a disabled", Diarist.Read());
        Step();
        Assert.Equal("", Diarist.Read());
        node.SetActive(true);
        Step();
        Assert.Equal("a enabled, a update, a late", Diarist.Read());
        World.Destroy(node);
        Assert.True(it == null && node == null);
        Assert.Equal("a disabled", Diarist.Read());
        Step();
        Assert.Equal("a destroyed", Diarist.Read());
        Assert.Equal("a", it!.Name);
        World.Destroy(node);
    }

    [Fact]
    public void A_hidden_component_is_created_but_nothing_more()
    {
        var above = new Node("above");
        above.SetActive(false);
        new Node("a", above).Add<Diarist>();
        Step();
        Assert.Equal("a created", Diarist.Read());
        above.SetActive(true);
        above.SetActive(false);
        Step();
        Assert.Equal("a first, a enabled, a disabled", Diarist.Read());
    }

    [Fact]
    public void Updates_go_in_the_order_of_creation_wherever_the_nodes_stand()
    {
        var a = new Node("a").Add<Diarist>();
        var b = new Node("b").Add<Diarist>();
        Step();
        a.SetActive(false);
        a.Node.SetParent(b);
        a.SetActive(true);
        Diarist.Read();
        Step();
        Assert.Equal("a update, b update, a late, b late", Diarist.Read());
    }

    [Fact]
    public void What_sleeps_has_no_updates_until_it_is_shown_again()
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
        var owner = panel.Add<Diarist>();
        var cell = new Node("cell", panel).Add<Diarist>();
        owner.During = hook =>
        {
            if (hook == "disabled")
                cell.Node.SetParent(pool);
        };
        Diarist.Read();
        panel.SetActive(false);
        Assert.Equal("panel disabled", Diarist.Read());
        Assert.True(cell.IsShown);
        cell.SetActive(false);
        Assert.Equal("cell disabled", Diarist.Read());
    }

    [Fact]
    public void What_a_hook_throws_ends_that_call_alone()
    {
        ExpectedErrors = 1;
        var a = new Node("a").Add<Diarist>();
        new Node("b").Add<Diarist>();
        Step();
        a.During = hook =>
        {
            if (hook == "update")
                throw new InvalidOperationException("on purpose");
        };
        Diarist.Read();
        Step();
        Assert.Equal("a update, b update, a late, b late", Diarist.Read());
    }

    [Fact]
    public void What_one_of_many_throws_ends_its_own_step_and_is_logged_once()
    {
        ExpectedErrors = 1;
        var all = new List<Diarist>();
        for (int i = 0; i < 4; i++)
            all.Add(new Node($"{i}").Add<Diarist>());
        all[1].During = all[2].During = static _ => throw new InvalidOperationException("on purpose");
        Diarist.Read();
        var went = new List<bool>();
        for (int frame = 0; frame < 2; frame++)
            foreach (var it in all)
                went.Add(Safely.Step(it, static it => it.OnUpdate()));
        Assert.Equal([true, false, false, true, true, false, false, true], went);
        Assert.Equal(8, Diarist.Diary.Count);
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
    public void What_is_shown_in_mid_frame_starts_before_its_late_updates()
    {
        var owner = new Node("owner").Add<Diarist>();
        var panel = new Node("panel").Add<Diarist>();
        panel.SetActive(false);
        Step();
        owner.During = hook =>
        {
            if (hook == "update")
                panel.SetActive(true);
        };
        Diarist.Read();
        Step(2);
        Assert.Equal(
            "owner update, panel enabled, owner late, panel started, owner update, panel update, owner late, panel late",
            Diarist.Read()
        );
    }

    [Theory]
    [InlineData("panel")]
    [InlineData("row")]
    public void A_destruction_within_a_destruction_is_told_once(string again)
    {
        var panel = new Node("panel").Add<Diarist>();
        var row = new Node("row", panel).Add<Diarist>();
        Diarist.Read();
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
            Diarist.Read().Split(", ").Order()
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
        Assert.Equal((5, 1), (seen, above.ChildCount));
    }

    [Fact]
    public void A_scene_change_ends_the_old_before_it_creates_the_new()
    {
        Scenes.Source = new SceneOf("new");
        new Node("old").Add<Diarist>();
        var kept = new Node("kept");
        Scenes.Keep(kept);
        Step();
        Diarist.Read();
        void Tell(Scene scene) => Diarist.Diary.Add($"{scene.Name} loaded");
        Scenes.Loaded += Tell;
        var load = Scenes.Open("00_Scene/next");
        Assert.Equal("", Diarist.Read());
        Step();
        Scenes.Loaded -= Tell;
        Assert.Equal(
            "old disabled, new created, new first, new enabled, next loaded, new started, new update, new late, old destroyed",
            Diarist.Read()
        );
        Assert.True(load.IsDone && kept.IsShown && Scenes.Find("NEXT") is not null);
    }

    [Fact]
    public void A_scene_that_is_asked_for_twice_opens_once()
    {
        Scenes.Source = new SceneOf("new");
        Scenes.Open("next");
        Scenes.Open("00_Scene/next");
        Step(2);
        Assert.Equal(
            "new created, new first, new enabled, new started, new update, new late, new update, new late",
            Diarist.Read()
        );
    }

    [Fact]
    public void A_listener_that_fails_costs_neither_the_scene_nor_the_others_their_news()
    {
        ExpectedErrors = 2;
        Scenes.Source = new SceneOf("new");
        int told = 0;
        void Fail() => throw new InvalidOperationException("on purpose");
        void FailToo(Scene scene) => Fail();
        void Count(Scene scene) => told++;
        Scenes.Emptied += Fail;
        Scenes.Loaded += FailToo;
        Scenes.Loaded += Count;
        var load = Scenes.Open("next");
        Step();
        Scenes.Emptied -= Fail;
        Scenes.Loaded -= FailToo;
        Scenes.Loaded -= Count;
        Assert.Equal((false, 1), (load.HasFailed, told));
    }

    [Theory]
    [InlineData("nowhere", false, true)]
    [InlineData("broken", false, false)]
    [InlineData("nowhere", true, true)]
    [InlineData("broken", true, true)]
    public void A_scene_that_cannot_open_is_told_and_leaves_nothing(string name, bool onTop, bool keepsOld)
    {
        ExpectedErrors = 1;
        Scenes.Source = new SceneOf("new");
        var old = new Node("old");
        var told = new List<SceneLoad>();
        Scenes.Failed += told.Add;
        var load = onTop ? Scenes.OpenOnTop(name) : Scenes.Open(name);
        Step();
        Scenes.Failed -= told.Add;
        Assert.Equal([load], told);
        Assert.True(load.HasFailed && load.IsDone && load.Scene is null);
        Assert.Equal(keepsOld, old.IsShown);
        Assert.Null(Scenes.FindAnywhere<Diarist>());
        // The next scene can still be opened.
        Scenes.Open("next");
        Step();
        Assert.NotNull(Scenes.FindAnywhere<Diarist>());
    }

    [Fact]
    public void What_was_nowhere_is_found_once_it_is_there()
    {
        Assert.Null(Scenes.FindAnywhere<Diarist>());
        var first = new Node("a").Add<Diarist>();
        Assert.Same(first, Scenes.FindAnywhere<Diarist>());
        World.Destroy(first.Node);
        Assert.Null(Scenes.FindAnywhere<Diarist>());
        // A component that comes by a copy is found as well.
        var template = new Node("b").Add<Diarist>();
        World.Destroy(template);
        Assert.Null(Scenes.FindAnywhere<Diarist>());
        template.Node.Add<Diarist>();
        Assert.NotNull(Scenes.FindAnywhere<Diarist>());
    }

    [Fact]
    public void What_is_destroyed_is_found_by_no_look_up_from_that_moment_on()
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

    [Fact]
    public void A_scene_for_on_top_of_one_that_is_left_does_not_come()
    {
        Scenes.Source = new SceneOf("new");
        Scenes.Open("next");
        var late = Scenes.OpenOnTop("cut");
        Step(2);
        Assert.Equal((true, null), (late.IsDone, late.Scene));
        Scenes.OpenOnTop("cut");
        Step();
        Assert.Equal(["next", "cut"], Scenes.All.Select(static it => it.Name));
    }

    [Fact]
    public void A_scene_that_was_built_ahead_opens_as_often_as_it_is_asked_for_and_goes_with_the_one_below()
    {
        Scenes.Source = new SceneOf("set");
        Scenes.Prepare("cut");
        Step();
        Assert.Equal("set created", Diarist.Read());
        Assert.True(Scenes.IsReady("cut"));
        for (int i = 0; i < 2; i++)
        {
            Assert.Null(Scenes.FindAnywhere<Diarist>());
            var load = Scenes.OpenOnTop("cut");
            Step();
            Assert.Equal((true, false), (load.IsDone, load.HasFailed));
            string first = i == 0 ? "set first, set enabled, set started" : "set enabled";
            Assert.Equal($"{first}, set update, set late", Diarist.Read());
            Assert.NotNull(Scenes.FindAnywhere<Diarist>());
            Scenes.Close("cut");
            Step();
            Assert.Equal("set disabled", Diarist.Read());
        }
        Scenes.OpenOnTop("cut").Cancel();
        Step();
        Assert.Equal("", Diarist.Read());
        Scenes.Open("next");
        Step();
        Assert.EndsWith("set destroyed", Diarist.Read());
        Assert.False(Scenes.IsReady("cut"));
    }

    [Fact]
    public void A_scene_that_is_wanted_while_it_is_built_ahead_opens_at_once()
    {
        Scenes.Source = new SceneOf("set");
        Scenes.Prepare("cut");
        Scenes.OpenOnTop("cut");
        Step();
        Assert.StartsWith("set created, set first, set enabled, set started", Diarist.Read());
        Scenes.Close("cut");
        Assert.Equal("set disabled", Diarist.Read());
        Assert.True(Scenes.IsReady("cut"));
    }

    [Theory]
    [InlineData("nowhere", 0)]
    [InlineData("broken", 1)]
    public void A_scene_that_cannot_be_built_ahead_is_only_missed_when_it_is_asked_for(string name, int errors)
    {
        ExpectedErrors = errors + 1;
        Scenes.Source = new SceneOf("set");
        int told = 0;
        void Count(SceneLoad load) => told++;
        Scenes.Failed += Count;
        Scenes.Prepare(name);
        Step();
        Assert.Equal((0, false), (told, Scenes.IsReady(name)));
        var load = Scenes.OpenOnTop(name);
        Step();
        Scenes.Failed -= Count;
        Assert.Equal((1, true), (told, load.HasFailed));
        Assert.Null(Scenes.FindAnywhere<Diarist>());
    }

    [Fact]
    public void What_a_component_makes_goes_with_its_own_scene()
    {
        Scenes.Source = new SceneOf("new");
        var below = new Node("below").Add<Diarist>();
        var kept = new Node("kept").Add<Diarist>();
        Scenes.Keep(kept);
        Scenes.OpenOnTop("cut");
        Step();
        var above = Scenes.Find("cut")!.Find<Diarist>()!;
        var made = new List<Node>();
        foreach (var it in (Diarist[])[below, kept, above])
        {
            it.During = _ => made.Add(new Node("by hook"));
            it.After(0, () => made.Add(new Node("by call")));
            it.StartRoutine(Make());
        }
        Step();
        foreach (var it in (Diarist[])[below, kept, above])
            it.During = null;
        Scenes.Close("cut");
        // Each of the three components makes four nodes: in two hooks, a delayed call and a routine.
        Assert.Equal((12, 4), (made.Count, made.Count(static it => it.IsDestroyed)));

        IEnumerator<Wait> Make()
        {
            yield return Wait.Frame;
            made.Add(new Node("by routine"));
        }
    }

    sealed class SceneOf(string node) : ISceneSource, IScenePlan
    {
        public IScenePlan? Read(string name)
        {
            isBroken = name == "broken";
            return name == "nowhere" ? null : this;
        }

        bool isBroken;

        public float Progress => 1;

        public bool IsReady => true;

        public void Build(Scene into)
        {
            var root = new Node(node, active: true);
            root.Join(new Diarist());
            Engine.Build.Finish([root], into);
            if (isBroken)
                throw new InvalidDataException("on purpose");
        }
    }
}

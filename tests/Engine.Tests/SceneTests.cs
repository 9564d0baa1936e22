/*
 * Checks how scenes replace each other, lie on top of others and are built ahead, mainly by the
 * order of hooks that HookRecorder notes. SceneOf stands in for the scene files: it gives each
 * scene one node with a recorder, or fails in one of two ways. Requests are only noted when they
 * are made and carried out in the next Step, so most tests ask, step and then compare.
 * HookRecorder.Read also empties the record, so each comparison covers what happened since the
 * last one. The events of Scenes are static, so each test takes its listeners off again.
 */
namespace Vimra.Engine.Tests;

/// <summary>The change from one scene to the next, and scenes on top of others.</summary>
public sealed class SceneTests : EngineTest
{
    [Fact]
    public void A_scene_change_ends_the_old_before_it_creates_the_new()
    {
        Scenes.Source = new SceneOf("new");
        new Node("old").Add<HookRecorder>();
        var kept = new Node("kept");
        Scenes.Keep(kept);
        // Lets the old node have its first hooks now, so that Read can clear them away.
        Step();
        HookRecorder.Read();
        // Writes into the same record as the hooks, which shows where the news falls among them.
        void Tell(Scene scene) => HookRecorder.Recorded.Add($"{scene.Name} loaded");
        Scenes.Loaded += Tell;
        var load = Scenes.Open("00_Scene/next");
        Assert.Equal("", HookRecorder.Read());
        Step();
        Scenes.Loaded -= Tell;
        // The old scene is switched off before the new one is built, but destroyed only at the end
        // of the frame.
        Assert.Equal(
            "old disabled, new created, new first, new enabled, next loaded, new started, new update, new late, old destroyed",
            HookRecorder.Read()
        );
        Assert.True(load.IsDone && kept.IsShown && Scenes.Find("NEXT") is not null);
    }

    [Fact]
    public void A_scene_that_is_asked_for_twice_opens_once()
    {
        Scenes.Source = new SceneOf("new");
        Scenes.Open("next");
        // A path and its bare last name mean the same scene, so this joins the first request. The
        // second frame therefore brings only update and late.
        Scenes.Open("00_Scene/next");
        Step(2);
        Assert.Equal(
            "new created, new first, new enabled, new started, new update, new late, new update, new late",
            HookRecorder.Read()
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
        // Added after the listener that fails, so it is told only if the error does not end the
        // round of calls. The two expected errors are one for each failing listener.
        Scenes.Loaded += Count;
        var load = Scenes.Open("next");
        Step();
        Scenes.Emptied -= Fail;
        Scenes.Loaded -= FailToo;
        Scenes.Loaded -= Count;
        Assert.False(load.HasFailed);
        Assert.Equal(1, told);
    }

    [Theory]
    [InlineData("nowhere", false)]
    [InlineData("nowhere", true)]
    [InlineData("broken", false)]
    [InlineData("broken", true)]
    public void A_scene_that_cannot_open_is_told_and_leaves_nothing(string name, bool onTop)
    {
        ExpectedErrors = 1;
        Scenes.Source = new SceneOf("new");
        var told = new List<SceneLoad>();
        Scenes.Failed += told.Add;
        var load = onTop ? Scenes.OpenOnTop(name) : Scenes.Open(name);
        Step();
        // Taking off works although told.Add makes a new delegate here, because delegates with the
        // same target and method are equal.
        Scenes.Failed -= told.Add;
        Assert.Equal([load], told);
        Assert.True(load.HasFailed);
        Assert.True(load.IsDone);
        Assert.Null(load.Scene);
        // The broken scene had already made its node when it failed, so this shows that the node
        // was cleared away.
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        // The next scene can still be opened.
        Scenes.Open("next");
        Step();
        Assert.NotNull(Scenes.FindAnywhere<HookRecorder>());
    }

    /// <summary>A file that is missing is noticed before the old scene ends, a broken one only when it is built.</summary>
    [Theory]
    [InlineData("nowhere", true)]
    [InlineData("broken", false)]
    public void The_old_scene_stays_if_the_next_one_is_missing(string name, bool stays)
    {
        ExpectedErrors = 1;
        Scenes.Source = new SceneOf("new");
        var old = new Node("old");
        Scenes.Open(name);
        Step();
        Assert.Equal(stays, old.IsShown);
    }

    [Fact]
    public void A_scene_for_on_top_of_one_that_is_left_does_not_come()
    {
        Scenes.Source = new SceneOf("new");
        Scenes.Open("next");
        // Asked for while the change to "next" is pending, so it belongs to the scene that is
        // being left. It ends without a scene, whereas the same request after the change succeeds.
        var late = Scenes.OpenOnTop("cut");
        Step(2);
        Assert.True(late.IsDone);
        Assert.Null(late.Scene);
        Scenes.OpenOnTop("cut");
        Step();
        Assert.Equal(["next", "cut"], Scenes.All.Select(static it => it.Name));
    }

    /// <summary>Builds a scene that can be laid on top of others at once.</summary>
    static void BuildAhead()
    {
        Scenes.Source = new SceneOf("set");
        Scenes.Prepare("cut");
        Step();
        // Building ahead creates the node but does not switch it on: first, enabled and started
        // wait for the opening.
        Assert.Equal("set created", HookRecorder.Read());
        Assert.True(Scenes.IsReady("cut"));
    }

    /// <summary>Opens the scene that was built ahead, closes it again, and returns the hooks of both.</summary>
    static string OpenAndClose()
    {
        var load = Scenes.OpenOnTop("cut");
        Step();
        Assert.True(load.IsDone);
        Assert.False(load.HasFailed);
        Assert.NotNull(Scenes.FindAnywhere<HookRecorder>());
        Scenes.Close("cut");
        Step();
        // While closed, a scene built ahead still exists but is not found by a search.
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        return HookRecorder.Read();
    }

    [Fact]
    public void A_scene_that_was_built_ahead_opens_as_often_as_it_is_asked_for()
    {
        BuildAhead();
        Assert.Equal("set first, set enabled, set started, set update, set late, set disabled", OpenAndClose());
        // The first and started hooks come once in the life of a node, so the second opening lacks
        // them. No destroyed in either text shows that the same node is used again.
        Assert.Equal("set enabled, set update, set late, set disabled", OpenAndClose());
    }

    [Fact]
    public void A_scene_that_was_built_ahead_does_not_come_if_it_is_cancelled()
    {
        BuildAhead();
        Scenes.OpenOnTop("cut").Cancel();
        Step();
        Assert.Equal("", HookRecorder.Read());
    }

    [Fact]
    public void A_scene_that_was_built_ahead_goes_with_the_one_below()
    {
        BuildAhead();
        OpenAndClose();
        Scenes.Open("next");
        Step();
        // A closed scene that is kept ready would otherwise outlive the one it was prepared for.
        Assert.EndsWith("set destroyed", HookRecorder.Read());
        Assert.False(Scenes.IsReady("cut"));
    }

    [Fact]
    public void A_scene_that_is_wanted_while_it_is_built_ahead_opens_at_once()
    {
        Scenes.Source = new SceneOf("set");
        Scenes.Prepare("cut");
        // Both requests come before the Step, and a single "created" shows that they share one
        // build.
        Scenes.OpenOnTop("cut");
        Step();
        Assert.StartsWith("set created, set first, set enabled, set started", HookRecorder.Read());
        Scenes.Close("cut");
        // Read without a Step in between: closing switches the scene off at once.
        Assert.Equal("set disabled", HookRecorder.Read());
        Assert.True(Scenes.IsReady("cut"));
    }

    [Theory]
    [InlineData("nowhere", 0)]
    [InlineData("broken", 1)]
    public void A_scene_that_cannot_be_built_ahead_is_only_missed_when_it_is_asked_for(string name, int errors)
    {
        // The request at the end logs one error in both cases. Building ahead adds one for
        // "broken", whose build throws, and none for "nowhere". Failed is raised only by the
        // request, so told stays 0 until then.
        ExpectedErrors = errors + 1;
        Scenes.Source = new SceneOf("set");
        int told = 0;
        void Count(SceneLoad load) => told++;
        Scenes.Failed += Count;
        Scenes.Prepare(name);
        Step();
        Assert.Equal(0, told);
        Assert.False(Scenes.IsReady(name));
        var load = Scenes.OpenOnTop(name);
        Step();
        Scenes.Failed -= Count;
        Assert.Equal(1, told);
        Assert.True(load.HasFailed);
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
    }

    [Fact]
    public void Nodes_belong_to_the_scene_of_the_component_that_makes_them()
    {
        Scenes.Source = new SceneOf("new");
        var below = new Node("below").Add<HookRecorder>();
        var kept = new Node("kept").Add<HookRecorder>();
        Scenes.Keep(kept);
        Scenes.OpenOnTop("cut");
        Step();
        var above = Scenes.Find("cut")!.Find<HookRecorder>()!;
        HookRecorder[] makers = [below, kept, above];
        var made = makers.ToDictionary(static it => it, static _ => new List<Node>());
        foreach (var (maker, its) in made)
        {
            // During runs inside each hook of the maker, and one frame brings two of them, update
            // and late. The delayed call and the routine fall into the same frame, which makes
            // four nodes for each maker.
            maker.During = hook => its.Add(new Node($"by {hook}"));
            maker.After(0, () => its.Add(new Node("by call")));
            maker.StartRoutine(Make(its));
        }
        Step();
        foreach (var it in makers)
            it.During = null;
        Scenes.Close("cut");
        // Two hooks, a delayed call and a routine.
        Assert.All(made.Values, static its => Assert.Equal(4, its.Count));
        Assert.All(made[above], static it => Assert.True(it.IsDestroyed));
        Assert.All(made[below].Concat(made[kept]), static it => Assert.False(it.IsDestroyed));

        static IEnumerator<Wait> Make(List<Node> its)
        {
            yield return Wait.Frame;
            its.Add(new Node("by routine"));
        }
    }

    /// <summary>
    /// Builds scenes with one node. One is called "nowhere" and has no file, and the building of "broken" fails at its end.
    /// </summary>
    sealed class SceneOf(string node) : ISceneSource, IScenePlan
    {
        public IScenePlan? Read(string name)
        {
            // The source is its own plan and remembers only the name it read last, so a build
            // follows the latest Read.
            isBroken = name == "broken";
            return name == "nowhere" ? null : this;
        }

        bool isBroken;

        public float Progress => 1;

        public bool IsReady => true;

        public void Build(Scene into)
        {
            var root = new Node(node, active: true);
            root.Join(new HookRecorder());
            // Finished before the error is thrown, so a broken scene leaves a node behind that has
            // to be cleared away.
            Engine.Build.Finish([root], into);
            if (isBroken)
                throw new InvalidDataException("on purpose");
        }
    }
}

namespace Vimra.Engine.Tests;

/// <summary>The change from one scene to the next, and scenes on top of others.</summary>
public class SceneTests : EngineTest
{
    [Fact]
    public void A_scene_change_ends_the_old_before_it_creates_the_new()
    {
        Scenes.Source = new SceneOf("new");
        new Node("old").Add<HookRecorder>();
        var kept = new Node("kept");
        Scenes.Keep(kept);
        Step();
        HookRecorder.Read();
        void Tell(Scene scene) => HookRecorder.Recorded.Add($"{scene.Name} loaded");
        Scenes.Loaded += Tell;
        var load = Scenes.Open("00_Scene/next");
        Assert.Equal("", HookRecorder.Read());
        Step();
        Scenes.Loaded -= Tell;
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
        Assert.Null(Scenes.FindAnywhere<HookRecorder>());
        // The next scene can still be opened.
        Scenes.Open("next");
        Step();
        Assert.NotNull(Scenes.FindAnywhere<HookRecorder>());
    }

    [Fact]
    public void A_scene_for_on_top_of_one_that_is_left_does_not_come()
    {
        Scenes.Source = new SceneOf("new");
        Scenes.Open("next");
        var late = Scenes.OpenOnTop("cut");
        Step(2);
        Assert.True(late.IsDone);
        Assert.Null(late.Scene);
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
        Assert.Equal("set created", HookRecorder.Read());
        Assert.True(Scenes.IsReady("cut"));
        for (int i = 0; i < 2; i++)
        {
            Assert.Null(Scenes.FindAnywhere<HookRecorder>());
            var load = Scenes.OpenOnTop("cut");
            Step();
            Assert.True(load.IsDone);
            Assert.False(load.HasFailed);
            string first = i == 0 ? "set first, set enabled, set started" : "set enabled";
            Assert.Equal($"{first}, set update, set late", HookRecorder.Read());
            Assert.NotNull(Scenes.FindAnywhere<HookRecorder>());
            Scenes.Close("cut");
            Step();
            Assert.Equal("set disabled", HookRecorder.Read());
        }
        Scenes.OpenOnTop("cut").Cancel();
        Step();
        Assert.Equal("", HookRecorder.Read());
        Scenes.Open("next");
        Step();
        Assert.EndsWith("set destroyed", HookRecorder.Read());
        Assert.False(Scenes.IsReady("cut"));
    }

    [Fact]
    public void A_scene_that_is_wanted_while_it_is_built_ahead_opens_at_once()
    {
        Scenes.Source = new SceneOf("set");
        Scenes.Prepare("cut");
        Scenes.OpenOnTop("cut");
        Step();
        Assert.StartsWith("set created, set first, set enabled, set started", HookRecorder.Read());
        Scenes.Close("cut");
        Assert.Equal("set disabled", HookRecorder.Read());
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
        var made = new List<Node>();
        foreach (var it in (HookRecorder[])[below, kept, above])
        {
            it.During = _ => made.Add(new Node("by hook"));
            it.After(0, () => made.Add(new Node("by call")));
            it.StartRoutine(Make());
        }
        Step();
        foreach (var it in (HookRecorder[])[below, kept, above])
            it.During = null;
        Scenes.Close("cut");
        // Each of the three components makes four nodes: in two hooks, a delayed call and a routine.
        Assert.Equal(12, made.Count);
        Assert.Equal(4, made.Count(static it => it.IsDestroyed));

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
            root.Join(new HookRecorder());
            Engine.Build.Finish([root], into);
            if (isBroken)
                throw new InvalidDataException("on purpose");
        }
    }
}

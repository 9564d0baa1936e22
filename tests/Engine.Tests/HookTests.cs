/*
 * Checks when each hook of a component runs, and in which order, while nodes are shown, hidden,
 * moved and destroyed. HookRecorder writes every hook into one shared list, and Read returns and
 * empties it, so each comparison covers only what came since the last Read. Some tests act from
 * within a hook through During. World.Step runs the frame in which starts, updates and
 * destructions come.
 */
namespace Vimra.Engine.Tests;

/// <summary>The hooks of components, and their order.</summary>
public sealed class HookTests : EngineTest
{
    [Fact]
    public void A_component_lives_through_its_hooks_in_order()
    {
        var node = new Node("a");
        var it = node.Add<HookRecorder>();
        // These three run within Add, while the start waits for the next frame.
        Assert.Equal("a created, a first, a enabled", HookRecorder.Read());
        Step();
        Assert.Equal("a started, a update, a late", HookRecorder.Read());
        node.SetActive(false);
        Assert.Equal("a disabled", HookRecorder.Read());
        Step();
        Assert.Equal("", HookRecorder.Read());
        node.SetActive(true);
        Step();
        // The first activation and the start come once in a life, so showing it again brings only
        // "enabled".
        Assert.Equal("a enabled, a update, a late", HookRecorder.Read());
        World.Destroy(node);
        // A destroyed object equals null at once and is disabled at once, but "destroyed" comes
        // only with the next frame.
        Assert.True(it == null && node == null);
        Assert.Equal("a disabled", HookRecorder.Read());
        Step();
        Assert.Equal("a destroyed", HookRecorder.Read());
        // The object itself is still there and keeps its name, though it compares equal to null.
        Assert.Equal("a", it!.Name);
        // Destroying it a second time must do nothing. An error logged here would fail the test in
        // Dispose.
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
        // Shown and hidden again with no frame between, so it is enabled and disabled but never
        // started.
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
        // Hiding, showing and a place beneath b could each move a behind b, yet a keeps its turn.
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
        // The first frame's update ends in Sleep, so this frame adds nothing to the count.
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
        // The cell must still hear of its own hiding later, once.
        cell.SetActive(false);
        Assert.Equal("cell disabled", HookRecorder.Read());
    }

    [Fact]
    public void An_error_in_a_hook_ends_that_call_alone()
    {
        // The error is caught and logged, and Dispose compares the log's count with this number.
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
        // The recorder writes before it throws, so "a update" is listed. The other component and
        // the late update of a go on as usual.
        Assert.Equal("a update, b update, a late, b late", HookRecorder.Read());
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
        // The panel is enabled within the owner's update but gets no late update in that frame.
        // Its start opens the next frame, even before the update of the owner, which was made
        // earlier.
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
            // While the row is being destroyed, its hook destroys it again or destroys its parent
            // as well.
            if (hook == "disabled")
                World.Destroy(again == "row" ? row.Node : panel.Node);
        };
        World.Destroy(row.Node);
        World.Destroy(panel.Node);
        Step();
        // The order differs between the two cases, so the entries are sorted. Sorting keeps
        // duplicates, so a hook told twice would make a fifth entry.
        Assert.Equal(
            ["panel destroyed", "panel disabled", "row destroyed", "row disabled"],
            HookRecorder.Read().Split(", ").Order()
        );
    }
}

/*
 * Checks how nodes place, turn and size themselves, by setting local values and comparing what is
 * read back in world terms. The first half follows poses through chains of nodes, once by
 * hand-made numbers and once by thousands of seeded random changes against a plain recalculation.
 * The second half does the same for rectangles, mostly on the bar of MakeBar, whose screen is
 * hidden so that no shown frame can do the layout first. No test here steps a frame, so each value
 * has to be right as soon as it is read.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Places, angles and rectangles of nodes.</summary>
public sealed class PoseTests : EngineTest
{
    /// <summary>
    /// The third row settles the order of the turns: x comes before y. Looking straight up, a turn
    /// of 30 about the upright axis changes nothing; in the other order the node would look at
    /// (0.5, 0.87, 0).
    /// </summary>
    [Theory]
    [InlineData(90, 0, 0, 0, -1, 0)] // positive x looks down
    [InlineData(0, 90, 0, 1, 0, 0)]
    [InlineData(-90, 30, 0, 0, 1, 0)]
    [InlineData(0, 0, 45, 0, 0, 1)]
    public void Angles_turn_left_handed(float x, float y, float z, float aheadX, float aheadY, float aheadZ)
    {
        var node = new Node("a") { LocalEuler = new(x, y, z) };
        Assert.Equal(0, Vector3.Distance(new(aheadX, aheadY, aheadZ), node.Forward), 4);
    }

    /// <summary>
    /// 350 has to come back as 350 and not as -10, because the angles are compared as plain
    /// numbers.
    /// </summary>
    [Theory]
    [InlineData(10, 200, 300)]
    [InlineData(350, 20, 0)]
    [InlineData(0, 359, 1)]
    public void Angles_are_read_back_from_0_to_360(float x, float y, float z)
    {
        var read = new Node("a") { LocalEuler = new(x, y, z) }.LocalEuler;
        Assert.Equal(0, Vector3.Distance(new(x, y, z), read), 2);
    }

    [Fact]
    public void World_poses_are_right_at_once_also_hidden()
    {
        // The turn of 90 lays the 2 ahead along x, so the place is 10 + 2 = 12. Without the offset
        // it is 2, and a scale of 3 makes it 6. Each change follows a read, so a place remembered
        // from that read would show.
        var above = new Node("above") { LocalPosition = new(10, 0, 0), LocalEuler = new(0, 90, 0) };
        var node = new Node("a", above) { LocalPosition = new(0, 0, 2) };
        above.SetActive(false);
        Assert.Equal(0, Vector3.Distance(new(12, 0, 0), node.Position), 4);
        above.LocalPosition = Vector3.Zero;
        Assert.Equal(0, Vector3.Distance(new(2, 0, 0), node.Position), 4);
        above.LocalScale = new(3);
        Assert.Equal(0, Vector3.Distance(new(6, 0, 0), node.Position), 4);
    }

    [Fact]
    public void World_poses_stay_right_whatever_is_changed_moved_and_read()
    {
        // The fixed seed repeats the same run, so a failure can be traced. Adding or moving a draw
        // changes everything after it.
        var dice = new Dice(1);
        var all = new List<Node> { new("top") };
        for (int i = 0; i < 30; i++)
            all.Add(new Node("it", Any()));
        for (int i = 0; i < 3000; i++)
        {
            var it = Any();
            if (dice.Next() < 0.9f)
                (it.LocalPosition, it.LocalEuler) = (dice.Direction(), dice.Direction() * 90);
            else if (Any() is var to && !IsBelow(to, it))
                it.SetParent(to, keepPlace: false);
            // One node is read per round, so others collect several changes above them before
            // their turn comes.
            var read = Any();
            Assert.Equal(0, Vector3.Distance(PlaceOf(read), read.Position), 3);
        }

        Node Any() => all[(int)(dice.Next() * all.Count)];

        // A node counts as below itself, which keeps the loop from hanging a node on itself or on
        // its own descendants. Such a ring would never let PlaceOf end.
        static bool IsBelow(Node? it, Node above) => it is not null && (it == above || IsBelow(it.Parent, above));

        static Vector3 PlaceOf(Node it)
        {
            // Climbs from the node to its top, turning and shifting the place once per level.
            // Scale is left out because this test sets none.
            var place = Vector3.Zero;
            for (Node? at = it; at is not null; at = at.Parent)
                place = at.LocalPosition + Vector3.Transform(place, at.LocalRotation);
            return place;
        }
    }

    [Fact]
    public void Moving_below_another_node_keeps_the_visible_place_unless_told_otherwise()
    {
        var a = new Node("a")
        {
            LocalPosition = new(5, 1, 0),
            LocalEuler = new(0, 90, 0),
            LocalScale = new(2),
        };
        var it = new Node("it") { LocalPosition = new(1, 2, 3), LocalEuler = new(10, 20, 30) };
        var forward = it.Forward;
        it.SetParent(a);
        Assert.Equal(0, Vector3.Distance(new(1, 2, 3), it.Position), 4);
        Assert.Equal(0, Vector3.Distance(forward, it.Forward), 4);
        Assert.Equal(0.5f, it.LocalScale.X, 4);
        // Now (-1.5, 0.5, -2): the distance (-4, 1, 3) from the new parent, turned back by 90 and
        // halved. With keepPlace false these numbers stay and become the world place.
        var local = it.LocalPosition;
        it.SetParent(null, keepPlace: false);
        Assert.Equal(local, it.Position);
    }

    /// <summary>Makes a bar along the upper edge of a hidden screen, with a margin of 32 at its sides and of 20 above.</summary>
    static Node MakeBar()
    {
        var screen = new Node("screen");
        screen.Rect.SizeDelta = new(720, 1280);
        screen.SetActive(false);
        var bar = new Node("bar", screen);
        bar.Rect.AnchorMin = new(0, 1);
        bar.Rect.AnchorMax = new(1, 1);
        bar.Rect.Pivot = new(0.5f, 1);
        // The anchors span the width, so the size is added to that of the screen: 720 - 64 = 656.
        // They meet in height, so 80 is the height itself.
        bar.Rect.SizeDelta = new(-64, 80);
        bar.Rect.Anchored = new(0, -20);
        return bar;
    }

    [Fact]
    public void Rectangles_hang_on_their_anchors_and_are_measured_while_hidden()
    {
        var bar = MakeBar();
        Assert.Equal(new Vector2(720 - 64, 80), bar.Rect.Size);
        Assert.Equal(new Vector3(0, 640 - 20, 0), bar.LocalPosition);
        bar.Parent!.Rect.Size = new(1000, 1280);
        Assert.Equal(1000 - 64, bar.Rect.Width);
    }

    [Fact]
    public void One_corner_of_a_rectangle_can_be_moved_alone()
    {
        var bar = MakeBar();
        // The upper right corner stays at (-32, -20), half of the -64 and the 20 above, so size
        // and anchored place must both change.
        bar.Rect.OffsetMin = new(100, -200);
        Assert.Equal(new Vector2(100, -200), bar.Rect.OffsetMin);
        Assert.Equal(new Vector2(-32, -20), bar.Rect.OffsetMax);
        Assert.Equal(new Vector2(720 - 100 - 32, 200 - 20), bar.Rect.Size);
    }

    [Fact]
    public void A_rectangle_keeps_its_size_and_place_without_the_node_above()
    {
        var bar = MakeBar();
        bar.LocalPosition = new(7, 8, 0);
        Assert.Equal(new Vector3(7, 8, 0), bar.LocalPosition);
        var size = bar.Rect.Size;
        bar.SetParent(null);
        Assert.Equal(size, bar.Rect.Size);
        Assert.Equal(new Vector3(7, 8, 0), bar.Position);
    }

    [Fact]
    public void A_rectangle_measured_while_its_file_is_built_is_laid_out_anew_in_its_place()
    {
        var (part, whole) = (new Node("part", active: true), new Node("whole", active: true));
        part.Join(new Rect { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One });
        whole.Join(new Rect { SizeDelta = new(720, 1280) });
        // This early read matters: it measures the part with nothing to stretch over, and
        // AttachBuilt must not leave that zero in place.
        Assert.Equal(Vector2.Zero, part.Rect.Size);
        whole.AttachBuilt(part);
        Assert.Equal(new Vector2(720, 1280), part.Rect.Size);
    }
}

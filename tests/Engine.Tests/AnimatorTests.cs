/*
 * Plays small clips on a node "rig" and checks what they do to its child "part" and which events
 * reach a Listener on the rig itself. The constructor builds this set anew for each test, while
 * the clip set is shared and only read; tests that need other clips give the animator a set of
 * their own. Time moves only through Pass and Step, so poses and events can be foretold exactly.
 * ExpectedErrors has to be set before a test provokes a failure.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Clips that move nodes and call methods.</summary>
public sealed class AnimatorTests : EngineTest
{
    /// <summary>
    /// "Open" moves X from 0 to 10 in a second and hands over to "Idle", which loops and has no
    /// tracks. "Notice" only switches the part on and off. An event holds its time, the name of a
    /// method and, where needed, its argument as text.
    /// </summary>
    static readonly ClipSet clips = new([
        new Clip
        {
            Name = "Open",
            Length = 1,
            Next = "Idle",
            When = "Step=2",
            Tracks =
            [
                new Track
                {
                    Path = "part",
                    Channel = Channel.X,
                    Keys = [new(0, default), new(1, new Vector4(10))],
                },
            ],
            Events = [new(0.5f, "Half", "3"), new(1, "End"), new(1, "Nobody")],
        },
        new Clip
        {
            Name = "Idle",
            Length = 0.25f,
            Loops = true,
            Events = [new(0.1f, "Half", "1")],
        },
        new Clip
        {
            Name = "Notice",
            Length = 1,
            Tracks =
            [
                new Track
                {
                    Path = "part",
                    Channel = Channel.Active,
                    Keys = [new(0, Vector4.One), new(1, default)],
                },
            ],
        },
    ]);

    readonly Animator animator;
    readonly Node part;
    readonly Listener listener;

    public AnimatorTests()
    {
        animator = new Node("rig").Add<Animator>();
        // The Y of 7 is a mark: no track names it, so any change to it shows that a clip touched
        // more than it should.
        part = new Node("part", animator) { LocalPosition = new(0, 7, 0) };
        listener = animator.Node.Add<Listener>();
        animator.Clips = clips;
    }

    /// <summary>Lets time pass in frames of a 32nd of a second, which floats hold exactly.</summary>
    static void Pass(float seconds) => Step((int)(seconds * 32), 1 / 32f);

    [Fact]
    public void A_state_moves_only_what_its_tracks_name()
    {
        animator.Play("Open");
        Pass(0.25f);
        // A quarter of the way from 0 to 10 is 2.5.
        Assert.Equal(new Vector3(2.5f, 7, 0), part.LocalPosition);
        Pass(0.75f);
        Assert.Equal(new Vector3(10, 7, 0), part.LocalPosition);
    }

    [Fact]
    public void What_a_clip_shows_stays_until_the_key_that_hides_it()
    {
        animator.Play("Notice");
        // On and off are not blended: the key at 0 holds until the key at 1 is reached, so the
        // part is still active at 0.75.
        Pass(0.75f);
        Assert.True(part.IsActive);
        Pass(0.25f);
        Assert.False(part.IsActive);
    }

    [Fact]
    public void A_state_tells_its_events_at_their_times()
    {
        animator.Play("Open");
        Pass(0.25f);
        Assert.Empty(listener.Halves);
        // Time now runs from 0.25 to 0.75 and passes the event at 0.5, whose text "3" arrives as
        // the number 3.
        Pass(0.5f);
        Assert.Equal([3], listener.Halves);
        Assert.Equal(0, listener.Ends);
        Pass(0.25f);
        // The event "Nobody" falls at the same time. Had its unmarked method been called, this
        // would be 101.
        Assert.Equal(1, listener.Ends);
    }

    [Fact]
    public void A_state_is_followed_by_the_next_which_tells_its_events_in_each_round()
    {
        animator.Play("Open");
        Pass(1);
        Assert.Equal("Idle", animator.StateOf());
        // Drops the 3 that "Open" has told, so that only the events of "Idle" are counted.
        listener.Halves.Clear();
        // Two rounds of a quarter of a second each.
        Pass(0.5f);
        Assert.Equal([1, 1], listener.Halves);
        // "Idle" names no node, so the part stays where "Open" left it.
        Assert.Equal(10, part.LocalPosition.X);
    }

    [Theory]
    [InlineData(Channel.X)]
    [InlineData(Channel.Y)]
    [InlineData(Channel.Z)]
    [InlineData(Channel.Scale)]
    [InlineData(Channel.Alpha)]
    public void A_state_takes_over_bit_by_bit_and_moves_only_what_it_names(Channel channel)
    {
        var group = part.Add<Group>();
        // The starting values all differ from 1, the value that the clip sets, so a change in any
        // channel can be seen.
        part.LocalPosition = new(7, 8, 9);
        part.LocalScale = new(6);
        group.Alpha = 0;
        var before = Values();
        animator.Clips = new([
            new Clip
            {
                Name = "Stand",
                Length = 4,
                Tracks =
                [
                    new Track
                    {
                        Path = "part",
                        Channel = channel,
                        Keys = [new(0, Vector4.One)],
                    },
                ],
            },
        ]);
        animator.Play("Stand", fade: 1);
        Pass(0.5f);
        // Halfway through the fade the value lies midway between old and new: X, for example, goes
        // from 7 to (7 + 1) / 2 = 4. The tolerance leaves room for a frame more or less.
        Assert.Equal((before[channel] + 1) / 2, Values()[channel], 0.2f);
        Pass(1);
        before[channel] = 1;
        // Comparing the whole table proves both that the named channel has arrived at 1 and that
        // the other four have not moved.
        Assert.Equal(before, Values());

        Dictionary<Channel, float> Values() =>
            new()
            {
                [Channel.X] = part.LocalPosition.X,
                [Channel.Y] = part.LocalPosition.Y,
                [Channel.Z] = part.LocalPosition.Z,
                [Channel.Scale] = part.LocalScale.X,
                [Channel.Alpha] = group.Alpha,
            };
    }

    [Fact]
    public void The_length_of_a_clip_is_known_while_hidden_and_a_missing_one_has_none()
    {
        animator.SetActive(false);
        Assert.Equal(1, animator.LengthOf("Open"));
        Assert.Equal(0, animator.LengthOf("Missing"));
    }

    [Fact]
    public void A_held_animator_shows_the_pose_that_it_is_asked_for()
    {
        // At speed 0 time stands still, so the four frames only apply the pose asked for: half of
        // "Open", where X is 5. The event at that very point is not told.
        animator.Speed = 0;
        animator.Play("Open", 0.5f);
        Step(4);
        Assert.Equal(5, part.LocalPosition.X);
        Assert.Empty(listener.Halves);
    }

    [Fact]
    public void A_missing_clip_leaves_the_state_as_it_is()
    {
        animator.Play("Open");
        animator.Play("Missing");
        Assert.Equal("Open", animator.StateOf());
    }

    [Fact]
    public void Hiding_and_showing_begins_the_default_anew()
    {
        animator.Default = "Open";
        animator.SetActive(false);
        animator.SetActive(true);
        Pass(0.25f);
        // The part stands at 2.5 by now. Showing the animator again must set the first pose at
        // once, as no frame passes before the check.
        animator.SetActive(false);
        animator.SetActive(true);
        Assert.Equal(0, part.LocalPosition.X);
    }

    [Fact]
    public void A_widget_that_is_hidden_while_it_moves_is_where_it_would_have_come_to()
    {
        // Reading Rect is enough to make the node a widget, which is why the value is thrown away.
        // For a widget, hiding finishes the movement: X jumps from 2.5 to its last key at 10.
        _ = animator.Node.Rect;
        animator.Play("Open");
        Pass(0.25f);
        animator.SetActive(false);
        Assert.Equal(10, part.LocalPosition.X);
        Assert.Null(animator.StateOf());
    }

    [Fact]
    public void A_stopped_animator_plays_nothing()
    {
        animator.Play("Open");
        Assert.True(animator.IsPlaying());
        animator.SetActive(false);
        Assert.False(animator.IsPlaying());
    }

    [Fact]
    public void A_listener_that_fails_does_not_hold_up_other_animators()
    {
        ExpectedErrors = 1;
        var other = new Node("other").Add<Animator>();
        other.Clips = clips;
        animator.Ended += _ => throw new InvalidOperationException("on purpose");
        // Starting at the end makes the first frame raise Ended, and with it the exception.
        animator.Play("Open", 1);
        other.Play("Idle");
        Step();
        // A share above 0 shows that the other animator moved on in the frame in which the first
        // one failed.
        Assert.True(other.ShareNow() > 0);
    }

    [Fact]
    public void A_value_that_a_component_refuses_does_not_hold_up_other_animators()
    {
        // Three frames pass with a value that is refused, but only one error is expected.
        ExpectedErrors = 1;
        part.Add<Picky>();
        animator.Clips = new([
            new Clip
            {
                Name = "Rise",
                Length = 1,
                Tracks =
                [
                    new Track
                    {
                        Path = "part",
                        Channel = Channel.Field,
                        Field = "Height",
                        Keys = [new(0, default), new(1, Vector4.One)],
                    },
                ],
            },
        ]);
        var other = new Node("other").Add<Animator>();
        other.Clips = clips;
        animator.Play("Rise");
        other.Play("Idle");
        Step(3);
        Assert.True(other.ShareNow() > 0);
    }

    sealed class Picky : Component
    {
        public float Height
        {
            get;
            // Takes the 0 of the first key and throws at anything above it, so the failure comes
            // while the clip is running and not at its start.
            set => field = value > 0 ? throw new InvalidOperationException("on purpose") : value;
        }
    }

    [Fact]
    public void An_event_may_begin_its_own_state_anew()
    {
        listener.RepeatsAtEnd = true;
        // A tenth of a second is left, so the end comes within the quarter that passes. The state
        // then begins anew and reaches a share of about 0.15, far from a second end.
        animator.Play("Open", 0.9f);
        Pass(0.25f);
        Assert.Equal(1, listener.Ends);
        Assert.Equal("Open", animator.StateOf());
        Assert.InRange(animator.ShareNow(), 0.01f, 0.5f);
    }

    [Fact]
    public void A_parameter_begins_the_clip_that_waits_for_it()
    {
        // "Open" waits for "Step=2", so another value of the same parameter must start nothing.
        animator.Set("Step", 1);
        Assert.Null(animator.StateOf());
        animator.Set("Step", 2);
        Assert.Equal("Open", animator.StateOf());
    }

    sealed class Listener : Component
    {
        /// <summary>The values of all events "Half" so far.</summary>
        public readonly List<int> Halves = [];

        public int Ends;

        /// <summary>Whether the end of a state begins it anew.</summary>
        public bool RepeatsAtEnd;

        /// <summary>
        /// The mark lets clips call the method although it is private, and the event's text is
        /// turned into the int that it takes.
        /// </summary>
        [ClipEvent]
        void Half(int value) => Halves.Add(value);

        // Clips can't call a method that isn't marked.
        public void Nobody() => Ends += 100;

        [ClipEvent]
        void End()
        {
            Ends++;
            // Play is called here while the animator is still telling its events, so the animator
            // has to bear a change of state in the middle of that.
            if (RepeatsAtEnd)
                Get<Animator>()!.Play("Open");
        }
    }
}

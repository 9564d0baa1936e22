using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Clips that move nodes and call methods.</summary>
public class AnimatorTests : EngineTest
{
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
    ]);

    readonly Animator animator;
    readonly Node part;
    readonly Listener listener;

    public AnimatorTests()
    {
        animator = new Node("rig").Add<Animator>();
        part = new Node("part", animator) { LocalPosition = new(0, 7, 0) };
        listener = animator.Node.Add<Listener>();
        animator.Clips = clips;
    }

    [Fact]
    public void A_state_moves_its_tracks_tells_its_events_and_goes_on_to_the_next()
    {
        animator.Play("Open");
        Step(8, 0.03125f);
        Assert.Equal(new Vector3(2.5f, 7, 0), part.LocalPosition);
        Assert.Equal(0, listener.Halves);
        Step(8, 0.03125f);
        Step(16, 0.03125f);
        Assert.Equal((3, 1, "Idle"), (listener.Halves, listener.Ends, animator.StateOf()));
        Assert.Equal(10, part.LocalPosition.X);
        Step(16, 0.03125f);
        Assert.Equal(5, listener.Halves);
    }

    [Theory]
    [InlineData(Channel.X, 0)]
    [InlineData(Channel.Y, 1)]
    [InlineData(Channel.Z, 2)]
    [InlineData(Channel.Scale, 3)]
    [InlineData(Channel.Alpha, 4)]
    public void A_state_takes_over_bit_by_bit_and_moves_only_what_it_names(Channel channel, int moved)
    {
        var group = part.Add<Group>();
        part.LocalPosition = new(7, 8, 9);
        part.LocalScale = new(6);
        group.Alpha = 0;
        float[] Seen() =>
            [part.LocalPosition.X, part.LocalPosition.Y, part.LocalPosition.Z, part.LocalScale.X, group.Alpha];
        float[] before = Seen();
        var stands = new Track
        {
            Path = "part",
            Channel = channel,
            Keys = [new(0, Vector4.One)],
        };
        animator.Clips = new([
            new Clip
            {
                Name = "Stand",
                Length = 4,
                Tracks = [stands],
            },
        ]);
        animator.Play("Stand", fade: 1);
        Step(16, 0.03125f);
        Assert.InRange(Seen()[moved], MathF.Min(before[moved], 1) + 0.1f, MathF.Max(before[moved], 1) - 0.1f);
        Step(32, 0.03125f);
        before[moved] = 1;
        Assert.Equal(before, Seen());
    }

    [Fact]
    public void Poses_can_be_asked_for_at_any_point_and_lengths_while_hidden()
    {
        animator.SetActive(false);
        Assert.Equal((1, 0), (animator.LengthOf("Open"), animator.LengthOf("Missing")));
        animator.SetActive(true);
        animator.Speed = 0;
        animator.Play("Missing");
        animator.Play("Open", 0.5f);
        Step(4);
        Assert.Equal((5f, 0), (part.LocalPosition.X, listener.Halves));
    }

    [Fact]
    public void Hiding_and_showing_begins_the_default_anew()
    {
        animator.Default = "Open";
        animator.SetActive(false);
        animator.SetActive(true);
        Step(8, 0.03125f);
        animator.SetActive(false);
        animator.SetActive(true);
        Assert.Equal(0, part.LocalPosition.X);
    }

    [Fact]
    public void A_widget_that_is_hidden_while_it_moves_is_where_it_would_have_come_to()
    {
        _ = animator.Node.Rect;
        animator.Play("Open");
        Step(8, 0.03125f);
        animator.SetActive(false);
        Assert.Equal((10, null), (part.LocalPosition.X, animator.StateOf()));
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
        animator.Play("Open", 1);
        other.Play("Idle");
        Step();
        Assert.True(other.ShareNow() > 0);
    }

    [Fact]
    public void A_value_that_a_component_refuses_does_not_hold_up_other_animators()
    {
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
            set => field = value > 0 ? throw new InvalidOperationException("on purpose") : value;
        }
    }

    [Fact]
    public void An_event_may_begin_its_own_state_anew()
    {
        listener.Again = true;
        animator.Play("Open", 0.9f);
        Step(8, 0.03125f);
        Assert.Equal((1, "Open"), (listener.Ends, animator.StateOf()));
        Assert.InRange(animator.ShareNow(), 0.01f, 0.5f);
    }

    [Fact]
    public void A_parameter_begins_the_clip_that_waits_for_it()
    {
        animator.Set("Step", 1);
        Assert.Null(animator.StateOf());
        animator.Set("Step", 2);
        Assert.Equal("Open", animator.StateOf());
    }

    sealed class Listener : Component
    {
        public int Halves;
        public int Ends;

        [ClipEvent]
        void Half(int times) => Halves += times;

        public bool Again;

        // Clips can't call a method that isn't marked.
        public void Nobody() => Ends += 100;

        [ClipEvent]
        void End()
        {
            Ends++;
            if (Again)
                Get<Animator>()!.Play("Open");
        }
    }
}

/*
 * Builds animators from markup together with the components that watch or steer them, moves time
 * on by frames and compares what was reported. PlayWatched puts two checks on one animator, and
 * both write into the list told, which shows who spoke and in which order. The last test listens
 * to the animator itself instead.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Components that follow an animator and act on its states.</summary>
public sealed class AnimatorCheckTests : ScreenTest
{
    const int FramesASecond = 64;

    readonly List<string> told = [];

    /// <summary>Plays a movement of three seconds, and lets both checks tell of its end.</summary>
    Animator PlayWatched()
    {
        var once = Make<AnimatorEndCheck>(
            """
            <AnimatorEndCheck with="AnimatorStateCheck" default="Fly" AnimatorEndCheck.state="Fly" AnimatorStateCheck.state="Fly">
              <Clip name="Fly" length="3"/><Clip name="Rest" length="0.5"/>
            </AnimatorEndCheck>
            """
        );
        once.m_Action = () => told.Add("once");
        once.Get<AnimatorStateCheck>()!.m_Action = () => told.Add("each time");
        return once.Get<Animator>()!;
    }

    [Fact]
    public void The_end_of_a_movement_is_told_a_second_before()
    {
        PlayWatched();
        // These are 121 frames or 1.89 seconds, just short of the mark at two seconds. The 76
        // frames of the next step lead to 3.08 seconds, past the end.
        Step((int)(1.9f * FramesASecond));
        Assert.Empty(told);
        Step((int)(1.2f * FramesASecond));
        Assert.Equal(["once", "each time"], told);
    }

    [Fact]
    public void A_movement_that_is_played_again_is_told_by_the_check_of_its_state_alone()
    {
        var animator = PlayWatched();
        Step(3 * FramesASecond + 8);
        // Both checks have spoken by now, after 200 frames for a movement of 192. Only what
        // follows shall count.
        told.Clear();
        animator.Play("Rest");
        // Rest ends after 32 frames, and neither check may report it, since both watch Fly.
        Step(40);
        Assert.Empty(told);
        animator.Play("Fly");
        Step(3 * FramesASecond + 8);
        Assert.Equal(["each time"], told);
    }

    [Fact]
    public void Chance_chooses_among_movements_again_and_again()
    {
        var chance = Make<AnimatorRandomIdx>(
            """
            <AnimatorRandomIdx default="Choose" state="Choose" RANDOM_IDX="idle" RANDOM_LENGTH="3">
              <Clip name="Choose"/>
              <Clip name="a" when="idle=0" next="Choose" length="0.1"/>
              <Clip name="b" when="idle=1" next="Choose" length="0.1"/>
              <Clip name="c" when="idle=2" next="Choose" length="0.1"/>
            </AnimatorRandomIdx>
            """
        );
        var seen = new List<string>();
        chance.Get<Animator>()!.Ended += seen.Add;
        // Each movement takes seven frames.
        Step(800);
        // 800 frames at seven each make about 114 movements. The bounds would fit 8 and 6.4 frames
        // each. With so many draws, it is next to impossible that one of three equal chances never
        // comes up.
        Assert.InRange(seen.Count, 100, 125);
        Assert.Equal(["a", "b", "c"], seen.Distinct().Order());
    }
}

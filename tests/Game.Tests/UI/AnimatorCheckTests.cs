using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class AnimatorCheckTests : ScreenTest
{
    [Fact]
    public void The_end_of_a_movement_is_told_a_second_before()
    {
        var once = Make<AnimatorEndCheck>(
            """
            <AnimatorEndCheck with="AnimatorStateCheck" default="Fly" AnimatorEndCheck.state="Fly" AnimatorStateCheck.state="Fly">
              <Clip name="Fly" length="3"/><Clip name="Rest" length="0.5"/>
            </AnimatorEndCheck>
            """
        );
        var each = once.Get<AnimatorStateCheck>()!;
        var animator = once.Get<Animator>()!;
        string told = "";
        once.m_Action = () => told += "a";
        each.m_Action = () => told += "b";
        Step(120);
        Assert.Equal("", told);
        Step(80);
        Assert.Equal("ab", told);
        animator.Play("Rest");
        Step(40);
        Assert.Equal("ab", told);
        animator.Play("Fly");
        Step(200);
        Assert.Equal("abb", told);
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
        Step(800);
        Assert.InRange(seen.Count, 100, 125);
        Assert.Equal(["a", "b", "c"], seen.Distinct().Order());
    }
}

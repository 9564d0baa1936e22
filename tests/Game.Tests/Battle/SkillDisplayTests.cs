/*
 * Checks what the display does around skills: the gauge that fills and is spent, the timer of a
 * barrage, and the presentation that covers the battle for a while. Tests call Begin first and
 * then drive the display's controllers directly, or start a presentation with ShowSkill. That
 * presentation ends by itself or through End on skillMSG, and both ways must leave engines, hints
 * and time as they were.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Skills on the display: the gauge, barrages, and the presentation of special skills.</summary>
public sealed class SkillDisplayTests : BattleRig
{
    static UIManager Display => Battle.mgrUI;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_gauge_flashes_at_each_use_also_when_another_skill_comes_with_it(bool isAlone)
    {
        Begin();
        FillGauge();
        Display.skillMSG.ShowPilotCutIn(Lead.data_ship.vimra_skill, null, isAlone);
        Assert.True(Display.status.objVimraUseEff.IsActive);
        // The use must be counted in both cases, whether or not the skill comes alone.
        Assert.Equal(2, Battle.m_PlayerSpecialSkill.m_Count);
    }

    [Fact]
    public void A_filled_slot_of_the_gauge_is_ready_as_soon_on_slow_screens()
    {
        Begin();
        var gauge = Battle.m_PlayerSpecialSkill;
        Battle.is_play = false;
        Assert.Equal(SecondsToFill(UsualFrame), SecondsToFill(SlowFrame), 0.11);

        double SecondsToFill(float frame)
        {
            // The method runs twice on the same gauge. A count left over from the first run would
            // end the second one at once, with a time of zero.
            gauge.m_Vimra = 0;
            gauge.m_PrintVimra = 0;
            gauge.m_Count = 0;
            Lead.VimraRecoveryAni(gauge.m_VimraMax);
            return SecondsUntil(() => gauge.m_Count > 0, frame);
        }
    }

    [Fact]
    public void A_barrage_shows_its_remaining_time_on_three_sides()
    {
        Begin();
        var (square, attacks) = (Display.concentratedAttackController, Lead.obj);
        // A second attack of the same ship begins anew.
        for (int i = 0; i < 2; i++)
        {
            square.Allocate_objUI(attacks);
            var it = square.RequestShootStart(attacks, 4, 1500)!;
            Step();
            Assert.Equal([1, 1, 1, 1], Sides(it));
            Until(() => it.imgLeftTimer.Fill < 0.5f, "Its time stands still.", 4);
            // One distinct value among the four means that left, right and both halves of the
            // centre run down together.
            Assert.Single(Sides(it).Distinct());
        }

        static IEnumerable<float> Sides(UIConcentratedAttack it) =>
            [it.imgLeftTimer.Fill, it.imgRightTimer.Fill, .. it.imgCenterTimer.Select(static half => half.Fill)];
    }

    /// <param name="begun">The frames for which the presentation has run when the player asks for the pause.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(50)]
    public void The_presentation_of_a_skill_goes_on_after_a_pause_as_it_was(int begun)
    {
        Begin();
        var (message, show) = (Display.skillMSG, Battle.mgrIntro.specialAni!);
        ShowSkill();
        // Counts the frames in which the presentation may move. The steps taken during the pause
        // go past this counter, so a show of 2 seconds must end at 117 to 123 frames, however long
        // the pause was.
        int frames = begun;
        Step(begun);
        BackKey.Press();
        // The pause doesn't have to come with the key press, and the frames until then still
        // belong to the show.
        CountUntil(static () => Time.Scale == 0, "The pause never comes.");
        Step();
        Assert.True(message.IsShowing, "It was over before the pause came.");
        var seen = Seen();
        Step(200);
        // Neither the camera nor the pilot's picture may have moved in 200 paused frames.
        Assert.Equal(seen, Seen());
        BackKey.Press();
        CountUntil(() => !message.IsShowing, "It never ends.");
        Assert.InRange(frames, show.GetAniTime() * 60 - 3, show.GetAniTime() * 60 + 3);
        Assert.Equal(1, Time.Scale);

        void CountUntil(Func<bool> condition, string failure)
        {
            // The counter carries on from earlier calls, so the limit of 1000 holds for the whole
            // show.
            for (; !condition(); frames++)
            {
                Assert.True(frames < 1000, failure);
                Step();
            }
        }

        (Vector3 Eye, Vector3 Pilot) Seen() => (show.camStage.Node.Position, message.imgLoaderPilot.Node.Position);
    }

    [Fact]
    public void Hints_names_and_crosshairs_are_away_while_a_skill_is_shown()
    {
        Begin();
        var (message, hint) = (Display.skillMSG, Display.m_TutorialMoveGuide!);
        // Switched on by hand, so that from here on IsShown depends on whether something above it
        // is hidden.
        hint.SetActive(true);
        AssertShown(true);
        ShowSkill();
        Assert.True(message.IsShowing);
        AssertShown(false);
        message.End();
        AssertShown(true);

        void AssertShown(bool isShown)
        {
            Assert.Equal(isShown, hint.IsShown);
            Assert.Equal(isShown, Display.m_UISummonInfo.IsShown);
            // The crosshairs are hidden by their opacity, so IsShown wouldn't tell.
            Assert.Equal(isShown ? 1 : 0, Display.concentratedAttackController.group.Alpha);
        }
    }

    [Fact]
    public void The_engines_are_as_before_when_the_presentation_of_a_skill_is_skipped()
    {
        Begin();
        var (message, engine) = (Display.skillMSG, Lead.shipModel!.particles[0]);
        ShowSkill();
        // Skips in the middle of the change. While the size is still 1, the check at the end would
        // pass without anything having been restored.
        Until(() => engine.StartSize != 1, "Its engines never draw breath.");
        message.End();
        Assert.Equal(1, engine.StartSize);
    }
}

/*
 * Checks where the two wingmen of the first lead fly, how fast they follow, and how they leave and
 * return with it. The tests move the lead by its dirPosition or change an option, let the battle
 * run, and compare the wingmen's places with the lead's. Left and Right are the first two of
 * Battle.list_squad, so they need an open battle in which both places are filled.
 */
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The places of wingmen beside their lead, and how they come and go with it.</summary>
public sealed class SquadTests : BattleRig
{
    static Player Left => Battle.list_squad[0]!;
    static Player Right => Battle.list_squad[1]!;

    /// <summary>
    /// Writes straight into the options that a running battle reads, so a change can be made before
    /// or after Begin.
    /// </summary>
    static void Set(OP_KEY key, float value) => PLAY_DATA.ins.dicOption![key] = value;

    [Fact]
    public void Wingmen_fly_on_both_sides_as_far_away_as_the_options_say()
    {
        Begin();
        Pass(2);
        Assert.InRange(Lead.tran.Position.X, Left.tran.Position.X, Right.tran.Position.X);
        Set(OP_KEY.WINGMAN_SQUARD_WIDTH, 40);
        Lead.dirPosition.X = 10;
        Pass(2);
        Assert.Equal(40, Battle.mgrIntro.m_WingManGab);
        // A width of 40 puts each wingman 20 away from the lead. With the lead at 10 they belong
        // at 10 - 20 = -10 and 10 + 20 = 30.
        Assert.Equal(-10, MathF.Round(Left.dirPosition.X));
        Assert.Equal(30, MathF.Round(Right.dirPosition.X));
    }

    [Theory]
    [InlineData(PLAYMODE.CAMPAIGN)]
    [InlineData(PLAYMODE.CHALLENGE)]
    public void Waiting_leads_show_how_their_power_suits_the_stage(PLAYMODE mode)
    {
        SampleBattle.Choose(mode, PlayMode.Of(mode).Stages.First());
        // The names stand in the order of the leads. An empty one hides its label, as the middle
        // place shows below.
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { LevelNames = ["Easy", "", "Hard"] };
        Open();
        Assert.Equal(
            [(true, "Easy"), (false, ""), (true, "Hard")],
            Battle.mgrUI.btnChange.Select(static it => (it.uiRecommend.Node.IsActive, it.uiRecommend.txt.Value))
        );
    }

    [Fact]
    public void A_lead_that_swings_aside_does_not_fly_through_its_wingmen()
    {
        Begin();
        Pass(2);
        foreach (int side in (int[])[60, -60])
        {
            Lead.dirPosition.X = side;
            // The place is set along with the aim, so the lead jumps there at once and the wingmen
            // have a single step to make room.
            Lead.tran.LocalPosition = Lead.tran.LocalPosition with { X = side };
            Step();
            float middle = Lead.tran.Position.X;
            Assert.Equal(side, middle, 5f);
            // The margin of 5 on each side keeps the wingmen from touching the lead, not just from
            // changing sides with it.
            Assert.InRange(middle, Left.tran.Position.X + 5, Right.tran.Position.X - 5);
        }
    }

    [Fact]
    public void A_wingman_at_a_trained_place_has_a_share_of_the_power_of_all_ships()
    {
        string lead = $"{PLAY_DATA.ins.PLAY_SHIP[0]}";
        // The first place is trained to level 5, while the second stays at level 1, which gives no
        // share at all.
        NetworkManager.ins.userData.ShipList[lead].Wings = [5, 1];
        Open();
        Assert.True(Left.power_total_ap > 0);
        Assert.Equal(0, Right.power_total_ap);
    }

    [Fact]
    public void The_second_wingman_is_slower_until_the_place_of_the_first_is_free()
    {
        Begin();
        Assert.True(Right.MoveSpeed < Left.MoveSpeed);
        float first = Left.MoveSpeed;
        // An empty hull takes the first wingman out, and by the next step the second one has its
        // speed.
        Left.data.hp = 0;
        Step();
        Assert.Equal(first, Right.MoveSpeed);
        // A loss greater than the whole speed must end at 0, as a negative speed would drive the
        // wingman away from its place.
        Lead.data.add_move_speed = -1000;
        Step();
        Assert.Equal(0, Right.MoveSpeed);
    }

    [Fact]
    public void Seen_from_above_both_wingmen_move_aside_before_one_leaves_the_picture()
    {
        Begin();
        Battle.mgrCam.SetCamera(Views.FromAbove, nextval: 0, speed: 0);
        Set(OP_KEY.WINGMAN_SQUARD_MOVE_IS_TYPE, 0.02f);
        Step(2);
        Assert.InRange(Lead.dirPosition.X, Left.dirPosition.X, Right.dirPosition.X);
        float before = Right.dirPosition.X;
        // A narrow view shrinks the picture, so that a lead at -95 would push its left wingman out
        // of it.
        Battle.mgrCam.camStage.FieldOfView = 20;
        Step();
        Lead.dirPosition.X = -95;
        Step();
        float gap = Battle.mgrIntro.m_WingManGab;
        Assert.Equal(gap, Right.dirPosition.X - Left.dirPosition.X, 2);
        // Half the gap to the left of the lead is where the wingman would stand if the edge didn't
        // hold it. With a gap of 40 that is -115. As the pair keeps its gap, the right one has to
        // move along.
        Assert.True(Left.dirPosition.X > -95 - gap / 2);
        Assert.NotEqual(before, Right.dirPosition.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Wingmen_can_be_hit_if_the_options_say_so_also_while_they_are_held(bool isHeld)
    {
        Set(OP_KEY.IS_SQUAD_DAMAGE, 1);
        Begin();
        Pass(3);
        Left.m_CenterMove = isHeld;
        // Hull and shield are taken together, so it doesn't matter which of them a hit lowers.
        float Strength() => Left.data.hp + Left.data.shield;
        float before = Strength();
        Foes.Make(Left.tran.Position.X, Left.tran.Position.Z);
        Until(() => Strength() < before, "Nothing touches it.", 2);
    }

    [Fact]
    public void Wingmen_leave_and_return_with_their_lead()
    {
        Begin();
        Pass(3);
        Battle.mgrIntro.OutSquad();
        Pass(3);
        Assert.False(Left.IsShown || Right.IsShown);
        Battle.mgrIntro.IntroSquad();
        // They can be seen from the start of their return, while they are still on their way in.
        Assert.True(Left.is_intro && Right.IsShown);
        Pass(3);
        Assert.False(Left.is_intro);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(-60)]
    public void Wingmen_leave_on_their_own_side(int side)
    {
        Begin();
        Pass(3);
        Lead.dirPosition.X = side;
        Lead.tran.LocalPosition = Lead.tran.LocalPosition with { X = side };
        Pass(1);
        Battle.mgrIntro.OutSquad();
        Until(
            static () =>
            {
                // The check stands inside the condition so that it runs on each look during the
                // way out, and not just at the end. It ends as soon as one of the two is gone.
                Assert.InRange(Lead.tran.Position.X, Left.tranAct.Position.X, Right.tranAct.Position.X);
                return !Left.IsShown || !Right.IsShown;
            },
            "They stay.",
            seconds: 5
        );
    }
}

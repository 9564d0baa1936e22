/*
 * Pushes finger events at the lead ship and checks how far it moves, when it dodges and when the
 * game's pilot may take over. Each test calls Start first, because Touch counts its offsets from
 * the middle of the 720 by 1280 screen set there. Touch only queues an event; the frames run by
 * Step, Pass or Until let the control manager act on it. The results are then read from Control
 * and from the Lead of the running battle.
 */
using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The way of the lead, steered by a finger or by the game's own pilot.</summary>
public sealed class ControlTests : BattleRig
{
    /// <summary>
    /// Looked up at each use, so it is the control manager of whatever Battle is at that moment.
    /// </summary>
    static ControlManager Control => Battle.mgrCon;

    // A unit of the canvas is a pixel here.
    static void Touch(InputKind kind, float x, float y) => Input.Push(new(kind, new Vector2(360 + x, 640 + y)));

    void Start()
    {
        // Makes (360, 640) the middle of the screen: Touch with 100 and -200 lands on the pixel
        // (460, 440).
        Screen.Resize(720, 1280);
        Begin();
        Battle.IS_SHIP_TAG = false;
    }

    [Fact]
    public void The_lead_follows_the_finger_and_stays_in_its_area()
    {
        Start();
        Touch(InputKind.Down, 100, -200);
        Step(2);
        Assert.True(Control.isPress);
        // Taken after the press has been handled, since the lead moves by the way of the finger
        // and does not jump to it.
        float from = Lead.dirPosition.X;
        Touch(InputKind.Move, 150, -200);
        Step(2);
        // The finger went from 100 to 150, so the lead moves 50 times the rate from the options.
        Assert.Equal(from + 50 * Option(OP_KEY.MOVE_RATE_X), Lead.dirPosition.X, 2);
        // Far outside the screen, so that only the limit of the area can stop the lead, exactly at
        // MOVE_MAX.
        Touch(InputKind.Move, 5000, -200);
        Step(2);
        Assert.Equal(Control.MOVE_MAX, Lead.dirPosition.X);
        // In this view the height of the finger does not count: it is 200 below the middle, and Z
        // stays at its minimum.
        Assert.Equal(Control.MIN_FLY_Z, Lead.dirPosition.Z);
        Touch(InputKind.Up, 5000, -200);
        Step(2);
        Assert.False(Control.isPress);
    }

    [Fact]
    public void The_autopilot_takes_over_a_while_after_the_finger_has_left()
    {
        Start();
        Battle.mgrUI.change.idx_auto = 1;
        // Without a touch so far there is nothing to wait for.
        Assert.True(Control.CheckTouchTime());
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Assert.False(Control.CheckTouchTime());
        Touch(InputKind.Up, 0, 0);
        Step(2);
        // The finger is up, but the wait has only begun. It ends somewhere between these two
        // frames and the 0.6 seconds that follow.
        Assert.False(Control.CheckTouchTime());
        Pass(0.6);
        Assert.True(Control.CheckTouchTime());
    }

    [Fact]
    public void A_finger_steers_on_when_a_show_is_over()
    {
        Start();
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Battle.is_Boss_CutScene = true;
        // Ends the press from the game's side while the finger stays on the screen. No second Down
        // is pushed, so the press that returns below can only come from the finger that is still
        // held.
        Control.Press(false);
        Step(2);
        Assert.False(Control.isPress);
        Battle.is_Boss_CutScene = false;
        Step(2);
        Assert.True(Control.isPress);
        Touch(InputKind.Up, 0, 0);
        Step(2);
        Assert.False(Control.isPress);
    }

    [Fact]
    public void A_finger_that_comes_back_while_a_skill_is_shown_steers_afterwards()
    {
        Start();
        var message = Battle.mgrUI.skillMSG;
        ShowSkill();
        Step(2);
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Touch(InputKind.Move, 100, 0);
        // The finger already rests at 100 when the message goes, so the last Move from 100 to 50
        // has to take the lead 50 times the rate to the left.
        Until(() => !message.IsShowing, "It is never over.");
        Step(2);
        float from = Lead.dirPosition.X;
        Touch(InputKind.Move, 50, 0);
        Step(2);
        Assert.Equal(from - 50 * Option(OP_KEY.MOVE_RATE_X), Lead.dirPosition.X, 2);
        Touch(InputKind.Up, 50, 0);
        Step(2);
        Assert.False(Control.isPress);
    }

    [Fact]
    public void A_lesson_holds_the_finger_off()
    {
        Start();
        // Set before the touch, so the press is refused from its beginning.
        Control.m_MoveHold = true;
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Assert.False(Control.isPress);
    }

    /// <summary>
    /// Y grows up the screen, so -30 is a flick down. 10 pixels in a frame are too few, and 30
    /// upwards are the wrong way.
    /// </summary>
    [Theory]
    [InlineData(-30, true)]
    [InlineData(-10, false)]
    [InlineData(30, false)]
    public void A_flick_down_the_screen_dodges(float y, bool dodges)
    {
        Start();
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Touch(InputKind.Move, 0, y);
        Step();
        // Below zero the dodge is running, above zero the lead waits for the next one.
        Assert.Equal(dodges, Lead.quick_move_cool < 0);
    }

    /// <summary>The finger is reported in every fourth frame.</summary>
    [Theory]
    [InlineData(-30, true)]
    [InlineData(-10, false)]
    public void A_dodge_takes_as_quick_a_flick_on_a_quick_screen(float y, bool dodges)
    {
        Start();
        Touch(InputKind.Down, 0, 0);
        Step(2);
        for (int frame = 0; frame < 12; frame++)
        {
            // The frames 0, 4 and 8 report -30, -60 and -90, which is 30 pixels in a 60th of a
            // second, as in the test above. With -10 the finger also gets to -30 in the end, but
            // too slowly, so the distance alone must not count.
            if (frame % 4 == 0)
                Touch(InputKind.Move, 0, y * (frame / 4 + 1));
            World.Step(1 / 240f);
        }
        Assert.Equal(dodges, Lead.quick_move_cool < 0);
    }

    [Theory]
    [InlineData(-30, true)]
    [InlineData(-10, false)]
    public void A_flick_between_two_frames_dodges_too(float y, bool dodges)
    {
        Start();
        Step(2);
        // Both events are queued before a frame runs, so no frame finds the finger held down. The
        // way has to be taken from the events themselves.
        Touch(InputKind.Down, 0, 0);
        Touch(InputKind.Up, 0, y);
        Step(2);
        Assert.Equal(dodges, Lead.quick_move_cool < 0);
    }

    [Fact]
    public void A_window_that_shrinks_under_the_finger_is_no_flick()
    {
        Start();
        Touch(InputKind.Down, 0, 0);
        Step(2);
        Screen.Resize(360, 640);
        // This is the middle of the smaller window, so the finger has not moved on the canvas. In
        // bare pixels it seems to fall by 320, which would be a flick.
        Input.Push(new(InputKind.Move, new Vector2(180, 320)));
        Step();
        // Put back before the assertion, which would skip this line if it failed.
        Screen.Resize(720, 1280);
        Assert.False(Lead.quick_move_cool < 0);
    }

    [Fact]
    public void The_next_dodge_has_to_wait()
    {
        Start();
        // Called directly, so that the times measured below hold no delay from a finger.
        Lead.QuickMove();
        double start = Lead.GetTime();
        Until(static () => Lead.quick_move_cool > 0, "It never ends.", 5);
        Assert.Equal(Option(OP_KEY.QUICK_MOVE_TIME), Lead.GetTime() - start, 0.1);
        // Asks for a dodge at each check. The calls during the wait must be refused, or the time
        // measured below would be shorter than the dodge and its wait together.
        Until(
            static () =>
            {
                Lead.QuickMove();
                return Lead.quick_move_cool < 0;
            },
            "There is only one.",
            10
        );
        Assert.Equal(Option(OP_KEY.QUICK_MOVE_TIME) + Option(OP_KEY.QUICK_MOVE_COOL), Lead.GetTime() - start, 0.1);
    }

    [Fact]
    public void While_the_view_changes_the_lead_does_not_follow_the_finger()
    {
        Start();
        Touch(InputKind.Down, 0, 0);
        Step(2);
        var before = Lead.dirPosition;
        Battle.mgrCam.SetCamera(Views.Higher, nextval: 0, speed: 0.5f);
        // Falls into the half second in which the view changes.
        Touch(InputKind.Move, 200, 0);
        Step(2);
        Assert.Equal(before, Lead.dirPosition);
        Pass(1);
        // The way that the finger made during the change is not caught up on afterwards.
        Assert.Equal(before.X, Lead.dirPosition.X, 1);
    }

    [Fact]
    public void Seen_from_above_the_lead_also_follows_the_finger_up_and_down()
    {
        Start();
        // With a speed of 0 the view is there at once, and the two frames let the limits follow
        // it.
        Battle.mgrCam.SetCamera(Views.FromAboveFree, nextval: 0, speed: 0);
        Step(2);
        Assert.True(Control.MAX_FLY_Z < Control.MAX_BULLET_Z);
        Touch(InputKind.Down, 0, -200);
        Step(2);
        Touch(InputKind.Move, 0, 100);
        Pass(1);
        // The finger rises by 300. The lower bound lies 50 above the minimum, so a lead that
        // stayed in front fails.
        Assert.InRange(Lead.tran.Position.Z, Control.MIN_FLY_Z + 50, Control.MAX_FLY_Z);
        float far = 10000;
        // Cuts the value it is given down to the limit for bullets, which lies beyond that for
        // ships in this view.
        Control.CheckFrontMoveBullet(ref far);
        Assert.Equal(Control.MAX_BULLET_Z, far);
        Battle.mgrCam.SetCamera(Views.BehindShips, nextval: 0, speed: 0.5f);
        Pass(2);
        // The finger has not been lifted, yet the view from behind brings the lead back to its
        // usual place.
        Assert.Equal(StageManager.ShipZ, Lead.tran.Position.Z, 1);
    }

    /// <summary>
    /// Reads the rate and the times from the game's options, so the tests hold when these are
    /// tuned.
    /// </summary>
    static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);
}

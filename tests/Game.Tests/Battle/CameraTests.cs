/*
 * Checks which view of the battle may replace which, and that the camera arrives, pauses and comes
 * to rest where it should. All tests work on the camera manager of the running battle, so each
 * begins one first. They ask for a view, let a measured time pass, and compare the current view or
 * the local position of the camera's nodes. The last ones look at the small picture of a ship and
 * at how far shaking moves the image in pixels.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The views that may replace each other, and the camera's way to them.</summary>
public sealed class CameraTests : BattleRig
{
    static CameraManager Cameras => Battle.mgrCam;

    [Fact]
    public void A_view_gives_way_only_to_those_of_the_same_or_a_higher_priority()
    {
        const int NoView = 999;
        Begin();
        Cameras.SetCamera(Views.CloseBehind, nextval: 0, speed: 0);
        Assert.True(Can(Views.BehindShips));
        Assert.True(Can(Views.CloseBehind));
        Assert.True(Can(Views.Higher));
        // No view has this id, so it is refused whatever the priorities are.
        Assert.False(Can(NoView));
        // The view of bosses comes before all others.
        Cameras.SetCamera(Views.Higher, nextval: 0, speed: 0);
        Assert.False(Can(Views.CloseBehind));
        Assert.True(Can(Views.Higher));
        Cameras.ChangeCamera(Views.CloseBehind, nextval: 0, speed: 0);
        // A refused change leaves the current view as it is and throws nothing.
        Assert.Equal(Views.Higher, Cameras.m_NowCamera!.id);

        static bool Can(int view) => Cameras.IsChangeCheck(view);
    }

    [Theory]
    [InlineData(Views.BehindShips)]
    [InlineData(Views.Higher)]
    public void A_special_skill_is_seen_from_nearer_and_then_the_view_that_has_come_meanwhile(int view)
    {
        const int Fulmar = 4;
        var ship = PLAY_DATA.ins.dataShip.dicGroup[Fulmar];
        // The ship must be chosen before the battle begins, as the lead is made from this entry.
        PLAY_DATA.ins.PLAY_SHIP[0] = ship.id;
        Begin();
        Lead.SetSkill(ship.vimra_skill);
        Pass(1);
        Assert.Equal(Views.CloseBehind, Cameras.m_NowCamera!.id);
        // This view is asked for while the nearer one of the skill is on. Whether it takes over at
        // once or has to wait, it must be the one that remains.
        Cameras.ChangeCamera(view, nextval: 0, speed: CameraManager.SecondsOfView);
        Pass(8);
        Assert.Equal(view, Cameras.m_NowCamera!.id);
    }

    [Fact]
    public void A_change_by_way_of_another_view_ends_right_in_the_second_one()
    {
        Begin();
        Cameras.SetCamera(Views.Higher, Views.FromAbove, speed: 0.5f);
        Assert.True(Cameras.m_IsCameraAni);
        // The change takes two speed: half a second, and the second view's own one and a half.
        Pass(1.95);
        Assert.True(Cameras.m_IsCameraAni);
        // The two parts make 2 seconds. The check above was at 1.95, just before the end, and this
        // brings the time to 2.05, just after it.
        Pass(0.1);
        Assert.False(Cameras.m_IsCameraAni);
        Assert.Equal(Views.FromAbove, Cameras.m_NowCamera!.id);
        var view = Cameras.m_NowCamera;
        // The position is compared without a tolerance, so the change must end exactly on the
        // figures of the view.
        Assert.Equal(new Vector3(0, view.LookForward_Y, view.LookForward_Z), Cameras.tranRotCamStage.LocalPosition);
        Assert.Equal(view.LookRotation_X, Cameras.tranRotCamStage.LocalEuler.X, 2);
    }

    [Fact]
    public void A_change_of_views_can_be_paused_and_resumed()
    {
        Begin();
        Cameras.SetCamera(Views.Higher, nextval: 0, speed: 1);
        Pass(0.5);
        Cameras.MovePause();
        var held = Cameras.tranRotCamStage.LocalPosition;
        // Half of the change is still to come. Without the pause, this second would finish it.
        Pass(1);
        Assert.Equal(held, Cameras.tranRotCamStage.LocalPosition);
        Assert.True(Cameras.m_IsCameraAni);
        Cameras.MoveResume();
        // The remaining half second fits into 0.6, so the change goes on from where it was held
        // instead of starting over.
        Pass(0.6);
        Assert.False(Cameras.m_IsCameraAni);
    }

    [Fact]
    public void Shaking_leaves_the_camera_where_it_was()
    {
        Begin();
        Cameras.ShakeCamera(CameraManager.HeavyShake);
        Step(5);
        // A shake may move the camera or turn it, and the sum of both shows either.
        Assert.NotEqual(Vector3.Zero, Cameras.tranCamEffect.LocalPosition + Cameras.tranCamEffect.LocalEuler);
        Pass(2);
        Assert.Equal(Vector3.Zero, Cameras.tranCamEffect.LocalPosition);
        Cameras.EnableCamShake();
        Step(10);
        // This shake goes on until it is switched off, and it moves another node. No frame passes
        // before the check, so switching it off must reset the node at once.
        Cameras.DisableCamShake();
        Assert.Equal(Vector3.Zero, Cameras.tranCamStageChild.LocalPosition);
    }

    [Fact]
    public void The_small_picture_restores_the_layers_of_its_ships_and_closes_with_them()
    {
        Begin();
        int layer = Lead.shipModel!.renderers[0].Node.Layer;
        Cameras.subcam.Show(Lead, valueZ: 30);
        // Showing a second ship has to give the first one its layer back, even before the next
        // frame.
        Cameras.subcam.Show(Battle.list_squad[0], valueZ: 30);
        Assert.Equal(layer, Lead.shipModel.renderers[0].Node.Layer);
        Step();
        Battle.list_squad[0]!.SetActive(false);
        Step();
        Assert.False(Cameras.subcam.obj.IsActive);
    }

    [Fact]
    public void The_small_picture_goes_and_comes_with_the_display()
    {
        Begin();
        var status = Battle.mgrUI.status;
        status.Show();
        Cameras.subcam.Show(Lead, valueZ: 30);
        Pass(1);
        Battle.mgrUI.ClickOption();
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        Assert.Equal(0, Alpha());
        Battle.mgrUI.pause.OnClickContinue();
        Pass(1);
        Assert.Equal(1, Alpha());

        // Without a group above the picture this is null, and both checks fail.
        float? Alpha() => status.subCamera.GetAbove<Group>()?.Alpha;
    }

    /// <param name="least">The pixels by which the horizon moves at least.</param>
    /// <param name="most">Those by which it moves at most.</param>
    [Theory]
    [InlineData(CameraManager.HeavyShake, 6, 15)]
    [InlineData(CameraManager.NearShake, 4, 12)]
    [InlineData(CameraManager.FarShake, 0.5, 3)]
    public void A_shake_moves_the_whole_picture(int shake, float least, float most)
    {
        Screen.Resize(720, 1280);
        Begin();
        // The camera has to settle first, or its own movement would be counted as shaking.
        Pass(3);
        // For a point this far away, a small shift of the camera hardly shows. What is measured is
        // therefore almost only its turning.
        var horizon = Lead.tran.Position + new Vector3(0, 0, 100_000);
        float Seen() => Cameras.camStage.ToScreen(horizon).Y;
        float rest = Seen(),
            farthest = 0;
        Cameras.ShakeCamera(shake);
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            farthest = MathF.Max(farthest, MathF.Abs(Seen() - rest));
        }
        Assert.InRange(farthest, least, most);
        Assert.Equal(rest, Seen(), 0.1f);
    }
}

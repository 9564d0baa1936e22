using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game.Tests;

public sealed class EditedPathsTests : GameTest
{
    public EditedPathsTests()
    {
        new Node("PLAY_DATA").Add<PLAY_DATA>().dataMovePoint.Parse("5,both,P:0_0_10,P:0_0_30\n6,other,P:1_2_3\n");
        paths[ACT.INTRO] = paths[ACT.BATTLE] = 5;
    }

    [Fact]
    public void Acts_with_the_same_number_share_all_that_is_done_to_it()
    {
        paths.Choose(ACT.INTRO, 1);
        Assert.True(paths.AddPoint(far: 5));
        Assert.Equal(new Vector3(0, 0, 35), paths.Points(ACT.BATTLE)[2].vec);
        paths.Choose(ACT.BATTLE, 0);
        paths.Move(new Vector3(0, 4, 0));
        Assert.Equal(new Vector3(0, 4, 0), paths.Points(ACT.INTRO)[0].vec);
        paths.DeletePoint();
        Assert.Equal(2, paths.Points(ACT.INTRO).Count);
        Assert.True(paths.Paths.IsChanged);
    }

    [Fact]
    public void A_path_that_acts_share_turns_once_with_all_others()
    {
        paths.Rotate(Vector3.UnitY, 90);
        Assert.Equal(new Vector3(10, 0, 0), paths.Points(ACT.INTRO)[0].vec);
    }

    [Fact]
    public void A_path_begins_with_its_first_point_and_none_can_have_any()
    {
        paths.Choose(ACT.OUTTRO, 0);
        Assert.False(paths.AddPoint(5));
        paths[ACT.OUTTRO] = 70;
        Assert.True(paths.AddPoint(5));
        Assert.Single(EditedPaths.Points(70));
        Assert.Equal(0, paths.Chosen);
        Assert.Contains("\n70,", PLAY_DATA.ins.dataMovePoint.Print());
    }

    [Theory]
    [InlineData(FieldCamera.Top, 1)]
    [InlineData(FieldCamera.Side, 0)]
    [InlineData(FieldCamera.Front, 2)]
    public void The_first_point_lies_in_the_picture_of_the_camera_in_use(int camera, int depth)
    {
        paths[ACT.INTRO] = 0;
        paths[ACT.BATTLE] = 70;
        paths.Camera = camera;
        paths.Choose(ACT.BATTLE, -1);
        Assert.True(paths.AddPoint(far: 10));
        Assert.Equal(0, paths.Point!.vec[depth]);
        Assert.Equal(10, paths.Point.vec.Length(), 0.01f);
    }

    [Fact]
    public void Points_are_put_half_way_to_the_neighbour_that_is_flown_to_next()
    {
        // An enemy that comes flies from the last point to the first, one that fights from the first to the last.
        paths.Choose(ACT.BATTLE, 0);
        paths.AddBeside(5);
        Assert.Equal(1, paths.Chosen);
        Assert.Equal(20f, paths.Point!.vec.Z);
        paths.Choose(ACT.INTRO, 0);
        paths.AddBeside(5);
        Assert.Equal(0, paths.Chosen);
        Assert.Equal(5f, paths.Point!.vec.Z);
    }

    [Theory]
    // To hundredths, only where it is pulled
    [InlineData(0, 2.35f, 0.125f)]
    [InlineData(1, 2, 0)]
    public void A_pulled_point_is_rounded(int rounding, float x, float y)
    {
        paths.Choose(ACT.BATTLE, 0);
        paths.Move(new Vector3(1.5f, 0.125f, 10));
        paths.edit_type = rounding;
        paths.Pull(new Vector3(2.3467f, 0.1252f, 10));
        Assert.Equal(new Vector3(x, y, 10), paths.Point!.vec);
    }

    readonly UIToolViewMove paths = new();
}

/*
 * Checks how the stage editor adds, moves, turns and deletes the points of an enemy's paths. The
 * constructor parses two paths into a PLAY_DATA and gives the acts INTRO and BATTLE the same one,
 * so a change made for one act must show in the other. Tests first pick an act and a point with
 * Choose, since the edits work on that choice, and then read the points or Chosen.
 */
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game.Tests;

/// <summary>The paths of an enemy in the stage editor. The enemy comes and fights on the same path.</summary>
public sealed class EditedPathsTests : GameTest
{
    // Paths by their numbers in the file. The last one isn't there yet.
    const int Shared = 5;
    const int New = 70;

    /// <summary>
    /// Field initializers run before the constructor's body, so this is made before the PLAY_DATA
    /// with the points; its paths are set afterwards.
    /// </summary>
    readonly UIToolViewMove paths = new();

    public EditedPathsTests()
    {
        new Node("PLAY_DATA")
            .Add<PLAY_DATA>()
            .dataMovePoint.Parse($"{Shared},both,P:0_0_10,P:0_0_30\n6,other,P:1_2_3\n");
        paths[ACT.INTRO] = paths[ACT.BATTLE] = Shared;
    }

    [Fact]
    public void A_point_that_is_added_for_one_act_is_there_for_the_other()
    {
        // Chooses the last point, at 30. The new one goes 5 beyond it, to 35, and is read through
        // the other act.
        paths.Choose(ACT.INTRO, 1);
        Assert.True(paths.AddPoint(far: 5));
        Assert.Equal(new Vector3(0, 0, 35), paths.Points(ACT.BATTLE)[2].vec);
    }

    [Fact]
    public void A_point_that_is_moved_or_deleted_for_one_act_is_so_for_the_other()
    {
        // Move sets the point to the given place and doesn't add to the old one, whose Z of 10 is
        // gone. DeletePoint then takes the same chosen point, and one of two is left.
        paths.Choose(ACT.BATTLE, 0);
        paths.Move(new Vector3(0, 4, 0));
        Assert.Equal(new Vector3(0, 4, 0), paths.Points(ACT.INTRO)[0].vec);
        paths.DeletePoint();
        Assert.Single(paths.Points(ACT.INTRO));
        Assert.True(paths.Paths.IsChanged);
    }

    /// <summary>
    /// A quarter turn takes (0, 0, 10) to (10, 0, 0). Turned once for each act that uses it, the
    /// path would end at (0, 0, -10).
    /// </summary>
    [Fact]
    public void A_path_that_acts_share_turns_once_with_all_others()
    {
        paths.Rotate(Vector3.UnitY, 90);
        Assert.Equal(new Vector3(10, 0, 0), paths.Points(ACT.INTRO)[0].vec);
    }

    [Fact]
    public void An_act_without_a_path_takes_no_points()
    {
        paths.Choose(ACT.OUTTRO, 0);
        Assert.False(paths.AddPoint(5));
    }

    /// <summary>
    /// Path 70 isn't in the file, so the first point has to make it. The point becomes the chosen
    /// one, and the path gets a line of its own in the printed table.
    /// </summary>
    [Fact]
    public void A_new_path_begins_with_its_first_point()
    {
        paths.Choose(ACT.OUTTRO, 0);
        paths[ACT.OUTTRO] = New;
        Assert.True(paths.AddPoint(5));
        Assert.Single(EditedPaths.Points(New));
        Assert.Equal(0, paths.Chosen);
        Assert.Contains($"\n{New},", PLAY_DATA.ins.dataMovePoint.Print());
    }

    /// <summary>
    /// The camera looks along one axis, and the point gets 0 there: Y from the top, X from the
    /// side, Z from the front. It still lies 10 from the origin, with a tolerance for rounding.
    /// </summary>
    [Theory]
    [InlineData(FieldCamera.Top, 1)]
    [InlineData(FieldCamera.Side, 0)]
    [InlineData(FieldCamera.Front, 2)]
    public void The_first_point_lies_in_the_picture_of_the_camera_in_use(int camera, int depth)
    {
        paths[ACT.INTRO] = 0;
        paths[ACT.BATTLE] = New;
        paths.Camera = camera;
        paths.Choose(ACT.BATTLE, -1);
        Assert.True(paths.AddPoint(far: 10));
        Assert.Equal(0, paths.Point!.vec[depth]);
        Assert.Equal(10, paths.Point.vec.Length(), 0.01f);
    }

    /// <summary>
    /// The points lie at 10 and 30, so the new one is at 20. The step of 5 has no effect between
    /// two points.
    /// </summary>
    [Fact]
    public void In_a_fight_a_new_point_lies_half_way_to_the_one_behind_the_chosen_one()
    {
        paths.Choose(ACT.BATTLE, 0);
        paths.AddBeside(5);
        Assert.Equal(1, paths.Chosen);
        Assert.Equal(20f, paths.Point!.vec.Z);
    }

    // A step that is no number counts as 0.
    [Fact]
    public void Without_a_step_no_point_comes_behind_the_last_one()
    {
        // Behind the last point there is nothing to halve, so the step decides, and with 0 the new
        // point would lie on the old one.
        paths.Choose(ACT.BATTLE, 1);
        paths.AddBeside(0);
        Assert.Equal(2, paths.Points(ACT.BATTLE).Count);
    }

    // An enemy that comes flies from the last point to the first.
    [Fact]
    public void For_an_enemy_that_comes_a_new_point_lies_before_the_chosen_one()
    {
        // The new point takes index 0, so Chosen keeps its number but now means the new point, at
        // 5 instead of 10.
        paths.Choose(ACT.INTRO, 0);
        paths.AddBeside(5);
        Assert.Equal(0, paths.Chosen);
        Assert.Equal(5f, paths.Point!.vec.Z);
    }

    /// <summary>
    /// With 0, X goes from 1.5 to 2.3467 and is rounded to 2.35, while Y differs by 0.0002, counts
    /// as not pulled and keeps 0.125 instead of becoming 0.13. With 1, whole numbers are used and Y
    /// is rounded too, to 0.
    /// </summary>
    [Theory]
    [InlineData(0, 2.35f, 0.125f)] // to hundredths, only where it is pulled
    [InlineData(1, 2, 0)]
    public void A_pulled_point_is_rounded(int rounding, float x, float y)
    {
        paths.Choose(ACT.BATTLE, 0);
        paths.Move(new Vector3(1.5f, 0.125f, 10));
        paths.edit_type = rounding;
        paths.Pull(new Vector3(2.3467f, 0.1252f, 10));
        Assert.Equal(new Vector3(x, y, 10), paths.Point!.vec);
    }
}

/*
 * Checks that paths survive the way from text to objects and back, and how single values of a
 * point are read and written. The constructor parses Saved for each test, which then changes paths
 * or parses a text of its own. Print gives the text, and SaveAndRead feeds it to a fresh object so
 * that only what was really written can be found again.
 */
using static Vimra.Game.MOVE_POINT_DATA;

namespace Vimra.Game.Tests;

/// <summary>The paths of enemies, which the stage editor changes and saves.</summary>
public sealed class PathTableTests : TableTest
{
    /// <summary>
    /// After number and name, commas separate the points, bars the values of a point, and
    /// underscores the parts of a vector. Path 12 has no points, and 7 stands after 12 so that
    /// sorting would be noticed.
    /// </summary>
    const string Saved = """
        5,Loop,P:1_2.5_-3|S:50|T:-0.003|VC:0_90_0|LC:1|VL:1_2_3|VT:1|TL:250,P:4_5_6
        12,dive in
        7,turn,P:0_0_0|RT:300|AN:Roll|EC:2|S:150|T:1.25|Z:0.5|CZ:-20|MM:40|AT:1|SK:104
        """;

    readonly MOVE_POINT_DATA paths = new();

    public PathTableTests() => paths.Parse(Saved);

    /// <summary>
    /// The second text has remarks, an unknown key, values that can't be read, keys without a value
    /// and a number used twice. All of it must come back, so that saving loses nothing the game
    /// doesn't understand.
    /// </summary>
    [Theory]
    [InlineData(Saved)]
    [InlineData(
        "0,a remark\n3,a,T:2,P:0_0_0|NEW:5|T:x,P:7,P:1_1_1|EG|AN\nnonsense\n3,second of its number,P:1_1_1\n4,b\n"
    )]
    public void Paths_go_back_into_their_file_unchanged(string text)
    {
        // The constructor has already read Saved, so Parse must replace the earlier paths and not
        // add to them.
        paths.Parse(text);
        Assert.Equal(text, paths.Print());
    }

    [Fact]
    public void A_changed_point_is_read_again_with_all_its_values()
    {
        // These keys can only come back as 1, and those in the next list only as whole numbers.
        // The remaining keys get 0.25 minus the key, which is never 0, because a 0 would not be
        // written at all.
        int[] flags = [IS_ROT_LOCK, IS_CONTROL_LOCK, IS_END_GAME, IS_END_MOVE, VEC_LOOK_TYPE];
        int[] wholeNumbers = [ROT_TYPE, CALL, MOVE_MAX, MOVE_MAX_CAM, MOVE_ATK, MOVE_SK];
        var point = paths.dic[5].data[1];
        point.vec = new(-0.25f, 1000, 12.5f);
        point.speed = 0.75f;
        point.ani = "Roll";
        // Each key gets a value of its own.
        for (int key = 0; key <= TIME_LOOK; key++)
            paths.SetValue(
                point,
                key,
                flags.Contains(key) ? 1
                    : wholeNumbers.Contains(key) ? 100 + key
                    : 0.25f - key
            );
        var same = SaveAndRead().dic[5].data[1];
        Assert.Equal(point.vec, same.vec);
        Assert.Equal(point.speed, same.speed);
        Assert.Equal(point.ani, same.ani);
        // Both sides are sorted because the order of the values in the dictionary doesn't matter.
        Assert.Equal(point.dicData.OrderBy(static it => it.Key), same.dicData.OrderBy(static it => it.Key));
    }

    [Fact]
    public void New_points_and_removed_paths_are_saved()
    {
        paths.dic[7].data.Insert(0, new POINT { vec = new(7, 8, 9) });
        paths.dic.Remove(12);
        var read = SaveAndRead();
        Assert.Equal([5, 7], read.dic.Keys);
        // The default vector is the path's old point at 0_0_0, now in second place.
        Assert.Equal([new(7, 8, 9), default], read.dic[7].data.Select(static it => it.vec));
    }

    MOVE_POINT_DATA SaveAndRead()
    {
        var read = new MOVE_POINT_DATA();
        read.Parse(paths.Print());
        return read;
    }

    [Fact]
    public void A_point_has_a_place_and_a_speed_in_percent()
    {
        var point = paths.dic[5].data[0];
        Assert.Equal(new(1, 2.5f, -3), point.vec);
        Assert.Equal(0.5f, point.speed);
    }

    /// <summary>
    /// A missing point gives 0, just as a missing value would, and no exception.
    /// </summary>
    [Theory]
    [InlineData(0, VEC_CAM_ROT_Y, 90)]
    [InlineData(0, IS_CONTROL_LOCK, 1)]
    [InlineData(9, VEC_CAM_ROT_Y, 0)] // there is no such point
    public void Other_values_of_a_point_are_found_by_their_keys(int point, int key, int value) =>
        Assert.Equal(value, paths.GetValueInt(5, point, key));

    /// <summary>
    /// The first point has two numbers instead of three and the second has no place, so only the
    /// third remains.
    /// </summary>
    [Fact]
    public void A_point_without_a_whole_place_is_left_out()
    {
        paths.Parse("8,,P:1_2,S:50,P:1_2_3|S:0|EG:0");
        Assert.Equal(new(1, 2, 3), paths.dic[8].data.Single().vec);
    }

    [Fact]
    public void A_speed_of_0_is_the_usual_one_and_a_flag_counts_whatever_its_number()
    {
        paths.Parse("8,,P:1_2_3|S:0|EG:0");
        Assert.Equal(1, paths.dic[8].data[0].speed);
        Assert.Equal(1, paths.GetValue(8, 0, IS_END_GAME));
    }

    [Fact]
    public void A_value_of_0_is_not_written()
    {
        // No other point in Saved has this key, so the whole text can be searched.
        paths.SetValue(paths.dic[5].data[0], TIME_LOOK, 0);
        Assert.DoesNotContain("TL:", paths.Print());
    }

    [Fact]
    public void A_name_stays_in_its_cell()
    {
        // The comma and the line break each become a blank, since either would split the row. With
        // the blank after the comma that makes two.
        paths.dic[12].desc = "in, and\nout";
        Assert.Contains("\n12,in  and out\n", paths.Print());
    }

    [Fact]
    public void A_speed_is_at_least_one_percent()
    {
        // 0.004 is 0.4 percent and would round to 0, which is read back as the usual speed. The
        // bars in the check keep S:150 from matching.
        paths.dic[5].data[0].speed = 0.004f;
        Assert.Contains("|S:1|", paths.Print());
    }
}

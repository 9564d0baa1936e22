/*
 * Checks the two layers on which the editor changes scripts: CellTable, which splits a text into
 * rows and cells, and WaveFile, which groups the rows into waves with entries. Texts go in, are
 * changed by AddWave, AddEntry, Remove, Set or SetEntry, and are compared with what ToString, Read
 * or ValueOf give back. Unchanged texts have to return as they were, whereas added or removed rows
 * shift the ids and the references to them. Head and Script, at the end, are the sample that
 * several tests share.
 */
using Vimra.Packer;

namespace Vimra.Game.Tests;

/// <summary>The scripts of stages as the stage editor changes them.</summary>
public sealed class WaveFileTests
{
    [Fact]
    public void All_tables_of_the_game_go_back_into_their_files_as_they_were()
    {
        var changed = TableCheck.Content.Where(static it => !StaysAsItIs(it.Value)).Select(static it => it.Key);
        Assert.Empty(changed);

        static bool StaysAsItIs(string text)
        {
            var table = new CellTable(text);
            // Only tables with a column enemy_data are scripts; for others Find gives a negative
            // index and WaveFile isn't tried.
            return table.ToString() == text && (table.Find("enemy_data") < 0 || new WaveFile(text).ToString() == text);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("id")]
    [InlineData("0,1,2\n1,2\n")]
    [InlineData("id,name,wave_index\r\n0,a\r\n1,,0\r\n\r\n")]
    // A number twice, rows of any length, cells that are no numbers, columns that nobody knows.
    [InlineData(Head + "0,a,b.csv\n1,,,0,x\n7,,,0\n7,,,,,What,one,,,,,\n,,,1,,,,,,,,,,,,,\n")]
    [InlineData("wave_index,id,odd\n1,5,\n,6,?\n1,8,")]
    public void Odd_files_stay_as_they_are(string text)
    {
        Assert.Equal(text, new WaveFile(text).ToString());
        Assert.Equal(text, new CellTable(text).ToString());
    }

    /// <summary>
    /// A lone \n ends a row as well, but ToString writes one line end throughout, here \r\n, so a
    /// mixed file doesn't come back unchanged.
    /// </summary>
    [Fact]
    public void Both_kinds_of_line_ends_in_a_file_end_its_rows() =>
        Assert.Equal("id,a\r\n1,x\r\n2,y\r\n", new CellTable("id,a\r\n1,x\n2,y\r\n").ToString());

    [Theory]
    [InlineData(ACT_TYPE.GoToId)]
    [InlineData(ACT_TYPE.HighlightUICall)]
    public void An_entry_that_names_a_row_still_finds_it_when_another_is_added_before_that(ACT_TYPE act)
    {
        var file = new WaveFile(Script.Replace("GoToId", $"{act}"));
        // The new entry moves the rows behind wave 0 down by one: row 5 becomes 6, and the row 4
        // that it names becomes 5.
        file.AddEntry(file.Waves[0]);
        Assert.Contains($"6,,,,,{act},5,", file.ToString());
    }

    [Fact]
    public void Rows_are_counted_anew_when_a_wave_is_removed()
    {
        var file = new WaveFile(Script);
        // Rows 1 and 2 go, so 3 to 6 become 1 to 4 and the GoToId to 4 now names 2. The waves keep
        // their numbers 1 and -1.
        file.Remove(file.Waves[0]);
        Assert.Equal(Head + "0,a,b.csv\n1,,,1,9\n2,,,,,EnemyCall,12,\n3,,,,,GoToId,2,\n4,,,-1,0\n", file.ToString());
    }

    [Fact]
    public void New_waves_stand_before_those_that_end_the_battle()
    {
        var file = new WaveFile(Script);
        var wave = file.AddWave();
        // Script has the waves 0, 1 and -1; the new one stands before -1 and takes the number
        // after 1.
        Assert.Equal(2, file.Waves.IndexOf(wave));
        Assert.Equal(2, file.NumberOf(wave.Row));
    }

    [Fact]
    public void A_number_that_two_waves_have_is_found()
    {
        var file = new WaveFile(Script);
        var wave = file.AddWave();
        Assert.Null(file.RepeatedWave);
        file.Set(wave.Row, file.Column("wave_index"), "1");
        Assert.Equal("1", file.RepeatedWave);
    }

    [Fact]
    public void A_number_that_has_been_emptied_can_be_typed_again()
    {
        var file = new WaveFile(
            "id,name,enemy_data,wave_index,wave_wait_time,Type,call_id\n0,a,b.csv\n1,,,0,5\n2,,,,,,7\n"
        );
        Assert.Equal(["wave_index,wave_wait_time", "call_id"], Used());
        // IsUsed must not go by the present text alone, else the emptied cells would drop out of
        // the list.
        file.Set(file.Waves[0].Row, file.Column("wave_index"), "");
        file.Set(file.Waves[1].Row, file.Column("call_id"), "");
        Assert.Equal(["wave_index,wave_wait_time", "call_id"], Used());

        IEnumerable<string> Used() =>
            file.Waves.Select(wave =>
                string.Join(',', file.cate_wave.Where(it => file.IsUsed(wave.Row, it)).Select(it => file.Columns[it]))
            );
    }

    [Fact]
    public void A_new_script_calls_the_enemies_that_it_names()
    {
        var file = WaveFile.Create("New", "b.csv");
        var entry = file.AddEntry(file.Waves[0]);
        file.Set(entry, file.Column("enemy_index"), "12");
        file.Set(entry, file.Column("name"), "one, two");

        var again = new WaveFile(file.ToString());
        Assert.Equal("New", again.Name);
        Assert.Equal("b.csv", again.Enemies);
        var read = again.Read(again.Waves[0].Entries[0]);
        Assert.Equal(ACT_TYPE.EnemyCall, read.act_type);
        Assert.Equal(12, read.enemy_index);
        // A comma would begin another cell, so a space takes its place: with the one that followed
        // it, two.
        Assert.Equal("one  two", again.Get(again.Waves[0].Entries[0], "name"));
    }

    /// <summary>Makes a script with an entry that was an enemy and now changes the map.</summary>
    static (WaveFile File, List<string> Entry) ChangeEnemyToMap()
    {
        var file = WaveFile.Create("New", "b.csv");
        file.SetEntry(file.AddEntry(file.Waves[0]), file.Column("enemy_index"), "12");
        // Starts as a copy of the entry before it, so enemy 12 is already there when Type and
        // Value are set.
        var entry = file.AddEntry(file.Waves[0]);
        file.SetEntry(entry, file.Column("Type"), nameof(ACT_TYPE.MapChange));
        file.SetEntry(entry, file.Column("Value"), "4");
        return (file, entry);
    }

    [Fact]
    public void An_entry_that_is_copied_from_an_enemy_is_about_its_own_value()
    {
        var (file, entry) = ChangeEnemyToMap();
        Assert.Equal(4, file.ValueOf(entry));
        // Read gives the number in enemy_index even if it was typed into Value.
        Assert.Equal(4, file.Read(entry).enemy_index);
    }

    [Fact]
    public void An_enemy_that_is_typed_counts_and_not_the_value_from_before()
    {
        var (file, entry) = ChangeEnemyToMap();
        file.SetEntry(entry, file.Column("enemy_index"), "13");
        Assert.Equal(13, file.ValueOf(entry));
        Assert.Equal(13, file.Read(entry).enemy_index);
    }

    [Theory]
    [InlineData("", "12", false)]
    [InlineData("0", "12", false)]
    // Typed since the last save
    [InlineData("", "4", true)]
    public void A_value_comes_back_when_the_enemy_that_was_typed_in_its_place_is_removed(
        string enemy,
        string value,
        bool isStillChanged
    )
    {
        string text =
            $"id,enemy_data,wave_index,Type,enemy_index,Value,Svalue\n0,b.csv\n1,,0\n2,,,SpeechCall,{enemy},12\n";
        var file = new WaveFile(text);
        var entry = file.Waves[0].Entries[0];
        int enemies = file.Column("enemy_index"),
            values = file.Column("Value"),
            other = file.Column("Svalue");
        // 12 is already in the file, so this changes nothing; 4 does, and later has to come back
        // in place of 12.
        file.SetEntry(entry, values, value);

        file.SetEntry(entry, enemies, "5");
        Assert.Equal(5, file.ValueOf(entry));
        Assert.True(file.IsChanged);

        file.SetEntry(entry, enemies, enemy);
        // Any other cell that is filled and emptied again leaves no change either.
        file.SetEntry(entry, other, "5");
        file.SetEntry(entry, other, "");
        Assert.Equal(value, $"{file.ValueOf(entry)}");
        Assert.Equal(isStillChanged, file.IsChanged);

        // With its first value, the file is as it was.
        file.Set(entry, values, "12");
        Assert.Equal(text, file.ToString());
    }

    const string Head = "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,enemy_show_delay\n";

    /// <summary>
    /// Rows 1, 3 and 6 begin waves; 2, 4 and 5 are entries. Column enemy_index holds an enemy for
    /// EnemyCall but the id of a row for GoToId.
    /// </summary>
    const string Script =
        Head + "0,a,b.csv\n1,,,0,5\n2,,,,,EnemyCall,11,\n3,,,1,9\n4,,,,,EnemyCall,12,\n5,,,,,GoToId,4,\n6,,,-1,0\n";
}

/*
 * Checks how TableReader turns CSV text into objects whose public fields and attributes describe
 * the columns. Row covers the common kinds of cells, Ship the special attributes, and Shelf the
 * records spread over numbered columns. Read takes a whole table and adds what it could not use to
 * the static Issues, so tests note its count beforehand and look only at what came after. Set
 * reads a single cell and answers whether the field could hold it.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables whose columns fill the fields of rows.</summary>
public sealed class TableReaderTests : GameTest
{
    /// <summary>
    /// All is 0 and thus what an unset field holds. Max only counts the others and is refused as a
    /// cell.
    /// </summary>
    public enum Side
    {
        All,
        Light,
        Dark,
        Max,
    }

    /// <summary>
    /// Name and Rate start with values that differ from the defaults of their types, which shows
    /// whether an empty cell left them alone.
    /// </summary>
    public sealed class Row
    {
        public int Id;
        public string Name = "as made";
        public float Rate = 1;
        public long Money;
        public bool IsOpen;
        public Side Side;
        /// <summary>
        /// Filled from Stack1 and Stack2 by their numbers, so the order of the columns in the file
        /// does not matter.
        /// </summary>
        public int[] Stack = [];

        [Split]
        public int[] Maps = [];

        [Column("Popup_Print")]
        public int Popup;

        /// <summary>
        /// A cell of 50 is held as 0.5.
        /// </summary>
        [Scale(0.01)]
        public float Share;

        /// <summary>
        /// Marks text for the player: a written \n becomes a line break, and &amp;nbsp; a comma,
        /// which would otherwise end the cell.
        /// </summary>
        [Text]
        public string Label = "";
    }

    /// <summary>Reads a table with all kinds of cells, of line ends, and with rows that are too short and too long.</summary>
    List<Row> ReadRows()
    {
        // The rows end with \r\n, \r and \n, and an empty line comes before the last one. The
        // header "Name " has a space that must be ignored. For 13 columns the second row has 6
        // cells and the third 15.
        Tables["Test"] =
            "Id,Name ,Rate,Money,IsOpen,Side,Stack2,Stack1,Maps,Popup_Print,Share,Label,Unknown\r\n"
            + "1,a b ,0.5,3000000000,1,Dark,20,10,3_4_6,9,50,a\\nb&nbsp;c,x\r"
            + "2,,,,0,1\n\n"
            + "3,last,1,1,1,Light,1,1,,1,1,1,1,too,many";
        return [.. TableReader.Read<Row>("Test.csv")];
    }

    [Fact]
    public void Cells_fill_the_fields_of_their_columns()
    {
        var row = ReadRows()[0];
        // The space at the end of a text cell is kept, unlike that of a header.
        Assert.Equal("a b ", row.Name);
        Assert.Equal(0.5f, row.Rate);
        Assert.Equal(3000000000, row.Money);
        Assert.True(row.IsOpen);
        Assert.Equal(Side.Dark, row.Side);
        Assert.Equal(9, row.Popup);
        Assert.Equal(0.5f, row.Share);
        Assert.Equal("a\nb,c", row.Label);
        Assert.Equal([10, 20], row.Stack);
        Assert.Equal([3, 4, 6], row.Maps);
    }

    [Fact]
    public void Empty_cells_leave_their_fields_as_they_were_made()
    {
        var row = ReadRows()[1];
        Assert.Equal("as made", row.Name);
        Assert.Equal(1f, row.Rate);
        Assert.False(row.IsOpen);
        // The cell holds 1: a member of an enum may be given by its number.
        Assert.Equal(Side.Light, row.Side);
    }

    [Fact]
    public void Rows_are_read_whatever_their_line_ends_and_their_length() =>
        Assert.Equal([1, 2, 3], ReadRows().Select(static it => it.Id));

    [Fact]
    public void Bad_cells_and_repeated_keys_cost_only_themselves_and_are_told()
    {
        Tables["Bad"] = """
            Id,Rate,Side,Name
            1,fast,Dark,a
            2,2,Bright,b
            1,3,Light,c
            """;
        int before = TableReader.Issues.Count;
        var rows = TableReader.Read("Bad", (Row it) => it.Id);
        Assert.Equal(["a", "b"], rows.Values.Select(it => it.Name));
        Assert.Equal(1f, rows[1].Rate);
        Assert.Equal(Side.All, rows[2].Side);
        string[] told = [.. TableReader.Issues.Skip(before)];
        Assert.Equal(3, told.Length);
        Assert.StartsWith("Bad.csv:2: Rate:", told[0]);
        Assert.StartsWith("Bad.csv:3: Side:", told[1]);
    }

    public class Body
    {
        public float Power;
        public float Size;
    }

    /// <summary>
    /// Names a field of the base class, so that Size is scaled in ships without a change to Body.
    /// Power beside it stays as written.
    /// </summary>
    [Scale(0.01, nameof(Size))]
    public sealed class Ship : Body
    {
        public int Id;
        public byte Grade;

        [ZeroIsNone]
        public string Model = "";

        [ZeroIsNone, Split]
        public int[] Scenes = [];

        /// <summary>
        /// -1 is kept as it is and not turned into -0.001, while 2500 becomes 2.5.
        /// </summary>
        [Scale(0.001, KeepsMinusOne = true)]
        public float Time;

        /// <summary>
        /// Even a scale of 1 changes how a whole number is read: 3.9 is cut to 3, whereas Grade,
        /// which has no scale, refuses 2.9.
        /// </summary>
        [Scale(1)]
        public int Count;

        [NotZero]
        public bool IsShown;

        /// <summary>
        /// Numbered columns count from 1, so Condition2 fills index 1. The column without a number
        /// goes to the sixth slot, index 5.
        /// </summary>
        [Column("Condition_Hidden", Slot = 6)]
        public int[] Condition = new int[6];

        /// <summary>
        /// Starts empty and grows to the highest number seen: StatCode_3 alone gives three entries,
        /// of which the first two are All.
        /// </summary>
        [Column("StatCode")]
        public Side[] Codes = [];

        [Split]
        public string[] Names = [];
    }

    /// <summary>
    /// Joins arrays with spaces, so that each case can state its expected value as one string.
    /// </summary>
    static string Written(object value) => value is Array all ? string.Join(' ', all.Cast<object>()) : $"{value}";

    [Theory]
    [InlineData("Size", "120", nameof(Ship.Size), "1.2")]
    [InlineData("Power", "120", nameof(Ship.Power), "120")]
    [InlineData("Grade", " 2 ", nameof(Ship.Grade), "2")]
    [InlineData("Model", "0", nameof(Ship.Model), "")]
    [InlineData("Scenes", "0", nameof(Ship.Scenes), "")]
    [InlineData("Scenes", "11_12", nameof(Ship.Scenes), "11 12")]
    [InlineData("Time", "2500", nameof(Ship.Time), "2.5")]
    [InlineData("Time", "-1", nameof(Ship.Time), "-1")]
    [InlineData("Count", "3.9", nameof(Ship.Count), "3")]
    [InlineData("IsShown", "2", nameof(Ship.IsShown), "True")]
    [InlineData("Condition2", "7", nameof(Ship.Condition), "0 7 0 0 0 0")]
    [InlineData("Condition_Hidden", "7", nameof(Ship.Condition), "0 0 0 0 0 7")]
    [InlineData("StatCode_3", "Dark", nameof(Ship.Codes), "All All Dark")]
    [InlineData("Names", "a_b", nameof(Ship.Names), "a b")]
    public void A_cell_is_read_as_its_field_asks_for(string column, string cell, string field, string held)
    {
        var row = new Ship();
        Assert.True(TableReader.Set(row, column, cell));
        Assert.Equal(held, Written(typeof(Ship).GetField(field)!.GetValue(row)!));
    }

    [Theory]
    [InlineData("Grade", "300")] // too large for its field
    [InlineData("Grade", "2.9")]
    [InlineData("Scenes", "11_x")]
    [InlineData("StatCode1", "Max")] // the number of sides, and not one of them
    [InlineData("StatCode1", "7")]
    [InlineData("Unknown", "1")]
    public void A_cell_that_its_field_cannot_hold_is_refused(string column, string cell) =>
        Assert.False(TableReader.Set(new Ship(), column, cell));

    [Fact]
    public void A_column_that_nobody_reads_is_told_of()
    {
        // Row has neither Nmae nor Desc, yet only Nmae is reported: a column called Desc may stay
        // unread.
        Tables["Texts"] = "Id,Name,Nmae,Label,Desc\n1,x,y,a&nbsp;b,for writers";
        int before = TableReader.Issues.Count;
        var row = TableReader.Read("Texts", (Row it) => it.Id)[1];
        Assert.Equal(["Texts.csv:1: Nmae: Nobody reads this column."], TableReader.Issues.Skip(before));
        Assert.Equal("x", row.Name);
        Assert.Equal("a,b", row.Label);
    }

    sealed class Table : DataClassParent
    {
        public OrderedDictionary<int, Row> dic = [];

        protected override void Load() => dic = TableReader.Read("Late", (Row row) => row.Id);
    }

    [Fact]
    public void A_table_is_read_once_and_one_without_text_again()
    {
        // The first Init finds no text and leaves the table open for another try. The second reads
        // it, skipping the row without an id, and the third must not see the new text. Only Reload
        // reads again.
        var table = new Table();
        table.Init();
        Assert.Empty(table.dic);
        Tables["Late"] = """
            Id,Name
            ,
            5,a
            """;
        table.Init();
        Tables["Late"] = "Id\n6";
        table.Init();
        Assert.Equal([5], table.dic.Keys);
        table.Reload();
        Assert.Equal([6], table.dic.Keys);
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("a/b")]
    [InlineData("C:x")]
    public void Names_that_lead_elsewhere_are_refused(string name)
    {
        // The text is there under this very name, so an empty result proves that the name itself
        // was refused.
        Tables[name] = "Id\n1";
        Assert.Empty(TableReader.Read<Row>(name));
        ExpectErrors($"\"{name}\" is no name of a table.");
    }

    /// <summary>
    /// Names a column that is there for people only, so it is not reported as unread.
    /// </summary>
    [Remarks("Colour")]
    public sealed class Shelf
    {
        public int Id;

        /// <summary>
        /// A column is called by the prefix, the field's column name and a number, such as
        /// Box_Count3. A record whose Kind is 0 or empty is left out.
        /// </summary>
        [Numbered("Box_", Key = nameof(Box.Kind))]
        public Box[] Boxes = [];

        public sealed class Box
        {
            public Side Kind;

            [Column("Count")]
            public int Stack;
        }
    }

    [Fact]
    public void Numbered_columns_fill_records_and_empty_ones_are_left_out()
    {
        // Box 1 keeps its kind although its count x is bad. Box 2 has kind 0 and drops out, so box
        // 3 moves up to second. The second shelf has a count but no kind and therefore no box.
        // Kind4 lacks the prefix and belongs to nobody.
        Tables["Shelves"] = """
            Id,Box_Count3,Box_Kind1,Box_Kind2,Box_Kind3,Box_Count1,Kind4,Colour
            1,30,Light,0,Dark,x,Dark,red
            2,5,,,,,
            """;
        int before = TableReader.Issues.Count;
        var shelves = TableReader.Read<Shelf>("Shelves");
        Assert.Equal([(Side.Light, 0), (Side.Dark, 30)], shelves[0].Boxes.Select(it => (it.Kind, it.Stack)));
        Assert.Empty(shelves[1].Boxes);
        Assert.Collection(
            TableReader.Issues.Skip(before),
            it => Assert.Contains("Kind4: Nobody", it),
            it => Assert.Contains("Box_Count1", it)
        );
    }
}

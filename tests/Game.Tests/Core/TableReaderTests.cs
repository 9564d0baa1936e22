/*
 * Checks how TableReader fills the fields of a class from the columns of a table. Row has one
 * field for each kind of cell the tests need, and the tables are written as plain text with
 * deliberate flaws. Flaws inside a table cost only a cell or a row and are noted in Issues, while
 * a name that leads elsewhere yields no rows at all.
 */
namespace Vimra.Game.Tests;

public class TableReaderTests : GameTest
{
    public enum Side
    {
        All,
        Light,
        Dark,
    }

    public sealed class Row
    {
        public int Id;
        /// <summary>
        /// The starting values of Name and Rate differ from the defaults of their types, so a test
        /// can see whether an empty cell left the field alone.
        /// </summary>
        public string Name = "as made";
        public float Rate = 1;
        public long Money;
        public bool IsOpen;
        public Side Side;
        /// <summary>
        /// Filled from the numbered columns Stack1 and Stack2 in the order of their numbers,
        /// although the table has them the other way round.
        /// </summary>
        public int[] Stack = [];

        /// <summary>
        /// One cell holds the whole array, with underscores between the numbers: 3_4_6.
        /// </summary>
        [Split]
        public int[] Maps = [];

        [Column("Popup_Print")]
        public int Popup;

        /// <summary>
        /// The cell is multiplied by the factor, so 50 becomes 0.5.
        /// </summary>
        [Scale(0.01)]
        public float Share;

        [Text]
        public string Label = "";
    }

    [Fact]
    public void Cells_fill_the_fields_of_their_columns()
    {
        // The header has a space behind Name and a column without a field. The lines end in three
        // different ways with a blank one among them, the second row is too short and the third
        // too long. None of this may lose a row.
        Tables["Test"] =
            "Id,Name ,Rate,Money,IsOpen,Side,Stack2,Stack1,Maps,Popup_Print,Share,Label,Unknown\r\n"
            + "1,a b ,0.5,3000000000,1,Dark,20,10,3_4_6,9,50,a\\nb&nbsp;c,x\r"
            + "2,,,,0,1\n\n"
            + "3,last,1,1,1,Light,1,1,,1,1,1,1,too,many";
        var rows = TableReader.Read<Row>("Test.csv");
        Assert.Equal([1, 2, 3], rows.Select(it => it.Id));
        var row = rows[0];
        Assert.Equal(
            ("a b ", 0.5f, 3000000000, true, Side.Dark),
            (row.Name, row.Rate, row.Money, row.IsOpen, row.Side)
        );
        Assert.Equal((9, 0.5f, "a\nb,c"), (row.Popup, row.Share, row.Label));
        Assert.Equal([10, 20], row.Stack);
        Assert.Equal([3, 4, 6], row.Maps);
        // Empty cells leave the fields as they were made. Side is given here by its number, 1, and
        // above by its name.
        Assert.Equal(("as made", 1f, false, Side.Light), (rows[1].Name, rows[1].Rate, rows[1].IsOpen, rows[1].Side));
    }

    [Fact]
    public void Bad_cells_and_repeated_keys_cost_only_themselves_and_are_told()
    {
        Tables["Bad"] = "Id,Rate,Side,Name\n1,fast,Dark,a\n2,2,Bright,b\n1,3,Light,c";
        // Issues is shared and keeps growing, so only those added after this point belong to this
        // test.
        int before = TableReader.Issues.Count;
        var rows = TableReader.Read("Bad", (Row it) => it.Id);
        Assert.Equal(["a", "b"], rows.Values.Select(it => it.Name));
        // A cell that cannot be read leaves its field as it was, 1 and All. The third row repeats
        // the key 1 and is dropped, which makes the third issue. Lines are counted with the header
        // as the first.
        Assert.Equal((1f, Side.All), (rows[1].Rate, rows[2].Side));
        string[] told = [.. TableReader.Issues.Skip(before)];
        Assert.Equal(3, told.Length);
        Assert.StartsWith("Bad.csv:2: Rate:", told[0]);
        Assert.StartsWith("Bad.csv:3: Side:", told[1]);
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("a/b")]
    [InlineData("C:x")]
    public void Names_that_lead_elsewhere_are_refused(string name)
    {
        // The table does exist under this name, so an empty result comes from the refusal and not
        // from a missing table.
        Tables[name] = "Id\n1";
        Assert.Empty(TableReader.Read<Row>(name));
        ExpectedErrors = 1;
    }
}

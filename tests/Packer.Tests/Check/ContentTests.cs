/*
 * Runs the single checks of the packer on the real content, where each must find nothing;
 * AssertNone prints the faults if there are some. Other tests try the checks themselves with
 * tables made for the purpose: they add a table, empty one or pass an empty set of texts, and see
 * that the fault is noticed. A failure can therefore mean a slip in the content or a check that
 * has gone blind.
 */
namespace Vimra.Packer.Tests;

/// <summary>Looks through the content that the game comes with.</summary>
public sealed class ContentTests : ContentTestBase
{
    [Fact]
    public void Templates_are_sound() => AssertNone(Content.Templates());

    [Fact]
    public void Screens_take_their_words_from_the_tables() => AssertNone(Content.FixedTexts());

    [Fact]
    public void Clips_leave_widgets_as_they_were_before() => AssertNone(Content.LeftAsClosed());

    [Fact]
    public void Translations_stand_once_and_keep_the_places_for_values() =>
        AssertNone(new TranslationList(TableCheck.Content).FindFaults());

    /// <summary>
    /// A text waits if it has something to translate and no translation yet. Even one made only of
    /// places counts, as a language may want them in another order.
    /// </summary>
    [Theory]
    [InlineData("A sail that nobody has set", true)]
    [InlineData("{1} {0}", true)] // the order is one of the language
    [InlineData("{0:#,0}%", false)]
    [InlineData("Cancel", false)] // translated already
    public void A_new_text_waits_for_its_translation(string text, bool waits)
    {
        // Only the column Name_US is shown to players; Desc is a note and must never wait for a
        // translation.
        var tables = new Dictionary<string, string> { ["NewString"] = $"id,Desc,Name_US\n1,For a designer,{text}" };
        Assert.Equal(waits, new TranslationList(tables).Waiting().Contains(text));
        Assert.DoesNotContain("For a designer", new TranslationList(tables).Waiting());
    }

    [Fact]
    public void Bringing_the_translations_up_to_date_adds_what_is_new_and_keeps_the_others()
    {
        string[] before = File.ReadAllLines(Path.Combine(ProjectFolder.Content, Game.Translations.File));
        var tables = TableCheck.Content;
        tables["NewString"] = "id,Name_US\n1,A sail that nobody has set\n2,Cancel";
        string[] after = [.. new TranslationList(tables).Renewed()];
        // The two empty fields after the text are where its translations will go.
        Assert.Contains("A sail that nobody has set,,", after);
        Assert.Equal(before[0], after[0]);
        // Only what no table says any more may go.
        var said = tables.Values.SelectMany(static it => it.Split(',', '\n')).ToHashSet();
        // Lines whose text still stands in some table must come back unchanged. Except leaves
        // those that were lost or altered, and the comparison with an empty list names them.
        Assert.Equal([], before.Where(it => said.Contains(it.Split(',')[0])).Except(after));
    }

    [Fact]
    public void Pictures_that_are_named_exist() => AssertNone(ContentCheck.Pictures());

    [Fact]
    public void Files_that_are_named_exist() => AssertNone(ContentCheck.Files());

    [Fact]
    public void No_two_pictures_have_the_same_name() => AssertNone(ContentCheck.NamedTwice());

    [Theory]
    [InlineData("Res_ItemIcon")]
    [InlineData("Res_ShipSkill_Icon")]
    [InlineData("Res_PilotIcon")]
    public void Things_that_stand_side_by_side_have_pictures_of_their_own(string table)
    {
        // The picture is the last field of a row. Trimming each line takes off a carriage return,
        // and the heading is counted too but does no harm, as it stands once.
        var pictures = TableCheck.Content[table].Trim().Split('\n').Select(static it => it.Trim().Split(',')[^1]);
        AssertNone(pictures.GroupBy(static it => it).Where(static it => it.Count() > 1).Select(static it => it.Key));
    }

    [Fact]
    public void Guides_find_each_thing_and_each_line_that_they_name() => AssertNone(GuideCheck.FindFaults());

    [Fact]
    public void Sounds_are_fit_for_players() => AssertNone(ContentCheck.Sounds());

    [Fact]
    public void Sounds_and_system_values_that_are_named_exist() => AssertNone(ContentCheck.Rows());

    [Fact]
    public void A_system_value_that_is_missing_is_told_however_the_code_reads_it()
    {
        var tables = TableCheck.Content;
        var values = tables["SystemValueData"]
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Skip(1)
            .Select(static it => $"\"{it.Split(',')[1]}\"");
        // With the table empty, each value that the code reads is missing and has to be told.
        tables["SystemValueData"] = "";
        string code = string.Concat(ContentCheck.Sources.Select(File.ReadAllText)),
            told = string.Concat(ContentCheck.Rows(tables));
        // What nobody reads yet, but is also the name of a charge.
        string[] others = ["\"InventoryExtend\""];
        // Takes the names that stand in quotes somewhere in the code and were not told. A new way
        // of reading values that the check does not know would make more names turn up here.
        Assert.Equal(others, values.Where(it => code.Contains(it) && !told.Contains(it)));
    }

    [Fact]
    public void Texts_that_are_named_exist()
    {
        // Templates name some of the texts.
        AssertNone(Content.Templates());
        AssertNone(Content.Texts());
    }

    /// <summary>
    /// With an empty set of known texts each one that is named counts as missing, so there is a
    /// first message to look at. It must give a path, a line number and the text.
    /// </summary>
    [Fact]
    public void A_missing_text_is_told_with_the_line_that_names_it() =>
        Assert.Matches(
            @"^(src|content)/.+\.(cs|xml):\d+: there is no text ""SM_",
            Content.Texts(new HashSet<string>()).First()
        );

    /// <summary>
    /// The faults are gone through twice, by Any and by Join, and the message is built even if
    /// there are none. A check passed in must give the same result both times.
    /// </summary>
    static void AssertNone(IEnumerable<string> faults) => Assert.True(!faults.Any(), string.Join('\n', faults));
}

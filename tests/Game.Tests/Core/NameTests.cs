namespace Vimra.Game.Tests;

/// <summary>Names and other texts that players type, and ids that come as texts.</summary>
public sealed class NameTests : NetTest
{
    static FILTERING_DATA_LIST Words => PLAY_DATA.ins.dataFiltering;

    public NameTests()
    {
        Tables["FilteringData"] = """
            Word
            ab

            abc
            bad
            """;
        PLAY_DATA.ins.LoadTables();
    }

    [Fact]
    public void Bad_words_are_covered_the_longest_first()
    {
        string text = "xabcx ab";
        Assert.True(Words.BadTextChange(ref text));
        Assert.Equal("x***x **", text);
    }

    [Fact]
    public void A_text_without_bad_words_stays_as_it_is()
    {
        string text = "x***x **";
        Assert.False(Words.BadTextChange(ref text));
        Assert.Equal("x***x **", text);
    }

    [Fact]
    public void Spaces_hide_a_bad_word_only_where_they_count()
    {
        Assert.False(Words.BadTextInclude("b a d"));
        Assert.True(Words.BadTextIncludeAfterRemovingSpaces("b a d"));
    }

    [Theory]
    [InlineData("Ада7", false)]
    [InlineData("two words", true)]
    [InlineData("_", true)]
    [InlineData("\U0001F680", true)] // a rocket
    [InlineData("\u3131", false)] // a single Korean letter
    [InlineData("\uAC00", false)] // a Korean syllable
    [InlineData("\uFFA0", true)] // a Korean letter that can't be seen
    public void Names_have_only_letters_and_digits(string name, bool isRefused) =>
        Assert.Equal(isRefused, Utility.CheckSpecialString(name));

    [Theory]
    [InlineData("Ада7", false)]
    [InlineData("two words", false)]
    [InlineData("_", false)]
    [InlineData("\U0001F680", false)]
    [InlineData("\u3131", true)]
    [InlineData("\uAC00", false)]
    [InlineData("\uFFA0", false)]
    public void Korean_names_have_whole_syllables(string name, bool isRefused) =>
        Assert.Equal(isRefused, Utility.HangleCheck(name));

    [Theory]
    [InlineData("two words", false)]
    [InlineData("朝は\u3000静か", false)]
    [InlineData("two\nlines", true)]
    public void Texts_may_have_spaces_of_each_keyboard(string text, bool isRefused) =>
        Assert.Equal(isRefused, Utility.CheckSpecialStringAfterRemovingSpaces(text));

    /// <summary>Gifts that were taken are noted by the texts of their ids, so a second text would bring a second gift.</summary>
    [Theory]
    [InlineData("70", 70)]
    [InlineData("-7", -7)]
    [InlineData("070", 0)]
    [InlineData(" 70", 0)]
    [InlineData("+70", 0)]
    [InlineData("70\0", 0)]
    [InlineData("99999999999", 0)]
    public void Each_id_has_one_text(string text, int id) => Assert.Equal(id, Utility.ToId(text));
}

/*
 * Checks how STRING_DATA_LIST turns a table into texts for one language, and how PLAY_DATA picks
 * that language. The table tests go through Read, which loads a small table under the name Any.
 * The language tests go through LanguageFor, which reads and writes the stored preference, so a
 * choice must be stored before it is called.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Tables of texts, and the choice of the language.</summary>
public sealed class StringTests : GameTest
{
    STRING_DATA_LIST Read(string text, string language = "US", Dictionary<string, string>? translations = null)
    {
        Tables["Any"] = text;
        var table = new STRING_DATA_LIST("Any");
        table.Init(language, translations);
        return table;
    }

    [Fact]
    public void A_table_keeps_the_texts_of_one_language()
    {
        var table = Read(
            """
            id,Value_KR,Value_US,Desc
            5,안녕,Hello,note
            """
        );
        Assert.Equal("Hello", table.dic[5].Value);
    }

    /// <summary>
    /// A repeated number neither throws nor overwrites: the later row is dropped.
    /// </summary>
    [Fact]
    public void The_first_of_two_texts_with_the_same_number_counts()
    {
        var table = Read(
            """
            id,Value_US
            5,First
            5,Second
            """
        );
        Assert.Equal("First", Assert.Single(table.dic).Value.Value);
    }

    /// <summary>
    /// A comma would end the cell, so the table writes it as a sign, and the space behind the sign
    /// stays. The new line is a backslash and an n in the table, hence the doubled backslash here.
    /// </summary>
    [Fact]
    public void Signs_stand_for_commas_and_for_new_lines() =>
        Assert.Equal("Hello\nthere, pilot", Read("id,Value_US\n5,Hello\\nthere&nbsp; pilot").dic[5].Value);

    /// <summary>
    /// The key still has its sign in it, so the translation must be looked up by the raw cell,
    /// before signs are replaced. The translated text then has its own signs replaced.
    /// </summary>
    static readonly Dictionary<string, string> korean = new() { ["Fuel&nbsp; full"] = "연료&nbsp; 가득" };

    [Fact]
    public void A_text_is_translated_if_it_can_be_or_stays_as_it_is()
    {
        var table = Read(
            """
            id,Value_US
            1,Fuel&nbsp; full
            2,Fly
            """,
            "KR",
            korean
        );
        Assert.Equal("연료, 가득", table.dic[1].Value);
        Assert.Equal("Fly", table.dic[2].Value);
    }

    /// <summary>
    /// The first text has an entry in the translations too, but the table's own column wins: 탱크 and
    /// not 연료, 가득.
    /// </summary>
    [Fact]
    public void A_table_with_the_language_itself_needs_no_translation()
    {
        var table = Read(
            """
            id,Value_US,Value_KR
            1,Fuel&nbsp; full,탱크
            2,Fly,비행
            """,
            "KR",
            korean
        );
        Assert.Equal("탱크", table.dic[1].Value);
        Assert.Equal("비행", table.dic[2].Value);
    }

    /// <summary>
    /// Rows with a Code go into strdic and leave dic empty. Here, too, the first of two equal codes
    /// counts.
    /// </summary>
    [Fact]
    public void A_table_with_codes_is_found_by_them()
    {
        var table = Read(
            """
            Code,Value_US
            SM_A,One
            SM_A,Two
            """
        );
        Assert.Equal("One", table.strdic["SM_A"].Value);
        Assert.Empty(table.dic);
    }

    /// <summary>
    /// These columns fill arr and not Value. The sign for a comma is replaced, but the one for a
    /// new line stays as it is written. An empty cell still takes its place as an empty text, so
    /// arr[0] can be read.
    /// </summary>
    [Theory]
    [InlineData("Skill Text1_US", "a\\nb&nbsp;c", "a\\nb,c")]
    [InlineData("LanguageCode_US", "en", "en")]
    public void Numbered_texts_keep_their_place(string column, string cell, string expected)
    {
        var table = Read($"id,{column}\n1,{cell}\n2,\n");
        Assert.Equal(expected, table.dic[1].arr[0]);
        Assert.Equal("", table.dic[2].arr[0]);
    }

    /// <summary>
    /// Without a name the tool tip moves up into name and leaves Value empty, so readers of name
    /// find something in both rows.
    /// </summary>
    [Fact]
    public void A_tool_tip_fills_the_name_first_and_then_the_text()
    {
        var table = Read(
            """
            id,Name_US,UnlockToolTip_US
            1,Shop,Opens at 5
            2,,Opens at 6
            """
        );
        Assert.Equal("Shop", table.dic[1].name);
        Assert.Equal("Opens at 5", table.dic[1].Value);
        Assert.Equal("Opens at 6", table.dic[2].name);
        Assert.Equal("", table.dic[2].Value);
    }

    // The languages as they are stored: the first is 0, the next a hundredth more.
    const float Korean = 0;
    const float English = 0.01f;
    const float Japanese = 0.02f;
    /// <summary>
    /// Past the end of the list: four languages reach only from 0 to 0.03.
    /// </summary>
    const float Removed = 0.05f;

    /// <summary>The key of the language in which the game begins.</summary>
    string LanguageFor(string country)
    {
        // No font has the letters of the last language.
        var languages = Read("id,Keyword,Value\n1,KR,한국어\n2,US,English\n3,JP,日本語\n4,XX,\U0010FFFD\n", "");
        var data = new Node("data").Add<PLAY_DATA>();
        data.m_DeviceCountry = country;
        return data.GetStringKey(languages);
    }

    /// <summary>
    /// Japanese is third in the list, so 0.02 is stored. XX is in the list, but its letters cannot
    /// be drawn, so it falls back to the first language just as an unknown country does.
    /// </summary>
    [Theory]
    [InlineData("JP", "JP", Japanese)]
    [InlineData("FR", "KR", Korean)] // there is no such language, so the first one serves
    [InlineData("XX", "KR", Korean)]
    public void The_first_start_takes_the_language_of_the_country_and_keeps_it(string country, string key, float kept)
    {
        Assert.Equal(key, LanguageFor(country));
        Assert.Equal(kept, Preferences.GetFloat(PLAY_DATA.LANGUAGE));
    }

    [Theory]
    [InlineData(English, "US", English)]
    [InlineData(Removed, "KR", Korean)]
    public void A_chosen_language_comes_before_that_of_the_country(float chosen, string key, float kept)
    {
        // A choice that no longer exists falls back to the first language, not to that of the
        // country JP, and the stored value is corrected to 0.
        Preferences.Set(PLAY_DATA.LANGUAGE, chosen);
        Assert.Equal(key, LanguageFor("JP"));
        Assert.Equal(kept, Preferences.GetFloat(PLAY_DATA.LANGUAGE));
    }
}

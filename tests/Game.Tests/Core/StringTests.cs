using Vimra.Engine;

namespace Vimra.Game.Tests;

public class StringTests : GameTest
{
    static STRING_DATA_LIST Read(string text, string language = "US")
    {
        TableText.Package = _ => text;
        var table = new STRING_DATA_LIST("Any");
        table.Init(language);
        TableText.Package = null;
        return table;
    }

    [Fact]
    public void A_table_keeps_the_texts_of_one_language()
    {
        var table = Read("id,Value_KR,Value_US,Desc\n5,안녕,Hello\\nthere&nbsp; pilot,note\n5,,Second\n");
        Assert.Equal("Hello\nthere, pilot", table.dic[5].Value);
        Assert.Single(table.dic);
    }

    [Theory]
    [InlineData("id,Value_US\n1,Fuel&nbsp; full\n2,Fly\n", "연료, 가득", "Fly")]
    [InlineData("id,Value_US,Value_KR\n1,Fuel&nbsp; full,탱크\n2,Fly,비행\n", "탱크", "비행")]
    public void A_text_is_translated_unless_its_table_knows_better(string text, string first, string second)
    {
        TableText.Package = _ => text;
        var table = new STRING_DATA_LIST("Any");
        table.Init("KR", new Dictionary<string, string> { ["Fuel&nbsp; full"] = "연료&nbsp; 가득" });
        TableText.Package = null;
        Assert.Equal(first, table.dic[1].Value);
        Assert.Equal(second, table.dic[2].Value);
    }

    [Fact]
    public void A_table_with_codes_is_found_by_them()
    {
        var table = Read("Code,Value_US\nSM_A,One\nSM_A,Two\n");
        Assert.Equal("One", table.strdic["SM_A"].Value);
        Assert.Empty(table.dic);
    }

    [Theory]
    [InlineData("Skill Text1_US", "a\\nb&nbsp;c", "a\\nb,c")]
    [InlineData("LanguageCode_US", "en", "en")]
    public void Numbered_texts_keep_their_place(string column, string cell, string expected)
    {
        var table = Read($"id,{column}\n1,{cell}\n2,\n");
        Assert.Equal(expected, table.dic[1].arr[0]);
        Assert.Equal("", table.dic[2].arr[0]);
    }

    [Fact]
    public void A_tool_tip_fills_the_name_first_and_then_the_text()
    {
        var table = Read("id,Name_US,UnlockToolTip_US\n1,Shop,Opens at 5\n2,,Opens at 6\n");
        Assert.Equal("Shop", table.dic[1].name);
        Assert.Equal("Opens at 5", table.dic[1].Value);
        Assert.Equal("Opens at 6", table.dic[2].name);
        Assert.Equal("", table.dic[2].Value);
    }

    [Theory]
    [InlineData(null, "JP", "JP", 0.02f)]
    [InlineData(null, "FR", "KR", 0)]
    [InlineData(null, "XX", "KR", 0)]
    [InlineData(0.01f, "JP", "US", 0.01f)]
    [InlineData(0.05f, "JP", "KR", 0)]
    public void The_language_is_the_chosen_one_or_that_of_the_country(
        float? stored,
        string country,
        string expected,
        float kept
    )
    {
        if (stored is { } value)
            Preferences.Set(PLAY_DATA.LANGUAGE, value);
        // No font has the letters of the last language.
        var languages = Read("id,Keyword,Value\n1,KR,한국어\n2,US,English\n3,JP,日本語\n4,XX,\U0010FFFD\n", "");
        var data = new Node("data").Add<PLAY_DATA>();
        data.m_DeviceCountry = country;
        Assert.Equal(expected, data.GetStringKey(languages));
        Assert.Equal(kept, Preferences.GetFloat(PLAY_DATA.LANGUAGE));
    }

    [Fact]
    public void Options_come_from_the_table_and_else_from_the_program()
    {
        TableText.Package = name =>
            name == "GameOption" ? "Code,Value\nQUICK_MOVE_COOL,300\nNOTHING,100\nIS_AUTO_Y,0\n" : null;
        var data = new Node("data").Add<PLAY_DATA>();
        data.dataOption.Init();
        TableText.Package = null;
        data.InitOption();
        Assert.Equal(3, data.dicOption![PLAY_DATA.OP_KEY.QUICK_MOVE_COOL]);
        Assert.Equal(0, data.dicOption[PLAY_DATA.OP_KEY.IS_AUTO_Y]);
        Assert.Equal(200, data.dicOption[PLAY_DATA.OP_KEY.MOVE_MAX_X]);
        Assert.Equal((int)PLAY_DATA.OP_KEY.MAX, data.dicOption.Count);
    }
}

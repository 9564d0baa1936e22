/*
 * Writes small tables as text into Tables, loads them with Load and checks which picture or bonus
 * a row ends up with. The picture test also sets up a PLAY_DATA with its strLang and a
 * NetworkManager with a language code before it asks the row for a picture.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The tables of events and of bonuses for a while.</summary>
public sealed class EventTableTests : TableTest
{
    [Theory]
    [InlineData("US", "us")]
    [InlineData("JP", "jp")]
    [InlineData("DE", "")]
    public void Pictures_with_writing_follow_the_language_of_the_texts(string language, string picture)
    {
        // The language comes from the Keyword cell of the row whose LanguageCode matches the
        // option, "en" against "EN". For DE there is no Image_DE column, and the expected answer
        // is an empty name, not the Korean picture.
        Tables["LanguageData"] = $"id,Keyword,Value,LanguageCode\n1,{language},,en";
        Tables["EventData"] = """
            Id,Image_KR,Image_US,Image_JP,BannerImage_US,BannerImage_JP
            1,kr,us,jp,us,jp
            """;
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        data.strLang.Init("");
        new Node("NetworkManager").Add<NetworkManager>().userData.OptionLanguageCode = "EN";
        var row = Load<EVENT_DATA_LIST>().dic[1];
        Assert.Equal(picture, row.GetImageName());
        Assert.Equal(picture, row.GetBannerImage());
    }

    [Fact]
    public void A_bonus_for_a_while_needs_both_its_names()
    {
        // Pair 1 has a usable event code but 0 as its condition, so the whole pair must go, its
        // values 1_2 and 10 included. Otherwise the four lists would no longer match by position.
        Tables["TimeEventData"] = """
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,Condition2,ConditionValue2,EventCode2,EventValue2
            1,0,1_2,CreditUp,10,CampaignEvent,3,AccountEXPUp,50
            """;
        var bonus = Load<TIME_EVENT_DATA_LIST>().dic[1];
        Assert.Equal(HotTimeEventType.CampaignEvent, bonus.conditionCodes.Single());
        Assert.Equal("3", bonus.conditionValues.Single());
        Assert.Equal(HotTimeEventCodeType.AccountEXPUp, bonus.eventCodes.Single());
        Assert.Equal(50, bonus.eventValues.Single());
    }
}

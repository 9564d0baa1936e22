using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The start of the game against a server whose packages are of no use.</summary>
public sealed class DownAndLoadTests : ScreenTest
{
    const string Success = "\"header\":{\"isSuccessful\":true}";

    readonly PlatformServer server = new();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData("<html>")]
    [InlineData("null")]
    [InlineData("[null]")]
    [InlineData("""[{"m_BundleName":"../out.bdlx","m_FileSize":5}]""")]
    [InlineData("[]")]
    public void A_bad_list_of_packages_is_told_and_can_be_asked_for_again(string list)
    {
        Files["csv/LanguageData.csv"] = "id,Keyword\n1,US";
        Files["csv/First_UIString.csv"] = "id,Value_US\n35,It could not be loaded.\n50,Again";
        Files["films/GameIntro.xml"] = """
            <UIVideoBg>
              <Node name="m_Obj videoPlayer"><Clip name="GameIntro" length="1"/></Node>
              <Canvas><Image name="objVideoBlack"/></Canvas>
              <ModelSpot name="ships" model="models/nobody.model"/>
            </UIVideoBg>
            """;
        // Its music and a ship.
        ExpectedErrors = 2;
        server.Texts["launching"] = $$"""{ {{Success}},"status":200 }""";
        server.Texts["under-maintenance"] = $$"""{ {{Success}} }""";
        server.Texts["configurations"] =
            $$$"""{ {{{Success}}},"launching":{"client":{"bundle":{"AOS":{"IN_SERVICE":{"URL":"{{{server.Home}}}/"} } } } } }""";
        server.Texts["androidjson.json"] = list;
        GameServices.Home = server.Home;
        new Node("PLAY_DATA").Add<PLAY_DATA>();
        Files["ui/popup/message.xml"] = MessageBox;
        var popup = Make<UIDownAndLoad>(
            """
            <UIDownAndLoad anchor="fill">
              <Text name="m_Text"/><Text name="m_TextLodingValue"/><Text name="m_Copyrigth"/><Image name="m_LoadingFillTran"/>
              <UIPopup name="popup" use="popup/message"/>
            </UIDownAndLoad>
            """
        ).popup;
        for (int i = 0; i < 2; i++)
        {
            Settle();
            Assert.True(popup.IsOpen);
            Assert.Equal("It could not be loaded.", popup.txt.Value);
            Tap(popup.btnOK.Node);
        }
        // Behind it the film runs with what there is.
        Assert.True(UIVideoBg.ins.isPlay);
    }

    static void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            Background.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }
}

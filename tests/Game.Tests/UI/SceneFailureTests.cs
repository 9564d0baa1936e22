using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class SceneFailureTests : ScreenTest
{
    [Fact]
    public void A_scene_that_cannot_open_leaves_a_question_that_leads_on()
    {
        ExpectedErrors = 1;
        Files["ui/popup/message.xml"] = """
            <UIPopup anchor="fill">
              <Node name="obj" anchor="fill" active="false">
                <Text name="txt"/>
                <Node name="objMoney"><Image name="imgMoney"/><Text name="txtMoneyCount"/></Node>
                <ButtonObject name="btnCancel" click="ClickCancel"><Text name="txt"/></ButtonObject>
                <ButtonObject name="btnOK" click="ClickOK"><Text name="txt"/></ButtonObject>
                <ButtonObject name="btnYes" with="Image" size="100,100" click="ClickOK"><Text name="txt"/></ButtonObject>
              </Node>
            </UIPopup>
            """;
        Files["csv/LanguageData.csv"] = "id,Keyword\n1,US";
        Files["csv/First_UIString.csv"] = "id,Value_US\n45,There is no way. Begin anew?\n46,Begin\n47,Leave";
        Files["scenes/00_LOADING.xml"] = """<Scene><Node name="beginning"/></Scene>""";
        Scenes.Source = new SceneFiles();
        new Node("PLAY_DATA").Add<PLAY_DATA>();
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.LOBBY);
        Step();
        var question = QLSceneLoadManager.Instance.Node.GetBelow<UIPopup>()!;
        Assert.True(question.IsOpen);
        Tap(question.btnYes.Node);
        while (Background.Pending > 0)
            Thread.Sleep(1);
        Step();
        Scenes.Source = null;
        Assert.NotNull(Scenes.Find(PLAY_DATA.SCENE_LOADING));
        Assert.False(question.IsOpen);
    }
}
